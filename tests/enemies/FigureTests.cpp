/*
 * Poses a walker at chosen phases of its Move clip and compares how steeply its two legs point.
 * The difference must change sign after half a cycle and vanish at a quarter, so that neither leg
 * drags.
 */
#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Figure, WalksOnBothLegs) {
  TestHost host;
  const auto thief = Assets::Load<ObjectTemplate>("Story/Walker");
  ASSERT_TRUE(thief);
  SceneObject& figure = thief->Copy();
  auto* animator = figure.GetInChildren<Animator>();
  const auto feet = [&](float phase) {
    animator->Play("Move", 0, phase);
    // Advancing by 0 applies the pose without moving the phase on.
    animator->Advance(0);
    Transform& transform = figure.GetTransform();
    return transform.FindDeep("LeftLeg")->Forward().y - transform.FindDeep("RightLeg")->Forward().y;
  };
  EXPECT_GT(feet(0), 1);
  EXPECT_LT(feet(0.5f), -1);
  EXPECT_NEAR(feet(0.25f), 0, 0.01);
}
