#include <gtest/gtest.h>

#include "config/ItemTables.h"
#include "level/cards/CardBox.h"
#include "levelmap/TerrainManager.h"
#include "shop/ShopManager.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "traps/TrapBase.h"
#include "ui/ingame/placing/TrapControlView.h"
#include "ui/ingame/props/BuyPropView.h"

namespace game {
namespace {

TEST(Props, ThoseBroughtAlongWorkOneAfterTheOtherAndAreSpentAtTheStart) {
  RunStage stage;
  // A second purse, a clock, and one that is nothing.
  stage.Change<ROIItemConfigTable>([](auto& item) {
    if (item.ID == 5001) item.Processor = "AddCoinProp", item.Param = 7;
    if (item.ID == 5002) item.Processor = "CDProp", item.Param = 50;
  });
  stage.Change<PresetTrapConfigTable>([](auto& row) { row.Traps.push_back({.ID = 1, .PositionZ = -3}); });
  const int props[] = {2001, 2002, 2003, 5001, 5002, 5003};
  for (const int id : props) stage.Play(Format("set item {0} 1\nbring {0}", id));
  stage.Play("level 104\nexpect coins 487\nexpect traps 3\nexpect item 2001 1\nwait-for round 1 10");
  EXPECT_TRUE(FindComponent<CardBox>());
  EXPECT_TRUE(stage.Logged("Item 5003 is no prop") && stage.Logged("can't be placed at (0, -3)"));
  for (const int id : props) EXPECT_EQ(GameDataTool::GetROIItemCount(id), 0) << id;

  TrapBase& pins = *TrapManager::Instance().GetInGameTraps().back();
  pins.restartCooling();
  pins.ChangeCD(3);
  stage.Run(1);
  float left = 0;
  pins.GetRemainedCD(left);
  EXPECT_NEAR(left, 1, 0.1);
  EXPECT_FALSE(stage.FindOpen("ReduceCDEffectView"));
}

TEST(Props, OneOfTheBarIsSpentOnlyWhenItsTrapStands) {
  RunStage stage;
  stage.Change<ROIItemConfigTable>([](auto& item) { item.Param = 1; });
  stage.Play("set item 2004 2\nlevel 104\nwait-for round 1 10");
  for (const bool isPlaced : {false, true}) {
    stage.Press("ItemBar/#1/BG");
    auto* hand = dynamic_cast<TrapControlView*>(stage.FindOpen("TrapControl"));
    ASSERT_TRUE(hand);
    hand->UIParameters().OperatingTrap->GetTransform().SetPosition(
        TerrainManager::Instance().GridIndex2Position({6, 7}));
    isPlaced ? hand->Confirm() : hand->Cancel();
    EXPECT_EQ(GameDataTool::GetROIItemCount(2004), isPlaced ? 1 : 2);
  }
}

TEST(Props, AnEmptySlotSellsOneOnceAndGivesAFewForAds) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  stage.Play("set item 1002 5000\nset item 2006 0\nlevel 104\nwait-for round 1 10");
  stage.Press("ItemBar/#1/BG");
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  stage.Press("BuyPropView/Image/ButtonGroup/BuyButton");
  UIManager::GetUniqueOpeningView("BuyPropView")->Get<Button>("Image/ButtonGroup/BuyButton")->Clicked()();
  stage.Run(1);
  EXPECT_EQ(GameDataTool::GetCoin(), 5000 - ShopManager::Instance().GetItemPrice(2006, 1));
  EXPECT_FALSE(LevelManager::Instance().IsPause);

  int free = 0;
  for (; free < 5; ++free) {
    const OpenedView offer = UIManager::OpenView(
        "BuyPropView", BuyPropView::Params{.ID = 2005, .TitleKey = "Prop_BuyProp", .isFreeGet = true});
    if (!offer->Get<Button>("Image/ButtonGroup/AdButton")->Owner().IsActive()) break;
    stage.Press("BuyPropView/Image/ButtonGroup/AdButton");
    ads.Watch();
    stage.Run(2);
  }
  EXPECT_EQ(free, 2);
  EXPECT_EQ(GameDataTool::GetROIItemCount(2005), 2);
}

}  // namespace
}  // namespace game
