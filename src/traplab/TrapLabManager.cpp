/*
 * Caches what the trap shop sells, so that callers can ask by group, place or pack. Init fills it
 * from the config tables: single traps first, which Sort then splits into walls and ground, and
 * the packs after them. Until then the lists are empty. Ownership isn't cached but read from the
 * save at each random draw.
 */
#include "traplab/TrapLabManager.h"

#include "config/CfgManager.h"
#include "config/TrapShopTables.h"
#include "config/TrapTables.h"
#include "savedata/GameDataTool.h"
#include "shop/StrengthHelper.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapLabManager)

void TrapLabManager::Init() {
  // Loading appends, so without this a second Init would list each trap twice.
  Clear();
  LoadSellTrapInfo();
  LoadSellTrapPackInfo();
}

void TrapLabManager::Clear() {
  packInfoDic.clear();
  sellTrapIDCacheList.clear();
  wallTrapIDs.clear();
  groundTrapIDs.clear();
}

void TrapLabManager::LoadSellTrapInfo() {
  const auto table = CfgManager::GetTable<TrapLabSellConfigTable>();
  // Ids run from 1 to the number of rows, and one without a record is skipped.
  for (int id = 1; id <= static_cast<int>(table.Count()); ++id)
    if (const TrapLabSellConfig* offer = table.GetRecord(id)) sellTrapIDCacheList.push_back(offer->Key);
  Sort();
}

void TrapLabManager::Sort() {
  // Either flag is enough for the wall group. A trap without a row in TrapInfoTable goes to the
  // ground group.
  constexpr int kForWalls = static_cast<int>(TrapType::OnWall) | static_cast<int>(TrapType::Replace);
  for (const int id : sellTrapIDCacheList) {
    const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(id);
    const bool isForWalls = trap && (static_cast<int>(trap->Type) & kForWalls) != 0;
    (isForWalls ? wallTrapIDs : groundTrapIDs).push_back(id);
  }
}

void TrapLabManager::LoadSellTrapPackInfo() {
  for (const TrapLabSellPackConfig& pack : CfgManager::GetTable<TrapLabSellPackConfigTable>())
    packInfoDic[pack.Key] = pack.Trap;
}

std::string TrapLabManager::GetTypeNameByKey(int typeKey) {
  if (typeKey != kWallTraps && typeKey != kGroundTraps) return "";
  return I18NVM::TextOf(typeKey == kWallTraps ? "TrapInfoView_Wall" : "TrapInfoView_Ground");
}

int TrapLabManager::GetTrapIDByIndex(int index, int typeKey) const {
  if (typeKey != kWallTraps && typeKey != kGroundTraps) return 1;
  const std::vector<int>& traps = typeKey == kWallTraps ? wallTrapIDs : groundTrapIDs;
  return index >= 0 && index < std::ssize(traps) ? traps[static_cast<size_t>(index)] : 1;
}

int TrapLabManager::GetRandomSellTrap() const {
  const std::vector<int> drawn = GetRandomSellTrap(1);
  return drawn.empty() ? -1 : drawn.front();
}

std::vector<int> TrapLabManager::GetRandomSellTrap(int num) const {
  std::vector<int> missing = sellTrapIDCacheList;
  std::erase_if(missing, GameDataTool::HasTrap);
  // With too few left there is no draw: 3 wanted of 2 missing returns both, in the order of sale.
  if (num >= std::ssize(missing)) return missing;
  std::vector<int> drawn;
  for (const int place : StrengthHelper::GetRandomNum(num, 0, static_cast<int>(missing.size())))
    drawn.push_back(missing[static_cast<size_t>(place)]);
  return drawn;
}

}  // namespace game
