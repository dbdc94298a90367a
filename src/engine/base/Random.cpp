/*
 * Makes random numbers by stepping one shared 64-bit state and scrambling its bits. The public
 * draws all rest on Next, which gives the replacement's value when one is set and otherwise a
 * fraction below 1. Ranges and points in circles and spheres are shaped from such fractions.
 */
#include "engine/base/Random.h"

#include <random>

namespace engine {

namespace {

// SplitMix64. Its whole state is one number, so seeding costs nothing: path finding does it at every fork.
uint64_t& GeneratorState() {
  static uint64_t state = std::random_device{}();
  return state;
}
uint64_t NextBits() {
  uint64_t bits = GeneratorState() += 0x9E3779B97F4A7C15;
  bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
  return bits ^ bits >> 31;
}
std::function<double()> g_replacement;

double Next() {
  if (g_replacement) return g_replacement();
  return static_cast<double>(NextBits() >> 11) * 0x1p-53;
}

}  // namespace

void Random::Seed(uint64_t seed) { GeneratorState() = seed; }
void Random::Replace(std::function<double()> values) { g_replacement = std::move(values); }

float Random::Value() { return static_cast<float>(Next()); }

int Random::Range(int low, int highExclusive) {
  if (highExclusive <= low) return low;
  // In 64 bits, as two ints can lie further apart than an int can hold. From 3 to 7 the span is 4,
  // and a draw of 0.5 gives 3 + 2 = 5.
  const int64_t span = int64_t{highExclusive} - low;
  return static_cast<int>(low + static_cast<int64_t>(Next() * static_cast<double>(span)));
}

float Random::Range(float low, float high) { return LerpUnclamped(low, high, Value()); }

Vec2 Random::InsideUnitCircle() {
  const float angle = Range(0.0f, 2 * kPi);
  // Without the root the points would crowd at the centre: a quarter of the area lies within half
  // the radius, and the root of 0.25 is 0.5.
  return Vec2{std::cos(angle), std::sin(angle)} * std::sqrt(Value());
}

Vec3 Random::OnUnitSphere() {
  // Bands of equal height on a sphere have equal area, so an evenly drawn height spreads the
  // points evenly.
  const float angle = Range(0.0f, 2 * kPi), height = Range(-1.0f, 1.0f);
  const float radius = std::sqrt(std::max(0.0f, 1 - height * height));
  return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

Vec3 Random::InsideUnitSphere() { return OnUnitSphere() * std::cbrt(Value()); }

}  // namespace engine
