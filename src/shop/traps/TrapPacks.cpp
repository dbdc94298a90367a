/*
 * Hands traps to the player and reports them. GivePack delivers what the store was paid for and
 * BuyTrap takes coins for a single trap; both run one Purchase and then send an unlock event.
 * UnLockTraps presents traps one panel at a time by calling itself from each panel's callback.
 */
#include "shop/traps/TrapPacks.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapLabEvent.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "ui/UIManager.h"
#include "ui/ingame/results/GamingNewTrapPanel.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

namespace game {

// For an empty list all_of is true, so a pack without traps counts as bought.
bool TrapPacks::IsBought(const TrapLabSellPackConfig* pack) {
  return pack && std::ranges::all_of(pack->Trap, GameDataTool::HasTrap);
}

void TrapPacks::GivePack(const TrapLabSellPackConfig& pack, std::vector<Int2> tools) {
  Purchase purchase{.goods = std::move(tools), .source = PropComeFromType::VideoGameTrapPack};
  for (const int trap : pack.Trap) purchase.goods.push_back({trap, 1});
  purchase.Do({.cb = &CloseTryUse});
  // A pack goes out with pay_type 2 and its store key as trap_id; TellOfTrap sends 1 and the
  // trap's number as text.
  EventManager_::Instance().DispatchEvent(
      TrapLabEvent::TrapLab_UnLock{.trap_id = pack.Key, .pay_type = 2, .coin_num = Store::PriceOf(pack.Key)});
}

bool TrapPacks::BuyTrap(int trapID, int price, Action mark) {
  const Purchase purchase{
      .coins = price, .purpose = PropCostForType::BuyProp, .goods = {{trapID, 1}}, .settle = std::move(mark)};
  // Leaves before the event, so a purchase that failed is not reported as an unlock.
  if (!purchase.Do()) return false;
  TellOfTrap(trapID, price);
  return true;
}

void TrapPacks::TellOfTrap(int trapID, int price) {
  EventManager_::Instance().DispatchEvent(TrapLabEvent::TrapLab_UnLock{
      .trap_id = ToText(trapID), .pay_type = 1, .coin_num = static_cast<float>(price)});
}

// Searches from the start each time instead of keeping a place. IsHoldTrap must therefore be true
// for a presented trap by the time its panel calls back, or it would come up again. With two
// traps, the first held, only the second is shown before onGetAllTrap runs.
void TrapPacks::UnLockTraps(std::vector<int> traps, Action onGetAllTrap) {
  const auto next = std::ranges::find_if_not(traps, GameDataTool::IsHoldTrap);
  if (next == traps.end()) {
    if (onGetAllTrap) onGetAllTrap();
    return;
  }
  GameDataTool::ViewNewTrapTips(*next);
  // Captures by copy, because both parameters are gone when the panel calls back.
  UIManager::OpenView<GamingNewTrapPanel>({*next, [=] { UnLockTraps(traps, onGetAllTrap); }});
}

void TrapPacks::CloseTryUse() { UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapPackTryUseView)); }

void TrapPacks::ShowType(const TrapInfo& trap, Image& sign, Text& word) {
  sign.SetSprite(SignOf(SiteOf(trap.Type)));
  ShopHelper::Say(word, NameKeyOf(SiteOf(trap.Type)));
}

}  // namespace game
