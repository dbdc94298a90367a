/*
 * Builds the shop's row of sections and keeps its tabs, its scrolling and its visible part in
 * step. Init starts CheckDataIsExist, which has ShopManager fetch the catalogue if it is missing,
 * waits, and then lets Set open the sections from left to right. AddSection moves m_rowEnd along,
 * and Set notes it where a page begins; ShowPage and OnDragScroll work from these positions, so
 * they need a finished row. ResfreshShopPanel closes the sections and takes the same path without
 * selecting a page.
 */
#include "shop/ShopPanelV2.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/ui/Shop.h"
#include "engine/base/Log.h"
#include "engine/interface/Button.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/UIRect.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TweenMode.h"
#include "fx/tweens/UITweenExtension.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/ShopManager.h"
#include "shop/ads/AdWatch.h"
#include "shop/counters/CoinView.h"
#include "shop/sections/CoinPack.h"
#include "shop/sections/SalePackItem.h"
#include "shop/traps/TrapPackItemV3.h"
#include "shop/traps/TrapPacks.h"
#include "traplab/TrapLabManager.h"
#include "ui/UIManager.h"
#include "ui/UIView.h"
#include "ui/UIViewType.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(ShopPanelV2)

ShopPanelV2* ShopPanelV2::Opened() { return UIManager::FindOpen<ShopPanelV2>(UIViewName::ShopPanelV2); }

// Opening and closing

void ShopPanelV2::InitOnce() {
  // The rest positions are read once, before Show first moves the blocks. Read later, they could
  // be taken in the middle of a tween, and the layout would drift.
  m_leftTopOriginPos = m_leftTop->AnchoredPosition();
  m_centerOriginPos = m_center->AnchoredPosition();
  m_rightTopOriginPos = m_coinRoot->AnchoredPosition();
  m_scroll->Changed().Add({this, &ShopPanelV2::OnDragScroll});
  // The index of a tab is used as its ShopPage, so the tabs must stand in the order of that enum.
  for (size_t tab = 0; tab < m_tabs->ChildCount(); ++tab)
    OnClick(*m_tabs->Child(tab)->GetComponent<Button>(),
            [this, tab] { SelectTab(static_cast<ShopPage>(tab)); });
}

void ShopPanelV2::Init() {
  m_scroll->Hold();
  m_content->SetAnchoredPosition({0, m_content->AnchoredPosition().y});
  EventManager_::Instance().DispatchEvent(UIEvent::OnOpenShopView{UIParameters().FromFlag});
  ShowMask(false);
  // Set before the routine starts: with the catalogue at hand, the routine reaches ShowPage
  // without a wait, and that needs the width.
  ViewWidth = UIManager::GetReferenceResolution(UIViewType::PopupWnd).x;
  m_dataWait = UIManager::Instance().StartRoutine(CheckDataIsExist(false));
}

void ShopPanelV2::Show() {
  UIView::Show();
  if (IsClosed()) return;
  // Puts a block 150 units off its rest position along y and lets it glide back.
  const auto drop = [](UIRect& block, Vec2 rest) {
    block.SetAnchoredPosition(rest + Vec2{0, 150});
    DoAnchoredTranslate(block, {rest.x, rest.y, 0}, 0.35f)
        .SetCustomCurve("MainMenuOption")
        .SetIsUnscaleTime(true);
  };
  drop(m_leftTop, m_leftTopOriginPos);
  drop(m_coinRoot, m_rightTopOriginPos);
  m_centerGroup->SetAlpha(0);
  DoAlpha(*m_centerGroup, 1, 0.2f).SetIsUnscaleTime(true);
  // Every opening starts from the rest position, wherever the last tween left the block.
  m_center->SetAnchoredPosition(m_centerOriginPos);
  DoAnchoredTranslate(m_center, {m_centerOriginPos.x - 100, m_centerOriginPos.y, 0}, 0.2f, TweenMode::Smooth)
      .SetCustomCurve("ShopPanel_PingPong")
      .SetIsUnscaleTime(true);
}

void ShopPanelV2::Clear() {
  // Otherwise a wait still under way would go on to fill or close a view that is already being
  // cleared.
  m_dataWait.Stop();
  EventManager_::Instance().DispatchEvent(UIEvent::OnCloseShopView{UIParameters().FromFlag});
}

Routine ShopPanelV2::CheckDataIsExist(bool isStayPos) {
  ShopManager& shop = ShopManager::Instance();
  if (shop.GetItemConfigNum() < 1) {
    shop.FillItemInfo();
    m_loading->SetActive(true);
    // A single wait of fixed length. If there are still no items afterwards, the player gets a tip
    // and the shop closes.
    co_await RealSeconds(kDataWaitSeconds);
  }
  m_loading->SetActive(false);
  if (shop.GetItemConfigNum() < 1) {
    UIUtilities::ShowTip("ShopPanel_NoData");
    CloseSelf();
    co_return;
  }
  Set(isStayPos);
  // After a refresh the coin view is still open from before, so it is closed first.
  coinView.Close();
  coinView.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{.HideBtn = true});
}

// The row

void ShopPanelV2::Set(bool isStayPos) {
  // A row that stands is left as it is; to build it anew, the sections must be closed first, as
  // ResfreshShopPanel does.
  if (m_sections.Count() > 0) return;
  SetDailyPickCanReceive(false);
  m_rowEnd = 300;
  AddSection(UIViewName::MonthVIP);
  if (!GameDataTool::CheckBoughtGiftTrap()) AddSection(UIViewName::GiftTrapPack);
  const bool isFirstAd = GameDataTool::CheckFirstAd();
  AddSection(isFirstAd ? UIViewName::AdWatchFirst : UIViewName::AdWatch, AdWatch::Params{isFirstAd});
  SetSalePack();
  // Noted before the sections of the page are added, so it is the left edge of the first one. The
  // same goes for the positions below; without daily picks, the daily page begins at the chests.
  mTrapPackPos = m_rowEnd;
  SetTrapPack();
  mBreakToolPos = m_rowEnd;
  AddSection(UIViewName::BreakToolsPackV2);
  mDailyPackPos = m_rowEnd;
  if (!ShopManager::Instance().GetAllDailyPick().empty()) AddSection(UIViewName::DailyPick);
  AddSection(UIViewName::ChestPack);
  mResourcePos = m_rowEnd;
  AddSection(UIViewName::CoinPack);
  m_content->SetSize({m_rowEnd, m_content->Size().y});
  if (!isStayPos) SelectTab(UIParameters().ToPage);
}

void ShopPanelV2::AddSection(std::string_view viewName, std::any parameters) {
  const ShopSection* section = m_sections.Open(viewName, m_content, std::move(parameters));
  // A section that didn't open takes no room. Otherwise the next one follows directly: from 300, a
  // width of 500 puts it at 800.
  if (!section) return;
  UIRect& rect = ShopHelper::RectOf(*section);
  rect.SetAnchoredPosition({m_rowEnd, rect.AnchoredPosition().y});
  m_rowEnd += section->GetWidth();
}

void ShopPanelV2::SetSalePack() {
  const auto offer = [this](const SalePackItem::Params& pack) {
    // ReadSalePack leaves out places with the count 0, so a pack whose three counts are all 0
    // arrives here empty.
    if (pack.itemsID.empty()) return Log::Error("salePack Items Count error,1<=count<=3");
    if (pack.AsPurchase().IsDue()) AddSection(UIViewName::SalePack, pack);
  };
  for (const Money_pick& pick : ShopManager::Instance().GetMoneyPicksConfig())
    offer({.itemsID = pick.items,
           .itemsCount = pick.itemsCount,
           .isCashPack = true,
           .priceKey = pick.priceKey,
           .discount = pick.discount,
           .packID = pick.id});
  for (const Diamond_pick& pick : ShopManager::Instance().GetDiamondPicksConfig())
    offer({.itemsID = pick.items,
           .itemsCount = pick.itemsCount,
           .coinCost = pick.total_price,
           .discount = pick.discount,
           .packID = pick.id});
}

// Those that the player lacks come first, and of them the new ones.
void ShopPanelV2::SetTrapPack() {
  std::vector<int> ids;
  for (int i = 0; i < TrapLabManager::Instance().GetPackCount(); ++i)
    ids.push_back(TrapLabManager::kFirstPackID + i);
  // In the tuple false sorts before true, and the id settles ties. If 1 is bought, 2 is neither
  // bought nor new, and 3 is new and not bought, the order is 3, 2, 1.
  std::ranges::sort(ids, {}, [](int id) {
    const TrapLabSellPackConfig* pack = CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(id);
    return std::tuple(TrapPacks::IsBought(pack), !pack || !pack->IsNew, id);
  });
  for (const int id : ids) AddSection(UIViewName::TrapPackItemV3, TrapPackItemV3::Params{id});
}

void ShopPanelV2::ResfreshShopPanel() {
  // The old routine is stopped first, so that two of them don't build the row at once.
  m_dataWait.Stop();
  m_sections.Close();
  m_dataWait = UIManager::Instance().StartRoutine(CheckDataIsExist(true));
}

void ShopPanelV2::SetPackageVM() {
  for (ShopSection* section : m_sections.All())
    if (CoinPack* coins = section->As<CoinPack>()) coins->SetVM();
}

// Sections out of sight neither draw nor refresh.
void ShopPanelV2::Refresh() {
  // The content moves left as the player scrolls, so its negated x is the left edge of the view.
  // At x = -500, a section from 300 to 550 still shows, while one that ends at 500 is hidden.
  const float left = -m_content->AnchoredPosition().x;
  for (size_t i = 0; i < m_sections.Count(); ++i) {
    ShopSection* section = m_sections.At(i);
    if (!section) continue;
    const float x = ShopHelper::RectOf(*section).AnchoredPosition().x;
    if (x + section->GetWidth() > left && x < left + ViewWidth)
      section->Show();
    else
      section->Hide();
  }
}

// Pages

void ShopPanelV2::SelectTab(ShopPage page) {
  SetTabFormat(page);
  ShowPage(page);
}

void ShopPanelV2::ShowPage(ShopPage page) {
  // Indexed by the value of ShopPage, hence the break tools come last although they lie before the
  // daily picks. The last page stops where the row's end meets the view's: with 3800, a row of
  // 4500 and a view of 1280 it is 3220.
  const float starts[] = {0, mTrapPackPos, mDailyPackPos, std::min(mResourcePos, m_rowEnd - ViewWidth),
                          mBreakToolPos};
  if (static_cast<size_t>(page) >= std::size(starts)) return;
  m_scroll->Hold();
  const Vec3 target{-starts[static_cast<size_t>(page)], m_content->AnchoredPosition().y, 0};
  DoAnchoredTranslate(m_content, target, switchPageDuration).SetIsUnscaleTime(true);
}

void ShopPanelV2::SetTabFormat(ShopPage page) {
  if (page > ShopPage::breakTool) return;
  // The break tools have no tab of their own and light that of the traps.
  const auto lit = static_cast<size_t>(page == ShopPage::breakTool ? ShopPage::TrapPack : page);
  for (size_t tab = 0; tab < m_tabs->ChildCount(); ++tab) {
    Get<SceneObject>(m_tabs->Child(tab), "Select")->SetActive(tab == lit);
    Get<SceneObject>(m_tabs->Child(tab), "Label")->SetActive(tab != lit);
  }
}

void ShopPanelV2::OnDragScroll(Vec2 position) {
  // Turns the share scrolled into a place in the row: 0.5 of 4500 is 2250. The tests run from the
  // last page to the first, and the break tools count as part of the trap page.
  const float at = position.x * m_rowEnd;
  SetTabFormat(at >= mResourcePos   ? ShopPage::Resource
               : at > mDailyPackPos ? ShopPage::DailyPack
               : at > mTrapPackPos  ? ShopPage::TrapPack
                                    : ShopPage::SalePack);
}

void UIUtilities::CoinNotEnoughTipOnShop() {
  // The panel is looked up when the player answers, since it may have closed in the meantime.
  AskForCoins([] {
    if (ShopPanelV2* shop = ShopPanelV2::Opened()) shop->SelectTab(ShopPage::Resource);
  });
}

}  // namespace game
