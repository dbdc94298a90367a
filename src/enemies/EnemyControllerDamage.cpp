// How a unit is hurt, dies, pays and goes.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/events/TutorialEvent.h"
#include "enemies/ComboCalculator.h"
#include "enemies/ComboViewManager.h"
#include "enemies/DeformController.h"
#include "enemies/EnemyChemistryReceiver.h"
#include "enemies/EnemyController.h"
#include "enemies/TrapTestDatabase.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/corpses/Corpse.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/timeline/Director.h"
#include "fx/VibrationManager.h"
#include "fx/effects/SharedEffects.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "traps/TrapBase.h"

namespace game {

// std::exchange stores the new value before OnHealthChanged runs, so handlers that read the field
// already see it. Setting the value it already has stays silent.
void EnemyController::SetCurrHP(float health) {
  if (std::exchange(m_currHP, health) != health) OnHealthChanged(health);
}

// Callers run this before they check whether the unit can be hit, so the last attack type and the
// running test also learn of hits that are then refused. The result is null without an attacker
// and for one that is no TrapBase.
TrapBase* EnemyController::NoteAttacker(IAttacker* attacker, float damage) {
  LastAttackType = attacker ? attacker->attackObject() : AttackObjectType::None;
  auto* trap = dynamic_cast<TrapBase*>(attacker);
  if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->CountHit(*this, trap, damage);
  return trap;
}

// Through the goal, under water, into an abyss, or cleared away. Its object stays for a while, but there is
// nobody left to kill.
bool EnemyController::HasLeft() const {
  // ProcessDead sets m_isDead before it calls TearDown, so m_isProcessDestroy without m_isDead
  // means a unit torn down without dying.
  return m_data->DeathStyle == EnemyDeathStyle::EnterGoal || m_data->IsDrown || m_data->IsFallDown ||
         (m_isProcessDestroy && !m_isDead);
}

// True just for the blow that empties the health. Later blows stop in LoseHealth, so DieOf is not
// reached twice this way.
bool EnemyController::GetDamage(float damage, IAttacker* attacker) {
  if (!LoseHealth(damage, attacker)) return false;
  DieOf(attacker);
  return true;
}

bool EnemyController::LoseHealth(float damage, IAttacker* attacker) {
  TrapBase* trap = NoteAttacker(attacker, damage);
  if (m_currHP <= 0 || HasLeft()) return false;
  // Each buff gets what the one before it returned, so their order can change the result.
  for (IDamageBuff& buff : m_buffController->ApplyBuff<IDamageBuff>()) damage = buff.OnDamage(damage);
  // Buffs may bring the damage below zero, and such a hit changes nothing. Exactly zero goes on:
  // it counts for the combo and marks the unit as hurt.
  if (damage < 0) return false;
  SetCurrHP(m_currHP - damage);
  // Counted before death is handled, because PayReward reads the combo and the killing trap has to
  // be in it.
  m_comboCalc->TrapCalculate(trap);
  if (m_currHP <= 0) return true;
  m_data->IsHurt = true;
  return false;
}

// Its successor is counted before it goes itself, so that the level never seems empty in between.
void EnemyController::DieOf(IAttacker* attacker) {
  // ProcessDead needs both fields: it returns at once unless IsDead is set, and it passes the
  // style on to OnDead and the death event.
  m_data->DeathStyle = EnemyDeathStyle::Explode;
  m_data->IsDead = true;
  enterNextState();
  ProcessDead();
  m_data->Deathblow = dynamic_cast<TrapBase*>(attacker);
}

// Skips the damage buffs and only marks the death; ProcessDead has to run afterwards to pay and
// tear down. IsDead is set first, so health handlers already see a dying unit.
void EnemyController::Kill(bool isDeadByPlayer) {
  if (HasLeft()) return;
  m_isDeadByPlayer = isDeadByPlayer;
  m_data->IsDead = true;
  SetCurrHP(0);
}

void EnemyController::enterNextState() {
  const int next = m_info.Config->NextState;
  // -1 stands for no successor. An ID without a row is logged and the death goes on without one.
  if (next == -1) return;
  if (!CfgManager::GetTable<EnemyInfoTable>().GetRecord(next)) {
    Log::Error("EnemyInfo表NextState项配置错误：{0} 项配置不存在怪物ID {1}", m_info.ID, next);
    return;
  }
  m_corpse->LastExplore();
  UnitEffects::PlayAt(SharedEffect::kEnemyAppears, Center());
  EnemyGenerator::Instance().Generate(next, GetTransform().Position(), goalPos, GetTransform().Forward(),
                                      nullptr, EnemyShow::kBornProp);
}

// True only for the one call that carries out the death. m_isDead is set before any handler runs,
// so a nested call returns false.
bool EnemyController::ProcessDead() {
  if (m_isDead || !m_data->IsDead) return false;
  m_isDead = true;
  // Paid before TearDown, since EndParts clears the buffs that PayReward asks for extra coins.
  if (m_isDeadByPlayer && !m_isGuineapig) PayReward();
  OnDead(this, m_data->DeathStyle);
  DeadShake();
  TearDown();
  return true;
}

void EnemyController::PayReward() {
  const int combo = m_comboCalc->ComboCount();
  // With a reward of 10, a combo of 3 and a BuffCoin of 2 this gives 10 + 2 * 2 = 14, before the
  // coin buffs add theirs.
  int coins = m_info.Reward() + CalcBuff(combo);
  for (ICoinRewardBuff& buff : m_buffController->ApplyBuff<ICoinRewardBuff>()) coins += buff.OnGetReward();
  if (LevelLogic* level = LevelManager::Instance().Logic.get()) {
    level->IncreaseCoin(coins);
    level->IncreaseComboCount(combo >= 2 ? combo : 0);
    level->IncreaseEnemyKillCount(m_info.Type, 1);
  }
  EventManager::Instance().DispatchEvent(DataEvent::killEnemy, InstanceId());
  ComboViewManager::Instance().SettleCombo(GetTransform().InstanceId());
}

// The first hit of a combo earns nothing extra, and the clamp keeps a combo of 0 from costing
// coins.
int EnemyController::CalcBuff(int combo) { return GlobalSetting::Get().BuffCoin * std::max(combo - 1, 0); }

void EnemyController::DeadShake() {
  if (m_info.Type == EnemyType::Elite) VibrationManager::Vibrate(VibrateType::Medium);
}

void EnemyController::TearDown() {
  if (playingTimeline) playingTimeline->Stop();
  // The flag lets the event and the cleanup happen once, however often this is called. Removal
  // from the generator below is outside the guard.
  if (m_data && !std::exchange(m_isProcessDestroy, true)) {
    const auto event = m_isEnemyCamp ? EnemyEvent::EnemyDeath : EnemyEvent::FriendCampEnemyDeath;
    // Sent before EndParts, so listeners still find the unit with its buffs and skills.
    EventManager::Instance().DispatchEvent(event, this, m_data->DeathStyle);
    EndParts();
    Destroy();
    if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->UnRegisterControlTime(*this);
    if (m_isGuineapig) EventManager_::Instance().DispatchEvent<TutorialEvent::RemoveGuineapig>();
  }
  EnemyGenerator::Instance().Remove(this);
}

void EnemyController::EndParts() {
  if (m_data->PathfindingAgent) m_data->PathfindingAgent->FollowCostChanges(false);
  m_data->StopEffects();
  ShowResidentEffects(false);
  m_skillController->End();
  m_buffController->Clear();
  m_chemistryReceiver->Clear();
  m_deformController->Clear();
  ComboViewManager::Instance().ClearCombo(GetTransform().InstanceId());
}

}  // namespace game
