/*
 * Turns the lucky wheel with weights that a test chooses and checks what is drawn, paid and
 * granted. OpenWheelWith must come first, as it sets the server's answer and resets nuts and coins
 * before the view asks for its data. The number of nuts then tells which slot was drawn. Other
 * tests close the wheel, or try to, while a turn, an ad or a failed draw is under way.
 */
#include "core/events/LuckySpinnerEvent.h"
#include "tests/shop/ShopStage.h"

using namespace game;

namespace {

// A wheel for 10 coins with these weights, whose slot N brings N + 1 nuts.
void OpenWheelWith(ShopStage& stage, const std::vector<int>& weights) {
  // Sections are sent in reverse, with the slot as display weight, so the wheel has to sort them
  // itself.
  std::string sections;
  for (size_t slot = weights.size(); slot-- > 0;)
    sections +=
        Format(R"({{"display_weight":{0},"rand_weight":{1},"item_list":[{{"id":5011,"count":{2}}}]}},)", slot,
               weights[slot], slot + 1);
  // Takes off the comma after the last section. With no sections there is none, and pop_back on an
  // empty string is undefined.
  if (!sections.empty()) sections.pop_back();
  stage.Answer("TurnTableDataGetRequest", R"({"price":10,"wheel_config_part_dto_list":[)" + sections + "]}");
  stage.SetCount(stage.kNuts, 0);
  stage.SetCount(stage.kCoins, 1000);
  UIManager::OpenView("TurnTableView");
  stage.Run(0.1);
}

}  // namespace

TEST(LuckyWheel, DrawsByWeight) {
  ShopStage stage;
  // Of 100 draws, 0 to 9 belong to slot 0, 10 to 39 to slot 2 and 40 to 99 to slot 3. Slot 1
  // weighs nothing and is never drawn.
  OpenWheelWith(stage, {10, 0, 30, 60});
  for (const auto& [draw, slot] :
       {Int2{0, 0}, Int2{9, 0}, Int2{10, 2}, Int2{39, 2}, Int2{40, 3}, Int2{99, 3}}) {
    Random::Replace([draw] { return (draw + 0.5) / 100; });
    EXPECT_EQ(TurnTableManager::Instance().TakeoutOne().item_Index, slot) << draw;
  }
}

TEST(LuckyWheel, StopsWithWhatItGrantsUnderThePointer) {
  ShopStage stage;
  OpenWheelWith(stage, std::vector(8, 1));
  for (int turn = 1; turn <= 6; ++turn) {
    stage.SetCount(stage.kNuts, 0);
    stage.Push("TableView", "BottomPart/CoinBtn");
    stage.Push("TableView", "BottomPart/CoinBtn");  // it turns already
    // Cancelling during a turn must not close the wheel.
    stage.FindOpen("TurnTableView")->Cancel();
    // The first turn runs to its end; the later ones are cut short by a touch after a second.
    stage.Run(turn == 1 ? 5.4 : 1);
    if (turn > 1) stage.Push("TurnTableView", "Touch");
    EXPECT_EQ(stage.Count(stage.kCoins), 1000 - 10 * turn);
    const float angle = stage.FindOpen("TableView")->Get<Transform>("Root/Shaft")->LocalEulerAngles().z;
    // Eight slots take 45 degrees each: at 135 degrees slot 3 is under the pointer, which brings 4
    // nuts.
    EXPECT_EQ(stage.Count(stage.kNuts), static_cast<int>(angle / 45) + 1);
    stage.CloseRewards();
  }
}

TEST(LuckyWheel, GrantsTenPaidDrawsEvenWhenItIsClosedMidway) {
  ShopStage stage;
  HeardEvents<LuckySpinnerEvent::GetReward> rewards;
  // All draws fall on slot 1, so ten of them bring 10 * 2 = 20 nuts.
  OpenWheelWith(stage, {0, 1});
  stage.Push("TableView", "BottomPart/MutipleCoinBtn");
  UIManager::CloseView("TurnTableView");
  EXPECT_EQ(stage.Count(stage.kCoins), 1000 - stage.shop.GlobalData->turnTableTenDrawPrice);
  EXPECT_EQ(stage.Count(stage.kNuts), 20);
  ASSERT_EQ(rewards.size(), 10u);
  EXPECT_EQ(rewards[9].CostType, 2);
}

TEST(LuckyWheel, TakesNoCoinsWhileAnAdsResultIsToCome) {
  ShopStage stage;
  OpenWheelWith(stage, {1});
  stage.Push("TableView", "BottomPart/ADBtn");
  stage.ads.Watch();
  stage.Step();
  // The ad has been watched but its draw is still to come, so this press must be ignored.
  stage.Push("TableView", "BottomPart/MutipleCoinBtn");
  stage.Run(6);
  EXPECT_EQ(stage.Count(stage.kCoins), 1000);
  EXPECT_EQ(stage.Count(stage.kNuts), 1);
  EXPECT_THAT(stage.TextAt("TableView", "BottomPart/ADBtn/Price"), testing::HasSubstr("2/3"));
}

TEST(LuckyWheel, CanBeLeftWhenAnAdNeverComes) {
  ShopStage stage;
  OpenWheelWith(stage, {1});
  stage.Push("TableView", "BottomPart/ADBtn");
  stage.Push("ADBgMaskView", "");
  stage.Run(0.5);
  stage.Push("TurnTableView", "CloseBtn");
  EXPECT_FALSE(stage.FindOpen("TurnTableView"));
}

TEST(LuckyWheel, CanBeLeftAfterAnEmptyDraw) {
  ShopStage stage;
  // With no weight at all nothing can be drawn, and the wheel must not stay locked as if it were
  // turning.
  OpenWheelWith(stage, {0, 0});
  stage.Push("TableView", "BottomPart/CoinBtn");
  EXPECT_TRUE(stage.Logged("TurnTable ItemConfig is Default"));
  stage.Push("TurnTableView", "CloseBtn");
  EXPECT_FALSE(stage.FindOpen("TurnTableView"));
}

TEST(LuckyWheel, RefusesTooFewOrTooManySectionsAndAsksAgain) {
  ShopStage stage;
  // Eight comes last: it opens only if the refused answers before it weren't kept.
  for (const size_t sections : {0, 9, 8}) {
    OpenWheelWith(stage, std::vector(sections, 1));
    EXPECT_EQ(stage.FindOpen("TurnTableView") != nullptr, sections == 8) << sections;
  }
}
