// Plays all sounds by name:
//
//   auto& audio = AudioManager::Instance();
//   audio.PlayAudio(AudioType::trap_hit_dart);
//   m_wind = audio.PlayAudio(AudioType::trap_hit_wind, {.loop = true});
//   audio.StopAudio(m_wind);
//
// Sounds of one name take turns: another sound for "BGM" fades over from the one before.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/AudioType.h"
#include "core/Hold.h"
#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"
#include "fx/tweens/Tween.h"

namespace game {

class Timer;

// What sounds belong to. The player sets how loud each is.
enum class AudioLevel { fake, bgm, effect, ui };  // fake stands for all of them
ENUM_NAMES(AudioLevel, fake, bgm, effect, ui)

// One sound that plays, or waits for its clip.
struct PlayingAudioSource {
  Ref<AudioSource> audioSource;  // none once it has ended: the source then plays other sounds
  AudioLevel level = AudioLevel::effect;

 private:
  friend class AudioManager;
  std::shared_ptr<Timer> timer;  // ends it; none for one that loops
  std::function<void(AudioSource&)> playCallback;
  bool isHighlight = false, isFaint = false;
  bool isLent = false;  // the source is somebody else's
  Holds pauses{nullptr};
};
using PlayingAudio = std::shared_ptr<PlayingAudioSource>;

// Some sounds stand still for as long as this is kept. They go on when no other pause holds them either.
using SoundPause = std::vector<Hold>;

struct AudioOptions {
  bool loop = false;
  AudioLevel audioLevel = AudioLevel::effect;
  bool noMulty = true;       // if it is heard already, it begins again instead of sounding twice
  bool isHighlight = false;  // lowers the music during levels too
  bool isFaint = false;      // leaves it as it is outside them too
  // When the sound starts: later than the call if its clip has to be loaded.
  std::function<void(AudioSource&)> playCallback;

  // For sounds with a name
  std::string name;
  bool overwrite = true;                // the same sound begins again
  bool volumeHold = true;               // false: without overwrite, each play needs a stop of its own
  std::shared_ptr<AudioClip> preAudio;  // in place of the sound's own clip
  bool holdTime = false;                // another sound begins where the one before has got to
};

class AudioManager : public TMonoSingleton<AudioManager> {
 public:
  // For start-up, which wants it to exist early.
  void Init() {}

  PlayingAudio PlayAudio(AudioType audioType, AudioOptions options = {});
  // Fades in.
  PlayingAudio SoftPlayAudio(AudioType audioType, AudioOptions options = {});
  // The music. The same one just goes on.
  PlayingAudio LoadLevelBGM(AudioType bgmAudioType, bool holdTime = false);
  // None without a clip.
  PlayingAudio PlayAudioClip(std::shared_ptr<AudioClip> clip, bool loop = false,
                             AudioLevel audioLevel = AudioLevel::effect);
  // On the caller's own source.
  PlayingAudio AddAudio(AudioType audioType, AudioSource& source, bool loop, AudioLevel level);

  void PlaySuspendAudio();
  void PlayClickCloseAudio();
  void PlayClickCommonAudio();

  // Those that have ended, and none, are ignored.
  void StopAudio(const PlayingAudio& sound);
  void StopAudio(const std::string& name);
  void StopAllAudio();

  // What is heard of that level. Sounds that begin later, or begin again, are heard nevertheless.
  [[nodiscard]] SoundPause Pause(AudioLevel level);
  // The same for those who do it in separate steps.
  void PauseAudioByLevel(AudioLevel level);
  void ResumeAudioByLevel(AudioLevel level);
  // Of the effects, only those that would never end. The others are heard out.
  [[nodiscard]] SoundPause PauseLasting();

  // Of 0 to 1. Each sound is as loud as its level and all together let it be.
  float GlobalVolume() const { return VolumeOf(AudioLevel::fake); }
  float BgmVolume() const { return VolumeOf(AudioLevel::bgm); }
  float SfxVolume() const { return VolumeOf(AudioLevel::effect); }
  float UIVolume() const { return VolumeOf(AudioLevel::ui); }
  void SetGlobalVolume(float volume) { SetVolume(AudioLevel::fake, volume); }
  void SetBgmVolume(float volume) { SetVolume(AudioLevel::bgm, volume); }
  void SetSfxVolume(float volume) { SetVolume(AudioLevel::effect, volume); }
  void SetUIVolume(float volume) { SetVolume(AudioLevel::ui, volume); }

  // Of one sound, beside what its level gives; until its level changes.
  void ChangeAudioVolume(const PlayingAudio& sound, float factor);
  // Lowers the music for that many seconds.
  void DeclineAudio(float length);

  void OnStart() override;

 private:
  // What plays under a name.
  struct AudioDicObj {
    AudioType audiotype{};
    PlayingAudio sound;
    int count = 0;  // stops that it takes before the one that ends it
  };

  float VolumeOf(AudioLevel level) const { return m_volumeList[static_cast<size_t>(level)]; }
  void SetVolume(AudioLevel level, float volume);

  PlayingAudio PlayUnnamed(AudioType audioType, const AudioOptions& options);
  PlayingAudio PlayNamed(AudioType audioType, const AudioOptions& options);
  PlayingAudio ChangeAudio(const PlayingAudio& old, AudioType audioType, AudioOptions options,
                           float duration);
  PlayingAudio Begin(AudioType audioType, const AudioOptions& options);
  PlayingAudio Add(AudioSource& source, const AudioOptions& options);
  AudioSource& TakeSource();
  void StartWhenReady(const PlayingAudio& sound, std::shared_ptr<AudioClip> clip, std::string address = {});
  static Task<> MakeReady(Ref<AudioManager> self, PlayingAudio sound, std::shared_ptr<AudioClip> clip,
                          std::string address);
  void Start(const PlayingAudio& sound, std::shared_ptr<AudioClip> clip);
  static void TellStart(const PlayingAudio& sound);
  SoundPause PauseIf(const std::function<bool(const PlayingAudioSource&)>& isMeant);
  static void PauseOrGoOn(const PlayingAudio& sound);
  void Restart(const PlayingAudio& sound);
  void End(PlayingAudio sound);

  float m_volumeList[4] = {};  // of all together, then of each level
  std::unordered_map<std::string, AudioDicObj> m_memory;
  std::vector<Ref<AudioSource>> m_sourcePool;
  std::map<AudioLevel, SoundPause> m_pauses;  // outlives the sounds, so that none goes on at the end
  std::vector<PlayingAudio> m_playingSource;
  Tween m_singleTween;  // of the lowered music
};

}  // namespace game
