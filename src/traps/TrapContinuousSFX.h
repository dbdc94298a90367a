// The looping sound of a trap that grinds. It takes breaks, so that it doesn't get on the player's nerves.
#pragma once

#include "fx/sound/AudioManager.h"

namespace game {

class TrapContinuousSFX {
 public:
  // Seconds of sound, and of a break.
  TrapContinuousSFX(float continuousDuration, float spaceDuration)
      : m_continuousDuration(continuousDuration), m_spaceDuration(spaceDuration) {}

  // Only one, and only one that loops.
  void PlayAudio(AudioType sound, const AudioOptions& options = {.loop = true});
  bool IsPlaying() const { return m_audio != nullptr; }
  // In each of its trap's steps.
  void Tick();
  void Stop();

 private:
  void SetPaused(bool isPause);

  float m_continuousDuration, m_spaceDuration;
  PlayingAudio m_audio;
  std::string m_name;
  float m_timer = 0;
  bool m_isPause = false;
};

}  // namespace game
