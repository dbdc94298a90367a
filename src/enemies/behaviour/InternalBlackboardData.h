// What every unit's receivers, nodes, buffs and skills tell each other.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/BuffProperty.h"
#include "core/GameTypes.h"
#include "core/TimeManager.h"
#include "core/roles/IAttacker.h"
#include "engine/base/Delegate.h"

namespace game {

class Corpse;
class EffectBase;
class EnemyAnimator;
class EnemyChemistryReceiver;
class EnemyController;
class EnemySkillController;
class FrameMovement;
class PathfindingAgent;
class TrapBase;
struct EnemyInfoTemp;
struct PathFindingTargetConfig;
namespace BT {
class BehaviorTree;
}

// Remembers an attacker for a later hit. One that is gone by then, or is no component, leaves its kind.
class RememberedAttacker : private IAttacker {
 public:
  RememberedAttacker(IAttacker* attacker = nullptr);
  // None when there never was one.
  IAttacker* Get();

 private:
  AttackObjectType attackObject() const override { return m_kind; }
  Ref<IAttacker> m_component;
  AttackObjectType m_kind = AttackObjectType::None;
};

// Durations are seconds, and toughness has been counted in.
struct DecelerateData {
  float DecelerateRate = 0;  // the speed that remains
  float DecelerateDuration = 0;
};
struct FrozenData {
  bool FrozenFlag = false;
  bool UnFrozenFlag = false;  // it is to thaw
  float Duration = 0;         // -1: until then
};
struct StunData {
  float Duration = 0;  // below 0: not stunned
};
struct LockData {
  bool NonTimeLocked = false;
  bool Flag = false;
  float Duration = 0;
  Delegate<void()> LockCompletedCallback;
};
struct GrabData {
  Ref<TrapBase> Trap;
  Ref<Transform> GrabPoint;
};
struct BurnData {
  bool Flag = false;
  float Damage = 0;  // per second
  float Duration = 0;
  Ref<TrapBase> Source;
};
struct FearData {
  float Duration = 0;  // how far it flees, in cells
  float Time = 0;
  float DecelerationRate = 0;  // the speed that it loses
  Int2 Target;                 // what it flees from
};
struct PoisonData {
  float Damage = 0;  // per second
  float Time = 0;
  float DecelerationRate = 0;  // the speed that remains
  int Count = 0;
  RememberedAttacker Source;
};
struct BackPointData {
  Int2 Target;
  float Duration = 0;
};
struct ShootData {
  bool Flag = false;
};
struct ElectricData {
  bool Flag = false;
  float Duration = 0;
  float StunDuration = 0;
  float Probability = 0;
};
struct HeadThrownData {
  float Damage = 0;  // to those within Range of its landing
  float Range = 0;
  bool IsSuperThrow = false;  // it sticks in the ground then
  bool IsPlayEffect = false;
  RememberedAttacker Source;
};

// Who drives the unit's body.
enum class ControlType { None, Grab, Push, Throw };

// The base of a blackboard's blocks.
struct ABlackboardData {
  virtual ~ABlackboardData() = default;
};

struct InternalBlackboardData : ABlackboardData {
  // The unit's own parts, which live as long as this record.
  game::EnemyController* EnemyController = nullptr;
  EnemyInfoTemp* EnemyInfo = nullptr;
  BT::BehaviorTree* BehaviorTree = nullptr;
  EnemyAnimator* Animator = nullptr;
  CapsuleCollider* Collider = nullptr;
  EnemySkillController* SkillController = nullptr;
  game::Corpse* Corpse = nullptr;
  EnemyChemistryReceiver* ChemistryReceiver = nullptr;
  game::FrameMovement* FrameMovement = nullptr;
  const Curve* MoveAnimationCurve = nullptr;
  float Friction = 0;
  float Gravity = 0;
  float BaseMoveSpeed = 0;
  float StoppingDistance = 0;

  // Written by the unit before each tick.
  Int2 CurrPos;
  float CurrHP = 0;
  bool IsLocked = false;

  // Its way
  Int2 GoalPos;
  Int2 TargetPos;  // differs from the goal during a detour
  Vec3 NextPosition;
  std::shared_ptr<game::PathfindingAgent> PathfindingAgent;
  const PathFindingTargetConfig* PathTargetPoints = nullptr;  // when it has several goals
  int PathTargetPointsIndex = 0;

  // Its motion
  Vec3 Velocity;
  Vec3 VelocityExtra;  // of shifts, and of sinking
  Vec3 WindVelocity;
  Vec3 LastPosition;
  BuffProperty VelocityFactor{BuffProperty::AddType::Mul, true};
  game::ControlType ControlType = ControlType::None;
  Vec3 FlyOffset;       // from its position to the bottom of its body
  float FlyHeight = 0;  // the same now, lower in a gravity field
  bool IsOnGround = false;
  bool IsUnderGround = false;
  bool IsShifted = false;
  bool IsIgnoreWall = false;
  bool IsStickInGround = false;
  bool Rest = false;
  FrameFlag StopWalkFlag, SkillInterrupt;
  std::string OverrideWalkAnimation;  // in place of "Move", for one step

  // Its end
  bool IsHurt = false;
  bool IsDead = false;
  bool IsDrown = false;
  bool IsFallDown = false;
  bool Swallow = false;
  EnemyDeathStyle DeathStyle = EnemyDeathStyle::Other;
  Ref<TrapBase> Deathblow;

  // Requests, which the nodes take over or count down
  Vec3 ShiftedOffset, ThrownVelocity, PushedVelocity;
  float ExtraGravity = 0;
  bool HeadThrown = false;
  game::ShootData ShootData;
  game::DecelerateData DecelerateData;
  game::FrozenData FrozenData;
  game::StunData StunData;
  game::FearData FearData;
  game::BackPointData BackPointData;
  game::ElectricData ElectricData;
  game::BurnData BurnData;
  game::GrabData GrabData;
  std::vector<game::PoisonData> PoisonData;
  game::LockData LockData;
  game::HeadThrownData HeadThrownData;

  // Whether there are requests for the nodes of these trees, or any that they are still busy with.
  bool IsInTrouble() const;  // it is hurt, may die, or has a buff that isn't about walking
  bool HasWalkBuffRequests() const;
  bool HasDisplacementRequests() const;

  // Effects that end with the unit. Their objects are pooled, so one counts only during the play that was
  // added.
  struct ManagedEffect {
    Ref<EffectBase> effect;
    int playNumber = 0;
    EffectBase* Playing() const;
  };
  std::vector<ManagedEffect> EffectList;
  void AddEffect(EffectBase* effect);
  void StopEffects();
};

}  // namespace game
