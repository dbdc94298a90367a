// Operations for the events of animations: effects, sounds and parts of a model. An entry may also follow a
// number of the animator on the same object or above, and is on while that is above 0.
#include "engine/animation/Animator.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Operations.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "fx/sound/LastingSound.h"

namespace game {

// The part that effect and sound entries share: it turns a number of the animator into a switch,
// which the owner's OnFrame asks about.
struct AnimatorBoundEvent {
  bool IsBindAnimatorParamter = false;
  std::string BindAnimatorParamterName;
  FIELDS(AnimatorBoundEvent, IsBindAnimatorParamter, BindAnimatorParamterName)

  // Whether IsActive has changed.
  bool Follow(const Animator* animator) {
    // An entry that isn't bound, or has no animator to follow, reports no change and is left to
    // Play and Stop.
    if (!IsBindAnimatorParamter || !animator) return false;
    const bool isOn = animator->GetFloat(BindAnimatorParamterName) > 0;
    // Stores the new state and compares it with the old one, so a change is reported once: the
    // values 0, 1, 1, 0 give false, true, false, true.
    return std::exchange(IsActive, isOn) != isOn;
  }
  // Not among the FIELDS: it is the state while running, and starts as off.
  bool IsActive = false;
};

// Plays particle systems of the model, or effects of the EffectManager, by the LocalEventID of
// their entry. Particles win where an entry has both.
class EffectEventExtension : public Component {
 public:
  struct EffectEvent : AnimatorBoundEvent {
    int LocalEventID = 0;
    Ref<ParticleSystem> Particles;
    int EffectID = 0;  // without particles: this effect, at Root
    Ref<Transform> Root;
    FIELDS_EXTENDING(EffectEvent, AnimatorBoundEvent, LocalEventID, Particles, EffectID, Root)
    EffectHandle handle;
  };
  std::vector<EffectEvent> Events;
  FIELDS(EffectEventExtension, Events)

  void Play(int localEventID) {
    EffectEvent* event = Find(localEventID);
    if (!event) return;
    // Particles already have their place in the scene; just the effects below need a root, which
    // is this object if none is named.
    if (event->Particles) return event->Particles->Play();
    Transform* root = event->Root ? event->Root.Get() : &GetTransform();
    event->handle =
        EffectManager::Instance().Play(event->EffectID, {.pos = root->Position(), .parent = root});
  }
  // Particles that are under way run out.
  void Stop(int localEventID) {
    if (EffectEvent* event = Find(localEventID))
      event->Particles ? event->Particles->Stop() : event->handle.Stop();
  }
  // Differs from Stop for particles alone; an effect from the EffectManager is stopped in both
  // cases.
  void Clear(int localEventID) {
    if (EffectEvent* event = Find(localEventID))
      event->Particles ? event->Particles->Clear() : event->handle.Stop();
  }
  OPERATIONS(EffectEventExtension, Play, Stop, Clear)

  void OnCreate() override { m_animator = GetComponentInParents<Animator>(); }
  void OnFrame() override {
    for (EffectEvent& event : Events)
      if (event.Follow(m_animator) && event.Particles)
        event.IsActive ? event.Particles->Play() : event.Particles->Stop();
  }

 private:
  EffectEvent* Find(int localEventID) {
    // The first entry with the number is taken, so a second one with the same number can't be
    // reached by Play, Stop or Clear.
    for (EffectEvent& event : Events)
      if (event.LocalEventID == localEventID) return &event;
    Log::Error("Local Event ID:{0} is NULL", localEventID);
    return nullptr;
  }

  Ref<Animator> m_animator;
};
REGISTER_CLASS(EffectEventExtension)

// Its events go by their place in the list.
class AudioEventExtension : public Component {
 public:
  // Inside this struct the field AudioType hides the type of the same name, hence the game::
  // before it.
  struct AudioEvent : AnimatorBoundEvent {
    game::AudioType AudioType{};
    bool IsLoop = false;
    FIELDS_EXTENDING(AudioEvent, AnimatorBoundEvent, AudioType, IsLoop)
    LastingSound sound;  // of one that loops or follows the animator; others end by themselves
  };
  std::vector<AudioEvent> Events;
  FIELDS(AudioEventExtension, Events)

  void Play(int index) {
    if (AudioEvent* event = At(index)) Begin(*event);
  }
  void Stop(int index) {
    if (AudioEvent* event = At(index)) End(*event);
  }
  OPERATIONS(AudioEventExtension, Play, Stop)

  void OnCreate() override { m_animator = GetComponentInParents<Animator>(); }
  void OnFrame() override {
    for (AudioEvent& event : Events)
      if (event.Follow(m_animator)) event.IsActive ? Begin(event) : End(event);
  }
  // Loops wouldn't end by themselves when the object goes, so the sounds that are still held are
  // stopped here.
  void OnDestroy() override {
    for (AudioEvent& event : Events) End(event);
  }

 private:
  AudioEvent* At(int index) {
    // A negative index becomes a huge number by the cast, so this one comparison turns away -1 as
    // well as a place past the end.
    const auto place = static_cast<size_t>(index);
    return place < Events.size() ? &Events[place] : nullptr;
  }
  static void Begin(AudioEvent& event) {
    // Stops what the entry still holds before its place is taken by the new sound; otherwise a
    // loop begun twice would leave the first one without anybody to stop it.
    End(event);
    const PlayingAudio sound = AudioManager::Instance().PlayAudio(event.AudioType, {.loop = event.IsLoop});
    // A sound that isn't kept here can't be cut short by Stop.
    if (event.IsLoop || event.IsBindAnimatorParamter) event.sound = LastingSound(sound);
  }
  static void End(AudioEvent& event) { event.sound.Stop(); }

  Ref<Animator> m_animator;
};
REGISTER_CLASS(AudioEventExtension)

class NormalEventExtension : public Component {
 public:
  // One switch in one direction. To turn an object on and off again takes two entries with
  // different numbers, one with IsActive true and one with false.
  struct GameobjectEvent {
    int LocalEventID = 0;
    Ref<SceneObject> Object;
    bool IsActive = false;
    FIELDS(GameobjectEvent, LocalEventID, Object, IsActive)
  };
  std::vector<GameobjectEvent> GameobjectEvents;
  FIELDS(NormalEventExtension, GameobjectEvents)

  void SetActive(int localID) {
    const auto event = std::ranges::find(GameobjectEvents, localID, &GameobjectEvent::LocalEventID);
    // An unknown number or an object that is gone is passed over without a message.
    if (event != GameobjectEvents.end() && event->Object) event->Object->SetActive(event->IsActive);
  }
  OPERATIONS(NormalEventExtension, SetActive)
};
REGISTER_CLASS(NormalEventExtension)

}  // namespace game
