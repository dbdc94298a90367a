#include "shop/dialogs/VIPSelectView.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapShopTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapLabEvent.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/traps/TrapPackItemV2.h"
#include "shop/traps/TrapPacks.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(VIPSelectView)

void VIPSelectView::InitOnce() {
  OnClick(m_confirm, {this, &VIPSelectView::OnConfirm});
  OnClick(m_close, {this, &VIPSelectView::CloseSelf});
}

void VIPSelectView::Init() {
  DimmingView::Init();
  const Delegate<void(int)> select{this, &VIPSelectView::OnSelectPack};
  for (const TrapLabSellPackConfig& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>())
    if (!TrapPacks::IsBought(&pack))
      m_cards.Open(UIViewName::TrapPackItemV2, m_content,
                   TrapPackItemV2::Params{.PackID = pack.ID, .SelectCallback = select});
  m_cards.Open(UIViewName::TrapPackItemV2, m_content,
               TrapPackItemV2::Params{.IsCoinPack = true, .SelectCallback = select});
  OnSelectPack(0);
}

void VIPSelectView::Clear() {
  DimmingView::Clear();
  m_cards.Close();
}

void VIPSelectView::OnSelectPack(int packID) {
  m_selectPackID = packID;
  m_confirm->Owner().SetActive(packID != 0);
}

void VIPSelectView::OnConfirm() {
  const int chosen = std::exchange(m_selectPackID, 0);
  if (chosen == 0) return;
  const Params given = UIParameters();
  GameDataTool::SetGetVIPPackState(true);
  if (given.OnConfirm) given.OnConfirm();
  if (const TrapLabSellPackConfig* pack =
          CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(chosen)) {
    EventManager_::Instance().DispatchEvent(
        TrapLabEvent::OnGetTrapPackIncludeTryUse{.trapPackID = chosen, .payType = 3, .isOutGameBuy = true});
    // They are safe before the first is shown, should the game end in between.
    TrapPacks::AddNewTraps(pack->Trap);
    UIUtilities::SaveAsyncAndTip();
    TrapPacks::UnLockTraps(pack->Trap, given.OnGetAllTrap);
  } else {
    const int coins = ROIGlobalConfig::Get().VIPSelectCoinReward;
    GameDataTool::AddCoin(coins, PropComeFromType::BuyVIP);
    ShopHelper::ShowCoins(coins, given.OnGetAllTrap);
  }
  CloseSelf();
}

}  // namespace game
