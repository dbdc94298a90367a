// The blocks that kinds of units add to their blackboard.
#pragma once

#include "enemies/behaviour/InternalBlackboardData.h"

namespace game {

class Humanoid;
class ATrapInfo_EnemyTrap;
struct BossCommonConfig;
struct PlayingAudioSource;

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

// Of the soldiers that traps send out.
struct TrapEnemyBbData : ABlackboardData {
  bool IsIdle = false;
  bool IsDraging = false;
  float DragHeight = 0;
  Ref<EnemyController> AttackTarget;
  float AttackCDTimer = 0;
  bool IsStartAttack = false;
  float AttackDistance = 0;
  bool IsRebirthing = false;
  std::shared_ptr<const ATrapInfo_EnemyTrap> Config;
  Ref<Humanoid> Parent;
};

// Of the walking bomb.
struct BombManBbData : ABlackboardData {
  Ref<EnemyController> Target;
  float ExplodeTriggerRange = 0;
  float ExplodeRange = 0;
  float ExplodeDamage = 0;
  float FindRange = 0;
  float Lifecycle = 0;
  float LifecycleTimer = 0;
};

struct FishBbData : ABlackboardData {
  std::shared_ptr<PlayingAudioSource> CarpMove;
};

}  // namespace game
