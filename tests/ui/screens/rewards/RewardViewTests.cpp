/*
 * Plays the reward popups, the gift box and the candy milestones with clicks, Escape and measured
 * waits. Much depends on timing: input that comes too early must be ignored, and a later one must
 * turn the page, open the box or close the view. Other tests check what is booked in the save
 * against what is shown, since chests and traps in a list of rewards are not kept as plain items.
 */
#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "tests/shop/ShopStage.h"
#include "tests/ui/screens/Screens.h"
#include "ui/screens/rewards/CandyMilestones.h"
#include "ui/screens/rewards/GetItemView.h"
#include "ui/screens/rewards/GetItemViewV2.h"
#include "ui/screens/rewards/NewTrapBoxView.h"
#include "ui/screens/rewards/Rewards.h"

using namespace game;

TEST(RewardPopup, ShowsItemsAndThenToolsPageByPage) {
  ShopStage game;
  GetItemView::Params gift;
  // Seven items and four screwdrivers in mixed order. They are sorted into pages of up to six
  // items and then pages of up to three tools: 6, 1, 3, 1.
  for (const int id : {5101, 2001, 2002, 5102, 2003, 2004, 5103, 2005, 2006, 5011, 5104})
    gift.m_ItemInfoDic[id] = 1;
  UIManager::OpenView("GetItemView", gift);
  game.Run(0.5);
  // Neither this key nor the click may skip the first page, which is still counted below.
  game.PressKey(Key::Escape);
  game.Click({0, 0});
  game.Run(2);
  std::vector<Int2> pages;
  // The limit of nine pages ends the loop if the popup never closes.
  while (game.FindOpen("GetItemView") && pages.size() < 9) {
    pages.push_back({static_cast<int>(Screens::AllOpen("GetItemSItemView").size()),
                     static_cast<int>(Screens::AllOpen("GetBreakToolEffectView").size())});
    game.Click({0, 0});
  }
  EXPECT_EQ(pages, (std::vector<Int2>{{6, 0}, {1, 0}, {0, 3}, {0, 1}}));
}

TEST(RewardPopup, ItsCallbackRunsOnceAndMayOpenItAgain) {
  ShopStage game;
  int calls = 0;
  // Closes and reopens the popup from within its own callback. The second popup has no callback,
  // so any further call would come from the first one running twice.
  const Action again = [&] {
    ++calls;
    UIManager::CloseView("GetItemView");
    UIManager::OpenView("GetItemView", GetItemView::Params{.m_ItemInfoDic = {{1002, 5}, {5011, 1}}});
  };
  UIManager::OpenView("GetItemView", GetItemView::Params{.m_ItemInfoDic = {{2001, 1}}, .callBack = again});
  game.Run(1);
  game.PressKey(Key::Escape);
  game.Run(1);
  const auto cells = Screens::AllOpen("GetItemSItemView");
  ASSERT_EQ(cells.size(), 2u);
  // Two cells are centred as a row, so their x positions are opposite.
  EXPECT_EQ(cells[0]->GetTransform().LocalPosition().x, -cells[1]->GetTransform().LocalPosition().x);
  game.PressKey(Key::Escape);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(game.FindOpen("GetItemView"));
}

TEST(RewardPopup, APictureCanBeClosedOnlyAfterAMoment) {
  ShopStage game;
  int calls = 0;
  UIManager::OpenView("GetItemViewV2", GetItemV2Params{"Prop", "Prop_3001", [&] { ++calls; }});
  // At 0.3 s both the key and the click are ignored; half a second later one click closes the
  // picture and runs the callback once.
  game.Run(0.3);
  game.PressKey(Key::Escape);
  game.Click({0, 0});
  EXPECT_EQ(calls, 0);
  game.Run(0.5);
  game.Click({0, 0});
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(game.FindOpen("GetItemViewV2"));
}

TEST(RewardPopup, ScrewdriversCountUpToAllThatWereGained) {
  ShopStage game;
  // The count already includes the gain, so the bar starts at 9 - 8 = 1 and climbs to 9.
  game.SetCount(5101, 9);
  UIManager::OpenView("GetItemView",
                      GetItemView::Params{.m_ItemInfoDic = {{5101, 8}}, .ShowTranslatedInfo = true});
  game.Run(0.3);
  EXPECT_TRUE(game.FindOpen("TranslatedCoinTip"));
  EXPECT_EQ(Screens::Reads("GetBreakToolEffectView", "Progress/BarBg/Count"), "1");
  game.Run(3);
  EXPECT_EQ(Screens::Reads("GetBreakToolEffectView", "Progress/BarBg/Count"), "9");
  game.PressKey(Key::Escape);
  EXPECT_FALSE(game.FindOpen("TranslatedCoinTip"));
}

TEST(GiftBox, OpensOnceItHasLandedAndOnlyThenGivesItsTrap) {
  ShopStage game;
  // The trap is announced here but not yet held; that comes with the opening of the box.
  GameDataTool::AddNewTrap(6);
  // Input is off before the box comes and must be off again after it, though the box itself takes
  // clicks meanwhile.
  UIManager::ActiveInput(false);
  UIManager::EnqueueDataPopupWindow("globe", "NewTrapBoxView", NewTrapBoxParams{6});
  UIManager::FlushPopupWindowQueue("globe");
  // Too early: the box is still falling, and two seconds later the trap isn't held. The second
  // click opens it, the third closes the view.
  game.Click({0, 0});
  game.Run(2);
  EXPECT_FALSE(GameDataTool::IsHoldTrap(6));
  game.Click({0, 0});
  game.Run(1.5);
  EXPECT_TRUE(GameDataTool::IsHoldTrap(6));
  game.Click({0, 0});
  game.Run(0.3);
  EXPECT_FALSE(game.FindOpen("NewTrapView") || game.FindOpen("NewTrapBoxView"));
  EXPECT_FALSE(UIManager::CheckIsUIInputActive());
}

// As items they would be worth nothing.
TEST(Rewards, ChestsAreOpenedAndTrapsPresentedWhereverTheyComeFrom) {
  ShopStage game;
  const int nuts = game.Count(game.kNuts);
  UIUtilities::GetItemAndShow({{5012, 2}, {12, 1}, {5101, 1}}, PropComeFromType::Mail);
  // The two chests are opened on arrival, so none is left and the nuts have grown. Their panel
  // waits until the reward popup is closed.
  EXPECT_EQ(game.Count(5012), 0);
  EXPECT_GT(game.Count(game.kNuts), nuts);
  EXPECT_TRUE(GameDataTool::HasTrap(12));
  game.CloseRewards();
  EXPECT_TRUE(game.FindOpen("OpenChestPanel"));

  // Puts a chest straight into the save, past the reward code; the refill has to open it.
  GameDataTool::ModifyROIItemCount(5013, 1, PropComeFromType::Null, PropCostForType::Null);  // in old saves
  game.Refill();
  EXPECT_EQ(game.Count(5013), 0);
}

TEST(Milestones, AreClaimedOnceAndOnlyAsFarAsTheyAreReached) {
  ShopStage game;
  // The thresholds are 1, 2, 3 and 60 candies. The second milestone gives pack 2, the others pack
  // 1.
  CfgManager::Instance().Store<CandyCountRewardInfoConfigTable>(
      {{0, "1", 1, 1}, {1, "2", 2, 2}, {2, "3", 3, 1}, {3, "4", 60, 1}});
  CfgManager::Instance().Store<CandyCountRewardPackConfigTable>(
      {{.ID = 1, .RewardIDs = {1005}, .RewardNums = {100}},
       {.ID = 2, .RewardIDs = {5012}, .RewardNums = {2}}});
  GameDataTool::UnlockLevel(201);
  GameDataTool::SetLevelScore(201, LevelMode::Easy, 100, 3, false);
  const int before = game.Count(1005);
  // Index 1 includes index 0: 100 of item 1005 from the first, two chests from the second.
  CandyMilestones::ClaimUpTo(1);
  EXPECT_EQ(game.Count(1005), before + 100);
  EXPECT_EQ(game.Count(5012), 0);
  EXPECT_FALSE(game.FindOpen("OpenChestPanel"));
  game.CloseRewards();
  EXPECT_TRUE(game.FindOpen("OpenChestPanel"));
  // The first pass adds the third milestone's 100, making 200 in all; the second pass adds
  // nothing, and the one at 60 stays unclaimed.
  for (int again = 0; again < 2; ++again) CandyMilestones::ClaimAll();
  EXPECT_EQ(game.Count(1005), before + 200);
  EXPECT_FALSE(GameDataTool::IsGetCandyReward(3));
}
