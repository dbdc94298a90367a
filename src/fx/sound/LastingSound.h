// A sound that goes on for as long as somebody holds it:
//
//   m_wind = LastingSound(AudioType::trap_hit_wind);
//   m_wind.Stop();
//
// However many hold the same sound, it is heard once, and ends with the last of them. One that was begun with
// options of its own is handed over, and stops by itself or when it is let go. Components stop theirs in
// OnDestroy, since they themselves may be kept a little longer.
#pragma once

#include <memory>

#include "fx/sound/AudioManager.h"

namespace game {

class LastingSound {
 public:
  LastingSound() = default;
  explicit LastingSound(AudioType sound);
  explicit LastingSound(PlayingAudio sound);

  void Stop() { m_voice = nullptr; }
  explicit operator bool() const { return m_voice != nullptr; }
  // Beside what its level gives.
  void SetVolume(float factor);

 private:
  class Voice;
  std::shared_ptr<Voice> m_voice;
};

}  // namespace game
