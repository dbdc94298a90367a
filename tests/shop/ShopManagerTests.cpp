/*
 * Runs the shop's data manager against a scripted server and checks purchases, limits, retries and
 * the exchange of old items. A test sets the next answer first and then calls Refill, which
 * requests the data and lets time pass until it has arrived. The manager and the saved counts are
 * shared state, so a test sets the counts it compares. Results are read from those counts, the
 * published events and the log.
 */
#include "core/events/ShopEvent.h"
#include "shop/StrengthHelper.h"
#include "tests/shop/ShopStage.h"

using namespace game;
using testing::ElementsAre;

TEST(ShopManager, TakesCoinsAndGrantsGoodsTogetherOrNotAtAll) {
  ShopStage stage;
  stage.Answer("ShopItemConfigGetRequest", R"([{"id":2004,"price":70,"reward_num":2}])");
  stage.Refill();
  // Coins held, the item asked for, how many of it, and whether the purchase goes through. One
  // unit costs 70 and brings 2, so 3 units need 210 coins and bring 6. In the last case 70 * 2^30
  // would wrap to a negative price in 32 bits and seem affordable.
  const struct {
    int coins, id, count;
    bool isBought;
  } cases[] = {{70, 2004, 1, true},  {69, 2004, 1, false}, {210, 2004, 3, true},      {209, 2004, 3, false},
               {70, 2004, 0, false}, {70, 2005, 1, false}, {70, 2004, 1 << 30, false}};
  for (const auto& [coins, id, count, isBought] : cases) {
    SCOPED_TRACE(Format("{0} coins for {1} of {2}", coins, count, id));
    // A new listener for each case, registered before the purchase, so that it hears the event of
    // this case alone. A refused purchase is published as well.
    HeardEvents<ShopEvent::OnTryBuyItem> tries;
    stage.SetCount(stage.kCoins, coins);
    stage.SetCount(id, 0);
    EXPECT_EQ(stage.shop.BuyItem(id, count), isBought);
    EXPECT_EQ(stage.Count(stage.kCoins), isBought ? 0 : coins);
    EXPECT_EQ(stage.Count(id), isBought ? 2 * count : 0);
    ASSERT_EQ(tries.size(), 1u);
    EXPECT_EQ(tries[0].IsSuccess, isBought);
  }
}

TEST(ShopManager, FilesPacksByTheirPeriodAndLimitsThem) {
  ShopStage stage;
  stage.Answer("ShopPackageConfigGetRequest", R"([
      {"id":7,"type":2,"goods_id":"week","item_list":[{"id":5008,"count":2}]},
      {"id":8,"type":0,"goods_id":"common","daily_limit":3}])");
  stage.Refill();
  const ItemConig week = stage.shop.GetPackageItemListByType(2);
  EXPECT_EQ(stage.shop.WeekPacketID(), ROIGlobalConfig::Get().WeekPacketID);
  EXPECT_EQ(week.RefreshType, RefreshType::Week);
  EXPECT_THAT(week.Raward, ElementsAre(Int2{5100, 2}));  // in place of energy crystals
  // The answer has no pack of type 3, which gives an empty configuration rather than a failure.
  EXPECT_TRUE(stage.shop.GetPackageItemListByType(3).Raward.empty());
  EXPECT_EQ(stage.shop.GetItemConfig("common").BuyLimit, 3);

  // The three purchases of yesterday no longer count today. Buying 2 of 3 then leaves room for 1
  // more, but not for 2.
  GameDataTool::SetBuyTimes(8, 3, ShopHelper::Now() - stage.kDay, RefreshType::Day);
  EXPECT_TRUE(stage.shop.BuyItem(8, 2));
  EXPECT_FALSE(stage.shop.CheckBuyValidity(8, 2));
  EXPECT_TRUE(stage.shop.CheckBuyValidity(8, 1));
}

TEST(ShopManager, TakesOnlyTheAnswersToItsLastFill) {
  ShopStage stage;
  const size_t picks = stage.shop.GetAllDailyPick().size(), packs = stage.shop.CommonPackId().size();
  // Were either list empty, the comparisons below would hold without proving anything.
  ASSERT_GT(picks * packs, 0u);
  // This fill is still waiting for its answers when Refill starts the next. If both sets were
  // taken, the lists would have double their size.
  stage.shop.FillItemInfo();
  stage.Refill();
  EXPECT_EQ(stage.shop.GetAllDailyPick().size(), picks);
  EXPECT_EQ(stage.shop.CommonPackId().size(), packs);
}

TEST(ShopManager, AsksAgainAfterAPauseButNotAfterALogout) {
  ShopStage stage;
  // The logout belongs in the last round, since nothing logs the player in again.
  for (const bool logsOut : {false, true}) {
    stage.server->Disturb("ShopSalePackConfigDataRequest", {.code = 500});
    stage.Refill();
    EXPECT_TRUE(stage.shop.GetAllDailyPick().empty());
    if (logsOut) AccountManager::Instance().Logout();
    // Empties the log, so that the request looked for below can only be the repeated one.
    stage.TakeLog();
    stage.Run(ShopManager::kRetrySeconds + 0.2);
    EXPECT_EQ(stage.Logged("ShopSalePackConfigDataRequest"), !logsOut);
    EXPECT_EQ(stage.shop.GetAllDailyPick().empty(), logsOut);
  }
}

TEST(ShopManager, GetsTheGlobalValuesAfterABadAnswerToo) {
  ShopStage stage;
  stage.shop.GlobalData.reset();  // as at the first start
  stage.server->Disturb("GlobalDataRequest", {.code = 500});
  stage.Refill();
  EXPECT_FALSE(stage.shop.GlobalData);
  stage.Run(ShopManager::kRetrySeconds + 0.2);
  EXPECT_TRUE(stage.shop.GlobalData);
  stage.TakeLog();
}

TEST(ShopManager, ReadsTheGlobalValuesUpToOneThatIsNoNumber) {
  ShopStage stage;
  const int tickets = ROIGlobalConfig::Get().GamingAdID;
  stage.SetCount(tickets, 1);
  // GID2 raises the tickets from 1 to 1 + 4 = 5. A value that the answer lacks, such as the pass
  // price, stays 0.
  stage.Answer("GlobalDataRequest", R"({"GID2":"4","GID71":"90"})");
  stage.Refill();
  EXPECT_EQ(stage.shop.GlobalData->gameAdCoins, 90);
  EXPECT_EQ(stage.shop.GlobalData->treasurePassPrice, 0);
  EXPECT_EQ(stage.Count(tickets), 5);

  // Reading stops at GID3: GID2 before it is taken, GID71 after it is not. The coins are then 0
  // and not the 90 of the last answer, so old values don't linger. The tickets aren't granted a
  // second time.
  stage.Answer("GlobalDataRequest", R"({"GID2":"4","GID3":"soon","GID71":"90"})");
  stage.Refill();
  EXPECT_TRUE(stage.Logged("'soon' is no number"));
  EXPECT_EQ(stage.shop.GlobalData->gamingAdLimit, 4);
  EXPECT_EQ(stage.shop.GlobalData->gameAdCoins, 0);
  EXPECT_EQ(stage.Count(tickets), 5);
}

TEST(ShopManager, UsesUpTheWeightsOfItsProps) {
  ShopStage stage;
  const std::vector<int> two = stage.shop.GetAllProp();
  ASSERT_EQ(two.size(), 2u);
  EXPECT_NE(two[0], two[1]);
  // Each roll takes one from the total weight. With a total of 5, five rolls would bring a prop
  // and the sixth 0.
  for (int left = stage.shop.GetTotalADFactor(); left > 0; --left) ASSERT_NE(stage.shop.RollProp(), 0);
  EXPECT_EQ(stage.shop.RollProp(), 0);
}

TEST(ShopManager, ExchangesWhatOlderVersionsGaveOut) {
  ShopStage stage;
  for (const auto& [item, count] :
       {Int2{5001, 2}, Int2{5004, 1}, Int2{5008, 3}, Int2{stage.kNuts, 0}, Int2{stage.kCoins, 0}})
    stage.SetCount(item, count);
  GameDataTool::SetRemoveInsAdStatus(true);
  stage.Refill();
  EXPECT_EQ(stage.Count(stage.kNuts), 12);
  EXPECT_EQ(stage.Count(stage.kCoins), 300);
  EXPECT_EQ(stage.Count(5001) + stage.Count(5004) + stage.Count(5008), 0);
  // The three crystals become three tools for traps that are drawn, so only the sum over all held
  // traps is certain.
  int tools = 0;
  for (const int trap : GameDataTool::GetTrapHoldIDs()) tools += GameDataTool::GetTrapBreakUpToolCount(trap);
  EXPECT_EQ(tools, 3);
}
