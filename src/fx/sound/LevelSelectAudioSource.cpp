#include "core/Subscriptions.h"
#include "core/events/ui/Loading.h"
#include "engine/sound/AudioSource.h"
#include "fx/sound/AudioManager.h"

namespace game {

// A thing in the scene that sounds from the moment the player sees it, on the audio source beside it.
class LevelSelectAudioSource : public Component {
 public:
  AudioType audioType{};
  FIELDS(LevelSelectAudioSource, audioType)

  void OnStart() override {
    m_subscriptions.Add<UIEvent::MaskEnd>({this, &LevelSelectAudioSource::PlayAudio});
  }

 private:
  Subscriptions m_subscriptions{this};

  void PlayAudio() {
    if (AudioSource* source = GetComponent<AudioSource>())
      AudioManager::Instance().AddAudio(audioType, *source, true, AudioLevel::bgm);
  }
};
REGISTER_CLASS(LevelSelectAudioSource)

}  // namespace game
