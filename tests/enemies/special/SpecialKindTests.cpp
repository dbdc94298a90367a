/*
 * Checks two traits of special units: a body collider that changes with lost health but keeps its
 * downward pull, and an effect that stops while a unit is held.
 */
#include <gtest/gtest.h>

#include "enemies/special/TripleBridController.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/enemies/EnemyStage.h"

namespace game {
namespace {

TEST(SpecialKinds, TheSparrowsBodyShrinksWithEachBirdAndStaysPulledDown) {
  EnemyStage stage({"....."});
  auto& birds = dynamic_cast<TripleBridController&>(stage.Stand({0, 2}, 19));
  birds.ApplyGravity(10);
  stage.Step();
  const float pulledDown = birds.StageShape[0].Center.y - birds.BodyCollider().Center().y;
  ASSERT_GT(pulledDown, 0.1f);
  for (const size_t lost : {1u, 2u}) {
    // Losses of 35 % and 70 % lead to shapes 1 and 2, and the pull measured above must be carried
    // over to each new centre.
    birds.GetDamage(0.35f * birds.MaxHP(), nullptr);
    EXPECT_EQ(birds.BodyCollider().Height(), birds.StageShape[lost].Height);
    EXPECT_NEAR(birds.BodyCollider().Center().y, birds.StageShape[lost].Center.y - pulledDown, 1e-4f);
  }
  // Without further gravity the pull wears off within a second.
  stage.Run(1);
  EXPECT_NEAR(birds.BodyCollider().Center().y, birds.StageShape[2].Center.y, 1e-4f);
}

TEST(SpecialKinds, HorseAndCarpLeaveATrailOnlyWhileTheyWalk) {
  for (const auto& [id, effect] : {std::pair{18, 1009}, std::pair{17, 1058}}) {
    SCOPED_TRACE(id);
    EnemyStage stage({"............"});
    stage.ShowEffects();
    EnemyController& unit = stage.Spawn({0, 0}, {0, 11}, id);
    stage.Run(0.5);
    EXPECT_TRUE(unit.IsContainsManagedEffect(effect));
    Transform& hook = SceneObject::Create("Hook").GetTransform();
    hook.SetPosition(stage.PlaceOf(unit));
    // Hanging on the hook it doesn't walk, so the trail must end until it is released.
    unit.Grabbed(&hook, nullptr);
    stage.Run(0.5);
    EXPECT_FALSE(unit.IsContainsManagedEffect(effect));
    unit.Released();
    stage.Run(1);
    EXPECT_TRUE(unit.IsContainsManagedEffect(effect));
  }
}

}  // namespace
}  // namespace game
