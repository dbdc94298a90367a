/*
 * Checks vectors, rotations, curves, splines, random numbers and noise against values that can be
 * worked out by hand. Where game code relies on exact results, as with quarter turns, the tests
 * compare exactly; elsewhere they allow a small error. The random source is shared by the whole
 * program, so the test that replaces it puts it back.
 */
#include "engine/base/Math.h"

#include <gtest/gtest.h>

#include "engine/base/Curve.h"
#include "engine/base/Random.h"
#include "engine/base/Spline.h"

using namespace engine;

TEST(Math, QuarterTurnsReadBackExactly) {
  for (const float yaw : {0.0f, 90.0f, 180.0f, 270.0f}) {
    const Quat turn = Quat::Euler(0, yaw, 0);
    EXPECT_EQ(turn.EulerAngles().y, yaw);
    // Turning on and back again must not leave a rounding error in the angle.
    EXPECT_EQ((turn * Quat::Euler(0, 90, 0) * Quat::Euler(0, -90, 0)).EulerAngles().y, yaw);
    EXPECT_EQ(Quat::LookRotation(turn * Vec3::Forward()).EulerAngles().y, yaw);
  }
  EXPECT_EQ(Quat::Euler(0, 90, 0) * Vec3::Forward(), Vec3::Right());  // left-handed
}

TEST(Math, ZeroVectorsHaveNoDirection) {
  EXPECT_EQ(Vec3().Normalized(), Vec3());
  EXPECT_EQ(Vec2().Normalized(), Vec2());
  EXPECT_EQ(Quat::LookRotation({}), Quat());
  EXPECT_EQ(Quat::FromTo({}, Vec3::Up()), Quat());
  EXPECT_EQ(Angle(Vec3(), Vec3::Up()), 0);
  // Vectors compare with a tolerance: a difference of 0.000009 counts as equal, 0.00002 doesn't.
  EXPECT_TRUE(Vec3(1, 0, 0) == Vec3(1.000009f, 0, 0));
  EXPECT_FALSE(Vec3(1, 0, 0) == Vec3(1.00002f, 0, 0));
}

TEST(Math, CurvesKeepTheirEndsAndFollowTheirSlopes) {
  // At 1.5 the line is a quarter of the way from 10 to 20, hence 12.5, and outside its keys it
  // keeps the end values. The ease follows 3t² - 2t³, which at 0.25 is 0.1875 - 0.03125 = 0.15625.
  const Curve line = Curve::Linear(1, 10, 3, 20), ease = Curve::EaseInOut(0, 0, 1, 1);
  EXPECT_FLOAT_EQ(line.Evaluate(0), 10);
  EXPECT_FLOAT_EQ(line.Evaluate(1.5f), 12.5f);
  EXPECT_FLOAT_EQ(line.Evaluate(9), 20);
  EXPECT_FLOAT_EQ(ease.Evaluate(0.25f), 0.15625f);
  EXPECT_EQ(Curve().Evaluate(1), 0);
  // An infinite slope out of a key holds its value until the next key is reached.
  const Curve step{{{0, 1, {}, INFINITY}, {1, 5}}};
  EXPECT_EQ(step.Evaluate(0.99f), 1);
  EXPECT_EQ(step.Evaluate(1), 5);
}

TEST(Math, SplinesRunThroughTheirPoints) {
  // Each point has a position and two handles relative to it. Position 0.25 is the middle of the
  // first of two segments, where both handles of height 1 weigh 3/8 and give y = 0.75.
  const Spline spline{{{{0, 0, 0}, {}, {0, 1, 0}}, {{4, 0, 0}, {0, 1, 0}, {}}, {{4, 0, 8}}}};
  EXPECT_EQ(spline.Point(0.5f), Vec3(4, 0, 0));
  EXPECT_EQ(spline.Point(0.25f), Vec3(2, 0.75f, 0));
  EXPECT_EQ(spline.Tangent(0), Vec3::Up());
  EXPECT_EQ(spline.Tangent(1), Vec3::Forward());
  // Closed into a loop, the straight sides are 3, 4 and 5 long.
  EXPECT_NEAR((Spline{{{{0, 0, 0}}, {{0, 0, 3}}, {{4, 0, 3}}}, true}.Length()), 12, 0.001f);
  EXPECT_EQ(Spline().Point(0.5f), Vec3());
}

TEST(Math, RandomNumbersFollowTheirSeedOrATest) {
  const auto draw = [] {
    return std::array{Random::Range(0, 1000), Random::Range(-5, 5), Random::Range(3, 3)};
  };
  Random::Seed(5);
  const auto first = draw();
  Random::Seed(5);
  EXPECT_EQ(draw(), first);
  // The upper end of a range is excluded, so a draw just below 1 gives 999 and 4, and an empty
  // range gives its start. As a float this number would round to 1.
  Random::Replace([] { return 0.9999999999; });
  EXPECT_EQ(draw(), (std::array{999, 4, 3}));
  EXPECT_LE(Random::InsideUnitSphere().Length(), 1.0001f);
  Random::Replace(nullptr);
}

TEST(Math, VectorsTurnAlongAnArc) {
  const float half = std::sqrt(0.5f);
  // Lengths are blended along with directions: halfway between 1 and 3 is 2. RotateTowards keeps
  // the length of 2 unless its last argument allows a change, here by 1 up to 3.
  const std::pair<Vec3, Vec3> cases[] = {
      {Slerp(Vec3{1, 0, 0}, Vec3{0, 0, 3}, 0.5f), Vec3{half, 0, half} * 2},
      {Slerp(Vec3{0, 0, 1}, Vec3{0, 0, -1}, 0.5f), {1, 0, 0}},  // stays flat
      {Slerp(Vec3{0, 1, 0}, Vec3{0, -1, 0}, 1), {0, -1, 0}},
      {Slerp(Vec3{}, Vec3{2, 0, 0}, 0.5f), {1, 0, 0}},
      {RotateTowards(Vec3{2, 0, 0}, Vec3{0, 0, 5}, 45), Vec3{half, 0, half} * 2},
      {RotateTowards(Vec3{2, 0, 0}, Vec3{0, 0, 5}, 170, 1), {0, 0, 3}},
  };
  for (const auto& [found, expected] : cases)
    EXPECT_LT(Distance(found, expected), 1e-4f) << expected.x << " " << expected.y << " " << expected.z;
}

TEST(Math, NoiseIsSmoothAndVaries) {
  float low = 1, high = 0, last = PerlinNoise(-20, 0.3f);
  for (float x = -20; x < 20; x += 0.01f) {
    const float here = PerlinNoise(x, 0.3f);
    // Neighbouring samples are 0.01 apart and may differ by 0.02 at most, also across zero and the
    // whole numbers, where a jump would be likeliest.
    EXPECT_NEAR(here, std::exchange(last, here), 0.02f) << x;
    low = std::min(low, here);
    high = std::max(high, here);
  }
  EXPECT_TRUE(low >= 0 && low < 0.35f && high > 0.65f && high <= 1) << low << " " << high;
}
