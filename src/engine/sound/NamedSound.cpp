#include "engine/sound/NamedSound.h"

#include <cctype>

namespace engine {

namespace {

// What the words of a name sound like.
struct Kind {
  std::vector<std::string_view> words;  // how they begin
  SoundDescription sound;
};

const std::vector<Kind>& Kinds() {
  static const std::vector<Kind> kinds = {
      {{"explo", "boom", "bomb", "thunder", "blast", "crush", "destroy", "break"},
       {.tones = {{.wave = Wave::Noise, .pitch = 900, .endPitch = 90, .length = 0.5f, .decay = 0.5f},
                  {.wave = Wave::Sine, .pitch = 130, .endPitch = 40, .length = 0.4f, .decay = 0.5f}}}},
      {{"foot", "step", "knock", "hit", "drum", "bump", "fall", "land", "thump", "stone", "rock", "put",
        "place"},
       {.tones = {{.wave = Wave::Sine, .pitch = 170, .endPitch = 70, .length = 0.12f, .decay = 0.15f},
                  {.wave = Wave::Noise, .pitch = 1200, .endPitch = 400, .volume = 0.4f, .length = 0.05f}}}},
      {{"wind", "whoosh", "steam", "gas", "breath", "fly", "fire", "jet", "spit", "blow", "rush"},
       {.tones = {{.wave = Wave::Noise,
                   .pitch = 350,
                   .endPitch = 1000,
                   .length = 0.35f,
                   .attack = 0.15f,
                   .release = 0.25f}}}},
      {{"ice", "snow", "freeze", "frost", "crystal", "glass", "thaw"},
       {.beat = 0.07f,
        .tones = {{.wave = Wave::Bell, .release = 0.4f, .notes = "E7 B6 G#7 E7"},
                  {.wave = Wave::Noise, .pitch = 6000, .volume = 0.15f, .decay = 0.3f}}}},
      {{"blade", "saw", "metal", "gear", "dart", "sword", "slash", "machine", "chain"},
       {.tones = {{.wave = Wave::Bell, .pitch = 1900, .length = 0.15f, .decay = 0.2f},
                  {.wave = Wave::Noise, .pitch = 5000, .endPitch = 2500, .volume = 0.5f, .length = 0.12f}}}},
      {{"spring", "jump", "bounce"},
       {.tones = {{.wave = Wave::Flute, .pitch = 180, .endPitch = 620, .vibrato = 1, .length = 0.25f}}}},
      {{"warn", "alarm", "ring", "alert"},
       {.beat = 0.16f, .tones = {{.wave = Wave::Reed, .notes = "A5 E5 A5 E5"}}}},
      {{"win", "victory", "levelup", "perfect", "pass", "achievement", "unlock", "summon"},
       {.beat = 0.11f,
        .tones = {{.wave = Wave::Bell, .release = 0.5f, .notes = "C5 E5 G5 C6:3"},
                  {.wave = Wave::Flute, .volume = 0.4f, .release = 0.3f, .notes = "-:3 C5+E5+G5:3"}}}},
      {{"lose", "fail", "dead", "death", "cry"},
       {.beat = 0.18f,
        .tones = {{.wave = Wave::Flute, .vibrato = 0.3f, .release = 0.2f, .notes = "G4 E4 C4:2"}}}},
      {{"coin", "candy", "diamond", "reward", "get", "item", "pop", "chest", "card", "health"},
       {.beat = 0.06f, .tones = {{.wave = Wave::Bell, .release = 0.3f, .notes = "E6 B6:2"}}}},
      {{"click", "touch", "select", "page", "press", "tick", "change", "close", "number"},
       {.tones = {{.wave = Wave::Mallet, .pitch = 700, .length = 0.08f}}}},
      {{"man", "woman", "women", "kid", "shout", "roar", "voice", "talk", "laugh", "monster"},
       {.beat = 0.09f,
        .tones = {{.wave = Wave::Reed, .vibrato = 0.6f, .attack = 0.02f, .notes = "C4 E4 D4 - G4 C4"}}}},
  };
  return kinds;
}
const std::vector<std::string_view> kMusic = {"bgm", "music", "story", "theme", "variation", "environment"};
const std::vector<std::string_view> kWild = {"boss", "crazy", "battle", "danger"};

// Draws that only depend on a name.
class Dice {
 public:
  explicit Dice(std::string_view name) {
    for (const char c : name) m_state = (m_state ^ static_cast<unsigned char>(c)) * 16777619;
  }
  int Throw(int sides) {
    m_state = m_state * 1664525 + 1013904223;
    return static_cast<int>((m_state >> 16) % static_cast<uint32_t>(sides));
  }

 private:
  uint32_t m_state = 2166136261;
};

// "KidDeath", "box_fall" and "nextwave-2" are two words each.
std::vector<std::string> WordsOf(std::string_view name) {
  std::vector<std::string> words(1);
  char last = 0;
  for (const char c : name) {
    const bool isLetter = std::isalpha(static_cast<unsigned char>(c));
    const bool begins =
        std::isupper(static_cast<unsigned char>(c)) && std::islower(static_cast<unsigned char>(last));
    if ((!isLetter || begins) && !words.back().empty()) words.emplace_back();
    if (isLetter) words.back() += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    last = c;
  }
  return words;
}

bool Begins(const std::string& word, const std::vector<std::string_view>& beginnings) {
  return std::any_of(beginnings.begin(), beginnings.end(),
                     [&](std::string_view beginning) { return word.starts_with(beginning); });
}
bool AnyBegins(const std::vector<std::string>& words, const std::vector<std::string_view>& beginnings) {
  return std::any_of(words.begin(), words.end(),
                     [&](const std::string& word) { return Begins(word, beginnings); });
}

// Sixteen bars over four chords that come round again: bass, soft chords, a melody and a light beat.
SoundDescription Compose(Dice dice, bool wild) {
  struct Chord {
    const char *chord, *bass;
    std::array<const char*, 3> melody;
  };
  static const Chord c = {"C4+E4+G4:4", "C3:2 G3 C3", {"C5", "E5", "G5"}};
  static const Chord d = {"D4+F4+A4:4", "D3:2 A3 D3", {"D5", "F5", "A5"}};
  static const Chord f = {"C4+F4+A4:4", "F3:2 C3 F3", {"C5", "F5", "A5"}};
  static const Chord g = {"B3+D4+G4:4", "G3:2 D3 G3", {"D5", "G5", "B4"}};
  static const Chord a = {"C4+E4+A4:4", "A3:2 E3 A3", {"C5", "E5", "A5"}};
  static const std::vector<std::array<Chord, 4>> mild = {
      {c, g, a, f}, {c, a, f, g}, {f, c, d, g}, {c, f, c, g}};
  static const std::vector<std::array<Chord, 4>> dark = {
      {a, f, c, g}, {a, d, f, g}, {a, g, f, g}, {d, a, f, a}};
  const auto& chords = (wild ? dark : mild)[static_cast<size_t>(dice.Throw(4))];

  std::string chordNotes, bassNotes;
  std::array<std::string, 2> phrases;
  for (const Chord& chord : chords) {
    chordNotes += std::string(chord.chord) + " ";
    bassNotes += std::string(chord.bass) + " ";
  }
  for (std::string& phrase : phrases) {
    for (const Chord& chord : chords) {
      // Each bar is filled with one of these rhythms.
      static const std::vector<std::vector<const char*>> rhythms = {{":1", ":1", ":2"},
                                                                    {":0.5", ":0.5", ":1", ":2"},
                                                                    {":1.5", ":0.5", ":1", ":1"},
                                                                    {":2", ":0.5", ":1.5"}};
      for (const char* length : rhythms[static_cast<size_t>(dice.Throw(4))])
        phrase += (dice.Throw(6) == 0 ? "-" : chord.melody[static_cast<size_t>(dice.Throw(3))]) +
                  std::string(length) + " ";
    }
  }

  SoundDescription tune{.volume = 0.3f, .seamless = true};
  tune.beat = (wild ? 0.34f : 0.46f) + 0.02f * static_cast<float>(dice.Throw(4));
  tune.transpose = static_cast<float>(dice.Throw(7) - 3);
  const Wave lead = std::array{Wave::Mallet, Wave::Pluck, Wave::Bell}[static_cast<size_t>(dice.Throw(3))];
  tune.tones = {
      {.wave = lead, .release = 0.4f, .notes = phrases[0] + phrases[0] + phrases[1] + phrases[0]},
      {.wave = Wave::Flute,
       .volume = 0.16f,
       .attack = 0.2f,
       .release = 0.4f,
       .notes = chordNotes,
       .repeat = 4},
      {.wave = Wave::Pluck, .volume = 0.6f, .release = 0.2f, .notes = bassNotes, .repeat = 4},
      {.wave = Wave::Noise, .volume = 0.08f, .decay = 0.08f, .notes = "- A8 - A8", .repeat = 16},
  };
  if (wild)
    tune.tones.push_back({.wave = Wave::Sine,
                          .endPitch = 180,
                          .volume = 0.7f,
                          .decay = 0.2f,
                          .notes = "A2 - A2:0.5 A2:1.5",
                          .repeat = 16});
  return tune;
}

}  // namespace

SoundDescription SoundFromName(std::string_view name) {
  Dice dice(name);
  const auto words = WordsOf(name);
  if (AnyBegins(words, kMusic)) return Compose(dice, AnyBegins(words, kWild));
  // The last word that says something says most: "trap_hit_wind" is a wind.
  for (auto word = words.rbegin(); word != words.rend(); ++word) {
    for (const Kind& kind : Kinds()) {
      if (!Begins(*word, kind.words)) continue;
      SoundDescription sound = kind.sound;
      sound.volume = 0.25f;
      sound.transpose = static_cast<float>(dice.Throw(9) - 4);
      return sound;
    }
  }
  static const std::array<const char*, 5> notes = {"C5 ", "D5 ", "E5 ", "G5 ", "A5 "};
  std::string melody;
  for (int i = 0; i < 3; ++i) melody += notes[static_cast<size_t>(dice.Throw(5))];
  return {
      .volume = 0.25f, .beat = 0.09f, .tones = {{.wave = Wave::Mallet, .release = 0.2f, .notes = melody}}};
}

}  // namespace engine
