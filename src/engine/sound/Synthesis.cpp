/*
 * Turns a sound's description into samples. The notes of a tone are laid out in seconds, each
 * different one is rendered as a loudness curve times a sum of sines or filtered noise, and the
 * result is added in wherever the note stands. At the end the whole is scaled to its volume, and
 * packing to 16 bits is a separate step. The length comes from the same layout without rendering,
 * so it fits the samples made later. No changing state is kept here between calls.
 */
#include "engine/sound/Synthesis.h"

#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

namespace engine {

namespace {

// Shorter ones would click.
constexpr float kShortestAttack = 0.002f, kShortestRelease = 0.005f;
// Below 22050 Hz, half the sample rate: a sine above that would fold back as a lower, wrong tone.
constexpr float kHighestPitch = 14000;
// Bounds time and memory: 300 s are 13.2 million floats, about 53 MB.
constexpr float kLongestSound = 300;

struct Note {
  float at, length, pitch;
};

// A wave is a sum of sines: how high each is above the pitch, how loud, and how fast it fades.
struct Partial {
  // The fading is an exponent per second: with 3, e^-3 or about 5% is left after one second; 0
  // holds the loudness.
  float ratio, volume, fading;
};
std::span<const Partial> PartialsOf(Wave wave) {
  static const Partial sine[] = {{1, 1, 0}};
  static const Partial flute[] = {{1, 1, 0}, {2, 0.25f, 0}, {3, 0.08f, 0}};
  static const Partial reed[] = {{1, 1, 0}, {3, 0.33f, 0}, {5, 0.15f, 0}, {7, 0.07f, 0}};
  static const Partial brass[] = {{1, 1, 0},     {2, 0.5f, 0},  {3, 0.33f, 0},
                                  {4, 0.22f, 0}, {5, 0.14f, 0}, {6, 0.09f, 0}};
  static const Partial bell[] = {{1, 1, 3}, {2.76f, 0.5f, 5}, {5.4f, 0.2f, 9}, {8.93f, 0.08f, 15}};
  static const Partial mallet[] = {{1, 1, 9}, {3.93f, 0.25f, 30}, {9.2f, 0.08f, 70}};
  static const Partial pluck[] = {{1, 1, 4},      {2, 0.5f, 6},  {3, 0.3f, 9},
                                  {4, 0.18f, 13}, {5, 0.1f, 18}, {6, 0.06f, 25}};
  switch (wave) {
    case Wave::Flute:
      return flute;
    case Wave::Reed:
      return reed;
    case Wave::Brass:
      return brass;
    case Wave::Bell:
      return bell;
    case Wave::Mallet:
      return mallet;
    case Wave::Pluck:
      return pluck;
    default:
      return sine;
  }
}

// 0 when it is no note.
float PitchOf(std::string_view note) {
  static constexpr int kSteps[] = {9, 11, 0, 2, 4, 5, 7};  // of A to G above C
  int octave = 0;
  // The last character alone is the octave, and what stands between it and the letter must be a
  // sign. "C10" leaves "1" there and is refused.
  if (note.size() < 2 || note[0] < 'A' || note[0] > 'G' || !ParseInt(note.substr(note.size() - 1), octave))
    return 0;
  const std::string_view sign = note.substr(1, note.size() - 2);
  const int shift = sign == "#" ? 1 : sign == "b" ? -1 : 0;
  if (!sign.empty() && shift == 0) return 0;
  // Counts semitones so that A4 is 9 + 12 * 5 = 69, which gives 440 Hz. C5 is 72, three steps
  // higher, or about 523 Hz.
  const int step = kSteps[note[0] - 'A'] + shift + 12 * (octave + 1);
  return 440 * std::exp2(static_cast<float>(step - 69) / 12);
}

// Doubled separators leave empty pieces, which would otherwise be reported as wrong notes.
std::vector<std::string_view> FilledPieces(std::string_view text, char separator) {
  std::vector<std::string_view> pieces = Split(text, separator);
  std::erase(pieces, std::string_view());
  return pieces;
}

// The notes of one pass, and the seconds that it takes.
std::pair<std::vector<Note>, float> ReadNotes(const Tone& tone, float beat) {
  std::vector<Note> notes;
  float at = 0;
  for (const std::string_view word : FilledPieces(tone.notes, ' ')) {
    if (word == "|") continue;
    const size_t colon = word.find(':');
    float beats = 1;
    if (colon != std::string_view::npos) ParseFloat(word.substr(colon + 1), beats);
    // Not below 0, so that time can't run backwards in a tune.
    const float length = Clamp(beats, 0, 1000) * beat;
    // The names of a chord share one beginning, as the time moves on after the whole word. With a
    // beat of 0.4, "C5 E5:2 G5" begins its notes at 0, 0.4 and 1.2 and takes 1.6 s. Rests and
    // unknown names add no note but still take their time.
    for (const std::string_view name : FilledPieces(word.substr(0, colon), '+')) {
      const float pitch = PitchOf(name);
      if (pitch > 0)
        notes.push_back({at, length, pitch});
      else if (name != "-")
        Log::Warning("Sound: \"{0}\" is no note.", name);
    }
    at += length;
  }
  return {std::move(notes), at};
}

// All notes of the tone, and when the last has ended.
std::pair<std::vector<Note>, float> NotesOf(const Tone& tone, float beat) {
  // Without notes the tone's own pitch sounds once, whatever the repeat says.
  if (tone.notes.empty()) return {{{tone.at, tone.length, tone.pitch}}, tone.at + tone.length};
  const auto [once, length] = ReadNotes(tone, beat);
  std::vector<Note> all;
  float start = tone.at;
  // A pass without length would never bring the start nearer to the limit, and a huge repeat would
  // pile up notes.
  for (int i = 0; i < tone.repeat && length > 0 && start < kLongestSound; ++i, start += length)
    for (const Note& note : once) all.push_back({start + note.at, note.length, note.pitch});
  return {std::move(all), start};
}

// Clamps first, because a negative float has no defined value as size_t, then rounds to the
// nearest sample.
size_t ToSamples(float seconds) {
  return static_cast<size_t>(Clamp(seconds, 0, kLongestSound) * kSampleRate + 0.5f);
}

// How loud a note of this length is at each sample, without the fading.
std::vector<float> LoudnessOf(const Tone& tone, float length) {
  const float attack = std::max(tone.attack, kShortestAttack) * kSampleRate;
  const float release = std::max(tone.release, kShortestRelease) * kSampleRate;
  std::vector<float> loudness(ToSamples(length) + ToSamples(release / kSampleRate));
  for (size_t i = 0; i < loudness.size(); ++i) {
    // Counts down the samples that are left: 1 until the release begins, then falling towards 0.
    // It is squared below, so halfway through the release a quarter of the loudness remains.
    const float end = Clamp01(static_cast<float>(loudness.size() - i) / release);
    loudness[i] = Clamp01(static_cast<float>(i) / attack) * end * end;
  }
  return loudness;
}

// A quick sine of 0..1 turns, right to a thousandth.
float SineOfTurn(float turn) {
  const float half = turn < 0.5f ? turn : turn - 0.5f;
  // A parabola over half a turn, which the next line bends towards a sine. A twelfth of a turn
  // gives 0.556 here and then 0.5, as the sine of 30 degrees should be.
  const float arc = 16 * half * (0.5f - half);
  const float sine = arc * (0.775f + 0.225f * arc);
  return turn < 0.5f ? sine : -sine;
}

// A factor for each sample that brings 1 close to nothing within the seconds; 0 seconds: never.
float FadingOver(float seconds) { return seconds > 0 ? std::exp(-6.0f / (seconds * kSampleRate)) : 1; }

// The pitch at each sample.
std::vector<float> PitchesOf(const Tone& tone, float pitch, size_t count) {
  std::vector<float> pitches(count);
  // A ratio to the tone's own pitch, so all notes of a tune glide by the same interval: 440 to 880
  // takes each up an octave.
  const float end = tone.endPitch > 0 ? tone.endPitch / std::max(tone.pitch, 1.0f) : 1;
  const size_t glideEnd = ToSamples(tone.length);
  // The factor for one sample: multiplied glideEnd times, it makes up the whole ratio. After that
  // the pitch stays, also while the note rings on.
  const float glide = std::pow(end, 1 / std::max(static_cast<float>(glideEnd), 1.0f));
  // One semitone swings the pitch by 2^(1/12) - 1, about 6% to either side.
  const float swing = std::exp2(tone.vibrato / 12) - 1;
  constexpr float kSwingsPerSample = 6.0f / kSampleRate;
  for (size_t i = 0; i < count; ++i) {
    const float turns = static_cast<float>(i) * kSwingsPerSample;
    pitches[i] = Clamp(pitch * (1 + swing * SineOfTurn(turns - std::floor(turns))), 1, kHighestPitch);
    if (i < glideEnd) pitch *= glide;
  }
  return pitches;
}

// Adds the waves of a note to its samples.
void PlayPartials(const Tone& tone, const std::vector<float>& loudness, const std::vector<float>& pitches,
                  std::vector<float>& note) {
  for (const Partial& partial : PartialsOf(tone.wave)) {
    // Both fadings multiply. A decay of 0.5 s alone leaves e^-6, about 0.25%, after half a second.
    const float fading = FadingOver(tone.decay) * std::exp(-partial.fading / kSampleRate);
    const float stepPerPitch = partial.ratio / kSampleRate;
    float phase = 0, volume = partial.volume;
    for (size_t i = 0; i < pitches.size() && volume > 1e-4f; ++i) {
      // Leaves the partial out for the rest of the note. A mallet's highest one, at 9.2 times the
      // pitch, drops out above about 1520 Hz.
      if (pitches[i] * partial.ratio > kHighestPitch) break;
      note[i] += SineOfTurn(phase) * volume * loudness[i];
      // Adding up steps keeps the wave unbroken while the pitch changes. A step is at most 14000 /
      // 44100, about a third of a turn, so taking off one turn is enough.
      phase += pitches[i] * stepPerPitch;
      if (phase >= 1) phase -= 1;
      volume *= fading;
    }
  }
}

// Lets a pitch and its surroundings pass.
class BandFilter {
 public:
  float Pass(float sample, float pitch) {
    constexpr float kDamping = 0.9f, kHighest = 7000;
    // The cap at 7000 Hz keeps the width just below 1; with much larger steps this kind of filter
    // becomes unstable.
    const float width = 2 * std::sin(kPi * std::min(pitch, kHighest) / kSampleRate);
    m_low += width * m_band;
    m_band += width * (sample - m_low - kDamping * m_band);
    return m_band;
  }

 private:
  float m_low = 0, m_band = 0;
};

void PlayNoise(const Tone& tone, const std::vector<float>& loudness, const std::vector<float>& pitches,
               std::vector<float>& note) {
  const float fading = FadingOver(tone.decay);
  BandFilter first, second;
  // A fixed seed, so that one description gives the same samples each time.
  uint32_t seed = 12345;
  float volume = 1;
  for (size_t i = 0; i < pitches.size(); ++i) {
    seed = seed * 1664525 + 1013904223;
    // The upper 24 bits fit a float exactly; divided by 2^23 they span 0 to 2, and less 1 the
    // range is -1 to 1.
    const float white = static_cast<float>(seed >> 8) / (1 << 23) - 1;
    // Two filters in a row cut off more of what lies away from the pitch than one would.
    note[i] = second.Pass(first.Pass(white, pitches[i]), pitches[i]) * volume * loudness[i];
    volume *= fading;
  }
}

std::vector<float> PlayNote(const Tone& tone, float length, float pitch) {
  const std::vector<float> loudness = LoudnessOf(tone, length);
  const std::vector<float> pitches = PitchesOf(tone, pitch, loudness.size());
  std::vector<float> note(loudness.size());
  if (tone.wave == Wave::Noise)
    PlayNoise(tone, loudness, pitches, note);
  else
    PlayPartials(tone, loudness, pitches, note);
  return note;
}

// What is longer than the sound begins anew at its start when it is seamless, and is cut off otherwise.
void Add(const std::vector<float>& note, float volume, size_t start, bool seamless,
         std::vector<float>& samples) {
  // With 10 samples, a seamless note of 4 that starts at 8 lands on 8, 9, 0 and 1. The samples
  // mustn't be empty then, or the remainder would divide by zero.
  for (size_t i = 0, place = start; i < note.size(); ++i, ++place) {
    if (place >= samples.size() && !seamless) return;
    if (place >= samples.size()) place %= samples.size();
    samples[place] += note[i] * volume;
  }
}

// Brings the loudest moment to the volume: ears go by that, not by single peaks.
void SetVolume(std::vector<float>& samples, float volume) {
  constexpr size_t kMoment = kSampleRate / 20;
  constexpr float kLoudest = 0.4f, kHighestPeak = 0.9f;
  float peak = 1e-6f;
  double power = 0, loudest = 1e-9;
  for (size_t i = 0; i < samples.size(); ++i) {
    peak = std::max(peak, std::abs(samples[i]));
    // A running sum of squares over the last 2205 samples, or 50 ms: the newest comes in, and the
    // one that left the window goes out.
    power += samples[i] * samples[i];
    if (i >= kMoment) power -= samples[i - kMoment] * samples[i - kMoment];
    loudest = std::max(loudest, power);
  }
  // Brings the root mean square of that moment to 0.4 times the volume, so 0.5 gives 0.2. The tiny
  // starting values keep silence from dividing by zero.
  const float gain = kLoudest * Clamp01(volume) / static_cast<float>(std::sqrt(loudest / kMoment));
  // The smaller gain wins: a sound with sharp peaks stays quieter rather than going beyond 0.9.
  for (float& sample : samples) sample *= std::min(gain, kHighestPeak / peak);
}

}  // namespace

float SoundLength(const SoundDescription& sound) {
  float length = 0;
  for (const Tone& tone : sound.tones) {
    // Seamless sounds ring on into their beginning, so the release adds no time. Otherwise a tone
    // of 0.2 s with a release of 0.05 s takes 0.25 s.
    const float ringing = sound.seamless ? 0 : std::max(tone.release, kShortestRelease);
    length = std::max(length, NotesOf(tone, sound.beat).second + ringing);
  }
  return Clamp(length, 0, kLongestSound);
}

std::vector<float> Synthesize(const SoundDescription& sound) {
  std::vector<float> samples(ToSamples(SoundLength(sound)));
  if (samples.empty()) return samples;
  // Twelve semitones double the pitch. Glides move along, as they are kept as ratios.
  const float shift = std::exp2(sound.transpose / 12);
  for (const Tone& tone : sound.tones) {
    // A tune has few different notes: each is made once, and then heard wherever it stands.
    std::map<std::pair<float, float>, std::vector<float>> starts;
    for (const Note& note : NotesOf(tone, sound.beat).first)
      starts[{note.length, note.pitch}].push_back(note.at);
    for (const auto& [note, places] : starts) {
      const std::vector<float> played = PlayNote(tone, note.first, note.second * shift);
      for (const float at : places) Add(played, tone.volume, ToSamples(at), sound.seamless, samples);
    }
  }
  SetVolume(samples, sound.volume);
  return samples;
}

std::vector<int16_t> Pack(std::span<const float> samples) {
  std::vector<int16_t> packed(samples.size());
  std::ranges::transform(samples, packed.begin(), [](float sample) {
    // Clamped before the division, as more than 1 wouldn't fit 16 bits; 1 becomes 32767.
    return static_cast<int16_t>(std::lround(Clamp(sample, -1, 1) / kPackedUnit));
  });
  return packed;
}

}  // namespace engine
