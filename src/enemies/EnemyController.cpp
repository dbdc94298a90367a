// A unit's life: its birth, its step, its body and its contacts.
#include "enemies/EnemyController.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "core/CollisionCalcalator.h"
#include "core/FrameMovement.h"
#include "core/MathExt.h"
#include "core/Walls.h"
#include "enemies/ComboCalculator.h"
#include "enemies/ComboViewManager.h"
#include "enemies/DeformController.h"
#include "enemies/DialogBoxManager.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyChemistryReceiver.h"
#include "enemies/TrapTestDatabase.h"
#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/corpses/Corpse.h"
#include "enemies/flight/EnemyBullet.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/effects/EffectBase.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/TerrainManager.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

// Puts a unit together from its parts and drives them in each fixed step. Init copies the row's
// figures, sets up the parts and builds the behaviour tree, whose blackboard then joins them all;
// m_data points into it and is null before that. A step applies the buffs, writes place, health
// and lock state to the blackboard, lets the tree act on them and then processes a death. Contacts
// go to the skills, and those with walls and other units are also handed to the frame movement as
// a shift.
REGISTER_CLASS(EnemyController)

namespace {

constexpr float COLLISION_FACTOR = 3;            // how firmly two units part
constexpr float HUMAN_COLLIDE_THRESHOLD = 0.2f;  // those whose speeds differ more pass through each other
constexpr float kCollisionHeightThreshold = 0.4f;
constexpr float kSameSizeTolerance = 0.1f;
// Small but above zero, so that dividing by the size of a unit that has gone stays finite.
constexpr float kSizeWhenGone = 0.001f;

float LevelBuff(const std::string& name) {
  const LevelLogic* level = LevelManager::Instance().Logic.get();
  // Without a running level's logic the factor is 1, which leaves the row's figures as they are.
  return level ? level->GetBuff(name) : 1;
}

// None for a plain goal.
const PathFindingTargetConfig* RouteOf(Int2 goal) {
  if (goal.x != -1) return nullptr;
  const auto* route = CfgManager::GetTable<PathFindingTargetConfigTable>().GetRecord(goal.y);
  // An empty route is refused here because InitBlackboard takes its first point without asking.
  if (!route || route->TargetSet.empty()) throw std::runtime_error(Format("There is no route {0}", goal.y));
  return route;
}

}  // namespace

// The tree is missing here: only Init can build it.
EnemyController::EnemyController()
    : m_buffController(std::make_unique<BuffController>()),
      m_skillController(std::make_unique<EnemySkillController>()),
      m_chemistryReceiver(std::make_unique<EnemyChemistryReceiver>()),
      m_comboCalc(std::make_unique<ComboCalculator>()),
      m_deformController(std::make_unique<DeformController>(*this)),
      m_frameMovement(std::make_unique<FrameMovement>(true, false)) {}

// Defined here because the header only declares the parts' classes, and a unique_ptr needs the
// whole class to delete its object.
EnemyController::~EnemyController() = default;

void EnemyController::OnCreate() {
  // Cuts the name at its first bracket: "Thief(Clone)" becomes "Thief". Without a bracket, find
  // gives npos and the whole name stays.
  Owner().SetName(Owner().Name().substr(0, Owner().Name().find('(')));
  m_bodyCollider = GetComponent<CapsuleCollider>();
  m_animator = GetComponent<EnemyAnimator>();
  m_corpse = GetComponent<Corpse>();
  // A missing part is tolerated at this point; Init is what insists on it. The body stays off
  // until then.
  if (m_bodyCollider) {
    m_bodyCollider->SetEnabled(false);
    m_bodyCollider->HearStaysOf(Layers::Mask({"Wall", "Player"}));
  }
  ShowResidentEffects(false);
  GetRenderers();
  OnAwake();
}

void EnemyController::Init(const EnemyInfo& info, Int2 start, Int2 goal, LevelMode mode, bool isGuineapig) {
  if (m_isInit) return;
  // Checked before m_isInit is set, so a unit that fails here doesn't count as initialised.
  if (!m_bodyCollider || !m_animator || !m_corpse)
    throw std::runtime_error(Owner().Name() + " needs a CapsuleCollider, an EnemyAnimator and a Corpse");
  m_isInit = true;
  startPos = start;
  goalPos = goal;
  // The template's own scale times the row's: 1.2 and 1.5 give 1.8. NormalScale builds on this
  // value, so it must be set before any change of body size.
  m_baseScale = GetTransform().LocalScale() * info.Scale;
  GetTransform().SetLocalScale(m_baseScale);
  // Has to come before the animator and the skills are set up, as both read m_info.
  InitInfo(info, mode);

  m_comboCalc->Init(InstanceId());
  m_chemistryReceiver->Bind(this, GetComponentInChildren<MaterialContainer>());
  m_corpse->Init(this);
  m_animator->SetBaseMoveSpeed(moveSpeedBase, m_info.MoveSpeed);
  m_animator->SetWalkOffset(Random::Value());
  initEnemySkills();
  ShowResidentEffects(true);
  m_bodyCollider->SetEnabled(true);
  BodyBoundsSize = m_bodyCollider->Bounds().Size();

  m_behaviorTree = std::make_unique<BT::BehaviorTree>(Owner(), CreateBehaviorTree());
  // Points into the blackboard of this very tree, so it is good only as long as the tree is.
  m_data = &blackboard().InternalData();
  InitBlackboard();
  m_skillController->BehaviourTreeData = &blackboard();
  m_buffController->Init(*this, blackboard());
  InitDirection();

  OnInit();
  OnBorn();
  m_skillController->StartSkill();
  if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->RegisterControlTime(*this);
  // Written last: what runs above, such as OnInit and the listeners of OnBorn, doesn't see the
  // argument yet.
  m_isGuineapig = isGuineapig;
}

void EnemyController::InitInfo(const EnemyInfo& row, LevelMode mode) {
  m_isEnemyCamp = row.IsEnemyCamp;
  // The level's buffs count for the enemy camp only; the others keep the plain figures of their
  // row.
  const auto buff = [&](const char* name) { return m_isEnemyCamp ? LevelBuff(name) : 1; };
  m_info.Config = &row;
  m_info.ID = row.ID;
  m_info.Damage = row.DamageSet[mode] * buff("Damage");
  m_info.MoveSpeed = row.MoveSpeedSet[mode] * buff("MoveSpeed");
  // The cast drops the fraction: 15 with a buff of 1.5 is 22.5 and pays 22.
  m_info.reward = static_cast<int>(static_cast<float>(row.RewardSet[mode]) * buff("Reward"));
  m_info.Health = row.HealthSet[mode] * buff("Health");
  // This buff works the other way round: 1.25 turns a mass of 4 into 3, and from 2 on the mass is
  // 0, never negative.
  m_info.mass = row.MassSet[mode] * std::max(2 - buff("Mass"), 0.0f);
  m_info.Grid = row.Grid;
  m_info.Type = row.Type;
  m_info.Toughness = row.Toughness;
}

// Its later sets are there from the start, but masked until they are unlocked.
void EnemyController::initEnemySkills() {
  const auto& sets = m_info.Config->SkillID;
  std::vector<int> ids = sets.empty() ? std::vector<int>() : sets[0];
  // Checked against the growing list, so an extra skill is neither doubled with the first set nor
  // with another extra: 3, 5 and the extras 5, 7 give 3, 5, 7.
  for (const int extra : EnemyGenerator::Instance().GetExtraSkills())
    if (std::ranges::count(ids, extra) == 0) ids.push_back(extra);
  // Also needed with an empty list when there are later sets, since those are added to the same
  // controller below.
  if (!ids.empty() || sets.size() > 1) m_skillController->Init(this, m_animator, ids);
  for (size_t i = 1; i < sets.size(); ++i) {
    // Masked before they are added, so that none of them is ever in the controller unmasked.
    m_skillController->SetMask(sets[i], true);
    m_skillController->AddSkills(sets[i]);
  }
}

void EnemyController::unlockSkill(int index) {
  const auto& sets = m_info.Config->SkillID;
  // An index beyond the sets is ignored, and so is a negative one, which the cast turns into a
  // huge number.
  if (static_cast<size_t>(index) < sets.size())
    m_skillController->SetMask(sets[static_cast<size_t>(index)], false);
}

void EnemyController::InitBlackboard() {
  OnInitBlackboard();
  InternalBlackboardData& data = *m_data;
  data.EnemyController = this;
  data.EnemyInfo = &m_info;
  data.BehaviorTree = m_behaviorTree.get();
  data.Animator = m_animator;
  data.Collider = m_bodyCollider;
  data.SkillController = m_skillController.get();
  data.Corpse = m_corpse;
  data.ChemistryReceiver = m_chemistryReceiver.get();
  data.FrameMovement = m_frameMovement.get();
  data.MoveAnimationCurve = &moveCurve;
  data.Friction = friction;
  data.Gravity = gravity;
  data.BaseMoveSpeed = moveSpeedBase;
  data.StoppingDistance = stoppingDistance;

  data.CurrPos = startPos;
  data.NextPosition = GetTransform().Position();
  data.PathTargetPoints = RouteOf(goalPos);
  // On a route the first point becomes goal and target; the pair (-1, n) itself never gets there
  // as a place.
  data.GoalPos = data.TargetPos = data.PathTargetPoints ? data.PathTargetPoints->TargetSet[0] : goalPos;
  // From the unit's origin to the bottom of its collider, so the scale must be final by now. With
  // the origin at height 0.5 and the bottom at 0.75, FlyHeight is 0.25.
  data.FlyOffset = Bottom() - GetTransform().Position();
  data.FlyHeight = data.FlyOffset.y;
  data.IsOnGround = true;
  SetCurrHP(m_info.Health);
}

void EnemyController::InitDirection() {
  if (!m_findPathTree) return;
  // InitBlackboard has set NextPosition to the unit's own place, which gives no direction. This
  // tick ahead of the first step lets the path node choose the next point before the unit is
  // turned.
  m_findPathTree->Tick();
  GetTransform().SetForward(LevelWay(GetTransform().Position(), m_data->NextPosition));
}

void EnemyController::OnInit() {
  if (ShowAudio) AudioManager::Instance().PlayAudioClip(ShowAudio);
}

RoutineHandle EnemyController::LevelStartTimeline() { return StartRoutine(OnLevelStartTimeline()); }
RoutineHandle EnemyController::DisplayTimeline() { return StartRoutine(OnDisplayTimeline()); }
Routine EnemyController::OnLevelStartTimeline() { co_await NextFrame(); }
Routine EnemyController::OnDisplayTimeline() { co_await NextFrame(); }

void EnemyController::OnFixedStep() {
  if (!m_data) return;
  // Passive skills go on ticking after death, while the combo stops.
  m_skillController->TickPassiveSkill(Time::Delta());
  if (!m_isDead) {
    m_comboCalc->Update();
    ComboViewManager::Instance().UpdateCombo(GetTransform().InstanceId(), m_comboCalc->ComboCount());
  }
  UpdateBuff();
  DialogBoxManager::Instance().Show(*this, DialogBoxManager::kNoSkill);
  // The tree reads these values, so they are renewed before its update; a hit since the last step
  // shows in CurrHP only from here on.
  m_data->CurrPos = TerrainManager::Instance().Position2GridIndex(GetTransform().Position(), true);
  m_data->CurrHP = m_currHP;
  m_data->IsLocked = IsLocked();
  m_behaviorTree->Update();
  // After the tree, so a death caused by its nodes is handled in the same step. OnFixedUpdate
  // still follows, so kinds have to expect a dead unit there.
  ProcessDead();
  OnFixedUpdate();
}

void EnemyController::UpdateBuff() {
  for (IPropertyBuff& buff : m_buffController->ApplyBuff<IPropertyBuff>()) buff.ModifyProperty(*this);
  // The factors are added, not multiplied: -0.3 and 0.2 give a speed of 0.9.
  float speed = 1;
  for (IContinuousSpeedBuff& buff : m_buffController->ApplyBuff<IContinuousSpeedBuff>())
    speed += buff.SpeedFactor();
  // Buffs have a layer of their own, so they and SetSpeedFactor, which writes "Base", don't
  // overwrite each other.
  if (speed != m_data->VelocityFactor.GetLayerValue("Buff")) m_data->VelocityFactor.Set(speed, -1, "Buff");
  m_buffController->Update();
}

void EnemyController::SetActive(bool active) {
  active ? SetAsControllable() : SetAsUncontrollable();
  // The contact handlers ask IsEnabled, so this also keeps contacts from the skills.
  SetEnabled(active);
  if (m_enemyBullet) m_enemyBullet->SetEnabled(active);
}

void EnemyController::SetAsUncontrollable() {
  m_bodyCollider->SetEnabled(false);
  m_chemistryReceiver->SetActive(false);
}

void EnemyController::SetAsControllable() {
  m_bodyCollider->SetEnabled(true);
  m_chemistryReceiver->SetActive(true);
}

void EnemyController::ShowResidentEffects(bool isShown) {
  for (const auto& effect : ResidentEffectList)
    if (effect) effect->SetActive(isShown);
}

Blackboard& EnemyController::blackboard() const { return m_behaviorTree->blackboard; }

const std::vector<Ref<Renderer>>& EnemyController::GetRenderers() {
  // Only an empty list is filled, so renderers that the figure gets later aren't picked up. Once
  // the unit is no longer alive, the list is returned as it stands.
  const Animator* figure = m_renderers.empty() && IsAlive() ? GetComponentInChildren<Animator>() : nullptr;
  if (!figure) return m_renderers;
  for (Renderer* renderer : figure->Owner().GetAllInChildren<Renderer>())
    if (!renderer->As<ParticleSystem>()) m_renderers.push_back(renderer);
  return m_renderers;
}

// Like the other getters here that read m_data, it doesn't check it, so it may be asked only after
// Init.
bool EnemyController::IsLocked() const { return m_data->LockData.Flag || m_data->GrabData.GrabPoint; }

bool EnemyController::IsShooting() const { return m_data->ShootData.Flag; }

Vec3 EnemyController::GetVelocity() const {
  return IsShooting() && m_enemyBullet ? m_enemyBullet->CurrentVelocity()
                                       : m_data->Velocity + m_data->VelocityExtra;
}

Vec3 EnemyController::GetAcceleration(Vec3 direction) const {
  // Friction acts along the given direction, while gravity is the same for each: with the
  // defaults, (0.6, 0, 0.8) gives (-6, -10, -8).
  return {direction.x * friction, gravity, direction.z * friction};
}

// Leaves out what buffs do to the speed, as they are in another layer.
float EnemyController::SpeedFactor() const { return m_data->VelocityFactor.GetLayerValue("Base"); }

void EnemyController::SetSpeedFactor(float factor) { m_data->VelocityFactor.Set(factor, -1, "Base"); }

Vec3 EnemyController::Center() const {
  // Starts from the unit's origin and so takes it to be at the feet, whereas Top and Bottom start
  // from the collider's centre.
  return GetTransform().Position() + GetTransform().Up() * (GetBodyHeight() / 2);
}

// By the collider's shape, which it also has while it is switched off.
Vec3 EnemyController::Top() const {
  return m_bodyCollider->GetShape().center + GetTransform().Up() * (GetBodyHeight() / 2);
}

Vec3 EnemyController::Bottom() const {
  return m_bodyCollider->GetShape().center - GetTransform().Up() * (GetBodyHeight() / 2);
}

float EnemyController::GetBodyRadius() const {
  return IsAlive() ? GetBodyRadius(GetTransform().WorldScale()) : kSizeWhenGone;
}

float EnemyController::GetBodyHeight() const {
  return IsAlive() ? GetBodyHeight(GetTransform().WorldScale()) : kSizeWhenGone;
}

float EnemyController::GetBodyRadius(Vec3 scale) const {
  // The narrower side counts: a radius of 0.5 at a scale of (2, 1, 1.2) is 0.6.
  return m_bodyCollider->Radius() * std::min(scale.x, scale.z);
}

float EnemyController::GetBodyHeight(Vec3 scale) const { return m_bodyCollider->Height() * scale.y; }

void EnemyController::SetBodySize(float size) {
  if (!CanBodySizeModify) return;
  const float old = std::exchange(m_bodySize, Clamp(size, 0, GlobalSetting::Get().MaxBodySize));
  // Scaling by the ratio keeps a squashed shape: from size 1 to 2, (1, 0.5, 1) becomes (2, 1, 2).
  // From size 0 there is no ratio, so the normal scale is taken.
  GetTransform().SetLocalScale(old > 0 ? GetTransform().LocalScale() * (m_bodySize / old) : NormalScale());
}

void EnemyController::TakeNormalShape() {
  // Cleared first, so whatever scale this leaves is replaced by the next line.
  m_deformController->Clear();
  GetTransform().SetLocalScale(NormalScale());
}

// Works on the present mass, so repeated calls build on each other.
void EnemyController::ModifyMass(float scale) { m_info.mass = m_info.Mass() * scale; }

void EnemyController::ModifyMassAddition(float scale) {
  if (!std::exchange(m_hasDownSpeed, true)) ModifyMass(scale);
}

void EnemyController::ModifyMaxHealth(float maxHealth) {
  // Zero and less are ignored. The current health stays as it is.
  if (maxHealth > 0) m_info.Health = maxHealth;
}

void EnemyController::AddManagedEffect(EffectBase* effect) { m_data->AddEffect(effect); }

bool EnemyController::IsContainsManagedEffect(int effectID) const {
  return std::ranges::any_of(m_data->EffectList, [&](const auto& managed) {
    // Playing is asked first, so the effect of an entry that has ended isn't touched.
    return managed.Playing() && managed.effect->ID == effectID;
  });
}

void EnemyController::OverrideWalkTranslate(Vec3 deltaTranslate) {
  m_frameMovement->SetMovement(deltaTranslate, MovementType::OverrideWalk);
}

void EnemyController::ChangeTarget(Int2 pos) { m_data->TargetPos = pos; }

void EnemyController::OnContactEnter(Collider&, Collider& other) {
  if (m_data && IsEnabled()) m_skillController->OnTrigger(TriggerState::Enter, other);
}

void EnemyController::OnContactExit(Collider&, Collider& other) {
  if (m_data && IsEnabled()) m_skillController->OnTrigger(TriggerState::Exit, other);
}

void EnemyController::OnContactStay(Collider& own, Collider& other) {
  if (!m_data || !IsEnabled()) return;
  m_skillController->OnTrigger(TriggerState::Stay, other);
  // The skills hear of each stay, but only the unit's main body is pushed, and not while something
  // holds it.
  if (&own != m_bodyCollider || IsLocked()) return;
  if (IsWall(other) && other.Owner().Tag() == "Wall")
    m_frameMovement->SetMovement(CollisionCalcalator::CollideWithWall(&own, &other, true),
                                 MovementType::Wall);
  else if (!IsIgnoreCollision && other.Owner().Tag() == "Player")
    SeparateFrom(other);
}

void EnemyController::SeparateFrom(Collider& collider) {
  const EnemyController* other = collider.GetComponent<EnemyController>();
  // Moves this unit alone; the other one decides for itself in its own contact. One without m_data
  // has not been initialised.
  if (!other || !other->m_data || !GivesWayTo(*other)) return;
  const float radius = GetBodyRadius();
  if (radius <= 0) return;
  const Vec3 offset = GetTransform().Position() - other->GetTransform().Position();
  const Vec3 away = Flat(offset);
  // Half of the overlap, as a share of the own radius: two radii of 0.5 at a distance of 0.6 give
  // 0.2, and so 0.4. Hence the check for a radius of zero above.
  const float overlap = std::max((radius + other->GetBodyRadius() - away.Length()) / 2, 0.0f) / radius;
  // Fades with the difference in height: 1 on the same level, 0.5 at 0.2, and nothing from 0.4 on.
  const float nearness = 1 - std::min(std::abs(offset.y) / kCollisionHeightThreshold, 1.0f);
  // An overlap of 0.4 on the same level with a mass of 1 or more moves it by 0.4 * 3 = 1.2 times
  // the step's length, which is 0.024 in a step of 0.02.
  const float way = overlap * COLLISION_FACTOR * Time::FixedDelta() * nearness * Clamp01(m_info.Mass());
  m_frameMovement->SetMovement(away.Normalized() * way, MovementType::Player);
}

// Of two equals only the younger one moves, or they would circle each other.
bool EnemyController::GivesWayTo(const EnemyController& other) const {
  // The lower priority gives way whatever the speeds: 0 yields to 5, and 5 doesn't move.
  if (CollisionPriority != other.CollisionPriority) return CollisionPriority < other.CollisionPriority;
  const auto speed = [](const EnemyController& unit) { return unit.m_info.MoveSpeed * unit.SpeedFactor(); };
  // The difference is the same from both sides, so neither moves: 1.0 and 1.3 pass through each
  // other.
  if (std::abs(speed(other) - speed(*this)) > HUMAN_COLLIDE_THRESHOLD) return false;
  if (m_bodyCollider->InstanceId() > other.m_bodyCollider->InstanceId()) return true;
  const auto size = [](const EnemyController& unit) {
    const Vec3 scale = unit.GetTransform().WorldScale();
    return unit.GetBodyRadius(scale) * unit.GetBodyHeight(scale);
  };
  // Reached by the one with the lower id, which moves too if the sizes differ enough. Radius times
  // height of 1.0 and 0.85 differ by 0.15, so both part; at 0.05 only the other one moves.
  return std::abs(size(other) - size(*this)) >= kSameSizeTolerance;
}

}  // namespace game
