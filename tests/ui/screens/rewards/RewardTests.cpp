/*
 * Checks what the player gets from a list of rewards and which popups tell of it. The stage starts
 * from a fresh account and its own limit for screwdrivers; tests give rewards, compare the saved
 * counts, and then close the popups in turn, collecting their contents as text. Counts are booked
 * before the popups are looked at, while the callback waits until the last one is closed.
 */
#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapGrowthTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "tests/ui/ViewStage.h"
#include "ui/screens/rewards/GetItemView.h"
#include "ui/screens/rewards/Rewards.h"

using namespace game;

namespace {

// A screwdriver's id is kAnyTool plus the id of its trap, so 5101 belongs to trap 1.
constexpr int kTool = 5101, kAnyTool = 5100, kStone = 5009;

// A new player, who can ever gain ten screwdrivers of a kind; each further one is worth five coins.
struct Rewards : ViewStage {
  Rewards() {
    GameDataTool::Init();
    GameDataTool::InitAccountData();
    Step();
    TakeLog();  // there are no saves yet
    CfgManager::Instance().Store<TrapEnhanceGlobalSettingTable>(
        {{.ID = "EnhanceSetting", .BreakToolTotalLimit = 10, .BreakUpToolToCoin = 5}});
  }
  void Gain(int id, int count) {
    GameDataTool::ModifyROIItemCount(id, count, PropComeFromType::Shop, PropCostForType::Null);
  }
  // Closes what is shown, one popup after another, and tells what it was.
  std::vector<std::string> LookAtAll() {
    std::vector<std::string> seen;
    // Closing a popup and stepping one frame brings the next, so the loop ends when none is left.
    for (IUIView* view = FindOpen(UIViewName::GetItemView); view; view = FindOpen(UIViewName::GetItemView)) {
      const GetItemView::Params& shown = view->As<GetItemView>()->UIParameters();
      std::string text;
      for (const auto& [id, count] : shown.m_ItemInfoDic) text += ToText(id) + "x" + ToText(count) + " ";
      seen.push_back(text + (shown.ShowTranslatedInfo ? "exchanged" : ""));
      view->CloseSelf();
      Step();
    }
    return seen;
  }
  const int coin = ROIGlobalConfig::Get().CoinItemID;
};

}  // namespace

TEST(Rewards, AreGivenAndShownOneAfterAnother) {
  Rewards game;
  const int before = GameDataTool::GetROIItemCount(game.coin);
  int ends = 0;
  // The coins stand here twice: 20 and 30 are merged into one 1002x50, shown last in a popup of
  // its own.
  const std::vector<Int2> rewards = {{game.coin, 20}, {kStone, 1}, {kTool, 2}, {game.coin, 30}};
  UIUtilities::GetItemAndShow(rewards, PropComeFromType::Shop, {.cb = [&] { ++ends; }});
  EXPECT_EQ(GameDataTool::GetROIItemCount(game.coin), before + 50);
  EXPECT_EQ(GameDataTool::GetROIItemCount(kStone), 1);
  EXPECT_EQ(GameDataTool::GetTrapBreakUpToolCountByToolID(kTool), 2);
  EXPECT_EQ(ends, 0);
  EXPECT_THAT(game.LookAtAll(), testing::ElementsAre("5009x1 5101x2 ", "1002x50 "));
  EXPECT_EQ(ends, 1);

  UIUtilities::GetItemAndShow(rewards, PropComeFromType::LuckySpinner, {.areToolsApart = true});
  EXPECT_THAT(game.LookAtAll(), testing::ElementsAre("5009x1 ", "5101x2 ", "1002x50 "));
  // An empty list shows nothing and doesn't run the callback, so the count stays at 1.
  UIUtilities::GetItemAndShow({}, PropComeFromType::Shop, {.cb = [&] { ++ends; }});
  EXPECT_THAT(game.LookAtAll(), testing::IsEmpty());
  EXPECT_EQ(ends, 1);
}

TEST(Rewards, ScrewdriversBeyondTheLimitBecomeCoins) {
  Rewards game;
  // With 9 of 10 gained, one of the next three fits and two become 2 * 5 = 10 coins. After that
  // none fits: 3 * 5 = 15 coins, and the popup is marked as exchanged.
  game.Gain(kTool, 9);
  UIUtilities::GetItemAndShow({{kTool, 3}}, PropComeFromType::Shop);
  EXPECT_THAT(game.LookAtAll(), testing::ElementsAre("5101x1 ", "1002x10 "));
  UIUtilities::GetItemAndShow({{kTool, 3}}, PropComeFromType::Shop);
  EXPECT_THAT(game.LookAtAll(), testing::ElementsAre("1002x15 exchanged"));
}

TEST(Rewards, RandomScrewdriversAreForTrapsThatThePlayerHas) {
  Rewards game;
  // The choice is random, so it is tried twenty times.
  for (int i = 0; i < 20; ++i) {
    bool isTranslated = false;
    for (const Int2 item : UIUtilities::GetTrueItem(kAnyTool, 1, isTranslated, true))
      EXPECT_TRUE(GameDataTool::IsHoldTrap(item.x - kAnyTool)) << item.x;
  }
}
