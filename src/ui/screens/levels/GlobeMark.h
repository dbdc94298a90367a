#pragma once

#include "ui/widgets/Track3DObjectView.h"

namespace game {

// Floats over a place on the globe, smaller towards its rim and gone behind it.
class GlobeMark : public TrackingView {
 public:
  float MaxSize = 1;  // smaller while the camera is far

  // What mustn't be hidden of it, in that view.
  virtual Rect RectIn(const UIRect& view) const = 0;
  bool IsResizing() const { return m_isShowAnimation; }

  // Whether the globe or its camera moves.
  static bool IsViewMoving();

 protected:
  void Follow(Transform* place, Vec3 above, Transform* globe, bool isSeen);
  bool FacesCamera() const { return Facing() >= 0; }
  // Grows, shrinks or goes on following.
  void Resize(bool isSeen);

  Ref<Transform> FollowSphere;

 private:
  // 1 straight at the camera, 0 on the rim.
  float Facing() const;
  float calScale() const { return Lerp(0.3f, 1, Clamp01(Facing())); }

  bool m_lastVisibilityState = false, m_isShowAnimation = false;
};

}  // namespace game
