// Flies to a target in a curve and leaves a trail.
#pragma once

#include "fx/effects/EffectBase.h"

namespace game {

class BezierLinePhysicsDrive;

class BezierTrailEffect : public EffectBase {
 public:
  // Arrives when the row's duration is over.
  void SetTarget(Vec3 target, bool isUnscaleTime);

  Ref<BezierSpline> Path;
  FIELDS_EXTENDING(BezierTrailEffect, EffectBase, Path)

  void OnCreate() override;

 protected:
  void OnClear() override;

 private:
  Ref<BezierLinePhysicsDrive> m_drive;
};

}  // namespace game
