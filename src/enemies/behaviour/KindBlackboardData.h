// The blocks that kinds of units add to their blackboard.
#pragma once

#include "enemies/behaviour/BehaviorTree.h"
#include "fx/sound/LastingSound.h"

namespace game {

struct BossCommonConfig;
class TrapBase;

struct BossBlackboardData : ABlackboardData {
  // The part of a jump that is due.
  bool PreJump = false, JumpUp = false, JumpDown = false;
  bool RandomJump = false;  // its rest is over
  Vec3 JumpPos, JumpTargetPos;
  const BossCommonConfig* BossConfig = nullptr;
  int DeadTimes = 0;
  float RestTimer = 0;
  float RestTime = 0;      // -1: for ever
  Ref<SceneObject> Stage;  // where it rests
};

// What the helper chick and the soldiers have in common.
struct FighterBbData : ABlackboardData {
  bool IsIdle = false;
  bool IsDraging = false;
  float DragHeight = 0;
  Ref<EnemyController> AttackTarget;
  float AttackCDTimer = 0;
  bool IsStartAttack = false;

  virtual float Sight() const = 0;  // how far it looks for a target
  virtual float Reach() const = 0;  // how near it has to be to attack
  virtual float ChaseRate() const = 0;
  virtual float CoolDown() const = 0;
};

// Of the walking bomb.
struct BombManBbData : ABlackboardData {
  Ref<EnemyController> Target;
  Ref<TrapBase> Workshop;  // that has sent it out
  float ExplodeTriggerRange = 0;
  float ExplodeRange = 0;
  float ExplodeDamage = 0;
  float FindRange = 0;
  float Lifecycle = 0;
  float LifecycleTimer = 0;
};

struct FishBbData : ABlackboardData {
  LastingSound CarpMove;
};

namespace BT {

// A node of a unit whose blackboard has a block of that kind.
template <class Block, class Base = Node>
class NodeOf : public Base {
 public:
  using Base::Base;

 protected:
  Block& Own() const { return this->Board().template Get<Block>(); }
};

}  // namespace BT

}  // namespace game
