/*
 * Takes the game from the main scene to the level selecting scene and works the main menu there
 * through button clicks, the Escape key and scene changes. Most tests begin with a stage whose
 * constructor leaves the menu open; its helpers act and then let time run, so a check sees the
 * state after the action has settled. Results are read from open views, the message box's content
 * key, the save data and the requests made to the device. Scene changes must be waited for,
 * because the views are looked up by name right afterwards.
 */
#include "config/FeatureTables.h"
#include "config/ROIGlobalConfig.h"
#include "core/GlobalInfos.h"
#include "engine/device/Device.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/picture/Screen.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "tests/startup/GameStage.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/screens/mail/UnansweredGifts.h"
#include "ui/screens/rewards/NewTrapBoxView.h"
#include "ui/widgets/ItemView.h"

using namespace game;

namespace {

struct MenuStage : GameStage {
  MenuStage() {
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    EXPECT_TRUE(WaitFor("MainMenuView"));
    // The menu is taken from the open view only after WaitFor has seen it, as the result is
    // dereferenced at once.
    menu = &FindOpen("MainMenuView")->GetTransform();
    Run(1);
  }
  // The path is relative to the menu. The half second afterwards is part of the helper, so a test
  // that has to act sooner clicks the button itself.
  void Click(const char* button) {
    menu->Find(button)->GetComponent<Button>()->Click();
    Run(0.5);
  }
  void GoBack() {
    PressKey(Key::Escape);
    Run(0.5);
  }
  // Gives the content key of the message box, or an empty string if there is none. A closed box
  // may still be found, so it is ruled out explicitly.
  static std::string Asked() {
    const MessageBox* box = FindComponent<MessageBox>();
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
  EXPECT_FALSE(stage.menu->Find("Mask")->Owner().IsActive());
  {
    // The hold lasts until the end of this block. The options are closed already, so without it
    // this press would bring up the exit question, as the same press does just after the block.
    const Hold way = UIManager::HoldInput();  // as the globe turns to a level
    stage.GoBack();
    EXPECT_EQ(stage.Asked(), "");
  }
  stage.GoBack();
  EXPECT_EQ(stage.Asked(), "ConfirmExit");
  // Calls the box's handler directly instead of clicking. The request to quit is then awaited, not
  // expected in the same frame.
  FindComponent<MessageBox>()->UIParameters().OnConfirm();
  EXPECT_TRUE(stage.RunUntil([] { return Device::Requests().quits; }));
}

TEST(MainMenu, TheClosedOptionsCoverNothingHoweverWideTheWindowIs) {
  MenuStage stage;
  const SceneObject& bar = stage.menu->Find("OptionBar")->Owner();
  // At 32:9 the menu is far wider than usual, which would expose a closed bar that was parked at a
  // fixed distance.
  Screen::SetSize({3840, 1080});
  stage.Step();
  EXPECT_FALSE(bar.IsActive());
  // Clicked without the helper, whose half second would let the bar open further than the 0.1 s
  // wanted here.
  stage.menu->Find("TopPart/Option/Btn")->GetComponent<Button>()->Click();
  stage.Run(0.1);
  EXPECT_TRUE(bar.IsActive());
  stage.GoBack();  // before it has opened
  EXPECT_FALSE(bar.IsActive());
  // Compares x alone: the left edge of the bar's background must be at or beyond the right edge of
  // the menu.
  EXPECT_GE(bar.GetTransform().Find("Bg")->GetComponent<UIRect>()->Corners()[0].x,
            stage.menu->GetComponent<UIRect>()->Corners()[2].x);
  // An opening that was broken off must not keep the bar from opening again.
  stage.Click("TopPart/Option/Btn");
  EXPECT_TRUE(bar.IsActive());
}

// Those that were earned before, such as by who ended the game right after the level.
TEST(MainMenu, OffersTheWelcomeGiftsAtTheFirstOpeningWithoutALesson) {
  // A plain GameStage, since MenuStage would already have used up the first opening of the menu.
  GameStage stage;
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  TableChanges tables;
  // Ties the gifts to level 201, the level scored just below, so they are already earned when the
  // menu first opens.
  tables.Change<FunctionStartSettingTable>(
      [](FunctionStartSetting& levels) { levels.NewPlayerRewardsUnlockLevel = 201; });
  GameDataTool::SetLevelScore(201, LevelMode::Easy, 100, 3, false);
  // The rounds share one save, so their order matters: with 200 nothing is offered, the first -1
  // brings the offer, and the second -1 shows that it isn't repeated.
  for (const auto& [lastPlayed, isOffered] : {std::pair{200, false}, {-1, true}, {-1, false}}) {
    GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, lastPlayed);  // a lesson follows the first level
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    ASSERT_TRUE(stage.WaitFor("NewTrapBoxView"));  // the level's trap comes first
    stage.FindOpen("NewTrapBoxView")->CloseSelf();
    stage.Run(0.5);
    EXPECT_EQ(stage.FindOpen("NewPlayerRewardsView") != nullptr, isOffered);
    // Leaving the scene makes the next round open the menu anew.
    SceneManager::Instance().ChangeScene(SceneState::MainScene);
    ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  }
}

TEST(MainMenu, SavesWhenAsked) {
  MenuStage stage;
  stage.Click("TopPart/Option/Btn");
  stage.Click("OptionBar/Bg/SaveBtn/Btn");
  EXPECT_EQ(stage.Asked(), "Not_Upload_Tip");  // the device's account has no copy in the cloud
  stage.GoBack();
  // About a second after the first click: half from Click and half from GoBack. It must not ask
  // again.
  stage.Click("OptionBar/Bg/SaveBtn/Btn");  // too early
  EXPECT_EQ(stage.Asked(), "");

  // The refused click must leave the other buttons of the menu working.
  stage.Click("LeftDownPart/Shop");
  EXPECT_TRUE(GameStage::FindOpen("ShopPanelV2"));
}

TEST(MainMenu, EachButtonOpensItsScreenAndTheWayBackReturns) {
  const std::pair<const char*, const char*> cases[] = {
      {"RightPart/TurntableBtn", "TurnTableView"},
      {"RightPart/MoneybankBtn", "PiggybankView"},
      {"RightPart/NewPlayerRewardsBtn", "NewPlayerRewardsView"},
      {"LeftDownPart/Wiki", "ManualPanel"},
      {"LeftDownPart/Shop", "ShopPanelV2"},
      {"LeftDownPart/TrapLab", "TrapLabOverviewNew"},
      {"LeftDownPart/CandyReward", "CandyRewardPanel"},
      {"OptionBar/Bg/SettingBtn/Btn", "SettingPanel"},
      {"OptionBar/Bg/EmailBtn/Btn", "EmailView"},
      {"OptionBar/Bg/CodeBtn/Btn", "ExchangeGiftView"},
  };
  MenuStage stage;
  stage.Click("TopPart/Option/Btn");
  for (const auto& [button, view] : cases) {
    stage.menu->Find(button)->Owner().SetActive(true);  // a new player doesn't have them all
    stage.Click(button);
    EXPECT_TRUE(GameStage::FindOpen(view)) << button;
    stage.GoBack();
    // Escape has to close just the screen on top; the menu beneath stays active for the next
    // button.
    EXPECT_FALSE(GameStage::FindOpen(view)) << button;
    EXPECT_TRUE(GameStage::FindOpen("MainMenuView")->IsActived()) << button;
  }
}

TEST(MainMenu, TheCountersOutliveAShowThatThePlayerLeaves) {
  MenuStage stage;
  SceneManager::Instance().ChangeScene(SceneState::MainScene);
  ASSERT_TRUE(stage.WaitFor("MainScenePanel"));
  // The views are hidden while the menu is away, and the coin counter must still be active when
  // the menu comes back.
  UIManager::HideAllView();
  SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
  ASSERT_TRUE(stage.WaitFor("MainMenuView"));
  EXPECT_TRUE(stage.menu->Find("TopPart/CoinRoot/CoinView")->Owner().IsActive());
}

TEST(MainMenu, AGiftThatComesWhileThePlayerIsAwayIsShownOnHisReturn) {
  MenuStage stage;
  const int coins = GameDataTool::GetCoin();
  GameDataTool::AskForCode("CANDY");
  // The scene changes before the answer is awaited, so the gift arrives in the main scene. The
  // task is held until the test ends.
  const Task<> request = UnansweredGifts::AskAgain();
  SceneManager::Instance().ChangeScene(SceneState::MainScene);
  EXPECT_TRUE(stage.WaitFor("MainScenePanel"));
  // The coins are booked as soon as the answer comes; only their presentation waits for the globe.
  EXPECT_EQ(GameDataTool::GetCoin(), coins + 300);
  EXPECT_FALSE(stage.FindOpen("GetItemView"));
  SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
  EXPECT_TRUE(stage.WaitFor("GetItemView"));
}

TEST(MainMenu, LateGiftsWaitForWhatIsBeingPresented) {
  MenuStage stage;
  // Enqueuing shows nothing yet. Both boxes are in the queue before the gifts are given, so they
  // come first.
  for (const int trap : {20, 22})
    UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, "NewTrapBoxView",
                                      NewTrapBoxView::Params{.TrapID = trap});
  UIManager::FlushPopupWindowQueue(UIManager::kGlobeQueue);
  UnansweredGifts::Give({{ShopHelper::kNormalChest, 1}}, PropComeFromType::Code);
  UnansweredGifts::Give({{ROIGlobalConfig::Get().CoinItemID, 5}}, PropComeFromType::Code);
  // The trap box stands here twice, for traps 20 and 22. In each round exactly one of the three
  // views may be open, and closing it makes room for the next.
  for (const char* shown : {"NewTrapBoxView", "NewTrapBoxView", "OpenChestPanel", "GetItemView"}) {
    stage.Run(0.5);
    for (const char* view : {"NewTrapBoxView", "OpenChestPanel", "GetItemView"})
      EXPECT_EQ(stage.FindOpen(view) != nullptr, std::string_view(view) == shown)
          << view << " beside " << shown;
    // The check for null lets the remaining rounds run even if the expected view didn't come.
    if (IUIView* view = stage.FindOpen(shown)) view->CloseSelf();
  }
}

TEST(MainMenu, ARedPointGoesWhenItsScreenHasBeenDealtWith) {
  MenuStage stage;
  const SceneObject& red = stage.menu->Find("LeftDownPart/Shop/Red")->Owner();
  ASSERT_TRUE(red.IsActive());
  UIManager::OpenView("ShopPanelV2");  // as the plus of the coins does
  stage.Run(0.5);
  // Done while the shop is open, so the red point must be worked out again on the way back.
  GameDataTool::SetPointTimestamp("DailyGift", ServerManager::Instance().ServerTimestamp);
  stage.GoBack();
  EXPECT_FALSE(red.IsActive());
}

TEST(MainMenu, TheLabsRedPointStaysWhileSomethingCanBeUpgraded) {
  MenuStage stage;
  const int nut = ROIGlobalConfig::Get().EnhanceCommonItem;
  for (const bool isRich : {true, false}) {
    // Adding 1000 and then taking 1000 away returns to the first count, so the rich round has to
    // come first.
    GameDataTool::ModifyROIItemCount(nut, isRich ? 1000 : -1000, PropComeFromType::Shop,
                                     PropCostForType::Null);
    // A visit alone doesn't clear this point: after the same visit it stays with 1000 nuts and
    // goes without them.
    stage.Click("LeftDownPart/TrapLab");
    stage.GoBack();
    EXPECT_EQ(stage.menu->Find("LeftDownPart/TrapLab/Red")->Owner().IsActive(), isRich);
  }
}

TEST(ItemView, FollowsWhatThePlayerOwns) {
  MenuStage stage;
  const OpenedView view = UIManager::OpenView("ItemView", ItemView::Params{5011}, {.parent = stage.menu});
  EXPECT_EQ(view->Get<Text>("Value")->GetText(), "0");
  GameDataTool::ModifyROIItemCount(5011, 3, PropComeFromType::Shop, PropCostForType::Null);
  // One frame is enough for the open view to take over the new count; it isn't opened again.
  stage.Step();
  EXPECT_EQ(view->Get<Text>("Value")->GetText(), "3");
}
