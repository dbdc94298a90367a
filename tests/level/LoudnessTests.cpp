// A crowded level as it is heard.
#include "config/EnemyTables.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "tests/engine/sound/Loudness.h"
#include "tests/level/RunStage.h"

using namespace game;

namespace {

// Hears some of the sounds.
class Ear {
 public:
  // Appends the given seconds to what was heard before. It has to be called once per frame even
  // with no sounds, so that the recording keeps pace with the game and the mixer learns that a
  // sound has ended.
  void Hear(const std::vector<PlayingSound>& sounds, double seconds) {
    m_mixer.Update(sounds);
    const size_t from = m_samples.size();
    // Two floats for each step of the sample rate. Rounding keeps a product such as 0.02 *
    // kSampleRate from losing a step when it lands just below a whole number. The span is taken
    // after this because growing may move the samples.
    m_samples.resize(from + 2 * static_cast<size_t>(std::lround(seconds * kSampleRate)));
    m_mixer.Mix(std::span(m_samples).subspan(from));
  }
  float Median() const { return engine::Median(Loudness(m_samples)); }
  float Peak() const {
    // The projection compares by size but the result keeps its sign, hence the outer abs.
    // Something must have been heard first, as there is no maximum of nothing.
    return std::abs(std::ranges::max(m_samples, {}, [](float sample) { return std::abs(sample); }));
  }

 private:
  Mixer m_mixer;
  std::vector<float> m_samples;
};

bool IsMusic(const AudioSource& source) { return source.clip->Name().starts_with("normal_"); }

}  // namespace

TEST(GameSounds, NoneStandsOutInACrowdedLevel) {
  RunStage stage;
  for (const EnemyInfo& kind : CfgManager::GetTable<EnemyInfoTable>()) GameDataTool::SetNewEnemy(kind.ID);
  stage.Change<LevelInfoTable>([](LevelInfo& level) { level.InitialCoin.at(0) = 3000; });
  stage.ShortenWaves(20, 0.5f);
  stage.Play(
      "choose 1 3 9 22 20\nlevel 104\nplace 1 6 2\nplace 1 9 5\nplace 1 10 5\nplace 3 8 4 2\nplace 9 7 5 2\n"
      "place 22 11 5 0\nplace 20 9 6\nplace 20 10 6\nplace 9 0 7 2\nwait-for round 1 30\nanswer off");

  Ear all, music, effects;
  std::map<std::string, float> loudness;  // of each effect
  constexpr double kFrame = 0.02;
  for (double time = 0; time < 15; time += kFrame) {
    stage.Step(kFrame);
    std::vector<PlayingSound> musicNow, effectsNow;
    const auto sources = FindComponents<AudioSource>();
    const std::vector<PlayingSound> heard = AudioOutput::Heard();
    for (const PlayingSound& sound : heard) {
      const AudioSource& source = **std::ranges::find(sources, sound.source, &AudioSource::InstanceId);
      const std::string name(source.clip->Name());
      (IsMusic(source) ? musicNow : effectsNow).push_back(sound);
      // Measured once per clip, when it is first heard, from its own samples and not from the mix.
      if (!IsMusic(source) && !loudness.contains(name)) loudness[name] = LoudestMoment(*sound.samples);
    }
    all.Hear(heard, kFrame);
    music.Hear(musicNow, kFrame);
    effects.Hear(effectsNow, kFrame);
  }

  EXPECT_GT(loudness.size(), 8u);
  EXPECT_GT(music.Median(), effects.Median() - 4);
  EXPECT_LT(all.Peak(), 0.95f);
  std::vector<float> each;
  for (const auto& [name, itsLoudness] : loudness) each.push_back(itsLoudness);
  const float usual = Median(each);
  // The limit moves with the median clip: if that were at -20, one at -12 would already fail.
  for (const auto& [name, itsLoudness] : loudness) EXPECT_LT(itsLoudness, usual + 8) << name;
}
