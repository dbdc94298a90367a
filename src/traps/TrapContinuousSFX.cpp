#include "traps/TrapContinuousSFX.h"

#include "engine/scene/Time.h"
#include "engine/sound/AudioSource.h"
#include "fx/sound/Loops.h"

namespace game {

void TrapContinuousSFX::PlayAudio(AudioType sound, const AudioOptions& options) {
  if (m_audio || !options.loop) return;
  m_audio = AudioManager::Instance().PlayAudio(sound, options);
  m_name = options.name;
  m_timer = 0;
}

void TrapContinuousSFX::Tick() {
  if (!m_audio) return;
  m_timer += Time::Delta();
  if (m_timer > (m_isPause ? m_spaceDuration : m_continuousDuration)) SetPaused(!m_isPause);
}

void TrapContinuousSFX::SetPaused(bool isPause) {
  m_isPause = isPause;
  m_timer = 0;
  if (!m_audio->audioSource) return;
  if (isPause)
    m_audio->audioSource->Pause();
  else
    m_audio->audioSource->Play();
}

void TrapContinuousSFX::Stop() {
  if (!m_audio) return;
  if (m_isPause) SetPaused(false);
  m_name.empty() ? StopLoop(m_audio) : StopLoop(m_name);
  m_audio = nullptr;
}

}  // namespace game
