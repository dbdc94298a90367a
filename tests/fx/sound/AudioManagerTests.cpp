/*
 * Follows sounds from request to end. A request returns a handle at once, but its sound is heard
 * when the clip is loaded, and a source that has finished is used again for the next one. The
 * tests count the sources that play and read their volumes, to check restarts, counted names,
 * fading music, stacked pauses and the lowering of music under other sounds. Most of them load the
 * clips beforehand with Cache, so that a sound starts within the call.
 */
#include "fx/sound/AudioManager.h"

#include <SDL2/SDL.h>

#include "core/TimeManager.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/Assets.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/testing/TestHost.h"
#include "fx/sound/LastingSound.h"
#include "level/LevelManager.h"

using namespace game;

namespace {

constexpr AudioType kHit = AudioType::trap_hit_dart, kFire = AudioType::trap_effect_fire;
constexpr AudioType kDay = AudioType::normal_bgm_1, kNight = AudioType::normal_bgm_2;
constexpr AudioType kClick = AudioType::ui_click_common, kPass = AudioType::ui_suspend_common;

// All volumes are full, and a level runs, so that sounds leave the music alone. All sounds last a second.
struct SoundStage : TestHost {
  SoundStage() {
    // Every clip is one second long, and the run times below are chosen around that: 0.8 is still
    // heard, 1.2 is over.
    for (const AudioType sound : {kHit, kFire, kDay, kNight, kClick, kPass})
      Assets::Write(ClipAddressOf(sound), "class: AudioClip\ntones: [{length: 1, release: 0}]");
    Step();
    SetVolumes(1);
    LevelManager::Instance().IsInGame = true;
  }
  void Cache() {
    for (const AudioType sound : {kHit, kFire, kDay, kNight, kClick, kPass})
      AssetsManager::Instance().GetAsset<AudioClip>(ClipAddressOf(sound));
  }
  void SetVolumes(float volume) {
    audio.SetGlobalVolume(volume);
    audio.SetBgmVolume(volume);
    audio.SetSfxVolume(volume);
    audio.SetUIVolume(volume);
  }
  // Of all sources, those that play.
  int Heard() {
    int count = 0;
    // A paused source doesn't count, which is how the pauses are checked.
    for (const AudioSource* source : audio.Owner().GetAll<AudioSource>()) count += source->IsPlaying();
    return count;
  }
  // Idle sources count too, so this shows whether one was reused.
  size_t Sources() { return audio.Owner().GetAll<AudioSource>().size(); }

  AudioManager& audio = AudioManager::Instance();
};

// Call it just while the sound lives: the handle's source is empty once the sound has ended.
float VolumeOf(const PlayingAudio& sound) { return sound->audioSource->volume; }

}  // namespace

TEST(AudioType, LeadsToItsClip) {
  // An address may differ from the enumerator's name, as in dance_002 and dance-002, and a value
  // without a sound gives an empty address.
  const std::pair<AudioType, const char*> addresses[] = {
      {AudioType::Achievement, "Achievement/Achievement.ogg"},
      {AudioType::monster_skill_dance_002, "Trap_Sfx/monster/monster_skill_dance-002.ogg"},
      {AudioType::回收, "Trap_Sfx/UI/回收.ogg"},
      {static_cast<AudioType>(3), ""}};
  for (const auto& [sound, address] : addresses) EXPECT_EQ(ClipAddressOf(sound), address);
}

TEST(AudioManager, ASoundEndsAndItsSourcePlaysTheNext) {
  SoundStage stage;
  std::string started;
  const PlayingAudio hit = stage.audio.PlayAudio(
      kHit, {.playCallback = [&](AudioSource& source) { started = source.clip->Name(); }});
  EXPECT_EQ(stage.Heard(), 0);  // its clip has to be loaded
  EXPECT_TRUE(stage.RunUntil([&] { return stage.Heard() == 1; }));
  EXPECT_EQ(started, "trap_hit_dart");

  // Again while it is heard: from the beginning, not twice.
  stage.Run(0.8);
  EXPECT_EQ(stage.audio.PlayAudio(kHit), hit);
  // 1.6 seconds after the first start but 0.8 after the second, so the sound is heard only because
  // it began again.
  stage.Run(0.8);
  EXPECT_EQ(stage.Heard(), 1);
  stage.Run(0.4);
  EXPECT_FALSE(hit->audioSource);

  const PlayingAudio fire = stage.audio.PlayAudio(kFire, {.loop = true});
  // The old handle must not reach the source, which now belongs to the fire.
  stage.audio.StopAudio(hit);  // says nothing to the fire
  stage.Run(3);
  EXPECT_EQ(stage.audio.PlayAudio(kFire), fire);
  EXPECT_EQ(stage.Heard(), 1);
  // The fire took over the source that the hit had left.
  EXPECT_EQ(stage.Sources(), 1u);
}

TEST(AudioManager, AStoppedSoundDoesNotStartWhenItsClipArrives) {
  SoundStage stage;
  // Stopped before its clip is there, so the arrival must not start it.
  stage.audio.StopAudio(stage.audio.PlayAudio(kHit));
  stage.audio.PlayAudio(kFire, {.name = "Fire"});
  stage.audio.StopAllAudio();
  stage.Run(0.5);
  EXPECT_EQ(stage.Heard(), 0);

  // One without a clip gives its source back.
  Assets::Write(ClipAddressOf(AudioType::ui_in), "class: Nothing");
  stage.audio.PlayAudio(AudioType::ui_in, {.name = "In"});
  stage.Run(0.5);
  // Drops what the failed load has logged.
  stage.TakeLog();
  stage.audio.PlayAudio(kFire, {.name = "In"});
  // The fire's clip was loaded by the stopped request above, so it is heard without waiting, under
  // the name the failed sound had.
  EXPECT_EQ(stage.Heard(), 1);
  EXPECT_EQ(stage.Sources(), 1u);
}

TEST(AudioManager, NamedSoundsAreCounted) {
  SoundStage stage;
  stage.Cache();
  const AudioOptions again = {.loop = true, .name = "Fire", .overwrite = false, .volumeHold = false};
  const PlayingAudio fire = stage.audio.PlayAudio(kFire, again);
  // With these options a second play joins the first and raises its count, so it takes two stops
  // to silence it.
  EXPECT_EQ(stage.audio.PlayAudio(kFire, again), fire);
  stage.audio.StopAudio("Fire");
  EXPECT_EQ(stage.Heard(), 1);
  stage.audio.StopAudio("Fire");
  EXPECT_EQ(stage.Heard(), 0);

  // One that has ended by itself can be played again.
  stage.audio.PlayAudio(kHit, {.name = "Hit"});
  stage.Run(1.2);
  // The count of a sound that ran out must not keep the name occupied.
  stage.audio.PlayAudio(kHit, {.name = "Hit"});
  EXPECT_EQ(stage.Heard(), 1);
}

TEST(AudioManager, MusicFadesOver) {
  SoundStage stage;
  stage.Cache();
  const PlayingAudio day = stage.audio.LoadLevelBGM(kDay);
  stage.Run(0.3);
  // Asking for the music that already plays doesn't start it again.
  EXPECT_EQ(stage.audio.LoadLevelBGM(kDay), day);
  const PlayingAudio night = stage.audio.LoadLevelBGM(kNight, true);
  // The new music takes up the position of the old one, 0.3 seconds in, and fades in from silence.
  EXPECT_NEAR(night->audioSource->PlayPosition(), 0.3f, 0.03f);
  EXPECT_EQ(VolumeOf(night), 0);
  stage.Run(0.5);
  EXPECT_EQ(VolumeOf(night), 1);
  // Fading out takes about twice as long as fading in: after 0.5 seconds the old music is half as
  // loud and the new one full.
  EXPECT_NEAR(VolumeOf(day), 0.5f, 0.05f);
  stage.Run(0.6);
  EXPECT_FALSE(day->audioSource);
  EXPECT_EQ(stage.Heard(), 1);
}

TEST(AudioManager, VolumesActOnWhatPlays) {
  SoundStage stage;
  stage.Cache();
  const PlayingAudio music = stage.audio.LoadLevelBGM(kDay);
  const PlayingAudio fire = stage.audio.PlayAudio(kFire, {.loop = true});
  stage.audio.SetBgmVolume(0.5f);
  EXPECT_EQ(VolumeOf(music), 0.5f);
  EXPECT_EQ(VolumeOf(fire), 1);
  stage.audio.SetGlobalVolume(0.5f);
  // The volumes are multiplied: 0.5 for music times 0.5 overall is 0.25, while the fire, at full
  // volume of its own, gets 0.5.
  EXPECT_EQ(VolumeOf(music), 0.25f);
  EXPECT_EQ(VolumeOf(fire), 0.5f);

  SoundPause show = stage.audio.Pause(AudioLevel::bgm), end = stage.audio.Pause(AudioLevel::fake);
  EXPECT_EQ(stage.Heard(), 0);
  // Lifting one pause must not lift the other: the music is still held by show, the fire by
  // nothing.
  end.clear();
  EXPECT_FALSE(music->audioSource->IsPlaying());
  EXPECT_TRUE(fire->audioSource->IsPlaying());
  show.clear();
  EXPECT_EQ(stage.Heard(), 2);

  stage.audio.PauseAudioByLevel(AudioLevel::bgm);
  stage.audio.PauseAudioByLevel(AudioLevel::fake);
  EXPECT_EQ(stage.Heard(), 0);
  // The pause of the other level still holds one of the two sounds.
  stage.audio.ResumeAudioByLevel(AudioLevel::bgm);
  EXPECT_EQ(stage.Heard(), 1);
  stage.audio.ResumeAudioByLevel(AudioLevel::fake);
  EXPECT_EQ(stage.Heard(), 2);
}

TEST(AudioManager, ABurstOfASoundThatIsStillLoadingIsHeardOnce) {
  SoundStage stage;
  // Requests that come during loading join the first and don't pile up.
  for (int i = 0; i < 10; ++i) stage.audio.PlayAudio(kHit);
  stage.Run(0.5);
  EXPECT_EQ(stage.Heard(), 1);
}

// With a device, whose samples have to be made.
TEST(AudioManager, ASoundWaitsForItsBeginningButNotForEver) {
  SoundStage stage;
  stage.Cache();
  // Must be set before opening, since SDL picks its driver then. The dummy driver needs no sound
  // hardware.
  SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  ASSERT_TRUE(AudioOutput::Open());
  stage.audio.PlayAudio(kHit);
  ASSERT_TRUE(stage.RunUntil([] { return !AudioOutput::Heard().empty(); }));
  // The wait for samples must not cut off the beginning.
  EXPECT_EQ(AudioOutput::Heard()[0].position, 0);

  stage.audio.PlayAudio(kFire);
  const PlayingAudio music = stage.audio.LoadLevelBGM(kDay);
  // One frame longer than the whole clip: the fire is over afterwards, the looping music goes on.
  stage.Step(3);
  stage.Run(0.1);
  EXPECT_EQ(stage.Heard(), 1);
  EXPECT_TRUE(music->audioSource->IsPlaying());
  // Leaves the following tests without a device again.
  AudioOutput::Close();
}

TEST(AudioManager, APauseSwallowsNoSound) {
  SoundStage stage;
  stage.Cache();
  stage.audio.PlayAudio(kHit);
  stage.Run(0.6);
  SoundPause pause = stage.audio.Pause(AudioLevel::effect);
  stage.Run(2);
  EXPECT_EQ(stage.Heard(), 0);
  pause.clear();
  // The hit had 0.4 seconds left when it was paused. The two seconds of the pause don't use them
  // up, so it is still heard after 0.3.
  stage.Run(0.3);
  EXPECT_EQ(stage.Heard(), 1);
  pause = stage.audio.Pause(AudioLevel::effect);
  // A new play isn't held by the pause and begins at the start: it lasts past 0.8 seconds, where
  // the old rest would have ended after 0.1.
  stage.audio.PlayAudio(kHit);  // anew
  stage.Run(0.8);
  EXPECT_EQ(stage.Heard(), 1);
  stage.Run(0.4);
  EXPECT_EQ(stage.Heard(), 0);
}

TEST(LastingSound, EndsWithTheLastWhoHoldsIt) {
  SoundStage stage;
  LastingSound first(kFire), second(kFire);
  // Longer than the clip, so the sound has to repeat while it is held.
  stage.Run(3);
  EXPECT_EQ(stage.Heard(), 1);
  first.Stop();
  EXPECT_EQ(stage.Heard(), 1);
  // Assigning an empty one gives up the hold, just as Stop does.
  second = {};
  EXPECT_EQ(stage.Heard(), 0);

  first = LastingSound(kFire);
  stage.audio.StopAllAudio();
  second = LastingSound(kFire);
  // Its sound ended with StopAllAudio, so this late Stop must not end the one that second has
  // started.
  first.Stop();
  EXPECT_EQ(stage.Heard(), 1);
}

TEST(AudioManager, OtherSoundsLowerTheMusicForTheirTime) {
  SoundStage stage;
  stage.Cache();
  const PlayingAudio music = stage.audio.LoadLevelBGM(kDay);
  stage.audio.PlayAudio(kHit);
  stage.Run(0.1);
  EXPECT_EQ(VolumeOf(music), 1);  // not in a level

  // A highlighted sound lowers the music even while a level runs.
  stage.audio.PlayAudio(kFire, {.isHighlight = true});
  stage.Run(0.1);
  EXPECT_LT(VolumeOf(music), 0.8f);
  // Changed while the music is lowered: when the fire ends, it must return to the new 0.5 and not
  // to the 1 from before.
  stage.audio.SetBgmVolume(0.5f);
  stage.Run(1);
  EXPECT_EQ(VolumeOf(music), 0.5f);

  LevelManager::Instance().IsInGame = false;
  stage.Run(1);
  stage.audio.PlaySuspendAudio();  // the pointer passes a button
  stage.Run(0.1);
  EXPECT_EQ(VolumeOf(music), 0.5f);
  // Outside a level a click lowers the music, unlike the passing pointer above.
  stage.audio.PlayClickCommonAudio();
  stage.Run(0.1);
  EXPECT_LT(VolumeOf(music), 0.4f);
}
