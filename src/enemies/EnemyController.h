// A unit that walks on the map: a thief, a boss, or one who fights for the player. EnemyGenerator makes it.
//
// Traps, elements and skills act on it through the roles below. These only write a request to its blackboard;
// its behaviour tree carries it out in the following fixed steps. Kinds derive from it and override single
// receivers, hooks and builders of the tree.
#pragma once

#include <memory>
#include <vector>

#include "core/GameTypes.h"
#include "core/roles/IAddled.h"
#include "core/roles/IBackPoint.h"
#include "core/roles/IBurn.h"
#include "core/roles/IDamageable.h"
#include "core/roles/IDecelerate.h"
#include "core/roles/IDeformedable.h"
#include "core/roles/IDressable.h"
#include "core/roles/IElectric.h"
#include "core/roles/IExtrudable.h"
#include "core/roles/IFear.h"
#include "core/roles/IGrabbable.h"
#include "core/roles/IGravity.h"
#include "core/roles/IInhalable.h"
#include "core/roles/ILockable.h"
#include "core/roles/IPoison.h"
#include "core/roles/IPortable.h"
#include "core/roles/IPushed.h"
#include "core/roles/IShifted.h"
#include "core/roles/IShoot.h"
#include "core/roles/IStun.h"
#include "core/roles/ISwallow.h"
#include "core/roles/IThrown.h"
#include "core/roles/ITrapTarget.h"
#include "enemies/EnemyInfoTemp.h"
#include "engine/base/Curve.h"
#include "engine/scene/Component.h"

namespace game {

class Blackboard;
class BuffController;
class ComboCalculator;
class Corpse;
class DeformController;
class EffectBase;
class EnemyAnimator;
class EnemyBullet;
class EnemyChemistryReceiver;
class EnemySkillController;
class FrameMovement;
class Wind;
struct HeadThrownData;
struct InternalBlackboardData;
enum class TriggerState;

namespace BT {
class BehaviorTree;
class Node;
using NodePtr = std::unique_ptr<Node>;
}  // namespace BT

class EnemyController : public Component,
                        public IDecelerate,
                        public IStun,
                        public ILockable,
                        public IDamageable,
                        public IShifted,
                        public IThrown,
                        public IPushed,
                        public IGrabbable,
                        public IBurn,
                        public IFear,
                        public IAddled,
                        public IPoison,
                        public IBackPoint,
                        public IShoot,
                        public IDeformedable,
                        public IDressable,
                        public IElectric,
                        public IGravity,
                        public ISwallow,
                        public IExtrudable,
                        public ITrapTarget,
                        public IInhalable,
                        public IPortable,
                        public IAttacker {
 public:
  EnemyController();
  ~EnemyController() override;

  // Once. A goal (-1, n) stands for route n of the table PathFindingTargetConfig. The row must outlive the
  // unit.
  void Init(const EnemyInfo& info, Int2 startPos, Int2 goalPos, LevelMode mode, bool isGuineapig = false);
  // Takes it out of play, or back: steps, body and elements.
  void SetActive(bool active);
  // Only body and elements.
  void SetAsUncontrollable();
  void SetAsControllable();
  // Its shows; kinds fill them.
  RoutineHandle LevelStartTimeline();
  RoutineHandle DisplayTimeline();

  // What it consists of. Skills and tree exist from Init on.
  EnemyInfoTemp& Info() { return m_info; }
  const EnemyInfoTemp& Info() const { return m_info; }
  EnemyAnimator& animator() const { return *m_animator; }
  CapsuleCollider& BodyCollider() const { return *m_bodyCollider; }
  BuffController& buffController() const { return *m_buffController; }
  EnemySkillController& skillController() const { return *m_skillController; }
  EnemyChemistryReceiver& ChemistryReceiver() const { return *m_chemistryReceiver; }
  ComboCalculator& ComboCalc() const { return *m_comboCalc; }
  Corpse& GetCorpse() const { return *m_corpse; }
  BT::BehaviorTree& behaviorTree() const { return *m_behaviorTree; }
  Blackboard& blackboard() const;
  InternalBlackboardData& InternalData() const { return *m_data; }
  // Of its figure, without particles.
  const std::vector<Ref<Renderer>>& GetRenderers() override;

  // How it is
  bool IsInit() const { return m_isInit; }
  bool IsEnemyCamp() const { return m_isEnemyCamp; }
  bool IsBoss() const { return m_info.Type == EnemyType::Boss; }
  bool IsDead() const { return m_isDead; }  // its death has been processed
  bool IsLocked() const;                    // or grabbed
  bool IsShooting() const;                  // it flies as a cannonball
  Vec3 GetVelocity() const;
  Vec3 GetAcceleration(Vec3 direction) const;
  float SpeedFactor() const;
  void SetSpeedFactor(float factor);
  float MoveSpeedBase() const { return moveSpeedBase; }

  // Its body, in the world
  Vec3 Center() const;
  Vec3 Top() const;
  Vec3 Bottom() const;
  float GetBodyRadius() const;
  float GetBodyHeight() const;
  float GetBodyRadius(Vec3 scale) const;
  float GetBodyHeight(Vec3 scale) const;
  float BodySize() const { return m_bodySize; }
  void SetBodySize(float size);
  // The local scale that it has when nothing squashes it.
  Vec3 NormalScale() const { return m_baseScale * m_bodySize; }
  // At once, whatever has squashed it: for those who shrink it away and let it out later.
  void TakeNormalShape();

  void ModifyMass(float scale);
  void ModifyMassAddition(float scale);  // only the first call counts
  void ModifyMaxHealth(float maxHealth);
  // The skills of this set of its row.
  void unlockSkill(int index);
  // Effects that end with the unit.
  void AddManagedEffect(EffectBase* effect);
  bool IsContainsManagedEffect(int effectID) const;
  // Moves it by this in place of its next step's walk.
  void OverrideWalkTranslate(Vec3 deltaTranslate);
  void ChangeTarget(Int2 pos);

  // Health and death
  float MaxHP() const override { return m_info.Health; }
  void SetMaxHP(float health) override { ModifyMaxHealth(health); }
  float CurrHP() const override { return m_currHP; }
  void SetCurrHP(float health) override;
  bool GetDamage(float damage, IAttacker* attacker) override;
  // It dies in its next step.
  void Kill(bool isDeadByPlayer);
  // Pays and tells of a death that has been marked. True when this call has done so.
  virtual bool ProcessDead();
  // Ends all that it consists of, once, and tells the level that it has gone.
  void TearDown();
  AttackObjectType attackObject() const override { return AttackObjectType::Enemy; }

  // Receivers
  void Decelerate(float rate, float duration, std::string_view layer) override;
  void Frozen(float duration, bool isIgnoreToughness) override;
  void UnFrozen() override;
  void Stun(float duration) override;
  void UnStun() override;
  void Swallow() override;
  bool SwallowState() override;
  bool Locked(float duration, Delegate<void()> onLockCompleted) override;
  void Unlocked() override;
  bool Grabbed(Transform* grappleTransform, IAttacker* attacker) override;
  void Released() override;
  void Shifted(Vec3 direction, float offset, bool isIgnoreMass, IAttacker* attacker) override;
  void Shifted(Vec3 offset) override;
  void Thrown(Vec3 origin, Vec3 displacement, float angle, IAttacker* attacker) override;
  void Pushed(Vec3 direction, float offset, IAttacker* attacker) override;
  float BlowShare() const override { return Clamp01(m_info.Mass()); }
  void Burn(float damage, float duration, TrapBase* trap) override;
  bool IfBeInBurning() override;
  void ChangeBurnTime(float damage, float duration) override;
  void StopBurn() override;
  void Addled() override;
  void Fear(int duration, float buffTime, float decelerationRate, Int2 pose) override;
  Int2 SetTargetPoint() override;
  void Poison(float BuffDamage, float BuffDeceleration, float BuffTime, IAttacker* attacker) override;
  void StopPoison() override;
  bool PoisonState() override;
  void BackPoint(Int2 Target, float BackTime) override;
  bool CheckShootValidity() override;
  void Shoot(IAttacker* attacker, Vec3 dir, float offset, float damage, float distance,
             float velocity) override;
  void Shoot(Vec3 target, float velocity, float angle, bool IsIgnoreWall, float damage, float damageRadius,
             IAttacker* attacker) override;
  virtual void Move(TriggerState triggerState, Wind& wind);
  void Deform(Vec3 scale, float duration) override;
  void Electric(float duration, float stunDuration, float probability) override;
  void StopElectric() override;
  void ApplyGravity(float gravity) override;
  void Extruding(Vec3 direction, float damage, float duration, IAttacker* attacker) override;
  bool IsTarget(int trapID, bool isDamage) override;
  Transform* InhalableTransform() override;
  bool Inhale() override;
  void Throw(Vec3 dir, float distance, float damage, float damageRange, float velocity,
             IAttacker* attacker) override;
  Transform* PortableTransform() override;
  bool Enter() override;
  void Exit(Vec3 forwardDir, Quat rotation) override;

  // In each step that it walks, and when it stops.
  virtual void OnWalking(bool /*isStart*/) {}
  virtual void OnEndWalking() {}

  Event<> OnBorn, OnDrown, OnStayAtWater, OnBurnBuffEnd, OnFrozenBuffEnd, OnPoisonBuffEnd;
  Event<float> OnHealthChanged;
  Event<bool> OnElectric;  // a shock's stun begins or ends
  Event<EnemyController*, EnemyDeathStyle> OnDead;

  Int2 startPos, goalPos;
  int BornRound = 0;    // whose way it takes, also when the next one has been announced
  Vec3 BodyBoundsSize;  // when it was born
  bool IsWalking = false;
  AttackObjectType LastAttackType = AttackObjectType::None;

  // Set in the template
  float moveSpeedBase = 1;                      // walk cycles for each unit of its speed
  Curve moveCurve = Curve::Linear(0, 0, 1, 1);  // the way made during one cycle
  bool IsIgnoreCollision = false;               // others never push it aside
  int CollisionPriority = 0;                    // nor do those of a lower one
  bool CanBodySizeModify = true;
  float stoppingDistance = 0.5f;
  float friction = -10, gravity = -10;
  std::shared_ptr<Timeline> ShowTimeline, DeadTimeline;
  std::shared_ptr<AudioClip> ShowAudio;
  std::vector<Ref<SceneObject>> ResidentEffectList;  // shown while it lives
  FIELDS(EnemyController, moveSpeedBase, moveCurve, IsIgnoreCollision, CollisionPriority, CanBodySizeModify,
         stoppingDistance, friction, gravity, ShowTimeline, DeadTimeline, ShowAudio, ResidentEffectList)

  void OnCreate() override;
  void OnFixedStep() override;
  void OnDestroy() override { TearDown(); }
  void OnContactEnter(Collider& own, Collider& other) override;
  void OnContactStay(Collider& own, Collider& other) override;
  void OnContactExit(Collider& own, Collider& other) override;

 protected:
  virtual void OnAwake() {}
  virtual void OnInit();
  virtual void OnFixedUpdate() {}
  virtual void Destroy() {}  // at the end of TearDown
  virtual Routine OnLevelStartTimeline();
  virtual Routine OnDisplayTimeline();

  // Kinds add their own blocks in the first, and fill them after the second.
  virtual void OnInitBlackboard() {}
  virtual void InitBlackboard();

  // Each call makes new nodes. The blackboard doesn't exist yet.
  virtual BT::NodePtr CreateBehaviorTree();
  virtual BT::NodePtr CreateHurtTree();
  virtual BT::NodePtr CreateSkillTree();
  virtual BT::NodePtr CreateControlledDisplacementTree();
  virtual BT::NodePtr CreateFixedDisplacementTree();
  virtual BT::NodePtr CreateWalkingTree();
  virtual BT::NodePtr CreatePathfindingTree();
  virtual BT::NodePtr CreatePathfindingWalkingTree();
  virtual BT::NodePtr CreateWalkBuffTree();
  BT::NodePtr CreateBuffTree();
  BT::NodePtr CreateUnwalkBuff();
  // When the cause succeeds, the unit stops its skill and its walk.
  static BT::NodePtr BreakingOff(BT::NodePtr cause);

  // A hit, but for the death that it may cause: true when it has taken the last of its health.
  bool LoseHealth(float damage, IAttacker* attacker);
  // Marks and processes the death by a hit.
  void DieOf(IAttacker* attacker);
  bool HasLeft() const;
  void DeadShake();
  static int CalcBuff(int combo);

  bool m_isDead = false;
  bool m_isDeadByPlayer = true;
  bool m_isGuineapig = false;     // shown in a lesson: it pays nothing
  Ref<Director> playingTimeline;  // stopped when the unit goes

 private:
  void InitInfo(const EnemyInfo& row, LevelMode mode);
  void initEnemySkills();
  void InitDirection();
  void UpdateBuff();
  void ShowResidentEffects(bool isShown);
  void EndParts();
  void PayReward();
  void enterNextState();
  TrapBase* NoteAttacker(IAttacker* attacker, float damage = 0);
  bool ThrowHeadFirst(Vec3 target, float angle, const HeadThrownData& landing);
  void CrushIce();
  void breakControl();
  void SeparateFrom(Collider& other);
  bool GivesWayTo(const EnemyController& other) const;

  EnemyInfoTemp m_info;
  InternalBlackboardData* m_data = nullptr;  // the tree's
  float m_currHP = 0;
  float m_bodySize = 1;
  Vec3 m_baseScale = Vec3::One();
  bool m_isInit = false;
  bool m_isEnemyCamp = false;
  bool m_isProcessDestroy = false;
  bool m_hasDownSpeed = false;

  Ref<EnemyAnimator> m_animator;
  Ref<CapsuleCollider> m_bodyCollider;
  Ref<Corpse> m_corpse;
  Ref<EnemyBullet> m_enemyBullet;
  std::vector<Ref<Renderer>> m_renderers;
  std::unique_ptr<BT::BehaviorTree> m_behaviorTree;
  BT::Node* m_findPathTree = nullptr;  // within the tree
  std::unique_ptr<BuffController> m_buffController;
  std::unique_ptr<EnemySkillController> m_skillController;
  std::unique_ptr<EnemyChemistryReceiver> m_chemistryReceiver;
  std::unique_ptr<ComboCalculator> m_comboCalc;
  std::unique_ptr<DeformController> m_deformController;
  std::unique_ptr<FrameMovement> m_frameMovement;
};

}  // namespace game
