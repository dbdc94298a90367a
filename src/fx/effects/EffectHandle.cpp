/*
 * Finds the effect of a play only while the play number still matches.
 */
#include "fx/effects/EffectHandle.h"

namespace game {

EffectBase* EffectHandle::Effect() const {
  EffectBase* effect = m_state && !m_state->isStopped ? m_state->effect.Get() : nullptr;
  return effect && effect->IsPlaying() && effect->PlayNumber() == m_state->playNumber ? effect : nullptr;
}

void EffectHandle::Stop() {
  // Fetched before the mark is set, after which Effect() gives none. The mark also keeps a play
  // that is still loading from starting.
  EffectBase* effect = Effect();
  if (m_state) m_state->isStopped = true;
  if (effect) effect->Stop();
}

void EffectHandle::FadeOut() {
  EffectBase* effect = Effect();
  if (m_state) m_state->isStopped = true;
  if (effect) effect->FadeOut();
}

}  // namespace game
