#include "level/TrapActions.h"

#include "config/TrapTables.h"
#include "level/OperatorMaskEnum.h"
#include "tests/ui/ingame/HudStage.h"

using namespace game;

// Each thing that stands in the way, one after another.
TEST(TrapActions, TellWhyNotAndThenDoNothing) {
  HudStage stage;
  constexpr int kID = HudStage::kSpike;
  stage.Values(kID).PlaceCD = 5;
  const auto take = [](TrapRefusal expected) { EXPECT_EQ(TrapActions::CheckTake(kID), expected); };
  take(TrapRefusal::None);
  stage.flags = {};
  take(TrapRefusal::NotNow);
  stage.flags = {LevelLogicAttribute::TrapPlaceEnable, LevelLogicAttribute::IsOver};
  take(TrapRefusal::NotNow);
  stage.flags = {LevelLogicAttribute::TrapPlaceEnable};
  stage.Traps().SetBannedTraps({kID});
  take(TrapRefusal::Forbidden);
  stage.Traps().SetBannedTraps({});

  TrapBase& trap = stage.Hold(kID, {1, 2});
  EXPECT_EQ(TrapActions::CheckPlace(trap), TrapRefusal::DoesNotFit);
  trap.GetTransform().SetPosition(stage.Place({2, 2}));
  const int price = stage.Traps().GetTrapPrice(kID);
  stage.Level().SetCoins(price - 1);
  EXPECT_EQ(TrapActions::CheckPlace(trap), TrapRefusal::TooFewCoins);
  EXPECT_FALSE(TrapActions::Place(trap));
  take(TrapRefusal::TooFewCoins);
  stage.Level().SetCoins(price);
  EXPECT_TRUE(TrapActions::Place(trap));
  EXPECT_EQ(stage.Level().Coins(), 0);
  take(TrapRefusal::CoolingDown);

  EXPECT_EQ(TrapActions::CheckUpgrade(trap), TrapRefusal::TooFewCoins);
  EXPECT_FALSE(TrapActions::Upgrade(trap));
  trap.Frozen(5);
  EXPECT_EQ(TrapActions::CheckMove(trap), TrapRefusal::Frozen);
  EXPECT_FALSE(TrapActions::Move(trap));
  LevelManager::Instance().TrapOperatorMask = ~static_cast<int>(OperatorMaskEnum::sell);
  EXPECT_FALSE(TrapActions::Sell(trap));
  LevelManager::Instance().TrapOperatorMask = -1;

  stage.Level().SetCoins(10000);
  TrapBase* best = &trap;
  while (TrapBase* next = TrapActions::Upgrade(*best)) best = next;
  EXPECT_EQ(TrapActions::CheckUpgrade(*best), TrapRefusal::HighestLevel);
  EXPECT_TRUE(TrapActions::Sell(*best));
}

TEST(TrapActions, ABoardTurnsToWaterWithinItsReachADoorToTheRoadAndPinsStayAsTheyAre) {
  constexpr int kBoard = 3, kBoltDoor = 9;
  TrapStage stage({"XX~XX", "XX#XX", "S...C", "X.X.X", "X~XXX"});
  const auto facingAfterwards = [&](int id, Int2 cell) {
    TrapBase& trap = stage.Hold(id, cell, TrapStage::kRight);
    TrapActions::TurnToUse(trap);
    return Angle(trap.GetTransform().Rotation(), Quat::Euler(0, TrapStage::kDown, 0));
  };
  EXPECT_NEAR(facingAfterwards(kBoard, {2, 1}), 0, 1);
  EXPECT_NEAR(facingAfterwards(kBoltDoor, {1, 2}), 0, 1);
  EXPECT_NEAR(facingAfterwards(TrapStage::kSpike, {2, 1}), 90, 1);
}
