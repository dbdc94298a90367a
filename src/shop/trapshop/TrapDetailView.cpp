/*
 * Shows the trap last picked in the shop and sells it. Two events lead to ShowTrap, which turns a
 * place and a type into a table row, keeps the id and the cost and fills the view. Refresh then
 * sets only what ownership and the coin balance decide, and the buy handler works from the same id
 * and cost.
 */
#include "shop/trapshop/TrapDetailView.h"

#include "config/CfgManager.h"
#include "config/TrapTables.h"
#include "core/events/ui/TrapShop.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/UIRect.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/traps/TrapPacks.h"
#include "traplab/LabCatalogue.h"
#include "traplab/TrapLabManager.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapDetailView)

void TrapDetailView::Init() {
  // Init draws no trap itself. The first one comes with an event such as the one TrapBuySelectView
  // sends at the end of its own Init, so this view has to be listening by then to catch it.
  m_subscriptions.Add<UIEvent::OnTrapLabTrapItemClick>(
      [this](const UIEvent::OnTrapLabTrapItemClick& click) { ShowTrap(click.trapIndex, click.key); });
  // A new type begins at place 0, in step with ShowGroup in TrapBuySelectView, which selects the
  // same place.
  m_subscriptions.Add<UIEvent::ChangeTrapLabTrapType>(
      [this](const UIEvent::ChangeTrapLabTrapType& tab) { ShowTrap(0, tab.key); });
}

void TrapDetailView::Refresh() {
  const bool isOwned = GameDataTool::HasTrap(trapID);
  m_buy->Owner().SetActive(!isOwned);
  m_bought->SetActive(isOwned);
  m_buy->SetAvailable(GameDataTool::GetCoin() >= cost);
}

void TrapDetailView::ShowTrap(int index, int key) {
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(
      TrapLabManager::Instance().GetTrapIDByIndex(index, key));
  // An unknown trap leaves the last one standing, with trapID and cost still matching what is on
  // screen.
  if (!trap) return;
  // Set ahead of the calls below, as ShowProperties reads trapID and Refresh reads both it and
  // cost.
  trapID = trap->ID;
  cost = LabCatalogue::PriceOf(trapID);
  m_icon->SetSprite(UISpriteResources::TrapIcon(trapID));
  ShopHelper::Say(m_name, trap->Name);
  TrapPacks::ShowType(*trap, m_typeIcon, m_typeText);
  ShowDescription(trap->Info);
  ShowProperties();
  if (cost > 0)
    m_buy->SetCoins(cost);
  else
    m_buy->SetLabel(I18NVM::TextOf("TurnTable_StartByAd"));
  Refresh();
}

void TrapDetailView::ShowProperties() {
  // Closed first, so the rows of the last trap don't stay when the new one has no config.
  detailViews.Close();
  if (const auto config = TrapInfoConfigManager::Instance().GetConfig(trapID))
    TrapInfoDetailView::OpenRows(detailViews, *config, {.trapBaseID = trapID, .textColor = detailTextColor},
                                 m_propertyRoot);
}

// Its window holds two lines; longer ones are scrolled.
void TrapDetailView::ShowDescription(const std::string& key) {
  ShopHelper::Say(m_desc, key);
  UIRect& rect = m_desc->GetRect();
  // The text must be in place before it is measured, and the height holds for the present width
  // only. Moving the rect back to 0 then keeps a new text from starting where the last one was
  // scrolled to.
  const float height = m_desc->PreferredSize(rect.Size().x).y;
  rect.SetSize({rect.Size().x, height});
  rect.SetAnchoredPosition({0, 0});
  m_descScroll->SetDirections(false, height > m_descScroll->Viewport().Size().y);
}

void TrapDetailView::OnBuyBtnClick() {
  if (cost <= 0) return void(TrapPacks::BuyTrap(trapID, 0));
  // The callback holds the id and price from the moment of the tap, so picking another trap while
  // the box is open changes neither what is bought nor what it costs.
  UIManager::OpenView<MessageBox>(
      {.TitleKey = "TrapLab_BuyTrapTitle",
       .Content = LabCatalogue::BuyQuestion(trapID),
       .ConfirmButtonKey = "TrapLab_BuyTrapConfirm",
       .OnConfirm = [id = trapID, price = cost] { TrapPacks::BuyTrap(id, price); }});
}

}  // namespace game
