/*
 * Gives soldiers their choice of targets, the common part of their attacks, and their way of
 * falling and getting up again. While IsRebirthing is set, RebirthTimer lays the soldier down and
 * waits; Rebirth then raises him, and its Terminate restores his health and clears the flag. For
 * an attack, Begin checks the target and starts the swing, and Terminate drops the target and
 * starts the cooldown.
 */
#include "enemies/allies/SoldierNodes.h"

#include "core/roles/IRebirthable.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "fx/sound/AudioManager.h"

namespace game {

// For null or a config of another kind the cast gives null, and the Config held so far stays, so
// the getters that read it still have one.
void TrapEnemyBbData::Adopt(const std::shared_ptr<const TrapinfoConfigBase>& config) {
  if (auto own = std::dynamic_pointer_cast<const ATrapInfo_EnemyTrap>(config)) Config = std::move(own);
}

namespace Enemy::EnemyTrap {

BT::Status FindNextTarget::Execute() {
  const Status status = Fighter::FindNextTarget::Execute();
  if (status == FAILURE) Own().IsIdle = true;
  return status;
}

bool FindAttackTarget::Accepts(EnemyController& unit) const {
  const TrapBase* trap = Board().Get<TrapEnemyBbData>().Parent;
  // Without a parent trap the camp alone decides.
  return unit.IsEnemyCamp() != Unit().IsEnemyCamp() && (!trap || trap->IsTarget(unit.Owner(), true));
}

BT::Status Death::Execute() {
  Unit().As<IRebirthable>()->Rebirth();
  return SUCCESS;
}

void RebirthTimer::Initialize() {
  constexpr int kSoldierFalls = 1090;
  if (!Own().IsRebirthing) return;
  m_timer = 0;
  Data().Animator->Play("Death", true, false);
  UnitEffects::PlayAt(kSoldierFalls, Unit().Center());
  AudioManager::Instance().PlayAudio(AudioType::iceman_effect_dead);
}

BT::Status RebirthTimer::Execute() {
  if (!Own().IsRebirthing) return FAILURE;
  // In the air he doesn't lie out the time, but is done at once.
  if (!Data().IsOnGround) return SUCCESS;
  return (m_timer += Time::Delta()) > Own().Config->RebirthDuration ? SUCCESS : RUNNING;
}

void Rebirth::Initialize() {
  constexpr int kSoldierRises = 1091;
  // Comes first, so that the effect below plays where he will stand.
  Unit().As<AHumanoidTrapController>()->ReturnHomeIfStranded();
  Data().Animator->Play("Rebirth", true, false);
  UnitEffects::PlayAt(kSoldierRises, Unit().Center());
  AudioManager::Instance().PlayAudio(AudioType::iceman_effect_reborn);
}

BT::Status Rebirth::Execute() { return Data().Animator->IsPlaying("Rebirth") ? RUNNING : FAILURE; }

// Runs on an abort as well, so a rising that is cut short still leaves him with full health and in
// play.
void Rebirth::Terminate(Status) {
  Unit().SetCurrHP(Data().CurrHP = Unit().MaxHP());
  Unit().SetAsControllable();
  Data().IsDead = Own().IsRebirthing = false;
}

bool SoldierAttack::Begin(float duration, AudioType sound) {
  if (!Own().AttackTarget) return false;
  m_attackFlag = true;
  Data().Velocity = {};
  AudioManager::Instance().PlayAudio(sound);
  Swing(duration);
  return true;
}

void SoldierAttack::Swing(float duration) {
  Data().Animator->Play("Attack", duration, true, true);
  m_timer = 0;
  m_startForward = Body().Forward();
}

void SoldierAttack::TurnToTarget(float share) {
  const Vec3 direction = Fighter::LevelDirection(Body(), Own().AttackTarget->GetTransform().Position());
  // Turns from the direction kept by Swing, not from the present one, so the share alone sets the
  // angle: 0 is the start, 1 faces the target. The target must not be null here.
  Body().SetForward(Lerp(m_startForward, direction, share));
}

void SoldierAttack::Terminate(Status) {
  Fighter::EndAttack(Own());
  m_attackFlag = false;
}

}  // namespace Enemy::EnemyTrap

}  // namespace game
