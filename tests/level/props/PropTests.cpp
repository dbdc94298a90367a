/*
 * Tests the items a player can use in a level: those brought along, which act at its start, and
 * those in the bar, which are placed as traps, explained when held, and sold when the slot is
 * empty. Each test plays the whole game through script lines and then compares the item counts,
 * coins and open views. Pointer and button are set directly where a press has to last or move. As
 * the button stays down until it is released, the order of those steps matters.
 */
#include <gtest/gtest.h>

#include "config/ItemTables.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "level/cards/CardBox.h"
#include "shop/ShopManager.h"
#include "story/cameras/CameraController.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"
#include "traps/TrapBase.h"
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
  // A position off the map, which must be logged and passed over without stopping the items after
  // it.
  stage.Change<PresetTrapConfigTable>([](auto& row) { row.Traps.push_back({.ID = 1, .PositionZ = -3}); });
  const int props[] = {2001, 2002, 2003, 5001, 5002, 5003};
  for (const int id : props) stage.Play(Format("set item {0} 1\nbring {0}", id));
  // The coins are 280, set for this level by RunStage, 7 from item 5001 and 200 from the rest.
  // Item 2001 has worked by now but is still counted, as the items are taken away when the rounds
  // begin.
  stage.Play("level 104\nexpect coins 487\nexpect traps 3\nexpect item 2001 1\nwait-for round 1 10");
  EXPECT_TRUE(FindComponent<CardBox>());
  EXPECT_TRUE(stage.Logged("Item 5003 is no prop") && stage.Logged("can't be placed at (0, -3)"));
  // Even the one that does nothing is spent.
  for (const int id : props) EXPECT_EQ(GameDataTool::GetROIItemCount(id), 0) << id;

  TrapBase& pins = *TrapManager::Instance().GetInGameTraps().back();
  pins.restartCooling();
  // After one second of three, 2 would be left without the clocks. With them it is 1.
  pins.ChangeCD(3);
  stage.Run(1);
  float left = 0;
  pins.GetRemainedCD(left);
  EXPECT_NEAR(left, 1, 0.1);
  EXPECT_FALSE(stage.FindOpen("ReduceCDEffectView"));
}

TEST(Props, OneOfTheBarIsSpentOnlyWhenItsTrapStandsAndThenDoesWhatItSays) {
  // Each item has its own sign that it worked: the thief is hurt, frozen, or thrown into the air.
  const struct {
    int item;
    bool (*hasWorked)(const EnemyController& thief);
  } cases[] = {
      {2004, [](const EnemyController& thief) { return thief.CurrHP() < thief.MaxHP(); }},
      {2005, [](const EnemyController& thief) { return thief.InternalData().FrozenData.FrozenFlag; }},
      {2006, [](const EnemyController& thief) { return thief.GetTransform().Position().y > 2; }},
  };
  RunStage stage;
  // No wave comes during the test, so the thief created below is the one the item meets.
  stage.Change<EnemyGeneratorInfoTable>([](auto& wave) { wave.Interval = 1000; });
  stage.Play("meet 4\nset item 2004 2\nset item 2005 2\nset item 2006 2\nlevel 104\nwait-for round 1 10");
  CameraController::Instance().levelCamera.AndroidParams.mClickLimitZoom = {-0.5f, 0.5f, 0.5f, -0.5f};
  int slot = 0;
  for (const auto& [item, hasWorked] : cases) {
    SCOPED_TRACE(item);
    Ref<EnemyController> thief;
    // Cancelling comes first: the count must still be 2 when the second round of this loop begins.
    for (const std::string button : {"Cancel", "Confirm"}) {
      EXPECT_EQ(GameDataTool::GetROIItemCount(item), 2);
      stage.Play(Format("wait 0.5\nclick ItemBar/#{0}/BG\nwait 1\ntap-cell 7 2\nwait 0.5", slot + 1));
      // The thief is created right before the trap is confirmed, next to its cell, so that it
      // can't have walked away.
      if (button == "Confirm")
        EnemyGenerator::Instance().Generate(
            4, Int2{6, 2}, {4, 13}, [&](EnemyController& unit) { thief = &unit; }, 0);
      stage.Press("TrapControl/Button-" + button);
    }
    EXPECT_EQ(GameDataTool::GetROIItemCount(item), 1);
    EXPECT_TRUE(stage.RunUntil([&] { return thief && hasWorked(*thief); }, 10));
    // One trap belongs to the level itself. Waiting for the count to return to it, with thieves
    // falling meanwhile, also clears the road for the next item.
    EXPECT_TRUE(stage.DefendUntil([&] { return stage.TrapCount() == 1; }, 30)) << "it is used up";
    ++slot;
  }
}

// Returns with the button still down, so the caller decides whether the press ends in a release, a
// drag or something covering the slot. The pointer gets a moment to arrive before the button goes
// down.
const UIRect& HoldFirstSlot(RunStage& stage) {
  const UIRect& slot = *stage.FindOpen("ItemBar")->GetTransform().Child(0)->As<UIRect>();
  Input::MovePointer(Canvas::LocalToScreen(slot, slot.LocalRect().Center()));
  stage.Run(0.1);
  Input::SetButton(0, true);
  stage.Run(0.6);
  return slot;
}

TEST(Props, AHeldSlotExplainsItselfBesideTheBarAndIsNotUsed) {
  RunStage stage;
  stage.Play("set item 2004 1\nlevel 104\nanswer off\nwait 1");
  const UIRect& slot = HoldFirstSlot(stage);
  ASSERT_TRUE(stage.FindOpen("PropInfoView"));
  EXPECT_LT(stage.FindOpen("PropInfoView")->Get<UIRect>("Background")->Corners()[2].x, slot.Corners()[0].x);
  // Letting go after a long hold must not count as a tap, which would open the controls for
  // placing.
  Input::SetButton(0, false);
  stage.Run(0.3);
  EXPECT_FALSE(stage.FindOpen("PropInfoView") || stage.FindOpen("TrapControl"));
}

TEST(Props, AHeldSlotIsUsedWhenItIsDraggedOffButNotWhenItIsCoveredOrSlidesAway) {
  RunStage stage;
  stage.Play("set item 2004 1\nlevel 104\nanswer off\nwait 1");
  HoldFirstSlot(stage);
  stage.Play("key Escape\nwait 0.5");
  EXPECT_TRUE(stage.FindOpen("PauseMenu"));
  EXPECT_FALSE(stage.FindOpen("TrapControl"));
  // Released while the menu is still open, so that closing it doesn't find the slot held.
  Input::SetButton(0, false);
  stage.Play("key Escape\nwait 0.5");

  HoldFirstSlot(stage);
  // The slot slides away from under a pointer that stands still. That must not be taken for a
  // drag, though the pointer ends outside the slot in both cases.
  Hold hud = LevelManager::Instance().HideHud();
  stage.Run(0.5);
  EXPECT_FALSE(stage.FindOpen("TrapControl"));
  Input::SetButton(0, false);
  hud.Release();
  stage.Run(0.5);

  HoldFirstSlot(stage);
  // Here the pointer itself leaves the slot with the button down, and that does use the item.
  Input::MovePointer({960, 540});
  stage.Run(0.1);
  EXPECT_TRUE(stage.FindOpen("TrapControl"));
}

TEST(Props, ThePassIsSoldOnceToWhoHasTheCoins) {
  RunStage stage;
  const int price = ShopManager::Instance().GetGlobalData()->treasurePassPrice;
  // One coin too few at first. The single coin given later makes the price exact, so 0 at the end
  // shows that it was taken once.
  stage.Play(Format("set item 1002 {0}\nopen BuyPassView", price - 1));
  stage.Press("BuyPassView/Image/BuyBtn");
  stage.Play("wait-for view MessageBox 1\nclose MessageBox\ngive item 1002 1");
  EXPECT_FALSE(GameDataTool::CheckTreasurePass());
  stage.Press("BuyPassView/Image/BuyBtn");
  EXPECT_TRUE(GameDataTool::CheckTreasurePass());
  EXPECT_EQ(GameDataTool::GetCoin(), 0);
}

TEST(Props, AnEmptySlotSellsOneOnceAndGivesAFewForAds) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  stage.Play("set item 1002 5000\nset item 2006 0\nlevel 104\nwait-for round 1 10");
  stage.Press("ItemBar/#1/BG");
  EXPECT_TRUE(LevelManager::Instance().IsPause);
  stage.Press("BuyPropView/Image/ButtonGroup/BuyButton");
  // A second click before another frame runs, while the view is still there. The coins below must
  // show one purchase.
  UIManager::GetUniqueOpeningView("BuyPropView")->Get<Button>("Image/ButtonGroup/BuyButton")->Clicked()();
  stage.Run(1);
  EXPECT_EQ(GameDataTool::GetCoin(), 5000 - ShopManager::Instance().GetItemPrice(2006, 1));
  EXPECT_FALSE(LevelManager::Instance().IsPause);

  int free = 0;
  // Ends when the offer no longer shows its ad button, which has to happen on the third one. The
  // limit of 5 keeps a button that stays from looping on.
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
