/*
 * Checks how rigid bodies fall, rest, ride on a platform, answer to explosions and move between
 * physics steps. Drop builds a tilted piece with a collider, a listener and a body; a test then
 * advances its TestHost and compares positions and speeds with values that can be worked out by
 * hand. Each test makes its host before the first object.
 */
#include <gtest/gtest.h>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

// Keeps the last message only, so it tells whether the piece touches something as long as it has a
// single partner.
class Landing : public Component {
 public:
  void OnContactEnter(Collider&, Collider&) override { touches = true; }
  void OnContactExit(Collider&, Collider&) override { touches = false; }
  bool touches = false;
};

template <class T>
RigidBody& Drop(Vec3 position) {
  auto& object = SceneObject::Create("piece");
  object.GetTransform().SetPosition(position);
  object.GetTransform().SetEulerAngles({20, 30, 0});
  object.Add<T>();
  object.Add<Landing>();
  return object.Add<RigidBody>();
}

float HeightOf(const RigidBody& body) { return body.GetTransform().Position().y; }

}  // namespace

TEST(Bodies, FallAndComeToRestOnWhatIsSolid) {
  TestHost host;
  auto& floor = SceneObject::Create("floor").Add<BoxCollider>();
  floor.SetSize({20, 1, 20});
  RigidBody* pieces[] = {&Drop<BoxCollider>({0, 3, 0}), &Drop<SphereCollider>({3, 3, 0}),
                         &Drop<CapsuleCollider>({-3, 3, 0})};
  RigidBody& ghost = Drop<BoxCollider>({6, 3, 0});
  ghost.GetComponent<Collider>()->SetTrigger(true);
  RigidBody& cloud = Drop<BoxCollider>({-6, 3, 0});
  cloud.SetUseGravity(false);
  host.Run(3);
  for (const RigidBody* piece : pieces) {
    // The floor's top is at 0.5 and a piece at rest has its centre 0.5 above it. The tilted box
    // gets down to 1 only by tipping onto a face.
    EXPECT_NEAR(HeightOf(*piece), 1, 0.02f);
    EXPECT_LT(piece->Velocity().Length(), 0.02f);
    EXPECT_TRUE(piece->GetComponent<Landing>()->touches);
  }
  EXPECT_LT(HeightOf(ghost), -10);
  EXPECT_FLOAT_EQ(HeightOf(cloud), 3);

  // One that shrinks goes on lying there.
  for (float scale = 1; scale > 0.5f; scale -= 0.01f) {
    pieces[1]->GetTransform().SetLocalScale(Vec3::One() * scale);
    host.Step();
  }
  host.Run(0.5);
  // At half scale the ball's radius is 0.25, so its centre sinks to 0.5 + 0.25.
  EXPECT_NEAR(HeightOf(*pieces[1]), 0.75f, 0.03f);

  // A platform carries them up, and without it they fall on.
  for (int i = 0; i < 50; ++i) {
    floor.GetTransform().Translate({0, 0.02f, 0});
    host.Step();
  }
  // 50 steps of 0.02 lift the floor by 1, and the resting height with it from 1 to 2.
  EXPECT_NEAR(HeightOf(*pieces[0]), 2, 0.05f);
  floor.SetEnabled(false);
  host.Run(0.5);
  EXPECT_LT(HeightOf(*pieces[0]), 1.5f);
}

TEST(Bodies, AreThrownByExplosions) {
  TestHost host;
  RigidBody& near = Drop<BoxCollider>({1, 0, 0});
  RigidBody& far = Drop<BoxCollider>({0, 0, 3});
  near.SetMass(2);
  near.SetKinematic(true);
  near.AddExplosion(8, {}, 2);
  EXPECT_EQ(near.Velocity(), Vec3());
  near.SetKinematic(false);
  near.AddExplosion(8, {}, 2);
  far.AddExplosion(8, {}, 2);
  // At half the radius half the strength is left: 8 * (1 - 1/2) / mass 2 = 2. The far box is 3
  // away, beyond the radius of 2.
  EXPECT_EQ(near.Velocity(), Vec3(2, 0, 0));
  EXPECT_EQ(far.Velocity(), Vec3());
  host.Run(0.5);
  EXPECT_NEAR(near.GetTransform().Position().x, 2, 0.01f);
  near.SetKinematic(true);
  const Vec3 held = near.GetTransform().Position();
  host.Run(0.5);
  EXPECT_EQ(near.GetTransform().Position(), held);
}

TEST(Bodies, MoveSmoothlyBetweenSteps) {
  TestHost host;
  RigidBody& body = Drop<BoxCollider>({});
  body.SetUseGravity(false);
  body.SetSmooth(true);
  body.SetVelocity({10, 0, 0});
  host.Step(0.02);
  float last = body.GetTransform().Position().x;
  for (int i = 0; i < 20; ++i) {
    host.Step(0.005);
    const float now = body.GetTransform().Position().x;
    // 10 units a second for 0.005 seconds make 0.05, in every frame and not in a jump now and
    // then.
    EXPECT_NEAR(now - last, 0.05f, 0.001f);
    last = now;
  }
  body.GetTransform().SetPosition({50, 0, 0});
  host.Step(0.02);
  // A set position is a jump: blending from the old place would show the body short of 50.
  EXPECT_GE(body.GetTransform().Position().x, 50);
}
