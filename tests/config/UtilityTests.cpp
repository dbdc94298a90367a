/*
 * Checks helpers that shorten numbers and merge JSON, then components that forward input, announce
 * their destruction, feed a clock to a renderer or bend a path into place. The component tests
 * work on real scene objects under a TestHost. Where a result depends on a destruction or on a
 * frame's work, the host is stepped or run before the test looks at it.
 */
#include <gtest/gtest.h>

#include "config/JsonUtil.h"
#include "config/StringUtils.h"
#include "core/components/BezierSplineTransform.h"
#include "core/components/ClickableProxy.h"
#include "core/components/DestroyDelegator.h"
#include "core/components/DragableProxy.h"
#include "core/components/ShaderUnscaleTime.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

TEST(StringUtils, ShortensNumbers) {
  TestHost host;
  // The unit is chosen before rounding: 999950 is 999.95K, which rounds to 1000K and does not move
  // on to 1M. Negative numbers and those too large for the units are written in full.
  const std::tuple<int64_t, int, const char*> cases[] = {
      {999, 1, "999"},      {1500, 1, "1.5K"},   {2000000, 0, "2M"},
      {999950, 1, "1000K"}, {-5000, 1, "-5000"}, {1000000000, 0, "1000000000"},
  };
  for (const auto& [number, digits, text] : cases)
    EXPECT_EQ(StringUtils::FormatCurrency(number, digits), text);
  EXPECT_TRUE(host.Logged("超出单位表中的最大单位"));
  EXPECT_EQ(StringUtils::Round(2.345f, 2), 2.35f);
  // A half is rounded upwards, so -1.5 gives -1 and not -2.
  EXPECT_EQ(StringUtils::Round(-1.5f, 0), -1);
}

TEST(JsonUtil, MakesOneObjectOfMany) {
  // The members of the listed objects move into one object under "data"; an empty object adds
  // nothing.
  EXPECT_EQ(JsonUtil::PackJson(R"([{"English":"Hello"},{"Spanish":"Hola"},{}])"),
            R"({"data":{"English":"Hello","Spanish":"Hola"}})");
  EXPECT_EQ(JsonUtil::PackJson("[]"), R"({"data":{}})");
}

// Counts the calls that reach it, so a test can tell whether a proxy passed them on.
class Toy : public Component, public IClickable, public IDragable {
 public:
  void Click() override { ++clicks; }
  bool IsDragable() override { return true; }
  void Drag() override { ++drags; }
  void EndDrag() override { drags = 0; }
  int clicks = 0, drags = 0;
};

TEST(Proxies, HandOnToTheirTarget) {
  TestHost host;
  SceneObject& target = SceneObject::Create("Toy");
  Toy& toy = target.Add<Toy>();
  // The proxies are set up on a template and used through its copy, so this also shows that Target
  // still leads to the toy in the scene after copying.
  SceneObject& model = SceneObject::CreateTemplate("Proxy", ClassOf<Transform>());
  model.Add<ClickableProxy>().Target = &target;
  model.Add<DragableProxy>().Target = &target;
  SceneObject& proxy = Copy(model);
  proxy.Get<IClickable>()->Click();
  EXPECT_EQ(toy.clicks, 1);
  EXPECT_TRUE(proxy.Get<IDragable>()->IsDragable());
  proxy.Get<IDragable>()->Drag();
  EXPECT_EQ(toy.drags, 1);

  // The proxy outlives its target. Once the destruction is carried out, a click must pass without
  // effect and IsDragable must say no.
  Destroy(&target);
  host.Step();
  proxy.Get<IClickable>()->Click();
  EXPECT_FALSE(proxy.Get<IDragable>()->IsDragable());

  // A proxy whose Target was not set has to bear the calls too.
  SceneObject& alone = SceneObject::Create("Alone");
  alone.Add<ClickableProxy>().Click();
  alone.Add<DragableProxy>().Drag();
  SceneObject::DeleteTemplate(&model);
}

TEST(DestroyDelegator, TellsInOrder) {
  TestHost host;
  auto& delegator = SceneObject::Create("Water").Add<DestroyDelegator>();
  std::string heard;
  delegator.Callback.Add([&] { heard += "a"; });
  delegator.Callback.Add([&] { heard += "b"; });
  Destroy(&delegator.Owner());
  host.Step();
  EXPECT_EQ(heard, "ab");
}

TEST(ShaderUnscaleTime, GoesOnWhileTheGameStands) {
  TestHost host;
  SceneObject& ball = SceneObject::Create("Ball");
  auto& renderer = ball.Add<ShapeRenderer>();
  ball.Add<ShaderUnscaleTime>();
  // This object has no renderer to write to. The component is expected to be gone after the run,
  // which the Ref shows by becoming false.
  const Ref<ShaderUnscaleTime> unseen = &SceneObject::Create("Unseen").Add<ShaderUnscaleTime>();
  // Scaled time stands still from here on, so the property can match the clock only if it is fed
  // with unscaled time.
  Time::SetScale(0);
  host.Run(1);
  EXPECT_EQ(renderer.Properties().Float("_UnscaleTime"), Time::UnscaledNow());
  EXPECT_FALSE(unseen);
}

TEST(BezierSplineTransform, StretchesTheShape) {
  TestHost host;
  auto& spline = SceneObject::Create("Arc").Add<BezierSpline>();
  // An arc along z, two high in its middle.
  spline.line.points = {{{0, 0, 0}, {}, {0, 8 / 3.0f, 0}}, {{0, 0, 4}, {0, 8 / 3.0f, 0}, {}}};
  BezierSplineTransform arc(&spline);
  // The ends are 8 apart and the arc is 4 long, so the shape is turned from z to x and doubled:
  // its middle rises from 2 to 4, halfway between 1 and 9.
  arc.SetSpace({1, 0, 0}, {9, 0, 0}, Vec3::Up());
  EXPECT_EQ(arc.GetPoint(0), Vec3(1, 0, 0));
  EXPECT_EQ(arc.GetPoint(0.5f), Vec3(5, 4, 0));
  EXPECT_EQ(arc.GetPoint(1), Vec3(9, 0, 0));
  EXPECT_EQ(arc.GetTangent(0.5f), Vec3(1, 0, 0));
  // Both ends of the spline now lie on one point, which leaves no length to stretch. The result is
  // the zero point, not the wanted end at 3.
  spline.line.points[1].position = {};
  arc.SetSpace({}, {3, 0, 0}, Vec3::Up());
  EXPECT_EQ(arc.GetPoint(1), Vec3());
}

}  // namespace
