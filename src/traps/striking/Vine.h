// Beanstalk: it grows while the level runs, and hits harder at each of its four stages. The last two poison,
// and the last one turns to the nearest thief and whips him aside.
#pragma once

#include "traps/chemistry/ElementBuffData.h"
#include "traps/striking/StrikingTrap.h"

namespace game {

class ElementContainer;

struct TrapInfo_Vine : TrapinfoConfigBase {
  float GrowDuration_Stage1To2 = 0, GrowDuration_Stage2To3 = 0, GrowDuration_Stage3To4 = 0;
  float Damage_Stage1 = 0, Damage_Stage2 = 0, Damage_Stage3 = 0, Damage_Stage4 = 0;
  PoisonBuffData PoisonBuffData_Stage3, PoisonBuffData_Stage4;
  FIELDS_EXTENDING(TrapInfo_Vine, TrapinfoConfigBase, GrowDuration_Stage1To2, GrowDuration_Stage2To3,
                   GrowDuration_Stage3To4, Damage_Stage1, Damage_Stage2, Damage_Stage3, Damage_Stage4,
                   PoisonBuffData_Stage3, PoisonBuffData_Stage4)
};

class Vine : public StrikingTrap {
 public:
  static constexpr int kLastStage = 4;

  struct Stage {
    Ref<SceneObject> Object;  // a model with an animator of its own
    float SoilSize = 1;
    FIELDS(Stage, Object, SoilSize)
  };

  std::vector<Stage> stages;
  Ref<Transform> rotateRoot;  // of the last stage, which whips to this one's left
  Ref<Transform> soil;
  FIELDS_EXTENDING(Vine, TrapBase, stages, rotateRoot, soil)

  int CurrentStage() const { return m_curStage; }  // from 1
  // For menus.
  void ShowUltimateStage();

  void ShowOverviewAttack() override;
  void PreForwardStateEnter() override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void DestroyStateExit() override;

 private:
  void OnUpgrade(TrapBase& newTrap) override;
  bool TriggerCondition() override { return !m_isReadyNextStep; }
  bool AttackDelay() override;
  void OnFixedUpdate() override;
  float HitDamage() const override;
  bool AfterHit(SceneObject& target) override;

  void changeStage(int stage);
  void ChangeState();
  SceneObject& ShowModel(int stage);
  void SetPoisonous(bool isPoisonous);

  std::vector<Ref<ElementContainer>> m_ec;  // of its stage
  float m_growTimer = 0;
  int m_curStage = 1;
  bool m_isReadyNextStep = false;  // its last model is withering
};

}  // namespace game
