// Clips that switch things of the scene on and off, and sounds.
#include "fx/sound/AudioManager.h"
#include "fx/sound/LastingSound.h"
#include "story/timelines/AudioManagerAsset.h"
#include "story/timelines/PlayableBehaviourBase.h"
#include "story/timelines/TimelineManager.h"

namespace game {

// Keeps the component that its track is bound to enabled, or disabled.
struct SetComponentActiveAsset : TimelineClip {
  bool Active = false;
  bool FinishReverseActive = false;  // afterwards it is the opposite
  FIELDS_EXTENDING(SetComponentActiveAsset, TimelineClip, Active, FinishReverseActive)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class SetComponentActiveBehaviour : public PlayableBehaviourBase {
 public:
  SetComponentActiveBehaviour(const SetComponentActiveAsset& asset, Director&) : m_asset(asset) {}

 private:
  void OnPlaying(Object* bound) override {
    if (!m_behaviour) m_behaviour = dynamic_cast<Component*>(bound);
    if (m_behaviour) m_behaviour->SetEnabled(m_asset.Active);
  }
  void OnClipEnd() override {
    if (m_behaviour && m_asset.FinishReverseActive) m_behaviour->SetEnabled(!m_asset.Active);
  }

  const SetComponentActiveAsset& m_asset;
  Ref<Component> m_behaviour;
};
PLAIN_TRACK(ComponentActiveTrack)
CLIP_BEHAVIOUR(SetComponentActiveAsset, SetComponentActiveBehaviour)

// Hides the object that its track is bound to.
struct DeactiveActivationAsset : TimelineClip {
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class DeactiveActivationBehaviour : public PlayableBehaviourBase {
 public:
  DeactiveActivationBehaviour(const DeactiveActivationAsset&, Director&) {}

 private:
  void OnPlaying(Object* bound) override {
    if (!m_gameobject) m_gameobject = SceneObjectOf(bound);
    if (m_gameobject) m_gameobject->SetActive(false);
  }
  void OnClipEnd() override {
    if (m_gameobject) m_gameobject->SetActive(true);
  }

  Ref<SceneObject> m_gameobject;
};
PLAIN_TRACK(DeactiveActivationTrack)
CLIP_BEHAVIOUR(DeactiveActivationAsset, DeactiveActivationBehaviour)

class AudioManagerBehaviour : public PlayableBehaviourBase {
 public:
  AudioManagerBehaviour(const AudioManagerAsset& asset, Director&) : m_asset(asset) {
    if (asset.audiolevel == AudioLevel::fake) Log::Error("audio level can not be 0");
  }

  float animatedField = 1;
  FIELDS(AudioManagerBehaviour, animatedField)
  const TypeInfo* Fields() const override { return &TypeOf<AudioManagerBehaviour>(); }

 private:
  void OnClipStart() override {
    // A loop ends with a pause, other sounds run on.
    if (!m_asset.IsEnable || (GoesOn() && !m_asset.loop)) return;
    m_sound = LastingSound(AudioManager::Instance().PlayAudio(
        m_asset.audioType, {.loop = m_asset.loop, .audioLevel = m_asset.audiolevel}));
  }
  void OnPlaying(Object*) override { m_sound.SetVolume(animatedField); }
  void OnClipEnd() override { m_sound.Stop(); }

  const AudioManagerAsset& m_asset;
  LastingSound m_sound;
};
PLAIN_TRACK(AudioManagerTrack)
CLIP_BEHAVIOUR(AudioManagerAsset, AudioManagerBehaviour)

// Binds the track "Trap" to the first trap of the scene, if there is one.
struct TrapShowInitAsset : TimelineClip {
  std::string m_playableDirector;  // whose track it is, by the references; without a name, the own
  FIELDS_EXTENDING(TrapShowInitAsset, TimelineClip, m_playableDirector)
  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

class TrapShowInit : public ClipBehaviour {
 public:
  TrapShowInit(const TrapShowInitAsset& asset, Director& director)
      : m_director(asset.m_playableDirector.empty() ? &director
                                                    : director.Resolve<Director>(asset.m_playableDirector)) {}

  void OnPlay() override {
    const SceneObject* traps = FindObject("TrapRoot");
    const Transform* first = traps ? traps->GetTransform().Child(0) : nullptr;
    if (first && m_director)
      TimelineManager::SetBinding(*m_director, "Trap", first->GetComponentInChildren<Animator>());
  }

 private:
  Ref<Director> m_director;
};
CLIP_BEHAVIOUR(TrapShowInitAsset, TrapShowInit)

}  // namespace game
