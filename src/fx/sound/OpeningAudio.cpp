#include "fx/sound/AudioManager.h"

namespace game {

// The sounds of the street in the opening; silence after it.
class OpeningAudio : public Component {
 public:
  void OnCreate() override {
    AudioManager::Instance().PlayAudio(AudioType::environment, {.loop = true, .audioLevel = AudioLevel::bgm});
  }
  void OnDestroy() override {
    if (AudioManager::Exists()) AudioManager::Instance().StopAllAudio();
  }
};
REGISTER_CLASS(OpeningAudio)

}  // namespace game
