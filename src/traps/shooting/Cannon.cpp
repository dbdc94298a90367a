/*
 * Swallows one fitting thief and shoots him out along its own forward. OnTrapTrigger locks and
 * deactivates him and keeps him in m_loaded; AttackDelay starts the routine that draws him in, and
 * BackStateEnter fires him through ObjectExit. m_isReady stays false from the capture until the
 * cooldown ends, so no second thief gets in meanwhile. Whoever takes him out of m_loaded also has
 * to stop the routine, activate him and unlock him.
 */
#include "traps/shooting/Cannon.h"

#include "core/EventManager_.h"
#include "core/events/TerrainEvent.h"
#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "engine/scene/Wait.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(Cannon)
REGISTER_ASSET(TrapInfo_Cannon)

namespace {
constexpr int kCannonSmokeEffect = 1017;
}

void Cannon::OnStart() { controller->HasPreview(); }

void Cannon::ShowAttackArea(bool) {
  EventManager_::Instance().DispatchEvent(
      TerrainEvent::ShowTrapAttackArea{.position = GetTransform().Position(),
                                       .direction = GetTransform().Forward(),
                                       .gridsCount = static_cast<int>(Info->Displacement),
                                       .autoHide = true});
}

bool Cannon::IsBlocked() const { return IsWallAhead(GetTransform()); }

bool Cannon::Fits(EnemyController& enemy) const {
  return !std::ranges::count(Config<TrapInfo_Cannon>().ShieldedEnemyIDs, enemy.Info().ID) &&
         !enemy.IsBoss() && enemy.CheckShootValidity();
}

bool Cannon::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  if (m_isWaiting || !m_isActive || m_isPreview || !m_isReady || m_loaded) return false;
  auto* enemy = other.Get<EnemyController>();
  // Locked stands last in the test because it acts on the thief: one whom Fits refuses must not be
  // left locked.
  if (!enemy || !Fits(*enemy) || !enemy->Locked(-1, nullptr)) return false;
  const Vec3 top = enemy->Top();
  EffectManager::Instance().Play(
      SharedEffect::kEggMachineReward,
      {.pos = top, .parent = &other.GetTransform(), .offset = top - other.GetTransform().Position()});
  m_loaded = enemy;
  m_isReady = false;
  enemy->SetActive(false);
  return TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

// The one who is loaded has left its area, but still has to set it off.
bool Cannon::OnTrapTriggerExit(SceneObject* other, SceneObject& triggerObject) {
  return m_isReady && TrapBase::OnTrapTriggerExit(other, triggerObject);
}

// Returns false even with a thief inside, so the usual delay still runs and gives DrawIn its time.
bool Cannon::AttackDelay() {
  if (!m_loaded) return false;
  m_drawingIn = StartRoutine(DrawIn());
  PlaySound(AudioType::trap_hit_cannon_ready);
  return false;
}

Routine Cannon::DrawIn() {
  // Never longer than the delay: a DelayTime of 0.3 gives 0.3 seconds, one of 2 gives 0.5. At 0
  // the loop is skipped and he is put out of sight at once.
  const float duration = std::min(0.5f, Info->DelayTime);
  const Ref<Transform> body = &m_loaded->GetTransform();
  const Vec3 start = body->Position(), scale = body->LocalScale(), down = Vec3::Up() * -CellSize();
  for (float timer = Time::Delta(); timer < duration; timer += Time::Delta()) {
    body->SetPosition(Lerp(start, GetTransform().Position() + down * 2, timer / duration));
    body->SetLocalScale(scale * (1 - timer / duration));
    co_await NextFrame();
    // He may have been destroyed during the wait, so the reference is tested again before it is
    // used.
    if (!body) co_return;
  }
  body->SetPosition(GetTransform().Position() + down * 999);
}

void Cannon::BackStateEnter() {
  TrapBase::BackStateEnter();
  if (m_loaded) ObjectExit();
}

void Cannon::ObjectExit() {
  // The routine goes first, or it could move him away again after he has been set at the cannon.
  // m_loaded is emptied before the shot, so that he can't be fired or freed twice. Callers must
  // check that someone is loaded.
  m_drawingIn.Stop();
  EnemyController& enemy = *std::exchange(m_loaded, nullptr);
  enemy.GetTransform().SetPosition(GetTransform().Position() + Vec3::Up() * (CellSize() / 2));
  EffectManager::Instance().Play(kCannonSmokeEffect,
                                 {.pos = effectRoot->Position(), .rotation = effectRoot->Rotation()});
  enemy.SetActive(true);
  enemy.Unlocked();
  OnAttackEnemy(enemy.Owner());
  enemy.Shoot(this, GetTransform().Forward(), Info->Offset, GetFinalDamage(Info->Damage), Info->Displacement,
              Config<TrapInfo_Cannon>().Velocity);
  PlaySound(AudioType::trap_hit_cannon_fire);
}

// A thief still inside would otherwise stay locked and inactive with no cannon left to fire him.
void Cannon::DestroyTrap(bool isSold) {
  TrapBase::DestroyTrap(isSold);
  if (!m_loaded) return;
  m_drawingIn.Stop();
  EnemyController& enemy = *std::exchange(m_loaded, nullptr);
  enemy.SetActive(true);
  enemy.Unlocked();
  enemy.Kill(false);
}

}  // namespace game
