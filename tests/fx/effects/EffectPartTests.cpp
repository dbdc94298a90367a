/*
 * Tries small self-contained effect components one at a time, each in a fresh host whose clock the
 * test moves by hand. A component is added to a bare object, triggered by a call or by passing
 * time, and judged by what it did to its object, its children or others.
 */
#include "engine/interface/UIRect.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"
#include "fx/effects/AutoDestroy.h"
#include "fx/effects/AutoDirection.h"
#include "fx/effects/CastTip.h"
#include "fx/effects/Explosion.h"
#include "fx/effects/UILightFlow.h"

using namespace game;

TEST(AutoDestroy, WaitsInTheGamesTime) {
  TestHost host;
  auto& crumb = SceneObject::Create("Crumb").Add<AutoDestroy>();
  const Ref<AutoDestroy> ref = &crumb;
  crumb.DestroyTime = 0.5f;
  Time::SetScale(0);
  host.Step(0);
  host.Run(1);
  EXPECT_TRUE(ref);
  Time::SetScale(1);
  host.Step(0);
  // The second at scale 0 counted for nothing, so the whole 0.5 is still to be waited for here.
  host.Run(0.6);
  EXPECT_FALSE(ref);
}

TEST(AutoDirection, LooksWhereItGoes) {
  TestHost host;
  Transform& arrow = SceneObject::Create("Arrow").Add<AutoDirection>().GetTransform();
  host.Step();
  arrow.SetPosition({3, 0, 0});
  host.Step();
  // A step without movement must not turn the arrow back.
  host.Step();
  EXPECT_EQ(arrow.Forward(), Vec3::Right());
}

TEST(CastTip, ChangesItsLook) {
  TestHost host;
  SceneObject& root = SceneObject::Create("Tip");
  // The renderers are not handed to the tip, which has to find them below its own object.
  auto& tube = SceneObject::Create("Tube", &root.GetTransform()).Add<ShapeRenderer>();
  auto& cast = SceneObject::Create("Cast", &tube.GetTransform()).Add<ShapeRenderer>();
  auto& tip = root.Add<CastTip>();
  tip.TubeColor_Active = {0, 1, 0, 1};
  tip.CastColor_Inactive = {1, 0, 0, 1};
  tip.SetActiveState(true);
  EXPECT_EQ(tube.SharedMaterial()->GetColor("_Color"), tip.TubeColor_Active);
  tip.SetActiveState(false);
  EXPECT_EQ(cast.SharedMaterial()->GetColor("_Color"), tip.CastColor_Inactive);
}

TEST(Explosion, ThrowsPiecesApart) {
  TestHost host;
  auto& explosion = SceneObject::Create("Barrel").Add<Explosion>();
  // Equal bounds take the chance out of the throw, so the result can be repeated.
  explosion.ExploreRadiusMin = explosion.ExploreRadiusMax = 5;
  explosion.ExplorePowerMin = explosion.ExplorePowerMax = 3;
  SceneObject& piece = SceneObject::Create("Lid");
  piece.GetTransform().SetPosition({1, 0, 0});
  auto& body = piece.Add<RigidBody>();
  body.SetKinematic(true);
  // Explore has to switch the collider on itself.
  piece.Add<BoxCollider>().SetEnabled(false);
  // A piece without a RigidBody must not stop the explosion.
  SceneObject& ghost = SceneObject::Create("without a body");
  explosion.Explore({&piece, &ghost});
  EXPECT_TRUE(piece.Get<BoxCollider>()->IsEnabled());
  EXPECT_GT(body.Velocity().x, 1);
}

TEST(UILightFlow, SendsALightForEachCall) {
  TestHost host;
  auto& flow = SceneObject::Create<UIRect>("Button").Add<UILightFlow>();
  flow.StartFlow();
  host.Run(0.5);
  flow.StartFlow();
  EXPECT_EQ(flow.GetTransform().ChildCount(), 2u);
  // The first light is now 1.2 seconds old and gone, the second 0.7 and still there.
  host.Run(0.7);
  EXPECT_EQ(flow.GetTransform().ChildCount(), 1u);
  host.Run(0.5);
  EXPECT_EQ(flow.GetTransform().ChildCount(), 0u);
}
