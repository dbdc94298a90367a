#include "shop/traps/TrapPacks.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapLabEvent.h"
#include "engine/base/Log.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/results/GamingNewTrapPanel.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

namespace game {

bool TrapPacks::IsGranted(int trapID) {
  return GameDataTool::IsHoldTrap(trapID) ||
         std::ranges::count(GameDataTool::GetNewTrapTempIDs(), trapID) > 0;
}

bool TrapPacks::IsBought(const TrapLabSellPackConfig* pack) {
  return pack && std::ranges::all_of(pack->Trap, IsGranted);
}

void TrapPacks::AddNewTraps(const std::vector<int>& traps) {
  std::ranges::for_each(traps, GameDataTool::AddNewTrap);
}

void TrapPacks::UnLockTraps(std::vector<int> traps, Action onGetAllTrap) {
  const auto next = std::ranges::find_if_not(traps, GameDataTool::IsHoldTrap);
  if (next == traps.end()) {
    if (onGetAllTrap) onGetAllTrap();
    return;
  }
  GameDataTool::ViewNewTrapTips(*next);
  Present(*next, [=] { UnLockTraps(traps, onGetAllTrap); });
}

void TrapPacks::CloseTryUse() { UIManager::CloseView(UIManager::FindSeen(UIViewName::TrapPackTryUseView)); }

void TrapPacks::Present(int trapID, Action onCompleted) {
  if (!CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID))
    return Log::Error("[Shop] there is no trap {0}", trapID);
  UIManager::OpenView(UIViewName::GamingNewTrapPanel,
                      GamingNewTrapPanel::Params{trapID, std::move(onCompleted)});
}

void TrapPacks::GrantSingleTrap(int trapID, int price) {
  GameDataTool::ViewNewTrapTips(trapID);
  Present(trapID);
  EventManager_::Instance().DispatchEvent(TrapLabEvent::TrapLab_UnLock{
      .trap_id = ToText(trapID), .pay_type = 1, .coin_num = static_cast<float>(price)});
}

void TrapPacks::FinishPurchase(const TrapLabSellPackConfig& pack) {
  EventManager_::Instance().DispatchEvent(
      TrapLabEvent::TrapLab_UnLock{.trap_id = pack.Key, .pay_type = 2, .coin_num = Store::PriceOf(pack.Key)});
  UIUtilities::SaveAsyncAndTip();
}

void TrapPacks::ShowType(const TrapInfo& trap, Image& sign, Text& word) {
  sign.SetSprite(SignOf(SiteOf(trap.Type)));
  ShopHelper::Say(word, NameKeyOf(SiteOf(trap.Type)));
}

}  // namespace game
