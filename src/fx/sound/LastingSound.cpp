#include "fx/sound/LastingSound.h"

#include <map>

namespace game {

class LastingSound::Voice {
 public:
  explicit Voice(PlayingAudio sound) : m_sound(std::move(sound)) {}
  ~Voice() {
    if (AudioManager::Exists()) AudioManager::Instance().StopAudio(m_sound);
  }
  bool HasEnded() const { return !m_sound->audioSource; }  // when all sounds were stopped
  const PlayingAudio& Sound() const { return m_sound; }

 private:
  PlayingAudio m_sound;
};

LastingSound::LastingSound(AudioType sound) {
  static std::map<AudioType, std::weak_ptr<Voice>> voices;
  std::weak_ptr<Voice>& known = voices[sound];
  m_voice = known.lock();
  if (m_voice && !m_voice->HasEnded()) return;
  // With noMulty it could take over a short sound, which then would never end.
  m_voice =
      std::make_shared<Voice>(AudioManager::Instance().PlayAudio(sound, {.loop = true, .noMulty = false}));
  known = m_voice;
}

LastingSound::LastingSound(PlayingAudio sound) : m_voice(std::make_shared<Voice>(std::move(sound))) {}

void LastingSound::SetVolume(float factor) {
  if (m_voice) AudioManager::Instance().ChangeAudioVolume(m_voice->Sound(), factor);
}

}  // namespace game
