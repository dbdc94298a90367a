// Clothes Peg: it snaps shut on those who stand on it, and holds them for its AttackDuration.
#pragma once

#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_TrapCilp : TrapinfoConfigBase {};

class TrapCilp : public TrapBase {
 public:
  Ref<Transform> jaws;  // where it holds them
  FIELDS_EXTENDING(TrapCilp, TrapBase, jaws)

  bool CheckMove() override { return TrapBase::CheckMove() && m_enemyList.empty(); }
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  void ForwardStateEnter() override;
  void BackStateEnter() override;
  void OnDestroy() override;

 private:
  struct Prisoner {
    Ref<EnemyController> Enemy;
    Vec3 OriginPos;
  };

  void ExecuteObjectsInDamage() override;
  void OnUpgrade(TrapBase&) override { ReleaseAll(); }

  void Snap(EnemyController& enemy);
  void OnLockCompleted(const EnemyController* enemy);
  void ReleaseAll();
  static void SetBack(const Prisoner& prisoner);

  std::vector<Prisoner> m_enemyList;
  int m_frame = 0;  // steps of this strike
};

}  // namespace game
