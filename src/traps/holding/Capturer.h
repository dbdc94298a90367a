// Magnet Jar: with each strike it pulls all thieves in its circle towards itself, and slows them.
#pragma once

#include "engine/picture/ParticleSystem.h"
#include "traps/TrapBase.h"

namespace game {

class CylinderTriggerCreator;

struct TrapInfo_Capturer : TrapinfoConfigBase {
  float TriggerRange = 1.5f;
  float DecelerateRate = 0;  // the share of his speed that a thief loses
  float SlowTime = 1;
  float LimitMass = 0.3f;  // who is harder to move is pulled less far
  FIELDS_EXTENDING(TrapInfo_Capturer, TrapinfoConfigBase, TriggerRange, DecelerateRate, SlowTime, LimitMass)
};

class Capturer : public TrapBase {
 public:
  Ref<ParticleSystem> CaptureEffect;
  float EffectScaleRatio = 1.35f;  // the range that the effect has as it is
  Ref<CylinderTriggerCreator> trigger, workRange;
  FIELDS_EXTENDING(Capturer, TrapBase, CaptureEffect, EffectScaleRatio, trigger, workRange)

  void ShowAttackArea(bool enable) override;
  void ShowOverviewAttack() override;

 private:
  void Place_() override;
  void ExecuteObjectsInDamage() override;
  void Pull(EnemyController& enemy);
  void ShowPull();
};

}  // namespace game
