// How the helper chick and the soldiers pause, stroll, pick a target, chase it, and are carried.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/behaviour/KindBlackboardData.h"

namespace game::Enemy::Fighter {

using Action = BT::NodeOf<FighterBbData>;
using Gate = BT::NodeOf<FighterBbData, BT::Branch>;

class IsInIdle : public Gate {
  using Gate::Gate;
  bool Condition() override { return Own().IsIdle; }
};

class IsAttackState : public Gate {
  using Gate::Gate;
  bool Condition() override { return Own().IsStartAttack; }
  // An attack that he was torn from is over, and doesn't go on with the next one.
  Status Execute() override;
};

class IsInAttackArea : public Gate {
  using Gate::Gate;
  bool Condition() override;
};

// He stands for a while.
class Idle : public Action {
  void Initialize() override { m_timer = 0; }
  Status Execute() override;

  float m_timer = 0;
};

// Makes a cell of the road nearby his goal.
class FindNextTarget : public Action {
 protected:
  Status Execute() override;

 private:
  static constexpr int RANGE = 5;
};

// He has got there, or no farther.
class EnterGoal : public Action {
  Status Execute() override;
};

// No way leads on, as the ice on it has thawed, or a wall stands on its next cell: others may break it, he
// can't.
class IsBarred : public BT::Branch {
  using Branch::Branch;
  bool Condition() override;
};

// Keeps a target within his reach, or takes the nearest unit in sight.
class FindAttackTarget : public Action {
  Status Execute() override;
  virtual bool Accepts(EnemyController& /*unit*/) const { return true; }
};

// Makes the target's cell his goal, and lets him run.
class FollowAttackTarget : public Action {
 protected:
  void Initialize() override { Own().IsIdle = false; }
  Status Execute() override;
};

// Fails until he may attack again.
class AttackCDTimer : public Action {
  Status Execute() override;
};

class StartAttack : public Action {
  Status Execute() override;
};

// Runs while he hangs below the player's finger.
class Draging : public Action {
 protected:
  Status Execute() override;
};

// Succeeds while he floats, which he does until he is carried off.
class DrownAtWaterSurface : public BT::Node {
  Status Execute() override;

  float m_timer = 0;
  float m_toSurfaceHgt = 0;
};

// Whether his target is in play, and no farther away than that.
bool IsTargetWithin(float range, const FighterBbData& fighter, const Transform& body);
// He is beaten, or carried off.
void GiveUpTarget(FighterBbData& fighter);
// After an attack: he also cools down.
void EndAttack(FighterBbData& fighter);
// Whether the cell is road, and a way leads from it to the other without any wall to break in between.
bool IsRoadTo(Int2 cell, Int2 other);
// From the body to the place, without its height; of length 1.
Vec3 LevelDirection(const Transform& body, Vec3 place);

}  // namespace game::Enemy::Fighter
