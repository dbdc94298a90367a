// Conductor's Baton: with each beat the ground traps around it cool down a little sooner.
#pragma once

#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_Scepter : TrapinfoConfigBase {
  float Range = 2;
  float DecreaseCDRate = 0.1f;  // of each one's WaitTime
  std::vector<int> MaskTrapID;  // who doesn't listen
  FIELDS_EXTENDING(TrapInfo_Scepter, TrapinfoConfigBase, Range, DecreaseCDRate, MaskTrapID)
};

class Scepter : public TrapBase {
 public:
  float EffectDuration = 0.3f;            // of their gleam
  Ref<SceneObject> circleEffect, effect;  // shown once it is placed
  FIELDS_EXTENDING(Scepter, TrapBase, EffectDuration, circleEffect, effect)

  void ShowAttackArea(bool enable) override;
  void ShowOverviewAttack() override;
  void ForwardStateEnter() override;
  void OnStart() override { m_autoAttack = true; }

 private:
  void Place_() override;
  void ProcessTrapCD();
  TrapBase* ListenerOn(Int2 cell) const;
  void Hurry(TrapBase& trap) const;
};

}  // namespace game
