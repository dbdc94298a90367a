#include "fx/sound/LastingSound.h"

#include <map>

#include "fx/sound/Loops.h"

namespace game {

class LastingSound::Voice {
 public:
  // With noMulty it could take over a short sound, which then would never end.
  explicit Voice(AudioType sound)
      : m_sound(AudioManager::Instance().PlayAudio(sound, {.loop = true, .noMulty = false})) {}
  ~Voice() { StopLoop(m_sound); }
  bool HasEnded() const { return !m_sound->audioSource; }  // when all sounds were stopped

 private:
  PlayingAudio m_sound;
};

LastingSound::LastingSound(AudioType sound) {
  static std::map<AudioType, std::weak_ptr<Voice>> voices;
  std::weak_ptr<Voice>& known = voices[sound];
  m_voice = known.lock();
  if (m_voice && !m_voice->HasEnded()) return;
  m_voice = std::make_shared<Voice>(sound);
  known = m_voice;
}

}  // namespace game
