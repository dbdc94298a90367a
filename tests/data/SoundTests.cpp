// Whether every sound has its clip.
#include "config/AudioType.h"
#include "engine/assets/Assets.h"
#include "engine/sound/AudioClip.h"
#include "engine/testing/TestHost.h"

using namespace game;

TEST(GameSounds, HaveTheirClips) {
  TestHost host;
  // A clip that can't be loaded has length 0, so one comparison finds both missing and empty
  // clips.
  const auto lengthOf = [](AudioType sound) {
    const auto clip = Assets::Load<AudioClip>(ClipAddressOf(sound));
    return clip ? clip->Length() : 0;
  };
  // The null pointer serves just to pick the enum by its type. The list comes from the enum
  // itself, so a new sound is tested without an entry here.
  for (const auto& [name, number] : EnumInfoOf(static_cast<AudioType*>(nullptr)).values)
    EXPECT_GT(lengthOf(static_cast<AudioType>(number)), 0.02f) << name;

  // The game changes from one to the other in the middle of the tune.
  const std::pair<AudioType, AudioType> variations[] = {
      {AudioType::normal_bgm_1, AudioType::normal_variation_1},
      {AudioType::normal_bgm_2, AudioType::normal_variation_2},
      {AudioType::normal_bgm_3, AudioType::normal_variation_3},
      {AudioType::boss_bgm_1, AudioType::boss_variation_1},
      {AudioType::boss_bgm_2, AudioType::boss_variation_2},
      {AudioType::boss_bgm_3, AudioType::boss_variation_3},
      {AudioType::ele_normal_bgm, AudioType::ele_normal_bgm_variation},
      {AudioType::Story_BGM, AudioType::Crazy_BGM}};
  for (const auto& [tune, variation] : variations) {
    // Needed beside the next check: if both clips were missing, their lengths would be equal at 0.
    EXPECT_GT(lengthOf(tune), 15) << ToText(tune);
    // A change in mid-tune goes on at the same moment, which has to exist in both.
    EXPECT_NEAR(lengthOf(tune), lengthOf(variation), 0.001f) << ToText(tune);
  }
}
