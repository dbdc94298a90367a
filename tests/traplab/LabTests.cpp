/*
 * Drives the trap lab and the older lab by pressing their buttons on a test stage, then compares
 * what the views show with what the save holds. A test first sets counts of nuts, tools, stones or
 * coins and the trap's level, then opens a page, because the pages are judged from that state.
 * Presses go through the stage, while event listeners record what a confirmed change reports.
 * Changes that are only planned must leave the save alone until they are confirmed or the tab is
 * left, so many checks come in pairs, before and after.
 */
#include "config/TrapShopTables.h"
#include "core/events/TrapEnhanceEvent.h"
#include "engine/interface/Canvas.h"
#include "savedata/TutorialRecord.h"
#include "tests/traplab/LabStage.h"
#include "traplab/lab/TrapLevelUpView.h"
#include "traplab/oldlab/TrapSkillResetPanel.h"
#include "traplab/skills/TrapSkillSelectPanel.h"
#include "ui/binding/I18NVM.h"

using namespace game;
using Screens::Reads;
using Screens::Shows;

// The pending level and cost stand for steps planned but not yet paid, so the next step is judged
// on top of them. With 8 pending and 11 for the next level, 19 nuts are enough and 18 are not. At
// level 5 missing nuts are told before the due break-up: 79 nuts against 79 pending give
// NoEnhanceMat, 9999 give NeedBreakUp. Level 16 ends the growth whatever the player owns.
TEST(TrapLab, LevelsStopAtWhatComesFirst) {
  using enum GrowthRules::LevelUpState;
  LabStage lab;
  const struct {
    int pendingLevel, pendingCost, nuts;
    GrowthRules::LevelUpState state;
  } cases[] = {{1, 8, 19, CanLevelUp},
               {1, 8, 18, NoEnhanceMat},
               {5, 79, 9999, NeedBreakUp},
               {5, 79, 79, NoEnhanceMat},
               {16, 0, 0, MaxLevel}};
  for (const auto& [level, cost, nuts, state] : cases) {
    lab.SetCount(lab.kNuts, nuts);
    EXPECT_EQ(GrowthRules::StateAfter(lab.kPins, level, cost), state) << level << " " << nuts;
  }
  // The table now holds a row for level 1 alone. The step after it has no cost to look up, and
  // this must count as missing material however many nuts there are, not as a free level.
  CfgManager::Instance().Store<TrapEnhanceMatNumRequireTable>({{1, 8}});
  lab.SetCount(lab.kNuts, 9999);
  EXPECT_EQ(GrowthRules::StateAfter(lab.kPins, 1, 8), NoEnhanceMat);
}

// Plans levels in the view, pays for them with one confirmation and compares the result with the
// preview. The views show the stored level plus one: two levels gained read as "Lv.3" and "3",
// while P_Damage is stored as 2.
TEST(TrapLab, ALevelUpIsPaidOnceAndMakesTheTrapAsStrongAsItShowed) {
  LabStage lab;
  HeardEvents<TrapEnhanceEvent::TrapGrowth> growths;
  lab.SetCount(lab.kNuts, 8 + 11 + 14);  // one short of the third level
  lab.OpenPage("TrapInfoInTrapLab");
  lab.Use("TrapDetailPanel", "LevelUpBtn");
  EXPECT_FALSE(Shows("TrapLevelUpView", "Bg/ConfirmBtn"));
  // This level goes to the second property and is taken back by the refresh. That is why
  // Property_CD must still be 0 at the end and why all 33 nuts are free for the three presses that
  // follow.
  lab.Use("TrapEnhanceBarItem2", "Btn", 1);
  lab.Use("TrapLevelUpView", "Bg/RefreshBtn");
  for (int press = 0; press < 3; ++press) lab.Use("TrapEnhanceBarItem2", "Btn");
  // The first two presses plan 8 + 11 = 19 nuts. The third finds only 14 left and brings up the
  // tip instead of a level. The count still reads 33, since planning takes nothing.
  EXPECT_TRUE(lab.FindOpen("TipsMessageView"));
  EXPECT_EQ(Reads("TrapLevelUpView", "Bg/Levels/New"), "Lv.3");
  EXPECT_EQ(lab.Count(lab.kNuts), 33);

  // The preview has to be read before the confirmation, as the last check compares the text of the
  // new damage with it.
  const std::string shown = Reads("TrapEnhanceBarItem2", "Value");
  const float before = LabParts::ConfigOf(lab.kPins)->Damage;
  Button& confirm = *Screens::Part("TrapLevelUpView", "Bg/ConfirmBtn").Get<Button>();
  // The handler is called twice with no frame in between, like a double click. The second call
  // must neither pay nor report again: 33 - 19 = 14 nuts stay and a single growth event carries
  // the 19.
  confirm.Clicked()();
  confirm.Clicked()();
  lab.Run(0.5);
  EXPECT_EQ(lab.Count(lab.kNuts), 14);
  ASSERT_EQ(growths.size(), 1u);
  EXPECT_EQ(growths[0].matNum, 19);
  EXPECT_EQ(lab.LevelOf("P_Damage"), 2);
  EXPECT_EQ(lab.LevelOf("Property_CD"), 0);
  EXPECT_EQ(GameDataTool::GetTrapEnhancePoint(lab.kPins), 0);
  EXPECT_GT(LabParts::ConfigOf(lab.kPins)->Damage, before);
  EXPECT_EQ(ToText(LabParts::ConfigOf(lab.kPins)->Damage), shown);
  EXPECT_EQ(Reads("TrapDetailPanel", "Level/Number"), "3");
}

TEST(TrapLab, APageThatIsOpenedWithoutATrapTellsSo) {
  LabStage lab;
  for (const char* page : {"TrapLevelUpView", "ResetEnhancePanel"})
    EXPECT_THROW(UIManager::OpenView(page), std::invalid_argument) << page;
}

// The priced trap has two rows, 300 and 900, and the first one decides. The other trap has no row,
// so it can be had without any coins.
TEST(TrapLab, SellsATrapForItsFirstPriceAndOneWithoutAPriceForNothing) {
  LabStage lab;
  constexpr int kPriced = 7, kFree = 8;
  CfgManager::Instance().Store<TrapLabSellConfigTable>({{1, kPriced, 300}, {2, kPriced, 900}});
  // Coins are set before the page opens, and the page gets a list with just this trap, so it shows
  // the one that is to be bought.
  const auto buy = [&](int trap, int coins) {
    lab.SetCount(lab.kCoins, coins);
    UIManager::OpenView("TrapInfoInTrapLab", LabPageParams{.trapIndex2ID = {trap}});
    lab.Use("TrapInfoInTrapLab", "Bg/Source/BuyBtn");
  };
  buy(kPriced, 299);
  EXPECT_EQ(Reads("TrapInfoInTrapLab", "Bg/Source/BuyBtn"), "300");
  // With 299 coins the box does open, but without its buy button. With 310 the same press offers
  // it, and 310 - 300 leaves 10.
  EXPECT_FALSE(Shows("MessageBox", "Content/Content/Btn/BuyBtn"));
  lab.Use("MessageBox", "Content/CloseBtn");
  buy(kPriced, 310);
  lab.Use("MessageBox", "Content/Content/Btn/BuyBtn");
  EXPECT_TRUE(GameDataTool::IsHoldTrap(kPriced));
  EXPECT_EQ(lab.Count(lab.kCoins), 10);
  EXPECT_FALSE(Shows("TrapInfoInTrapLab", "Bg/Source"));
  buy(kFree, 0);
  EXPECT_EQ(Reads("TrapInfoInTrapLab", "Bg/Source/BuyBtn"), I18NVM::TextOf("TurnTable_StartByAd"));
  EXPECT_TRUE(GameDataTool::IsHoldTrap(kFree));
}

// Walks one trap through its states: too few nuts, enough nuts, break-up due without tools,
// break-up due with tools, fully grown. Each expected text lists everything visible, so a part
// that stays on by mistake fails the comparison too.
TEST(TrapLab, OffersTheOneThingThatATrapCanDoNext) {
  LabStage lab;
  // Lets the panel follow the changed counts first, then joins the names of the visible parts in
  // the fixed order of the list, each with a space after it. Nothing visible gives an empty
  // string.
  const auto offered = [&] {
    lab.Run(0.1);
    std::string parts;
    for (const char* part : {"LevelUpBtn", "LevelUpBtn/UnAva", "BreakBtn", "BreakTip"})
      if (Shows("TrapDetailPanel", part)) parts += std::string(part) + " ";
    return parts;
  };
  lab.SetCount(lab.kNuts, 0);
  lab.OpenPage("TrapInfoInTrapLab");
  EXPECT_EQ(offered(), "LevelUpBtn LevelUpBtn/UnAva ");
  lab.SetCount(lab.kNuts, 8);
  EXPECT_EQ(offered(), "LevelUpBtn ");
  lab.Grow(5);
  lab.OpenPage("TrapInfoInTrapLab");
  EXPECT_EQ(offered(), "BreakTip ");
  lab.SetCount(lab.kTools, 5);
  EXPECT_EQ(offered(), "BreakBtn ");
  lab.Grow(16, {1, 2, 3});
  lab.OpenPage("TrapInfoInTrapLab");
  EXPECT_EQ(offered(), "");
}

TEST(TrapLab, TheMenusMarkAsksForWhatTheLabAsksFor) {
  LabStage lab;
  const auto isMarked = [] {
    GameDataTool::TrapResetHasUpgradedTrap();
    return GameDataTool::CheckHasUpgradedTrap();
  };
  // Every held trap goes to level 5, because one left at a lower level could use the 1000 nuts and
  // set the mark by itself.
  for (const int trap : GameDataTool::GetTrapHoldIDs()) GameDataTool::SetTrapLevel(trap, 5);
  lab.SetCount(lab.kNuts, 1000);
  EXPECT_FALSE(isMarked()) << "a break-up is due";
  lab.SetCount(lab.kTools, 5);
  EXPECT_TRUE(isMarked());
  lab.SetCount(lab.kTools, 0);
  // With the tools gone again, the mark can no longer come from a break-up. The trap now has a
  // skill at level 5, so its break-up is behind it and the nuts alone are enough for the next
  // level.
  lab.Grow(5, {2});
  EXPECT_TRUE(isMarked());
}

// A break-up takes 5 of the 6 tools at once and leaves an offer of three skills. Escape does not
// dismiss it, and after a restart the overview brings back the same three without charging again,
// so 1 tool is left.
TEST(TrapLab, AnOfferOutlivesTheGameAndGivesOneSkill) {
  LabStage lab;
  const auto offer = [&] {
    return lab.FindOpen("TrapSkillSelectPanel")->As<TrapSkillSelectPanel>()->UIParameters().skillIDList;
  };
  lab.SetCount(lab.kTools, 6);
  lab.OpenPage("TrapInfoInTrapLab");
  lab.Use("TrapDetailPanel", "BreakBtn");
  lab.Run(1);
  const std::vector<int> first = offer();
  ASSERT_EQ(first.size(), 3u);
  lab.PressKey(Key::Escape);
  EXPECT_TRUE(lab.FindOpen("TrapSkillSelectPanel"));

  lab.Restart();
  lab.LogIn();
  lab.Run(0.1);
  UIManager::OpenView("TrapLabOverviewNew");
  ASSERT_TRUE(lab.FindOpen("TrapSkillSelectPanel"));
  EXPECT_EQ(offer(), first);
  EXPECT_EQ(lab.Tools(), 1);
  lab.Run(1);
  // Two cards are chosen and confirmed one after the other, with no run of the stage between them.
  // Only the first choice may count: the trap ends up with first[1] alone, and there is no offer
  // left to resume.
  for (const size_t card : {1, 2}) {
    Screens::Press("SkillSelectInfoView", "Bg", card);
    Screens::Press("TrapSkillSelectPanel", "Background/Bg/SureBtn");
  }
  lab.Run(1);
  EXPECT_EQ(lab.Skills(), std::vector{first[1]});
  EXPECT_FALSE(lab.FindOpen("TrapSkillSelectPanel"));
  EXPECT_TRUE(GameDataTool::IsViewedTutorial(TutorialRecord::INTERFACE_InLab3));
  EXPECT_FALSE(LabParts::ResumeSkillChoice(nullptr));
}

// Two skills cannot fill an offer of three, so the break-up must stop before it takes tools or
// gives an extract point.
TEST(TrapLab, ABreakUpWithNothingToOfferCostsNothing) {
  LabStage lab;
  lab.LimitSkills(2);
  lab.SetCount(lab.kTools, 5);
  lab.OpenPage("TrapInfoInTrapLab");
  lab.Use("TrapDetailPanel", "BreakBtn");
  EXPECT_TRUE(lab.Logged("aren't three skills"));
  EXPECT_EQ(lab.Tools(), 5);
  EXPECT_EQ(GameDataTool::GetTrapExtractPoint(lab.kPins), 0);
  // An empty list in the save is no offer either, and opening the overview must not bring up a
  // panel without cards.
  GameDataTool::SetTrapAdditionalRestoreInfo(lab.kPins, {});
  UIManager::OpenView("TrapLabOverviewNew");
  EXPECT_FALSE(lab.FindOpen("TrapSkillSelectPanel"));
}

// Recasts the second of three skills, first with skills to draw from and then with none. Each
// recast takes one stone and drops the choice of stone, so a stone has to be picked again before
// the button works.
TEST(TrapLab, ARecastChangesOneSlotAndSurvivesAnEmptyDraw) {
  LabStage lab;
  const char *panel = "TrapSkillResetPanelNew", *recast = "BG/SkillPanelBottom/ResetBtn",
             *stone = "BG/SkillPanelBottom/SelectStone/Stone1";
  HeardEvents<TrapEnhanceEvent::TrapSkillRefresh> recasts;
  const auto isOffered = [&] { return Screens::Part(panel, recast).Get<Button>()->Interactable(); };
  lab.Grow(5, {1, 2, 3});
  lab.SetCount(lab.kLowStone, 1200);
  lab.OpenPage("TrapInfoInTrapLab");
  lab.Use("TrapDetailPanel", "Skills/Skill2/Recast");
  // The count on the stone is cut at 999 although the player has 1200, and the 1 before it is what
  // a recast takes. The save keeps the full number, as the 1199 below shows.
  EXPECT_EQ(Reads(panel, stone), "1/999");
  lab.Use(panel, "BG/SkillPanelBottom/SelectStone/Stone2");
  EXPECT_FALSE(isOffered());
  lab.Use(panel, stone);
  lab.Use(panel, recast);
  ASSERT_EQ(recasts.size(), 1u);
  EXPECT_EQ(lab.Skills(), (std::vector{1, recasts[0].skills.at(0), 3}));
  EXPECT_EQ(lab.Count(lab.kLowStone), 1199);
  EXPECT_FALSE(isOffered());

  const UIRect& picture = *Screens::Part(panel, std::string(stone) + "/Bg").Get<UIRect>();
  // Click measures from the middle of the screen and LocalToScreen from a corner, so half of 1920
  // by 1080 is taken off: a picture at {960, 540} is clicked at {0, 0}. The press on the picture
  // has to choose the stone as well.
  lab.Click(Canvas::LocalToScreen(picture, picture.LocalRect().Center()) - Vec2{960, 540});
  EXPECT_TRUE(isOffered());
  lab.PressKey(Key::Escape);  // the explanation goes

  // With nothing to draw, a recast empties the slot and the list closes up. The first takes the
  // new skill and moves 3 into the second place, the second takes 3, and only 1 remains. After
  // that the slot is empty, so even a chosen stone does not allow a recast.
  lab.LimitSkills(0);
  for (int lost = 0; lost < 2; ++lost) {
    lab.Use(panel, stone);
    lab.Use(panel, recast);
  }
  EXPECT_EQ(lab.Skills(), std::vector{1});
  lab.Use(panel, stone);
  EXPECT_FALSE(isOffered());
}

// The first round leaves by the close button and must restore 2 and 0, which the second round then
// needs as its start. Confirming turns them into 0 and 2.
TEST(TrapLab, AResetCountsOnlyWhenAllPointsArePlacedAndConfirmed) {
  LabStage lab;
  lab.Grow(2);
  GameDataTool::SetTrapPropertyLevel(lab.kPins, "P_Damage", 2);
  lab.OpenPage("TrapInfoInTrapLab");
  for (const bool confirms : {false, true}) {
    lab.Use("TrapEnhanceBarItem", "Btn");
    lab.Use("ResetEnhancePanel", "Bg/ResetBtn");
    lab.Use("TrapEnhanceBarItemInReset", "Btn", 1);
    EXPECT_FALSE(Screens::Part("ResetEnhancePanel", "Bg/ConfirmBtn").Get<Button>()->Interactable());
    // Just one point is left to place here, so the other two presses must do nothing.
    for (int press = 0; press < 3; ++press) lab.Use("TrapEnhanceBarItemInReset", "Btn", 1);
    lab.Use("ResetEnhancePanel", confirms ? "Bg/ConfirmBtn" : "Bg/CloseBtn");
    EXPECT_EQ(lab.LevelOf("P_Damage"), confirms ? 0 : 2);
    EXPECT_EQ(lab.LevelOf("Property_CD"), confirms ? 2 : 0);
  }
  EXPECT_EQ(GameDataTool::GetTrapEnhancePoint(lab.kPins), 2);
}

TEST(TrapLab, ListsThePlayersBestTrapsFirstAndStepsAround) {
  LabStage lab;
  GameDataTool::SetTrapLevel(3, 2);
  lab.SetCount(5109, 5);
  const auto first = [](std::vector<int> traps) { return std::vector(traps.begin(), traps.begin() + 4); };
  // Trap 3 stands before trap 1 thanks to its level. Among these four the flag moves only trap 9,
  // from the first place to the third.
  EXPECT_EQ(first(LabCatalogue::List(true)), (std::vector{9, 3, 1, 7}));
  EXPECT_EQ(first(LabCatalogue::List(false)), (std::vector{3, 1, 9, 7}));

  const std::vector order{1, 6, 3, 9};
  const auto onWall = [](int id) { return LabCatalogue::IsIn(LabCatalogue::Group::Wall, id); };
  // Steps are counted in indices and wrap at both ends, passing over traps that the filter
  // refuses. From index 3 forwards, trap 1 is no wall trap, so index 1 with trap 6 follows.
  // Backwards from index 1 it is index 3. If no other trap fits, the step ends where it began.
  EXPECT_EQ(LabCatalogue::Step(order, 3, 1, onWall), 1u);
  EXPECT_EQ(LabCatalogue::Step(order, 1, -1, onWall), 3u);
  EXPECT_EQ(LabCatalogue::Step(order, 2, 1, [](int id) { return id == 3; }), 2u);
  EXPECT_EQ(LabCatalogue::ScrollPosition(1, 2, 3), 1);
  EXPECT_EQ(LabCatalogue::ScrollPosition(7, 13, 3), 0.5f);
}

// The old lab pays at each press: 20 - 8 leaves 12 nuts against 11 for the next level. The level's
// point and the one drawn out of the second property both go into the first, giving 2 and -1.
// Leaving the tab reports this.
TEST(OldLab, EachPressIsALevelWhosePointMovesFreely) {
  LabStage lab;
  const char* tab = "EnhanceOperationView";
  HeardEvents<TrapEnhanceEvent::TrapPoint> reports;
  lab.SetCount(lab.kNuts, 20);
  GameDataTool::AddTrapExtractPoint(lab.kPins, 1);
  lab.OpenPage("TrapEnhancePanel");
  lab.Use(tab, "Bottom/LevelUpBtn");
  EXPECT_EQ(Reads(tab, "LevelQuality"), "LV.1");
  EXPECT_EQ(Reads(tab, "Bottom/BarBG/MatNumText"), "12/11");
  lab.Use("EnhanceBarItem", "EnhanceBar/ExtractBtn", 1);
  EXPECT_FALSE(Shows("EnhanceBarItem", "EnhanceBar/ExtractBtn", 1));
  for (int point = 0; point < 2; ++point) lab.Use("EnhanceBarItem", "EnhanceBar/AddBtn");
  EXPECT_FALSE(Shows("EnhanceBarItem", "EnhanceBar/AddBtn"));
  lab.Use("TrapEnhancePanel", "Background/Toggle Group/Toggle-Story");
  EXPECT_EQ(reports.back().enhancenProp, "Damage_2,WaitTime_-1");

  lab.Use("TrapEnhancePanel", "Background/Toggle Group/Toggle-Enhance");
  // The refresh takes the moved points back, including the extracted one. Property_CD returns from
  // -1 to 0, and just the point that came with the level is free again.
  lab.Use(tab, "RefreshBtn");
  EXPECT_EQ(lab.LevelOf("Property_CD"), 0);
  EXPECT_EQ(Reads(tab, "EnhancePoint/PointText"), "1");
}

// The next start resets a trap with a property beyond 16.
TEST(OldLab, RaisesNoTrapBeyondItsLevelAndNoPropertyBeyondSixteen) {
  const char* add = "EnhanceBar/AddBtn";
  LabStage lab;
  lab.SetCount(lab.kNuts, 0);
  lab.Grow(4);
  lab.OpenPage("TrapInfoInTrapLab");
  lab.Use("TrapEnhanceBarItem", "Btn");
  lab.Use("ResetEnhancePanel", "Bg/ResetBtn");
  // All four points of level 4 go into the second property in the new lab. The old lab must see
  // them as spent and offer none to add, and the card in the overview must show no bubble for
  // them.
  for (int point = 0; point < 4; ++point) lab.Use("TrapEnhanceBarItemInReset", "Btn", 1);
  lab.Use("ResetEnhancePanel", "Bg/ConfirmBtn");
  lab.OpenPage("TrapEnhancePanel");
  EXPECT_FALSE(Shows("EnhanceBarItem", add));
  EXPECT_EQ(Reads("EnhanceOperationView", "EnhancePoint/PointText"), "0");
  UIManager::OpenView("TrapLabOverview");
  lab.Run(0.3);
  EXPECT_FALSE(Shows("TrapCard_Lab", "Red/Bubble/AddP"));

  lab.Grow(16, {1});
  GameDataTool::ResetTrapPropertyLevel(lab.kPins);
  lab.OpenPage("TrapEnhancePanel");
  // The reset frees 16 points and the extraction adds a seventeenth. The loop tries to put all 17
  // into one property, which stops at 16 and leaves 1 point over.
  lab.Use("EnhanceBarItem", "EnhanceBar/ExtractBtn", 1);
  for (int point = 0; point < 17; ++point) lab.Use("EnhanceBarItem", add);
  EXPECT_EQ(lab.LevelOf("P_Damage"), 16);
  EXPECT_EQ(Reads("EnhanceOperationView", "EnhancePoint/PointText"), "1");
}

TEST(OldLab, NamesTheQualityThatALevelHasBrought) {
  LabStage lab;
  lab.Grow(5, {1, 2});
  lab.SetCount(lab.kNuts, 9999);
  lab.OpenPage("TrapEnhancePanel");
  lab.Use("EnhanceOperationView", "Bottom/LevelUpBtn");
  EXPECT_THAT(Reads("TrapEnhancePanel", "Background/TrapInfo/TextInfoPanel/Bg2/TrapNameText"),
              testing::HasSubstr(I18NVM::TextOf("TrapQuality_1")));
}

TEST(OldLab, KeepsAllButOneSkillForCoins) {
  LabStage lab;
  const char *panel = "TrapSkillResetPanel", *recast = "BG/SkillPanelBottom/ResetBtn";
  HeardEvents<TrapEnhanceEvent::TrapSkillRefresh> recasts;
  lab.Grow(5, {1, 2, 3});
  lab.SetCount(lab.kHighStone, 1);
  // The price is that of locking the skills 1 and 3, the first and third slots below. One coin
  // less must lead to a message box and no recast, the exact price to a recast that leaves neither
  // coins nor stone.
  const int price = GrowthRules::LockPrice({1, 3});
  lab.SetCount(lab.kCoins, price - 1);
  lab.OpenPage("TrapEnhancePanel", true);
  lab.Use("TrapSkillOperationView", "SkillInfo/RecastBtn");
  lab.Use("SkillLockItem", "", 0);
  lab.Use("SkillLockItem", "", 2);
  lab.FindOpen(panel)->As<TrapSkillResetPanel>()->RefreshTrapAndSkill();  // the locks outlast it
  // With two of three skills locked the last one cannot be locked too, or the recast would have
  // nothing to change.
  EXPECT_FALSE(Screens::Part("SkillLockItem", "", 1).Get<Button>()->Interactable());
  EXPECT_EQ(Reads(panel, "BG/SkillPanelBottom/DiamImg"), ToText(price));
  lab.Use(panel, recast);
  EXPECT_TRUE(recasts.empty());
  lab.Use("MessageBox", "Content/CloseBtn");

  lab.SetCount(lab.kCoins, price);
  lab.Use(panel, recast);
  lab.Run(0.5);
  ASSERT_EQ(recasts.size(), 1u);
  EXPECT_EQ(lab.Skills(), (std::vector{1, recasts[0].skills.at(0), 3}));
  EXPECT_EQ(lab.Count(lab.kCoins) + lab.Count(lab.kHighStone), 0);
  EXPECT_FALSE(lab.FindOpen(panel) || lab.FindOpen("NoClickMaskView"));
}

// The only skill is lost in an empty draw. The view must then switch to its text for no skills and
// hide the recast button, which would have no slot to work on.
TEST(OldLab, ShowsEmptySlotsAfterAnEmptyRecast) {
  LabStage lab;
  lab.Grow(5, {1});
  lab.LimitSkills(0);
  lab.SetCount(lab.kLowStone, 1);
  lab.OpenPage("TrapEnhancePanel", true);
  lab.Use("TrapSkillOperationView", "SkillInfo/RecastBtn");
  lab.Use("TrapSkillResetPanel", "BG/SkillPanelBottom/ResetBtn");
  lab.Run(0.5);
  EXPECT_TRUE(Shows("TrapSkillOperationView", "NoSkillText"));
  EXPECT_FALSE(Shows("TrapSkillOperationView", "SkillInfo/RecastBtn"));
}
