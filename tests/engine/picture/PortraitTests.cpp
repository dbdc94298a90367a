/*
 * Paints small models into bitmaps and judges them by single pixels. One test builds a model of
 * coloured balls as child objects and compares colour channels where they overlap; the other
 * measures how dark the outline is, column by column.
 */
#include <gtest/gtest.h>

#include "engine/picture/Portrait.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/Transform.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Portrait, ShowsWhatIsAheadAndSwitchedOn) {
  TestHost host;
  SceneObject& model = SceneObject::Create("Model");
  const auto addBall = [&](Color color, float ahead, float size) -> SceneObject& {
    SceneObject& part = SceneObject::Create("Part");
    part.GetTransform().SetParent(&model.GetTransform());
    auto& ball = part.Add<ShapeRenderer>();
    ball.shape = ShapeKind::Ball;
    ball.color = color;
    ball.offset.z = ahead;
    ball.size = Vec3::One() * size;
    return part;
  };
  EXPECT_EQ(PaintPortrait(model, 32).At(16, 16).a, 0);

  SceneObject& nose = addBall({1, 0, 0, 1}, 0.2f, 0.8f);
  addBall({0, 0, 1, 1}, 0, 1);
  const Bitmap whole = PaintPortrait(model, 32);
  // The red ball is smaller but 0.2 further ahead, so it covers the middle, while blue still shows
  // towards the rim at (16, 3).
  EXPECT_GT(whole.At(14, 18).r, whole.At(14, 18).b);
  EXPECT_GT(whole.At(16, 3).b, whole.At(16, 3).r);
  EXPECT_EQ(whole.At(1, 1).a, 0);

  nose.SetActive(false);
  const Color middle = PaintPortrait(model, 32).At(14, 18);
  EXPECT_GT(middle.b, middle.r);
}

// Along an edge that rises a little, not along the pixels.
TEST(Portrait, ItsOutlineIsAsStrongEverywhere) {
  TestHost host;
  SceneObject& model = SceneObject::Create("Model");
  auto& box = model.Add<ShapeRenderer>();
  box.color = {0, 0, 0, 1};
  box.glow = {1, 1, 1, 1};  // but for the line, all is white
  const Bitmap image = PaintPortrait(model, 64);
  float least = 1e9f, most = 0;
  for (int x = 26; x < 54; ++x) {
    float ink = 0;
    // White and transparent pixels add 0, opaque black adds 1. Stopping at row 31 of 64 keeps the
    // box's opposite edge out of the sum.
    for (int y = 0; y < 32; ++y) ink += image.At(x, y).a * (1 - image.At(x, y).r);
    least = std::min(least, ink);
    most = std::max(most, ink);
  }
  EXPECT_GT(least / most, 0.85f);
}
