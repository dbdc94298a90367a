#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/Synthesis.h"

namespace engine {

namespace {

// How fast volumes follow, for each sample: a jump would click.
constexpr float kFollow = 0.01f;
constexpr double kFadeOut = 5 / kFollow;  // the samples that it takes to fall silent
constexpr float kSilent = 1e-4f;

float FollowWithin(float seconds) {
  return seconds > 0 ? std::min(kFollow, 3 / (seconds * kSampleRate)) : kFollow;
}

// Leaves quiet moments as they are and bends loud ones, so that many sounds at once don't crackle.
float Soften(float sample) {
  constexpr float kBend = 0.7f;
  const float loudness = std::abs(sample);
  if (loudness <= kBend) return sample;
  return std::copysign(kBend + (1 - kBend) * std::tanh((loudness - kBend) / (1 - kBend)), sample);
}

}  // namespace

void Mixer::Update(const std::vector<PlayingSound>& sounds) {
  const std::lock_guard lock(m_mutex);
  for (Voice& voice : m_voices) voice.wanted = false;
  for (const PlayingSound& sound : sounds) {
    const auto voice = std::find_if(m_voices.begin(), m_voices.end(), [&](const Voice& known) {
      return known.sound.source == sound.source && known.sound.start == sound.start &&
             known.sound.samples == sound.samples;
    });
    if (voice == m_voices.end()) {
      m_voices.push_back({sound, 0});  // it may begin in the middle of a wave
      continue;
    }
    const double position = voice->sound.position;
    voice->sound = sound;
    voice->sound.position = position;
    voice->wanted = true;
  }
  std::erase_if(m_voices,
                [](const Voice& voice) { return !voice.wanted && (voice.ended || voice.volume < kSilent); });
}

void Mixer::Mix(std::span<float> output) {
  std::fill(output.begin(), output.end(), 0.0f);
  const std::lock_guard lock(m_mutex);
  for (Voice& voice : m_voices) Mix(voice, output);
  for (float& sample : output) sample = Soften(sample);
}

void Mixer::Mix(Voice& voice, std::span<float> output) {
  const std::vector<int16_t>& samples = *voice.sound.samples;
  const double length = static_cast<double>(samples.size());
  double& position = voice.sound.position;
  // Sounds that were made to loop have no soft end of their own.
  const double end = voice.sound.loop ? length + 1 : length - kFadeOut * voice.sound.pitch;
  const float glide = FollowWithin(voice.sound.glide);
  for (size_t i = 0; i + 1 < output.size() && !voice.ended; i += 2) {
    if (position >= length && voice.sound.loop && length > 0) position = std::fmod(position, length);
    voice.ended = position >= length;
    if (voice.ended) return;
    const auto place = static_cast<size_t>(position);
    const size_t next = place + 1 < samples.size() ? place + 1 : voice.sound.loop ? 0 : place;
    const auto part = static_cast<float>(position - static_cast<double>(place));
    const bool isEnding = !voice.wanted || position >= end;
    voice.volume += isEnding ? -voice.volume * kFollow : (voice.sound.volume - voice.volume) * glide;
    const float between = samples[place] + static_cast<float>(samples[next] - samples[place]) * part;
    const float sample = between * kPackedUnit * voice.volume;
    output[i] += sample;
    output[i + 1] += sample;
    position += voice.sound.pitch;
  }
}

}  // namespace engine
