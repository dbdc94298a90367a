// A sound that goes on for as long as somebody holds it:
//
//   m_wind = LastingSound(AudioType::trap_hit_wind);
//   m_wind.Stop();
//
// However many hold the same sound, it is heard once, and ends with the last of them. Components stop theirs
// in OnDestroy, since they themselves may be kept a little longer.
#pragma once

#include <memory>

#include "config/AudioType.h"

namespace game {

class LastingSound {
 public:
  LastingSound() = default;
  explicit LastingSound(AudioType sound);

  void Stop() { m_voice = nullptr; }
  explicit operator bool() const { return m_voice != nullptr; }

 private:
  class Voice;
  std::shared_ptr<Voice> m_voice;
};

}  // namespace game
