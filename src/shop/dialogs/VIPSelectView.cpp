/*
 * Lets the player choose one gift: a trap pack not yet bought, or coins. Each card reports its
 * choice through OnSelectPack, which shows the confirm button for an ID other than 0. OnConfirm
 * then runs the opener's callback, grants the gift and closes the view.
 */
#include "shop/dialogs/VIPSelectView.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TrapShopTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/TrapLabEvent.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/traps/TrapPackItemV2.h"
#include "shop/traps/TrapPacks.h"

namespace game {

REGISTER_CLASS(VIPSelectView)

void VIPSelectView::Init() {
  const Delegate<void(int)> select{this, &VIPSelectView::OnSelectPack};
  for (const TrapLabSellPackConfig& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>())
    if (!TrapPacks::IsBought(&pack))
      m_cards.Open(UIViewName::TrapPackItemV2, m_content,
                   TrapPackItemV2::Params{.PackID = pack.ID, .SelectCallback = select});
  // Added after the packs, so there is a card even if all of them are bought.
  m_cards.Open(UIViewName::TrapPackItemV2, m_content,
               TrapPackItemV2::Params{.IsCoinPack = true, .SelectCallback = select});
  OnSelectPack(0);
}

void VIPSelectView::OnSelectPack(int packID) {
  m_selectPackID = packID;
  m_confirm->Owner().SetActive(packID != 0);
}

void VIPSelectView::OnConfirm() {
  // Taking the choice and clearing it in one step makes a second press do nothing, so the gift is
  // granted once.
  const int chosen = std::exchange(m_selectPackID, 0);
  if (chosen == 0) return;
  // A copy, as the callback called next could affect the view.
  const Params given = UIParameters();
  if (given.OnConfirm) given.OnConfirm();
  Purchase gift{.source = PropComeFromType::BuyVIP, .settle = [] { GameDataTool::SetGetVIPPackState(true); }};
  if (const TrapLabSellPackConfig* pack =
          CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(chosen)) {
    EventManager_::Instance().DispatchEvent(
        TrapLabEvent::OnGetTrapPackIncludeTryUse{.trapPackID = chosen, .payType = 3, .isOutGameBuy = true});
    // One of each trap in the pack.
    for (const int trap : pack->Trap) gift.goods.push_back({trap, 1});
  } else {
    // An ID without a pack in the table means the coins.
    gift.goods = {{ROIGlobalConfig::Get().CoinItemID, ROIGlobalConfig::Get().VIPSelectCoinReward}};
  }
  gift.Do({.cb = given.OnGetAllTrap});
  CloseSelf();
}

}  // namespace game
