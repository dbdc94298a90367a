/*
 * Tests the screens from which a level is chosen: globe, overview, level panel, small maps and
 * unlock notices. Some tests ask the rules behind them directly, with progress written by Keep;
 * others build an OnTheGlobe, which records passed levels, enters the selecting scene and waits
 * until it has settled. From there views are opened and pressed by name, and what follows is read
 * back from the views, the heard events or the shared game data. Progress has to be written before
 * the screen that shows it is opened.
 */
#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/events/SceneEvent.h"
#include "engine/assets/Assets.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/PointerModule.h"
#include "engine/interface/Sprite.h"
#include "engine/picture/Texture.h"
#include "level/LevelManager.h"
#include "tests/shop/ShopStage.h"
#include "tests/startup/GameStage.h"
#include "tests/ui/screens/Screens.h"
#include "ui/Medals.h"
#include "ui/binding/I18NVM.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/levels/CandyProgressViewV2.h"
#include "ui/screens/levels/LevelInfoPanelV2.h"
#include "ui/screens/levels/LevelSelectingView.h"
#include "ui/screens/levels/MiniMaps.h"
#include "ui/screens/overview/OverviewPanel.h"
#include "ui/screens/unlocks/UnlockNormalModeTipView.h"

using namespace game;

namespace {

// Writes progress straight into the game data as if the level had been played. The level and its
// mode are unlocked first, so that a score never stands for something still locked; the score is
// simply 100 for each candy.
void Keep(int level, LevelMode mode, int candies) {
  GameDataTool::UnlockLevel(level);
  GameDataTool::UnlockMode(level, mode);
  GameDataTool::SetLevelScore(level, mode, 100 * candies, candies, false);
}

// On the globe, with the first level open.
struct OnTheGlobe : GameStage {
  explicit OnTheGlobe(const std::vector<int>& passed = {}) {
    // Failures in here are only noted: the fatal assertions return from the function, which a
    // constructor does not allow.
    EXPECT_TRUE(WaitFor("MainScenePanel"));
    // The levels are marked as passed before the scene changes, so that the globe is built with
    // them and lets their medals fly.
    for (const int level : passed) Keep(level, LevelMode::Easy, 1);
    SceneManager::Instance().ChangeScene(SceneState::LevelSelectingScene);
    EXPECT_TRUE(WaitFor("MainMenuView"));
    Run(passed.empty() ? 2 : 8);  // the medals fly first
  }
};

}  // namespace

// The expected values fit six steps for Hard and seven for Easy. 1 of 4 gives 1.5 and becomes 2,
// while 3 of 4 gives 4.5 and becomes 4, so halves go to the even number. 9 of 7 stops at 7, and a
// level without candies gives 0 instead of a division by zero.
TEST(LevelScreens, TheCandyBarRoundsHalvesToEvenAndBearsAnEmptyLevel) {
  EXPECT_EQ(CandyProgressViewV2::StageOf(0, 0, LevelMode::Hard), 0);
  EXPECT_EQ(CandyProgressViewV2::StageOf(1, 4, LevelMode::Hard), 2);
  EXPECT_EQ(CandyProgressViewV2::StageOf(3, 4, LevelMode::Hard), 4);
  EXPECT_EQ(CandyProgressViewV2::StageOf(5, 7, LevelMode::Easy), 5);
  EXPECT_EQ(CandyProgressViewV2::StageOf(9, 7, LevelMode::Easy), 7);
}

TEST(LevelScreens, FramesAndProgressFollowTheCandies) {
  using enum LevelSelectorTag::TagStatus;
  ShopStage game;
  const int all = LevelInfoTableExtension::GetMaxCandy(201);
  // Full candies in LevelMode::Normal must not change the status asked with false; only the Easy
  // results below raise it, first to Prefer and then to Perfect.
  Keep(201, LevelMode::Normal, all);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Normal);
  Keep(201, LevelMode::Easy, all - 1);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Prefer);
  Keep(201, LevelMode::Easy, all);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, false), Perfect);
  EXPECT_EQ(LevelSelectorTag::StatusOf(201, true), Normal);

  Keep(102, LevelMode::Easy, 1);
  Keep(104, LevelMode::Easy, 1);  // behind a gap
  const int modes = 2 * static_cast<int>(GlobalSetting::Get().LevelIDArray[0].size());
  // Four results are kept, but only three count: level 201 in two modes and 102 in one. Level 104
  // comes after one that was not passed and is left out. Each level counts twice, once for each
  // mode, and the division drops the remainder.
  EXPECT_EQ(ChapterPage::ProgressOf(1, false), 100 * 3 / modes);
  EXPECT_EQ(ChapterPage::ProgressOf(4, true), 0);

  EXPECT_EQ(OverviewPanel::SmashLockText(1), I18NVM::TextOf("SmashUnlockTip1"));
  GameDataTool::SetSmashState(1, 2);
  EXPECT_EQ(OverviewPanel::SmashLockText(1), I18NVM::TextOf("SmashUnlockCandyNotEnough", SmashCandyOf(1)));
}

TEST(LevelScreens, TheSelectedTagOpensItsPanelAgainAndAgain) {
  OnTheGlobe game;
  // On the second visit the tag is already selected. Pressing it must open the panel all the same,
  // and closing the panel must give the globe's controller back each time.
  for (int visit = 0; visit < 2; ++visit) {
    Screens::Press("LevelSelectorTag", "LevelSelectorToggle");
    ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
    EXPECT_EQ(game.FindOpen("LevelInfoPanelV2")->As<LevelInfoPanelV2>()->UIParameters().Level, 201);
    EXPECT_TRUE(Screens::Shows("LevelInfoPanelV2", "Bg/StartBtnRoot/HardMask"));
    EXPECT_TRUE(UIManager::CheckIsUIInputActive());
    Screens::Press("LevelInfoPanelV2", "CloseBtn/Button");
    game.Run(1);
    EXPECT_TRUE(LevelSelector::Instance().Controller->IsEnabled());
  }
}

// Level 201 serves as the ordinary case, so that missing candies and ranks on 404 are known to
// come from the level and not from the way the panel is opened.
TEST(LevelScreens, TheHiddenLevelsPanelTellsOfNoCandiesAndNoRanks) {
  OnTheGlobe game;
  for (const int level : {201, 404}) {
    const OpenedView panel = UIManager::OpenView("LevelInfoPanelV2", LevelInfoPanelParams{level});
    EXPECT_EQ(Screens::Shows("LevelInfoPanelV2", "Bg/Candies"), level != 404);
    EXPECT_EQ(game.FindOpen("RankOnLevelInfo") != nullptr, level != 404);
    UIManager::CloseView(panel);
    game.Run(1);
  }
}

TEST(LevelScreens, ALevelStartsOnceAndOnlyWithEnergy) {
  OnTheGlobe game;
  HeardEvents<SceneEvent::ClickToLevel> starts;
  UIManager::OpenView("OverviewPanel");
  Screens::Press("LevelViewItem", "GoBg/GoLevel");
  ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
  EXPECT_FALSE(LevelSelector::Instance().Controller->IsEnabled());
  // One less than the cost: the press must bring up the view for more energy and send no start
  // event.
  ShopStage::SetCount(ShopStage::kEnergy, ROIGlobalConfig::Get().NormalLevelEnergyCost - 1);
  Screens::Press("LevelInfoPanelV2", "Bg/StartBtnRoot/HardStart");
  EXPECT_TRUE(game.FindOpen("AddEnergyView"));
  EXPECT_EQ(LevelManager::Instance().CurrentLevelMode, LevelMode::Normal);
  EXPECT_TRUE(starts.empty());

  // The second tap falls on a start that is already under way and must not send another event. The
  // button named NormalStart begins the level in LevelMode::Easy.
  for (int tap = 0; tap < 2; ++tap) Screens::Press("LevelInfoPanelV2", "Bg/StartBtnRoot/NormalStart");
  ASSERT_EQ(starts.size(), 1u);
  EXPECT_EQ(std::tuple(starts[0].LevelIndex, starts[0].FromPage, starts[0].Mode),
            std::tuple(201, "LevelViewPanel", LevelMode::Easy));
  ASSERT_TRUE(game.RunUntil([] { return LevelManager::Instance().IsInGame; }));
  // The stored index is one less than the level's number: 200 stands for level 201.
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::LastPlayLevelIndex), 200);
  EXPECT_TRUE(game.WaitFor("GamingPanel"));
}

TEST(LevelScreens, TheOverviewKeepsItsPlaceAndLeavesTheChosenLevelSelected) {
  OnTheGlobe game({201, 102, 203, 104, 105, 106});
  const auto scrolled = [] {
    return Screens::Part("ChapterPage", "Scroll View/Viewport/Content").Get<UIRect>()->AnchoredPosition().y;
  };
  UIManager::OpenView("OverviewPanel");
  game.Run(1);
  const float place = scrolled();
  // The list must really have been scrolled, or the comparison after reopening would hold for a
  // list that always begins at the top.
  EXPECT_GT(place, 50);
  Screens::Press("OverviewPanel", "CloseBtn");
  game.Run(0.5);
  UIManager::OpenView("OverviewPanel");
  game.Run(1);
  EXPECT_NEAR(scrolled(), place, 1);
  Screens::Press("OverviewPanel", "Scale/Tab/Story3");
  EXPECT_EQ(scrolled(), 0);

  Screens::Press("OverviewPanel", "Scale/Tab/Story1");
  Screens::Press("LevelViewItem", "GoBg/GoLevel", 2);
  ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
  Screens::Press("LevelInfoPanelV2", "CloseBtn/Button");
  game.Run(2);
  ASSERT_TRUE(AutoLevelInfoPanel::ShowingPanel);
  // The third entry of the first chapter is level 203, whose index is 202. After the panel is
  // closed, the card on the globe has to belong to that level.
  EXPECT_EQ(AutoLevelInfoPanel::ShowingPanel->GetComponentInParents<LevelSelectorTag>()->LevelIndex(), 202);
}

TEST(LevelScreens, TheChosenLevelsCardAndTheWayToTheHardModeLeaveEachOtherInSight) {
  OnTheGlobe game({201, 102, 203, 104, 105, 106, 107, 108});
  GameDataTool::SetSmashState(1, LevelOverviewInfoVM::kRevealed);
  // Looks through what lies under the middle of the button and lets the first hit within the
  // LevelSelectingView decide. Only the button itself counts as in sight; another part of that
  // view on top of it does not. Hits outside the view are passed over.
  const auto isInSight = [](const UIRect& button) {  // but for news, which lie over the whole globe
    for (const Graphic* hit :
         PointerModule::HitTest(Canvas::LocalToScreen(button, button.LocalRect().Center())))
      if (hit->GetComponentInParents<LevelSelectingView>()) return &hit->GetTransform() == &button;
    return false;
  };
  for (const int level : {106, 107}) {
    SCOPED_TRACE(level);
    LevelInfoPanelV2::TurnToAndOpen(level, "");
    ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
    Screens::Press("LevelInfoPanelV2", "CloseBtn/Button");
    game.Run(2);
    ASSERT_TRUE(AutoLevelInfoPanel::ShowingPanel);
    EXPECT_TRUE(isInSight(*AutoLevelInfoPanel::ShowingPanel->Get<UIRect>("Root/Bg/Button")));
    EXPECT_TRUE(isInSight(*Screens::Part("SmashEntryView", "Root/SmashRoot").Get<UIRect>()));

    // Who has gone by the card finds no other level's in its place.
    AutoLevelInfoPanel::ShowingPanel->Get<Button>("Root/Bg/Button")->Clicked()();
    ASSERT_TRUE(game.WaitFor("LevelInfoPanelV2"));
    Screens::Press("LevelInfoPanelV2", "CloseBtn/Button");
    game.Run(2);
    // A card counts as gone if it is hidden or has shrunk to less than a hundredth of its size,
    // since it may still be open in that state.
    for (const IUIView* card : Screens::AllOpen("AutoLevelInfo"))
      EXPECT_TRUE(card->IsHide() || card->Get<Transform>("Root")->LocalScale().x < 0.01f);
  }
}

TEST(LevelScreens, APictureShowsTheMapAsItWasSavedLast) {
  ShopStage game;
  // The index is that of the middle pixel, four bytes for each. For a texture of 4 by 4 it is (2 *
  // 2 + 1) * 4 / 2 = 10, which is row 2, column 2. The picture is fetched anew at each call, so
  // one kept from before the second Write would fail.
  const auto middle = [] {
    const auto texture = MiniMaps::Instance().Of(201)->WholeTexture();
    const uint8_t* pixel =
        &texture->Pixels()[4 * size_t((2 * (texture->Height() / 2) + 1) * texture->Width() / 2)];
    return Int2{pixel[0], pixel[2]};  // red and blue
  };
  Assets::Write("TerrainData/Level201.csv", "2_0_0");
  EXPECT_GT(middle().y, middle().x + 100);
  Assets::Write("TerrainData/Level201.csv", "3_2_0 Item_TerminalItemData_(Angle:3)");
  EXPECT_GT(middle().x, middle().y + 100);
}

TEST(Unlocks, TheHiddenGameWaitsForATapAndTheSecondModesTipGoesByItself) {
  ShopStage game;
  UIManager::OpenView("UnlockNewGameView");
  // Level 102 has to be named as 1 and 2 in the tip. Both views are opened together, so that the
  // tip's end after 2 seconds shows that the other one stays until it is tapped.
  UIManager::OpenView("UnlockNormalModeTipView", UnlockNormalModeTipParams{102});
  EXPECT_EQ(Screens::Reads("UnlockNormalModeTipView", "Root"),
            I18NVM::TextOf("Unlock_Normal_Mode_Tips2", 1, 2));
  game.Run(2);
  EXPECT_FALSE(game.FindOpen("UnlockNormalModeTipView"));
  ASSERT_TRUE(game.FindOpen("UnlockNewGameView"));
  game.Click({-900, 0});
  game.Run(0.5);
  EXPECT_FALSE(game.FindOpen("UnlockNewGameView"));
}

TEST(Unlocks, MedalsAndCupsFlyAwayAndTheirPanelCloses) {
  ShopStage game;
  UIManager::OpenView("NewMedalPanel", NewMedalParams{{{1, LevelMode::Normal}}, {3, 0, 2}});
  EXPECT_EQ(Screens::Part("MedalView", "").Get<Image>()->GetSprite(), MedalSprite(LevelMode::Normal, false));
  ASSERT_EQ(Screens::AllOpen("CupView").size(), 1u);
  EXPECT_EQ(Screens::Part("CupView", "").Get<Image>()->GetSprite(), CupSprite(3));
  // After 4 seconds the panel must still be there, and after 5.5 it must be gone without a tap.
  // The two checks bound the flight from both sides.
  game.Run(4);
  EXPECT_TRUE(game.FindOpen("NewMedalPanel"));
  game.Run(1.5);
  EXPECT_FALSE(game.FindOpen("NewMedalPanel"));
}
