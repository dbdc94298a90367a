/*
 * Opens the main menu on a running game and uses its buttons and the Escape key. MenuStage changes
 * to the menu's scene and lets it settle, then offers clicks by path and the text of the question
 * being asked. Each action is followed by half a second, so the checks see its result.
 */
#include "engine/device/Device.h"
#include "engine/interface/Button.h"
#include "tests/startup/GameStage.h"
#include "ui/dialogs/MessageBox.h"

using namespace game;

namespace {

struct MenuStage : GameStage {
  MenuStage() {
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    EXPECT_TRUE(WaitFor("MainMenuView"));
    menu = &FindOpen("MainMenuView")->GetTransform();
    Run(1);
  }
  void Click(const char* button) {
    menu->Find(button)->GetComponent<Button>()->Click();
    Run(0.5);
  }
  void GoBack() {
    // Held down for a single frame, so it counts as one step back.
    Input::SetKey(Key::Escape, true);
    Step();
    Input::SetKey(Key::Escape, false);
    Run(0.5);
  }
  static std::string Asked() {
    const MessageBox* box = FindComponent<MessageBox>();
    // A closed box can still be found for a while, so it is left out; an empty text means that
    // nothing is asked.
    return box && !box->IsClosed() ? box->UIParameters().ContentKey : "";
  }
  Transform* menu;
};

}  // namespace

TEST(MainMenu, TheWayBackLeadsOutStepByStep) {
  MenuStage stage;
  stage.Click("TopPart/Option/Btn");
  EXPECT_TRUE(stage.menu->Find("Mask")->Owner().IsActive());
  stage.GoBack();
  // The first step back only closes the options; the question about leaving comes with the second.
  EXPECT_FALSE(stage.menu->Find("Mask")->Owner().IsActive());
  EXPECT_EQ(stage.Asked(), "");
  stage.GoBack();
  EXPECT_EQ(stage.Asked(), "ConfirmExit");
  FindComponent<MessageBox>()->UIParameters().OnConfirm();
  EXPECT_TRUE(stage.RunUntil([] { return Device::Requests().quits; }));
}

TEST(MainMenu, SavesWhenAsked) {
  MenuStage stage;
  stage.Click("OptionBar/Bg/SaveBtn/Btn");
  EXPECT_EQ(stage.Asked(), "Not_Upload_Tip");  // the device's account has no copy in the cloud
  stage.GoBack();
  stage.Click("OptionBar/Bg/SaveBtn/Btn");  // too early
  EXPECT_EQ(stage.Asked(), "");

  stage.Click("LeftDownPart/Shop");
  EXPECT_TRUE(GameStage::FindOpen("ShopPanelV2"));
}
