/*
 * Ties a blast to the unit's death for as long as the buff lasts. OnGetBuff hooks Explode to
 * OnDead and hangs a mark over the head; OnClearBuff undoes both, so a curse that runs out in
 * Update leaves no blast behind.
 */
#include "enemies/buffs/DeathExplodeBuff.h"

#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"
#include "traps/chemistry/ChemicalSystem.h"

namespace game {

void DeathExplodeBuff::OnGetBuff() {
  constexpr int kCurseMark = 1126;
  m_timer = 0;
  Unit().OnDead.Add({this, &DeathExplodeBuff::Explode});
  // Half a unit above the head: a body 1.5 high has its mark 2 above its position.
  const Vec3 overhead = Unit().GetTransform().Position() + Vec3::Up() * (Unit().GetBodyHeight() + 0.5f);
  m_curseMateffectHead = UnitEffects::Attach(Unit(), kCurseMark, overhead, 1, UnitEffects::TurnWithUnit);
}

void DeathExplodeBuff::OnClearBuff() {
  Unit().OnDead.Remove({this, &DeathExplodeBuff::Explode});
  m_curseMateffectHead.Stop();
}

void DeathExplodeBuff::Update() {
  m_timer += Time::Delta();
  if (m_timer > m_countDown) RemoveSelf();
}

void DeathExplodeBuff::Explode(EnemyController* unit, EnemyDeathStyle) {
  constexpr float kRange = 1;
  // A death that it causes may end the round, and clear this buff away.
  DeathExplodeBuff blast(m_countDown, m_damage);
  const Vec3 center = unit->GetTransform().Position();
  AudioManager::Instance().PlayAudio(AudioType::ambient_bomb);
  // Each victim is tested just before its hit, since an earlier hit in this loop may have killed
  // it.
  for (EnemyController* victim : CircleCollection::Collect(center, kRange))
    if (victim->IsEnabled() && !victim->IsDead()) victim->GetDamage(blast.m_damage, &blast);
  UnitEffects::PlayAt(ExplodeCalculate::kEffect, center, 1);
}

}  // namespace game
