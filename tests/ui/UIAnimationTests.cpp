/*
 * Plays the UI animations on one widget and checks the exact values they end on. They share one
 * Transform, so each begins where the last one left it, and their order matters. The time scale is
 * 0 throughout, so an animation that counted scaled time would never arrive.
 */
#include "engine/interface/Layout.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"
#include "ui/UIAnimation.h"

using namespace game;

TEST(UIAnimation, MovesInRealTimeAndEndsExactly) {
  TestHost host;
  Time::SetScale(0);
  host.Step();
  auto& card = SceneObject::Create<UIRect>("Card").Add<WidgetGroup>();
  Transform& place = card.GetTransform();
  const Vec3 scale(0.7f, 1.1f, 1);

  card.StartRoutine(UIAnimation::Bounce(&place, scale));
  // StartRoutine runs the routine up to its first wait, so the scale has grown before any frame.
  EXPECT_GT(place.LocalScale().x, scale.x * 1.2f);
  EXPECT_LT(place.LocalScale().x, scale.x * 1.3f);
  host.Run(0.2);
  EXPECT_EQ(place.LocalScale().x, scale.x);

  card.StartRoutine(UIAnimation::Scale(false, scale, &place));
  host.Run(0.04);
  EXPECT_LT(place.LocalScale().x, scale.x);
  host.Run(0.1);
  EXPECT_EQ(place.LocalScale().x, 0);
  card.StartRoutine(UIAnimation::Scale(true, scale, &place));
  host.Run(0.2);
  EXPECT_EQ(place.LocalScale().x, scale.x);

  bool arrived = false;
  const auto arrive = [&] { arrived = true; };
  card.StartRoutine(UIAnimation::FlyTo_Velocity(&place, {10, 0, 0}, 100, arrive));
  EXPECT_FALSE(arrived);
  // 10 units at a speed of 100 take 0.1 seconds.
  host.Run(0.14);
  EXPECT_TRUE(arrived);
  EXPECT_EQ(place.Position(), Vec3(10, 0, 0));
  arrived = false;
  card.StartRoutine(UIAnimation::FlyTo_Velocity(&place, {10, 0, 0}, 100, arrive));
  // With no distance left, the callback comes before StartRoutine returns.
  EXPECT_TRUE(arrived);

  card.StartRoutine(UIAnimation::FloatOut(&place, &card, {0, 1, 0}, 0.1f, 50));
  host.Run(0.14);
  EXPECT_EQ(place.Position(), Vec3(10, 50, 0));
  EXPECT_EQ(card.Alpha(), 0);

  // Both tweens run at once on one scale, so neither may write back the other's axis.
  UIAnimation::TweenMoveLocalScaleX(place, 2, 0.1f);
  UIAnimation::TweenMoveLocalScaleY(place, 3, 0.1f, "Bounce");
  auto& layout = card.Owner().Add<LayoutElement>();
  UIAnimation::TweenMovePreferredHeight(layout, 90, 0.1f);
  host.Run(0.2);
  EXPECT_EQ(place.LocalScale(), Vec3(2, 3, 1));
  EXPECT_EQ(layout.PreferredHeight(), 90);
}
