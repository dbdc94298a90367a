// Wind, birds and waves, for as long as the level lasts.
#pragma once

#include "fx/sound/AudioManager.h"
#include "level/scenery/SceneProp.h"

namespace game {

class EnvironmentSFX : public SceneProp {
 public:
  std::vector<AudioType> Audio;
  FIELDS(EnvironmentSFX, Audio)

 private:
  void OnLevelInit() override;
  void OnLevelClear() override;

  std::vector<PlayingAudio> m_source;
};

}  // namespace game
