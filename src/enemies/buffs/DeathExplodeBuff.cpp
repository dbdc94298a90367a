#include "enemies/buffs/DeathExplodeBuff.h"

#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/skills/AreaQueries.h"
#include "engine/scene/Time.h"
#include "fx/sound/AudioManager.h"

namespace game {

void DeathExplodeBuff::OnGetBuff() {
  m_timer = 0;
  Unit().OnDead.Add({this, &DeathExplodeBuff::Explode});
  const Vec3 overhead = Unit().GetTransform().Position() + Vec3::Up() * (Unit().GetBodyHeight() + 0.5f);
  m_curseMateffectHead = UnitEffects::Attach(
      Unit(), 1126, overhead, 1, [](EnemyController&, EffectBase& mark) { mark.isFollowRotation = true; });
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
  for (EnemyController* victim : CircleCollection::Collect(center, kRange))
    if (victim->IsEnabled() && !victim->IsDead()) victim->GetDamage(blast.m_damage, &blast);
  UnitEffects::PlayAt(1055, center, 1);
}

}  // namespace game
