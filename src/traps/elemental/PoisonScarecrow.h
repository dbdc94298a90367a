// Stinky Scarecrow: each attack leaves a cloud that poisons whoever walks in. It spins in a wind.
#pragma once

#include "core/ChemistryTypes.h"
#include "engine/base/Curve.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ElementBuffData.h"

namespace game {

class Wind;

struct TrapInfo_PoisonScarecrow : TrapinfoConfigBase {
  float PoisonDuration = 5;  // of a cloud
  float Range = 1.5f;        // its scale
  game::PoisonBuffData PoisonBuffData;
  FIELDS_EXTENDING(TrapInfo_PoisonScarecrow, TrapinfoConfigBase, PoisonDuration, Range, PoisonBuffData)
};

class PoisonScarecrow : public TrapBase {
 public:
  Curve windRotateCurve = Curve::Linear(0, 0, 1, 1);  // its speed over the second in which it spins up
  Ref<Transform> explodePoint;
  Ref<Transform> spinner;
  FIELDS_EXTENDING(PoisonScarecrow, TrapBase, windRotateCurve, explodePoint, spinner)

  void ShowOverviewAttack() override;
  void ForwardStateEnter() override;
  void OnFixedStep() override;

 private:
  void Place_() override;
  void OnCDFinish() override;
  void onWind(TriggerState triggerState, Wind& wind);

  std::shared_ptr<PoisonBuffData> m_buffData;
  float m_rotateTimer = 0;  // for so long the wind still drives it
  float m_fadeTimer = 0;
};

}  // namespace game
