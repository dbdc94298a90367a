/*
 * Runs short play scripts against widgets on a test stage and compares what came of them. Play
 * gives back the message of the ScriptError that ended the script, or an empty string, so success
 * and failure are checked by the same comparison. The first test looks at the widgets afterwards.
 * The second puts one obstacle after another before the same button and takes most of them away
 * again, so its steps depend on their order.
 */
#include "tests/engine/interface/Stage.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/RecyclingList.h"
#include "engine/interface/Slider.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/script/PlayScript.h"

using namespace engine;

namespace {

// What ended the script, or nothing.
std::string Play(Stage& stage, const std::string& text) {
  try {
    // The name passed here and the line in the script open the messages, as in "play.txt:1: ...".
    stage.Await(PlayScript::Play(text, "play.txt"));
  } catch (const ScriptError& error) {
    return error.what();
  }
  return "";
}

}  // namespace

TEST(ScriptCommands, WorkWidgetsAsAPersonWould) {
  Stage stage;
  auto& view = stage.Add<Image>("Settings", {1000, 800});
  auto& slider = stage.Add<Slider>("Music volume", {400, 50}, {0, 300}, &view.GetTransform());
  auto& field = stage.Add<InputField>("Name", {400, 60}, {0, 200}, &view.GetTransform());
  auto& list = stage.Add<RecyclingList>("List", {400, 300}, {0, -100}, &view.GetTransform());
  list.SetCells([](UIRect& content) -> SceneObject& { return SceneObject::Create<UIRect>("cell", &content); },
                [](size_t, SceneObject&) {});
  list.SetCount(100);
  EXPECT_EQ(Play(stage, R"(
drag "Settings/Music volume/Background/Way/Handle" 200 0
click Settings/Name
type "Molly ☺"
scroll Settings/List -4
)"),
            "");
  // The slider is 400 wide, so 200 to the right is half the way.
  EXPECT_NEAR(slider.Value(), 0.5f, 0.01f);
  EXPECT_EQ(field.GetText(), "Molly ☺");
  EXPECT_LT(list.VerticalPosition(), 0.99f);
}

TEST(ScriptCommands, WhatAFingerCannotPressEndsTheScript) {
  Stage stage;
  auto& menu = stage.Add<Image>("Menu", {1000, 800});
  auto& start = stage.Add<Button>("Start", {200, 80}, {}, &menu.GetTransform());
  int clicks = 0;
  start.Clicked().Add([&] { ++clicks; });
  EXPECT_EQ(Play(stage, "click Menu/Start"), "");

  // A popup that is on its way out still lies there.
  auto& popup = stage.Add<Image>("Popup", {600, 400});
  popup.Owner().Add<WidgetGroup>().SetAlpha(0.3f);
  EXPECT_EQ(Play(stage, "click Menu/Start"), "play.txt:1: 'Popup' covers 'Menu/Start'");
  // The popup has to go first, or it would still cover the button.
  popup.Owner().SetActive(false);
  start.SetInteractable(false);
  EXPECT_EQ(Play(stage, "click Menu/Start"), "play.txt:1: 'Menu/Start' is switched off");
  start.SetInteractable(true);
  stage.module->SetEnabled(false);
  EXPECT_EQ(Play(stage, "click Menu/Start"), "play.txt:1: 'Menu/Start' hears nothing: the interface is deaf");
  stage.module->SetEnabled(true);
  start.Owner().SetActive(false);
  EXPECT_EQ(Play(stage, "click Menu/Start"), "play.txt:1: there is no 'Menu/Start' to be seen");
  EXPECT_EQ(Play(stage, "type a"), "play.txt:1: there is no field to write into: click one first");
  // Five scripts clicked at the button, and only the first one reached it.
  EXPECT_EQ(clicks, 1);
}
