// How loud sounds seem to people, after ITU-R BS.1770: in LUFS, where 0 is about as loud as can be and 1 more
// is just heard.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

constexpr float kSilence = -70;

// Of each 0.4 s, a tenth of a second apart. Samples are left and right by turns.
std::vector<float> Loudness(std::span<const float> samples);
// The loudest such moment of a clip, heard in both ears.
float LoudestMoment(std::span<const int16_t> clip);
// Of the moments that are no silence.
float Median(std::vector<float> moments);

}  // namespace engine
