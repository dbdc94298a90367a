/*
 * Ties each sound to an AudioSource, a level, its pauses and a timer. Begin takes a source from
 * the pool and adds the sound to m_playingSource; it starts at once if its clip is ready,
 * otherwise MakeReady waits for the clip. Named sounds are also channels in m_memory, the music
 * among them. PauseOrGoOn alone plays or pauses a source and sets the timer that ends the sound.
 * End undoes all this and clears audioSource, by which those who still hold the sound can tell
 * that it is over.
 */
#include "fx/sound/AudioManager.h"

#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "core/assets/AssetsManager.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioSource.h"
#include "fx/tweens/ValueTween.h"
#include "savedata/RunningLevel.h"

namespace game {

REGISTER_CLASS(AudioManager)

namespace {
constexpr const char* kMusic = "BGM";
constexpr float kMusicGlide = 0.04f;  // it would stutter when short sounds lower it
constexpr float kLongestWait = 1;     // later than that, nobody knows any more what a short sound was for

// Ends the sound as its clip does. None for one that loops.
std::shared_ptr<Timer> TimerFor(const PlayingAudio& sound) {
  const AudioSource& source = *sound->audioSource;
  if (source.loop) return nullptr;
  // Weak, since the sound holds the timer and would otherwise be kept alive by it. If the sound is
  // gone, StopAudio gets null and does nothing.
  const auto end = [ending = std::weak_ptr(sound)](float) {
    AudioManager::Instance().StopAudio(ending.lock());
  };
  // Only the rest of the clip: 6 seconds for one of 10 that stands at 4.
  return TimeManager::Instance().AddTimer(source.clip->Length() - source.PlayPosition(), end, 1, true);
}

void DeleteTimer(std::shared_ptr<Timer>& timer) {
  TimeManager::Instance().DeleteTimer(std::exchange(timer, nullptr));
}

}  // namespace

// What the settings say of the interface comes from their view model, which also tells of every change.
void AudioManager::OnStart() {
  SetGlobalVolume(GlobalInfos::Get(GameDataAttribute::Setting_MasterVolume));
  SetBgmVolume(GlobalInfos::Get(GameDataAttribute::Setting_BGMVolume));
  SetSfxVolume(GlobalInfos::Get(GameDataAttribute::Setting_GameEffectVolume));
}

void AudioManager::SetVolume(AudioLevel level, float volume) {
  m_volumeList[static_cast<size_t>(level)] = volume;
  // The level fake means all levels. A sound in a fade jumps to its full volume here until the
  // next step of the fade.
  for (const PlayingAudio& sound : m_playingSource)
    if (level == AudioLevel::fake || level == sound->level) ChangeAudioVolume(sound, 1);
}

// A global volume of 0.5, a level at 0.8 and a factor of 0.5 give 0.2. The factor isn't kept, so
// the next call replaces it. A sound that has ended is passed over.
void AudioManager::ChangeAudioVolume(const PlayingAudio& sound, float factor) {
  if (sound && sound->audioSource)
    sound->audioSource->volume = GlobalVolume() * VolumeOf(sound->level) * factor;
}

PlayingAudio AudioManager::PlayAudio(AudioType audioType, AudioOptions options) {
  const PlayingAudio sound =
      options.name.empty() ? PlayUnnamed(audioType, options) : PlayNamed(audioType, options);
  // Last, since whoever is told may play and stop sounds.
  TellStart(sound);
  return sound;
}

PlayingAudio AudioManager::PlayUnnamed(AudioType audioType, const AudioOptions& options) {
  // Found by the clip's name, which has to equal the text of the type. A sound still waiting for
  // its clip isn't found, so another one begins; MakeReady thins out such bursts.
  const auto isHeard = [name = ToText(audioType)](const PlayingAudio& sound) {
    return sound->audioSource && sound->audioSource->clip && sound->audioSource->clip->Name() == name;
  };
  const auto heard = std::find_if(m_playingSource.begin(), m_playingSource.end(), isHeard);
  if (!options.noMulty || heard == m_playingSource.end()) return Begin(audioType, options);
  Restart(*heard);
  return *heard;
}

PlayingAudio AudioManager::PlayNamed(AudioType audioType, const AudioOptions& options) {
  const auto known = m_memory.find(options.name);
  if (known == m_memory.end()) {
    const PlayingAudio sound = Begin(audioType, options);
    // The first sound of a channel doesn't call back, unlike one that replaces another.
    sound->playCallback = nullptr;
    m_memory[options.name] = {audioType, sound};
    return sound;
  }

  // End erases a channel together with its sound, so the sound found here still has its source.
  // Restart and holdTime rely on that.
  AudioDicObj& channel = known->second;
  if (channel.audiotype != audioType) {
    AudioOptions ownClip = options;
    // Another type brings the clip that belongs to it, not the one handed over.
    ownClip.preAudio = nullptr;
    channel = {audioType, ChangeAudio(channel.sound, audioType, ownClip, 1)};
  } else if (options.overwrite && options.preAudio) {
    channel.sound = ChangeAudio(channel.sound, audioType, options, 0.2f);
  } else if (options.overwrite) {
    Restart(channel.sound);
  } else if (!options.volumeHold) {
    ChangeAudioVolume(channel.sound, 1);
    // Each repeat counted here takes one more StopAudio by name before the sound ends.
    ++channel.count;
    channel.sound->playCallback = options.playCallback;
  }
  return channel.sound;
}

// The new sound is there after a tenth of the time, while the old one fades for all of it.
PlayingAudio AudioManager::ChangeAudio(const PlayingAudio& old, AudioType audioType, AudioOptions options,
                                       float duration) {
  // Within a level, a mere change of sound thus doesn't lower the music.
  options.isHighlight = false;
  const PlayingAudio next = Begin(audioType, options);
  ChangeAudioVolume(next, 0);
  // The clip may still be missing; MakeReady then adds the time spent waiting.
  if (options.holdTime) next->audioSource->SetPlayPosition(old->audioSource->PlayPosition());
  // At a progress of 0.05 the new sound is at half its volume and the old one at 0.95; from 0.1 on
  // the new one is at full.
  const auto fade = [this, old, next](float progress) {
    ChangeAudioVolume(next, std::min(10 * progress, 1.0f));
    ChangeAudioVolume(old, 1 - progress);
  };
  // When the old sound ends, its channel already holds the new one, so End doesn't erase the
  // channel.
  ValueTween::To(
      this, [] { return 0.0f; }, fade, 1, duration)
      .SetIsUnscaleTime(true)
      .OnCompleted([this, old] { End(old); });
  return next;
}

PlayingAudio AudioManager::SoftPlayAudio(AudioType audioType, AudioOptions options) {
  const PlayingAudio sound = PlayAudio(audioType, std::move(options));
  // PlayAudio may return a channel's sound that is already playing; that one drops to silence and
  // rises again too.
  ChangeAudioVolume(sound, 0);
  ValueTween::To(
      this, [] { return 0.0f; }, [this, sound](float rate) { ChangeAudioVolume(sound, rate); }, 1, 1);
  return sound;
}

// Asking for the music that is already playing lets it play on; any other fades in over the old
// one.
PlayingAudio AudioManager::LoadLevelBGM(AudioType bgmAudioType, bool holdTime) {
  return PlayAudio(bgmAudioType, {.loop = true,
                                  .audioLevel = AudioLevel::bgm,
                                  .name = kMusic,
                                  .overwrite = false,
                                  .holdTime = holdTime});
}

PlayingAudio AudioManager::PlayAudioClip(std::shared_ptr<AudioClip> clip, bool loop, AudioLevel audioLevel) {
  if (!clip) return nullptr;
  const PlayingAudio sound = Add(TakeSource(), {.loop = loop, .audioLevel = audioLevel});
  StartWhenReady(sound, std::move(clip));
  return sound;
}

PlayingAudio AudioManager::AddAudio(AudioType audioType, AudioSource& source, bool loop, AudioLevel level) {
  // A source carries one sound at a time, so an earlier one on it ends first. The loop runs over a
  // copy, because End erases from m_playingSource.
  for (const PlayingAudio& sound : std::vector(m_playingSource))
    if (sound->audioSource == &source) End(sound);
  const PlayingAudio sound = Add(source, {.loop = loop, .audioLevel = level});
  // Set before the start, since a sound that finds no clip is ended, and End would put the
  // lender's source into the pool.
  sound->isLent = true;
  const std::string address = ClipAddressOf(audioType);
  StartWhenReady(sound, FindCachedAsset<AudioClip>(address), address);
  return sound;
}

// The pointer may only pass some buttons: the music would flutter.
void AudioManager::PlaySuspendAudio() {
  PlayAudio(AudioType::ui_suspend_common, {.audioLevel = AudioLevel::ui, .isFaint = true});
}
void AudioManager::PlayClickCloseAudio() {
  PlayAudio(AudioType::ui_click_close, {.audioLevel = AudioLevel::ui});
}
void AudioManager::PlayClickCommonAudio() {
  PlayAudio(AudioType::ui_click_common, {.audioLevel = AudioLevel::ui});
}

PlayingAudio AudioManager::Begin(AudioType audioType, const AudioOptions& options) {
  const PlayingAudio sound = Add(TakeSource(), options);
  const std::string address = ClipAddressOf(audioType);
  StartWhenReady(sound, options.preAudio ? options.preAudio : FindCachedAsset<AudioClip>(address), address);
  return sound;
}

AudioSource& AudioManager::TakeSource() {
  if (m_sourcePool.empty()) return Owner().Add<AudioSource>();
  // Copied before pop_back, which destroys the element.
  const Ref<AudioSource> source = m_sourcePool.back();
  m_sourcePool.pop_back();
  return *source;
}

PlayingAudio AudioManager::Add(AudioSource& source, const AudioOptions& options) {
  // A source from the pool still has the settings of its last sound, so loop, glide and volume are
  // set each time.
  source.loop = options.loop;
  source.glide = options.audioLevel == AudioLevel::bgm ? kMusicGlide : 0;
  auto sound = std::make_shared<PlayingAudioSource>();
  sound->audioSource = &source;
  sound->level = options.audioLevel;
  sound->playCallback = options.playCallback;
  sound->isHighlight = options.isHighlight;
  sound->isFaint = options.isFaint;
  // Runs when the sound's holds change. Weak, because the sound itself owns them and would never
  // be freed otherwise.
  sound->pauses = Holds([paused = std::weak_ptr(sound)](bool) {
    if (const PlayingAudio held = paused.lock()) PauseOrGoOn(held);
  });
  ChangeAudioVolume(sound, 1);
  m_playingSource.push_back(sound);
  return sound;
}

// At once, when the clip is loaded and its samples are made. Nothing is heard without its beginning.
void AudioManager::StartWhenReady(const PlayingAudio& sound, std::shared_ptr<AudioClip> clip,
                                  std::string address) {
  if (clip && AudioOutput::IsReady(*clip))
    Start(sound, std::move(clip));
  else
    MakeReady(this, sound, std::move(clip), std::move(address));
}

// Sound, clip and address are taken by value, as they must outlast the waiting. The address
// matters only without a clip.
Task<> AudioManager::MakeReady(Ref<AudioManager> self, PlayingAudio sound, std::shared_ptr<AudioClip> clip,
                               std::string address) {
  const float cause = Time::UnscaledNow();
  if (!clip) {
    co_await AssetsManager::Instance().LoadAssetToCacheAsync_s<AudioClip>(address);
    clip = FindCachedAsset<AudioClip>(address);
  }
  while (clip && !AudioOutput::IsReady(*clip)) co_await NextFrame();
  // The manager may have gone during the wait, so nothing of it is touched before this.
  if (!self) co_return;

  const float waited = Time::UnscaledNow() - cause;
  // Of a burst that has waited for its clip, one is enough.
  const auto hasJustBegun = [&clip](const PlayingAudio& other) {
    const AudioSource* source = other->audioSource;
    return clip && source && source->clip == clip && source->IsPlaying() && source->PlayPosition() < 0.1f;
  };
  const bool isShort = sound->audioSource && !sound->audioSource->loop;
  // A clip of 0.3 seconds is dropped after more than 1 second of waiting, one of 3 seconds after
  // more than 3. Loops are started however late they are.
  const bool isOver = clip && waited > std::max(kLongestWait, clip->Length());
  if (isShort && (isOver || std::ranges::any_of(self->m_playingSource, hasJustBegun)))
    co_return self->End(sound);
  self->Start(sound, clip);
  // Music that took over another's time hasn't stood still.
  AudioSource* source = sound->audioSource;
  // Music taken over at 30 seconds that waited for half a second goes on at 30.5.
  if (source && source->PlayPosition() > 0) source->SetPlayPosition(source->PlayPosition() + waited);
  TellStart(sound);
}

void AudioManager::Start(const PlayingAudio& sound, std::shared_ptr<AudioClip> clip) {
  AudioSource* source = sound->audioSource;
  if (!source || !clip) return End(sound);  // stopped meanwhile, or there is nothing to play
  // Read before the clip is moved away.
  const float length = clip->Length();
  source->clip = std::move(clip);
  PauseOrGoOn(sound);
  // Music doesn't lower itself: it would play at half its volume for most of its length.
  const bool isOverMusic = sound->isHighlight || (!RunningLevel::Get().IsInGame && !sound->isFaint);
  // In a level only highlights lower the music; elsewhere every sound does that isn't faint.
  if (isOverMusic && sound->level != AudioLevel::bgm) DeclineAudio(length);
}

void AudioManager::TellStart(const PlayingAudio& sound) {
  AudioSource* source = sound->audioSource;
  // PlayAudio and MakeReady both come here. Without a clip the callback stays for MakeReady to
  // call later.
  if (!source || !source->clip || !sound->playCallback) return;
  // Cleared before the call, so it goes out once even if the callback plays this sound again.
  std::exchange(sound->playCallback, nullptr)(*source);
}

void AudioManager::Restart(const PlayingAudio& sound) {
  if (!sound->audioSource->clip) return;  // it hasn't begun yet
  sound->pauses.Forget();
  // Before PauseOrGoOn, which reckons the new timer from the play position.
  sound->audioSource->SetPlayPosition(0);
  PauseOrGoOn(sound);
}

void AudioManager::DeclineAudio(float length) {
  // One tween serves all sounds: the latest one lowers the music afresh, for its own length.
  m_singleTween.StopImmediately();
  if (!m_memory.contains(kMusic)) return;
  const auto lower = [this](float rate) {
    // Looked up at each step, since the music may change or end while the tween runs.
    const auto music = m_memory.find(kMusic);
    if (music != m_memory.end()) ChangeAudioVolume(music->second.sound, rate);
  };
  m_singleTween = ValueTween::To(
                      this, [] { return 0.5f; }, lower, 1, length, TweenMode::Custom)
                      .SetCustomCurve("CoverBgm");
}

void AudioManager::StopAudio(const PlayingAudio& sound) {
  if (sound) End(sound);
}

void AudioManager::StopAudio(const std::string& name) {
  const auto channel = m_memory.find(name);
  if (channel != m_memory.end() && --channel->second.count < 0) End(channel->second.sound);
}

void AudioManager::StopAllAudio() {
  while (!m_playingSource.empty()) End(m_playingSource.back());
}

SoundPause AudioManager::Pause(AudioLevel level) {
  return PauseIf(
      [level](const PlayingAudioSource& sound) { return level == AudioLevel::fake || level == sound.level; });
}

void AudioManager::PauseAudioByLevel(AudioLevel level) {
  // The new pause is taken before the old one is replaced, so the sounds don't go on for a moment
  // in between.
  for (const AudioLevel each : {AudioLevel::bgm, AudioLevel::effect, AudioLevel::ui})
    if (level == AudioLevel::fake || level == each) m_pauses[each] = Pause(each);
}

void AudioManager::ResumeAudioByLevel(AudioLevel level) {
  // Dropping the holds lets the sounds go on, except those that another pause still holds.
  std::erase_if(m_pauses,
                [level](const auto& pause) { return level == AudioLevel::fake || level == pause.first; });
}

SoundPause AudioManager::PauseLasting() {
  // Short effects may run out; only loops would go on sounding.
  return PauseIf([](const PlayingAudioSource& sound) {
    return sound.level == AudioLevel::effect && sound.audioSource && sound.audioSource->loop;
  });
}

SoundPause AudioManager::PauseIf(const std::function<bool(const PlayingAudioSource&)>& isMeant) {
  SoundPause pause;
  // Holds just the sounds present now. One that begins later isn't paused by it.
  for (const PlayingAudio& sound : m_playingSource)
    if (isMeant(*sound)) pause.push_back(sound->pauses.Take());
  return pause;
}

// One without a clip is still being loaded, or has ended.
void AudioManager::PauseOrGoOn(const PlayingAudio& sound) {
  AudioSource* source = sound->audioSource;
  if (!source || !source->clip) return;
  // In either case: a paused sound must not be ended by its old timer, and one that goes on gets a
  // timer for the rest of its clip.
  DeleteTimer(sound->timer);
  if (sound->pauses.IsHeld()) return source->Pause();
  source->Play();
  sound->timer = TimerFor(sound);
}

// By value, because callers pass elements of m_playingSource and m_memory that are erased here. A
// second call for the same sound finds neither source nor entry.
void AudioManager::End(PlayingAudio sound) {
  DeleteTimer(sound->timer);
  if (AudioSource* source = sound->audioSource) {
    source->Stop();
    source->clip = nullptr;
    // A lent source belongs to another object and must not be given to later sounds.
    if (!sound->isLent) m_sourcePool.push_back(source);
  }
  // The source may soon serve another sound. Fades and callers that still hold this one must no
  // longer reach it.
  sound->audioSource = nullptr;
  std::erase(m_playingSource, sound);
  std::erase_if(m_memory, [&](const auto& channel) { return channel.second.sound == sound; });
}

}  // namespace game
