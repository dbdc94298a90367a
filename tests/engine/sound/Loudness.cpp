/*
 * Measures loudness in steps of a tenth of a second. Each ear's samples pass through two filters
 * in a row, their mean squares are added up per step, and four neighbouring steps make one moment,
 * which is then turned into decibels. The other functions reduce such moments to one number.
 */
#include "tests/engine/sound/Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/sound/Synthesis.h"

namespace engine {

namespace {

// The ear's own filter: the head lifts high tones, and low ones are hardly heard.
class Filter {
 public:
  Filter(const std::array<double, 3>& feed, const std::array<double, 2>& back) : m_feed(feed), m_back(back) {}
  // The two fields carry what earlier samples leave for later ones. m_first must be renewed first,
  // as it needs the old m_second. Samples have to come in order, and another ear needs a filter of
  // its own.
  double Pass(double sample) {
    const double result = m_feed[0] * sample + m_first;
    m_first = m_feed[1] * sample - m_back[0] * result + m_second;
    m_second = m_feed[2] * sample - m_back[1] * result;
    return result;
  }

 private:
  std::array<double, 3> m_feed;
  std::array<double, 2> m_back;
  double m_first = 0, m_second = 0;
};

// Made for the sample rate after the analogue originals of the standard's coefficients.
Filter HeadFilter() {
  const double k = std::tan(M_PI * 1681.974450955533 / kSampleRate), q = 0.7071752369554196;
  const double high = std::pow(10, 3.999843853973347 / 20), middle = std::pow(high, 0.4996667741545416);
  // Dividing by this makes the first feedback coefficient 1, which is why m_back holds just the
  // other two.
  const double all = 1 + k / q + k * k;
  return {{(high + middle * k / q + k * k) / all, 2 * (k * k - high) / all,
           (high - middle * k / q + k * k) / all},
          {2 * (k * k - 1) / all, (1 - k / q + k * k) / all}};
}
Filter BassFilter() {
  const double k = std::tan(M_PI * 38.13547087602444 / kSampleRate), q = 0.5003270373238773;
  const double all = 1 + k / q + k * k;
  // The feed adds up to 0, so a constant offset fades to nothing.
  return {{1, -2, 1}, {2 * (k * k - 1) / all, (1 - k / q + k * k) / all}};
}

}  // namespace

std::vector<float> Loudness(std::span<const float> samples) {
  constexpr size_t kStep = kSampleRate / 10, kSteps = 4;
  // Half of the samples belong to each ear. A last step that isn't full is dropped.
  std::vector<double> powers(samples.size() / 2 / kStep);
  for (const size_t ear : {0, 1}) {
    Filter head = HeadFilter(), bass = BassFilter();
    for (size_t i = 0; i < powers.size() * kStep; ++i) {
      const double heard = bass.Pass(head.Pass(samples[2 * i + ear]));
      powers[i / kStep] += heard * heard / kStep;
    }
  }
  std::vector<float> moments;
  // Written as a sum, since the size is unsigned and may be below 4; then there are no moments.
  // Ten steps give 7.
  for (size_t i = 0; i + kSteps <= powers.size(); ++i) {
    const double power = (powers[i] + powers[i + 1] + powers[i + 2] + powers[i + 3]) / kSteps;
    // The tiny addend keeps the logarithm finite: no power at all gives about -120.7, which is
    // raised to kSilence.
    moments.push_back(std::max(kSilence, static_cast<float>(-0.691 + 10 * std::log10(power + 1e-12))));
  }
  return moments;
}

float LoudestMoment(std::span<const int16_t> clip) {
  // The half second of silence at the end is five steps, so even an empty clip has two moments and
  // the maximum is never taken of nothing.
  std::vector<float> both(2 * (clip.size() + kSampleRate / 2));
  for (size_t i = 0; i < clip.size(); ++i) both[2 * i] = both[2 * i + 1] = clip[i] * kPackedUnit;
  return std::ranges::max(Loudness(both));
}

float Median(std::vector<float> moments) {
  std::erase_if(moments, [](float loudness) { return loudness <= kSilence; });
  if (moments.empty()) return kSilence;
  // Of an even number the upper middle is taken: of four moments the third in order.
  const auto middle = moments.begin() + static_cast<std::ptrdiff_t>(moments.size() / 2);
  std::ranges::nth_element(moments, middle);
  return *middle;
}

}  // namespace engine
