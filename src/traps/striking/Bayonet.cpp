/*
 * Thrusts forward, shifts the enemies it hits along its forward, and turns back early at a wall.
 * m_isBack is false just between the forward and the back state.
 */
#include "traps/striking/Bayonet.h"

#include "config/AudioType.h"
#include "core/Walls.h"
#include "enemies/EnemyController.h"
#include "traps/TrapAnimatorController.h"

namespace game {

REGISTER_CLASS(Bayonet)
REGISTER_ASSET(TrapInfo_Bayonet)

// While the player looks for a place, it shows how far it reaches.
void Bayonet::OnStart() { controller->HasPreview(); }

void Bayonet::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_hit_metal_pun);
  m_isBack = false;
}

void Bayonet::BackStateEnter() {
  TrapBase::BackStateEnter();
  m_isBack = true;
}

bool Bayonet::OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) {
  if (!TrapBase::OnTrapDamage(other, damageObject, isEnter)) return false;
  // Only a wall newly touched on the way out counts; setting m_isBack keeps further walls from
  // sending it back again.
  if (m_isBack || !isEnter || !IsWall(other)) return true;
  controller->SetBack(true);
  m_isBack = true;
  return false;
}

bool Bayonet::AfterHit(SceneObject& target) {
  if (auto* enemy = target.Get<EnemyController>())
    enemy->Shifted(GetTransform().Forward(), Info->Offset, false, this);
  return true;
}

}  // namespace game
