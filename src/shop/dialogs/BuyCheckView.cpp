/*
 * Fills the coin confirmation for an item from the shop's parameters and the item's config. Ask
 * chooses between the plain popup and the one for tools, which differ in how ContentOf makes the
 * description. The confirmed action is handed on to CoinConfirmation, which runs the check of the
 * coins and calls BuyFail if they fall short.
 */
#include "shop/dialogs/BuyCheckView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "shop/ShopPanelV2.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(BuyCheckView)

REGISTER_CLASS(BuyCheckViewBreakTool)

void BuyCheckView::Ask(int itemID, const ItemLook& look, int number, int price, Action success) {
  UIManager::OpenView(
      UIUtilities::CheckIsBreakUpTool(itemID) ? UIViewName::BuyCheckViewBreakTool : UIViewName::BuyCheckView,
      Params{itemID, look.nameKey, look.atlas, look.sprite, number, static_cast<float>(price),
             std::move(success), true});
}

void BuyCheckView::Init() {
  const Params& given = UIParameters();
  ShowOffer({{given.atlas, given.spriteName, given.TitleKey},
             given.number,
             given.price,
             ContentOf(given.itemID),
             given.success});
  // ShowOffer writes the number even if it is 0, so its part is hidden here.
  m_textRoot->SetActive(given.number > 0);
}

std::string BuyCheckView::ContentOf(int itemID) const {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(itemID);
  // An unknown item or one without a text leaves the description empty.
  if (!item || item->ShortDescKey.empty()) return "";
  // Items in this list have a text with a place for Param; the others are read without it.
  const bool hasParam = std::ranges::count(ROIGlobalConfig::Get().PreSelectPropID, itemID) > 0;
  return hasParam ? I18NVM::TextOf(item->ShortDescKey, item->Param) : I18NVM::TextOf(item->ShortDescKey);
}

void BuyCheckView::BuyFail() {
  // In the shop the popup closes and hands the tip to CloseView; elsewhere it stays and the tip
  // names the item.
  if (UIParameters().isInShop)
    UIManager::CloseView(this, &UIUtilities::CoinNotEnoughTipOnShop);
  else
    UIUtilities::CoinNotEnoughTip(I18NVM::TextOf(UIParameters().TitleKey));
}

// Static, so that BreakToolItemV2 can use the same text for its tip.
std::string BuyCheckViewBreakTool::Describe(int toolID) {
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(ShopHelper::TrapOfTool(toolID));
  if (!trap || !UIUtilities::CheckIsBreakUpTool(toolID)) return "";
  return I18NVM::TextOf("BreakTools_Desc", I18NVM::TextOf(trap->Name));
}

}  // namespace game
