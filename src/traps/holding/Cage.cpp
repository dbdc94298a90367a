/*
 * Locks in the lockable targets that its damage step finds, shifts the enemies among them inside
 * its box, and falls apart in stages as it loses health. ExecuteObjectsInDamage fills m_lockables,
 * and OnDestroy unlocks those who still exist. Damage counts only after ForwardStateEnter has set
 * m_isReciverDamage, and Place_ sets the stage that onGetDamage counts down from.
 */
#include "traps/holding/Cage.h"

#include "config/AudioType.h"
#include "enemies/EnemyController.h"
#include "engine/physics/BoxCollider.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_CLASS(Cage)
REGISTER_ASSET(TrapInfo_Cage)

namespace {
constexpr int kCageDustEffect = 1039;
}

void Cage::OnCreate() {
  TrapBase::OnCreate();
  wallRoot->SetActive(false);
  originCage->SetActive(true);
  brokenCage->SetActive(false);
}

void Cage::OnStart() {
  m_autoAttack = true;
  controller->SetLoop(false, true);
}

void Cage::Place_() {
  TrapBase::Place_();
  canGetDamage = true;
  OperationMask |= TrapOperation::Move;
  m_currStage = StageCount();
  PlaySound(AudioType::trap_hit_metal_fall);
}

void Cage::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  wallRoot->SetActive(true);
  EffectManager::Instance().Play(kCageDustEffect, {.pos = effectRoot->Position()});
  m_isReciverDamage = true;
}

void Cage::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) {
    auto* prisoner = target->Get<ILockable>();
    if (!prisoner) continue;
    OnContinueAttackEnemy(*target);
    // Whoever is held already gets only the continued attack. The lock, the list entry and the
    // shift come once for each prisoner, so OnDestroy also unlocks him once.
    if (std::ranges::count(m_lockables, target)) continue;
    prisoner->Locked(-1, nullptr);
    m_lockables.push_back(target);
    OnAttackEnemy(*target);
    if (auto* enemy = target->Get<EnemyController>()) PullInside(*enemy);
  }
  TrapBase::ExecuteObjectsInDamage();
}

void Cage::PullInside(EnemyController& enemy) const {
  const Vec3 center = inside->Bounds().center, size = inside->Size();
  Vec3 place = enemy.GetTransform().Position();
  // Treats x and z apart and leaves the height alone. In a box 4 wide, a body radius of 0.5 at an
  // offset of 1.8 gives 0.5 + 1.8 - 2 = 0.3 outside, so he moves 0.3 towards the center.
  for (float Vec3::*axis : {&Vec3::x, &Vec3::z}) {
    const float offset = place.*axis - center.*axis;
    const float outside = enemy.GetBodyRadius() + std::abs(offset) - size.*axis / 2;
    if (outside > 0) place.*axis += outside * Sign(-offset);
  }
  enemy.GetTransform().SetPosition(place);
}

void Cage::onGetDamage(float damage) {
  if (!m_isReciverDamage) return;
  currentHP = Clamp(currentHP - damage, 0, Info->HP);
  // Three piece groups make 5 stages. Of 100 HP, 50 left gives ceil(50 / 20) = 3, where the broken
  // model replaces the whole one; stages 2, 1 and 0 then drop groups 0, 1 and 2.
  const int groups = StageCount() - 2;
  const int stage =
      currentHP > 0 ? static_cast<int>(std::ceil(currentHP / (Info->HP / static_cast<float>(StageCount()))))
                    : 0;
  // Goes through each stage in turn, so that one heavy blow still swaps the model and drops all
  // the groups it passes.
  while (m_currStage > stage) {
    --m_currStage;
    if (m_currStage == groups) {
      originCage->SetActive(false);
      brokenCage->SetActive(true);
    } else if (m_currStage < groups) {
      for (const auto& piece : pieceSequence[static_cast<size_t>(groups - m_currStage - 1)].pieces)
        DropPiece(*piece);
    }
  }
}

void Cage::DropPiece(Transform& piece) const {
  piece.SetParent(&TrapManager::Instance().GetTrapRoot());
  DoTranslateY(piece, piece.Position().y - 10, 1, TweenMode::Accelerated);
  // The fall takes 1 second and the shrinking 2, so the piece is destroyed at the end of the
  // longer one.
  DoScale(piece, {}, 2).OnCompleted([fallen = Ref(&piece.Owner())] { Destroy(fallen); });
}

void Cage::OnDestroy() {
  for (const auto& prisoner : m_lockables)
    if (prisoner) prisoner->Get<ILockable>()->Unlocked();
  TrapBase::OnDestroy();
}

}  // namespace game
