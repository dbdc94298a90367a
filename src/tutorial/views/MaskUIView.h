#pragma once

#include "engine/interface/Image.h"
#include "tutorial/views/Hollow.h"
#include "tutorial/views/Patience.h"
#include "ui/UIView.h"
#include "ui/widgets/PenetrateEvent.h"

namespace game {

struct MaskUIParams {
  std::string UIName, RelactivePath;
  Selector UICheckFunc;
  bool IsMaskRaycast = false;  // nothing else hears the pointer
  float WaitTime = -1;         // real seconds; -1: no limit
  PointerEvents FinishEvent = PointerEvents::Click;
};

// Darkens all but one widget, and follows it until the player uses it, or can't any more.
class MaskUIView : public UIView<MaskUIParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override { m_trackObject = nullptr; }

 private:
  Hollow Target() const;
  void Follow();

  Widget<Image> m_rootMask{this, ""};
  Widget<UIRect> m_targetMask{this, "Mask"}, m_pointer{this, "Pointer"};
  Widget<PenetrateEvent> m_penetrateEvent{this, "Mask"};
  Vec3 m_originScale;
  Ref<UIRect> m_trackObject;
  float m_timer = 0;
  Patience m_patience;
};

}  // namespace game
