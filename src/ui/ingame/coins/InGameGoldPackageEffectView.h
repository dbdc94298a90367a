#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/TweenSequence.h"
#include "ui/UIView.h"

namespace game {

struct GoldPackageFlightParams {
  Vec2 Target;
};

// A bag of coins drops in, bounces, and flies to its place beside the map.
class InGameGoldPackageEffectView : public UIView<GoldPackageFlightParams> {
 public:
  using Param = Params;

  Vec3 topPos, midePos;
  float Scale_X = 0.8f, Scale_Y = 1.4f;
  FIELDS_EXTENDING(InGameGoldPackageEffectView, IUIView, topPos, midePos, Scale_X, Scale_Y)

  void Init() override;
  void Clear() override { m_sequence.StopImmediately(); }

 private:
  Widget<Transform> m_gold{this, "Gold"};
  TweenSequence m_sequence;
};

}  // namespace game
