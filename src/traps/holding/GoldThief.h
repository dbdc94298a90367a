// Coin Snatcher: from a wall's place it throws a hand on a rope at a thief in sight, takes coins off him for
// the player, and tugs him nearer.
#pragma once

#include "traps/TrapBase.h"

namespace game {

class CylinderTriggerCreator;

struct TrapInfo_GoldThief : TrapinfoConfigBase {
  float StealGlod = 2;  // coins for each catch; only whole ones count
  // The smaller, the faster its hand flies out, and back.
  float OutTime = 0.1f;
  float Backtime = 0.3f;
  float RealCatchLength = 3;  // of its rope
  float TriggerLength = 2;
  FIELDS_EXTENDING(TrapInfo_GoldThief, TrapinfoConfigBase, StealGlod, OutTime, Backtime, RealCatchLength,
                   TriggerLength)
};

class GoldThief : public TrapBase {
 public:
  Ref<Transform> arm;  // where the rope begins
  Ref<Transform> hand;
  Ref<LineRenderer> line;
  Ref<Transform> bag;
  Ref<CylinderTriggerCreator> trigger;
  FIELDS_EXTENDING(GoldThief, TrapBase, arm, hand, line, bag, trigger)

  GoldThief() { m_attackObject = AttackObjectType::GoldThief; }

  void ShowAttackArea(bool enable) override;
  void ShowOverviewAttack() override;
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  bool OnTrapDamage(SceneObject&, SceneObject&, bool) override { return true; }
  void BackStateEnter() override;
  void OnLateFrame() override;

 private:
  void Place_() override;
  void OnUpgrade(TrapBase& newTrap) override;
  void OnMoveEnd(bool) override { m_inDelay = false; }  // the player may have cut its turn short
  void OnCDFinish() override { m_inAttack = false; }
  void ExecuteObjectsInTrigger() override;

  bool IsInSight(SceneObject& other) const;
  // By the frame's time over seconds, and the further share of the way that is left. Gives what is left then.
  float MoveHand(Vec3 goal, float seconds, float share);
  Routine Throw();
  Routine OverView_Throw();
  Routine ReelIn(float share);
  void SwingBack();
  void Steal();
  void UpdateAdditionInfo();

  Ref<SceneObject> m_target;  // none when the hand has missed
  RoutineHandle m_handRoutine;
  int m_curCoin = 0;        // that it and its lower levels have earned
  bool m_inDelay = false;   // it turns
  bool m_inAttack = false;  // until it has cooled down
  bool m_inFlying = false;  // the hand is out
  bool m_inLock = false;    // and holds him
};

}  // namespace game
