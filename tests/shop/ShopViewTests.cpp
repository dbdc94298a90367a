/*
 * Plays the shop's views as a player would, pressing their buttons and comparing what is then open
 * and owned. A test first prepares the server's answers and the item counts, then opens a view or
 * a single section, and lets time run so that animations and delayed steps can finish. Purchases
 * mostly lead through a second view that asks for consent, so presses come in pairs. Counts, held
 * traps and timestamps live in shared game data, which is why loops set them anew before a case.
 */
#include <random>

#include "core/UIViewName.h"
#include "core/events/ui/TrapShop.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/UIRect.h"
#include "savedata/TutorialRecord.h"
#include "shop/ShopPanelV2.h"
#include "shop/counters/CoinRewardEffectView.h"
#include "shop/dialogs/BuyCheckView.h"
#include "shop/sections/SalePackItem.h"
#include "shop/spare/PackItemTile.h"
#include "shop/traps/PackTrapItem.h"
#include "shop/traps/TrapPackItemV3.h"
#include "tests/shop/ShopStage.h"
#include "traplab/LabCatalogue.h"

using namespace game;
using testing::ElementsAre;

namespace {

// The row that holds the shop's sections side by side. The order of its children is the order on
// screen, and its shift is the scroll position.
constexpr const char* kShopRow = "Root/Bg/Center/PackRoot/Scroll View/Viewport/Content";

void OpenShopAt(ShopStage& stage, ShopPage page) {
  UIManager::OpenView("ShopPanelV2", ShopPanelV2::Params{.ToPage = page});
  stage.Run(0.4);
}

// Children that aren't sections are passed over.
std::vector<std::string> SectionsOfShop() {
  std::vector<std::string> names;
  for (Transform* child : ShopPanelV2::Opened()->Get<Transform>(kShopRow)->Children())
    if (const auto* section = child->GetComponent<ShopSection>()) names.push_back(section->ViewName());
  return names;
}

// The row moves to the left as the shop is scrolled, so its x is turned positive. It can then be
// compared directly with the place of a section in the row.
float ShopOffset() { return -ShopPanelV2::Opened()->Get<UIRect>(kShopRow)->AnchoredPosition().x; }

bool IsTabLit(const std::string& tab) {
  return ShopPanelV2::Opened()
      ->Get<SceneObject>("Root/Bg/TabsRoot/Bg/Tabs/" + tab + "/Select")
      ->IsActiveSelf();
}

}  // namespace

TEST(ShopPanel, LeadsToItsPagesAndShowsOnlyWhatIsInSight) {
  ShopStage stage;
  // An empty object brings neither sale packs nor daily picks, which makes the row short.
  stage.Answer("ShopSalePackConfigDataRequest", "{}");
  stage.Refill();
  OpenShopAt(stage, ShopPage::breakTool);
  EXPECT_TRUE(IsTabLit("TrapPack"));
  // Equal values mean that the section begins exactly at the left edge of the view.
  EXPECT_EQ(ShopOffset(), ShopHelper::RectOf(*stage.FindOpen("BreakToolsPackV2")).AnchoredPosition().x);
  EXPECT_TRUE(stage.FindOpen("BreakToolsPackV2")->IsActived());
  // The section out of sight is still open and keeps its place in the row, but is switched off.
  EXPECT_FALSE(stage.FindOpen("MonthVIP")->IsActived());

  // Without picks this page begins less than a screen before the row's end. It is scrolled to all the same.
  ShopPanelV2::Opened()->SelectTab(ShopPage::DailyPack);
  stage.Run(1);
  EXPECT_TRUE(IsTabLit("DailyPack"));
  // With no picks to show, the page begins with the chests.
  EXPECT_EQ(ShopOffset(), ShopHelper::RectOf(*stage.FindOpen("ChestPack")).AnchoredPosition().x);

  // The pointer is placed first, since a scroll goes to what lies under it.
  stage.MoveTo({0, 0});
  Input::Scroll({0, 100});
  stage.Run(0.1);
  // The lit tab follows the scroll position too, not just a press on a tab.
  EXPECT_TRUE(IsTabLit("SalePack"));
}

TEST(ShopPanel, DropsABoughtSalePackAndStaysWhereItIs) {
  ShopStage stage;
  // Pack 1 has no items, so it gets no section and causes the error checked at the end. Pack 2
  // leaves out its second item; the first and third are both nuts, and 3 + 4 = 7 must arrive.
  stage.Answer("ShopSalePackConfigDataRequest", R"({"diamond_list":[{"id":1},
      {"id":2,"total_price":40,"item1":5011,"item1_num":3,"item3":5011,"item3_num":4}]})");
  stage.Refill();
  stage.SetCount(stage.kCoins, 40);
  stage.SetCount(stage.kNuts, 0);
  // Takes the gift pack out of the row, so that the list below is fixed.
  GameDataTool::SetBoughtGiftTrap(true);
  OpenShopAt(stage, ShopPage::TrapPack);
  EXPECT_THAT(SectionsOfShop(),
              ElementsAre("MonthVIP", "AdWatchFirst", "SalePack", "TrapPackItemV3", "TrapPackItemV3",
                          "TrapPackItemV3", "BreakToolsPackV2", "ChestPack", "CoinPack"));
  // The sale pack stands before the page in view, so its removal moves all that follows in the
  // row. The scroll position must not jump because of that.
  const float offset = ShopOffset();
  stage.Push("SalePack", "Bg/BuyBtn");
  stage.Push("BuyCheckView", "Image/Button");
  EXPECT_EQ(stage.Count(stage.kCoins), 0);
  EXPECT_EQ(stage.Count(stage.kNuts), 7);
  EXPECT_FALSE(stage.FindOpen("SalePack"));
  EXPECT_EQ(ShopOffset(), offset);
  EXPECT_THAT(stage.TakeLog(LogLevel::Error), testing::Contains("salePack Items Count error,1<=count<=3"));
}

TEST(ShopPanel, GivesUpWhenTheServerIsGone) {
  ShopStage stage;
  // The server goes away before the refill, so the panel opens with no data to wait for but its
  // time limit.
  ServerManager::Instance().Offline();
  stage.Refill();
  OpenShopAt(stage, ShopPage::SalePack);
  EXPECT_TRUE(ShopPanelV2::Opened());
  // The 0.4 seconds spent in OpenShopAt count as well, so the limit has surely passed after this.
  stage.Run(ShopPanelV2::kDataWaitSeconds);
  EXPECT_FALSE(ShopPanelV2::Opened());
  EXPECT_TRUE(stage.FindOpen("TipsMessageView"));
  stage.TakeLog();
}

// Every number of the answers may be nonsense, and every button is pressed.
TEST(ShopPanel, OutlivesAnswersThatMakeNoSense) {
  ShopStage stage;
  const std::pair<const char*, std::string> answers[] = {
      {"ShopPackageConfigGetRequest",
       R"([{"id":#,"type":0,"item_list":[{"id":1002,"count":#}]},{"id":#,"type":0},{"type":#}])"},
      {"ShopSalePackConfigDataRequest",
       R"({"money_list":[{"id":#,"discount":#,"item1":#,"item1_num":#,"item2":#,"item2_num":#}],
          "diamond_list":[{"id":#,"discount":#,"total_price":#,"item1":#,"item1_num":1}],
          "daily_pick_list":[{"id":#,"item":#,"min":#,"max":#,"unit_price":#},{"id":#,"item":#,"min":#,"max":#}]})"},
      {"TurnTableDataGetRequest",
       R"({"price":#,"wheel_config_part_dto_list":[{"rand_weight":#,"item_list":[{"id":#,"count":#}]},
          {"rand_weight":#},{"rand_weight":#,"item_list":[{"id":5100,"count":#}]}]})"}};
  // Small values, known ids, both ends of the 32-bit range, where sums and products overflow, and
  // null in place of a number.
  const char* const numbers[] = {"0",    "-1",   "1",          "7",           "999", "1002",
                                 "5100", "5199", "2147483647", "-2147483648", "null"};
  // A fixed seed gives the same answers in each run, so a failure can be repeated.
  std::mt19937 random(3);
  // A senseless answer may leave a section out, and Push would fail the test on a view that isn't
  // open.
  const auto pushIfOpen = [&](const char* view, const char* button) {
    if (stage.FindOpen(view)) stage.Push(view, button);
  };
  for (int round = 0; round < 12; ++round) {
    // The pair is copied on purpose: the marks are replaced in the copy and are still there for
    // the next round.
    for (auto [request, data] : answers) {
      // No replacement contains a mark, so the search ends.
      for (size_t at; (at = data.find('#')) != std::string::npos;)
        data.replace(at, 1, numbers[random() % std::size(numbers)]);
      stage.Answer(request, data);
    }
    stage.Refill();
    // Without this the wheel could keep its earlier data, and timestamps of one round could block
    // purchases in the next.
    TurnTableManager::Instance().ClearManager();
    GameDataTool::ClearActionTimestamp();
    stage.SetCount(stage.kCoins, 5000);
    UIManager::OpenView("ShopPanelV2");
    pushIfOpen("DailyItem", "Bg/BuyBtn");
    pushIfOpen("BuyCheckView", "Image/Button");
    // A bought pack leaves the row, so the second pass reaches the next one, if there is any.
    for (int pack = 0; pack < 2; ++pack) {
      pushIfOpen("SalePack", "Bg/BuyBtn");
      pushIfOpen("BuyCheckView", "Image/Button");
    }
    UIManager::OpenView("TurnTableView");
    stage.Run(0.1);
    pushIfOpen("TableView", "BottomPart/CoinBtn");
    UIManager::ClearAllView();
    stage.Run(0.4);
    // Complaints about bad data are expected here. An error of another kind means that a bad
    // number got further than it may.
    for (const std::string& error : stage.TakeLog(LogLevel::Error))
      EXPECT_THAT(error,
                  testing::ContainsRegex(
                      "salePack Items|Item Pack Data|ItemConfig is Default|there is no trap|ArchiveError"));
  }
}

TEST(BuyCheckView, BuysOnceAndOnlyWithEnoughCoins) {
  ShopStage stage;
  stage.SetCount(stage.kCoins, 100);
  // Half a coin too little is too little: 100.5 must not be cut down to the 100 that the player
  // has.
  for (const auto& [price, isBought] : {std::pair{100.0f, true}, std::pair{100.5f, false}}) {
    int purchases = 0;
    const OpenedView popup = UIManager::OpenView(
        "BuyCheckView",
        BuyCheckView::Params{.price = price, .success = [&] { ++purchases; }, .isInShop = true});
    stage.Run(0.3);
    // Both presses fall in the same frame, before the view can close, and may count only once.
    for (int press = 0; press < 2; ++press) popup->Get<Button>("Image/Button")->Clicked()();
    // The notice about missing coins waits until the view has gone, so it isn't there yet, and
    // appears in the time that follows.
    EXPECT_FALSE(stage.FindOpen("MessageBox"));
    stage.Run(0.3);
    // The flag counts as 1 or 0, the number of purchases expected.
    EXPECT_EQ(purchases, isBought);
    EXPECT_EQ(stage.FindOpen("MessageBox") == nullptr, isBought);
  }
}

TEST(BuyCheckView, NamesTheTrapOfAScrewdriver) {
  ShopStage stage;
  // Tool 5103 belongs to trap 3. Asking for a tool opens a view of its own, hence the other name
  // below.
  BuyCheckView::Ask(5103, ItemLook::Of(5103), 1, 10, nullptr);
  EXPECT_THAT(stage.TextAt("BuyCheckViewBreakTool", "Image/Content"),
              testing::HasSubstr(I18NVM::TextOf("Trap_Name_3")));
}

TEST(SalePack, ShowsADiscountOrAMultiple) {
  // Below 0.4 the badge shows the percentage, and the flag is true. From there on it shows how
  // many times the value one gets: 1 / 0.4 is 2.5, shown as 2X, and 1 / 0.5 is 2.
  EXPECT_EQ(SalePackItem::BadgeOf(0.39f), std::pair(std::string("39%"), true));
  EXPECT_EQ(SalePackItem::BadgeOf(0.4f), std::pair(std::string("2X"), false));
  EXPECT_EQ(SalePackItem::BadgeOf(0.5f), std::pair(std::string("2X"), false));
}

TEST(SalePack, DoesNotSellATrapThatWaitsToBePresented) {
  ShopStage stage;
  stage.SetCount(stage.kCoins, 80);
  const SalePackItem::Params pack{.itemsID = {12}, .itemsCount = {1}, .coinCost = 40, .packID = 9};
  const OpenedView section = stage.Open("SalePack", pack);
  stage.Push("SalePack", "Bg/BuyBtn");
  stage.Push("BuyCheckView", "Image/Button");
  EXPECT_EQ(stage.Count(stage.kCoins), 40);
  EXPECT_TRUE(GameDataTool::IsHoldTrap(12));

  // The trap is taken away and added again, so that it now waits to be presented.
  GameDataTool::RemoveTrap(12);
  GameDataTool::AddNewTrap(12);
  // The purchase is moved to yesterday. Otherwise the button could be off because of today's
  // purchase, and the check would say nothing about the trap.
  GameDataTool::SetPointTimestamp(pack.StampKey(), ShopHelper::Now() - stage.kDay);
  section->ResetView();
  EXPECT_FALSE(section->Get<Button>("Bg/BuyBtn")->Interactable());
}

TEST(PackItemTile, ExplainsItsItemWhileItIsPressed) {
  ShopStage stage;
  // The three tiles differ in name but must behave alike.
  for (const char* name : {"MonthItemPack", "WeekItemPack", "DayItemPack"}) {
    const OpenedView tile = stage.Open(name, PackItemParams{2004, 3});
    stage.Step();
    EXPECT_EQ(stage.TextAt(name, "Num"), "3");
    const Vec2 place = Canvas::LocalToScreen(*tile->Get<UIRect>("Btn"), {0, 0});
    Input::MovePointer(place);
    // Holding the button for a second brings up the tip, and letting go takes it away.
    for (const bool isPressed : {true, false}) {
      Input::SetButton(0, isPressed);
      stage.Run(1);
      EXPECT_EQ(stage.FindOpen(UIViewName::LongPressTipView) != nullptr, isPressed) << name;
    }
    tile->CloseSelf();
  }
}

TEST(DailyPick, SellsEachPickOnceADay) {
  ShopStage stage;
  // The bounds are the wrong way round, and the pick then has 3 pieces. At 10 coins each it costs
  // 30, so 70 coins are left after the first day and 40 after the second.
  stage.Answer("ShopSalePackConfigDataRequest",
               R"({"daily_pick_list":[{"id":4,"item":5011,"min":3,"max":1,"unit_price":10}]})");
  stage.Refill();
  stage.SetCount(stage.kCoins, 100);
  stage.SetCount(stage.kNuts, 0);
  stage.Open("DailyPick");
  for (const int day : {1, 2}) {
    stage.Push("DailyItem", "Bg/BuyBtn");
    stage.Push("BuyCheckView", "Image/Button");
    // A second press on the same day must not even ask.
    stage.Push("DailyItem", "Bg/BuyBtn");
    EXPECT_FALSE(stage.FindOpen("BuyCheckView"));
    EXPECT_EQ(stage.Count(stage.kCoins), 100 - 30 * day);
    EXPECT_EQ(stage.Count(stage.kNuts), 3 * day);
    // Makes a new day: the drawn picks are forgotten and both stamps, that of the section and that
    // of pick 4, go back by a day. The open section must then draw again by itself.
    GameDataTool::SetDailyPick({});
    for (const char* stamp : {"DailyPick", "DailyPick4"})
      GameDataTool::SetPointTimestamp(stamp, ShopHelper::Now() - stage.kDay);
    stage.Run(0.4);
    EXPECT_EQ(GameDataTool::GetDailyPick().size(), 1u);
  }
}

TEST(MonthVip, GrantsAtOnceOnceAndEachDay) {
  ShopStage stage;
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  stage.SetCount(stage.kCoins, 0);
  // Energy starts above its maximum. The check below shows that the purchase sets it to the
  // maximum instead of adding to it.
  stage.SetCount(stage.kEnergy, economy.MaxEnergy + 5);
  stage.Open("MonthVIP");
  stage.Buy("MonthVIP", "Bg/BuyBtn");
  EXPECT_TRUE(GameDataTool::CheckMonthVip());
  EXPECT_EQ(stage.Count(stage.kEnergy), economy.MaxEnergy);

  stage.Push("TrapPackItemV2", "Bg");
  stage.Push("VIPSelectView", "ConfirmBtn");
  EXPECT_TRUE(GameDataTool::IsHoldTrap(4));
  EXPECT_THAT(GameDataTool::GetNewTrapTempIDs(), ElementsAre(26));  // safe, though not yet presented

  // The second press brings nothing, so the 50 coins of the day are added just once to those of
  // the purchase.
  for (int press = 0; press < 2; ++press) stage.Push("MonthVIP", "Bg/GetDailyBtn");
  EXPECT_EQ(stage.Count(stage.kCoins), economy.VIPBuyCoinReward + 50);
}

TEST(TrapPacks, BringTheirToolsBeforeTheirTraps) {
  ShopStage stage;
  stage.Open("TrapPackItemV3", TrapPackItemV3::Params{6801});
  stage.Buy("TrapPackItemV3", "Bg/BuyBtn");
  int tools = 0;
  // The tools are counted while the reward is still on show and the traps are only waiting.
  for (const int trap : {35, 36, 37}) tools += GameDataTool::GetTrapBreakUpToolCount(trap);
  EXPECT_EQ(tools, 3);
  EXPECT_THAT(GameDataTool::GetNewTrapTempIDs(), ElementsAre(35, 36, 37));
  stage.Buy("TrapPackItemV3", "Bg/BuyBtn");  // they are paid for, though still to be presented
  EXPECT_EQ(GameDataTool::GetTrapBreakUpToolCount(35) + GameDataTool::GetTrapBreakUpToolCount(36) +
                GameDataTool::GetTrapBreakUpToolCount(37),
            3);
  // Closing the rewards presents the traps, and only then are they held.
  stage.CloseRewards();
  EXPECT_TRUE(GameDataTool::IsHoldTrap(36));
}

TEST(GiftTrapPack, PaysCoinsForTrapsThatThePlayerHasAlready) {
  ShopStage stage;
  for (const int trap : TrapLabManager::Instance().GetAllTrap())
    if (trap != 12) GameDataTool::ViewNewTrapTips(trap);
  stage.SetCount(stage.kCoins, 0);
  stage.Open("GiftTrapPack");
  stage.Push("GiftTrapPack", "Bg/BuyBtn");
  // Closing the question declines the purchase, which must leave the pack on sale.
  stage.Push("MessageBox", "Content/CloseBtn");
  EXPECT_FALSE(GameDataTool::CheckBoughtGiftTrap());
  stage.Buy("GiftTrapPack", "Bg/BuyBtn");
  stage.CloseRewards();
  EXPECT_TRUE(GameDataTool::CheckBoughtGiftTrap());
  EXPECT_TRUE(GameDataTool::IsHoldTrap(12));
  // The coins were at 0 before, so all 888 come from this one purchase.
  EXPECT_EQ(stage.Count(stage.kCoins), 500 + 388);
}

TEST(Piggybank, PaysFromItsKeyPointUpToItsMaximum) {
  ShopStage stage;
  const int key = ROIGlobalConfig::Get().DepositeKeyPoint, most = ROIGlobalConfig::Get().DepositeMaxCount;
  // One below the key point pays nothing and keeps the savings. From the key point on they are
  // paid in full, but never above the maximum: the last 50 are lost, as the savings go back to 0.
  for (const auto& [savings, paid] : {Int2{key - 1, 0}, Int2{key, key}, Int2{most + 50, most}}) {
    stage.SetCount(stage.kCoins, 0);
    stage.SetCount(stage.kSavings, savings);
    UIManager::OpenView("PiggybankView");
    stage.Buy("PiggybankView", "Root/NoticeBg/Buybtn");
    EXPECT_EQ(stage.Count(stage.kCoins), paid);
    EXPECT_EQ(stage.Count(stage.kSavings), paid > 0 ? 0 : savings);
  }
}

TEST(AddEnergyView, SellsWhatIsMissingAndClosesWhenThereIsEnough) {
  ShopStage stage;
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  // The price covers just the energy that is missing from 4 up to the maximum.
  const int price = (economy.MaxEnergy - 4) * economy.PerEnergyAddCost;
  for (const int coins : {price - 1, price}) {
    stage.SetCount(stage.kEnergy, 4);
    stage.SetCount(stage.kCoins, coins);
    UIManager::OpenView("AddEnergyView");
    stage.Push("AddEnergyView", "Root/AddFull/Button");
    EXPECT_EQ(stage.Count(stage.kEnergy), coins == price ? economy.MaxEnergy : 4);
    // The remainder serves both rounds: price - 1 stays as it is, and price becomes 0.
    EXPECT_EQ(stage.Count(stage.kCoins), coins % price);
    EXPECT_EQ(stage.FindOpen("AddEnergyView") == nullptr, coins == price);
  }
  // Energy is full after the last round, so the view has nothing to sell and closes itself.
  UIManager::OpenView("AddEnergyView");
  stage.Step();
  EXPECT_FALSE(stage.FindOpen("AddEnergyView"));
}

TEST(MonthPack, IsSoldUpToItsLimitAndNotAtAllWhenTheServerHasNone) {
  ShopStage stage;
  stage.SetCount(stage.kNuts, 0);
  const OpenedView pack = stage.Open("MonthPack");
  for (int press = 0; press < 2; ++press) stage.Buy("MonthPack", "Bg/BuyBtn");
  EXPECT_EQ(stage.Count(stage.kNuts), 150);

  // Forgets the purchases, so that the button can be off only because the server has no such pack.
  GameDataTool::ClearBuyTimesInfo(stage.shop.MonthPacketID());
  stage.Answer("ShopPackageConfigGetRequest", "[]");
  stage.Refill();
  pack->ResetView();
  EXPECT_FALSE(pack->Get<Button>("Bg/BuyBtn")->Interactable());
}

TEST(CoinRewardEffectView, BringsItsCoinsToTheTargetAndCloses) {
  ShopStage stage;
  const OpenedView flight =
      UIManager::OpenView("CoinRewardEffectView", CoinRewardEffectView::Params{{0, 0}, {800, 0, 0}, 3});
  const Transform& coins = *flight->Get<Transform>("CoinRoot");
  stage.Run(0.6);
  EXPECT_EQ(coins.Owner().GetAllInChildren<Image>().size(), 3u);
  float farthest = 0;
  EXPECT_TRUE(stage.RunUntil(
      [&] {
        // Measured in each step, because the coins can't be asked for their place once the view
        // has closed. The last coin has to get near 800; as places are taken frame by frame, the
        // check is content with more than 700.
        farthest = std::max(farthest, coins.Child(2)->Position().x);
        return !flight.IsOpen();
      },
      2));
  EXPECT_GT(farthest, 700);
}

TEST(TrapShop, SellsTheChosenTrapForItsPrice) {
  ShopStage stage;
  // The list opens on its first trap, so one press to the right chooses the one at index 1.
  const int trap = TrapLabManager::Instance().GetWallTrap()[1], price = LabCatalogue::PriceOf(trap);
  UIManager::OpenView("TrapSellPanel");
  stage.Step();
  stage.Push("TrapBuySelectView", "rightBtn");
  for (const int coins : {price - 1, price}) {
    stage.SetCount(stage.kCoins, coins);
    stage.Step();
    stage.Push("TrapDetailView", "Bg/Right/Bottom/BuyBtn");
    // The question comes only with enough coins, and pressing a view that isn't open would fail
    // the test.
    if (coins == price) stage.Push("MessageBox", "Content/Content/Btn/ConfirmBtn");
    stage.Run(0.5);
    EXPECT_EQ(GameDataTool::IsHoldTrap(trap), coins == price);
    EXPECT_EQ(stage.Count(stage.kCoins), coins % price);
  }
}

TEST(TrapShop, ShowsTheTrapsOfItsPacksOnceHoweverOftenItIsOpened) {
  ShopStage stage;
  GameDataTool::ViewTutorial(TutorialRecord::INTERFACE_InLab);  // the first page is that of the packs
  std::vector<size_t> shown;
  for (int visit = 0; visit < 2; ++visit) {
    UIManager::OpenView("TrapSellPanel");
    stage.Run(0.5);
    shown.push_back(FindComponents<PackTrapItem>().size());
    UIManager::CloseView("TrapSellPanel");
    stage.Run(0.5);
  }
  // Guards the comparison below, which two empty visits would pass as well.
  EXPECT_GT(shown[0], 0u);
  EXPECT_EQ(shown[1], shown[0]);
}

TEST(TrapShop, TurnsThePageWithAStepOverItsEdge) {
  ShopStage stage;
  const std::vector<int>& traps = TrapLabManager::Instance().GetGroundTrap();
  // A page holds eight traps, so the test needs a ninth to have a second page.
  ASSERT_GT(traps.size(), 8u);
  UIManager::OpenView("TrapSellPanel");
  stage.Step();
  EventManager_::Instance().DispatchEvent(UIEvent::ChangeTrapLabTrapType{TrapLabManager::kGroundTraps});
  // Waits for the page to settle before it looks at the arrow.
  const auto isShown = [&](const char* arrow) {
    stage.Run(0.5);
    return stage.FindOpen("TrapBuySelectView")->Get<SceneObject>(arrow)->IsActiveSelf();
  };
  // Seven steps lead from index 0 to 7, the last trap of the first page, where there is nothing to
  // turn back to. The eighth goes to index 8 and turns the page.
  for (int step = 0; step < 7; ++step) stage.Push("TrapBuySelectView", "rightBtn");
  EXPECT_FALSE(isShown("leftBtn"));
  stage.Push("TrapBuySelectView", "rightBtn");
  EXPECT_TRUE(isShown("leftBtn"));
  EXPECT_EQ(stage.TextAt("TrapDetailView", "Bg/Left/name"),
            I18NVM::TextOf(Format("Trap_Name_{0}", traps[8])));
  stage.Push("TrapBuySelectView", "leftBtn");
  EXPECT_FALSE(isShown("leftBtn"));
}
