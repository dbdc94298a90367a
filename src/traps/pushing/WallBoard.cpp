/*
 * Drives a board whose collider is on only while it is up. During the rise, ExecuteObjectsInDamage
 * looks for a wall ahead, which leads to Crush, or for a heavy thief, which leads to Keep; both
 * stop the animation where it is. Cutting too far into another wall, or losing all its HP, ends
 * the attack early, and OnContinuousAttackEnd lets a stopped animation run on.
 */
#include "traps/pushing/WallBoard.h"

#include "core/CollisionCalcalator.h"
#include "core/Walls.h"
#include "enemies/EnemyController.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "fx/effects/EffectManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(WallBoard)
REGISTER_ASSET(TrapInfo_WallBoard)

namespace {
constexpr int kWallDustEffect = 1097, kWallCrushEffect = 1098;
}

void WallBoard::OnCreate() {
  TrapBase::OnCreate();
  // The collider stays off until ForwardStateEnter, so the flat board bars nobody.
  wall->SetEnabled(false);
  canGetDamage = true;
}

void WallBoard::OnDestroy() {
  TrapBase::OnDestroy();
  m_dustEffect.Stop();
}

bool WallBoard::AttackDelay() {
  m_dustEffect = EffectManager::Instance().Play(
      kWallDustEffect, {.pos = dustEffectRoot->Position(), .parent = dustEffectRoot});
  PlaySound(AudioType::trap_effect_stonewall_sand);
  return false;
}

void WallBoard::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_dustEffect.Stop();
  m_damageFlag = true;
  // Each rise starts with full HP, whatever the last one cost.
  currentHP = Info->HP;
  // In the overview the board is only shown and must not block.
  wall->SetEnabled(!m_isInOverview);
  m_lastAnimProgress = 0;
  PlaySound(AudioType::trap_effect_stonewall_stretch);
}

void WallBoard::BackStateEnter() {
  TrapBase::BackStateEnter();
  m_damageFlag = false;
  wall->SetEnabled(false);
  PlaySound(AudioType::trap_effect_stonewall_shrink);
}

void WallBoard::ExecuteObjectsInDamage() {
  const Targets& targets = m_inTrapDamageGameObjects;
  const float progress = controller->GetCurrentProgress();
  // Asks for the progress of the last call, so that the step in which the board arrives is still
  // checked for a crush: at 0.9 before and 1 now, Crush is possible but a heavy thief no longer
  // holds it. After that neither is.
  if (!m_isKeep && m_lastAnimProgress < 1) {
    if (CheckExtruding())
      Crush();
    else if (progress < 1 &&
             std::ranges::any_of(targets, [this](const auto& target) { return HoldsItDown(*target); }))
      Keep();
  }
  if (std::ranges::any_of(targets, [this](const auto& target) { return CutsInto(*target); }))
    FinishContinuousAttack();
  m_lastAnimProgress = progress;
  TrapBase::ExecuteObjectsInDamage();
}

bool WallBoard::CheckExtruding() const {
  // The same reach serves all the rays, and a single one that meets a foreign wall is enough.
  const float length = Distance(raycastStartPoint->Position(), raycastPoints.back()->Position());
  for (const auto& point : raycastPoints) {
    std::array<RayHit, 2> hits;  // one may be its own
    const size_t count =
        Physics::RaycastAll(point->Position(), GetTransform().Forward(), hits, length, WallMask());
    for (const RayHit& hit : std::span(hits).first(count))
      if (hit.collider != wall) return true;
  }
  return false;
}

void WallBoard::Crush() {
  // Stops the board first, which also sets m_isKeep, so the same rise cannot crush twice.
  Keep();
  for (const auto& target : UnhurtTargets()) {
    OnAttackEnemy(*target);
    if (auto* body = target->Get<IExtrudable>())
      body->Extruding(GetTransform().Forward(), GetFinalDamage(Info->Damage),
                      Config<TrapInfo_WallBoard>().DeformDuration, this);
  }
  EffectManager::Instance().Play(kWallCrushEffect, {.pos = raycastStartPoint->Position() + Vec3(0, 0.5f, 0),
                                                    .rotation = GetTransform().Rotation()});
  PlaySound(AudioType::trap_hit_stonewallcrush);
}

void WallBoard::Keep() {
  m_isKeep = true;
  controller->Stop();
}

bool WallBoard::HoldsItDown(const SceneObject& target) const {
  const auto* enemy = target.Get<EnemyController>();
  // A smaller Mass is harder to move: at a limit of 0.2, a thief with 0.15 holds the board and one
  // with 0.5 does not.
  return enemy && enemy->Info().Mass() <= Config<TrapInfo_WallBoard>().LimitMass;
}

bool WallBoard::CutsInto(const SceneObject& target) const {
  const Collider* other = target.Tag() == "Wall" ? target.Get<Collider>() : nullptr;
  if (!other || other == wall) return false;
  // Measured both ways round, and one result over the threshold is enough: at 0.3, a depth of 0.35
  // ends the attack, while 0.25 both ways is tolerated.
  return CollisionCalcalator::CollideWithWall(wall, other, false).Length() > ATTACK_BACK_THRESHOLD ||
         CollisionCalcalator::CollideWithWall(other, wall, false).Length() > ATTACK_BACK_THRESHOLD;
}

void WallBoard::OnContinuousAttackEnd() {
  // Continues only what Keep has stopped, and clears the flag so that the next rise is checked
  // again.
  if (std::exchange(m_isKeep, false)) controller->Continue();
}

void WallBoard::onGetDamage(float damage) {
  // Hits count only while the board is up and has HP left, so it breaks once: with 10 HP, two hits
  // of 6 leave -2 and end the attack, and a third is ignored.
  if (!m_damageFlag || currentHP <= 0) return;
  currentHP -= damage;
  if (currentHP <= 0) FinishContinuousAttack();
}

}  // namespace game
