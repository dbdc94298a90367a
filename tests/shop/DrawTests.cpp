// The draws of materials and of the trap shop's traps.
#include "config/CfgManager.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapTables.h"
#include "shop/StrengthHelper.h"
#include "tests/shop/ShopStage.h"

using namespace game;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Only these traps exist, and the player has the first one.
void KeepOnlyTraps(const std::vector<int>& ids) {
  // The records are copied while the full table is still there. Once Store has put the short list
  // in its place, the ids left out can't be looked up.
  std::vector<TrapInfo> traps;
  for (const int id : ids) traps.push_back(*CfgManager::GetTable<TrapInfoTable>().GetRecord(id));
  GameDataTool::ClearTraps();
  CfgManager::Instance().Store<TrapInfoTable>(traps);
  if (!ids.empty()) GameDataTool::ViewNewTrapTips(ids[0]);
}

// Sixty draws make a miss very unlikely: of three equally likely tools, one stays unseen in fewer
// than one run in ten billion (3 * (2/3)^60). The set drops repeats and sorts, so callers can
// compare in ascending order.
std::set<int> ToolsOfManyDraws() {
  std::set<int> tools;
  for (int i = 0; i < 60; ++i) tools.insert(StrengthHelper::RandomOneOwnedBreakTool());
  return tools;
}

}  // namespace

TEST(StrengthHelper, DrawsToolsThatThePlayerCanUseBeforeOthers) {
  ShopStage stage;
  KeepOnlyTraps({1, 2, 3});
  EXPECT_THAT(ToolsOfManyDraws(), ElementsAre(5101));
  // With its total at the limit, 5101 is no longer a tool to prefer, and the draw opens to all
  // three.
  stage.SetCount(5101, TrapEnhanceGlobalSetting::Get().BreakToolTotalLimit);
  EXPECT_THAT(ToolsOfManyDraws(), ElementsAre(5101, 5102, 5103));
}

TEST(StrengthHelper, GivesFewerOrNoneWhenToolsRunOut) {
  ShopStage stage;
  KeepOnlyTraps({1, 2, 3});
  // 5102 is on offer already and is passed over, so a wish for six tools brings two.
  GameDataTool::SetShopBreakTools({{.mToolID = 5102}});
  std::vector<int> offered;
  for (const BreakToolData& offer : StrengthHelper::RandomBreakTools(6)) offered.push_back(offer.mToolID);
  EXPECT_THAT(offered, UnorderedElementsAre(5101, 5103));

  // Without any trap there is no tool to change crystals into, so both crystals must stay.
  KeepOnlyTraps({});
  EXPECT_TRUE(StrengthHelper::RandomHoldTrapTools(1).empty());
  stage.SetCount(StrengthHelper::EnergyCrystalID(), 2);
  StrengthHelper::ChangeEnergyToBreakTool();
  EXPECT_EQ(stage.Count(StrengthHelper::EnergyCrystalID()), 2);
}

TEST(StrengthHelper, DrawsDifferentNumbers) {
  TestHost host;
  // The upper bound is excluded: 3 to 7 holds exactly the four numbers wanted. An empty range
  // gives its lower bound, and one that is too small gives all it has and logs an error.
  EXPECT_THAT(StrengthHelper::GetRandomNum(4, 3, 7), UnorderedElementsAre(3, 4, 5, 6));
  EXPECT_THAT(StrengthHelper::GetRandomNum(1, 5, 5), ElementsAre(5));
  EXPECT_THAT(StrengthHelper::GetRandomNum(3, 0, 2), ElementsAre(0, 1));
  EXPECT_TRUE(host.Logged("RandomError"));
}

TEST(StrengthHelper, DrawsLowStonesUpToTheirRate) {
  TestHost host;
  UseGameTables();
  // A rate of 0.5 covers the draws 0 to 500 of 1001, so 501 is the first to bring the other stone.
  // The added half keeps the fraction in the middle of its step, away from rounding.
  for (const auto& [draw, stone] : {Int2{500, 5009}, Int2{501, 5010}}) {
    Random::Replace([draw] { return (draw + 0.5) / 1001; });
    EXPECT_THAT(StrengthHelper::RandomResetStone(2, 0.5f), ElementsAre(Int2{stone, 1}, Int2{stone, 1}));
  }
}

TEST(TrapLabManager, SortsItsTrapsAndDrawsThoseThatThePlayerLacks) {
  ShopStage stage;
  const TrapLabManager& catalogue = TrapLabManager::Instance();
  EXPECT_THAT(catalogue.GetWallTrap(), testing::IsSupersetOf({7, 39}));  // on a wall, and in place of one
  EXPECT_THAT(catalogue.GetGroundTrap(), testing::Contains(10));
  EXPECT_EQ(catalogue.GetTrapIDByIndex(99, TrapLabManager::kWallTraps), 1);

  for (const int trap : catalogue.GetAllTrap())
    if (trap != 8 && trap != 12) GameDataTool::ViewNewTrapTips(trap);
  // Five are wanted, but just two are lacking.
  EXPECT_THAT(catalogue.GetRandomSellTrap(5), ElementsAre(8, 12));
  GameDataTool::ViewNewTrapTips(8);
  EXPECT_EQ(catalogue.GetRandomSellTrap(), 12);
  GameDataTool::AddNewTrap(12);  // it is the player's, though it hasn't been presented yet
  EXPECT_EQ(catalogue.GetRandomSellTrap(), -1);
}
