#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <limits>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Math.h"
#include "engine/device/Application.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/NamedSound.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

float Loudest(std::span<const float> samples) {
  float loudest = 0;
  for (const float sample : samples) loudest = std::max(loudest, std::abs(sample));
  return loudest;
}
// With stride 2 it compares samples of the same ear in a buffer where left and right take turns.
float LargestStep(std::span<const float> samples, size_t stride = 1) {
  float step = 0;
  for (size_t i = stride; i < samples.size(); ++i)
    step = std::max(step, std::abs(samples[i] - samples[i - stride]));
  return step;
}
// By counting the waves between two moments.
float PitchBetween(std::span<const float> samples, float from, float to) {
  // A wave counts where the signal rises from below 0 to 0 or above. The next sample is read too,
  // so the range must end before the last one.
  int waves = 0;
  for (auto i = static_cast<size_t>(from * kSampleRate); i < static_cast<size_t>(to * kSampleRate); ++i)
    waves += samples[i] < 0 && samples[i + 1] >= 0;
  return static_cast<float>(waves) / (to - from);
}

}  // namespace

TEST(Synthesis, PlaysNotesOnTheBeat) {
  const SoundDescription sound{.beat = 0.5f, .tones = {{.release = 0.1f, .notes = "A4 - | A5:2"}}};
  // Four beats of 0.5 s, one of them the rest, and the release of 0.1 s; the bar line takes no
  // time. At 44100 samples a second that makes 92610.
  EXPECT_FLOAT_EQ(SoundLength(sound), 2.1f);
  const auto samples = Synthesize(sound);
  EXPECT_EQ(samples.size(), 92610u);
  EXPECT_NEAR(PitchBetween(samples, 0, 0.5f), 440, 3);
  // The first note ends at 0.5 s and has faded by 0.6 s, so the rest is silent here.
  EXPECT_EQ(PitchBetween(samples, 0.7f, 0.9f), 0);
  EXPECT_NEAR(PitchBetween(samples, 1, 2), 880, 3);
}

TEST(Synthesis, StandInsFromNamesAreSoftAndTheirOwn) {
  for (const char* name :
       {"", "ui_click", "KidDeath", "wind_01", "big_explosion", "get_coin", "回收", "ring"}) {
    const auto samples = Synthesize(SoundFromName(name));
    ASSERT_FALSE(samples.empty()) << name;
    EXPECT_EQ(samples.size(), std::lround(SoundLength(SoundFromName(name)) * kSampleRate));
    EXPECT_GT(Loudest(samples), 0.1f) << name;
    EXPECT_LT(Loudest(samples), 0.95f) << name;
    // A sound that starts or stops away from 0 would be heard as a click.
    EXPECT_LT(std::abs(samples.front()) + std::abs(samples.back()), 0.01f) << name << " clicks";
  }
  EXPECT_EQ(Synthesize(SoundFromName("door")), Synthesize(SoundFromName("door")));
  EXPECT_NE(Synthesize(SoundFromName("door")), Synthesize(SoundFromName("gate")));
}

TEST(Synthesis, TunesLoopWithoutASeam) {
  const auto samples = Synthesize({.seamless = true, .tones = {{.release = 0.3f, .notes = "A4 E4"}}});
  // Two notes of 0.5 s and nothing more: the release doesn't lengthen a seamless tune but sounds
  // on over its beginning.
  EXPECT_EQ(samples.size(), static_cast<size_t>(kSampleRate));
  EXPECT_GT(Loudest(std::span(samples).first(1000)), 0.05f);  // the end rings on
  // Going from the last sample back to the first may be no larger a step than those within the
  // tune.
  EXPECT_LT(std::abs(samples.front() - samples.back()), LargestStep(samples) * 1.01f);
}

TEST(Synthesis, OddDescriptionsAreSafe) {
  TestHost host;
  const float infinite = std::numeric_limits<float>::infinity();
  EXPECT_TRUE(Synthesize({}).empty());
  // These calls pass by coming back at all, in spite of a negative beat, broken notes and a huge
  // repeat count.
  Synthesize({.beat = -1, .tones = {{.notes = "A4:x H9 + : A", .repeat = 1 << 30}}});
  Synthesize(
      {.tones = {{.pitch = 1e9f, .endPitch = -5, .length = -3}, {.pitch = 0, .length = 0, .attack = -1}}});
  Synthesize(
      {.volume = infinite, .transpose = 900, .tones = {{.pitch = 0, .vibrato = 1000, .length = 0.01f}}});
  EXPECT_TRUE(host.Logged("\"H9\" is no note"));
}

TEST(AudioClip, IsLoadedByAddress) {
  TestHost host;
  WriteFile(
      Application::DataFolder() + "/assets/sounds.list.yaml",
      "class: AudioClip\nbells/ding.ogg: {tones: [{wave: Bell, length: 2, release: 1}]}\nwind/storm.ogg:");
  // Two beats of 0.5 s don't matter here: the tone's length of 2 and its release of 1 make 3 s.
  EXPECT_FLOAT_EQ(Assets::Load<AudioClip>("bells/ding.ogg")->Length(), 3);
  EXPECT_EQ(Assets::Load<AudioClip>("wind/storm.ogg")->Name(), "storm");
  // An entry without a description still gets a sound, while an address that isn't listed gives
  // nothing.
  EXPECT_GT(Assets::Load<AudioClip>("wind/storm.ogg")->Length(), 0.1f);
  EXPECT_FALSE(Assets::Load<AudioClip>("wind/breeze.ogg"));
}

TEST(AudioSource, RunsOnTheUnscaledClock) {
  TestHost host;
  // Game time stands still for the whole test, so each advance below comes from the unscaled
  // clock.
  Time::SetScale(0);
  auto& source = SceneObject::Create("radio").Add<AudioSource>();
  source.Play();
  EXPECT_FALSE(source.IsPlaying());  // without a clip
  source.clip = std::make_shared<AudioClip>(SoundDescription{.tones = {{.length = 0.9f, .release = 0.1f}}});
  source.Play();
  host.Run(0.5);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.PlayPosition(), 0.5, 0.001);
  source.Pause();
  host.Run(1);
  EXPECT_FALSE(source.IsPlaying());
  source.Play();
  // The second call doesn't start the clip anew. The 0.5 s before the pause and the 0.4 s after it
  // give 0.9, and the paused second isn't counted.
  source.Play();
  host.Run(0.4);
  EXPECT_NEAR(source.PlayPosition(), 0.9, 0.001);
  // Passes the end of the clip, which lasts 0.9 + 0.1 = 1 s.
  host.Run(0.2);
  EXPECT_FALSE(source.IsPlaying());

  source.loop = true;
  source.Play();
  host.Run(2.3);
  // Two full rounds of 1 s are over, and 0.3 s of the third.
  EXPECT_NEAR(source.PlayPosition(), 0.3, 0.001);
  source.SetPlayPosition(0);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_EQ(source.PlayPosition(), 0);
  source.Owner().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

TEST(Mixer, NeverClicksNorClips) {
  Mixer mixer;
  const auto tone = std::make_shared<const std::vector<int16_t>>(
      Pack(Synthesize({.volume = 1, .seamless = true, .tones = {{.length = 1}}})));
  std::vector<PlayingSound> sounds;
  // Eight equal tones at full volume add up to far more than 1, so the mixer has to hold them
  // down.
  for (int i = 0; i < 8; ++i) sounds.push_back({.source = i, .samples = tone, .loop = true});
  std::vector<float> heard(2 * 2000);
  mixer.Update(sounds);
  mixer.Mix(heard);
  EXPECT_GT(Loudest(heard), 0.9f);
  EXPECT_LE(Loudest(heard), 1.0f);

  mixer.Update({sounds[0]});
  mixer.Mix(heard);
  // The first buffer lets the change from eight sounds to one settle. The second shows how large
  // the steps of a steady tone are, the measure for what follows.
  mixer.Mix(heard);
  const float step = LargestStep(heard, 2);
  // The last sample of the left ear, as the right one comes after it.
  const auto last = heard[heard.size() - 2];
  mixer.Update({});
  mixer.Mix(heard);
  // The fade must go on from where the wave was, and be over before the buffer ends.
  EXPECT_LT(std::abs(heard[0] - last), step * 1.5f);
  EXPECT_LT(LargestStep(heard, 2), step * 1.5f);
  EXPECT_LT(Loudest(std::span(heard).last(100)), 0.001f);

  // One that was made to loop begins and ends in the middle of a wave.
  const std::vector<int16_t> wave(tone->begin() + 25, tone->end() - 25);
  const auto cut = std::make_shared<const std::vector<int16_t>>(wave);
  // Makes sure that the cut wave really starts and ends far from 0, or the checks below would
  // prove nothing.
  ASSERT_GT(std::min(std::abs(wave.front()), std::abs(wave.back())), 10000);
  // Starts once at the beginning and once 1500 samples before the end, so that the wave breaks off
  // within a buffer of 2000.
  for (const size_t start : {size_t{0}, wave.size() - 1500}) {
    mixer.Update({{.source = 9,
                   .start = static_cast<int>(start),
                   .samples = cut,
                   .position = static_cast<double>(start)}});
    mixer.Mix(heard);
    EXPECT_LT(std::abs(heard[0]), step * 2);
    EXPECT_LT(LargestStep(heard, 2), step * 2);
    // Lets the sound fade out before the next round begins with the same source.
    mixer.Update({});
    mixer.Mix(heard);
    mixer.Update({});
  }
}

TEST(Mixer, ChangesOfTheVolumeGlideWhereThatIsWanted) {
  // A constant sample of half the full range makes the volume readable: 0.5 at volume 1 and 0.25
  // at volume 0.5.
  const auto even = std::make_shared<const std::vector<int16_t>>(kSampleRate, 16384);
  for (const float glide : {0.0f, 0.04f}) {
    Mixer mixer;
    PlayingSound music = {.samples = even, .loop = true, .glide = glide};
    std::vector<float> heard(kSampleRate / 2);
    const auto change = [&](float volume) {
      music.volume = volume;
      mixer.Update({music});
      mixer.Mix(heard);
    };
    change(1);
    change(0.5f);
    const auto after = [&](float seconds) { return heard[2 * static_cast<size_t>(seconds * kSampleRate)]; };
    // At 0.01 s a glide of 0.04 s has gone a quarter of its way and is still above 0.3; without
    // one the new 0.25 is already there. By 0.05 s both have arrived.
    EXPECT_EQ(after(0.01f) > 0.3f, glide > 0);
    EXPECT_NEAR(after(0.05f), 0.25f, 0.01f);
  }
}

TEST(AudioOutput, HearsWhatPlays) {
  TestHost host;
  // Needs no real sound device. SDL reads the hint when audio is opened, so it comes first.
  SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  ASSERT_TRUE(AudioOutput::Open());
  auto& source = SceneObject::Create("radio").Add<AudioSource>();
  source.clip = std::make_shared<AudioClip>(SoundFromName("wind"));
  source.loop = true;
  source.Play();
  host.Run(0.1);
  EXPECT_TRUE(source.clip->GetSamples());
  AudioOutput::Close();
}
