#include "fx/effects/EffectHandle.h"

namespace game {

EffectBase* EffectHandle::Effect() const {
  EffectBase* effect = m_state ? m_state->effect.Get() : nullptr;
  return effect && effect->IsPlaying() && effect->PlayNumber() == m_state->playNumber ? effect : nullptr;
}

void EffectHandle::Stop() {
  if (m_state) m_state->isStopped = true;
  if (EffectBase* effect = Effect()) effect->Stop();
}

void EffectHandle::FadeOut() {
  if (m_state) m_state->isStopped = true;
  if (EffectBase* effect = Effect()) effect->FadeOut();
}

}  // namespace game
