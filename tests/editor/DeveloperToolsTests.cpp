/*
 * Drives developer helpers from outside and checks their visible effects: opened levels, change
 * notifications and the order of a row's children. The notification and click tests run on a
 * TestHost, whose steps let components log or see the pointer. The cheat needs a MapStage with a
 * new player loaded, so that the last level starts closed.
 */
#include <gtest/gtest.h>

#include "editor/overlays/GoldFinger.h"
#include "editor/overlays/TestObjects.h"
#include "editor/terrain/ClickItem.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Camera.h"
#include "savedata/GameDataTool.h"
#include "tests/levelmap/MapStage.h"

namespace game {

TEST(DeveloperTools, TheCheatOpensTheLastLevel) {
  MapStage stage({"."});
  stage.LoadNewPlayer();
  ASSERT_FALSE(GameDataTool::IsLevelOpened(405, LevelMode::Easy));
  // The second call shows that repeating the cheat doesn't close the levels again.
  GoldFinger::Unlock();
  GoldFinger::Unlock();
  EXPECT_TRUE(GameDataTool::IsLevelOpened(405, LevelMode::Easy));
  EXPECT_TRUE(GameDataTool::IsLevelOpened(405, LevelMode::Hard));
}

TEST(DeveloperTools, AChangeInsideIsPassedOn) {
  TestHost host;
  int changes = 0;
  TestBindableObject2 outer;
  outer.OnValueChanged(&changes, [&] { ++changes; });
  outer.Obj = std::make_shared<TestBindableObject1>();
  outer.Obj.Value()->SetStr("a");
  outer.Obj.Value()->SetStr("a");
  outer.SetCount(1);
  // Replacing Obj, the first SetStr("a") and SetCount(1) make three; the second SetStr("a")
  // changes nothing and isn't told.
  EXPECT_EQ(changes, 3);

  SceneObject::Create("Bindables").Add<TestBindableObject>();
  host.Step();
  EXPECT_TRUE(host.Logged("i18n3_arg1, 2"));
  EXPECT_TRUE(host.Logged("i18n1 text 1"));
}

TEST(DeveloperTools, OnlyAWholeClickReordersAnItem) {
  TestHost host;
  SceneObject& camera = SceneObject::Create("Camera");
  camera.SetTag("MainCamera");
  camera.Add<Camera>();
  Transform& row = SceneObject::Create("Row").GetTransform();
  for (const float x : {-2, 0, 2}) {
    SceneObject& item = SceneObject::Create(ToText(x), &row);
    item.GetTransform().SetPosition({x, 0, 10});
    item.Add<BoxCollider>();
    item.Add(x < 0 ? ClassOf<ClickableItem>() : ClassOf<ClickItem>());
  }
  // The button goes down over one place and up over the other, with a step after each so that both
  // states are seen.
  const auto orderAfter = [&](float press, float release) {
    for (const auto [x, isDown] : {std::pair{press, true}, {release, false}}) {
      Input::MovePointer(Camera::Main()->WorldToScreen({x, 0, 10}).XY());
      Input::SetButton(0, isDown);
      host.Step();
    }
    return row.Child(0)->Owner().Name() + " " + row.Child(2)->Owner().Name();
  };
  EXPECT_EQ(orderAfter(0, 2), "-2 2");
  // ClickItem goes to the front, so -2, 0, 2 becomes 2, -2, 0. Clicking the ClickableItem at -2
  // then sends it to the end: 2, 0, -2. The calls build on each other's order.
  EXPECT_EQ(orderAfter(2, 2), "2 0");
  EXPECT_EQ(orderAfter(-2, -2), "2 -2");
}

}  // namespace game
