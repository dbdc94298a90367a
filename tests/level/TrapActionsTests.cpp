/*
 * Checks that trap actions give the right reason for a refusal and leave things as they were, and
 * that a held trap turns to a useful side by itself. The first test keeps one stage and goes
 * through the refusals in order, clearing one obstacle before it meets the next, so its steps rely
 * on the coins, flags and trap left by those above. The second builds a new stage from a small map
 * for each case and answers the event through which the goal of the wave is asked for.
 */
#include "level/TrapActions.h"

#include "config/EnemyGenerateContainer.h"
#include "config/TrapTables.h"
#include "core/EventIds.h"
#include "level/OperatorMaskEnum.h"
#include "tests/ui/ingame/HudStage.h"

using namespace game;

// Each thing that stands in the way, one after another.
TEST(TrapActions, TellWhyNotAndThenDoNothing) {
  HudStage stage;
  constexpr int kID = HudStage::kSpike;
  // A cooldown long enough to be still running when the trap is taken again right after it was
  // placed.
  stage.Values(kID).PlaceCD = 5;
  const auto take = [](TrapRefusal expected) { EXPECT_EQ(TrapActions::CheckTake(kID), expected); };
  take(TrapRefusal::None);
  stage.flags = {};
  take(TrapRefusal::NotNow);
  // The end of the level outweighs the permission to place.
  stage.flags = {LevelLogicAttribute::TrapPlaceEnable, LevelLogicAttribute::IsOver};
  take(TrapRefusal::NotNow);
  stage.flags = {LevelLogicAttribute::TrapPlaceEnable};
  stage.Traps().SetBannedTraps({kID});
  take(TrapRefusal::Forbidden);
  stage.Traps().SetBannedTraps({});

  TrapBase& trap = stage.Hold(kID, {1, 2});
  EXPECT_EQ(TrapActions::CheckPlace(trap), TrapRefusal::DoesNotFit);
  // The check goes by where the trap stands now, so moving its transform is enough to make it fit.
  trap.GetTransform().SetPosition(stage.Place({2, 2}));
  const int price = stage.Traps().GetTrapPrice(kID);
  // One coin short is refused, and the exact price is accepted and leaves 0.
  stage.Level().SetCoins(price - 1);
  EXPECT_EQ(TrapActions::CheckPlace(trap), TrapRefusal::TooFewCoins);
  EXPECT_FALSE(TrapActions::Place(trap));
  take(TrapRefusal::TooFewCoins);
  stage.Level().SetCoins(price);
  EXPECT_TRUE(TrapActions::Place(trap));
  EXPECT_EQ(stage.Level().Coins(), 0);
  // With 0 coins two reasons hold at once, and the cooldown is the one told.
  take(TrapRefusal::CoolingDown);

  EXPECT_EQ(TrapActions::CheckUpgrade(trap), TrapRefusal::TooFewCoins);
  EXPECT_FALSE(TrapActions::Upgrade(trap));
  trap.Frozen(5);
  EXPECT_EQ(TrapActions::CheckMove(trap), TrapRefusal::Frozen);
  EXPECT_FALSE(TrapActions::Move(trap));
  // Clears just the bits for selling. The -1 below sets all bits again, without which the sale at
  // the end would be refused.
  LevelManager::Instance().TrapOperatorMask = ~static_cast<int>(OperatorMaskEnum::sell);
  EXPECT_FALSE(TrapActions::Sell(trap));
  LevelManager::Instance().TrapOperatorMask = -1;

  stage.Level().SetCoins(10000);
  // Upgrade returns the trap to go on with, or null once it refuses, so from here on best is used
  // and not trap. The coins must outlast the upgrades, or the last refusal would be about money.
  TrapBase* best = &trap;
  while (TrapBase* next = TrapActions::Upgrade(*best)) best = next;
  EXPECT_EQ(TrapActions::CheckUpgrade(*best), TrapRefusal::HighestLevel);
  EXPECT_TRUE(TrapActions::Sell(*best));
}

// The thieves come from S, and C is their goal.
TEST(TrapActions, ATrapTurnsToWhereItIsOfMostUse) {
  constexpr int kBoard = 3, kBoltDoor = 9, kGlove = 6, kCannon = 21, kStraw = 39, kBentStraw = 40;
  using S = TrapStage;
  // Cells are given as row and column: {2, 1} in the square is the first road cell after S, with
  // water two rows below it.
  const std::vector<std::string> square{"XX~XX", "XX#XX", "S...C", "X.X.X", "X~XXX"}, coast{"~#..C", "XXSXX"},
      crossing{"S....C", ".##XXX", "...XXX"};
  struct Case {
    const char* name;
    // A reference, because the loop recognises the crossing by its address.
    const std::vector<std::string>& map;
    int id;
    Int2 cell;
    float faces;
  };
  const Case cases[] = {{"a board to water within its reach", square, kBoard, {2, 1}, S::kDown},
                        {"a door to the road", square, kBoltDoor, {1, 2}, S::kDown},
                        {"a cannon too", square, kCannon, {1, 2}, S::kDown},
                        {"and a straw's mouth", square, kStraw, {1, 2}, S::kDown},
                        {"pins stay as they are", square, S::kSpike, {2, 1}, S::kLeft},
                        {"a glove rather to the candy than to the sea", coast, kGlove, {0, 1}, S::kRight},
                        {"a straw to the one before it", crossing, kStraw, {1, 2}, S::kLeft},
                        {"a bent one too", crossing, kBentStraw, {1, 2}, S::kLeft}};
  struct Wave : EnemyGenerateContainer {
    explicit Wave(Int2 goal) { generateRoundInfo = {{.TargetPoint = {goal}}}; }
  };
  for (const Case& test : cases) {
    TrapStage stage(test.map);
    Wave wave(stage.Terrain().GetTerminalIndexes().at(0));
    // The cast matters: std::any gives its value back only as the exact type stored, so a Wave*
    // would not be found by a reader asking for an EnemyGenerateContainer*.
    EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue, [&](int attribute) {
      return attribute == LevelLogicAttribute::EnemyGenerateContainer
                 ? std::any(static_cast<EnemyGenerateContainer*>(&wave))
                 : std::any();
    });
    if (&test.map == &crossing) stage.Put(kStraw, {1, 1}, S::kRight);
    TrapBase& trap = stage.Hold(test.id, test.cell, S::kLeft);
    TrapActions::TurnToUse(trap);
    // For unit vectors, a product above 0.99 means less than about 8 degrees apart.
    EXPECT_GT(Dot(trap.Facing(), Quat::Euler(0, test.faces, 0) * Vec3::Forward()), 0.99f) << test.name;
  }
}
