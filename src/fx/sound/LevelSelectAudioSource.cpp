#include "core/EventManager_.h"
#include "core/events/UIEvent.h"
#include "engine/sound/AudioSource.h"
#include "fx/sound/AudioManager.h"

namespace game {

// A thing in the scene that sounds from the moment the player sees it, on the audio source beside it.
class LevelSelectAudioSource : public Component {
 public:
  AudioType audioType{};
  FIELDS(LevelSelectAudioSource, audioType)

  void OnStart() override {
    EventManager_::Instance().AddEventListener<UIEvent::MaskEnd>({this, &LevelSelectAudioSource::PlayAudio});
  }
  void OnDestroy() override {
    EventManager_::Instance().RemoveEventListener<UIEvent::MaskEnd>(
        {this, &LevelSelectAudioSource::PlayAudio});
  }

 private:
  void PlayAudio() {
    if (AudioSource* source = GetComponent<AudioSource>())
      AudioManager::Instance().AddAudio(audioType, *source, true, AudioLevel::bgm);
  }
};
REGISTER_CLASS(LevelSelectAudioSource)

}  // namespace game
