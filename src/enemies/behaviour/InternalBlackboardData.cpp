#include "enemies/behaviour/InternalBlackboardData.h"

#include "fx/effects/EffectBase.h"

namespace game {

RememberedAttacker::RememberedAttacker(IAttacker* attacker) {
  if (!attacker) return;
  m_kind = attacker->attackObject();
  if (dynamic_cast<Component*>(attacker)) m_component = attacker;
}

IAttacker* RememberedAttacker::Get() {
  if (m_component) return m_component;
  return m_kind == AttackObjectType::None ? nullptr : this;
}

EffectBase* InternalBlackboardData::ManagedEffect::Playing() const {
  return effect && effect->IsPlaying() && effect->PlayNumber() == playNumber ? effect.Get() : nullptr;
}

void InternalBlackboardData::AddEffect(EffectBase* effect) {
  if (!effect) return;
  std::erase_if(EffectList, [](const ManagedEffect& old) { return !old.Playing(); });
  EffectList.push_back({effect, effect->PlayNumber()});
}

void InternalBlackboardData::StopEffects() {
  for (const ManagedEffect& managed : std::exchange(EffectList, {}))
    if (EffectBase* effect = managed.Playing()) effect->Stop();
}

}  // namespace game
