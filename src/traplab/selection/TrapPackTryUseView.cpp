/*
 * Picks a pack of which the player lacks some trap, and offers it for an advert or for money. Init
 * draws the pack, or keeps the one from the opening before, and closes the view again when there
 * is no reason to offer it. The advert leads to Lend, which sends out the missing traps; a
 * purchase runs through the callback given to the pack item. Both ways end in Report, with a
 * different pay type.
 */
#include "traplab/selection/TrapPackTryUseView.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/TrapShopTables.h"
#include "core/Chance.h"
#include "core/events/TrapEvent.h"
#include "core/events/TrapLabEvent.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapPackTryUseView)

namespace {

constexpr int kPaidByAd = 1, kPaidByMoney = 2;

// Gives the pack's traps without those the player has: from {3, 5, 8} with 5 held, {3, 8} is left.
// An unknown pack gives an empty list, which callers read as nothing to offer.
std::vector<int> LackingTrapsOf(int packID) {
  const auto* pack = CfgManager::GetTable<TrapLabSellPackConfigTable>().GetRecord(packID);
  std::vector<int> traps = pack ? pack->Trap : std::vector<int>();
  std::erase_if(traps, &GameDataTool::HasTrap);
  return traps;
}

}  // namespace

int TrapPackTryUseView::DrawNotHoldingPackByWeight(int levelID) {
  // A level without a record in the mask table bans no pack.
  const auto* mask = CfgManager::GetTable<TryUsePackLevelMaskTable>().GetRecord(levelID);
  std::vector<const TrapLabSellPackConfig*> packs;
  for (const auto& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>()) {
    const bool isBanned = mask && std::ranges::count(mask->BanPackID, pack.ID) > 0;
    if (!isBanned && !LackingTrapsOf(pack.ID).empty()) packs.push_back(&pack);
  }
  if (packs.empty())
    EventManager_::Instance().DispatchEvent(TrapLabEvent::TrapPackHoldingState{.HasAllTrapPack = true});
  const auto drawn = DrawByWeight(packs, [](const auto* pack) { return pack->TryUseWeight; });
  // The end iterator means that nothing was drawn, as with an empty list.
  return drawn == packs.end() ? -1 : (*drawn)->ID;
}

void TrapPackTryUseView::InitOnce() {
  OnClick(*m_try, [this] { ADManager::Instance().ShowRewardADFor(*this, [this] { Lend(); }); });
}

void TrapPackTryUseView::Init() {
  const Params& offer = UIParameters();
  // Later openings in a level keep the pack, unless the player has got all its traps in the
  // meantime.
  if (offer.isFirstOpenInLevel || LackingTrapsOf(packID).empty())
    packID = DrawNotHoldingPackByWeight(LevelManager::Instance().LevelID);
  // The first opening counts only after a replay. With replayTimes 0 a pack is drawn but the view
  // closes, and the next opening in the level can offer that same pack.
  const bool isStuck = !offer.isFirstOpenInLevel || offer.replayTimes > 0;
  if (packID == -1 || !isStuck ||
      !GameDataTool::IsLevelPassed(FunctionStartSetting::Get().TryUseUnlockLevel, false))
    return CloseSelf();

  auto& bus = EventManager_::Instance();
  packItem->StartPack(packID, [this] {
    Report(kPaidByMoney);
    EventManager_::Instance().DispatchEvent(TrapLabEvent::BuyTrapPackInGame{.boughtState = true});
  });
  bus.DispatchEvent(TrapLabEvent::OnShowTryUseTrapPack{.trapPackID = packID});
  bus.DispatchEvent(TrapLabEvent::BuyTrapPackInGame{.boughtState = false});
}

void TrapPackTryUseView::Lend() {
  // The list is made anew here, so a trap gained since the opening isn't lent.
  EventManager_::Instance().DispatchEvent(TrapEvent::TryUseTraps{.trapIDs = LackingTrapsOf(packID)});
  Report(kPaidByAd);
  CloseSelf();
}

void TrapPackTryUseView::Report(int payType) const {
  EventManager_::Instance().DispatchEvent(
      TrapLabEvent::OnGetTrapPackIncludeTryUse{.trapPackID = packID, .payType = payType});
}

}  // namespace game
