/*
 * Adds up the damage and time used in m_curData and removes the shield when either reaches its
 * limit in m_data. Both ways lead through OnClearBuff, which bursts the bubble.
 */
#include "enemies/buffs/ShieldBuff.h"

#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/ShieldEffect.h"

namespace game {

namespace {

// Null when the handle has no effect or the effect is of another kind.
ShieldEffect* BubbleOf(const EffectHandle& handle) {
  EffectBase* effect = handle.Effect();
  return effect ? effect->As<ShieldEffect>() : nullptr;
}

}  // namespace

// It isn't one of the unit's managed effects: it still has to burst when the unit dies.
void ShieldBuff::OnGetBuff() {
  constexpr int kShield = 1049;
  Transform& body = Unit().GetTransform();
  const EffectPlace place{.pos = Unit().Center(),
                          .scale = Vec3::One() * (Unit().GetBodyHeight() / 2),
                          .parent = &body,
                          .offset = Unit().Center() - body.Position(),
                          .turnsWithParent = true};
  m_effect = EffectManager::Instance().Play(kShield, place);
}

void ShieldBuff::OnClearBuff() {
  if (ShieldEffect* bubble = BubbleOf(m_effect))
    bubble->SetBrokenState();
  else
    m_effect.Stop();
  m_effect = {};
}

void ShieldBuff::Update() {
  m_curData.Duration += Time::Delta();
  if (m_curData.Duration > m_data.Duration) RemoveSelf();
}

float ShieldBuff::OnDamage(float damage) {
  // With a ShieldValue of 100 and 80 used, a hit of 30 makes 110: the shield breaks and 10 goes
  // through. A hit of 20 breaks it too, but returns 0.
  m_curData.ShieldValue += damage;
  const float excess = m_curData.ShieldValue - m_data.ShieldValue;
  if (excess >= 0) {
    RemoveSelf();
    return excess;
  }
  if (ShieldEffect* bubble = BubbleOf(m_effect)) bubble->SetHitState();
  return 0;
}

}  // namespace game
