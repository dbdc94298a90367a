/*
 * Checks how pushes are summed over steps and how colliders are pushed apart. FrameMovement needs
 * a running TestHost, as its sums age with the host's steps. The collision functions get both
 * colliders handed to them and return the push for the first, so bodies left from earlier cases
 * don't disturb later ones.
 */
#include "core/CollisionCalcalator.h"
#include "core/FrameMovement.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

// Size comes from the transform's scale: a box of scale 2 reaches 1 to either side of its centre,
// a plain one 0.5.
template <class T>
T& Place(Vec3 position, Vec3 scale = Vec3::One()) {
  auto& object = SceneObject::Create("body");
  object.GetTransform().SetPosition(position);
  object.GetTransform().SetLocalScale(scale);
  return object.Add<T>();
}

}  // namespace

TEST(FrameMovement, ASumLastsOneStepLonger) {
  TestHost host;
  host.Run(0.2);
  FrameMovement movement(true, false);
  movement.SetMovement({1, 0, 0}, MovementType::Extruding);
  movement.SetMovement({0, 0, 2}, MovementType::Extruding);
  movement.SetMovement({0, 5, 0}, MovementType::Wall);
  EXPECT_EQ(movement.GetMovement(MovementType::Extruding), Vec3(1, 0, 2));
  EXPECT_EQ(movement.GetMovementDetail(MovementType::Extruding)->size(), 2u);
  EXPECT_FALSE(movement.GetMovementDetail(MovementType::Wall));
  host.Step();
  EXPECT_EQ(movement.GetTotalMovement(), Vec3(1, 5, 2));
  // The first push of its type in a new step replaces the old sum instead of adding to it. The
  // wall's 5 isn't renewed and is gone a step later.
  movement.SetMovement({3, 0, 0}, MovementType::Extruding);
  EXPECT_EQ(movement.GetMovement(MovementType::Extruding), Vec3(3, 0, 0));
  host.Step();
  EXPECT_EQ(movement.GetTotalMovement(), Vec3(3, 0, 0));
}

TEST(CollisionCalcalator, PushesOutOfABoxAtOnce) {
  TestHost host;
  auto& wall = Place<BoxCollider>({}, {2, 2, 2});
  // At x -1.2 the body's right side is at -0.7 and the wall's left side at -1, so a push of 0.3
  // parts them. At the corner the overlaps are 0.2 along x and 0.5 along z, and x is taken.
  const struct {
    Vec3 body, push;
  } cases[] = {
      {{-1.2f, 0, 0}, {-0.3f, 0, 0}},  // its right side lies in the wall
      {{1.2f, 0, 0}, {0.3f, 0, 0}},
      {{0, 0, -1.2f}, {0, 0, -0.3f}},
      {{0, 0, 1.2f}, {0, 0, 0.3f}},
      {{-1.3f, 0, -1}, {-0.2f, 0, 0}},  // one corner: the smaller overlap counts
      {{1, 0, 1.3f}, {0, 0, 0.2f}},
      {{0.1f, 0, 0.2f}, {0, 0, 1}},  // wholly inside
      {{-1.6f, 0, 0}, {}},           // outside
  };
  for (const auto& [position, push] : cases) {
    const auto& body = Place<BoxCollider>(position);
    const Vec3 result = CollisionCalcalator::CollideWithWall(&body, &wall, true);
    EXPECT_LT(Distance(result, push), 1e-5f)
        << position.x << " " << position.z << ": " << result.x << " " << result.z;
  }
  EXPECT_EQ(CollisionCalcalator::CollideWithWall(nullptr, &wall, true), Vec3());
}

TEST(CollisionCalcalator, PushesCapsulesApartByAndBy) {
  TestHost host;
  const auto& body = Place<CapsuleCollider>({0.6f, 0, 0});
  const auto& other = Place<CapsuleCollider>({});
  const auto& above = Place<CapsuleCollider>({0, 0.4f, 0});
  const auto push = [&](const CapsuleCollider& from) {
    return CollisionCalcalator::CollideWithCapsule(&body, &from, 0.4f);
  };
  // That is 0.024 for one step of 0.02, so capsules part over several steps.
  EXPECT_LT(Distance(push(other), {0.4f * 3 * 0.02f, 0, 0}), 1e-6f);
  // This one is just as near sideways, but 0.4 higher.
  EXPECT_EQ(push(above), Vec3());
  EXPECT_EQ(push(body), Vec3());  // at the same place there is no way apart
  const auto& round = Place<SphereCollider>({});
  EXPECT_GT(CollisionCalcalator::CollideWithWall(&body, &round, true).x, 0);
}
