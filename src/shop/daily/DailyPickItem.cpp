/*
 * Shows one pick, asks for confirmation and buys it for coins. A stamp for each pick's ID tells
 * whether it was bought today; Purchase receives that stamp, and the card's mask and the press
 * both check it. Tools for traps get a bar with the held count in place of a name.
 */
#include "shop/daily/DailyPickItem.h"

#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/dialogs/BuyCheckView.h"
#include "traplab/GrowthRules.h"
#include "ui/UIUtilities.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(DailyPickItem)

namespace {

// Pick 12 gives "DailyPick12", which differs from the "DailyPick" stamp of the whole draw.
std::string StampOfPick(const DailyPickItemParams& pick) { return Format("DailyPick{0}", pick.DialyPickID); }

// A tool borrows the icon of its trap, but takes a name key shared by all tools.
ItemLook LookOfPick(int itemID) {
  if (!UIUtilities::CheckIsBreakUpTool(itemID)) return ItemLook::Of(itemID);
  ItemLook look = ItemLook::Of(ShopHelper::TrapOfTool(itemID));
  look.nameKey = "BreakTools_DescPure";
  return look;
}

}  // namespace

void DailyPickItem::Init() {
  const Params& pick = UIParameters();
  const bool isTool = UIUtilities::CheckIsBreakUpTool(pick.itemID);
  const ItemLook look = LookOfPick(pick.itemID);
  m_icon->SetSprite(look.Icon());
  m_tool->SetActive(isTool);
  m_name->Owner().SetActive(!isTool);
  // A single item shows no number; a tool shows its gain instead.
  m_count->Owner().SetActive(!isTool && pick.itemCount >= 2);
  ShopHelper::Say(m_name, look.nameKey);
  m_count->SetText(UIUtilities::GetFormatXNumberStr(pick.itemCount));
  m_toolGain->SetText(Format("+{0}", pick.itemCount));
  m_buy->SetCoins(pick.Price);
  Refresh();
}

void DailyPickItem::Refresh() {
  m_mask->SetActive(!ShopHelper::IsNewDay(StampOfPick(UIParameters())));
  // Init has set this part active for tools alone, so other items skip the lookup of a trap.
  if (m_tool->IsActiveSelf()) SetToolCount();
}

void DailyPickItem::SetToolCount() {
  const int trap = ShopHelper::TrapOfTool(UIParameters().itemID);
  const int held = GameDataTool::GetTrapBreakUpToolCount(trap);
  m_toolsHeld->SetText(GrowthRules::TextOfTools(trap, held));
  m_toolFill->SetFillAmount(GrowthRules::ShareOfTools(trap, held));
}

void DailyPickItem::OnBuyBtnClick() {
  // A copy, because the confirmation may come after the view's parameters have changed. The
  // callback doesn't use the view.
  const Params pick = UIParameters();
  if (!ShopHelper::IsNewDay(StampOfPick(pick))) return;
  BuyCheckView::Ask(pick.itemID, LookOfPick(pick.itemID), pick.itemCount, pick.Price,
                    [pick] { BuyCheckSuccess(pick); });
}

void DailyPickItem::BuyCheckSuccess(const Params& pick) {
  const Purchase purchase{.coins = pick.Price,
                          .purpose = PropCostForType::DailyPick,
                          .goods = {{pick.itemID, pick.itemCount}},
                          .stamp = StampOfPick(pick)};
  // The popup has merely compared the coins. The purchase can still fail, and then no event is
  // sent.
  if (purchase.Do())
    EventManager_::Instance().DispatchEvent(UIEvent::OnBuyDailyPick{pick.itemID, pick.itemCount});
}

}  // namespace game
