/*
 * Plays a trap's lasting sound in turns with silence: Tick adds up the step time and swaps sound
 * and break when the current one's length has passed, until Stop.
 */
#include "traps/TrapContinuousSFX.h"

#include "engine/scene/Time.h"

namespace game {

void TrapContinuousSFX::PlayAudio(AudioType sound) {
  if (m_type) return;
  m_type = sound;
  m_sound = LastingSound(sound);
  m_timer = 0;
}

void TrapContinuousSFX::Tick() {
  if (!m_type) return;
  m_timer += Time::Delta();
  if (m_timer <= (m_sound ? m_continuousDuration : m_spaceDuration)) return;
  m_sound = m_sound ? LastingSound() : LastingSound(*m_type);
  m_timer = 0;
}

void TrapContinuousSFX::Stop() {
  m_type.reset();
  m_sound.Stop();
}

}  // namespace game
