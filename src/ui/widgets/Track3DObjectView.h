// Views that stay beside something in the world, and go when it goes:
//
//   class EnemyTip : public Track3DObjectView<EnemyTipParams> {
//     void Init() override { target = UIParameters().enemy; }
//   };
//
// Their templates are anchored at the lower left corner.
#pragma once

#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

class TrackingView : public IUIView {
 public:
  // Overrides run this too.
  void Refresh() override { UpdateViewPosition(); }

 protected:
  void UpdateViewPosition();

  Ref<Transform> target;
  Vec3 offset;                   // in the target's own space
  bool isTrackPosition = false;  // a fixed place in the world, instead of a target
  Vec3 trackPosition;
};

template <class TParams = NoParams>
using Track3DObjectView = UIView<TParams, TrackingView>;

}  // namespace game
