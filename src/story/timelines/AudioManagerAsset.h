#pragma once

#include "engine/timeline/Timeline.h"
#include "fx/sound/AudioManager.h"

namespace game {

// A sound, for as long as the clip lasts at most. A curve "animatedField" changes its volume.
struct AudioManagerAsset : TimelineClip {
  bool IsEnable = true;
  AudioType audioType{};
  bool loop = false;
  AudioLevel audiolevel = AudioLevel::effect;
  FIELDS_EXTENDING(AudioManagerAsset, TimelineClip, IsEnable, audioType, loop, audiolevel)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

}  // namespace game
