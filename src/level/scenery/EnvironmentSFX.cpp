/*
 * Starts a looping sound for each entry when a level begins, and keeps the handles so that its end
 * stops just these.
 */
#include "level/scenery/EnvironmentSFX.h"

namespace game {

REGISTER_CLASS(EnvironmentSFX)

void EnvironmentSFX::OnLevelInit() {
  for (const AudioType sound : Audio)
    m_source.push_back(
        AudioManager::Instance().PlayAudio(sound, {.loop = true, .audioLevel = AudioLevel::bgm}));
}

void EnvironmentSFX::OnLevelClear() {
  for (const PlayingAudio& sound : std::exchange(m_source, {})) AudioManager::Instance().StopAudio(sound);
}

}  // namespace game
