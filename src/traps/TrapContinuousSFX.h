// The lasting sound of a trap that grinds. It takes breaks, so that it doesn't get on the player's nerves.
#pragma once

#include <optional>

#include "fx/sound/LastingSound.h"

namespace game {

class TrapContinuousSFX {
 public:
  // Seconds of sound, and of a break.
  TrapContinuousSFX(float continuousDuration, float spaceDuration)
      : m_continuousDuration(continuousDuration), m_spaceDuration(spaceDuration) {}

  // Goes on if it plays already.
  void PlayAudio(AudioType sound);
  // In each of its trap's steps.
  void Tick();
  void Stop();

 private:
  float m_continuousDuration, m_spaceDuration;
  std::optional<AudioType> m_type;  // from PlayAudio to Stop
  LastingSound m_sound;             // none during a break
  float m_timer = 0;
};

}  // namespace game
