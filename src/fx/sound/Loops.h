// Sounds that go on for as long as something works.
#pragma once

#include <string>

#include "fx/sound/AudioManager.h"

namespace game {

// Those of one name are a single sound, which goes on if it plays already.
inline PlayingAudio PlayLoop(AudioType sound, std::string name = "") {
  return AudioManager::Instance().PlayAudio(sound,
                                            {.loop = true, .name = std::move(name), .overwrite = false});
}

// These are safe while the game shuts down. The first one also forgets the sound.
inline void StopLoop(PlayingAudio& sound) {
  if (sound && AudioManager::Exists()) AudioManager::Instance().StopAudio(sound);
  sound = nullptr;
}

inline void StopLoop(const std::string& name) {
  if (AudioManager::Exists()) AudioManager::Instance().StopAudio(name);
}

}  // namespace game
