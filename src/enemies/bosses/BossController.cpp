// A boss's lives and its tree.
#include "enemies/bosses/BossController.h"

#include "config/EnemyTables.h"
#include "core/GlobalInfos.h"
#include "enemies/ComboCalculator.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/TrapTestDatabase.h"
#include "enemies/behaviour/Nodes.h"
#include "enemies/bosses/BossNodes.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/skills/EnemySkillController.h"
#include "levelmap/TerrainManager.h"
#include "savedata/RunningLevel.h"
#include "traps/TrapBase.h"

namespace game {

namespace Do = Enemy::Behaviors;
namespace Leap = Enemy::TreeMan;

// May find nothing. The boss then waits where it is, and leaps on the spot between lives, unless
// its kind calls EnsureStage.
void BossController::OnAwake() { stage = FindObject("Stage"); }

void BossController::EnsureStage() {
  if (stage) return;
  Log::Info("未指定Boss舞台点");
  stage = &SceneObject::Create("Stage");
}

void BossController::OnInitBlackboard() { blackboard().Get<BossBlackboardData>().Stage = stage; }

void BossController::OnInit() {
  m_BossConfig = GlobalInfos::Get(LevelLogicAttribute::BossConfig);
  blackboard().Get<BossBlackboardData>().BossConfig = m_BossConfig;
  if (!m_BossConfig)
    Log::Error("关卡{0}无Boss配置!", RunningLevel::Get().StageID);
  else if (!m_BossConfig->Health.empty())
    BeginLife(0);
  // The tree stays off until OnStartMove, so the boss does nothing of its own while it waits.
  behaviorTree().Active = false;
  OnLevelStartShowEnd();
}

void BossController::OnLevelStartShowEnd() {
  if (stage) {
    GetTransform().SetPosition(stage->GetTransform().Position());
    GetTransform().SetRotation(stage->GetTransform().Rotation());
  }
  InternalData().Rest = true;
  blackboard().Get<BossBlackboardData>().RestTime = -1;
  animator().SwitchTo("Idle", false);
}

void BossController::OnStartMove() {
  behaviorTree().Active = true;
  // Undoes the Rest set for the wait; otherwise the tree would take its resting branch as soon as
  // it is on.
  InternalData().Rest = false;
  SetAsControllable();
  // Without a row it starts from its own startPos.
  const Int2 cell = m_BossConfig ? m_BossConfig->BornPoint : startPos;
  GetTransform().SetPosition(TerrainManager::Instance().GridIndex2Position(cell));
}

bool BossController::IsInLastLife() const {
  // m_deadTimes counts the lives already lost. With three entries in Health, the last life begins
  // at 2, as 2 + 1 >= 3. A boss without a row has just one life.
  return !m_BossConfig || m_deadTimes + 1 >= static_cast<int>(m_BossConfig->Health.size());
}

// Its tree sees to the rebirth, and its step to the death.
bool BossController::GetDamage(float damage, IAttacker* attacker) {
  auto* trap = dynamic_cast<TrapBase*>(attacker);
  // Counted before the tests and the buffs, so the test sees the full damage of each hit, even one
  // that then has no effect.
  if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->CountHit(*this, trap, damage);
  if (CurrHP() <= 0 || HasLeft()) return false;
  // Each buff gets what the one before it left over, and damage brought down to zero ends the hit
  // without a flinch.
  for (IDamageBuff& buff : buffController().ApplyBuff<IDamageBuff>()) damage = buff.OnDamage(damage);
  if (damage <= 0) return false;
  SetCurrHP(CurrHP() - damage);
  ComboCalc().TrapCalculate(trap);
  // Losing an earlier life counts as being hurt. Health then stays at or below zero, so further
  // hits are turned away until Rebirth fills it again.
  const bool isKilled = CurrHP() <= 0 && IsInLastLife();
  (isKilled ? InternalData().IsDead : InternalData().IsHurt) = true;
  return isKilled;
}

bool BossController::Rebirth() {
  // The health isn't looked at, so call this only when a life is used up. Past this test the row
  // is sure to exist, since a boss without one is always in its last life.
  if (InternalData().IsDead || IsInLastLife()) return false;
  // Raised first, because the skills, the rest and the new life below all go by the new count.
  // After the first of three lives it is 1, which picks Health[1] and RelaxTime[0].
  blackboard().Get<BossBlackboardData>().DeadTimes = ++m_deadTimes;
  // Or what it was doing would go on in the air.
  skillController().BreakOff();
  unlockSkill(m_deadTimes);
  LeapToStage();
  SetAsUncontrollable();
  BeginLife(static_cast<size_t>(m_deadTimes));
  return true;
}

void BossController::BeginLife(size_t life) {
  // The info's Health is changed along with the current one, so that the new life's full value is
  // known too.
  Info().Health = static_cast<float>(m_BossConfig->Health[life]);
  SetCurrHP(Info().Health);
}

void BossController::LeapToStage() {
  BossBlackboardData& boss = blackboard().Get<BossBlackboardData>();
  boss.PreJump = true;
  boss.JumpPos = GetTransform().Position();
  boss.JumpTargetPos = stage ? stage->GetTransform().Position() : boss.JumpPos;
  InternalData().Rest = true;
  // Until it walks again. Its stage lies beside the map, and the nearest cell may be water or an abyss.
  InternalData().IsOnGround = false;
  // Cleared before the lookup, so a row with too few RelaxTime entries gives a rest of 0 rather
  // than the last one's.
  boss.RestTimer = boss.RestTime = 0;
  if (const auto rest = static_cast<size_t>(m_deadTimes - 1); rest < m_BossConfig->RelaxTime.size())
    boss.RestTime = static_cast<float>(m_BossConfig->RelaxTime[rest]);
  else
    Log::Error("Row {0} of BossCommonConfig has no RelaxTime after life {1}.", m_BossConfig->ID, m_deadTimes);
}

BT::NodePtr BossController::CreateBehaviorTree() {
  using namespace BT;
  NodePtr moved = BreakingOff(
      New<Selector>(CreateControlledDisplacementTree(), CreateFixedDisplacementTree(), New<Do::Locked>()));
  NodePtr walking = BreakingOff(New<Inverter>(CreateWalkingTree()));
  // The sequence goes on only while its parts succeed, so a leap or a rest, which makes the
  // special tree fail, keeps the boss from skills and walking. In the selector, being moved comes
  // before skills, and skills before walking.
  return New<Sequence>(CreateHurtTree(), CreateBuffTree(), CreateSpecialTree(),
                       New<Selector>(std::move(moved), CreateSkillTree(), std::move(walking)));
}

// Succeeds when the boss neither leaps nor rests.
BT::NodePtr BossController::CreateSpecialTree() {
  using namespace BT;
  // The timer's result is dropped, so that Leap::Rest follows it in each tick of the rest.
  NodePtr resting =
      New<Sequence>(New<Do::IsRest>(New<AlwaysSuccess>(New<Leap::RestTimer>())), New<Leap::Rest>());
  // One of these succeeding means that the boss is busy; the inverter turns that into the failure
  // that stops the main sequence.
  return New<Inverter>(New<Selector>(New<Leap::PreJump>(), New<Leap::JumpUp>(), New<Leap::JumpDown>(),
                                     std::move(resting), New<Leap::JumpToRandomPoint>()));
}

BT::NodePtr BossController::CreatePathfindingWalkingTree() {
  using namespace BT;
  // The goal is tested first, or the boss would go on walking on it. Unlike StepAlongPath, this
  // has no OverrideTranslate before Walk.
  return New<Selector>(
      New<Do::IsReachedGoal>(New<Do::EnterGoal>()),
      New<Sequence>(New<AlwaysSuccess>(New<Do::IsReachedPosition>(New<Do::FindNext>())), New<Do::Walk>()));
}

}  // namespace game
