/*
 * Adds buying to the pack card. StartPack keeps the host's callback, fills the card and sets the
 * button; once the store calls back, Grant delivers the traps and then tells the host.
 */
#include "shop/traps/TrapPackItem.h"

#include "config/TrapShopTables.h"
#include "shop/Store.h"
#include "shop/traps/TrapPacks.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapPackItem)

void TrapPackItem::InitOnce() {
  OnClick(m_card, [this] { Deselect(); });
}

void TrapPackItem::StartPack(int packId, Action onBuySuccessfully) {
  OnBuySuccessfully = std::move(onBuySuccessfully);
  ShowPack(packId);
  Refresh();
}

bool TrapPackItem::CheckIsBought() const { return TrapPacks::IsBought(PackInfo); }
void TrapPackItem::Refresh() { m_buy->Offer(PackInfo ? PackInfo->Key : "", CheckIsBought()); }

void TrapPackItem::OnBuyBtnClick() {
  if (!PackInfo) return UIUtilities::ShowTip("ShopPanel_NoData");
  // The row is captured at the tap, so the pack paid for is the one granted even if the card shows
  // another by then.
  Store::Buy(PackInfo->Key, [this, pack = PackInfo] { Grant(*pack); });
}

void TrapPackItem::Grant(const TrapLabSellPackConfig& pack) {
  TrapPacks::GivePack(pack);
  // Calls a copy, which stays alive if the callback starts another pack and so replaces the
  // member.
  if (const Action bought = OnBuySuccessfully) bought();
}

}  // namespace game
