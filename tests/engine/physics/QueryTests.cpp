/*
 * Checks that rays, sweeps, overlaps and bounds answer from the scene as it stands, mostly without
 * a step between a change and the question. Place builds a named collider on a layer; Look casts a
 * ray from the origin along x and Tell turns the hits into text, so one comparison covers names,
 * order and distances. Other tests cover the change count of a layer, arrays too small for all
 * hits, and which body a collider belongs to.
 */
#include <gtest/gtest.h>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

template <class T>
T& Place(const char* name, Vec3 position, int layer = 0) {
  auto& object = SceneObject::Create(name);
  object.GetTransform().SetPosition(position);
  object.SetLayer(layer);
  return object.Add<T>();
}

// Names and distances of the hits: "wall 2.5, box 4".
std::string Tell(std::span<const RayHit> hits) {
  std::string text;
  for (const RayHit& hit : hits)
    text += (text.empty() ? "" : ", ") + hit.collider->Owner().Name() + " " + ToText(hit.distance);
  return text;
}

std::string Look(int layers = Layers::kAll) {
  RayHit hits[10];
  // The direction has length 2, yet distances come out in units of the world: a ball of radius 0.5
  // at x = 3 is hit at 2.5. Only the entries that RaycastAll counts are read, as the rest of the
  // array isn't filled.
  return Tell({hits, Physics::RaycastAll({}, {2, 0, 0}, hits, 10, layers)});
}

}  // namespace

TEST(Queries, SeeTheWorldAsItIsNow) {
  TestHost host;
  auto& wall = Place<BoxCollider>("wall", {6, 0, 0}, Layers::Find("Wall"));
  auto& enemy = Place<SphereCollider>("enemy", {3, 0, 0}, Layers::Find("Player"));
  enemy.SetTrigger(true);
  // Contains the start of the ray, so it must not turn up among the hits.
  Place<BoxCollider>("around", {});
  EXPECT_EQ(Look(), "enemy 2.5, wall 5.5");
  EXPECT_EQ(Look(Layers::Mask({"Wall"})), "wall 5.5");
  EXPECT_EQ(Look(0), "");
  wall.SetSize({0, 1, 1});
  EXPECT_EQ(Look(), "enemy 2.5");

  enemy.GetTransform().SetPosition({8, 0, 0});
  wall.SetSize({2, 1, 1});
  Place<CapsuleCollider>("new", {2, 0, 0});
  // Three changes and no step: the new capsule begins at 2 - 0.5, the widened wall at 6 - 1 and
  // the moved enemy at 8 - 0.5.
  EXPECT_EQ(Look(), "new 1.5, wall 5, enemy 7.5");
  enemy.SetEnabled(false);
  wall.Owner().SetActive(false);
  EXPECT_EQ(Look(), "new 1.5");
  enemy.SetEnabled(true);
  DestroyNow(&wall.Owner());
  EXPECT_EQ(Look(), "new 1.5, enemy 7.5");
  enemy.Owner().SetLayer(Layers::Find("Wall"));
  EXPECT_EQ(Look(Layers::Mask({"Wall"})), "enemy 7.5");
  // A position that isn't a number has to drop out of the answer without spoiling it for the
  // others.
  enemy.GetTransform().SetPosition({NAN, 0, 0});
  EXPECT_EQ(Look(), "new 1.5");
  enemy.GetTransform().SetPosition({11, 0, 0});
  EXPECT_EQ(Look(), "new 1.5");  // 10.5 is too far
}

// Whoever remembers an answer has to hear of all that may change it.
TEST(Queries, CountWhatChangesOnALayer) {
  TestHost host;
  const int wallLayer = Layers::Find("Wall");
  auto& wall = Place<BoxCollider>("wall", {6, 0, 0}, wallLayer);
  auto& enemy = Place<SphereCollider>("enemy", {3, 0, 0});
  unsigned known = 0;
  const auto hasChanged = [&] {
    // Stores the new count and takes the old one out in one go, so each call asks about the time
    // since the call before.
    const unsigned before = std::exchange(known, Physics::Changes(Layers::Mask(wallLayer)));
    return before != known;
  };
  EXPECT_TRUE(hasChanged());
  // The enemy is on another layer, so its moves must not disturb whoever watches the walls.
  enemy.GetTransform().SetPosition({4, 0, 0});
  EXPECT_FALSE(hasChanged());
  wall.GetTransform().SetPosition({7, 0, 0});
  EXPECT_TRUE(hasChanged());
  wall.SetEnabled(false);
  EXPECT_TRUE(hasChanged());
  wall.SetEnabled(true);
  EXPECT_TRUE(hasChanged());
  // Leaving the layer counts as a change to it, and so does coming back.
  wall.Owner().SetLayer(0);
  EXPECT_TRUE(hasChanged());
  wall.Owner().SetLayer(wallLayer);
  EXPECT_TRUE(hasChanged());
  wall.Owner().SetLayer(0);
  DestroyNow(&wall.Owner());
  EXPECT_TRUE(hasChanged());
}

TEST(Queries, SweepsAndAreasFillTheCallersArray) {
  TestHost host;
  // Created from far to near, so that the order of creation and the order along the sweep differ.
  for (int i = 5; i >= 0; --i)
    Place<SphereCollider>(("ball " + std::to_string(i)).c_str(), {static_cast<float>(i), 0, 0});
  RayHit hits[3];
  EXPECT_EQ(Physics::SweepAll(Shape::Ball({-3, 0, 0}, 0.5f), Vec3::Right(), hits), 3u);
  // Of six balls in the way the nearest three are kept. Two radii of 0.5 take 1 off the distance
  // between centres: from -3 to 0 leaves 2.
  EXPECT_EQ(Tell(hits), "ball 0 2, ball 1 3, ball 2 4");
  const Shape plate = Shape::Box({2, -1, 0}, {0.8f, 0.01f, 1});
  ASSERT_EQ(Physics::SweepAll(plate, Vec3::Up(), hits, 0.6f), 3u);
  EXPECT_EQ(hits[0].collider->Owner().Name(), "ball 2");
  // The plate's top is at -0.99 and the ball's lowest point at -0.5. Balls 1 and 3 reach over its
  // edges at 1.2 and 2.8 and are met a little later, still within 0.6.
  EXPECT_NEAR(hits[0].distance, 0.49f, 1e-3f);
  EXPECT_EQ(Physics::SweepAll(plate, Vec3::Up(), hits, 0.4f), 0u);

  // What is overlapped at the start is hit, also without a direction.
  const RayHit hit = Physics::Sweep(Shape::Capsule({5.5f, -1, 0}, {5.5f, 1, 0}, 0.1f), {}, 1);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit.collider->Owner().Name(), "ball 5");
  EXPECT_EQ(hit.distance, 0);

  Collider* found[2];
  // Balls 1, 2 and 3 overlap, but there is room for two, and the count tells what was written and
  // not what was found.
  ASSERT_EQ(Physics::Overlaps(Shape::Ball({2, 0, 0}, 1.2f), found), 2u);
  EXPECT_EQ(found[0]->Owner().Name() + found[1]->Owner().Name(), "ball 3ball 2");  // in order of creation
  EXPECT_EQ(Physics::Overlaps(Shape::Ball({2, 0, 0}, 1.2f), {}), 0u);
}

TEST(Queries, BoundsAreRightAtOnce) {
  TestHost host;
  auto& root = SceneObject::Create("root");
  auto& object = SceneObject::Create("object", &root.GetTransform());
  auto& box = object.Add<BoxCollider>();
  auto& capsule = object.Add<CapsuleCollider>();
  auto& ball = object.Add<SphereCollider>();
  capsule.SetHeight(3);
  const auto expect = [](const Collider& collider, Vec3 center, Vec3 size) {
    EXPECT_EQ(collider.Bounds().center, center) << collider.Class().shortName;
    EXPECT_EQ(collider.Bounds().Size(), size) << collider.Class().shortName;
  };
  root.GetTransform().SetPosition({5, 0, 0});
  root.GetTransform().SetLocalScale({2, -1, 0});
  // Sizes ignore the sign of a scale. The capsule's height follows y, 3 * 1, and its width the
  // larger of x and z, 1 * 2; the ball takes the largest of the three. So a zero scale flattens
  // the box alone.
  expect(box, {5, 0, 0}, {2, 1, 0});
  expect(capsule, {5, 0, 0}, {2, 3, 2});
  expect(ball, {5, 0, 0}, {2, 2, 2});
  host.Step();
  EXPECT_TRUE(Physics::Raycast({5, 0, -9}, Vec3::Forward()));

  capsule.SetAxis(CapsuleAxis::X);
  box.SetCenter({1, 0, 0});
  root.GetTransform().SetLocalScale({1, 1, 1});
  object.GetTransform().SetLocalEulerAngles({0, 90, 0});
  // A quarter turn about y brings the local x axis to -z: the box's centre goes from 1 along x to
  // -1 along z, and the capsule's length of 3 now lies along z.
  expect(box, {5, 0, -1}, {1, 1, 1});
  expect(capsule, {5, 0, 0}, {1, 1, 3});
  // A copy has right bounds at once as well, before any step.
  expect(*Copy(object, &root.GetTransform()).Get<CapsuleCollider>(), {5, 0, 0}, {1, 1, 3});
  // What is switched off or inactive has empty bounds at the origin, not the last ones it had.
  box.SetEnabled(false);
  expect(box, {}, {});
  root.SetActive(false);
  expect(ball, {}, {});
}

TEST(Queries, ACollidersBodyIsTheNearestAbove) {
  TestHost host;
  auto& unit = SceneObject::Create("unit");
  auto& arm = SceneObject::Create("arm", &unit.GetTransform());
  auto& hand = SceneObject::Create("hand", &arm.GetTransform()).Add<BoxCollider>();
  // Without a body above it, the collider's own object stands in for the body's.
  EXPECT_EQ(&hand.BodyObject(), &hand.Owner());
  auto& body = unit.Add<RigidBody>();
  EXPECT_EQ(hand.Body(), &body);
  auto& armBody = arm.Add<RigidBody>();
  EXPECT_EQ(&hand.BodyObject(), &arm);
  // Destroy takes effect late, so a step is needed before the search upward finds the unit's body
  // again.
  Destroy(&armBody);
  host.Step();
  EXPECT_EQ(hand.Body(), &body);
  arm.GetTransform().SetParent(nullptr);
  EXPECT_EQ(hand.Body(), nullptr);
}
