/*
 * Checks how falling, thrown and guided objects move, by running a small simulated map for a set
 * time and then reading place, speed and events. The physics cases drop bodies onto ground, water
 * or nothing, while the spline case moves an object along a curve without a body.
 */
#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/BezierSpline.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "fx/drives/BezierLinePhysicsDrive.h"
#include "levelmap/PhysicsDrive.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

struct DriveStage : MapStage {
  // The row's cells are one unit wide: ground at x 0 to 1, water at 1 to 2, nothing at 2 to 3. So
  // the x of a place picks what lies below it.
  DriveStage() : MapStage({".~ "}) { CfgManager::Instance().Store<EffectInfoTable>({}); }
  // A body of radius 0.25 with its foot at the place.
  template <class Drive = PhysicsDrive>
  Drive& Put(Vec3 place) {
    SceneObject& ball = SceneObject::Create("Ball");
    ball.GetTransform().SetPosition(place + Vec3(0, 0.25f, 0));
    ball.Add<RigidBody>().SetKinematic(true);
    auto& body = ball.Add<CapsuleCollider>();
    body.SetRadius(0.25f);
    body.SetHeight(0.5f);
    return ball.Add<Drive>();
  }
};

}  // namespace

TEST(PhysicsDrive, BouncesAndComesToRest) {
  DriveStage stage;
  auto& ball = stage.Put({0.5f, 1, -0.5f});
  int bounces = 0;
  ball.OnGroundRebound.Add([&] { ++bounces; });
  ball.SetVelocity({0.2f, 0, 0});
  // A fall of 1 under a gravity of 10 takes sqrt(2 / 10), about 0.45 seconds, so the first bounce
  // lies well within this run.
  stage.Run(0.8);
  EXPECT_EQ(bounces, 1);
  stage.Run(4);
  EXPECT_GE(bounces, 3);
  EXPECT_TRUE(ball.IsTriggerGround());
  EXPECT_EQ(ball.Velocity(), Vec3());
  EXPECT_NEAR(ball.GetTransform().Position().y, 0.25f, 0.01f);
}

TEST(PhysicsDrive, FallsIntoWaterAndOffTheMap) {
  DriveStage stage;
  const Ref<PhysicsDrive> wet = &stage.Put({1.5f, 0.1f, -0.5f});
  int falls = 0;
  wet->OnFallDown.Add([&] { ++falls; });
  auto& raft = stage.Put({1.5f, 0.1f, -0.5f});
  raft.IsTriggerWater = false;
  auto& pooled = stage.Put({2.5f, 0.1f, -0.5f});
  // Lets the drive outlive its fall: pooled can still be read at the end, while lost, which goes
  // without this call, is destroyed.
  pooled.ResetDrive();
  pooled.OnFallDown.Add([&] { ++falls; });
  const Ref<PhysicsDrive> lost = &stage.Put({2.5f, 0.1f, -0.5f});
  stage.Run(0.4);
  EXPECT_FALSE(wet);
  EXPECT_EQ(falls, 1);
  EXPECT_TRUE(raft.IsTriggerGround());
  EXPECT_FALSE(lost->IsEnabled());
  stage.Run(1.2);
  EXPECT_FALSE(lost);
  EXPECT_EQ(falls, 2);
  EXPECT_FLOAT_EQ(pooled.GetTransform().Position().y, -10);
}

TEST(PhysicsDrive, ReboundsFromWalls) {
  DriveStage stage;
  SceneObject& wall = SceneObject::Create("Wall");
  wall.SetLayer(Layers::Find("Wall"));
  wall.GetTransform().SetPosition({0.8f, 0.5f, -0.5f});
  wall.Add<BoxCollider>().SetSize({0.2f, 2, 4});
  // The wall's near face is at 0.7 and the ball's edge at 0.55, so at speed 2 they meet after
  // 0.075 seconds. The ball comes back at half its speed.
  auto& ball = stage.Put({0.3f, 0, -0.5f});
  ball.FrictionFactor = 0;
  ball.SetVelocity({2, 0, 0});
  int rebounds = 0;
  ball.OnWallRebound.Add([&] { ++rebounds; });
  stage.Run(0.2);
  EXPECT_EQ(rebounds, 1);
  EXPECT_NEAR(ball.Velocity().x, -1, 0.01f);
}

TEST(FakePhysicsDrive, FliesUnderHalfTheGravity) {
  DriveStage stage;
  auto& ghost = stage.Put<FakePhysicsDrive>({0.5f, 0, -0.5f});
  stage.Run(1);
  EXPECT_NEAR(ghost.Velocity().y, -5, 0.11f);
  // Half the gravity for a second makes a fall of 2.5, from 0.25 to about -2.25, straight through
  // the ground cell.
  EXPECT_LT(ghost.GetTransform().Position().y, -2);
}

TEST(BezierLinePhysicsDrive, CarriesAlongTheStretchedSpline) {
  DriveStage stage;
  auto& spline = SceneObject::Create("Path").Add<BezierSpline>();
  // An arch from 0 to 4 along z.
  spline.line.points = {{{0, 0, 0}, {}, {0, 2, 1}}, {{0, 0, 4}, {0, 2, -1}, {}}};
  auto& arrow = SceneObject::Create("Arrow").Add<BezierLinePhysicsDrive>();
  int arrivals = 0;
  arrow.OnCompleted.Add([&] { ++arrivals; });
  // Stretching the span from 4 to 8 doubles the height too: the middle of the arch, (3 * 2 + 3 *
  // 2) / 8 = 1.5, rises to 3.
  arrow.InitByDuration(spline, {8, 0, 0}, 1);
  stage.Run(0.5);
  Vec3 place = arrow.GetTransform().Position();
  EXPECT_NEAR(place.x, 4, 0.1f);
  EXPECT_NEAR(place.y, 3, 0.1f);  // twice the arch
  EXPECT_GT(arrow.GetTransform().Forward().x, 0.95f);
  stage.Run(0.6);
  EXPECT_EQ(arrivals, 1);
  EXPECT_NEAR(arrow.GetTransform().Position().x, 8, 0.3f);
  EXPECT_FALSE(arrow.Enable);

  arrow.InitBySpeed(spline, {0, 0, 0}, 20);
  stage.Run(0.2);
  EXPECT_LT(arrow.GetTransform().Position().x, 6);
  // Clear leaves the arrow where it is and doesn't count as an arrival.
  arrow.Clear();
  place = arrow.GetTransform().Position();
  stage.Run(1);
  EXPECT_EQ(arrow.GetTransform().Position(), place);
  EXPECT_EQ(arrivals, 1);

  // There is no way without time.
  for (const float duration : {0.0f, -1.0f}) {
    arrow.InitByDuration(spline, {0, 0, 0}, duration);
    stage.Run(0.1);
    EXPECT_EQ(arrow.GetTransform().Position(), place);
  }
  // Both durations count as an arrival although nothing moved: 1 + 2 = 3.
  EXPECT_EQ(arrivals, 3);
}
