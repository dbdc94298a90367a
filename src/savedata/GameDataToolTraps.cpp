// The facade's operations on traps and their growth.
#include <limits>

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/TrapGrowthTables.h"
#include "config/TrapTables.h"
#include "config/TrapUpgradeConfig.h"
#include "engine/assets/Assets.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/ArchiveDataCheck.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "savedata/ValueOf.h"

namespace game {

namespace {

// Three slots of 8 bits leave the int's top byte, with its sign bit, unused.
constexpr int kPowerSlots = 3;

template <class Set>
std::vector<int> ToList(const Set& set) {
  return {set.begin(), set.end()};
}

bool IsFromPack(int trapID) {
  const TrapInfo* trap = CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID);
  return trap && trap->Source == "pack";
}

// Points are stored in a byte.
void AddPoints(OrderedMap<int, uint8_t>& points, int trap, int count) {
  // Bounded at both ends, or the byte would wrap: 250 + 10 gives 255 and not 4, and 3 - 5 gives 0.
  constexpr int kMost = std::numeric_limits<uint8_t>::max();
  points[trap] = static_cast<uint8_t>(std::clamp(ValueOf(points, trap) + count, 0, kMost));
}

void CostPoint(OrderedMap<int, uint8_t>& points, int trap) {
  uint8_t* count = points.Find(trap);
  // At 0 nothing is taken, since one less would wrap to 255. The caller is not told.
  if (count && *count > 0) --*count;
}

// The shift binds tighter than the mask. For powers of 0x0503, slot 0 holds 3, slot 1 holds 5 and
// slot 2 is empty.
int PowerIn(int powers, int slot) { return powers >> (8 * slot) & 0xFF; }

// A trap kind that is listed and released, as the lab shows it.
bool IsInLab(const TrapInfo& trap) { return trap.IsDisplay && trap.Level == 1 && trap.IsRelease; }

}  // namespace

// Owned, new and viewed traps

void GameDataTool::AddNewTrap(int trapID) {
  // A new trap waits in newTrapsTemp, where it counts for HasTrap but not for IsHoldTrap.
  // ViewNewTrapTips makes it held.
  if (CfgManager::GetTable<TrapInfoTable>().GetRecord(trapID) && !IsHoldTrap(trapID))
    Data().newTrapsTemp.insert(trapID);
}

bool GameDataTool::HasTrap(int trapID) { return IsHoldTrap(trapID) || Data().newTrapsTemp.contains(trapID); }

void GameDataTool::ViewNewTrapTips(int trapID) {
  Data().newTrapsTemp.erase(trapID);
  // Has to run before the insert below, as AddUnreceivedManualRewardTrap turns away held traps.
  // The starting quality is set only when the insert finds the trap new, so viewing it again does
  // not undo a quality gained since.
  AddUnreceivedManualRewardTrap(trapID);
  if (Data().trapManualData.UnlockedTrapIDs.insert(trapID).second) SetTrapQualityOnGetTrap(trapID);
  SetDirty(DataCheckEvent::TrapManual);
}

std::vector<int> GameDataTool::GetNewTrapTempIDs() { return ToList(Data().newTrapsTemp); }
bool GameDataTool::IsHoldTrap(int trapID) { return Data().trapManualData.UnlockedTrapIDs.contains(trapID); }
std::vector<int> GameDataTool::GetTrapHoldIDs() { return ToList(Data().trapManualData.UnlockedTrapIDs); }

void GameDataTool::ViewTrap(int trapID) {
  Data().trapManualData.ViewedTrapIDs.Add(trapID);
  SetDirty(DataCheckEvent::TrapManual);
}

std::vector<int> GameDataTool::GetViewedTrapIDs() { return ToList(Data().trapManualData.ViewedTrapIDs); }

void GameDataTool::AddUnreceivedManualRewardTrap(int trapID) {
  if (IsHoldTrap(trapID)) return;
  Data().trapManualData.UnreceivedManualRewardTrapIDs.Add(trapID);
  SetDirty(DataCheckEvent::TrapManual);
}

void GameDataTool::RemoveUnreceiveManualRewardTrap(int trapID) {
  Data().trapManualData.UnreceivedManualRewardTrapIDs.Remove(trapID);
  SetDirty(DataCheckEvent::TrapManual);
}

std::vector<int> GameDataTool::GetUnreceiveManualRewardTrapIDs() {
  return ToList(Data().trapManualData.UnreceivedManualRewardTrapIDs);
}

// Takes the trap out of the four lists but leaves its levels, points and quality, which
// ClearTrapLevel handles.
void GameDataTool::RemoveTrap(int trapID) {
  TrapManualData_v0& manual = Data().trapManualData;
  Data().newTrapsTemp.erase(trapID);
  manual.UnlockedTrapIDs.erase(trapID);
  manual.ViewedTrapIDs.Remove(trapID);
  manual.UnreceivedManualRewardTrapIDs.Remove(trapID);
  SetDirty(DataCheckEvent::TrapManual);
}

void GameDataTool::ClearTraps() {
  TrapManualData_v0& manual = Data().trapManualData;
  Data().newTrapsTemp.clear();
  manual.UnlockedTrapIDs.clear();
  manual.ViewedTrapIDs.clear();
  manual.UnreceivedManualRewardTrapIDs.clear();
  SetDirty(DataCheckEvent::TrapManual);
}

// Growth

void GameDataTool::SetTrapLevel(int trap, int level) {
  Data().trapManualData.TrapUpgradeInfo[trap].Level = level;
  SetTrapQualityOnLevelUp(trap);
}

int GameDataTool::GetTrapLevel(int trap) {
  return ValueOf(Data().trapManualData.TrapUpgradeInfo, trap).Level;
}

void GameDataTool::SetTrapPropertyLevel(int trap, const std::string& propertyName, int level) {
  Data().trapManualData.TrapUpgradeInfo[trap].PropertyLevel[propertyName] = level;
}

int GameDataTool::GetTrapPropertyLevel(int trap, const std::string& propertyName) {
  const TrapUpgradeInfo* info = Data().trapManualData.TrapUpgradeInfo.Find(trap);
  return info ? ValueOf(info->PropertyLevel, propertyName) : 0;
}

// Treats the levels as digits in base 100, in the map's order: 3, 5 and 2 give 3 + 500 + 20000 =
// 20503. A level of 100 or more spills into the next digit, so different sets could then give the
// same number.
uint64_t GameDataTool::GetTrapPropertyHash(int trap) {
  uint64_t hash = 0, factor = 1;
  for (const auto& [name, level] : ValueOf(Data().trapManualData.TrapUpgradeInfo, trap).PropertyLevel) {
    hash += static_cast<uint64_t>(level) * factor;
    factor *= 100;
  }
  return hash;
}

void GameDataTool::ResetTrapPropertyLevel(int trap) {
  TrapManualData_v0& manual = Data().trapManualData;
  if (TrapUpgradeInfo* info = manual.TrapUpgradeInfo.Find(trap)) info->PropertyLevel.clear();
  // Set to 0 first because AddPoints adds to what is there. The trap keeps its level and skills
  // and gets its points back to spend anew: level 12 with 2 skills and a BreakUpExtractPoint of 3
  // gives 12 enhance and 6 extract points.
  manual.TrapEnhancePoint[trap] = 0;
  manual.TrapExtractPoint[trap] = 0;
  AddPoints(manual.TrapEnhancePoint, trap, GetTrapLevel(trap));
  AddPoints(manual.TrapExtractPoint, trap,
            TrapEnhanceGlobalSetting::Get().BreakUpExtractPoint * GetTrapSkillCount(trap));
}

void GameDataTool::ClearTrapLevel(int trap) {
  TrapManualData_v0& manual = Data().trapManualData;
  // The skills are kept apart in ROIData and are not touched here.
  if (TrapUpgradeInfo* info = manual.TrapUpgradeInfo.Find(trap)) *info = {};
  manual.TrapEnhancePoint.Remove(trap);
  manual.TrapExtractPoint.Remove(trap);
  manual.TrapQualityInfo.Remove(trap);
}

void GameDataTool::ClearAllTrapLevel() {
  TrapManualData_v0& manual = Data().trapManualData;
  manual.TrapUpgradeInfo.clear();
  manual.TrapEnhancePoint.clear();
  manual.TrapExtractPoint.clear();
  manual.TrapQualityInfo.clear();
}

// Quality. Stored is the grade plus 1.

void GameDataTool::SetTrapQuality(int trap, uint8_t quality) {
  Data().trapManualData.TrapQualityInfo[trap] = quality;
}
uint8_t GameDataTool::GetTrapQuality(int trap) {
  return GetNewQuality(ValueOf(Data().trapManualData.TrapQualityInfo, trap));
}
uint8_t GameDataTool::GetNewQuality(uint8_t quality) {
  // 0 stays 0, since 0 - 1 would wrap to 255 in a byte. A stored 0 and a stored 1 therefore both
  // read as grade 0.
  return quality == 0 ? 0 : static_cast<uint8_t>(quality - 1);
}

void GameDataTool::SetTrapQualityOnGetTrap(int trapID) { SetTrapQuality(trapID, IsFromPack(trapID) ? 1 : 0); }

namespace {
// Of a trap with all its skills: the highest when it came from a pack or has two of the best ones.
uint8_t FullQuality(int trapID) {
  const auto powers = CfgManager::GetTable<AdditionalPowerInfoTable>();
  int best = 0;
  for (const int power : GameDataTool::GetTrapAdditionalPower(trapID)) {
    const AdditionalPowerInfo* info = powers.GetRecord(power);
    if (info && info->Quality == 3) ++best;
  }
  // Qualities of 3, 3 and 1 make two of the best and give 4, read back as grade 3; 3, 2 and 1 give
  // 3 unless the trap is from a pack.
  return IsFromPack(trapID) || best > 1 ? 4 : 3;
}
}  // namespace

void GameDataTool::SetTrapQualityOnLevelUp(int trapID) {
  const int skills = GetTrapSkillCount(trapID);
  // Without skills the quality given on getting the trap stays. One or two skills are stored as
  // their own number; the third brings FullQuality.
  if (skills == 0) return;
  SetTrapQuality(trapID, skills < kPowerSlots ? static_cast<uint8_t>(skills) : FullQuality(trapID));
}

void GameDataTool::SetTrapQualityOnGetSkill(int trapID) {
  // Below the top level the quality waits for the next SetTrapLevel, which works it out from the
  // new skill count.
  if (GetTrapLevel(trapID) >= TrapEnhanceGlobalSetting::Get().TrapMaxLevel)
    SetTrapQuality(trapID, FullQuality(trapID));
}

void GameDataTool::TrapResetHasUpgradedTrap() {
  bool any = false;
  // Once one is found, CanGrow is not asked again. A pass that finds none stores false, so an old
  // hint goes away.
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    any = any || (IsInLab(trap) && TrapGrowth::CanGrow(trap.ID));
  SetHasUpgradedTrap(any);
}

void GameDataTool::SetHasUpgradedTrap(bool haveUpgrade) { Data().ROIData.HasUpgradedTrap = haveUpgrade; }
bool GameDataTool::CheckHasUpgradedTrap() { return Data().ROIData.HasUpgradedTrap; }

// Points

void GameDataTool::AddTrapEnhancePoint(int trap) {
  AddPoints(Data().trapManualData.TrapEnhancePoint, trap, 1);
}
void GameDataTool::CostTrapEnhancePoint(int trap) { CostPoint(Data().trapManualData.TrapEnhancePoint, trap); }
uint8_t GameDataTool::GetTrapEnhancePoint(int trap) {
  return ValueOf(Data().trapManualData.TrapEnhancePoint, trap);
}
void GameDataTool::AddTrapExtractPoint(int trap, int pointCount) {
  AddPoints(Data().trapManualData.TrapExtractPoint, trap, pointCount);
}
void GameDataTool::CostTrapExtractPoint(int trap) { CostPoint(Data().trapManualData.TrapExtractPoint, trap); }
uint8_t GameDataTool::GetTrapExtractPoint(int trap) {
  return ValueOf(Data().trapManualData.TrapExtractPoint, trap);
}

// Break-up tools

int GameDataTool::GetTrapBreakUpToolID(int trapID) {
  return trapID + ConstantContainer::BREAK_TOOL_BASE_INDEX_OFFSET;
}
int GameDataTool::GetTrapBreakUpToolCount(int trapID) {
  return ValueOf(Data().ROIData.BreakToolStore, GetTrapBreakUpToolID(trapID));
}
int GameDataTool::GetTrapBreakUpToolCountByToolID(int toolID) {
  return ValueOf(Data().ROIData.BreakToolsHistoryStore, toolID);
}

int GameDataTool::GetTrapBreakUpToolRoom(int toolID) {
  const int limit = TrapEnhanceGlobalSetting::Get().BreakToolTotalLimit;
  // Room goes by the history, not by the stock that GetTrapBreakUpToolCount reads, so emptying the
  // store with ClearAllBreakTool gives no new room. The lower bound keeps a history above the
  // limit from turning into a negative gain.
  return std::max(0, limit - GetTrapBreakUpToolCountByToolID(toolID));
}

bool GameDataTool::AddTrapBreakUpTool(int trapToolID, int deltaCount, int& extraCount,
                                      PropComeFromType fromType) {
  extraCount = 0;
  if (deltaCount < 1) return false;
  // With room for 2 and 5 offered, 2 are booked, extraCount is 3 and the answer is true. True thus
  // means that some were left over, not that the call worked.
  const int gain = std::min(GetTrapBreakUpToolRoom(trapToolID), deltaCount);
  extraCount = deltaCount - gain;
  ModifyBreakUpToolFinally(trapToolID, gain, fromType, PropCostForType::Null);
  return extraCount > 0;
}

void GameDataTool::CostTrapBreakUpTool(int trapToolID, int deltaCount, PropCostForType costForType) {
  if (deltaCount > 0) ModifyBreakUpToolFinally(trapToolID, -deltaCount, PropComeFromType::Null, costForType);
}

void GameDataTool::ClearAllBreakTool() { Data().ROIData.BreakToolStore.clear(); }

void GameDataTool::ClearBreakToolsHistoryStore() { Data().ROIData.BreakToolsHistoryStore.clear(); }

// The lab shop's offers

namespace {
BreakToolData* FindOffer(std::vector<BreakToolData>& offers, int toolID) {
  // The pointer leads into the offers, so it lasts only until SetShopBreakTools or
  // ClearShopBreakTools changes them.
  const auto offer =
      std::find_if(offers.begin(), offers.end(), [&](const auto& o) { return o.mToolID == toolID; });
  return offer == offers.end() ? nullptr : &*offer;
}
}  // namespace

void GameDataTool::SetShopBreakTools(std::vector<BreakToolData> tools) {
  Data().ROIData.ShopBreakTools = std::move(tools);
}
const std::vector<BreakToolData>& GameDataTool::GetShopBreakToos() { return Data().ROIData.ShopBreakTools; }
void GameDataTool::ClearShopBreakTools() { Data().ROIData.ShopBreakTools.clear(); }
void GameDataTool::SetBreakToolBought(int toolID) {
  if (BreakToolData* offer = FindOffer(Data().ROIData.ShopBreakTools, toolID)) offer->mIsBought = true;
}
bool GameDataTool::GetBreakToolIsBought(int toolID) {
  const BreakToolData* offer = FindOffer(Data().ROIData.ShopBreakTools, toolID);
  return offer && offer->mIsBought;
}
void GameDataTool::SetLastBoughtBreakTool(const BreakToolData& data) {
  Data().ROIData.LastBougthBreakTool = data;
}
BreakToolData GameDataTool::GetLastBoughtBreakTool() { return Data().ROIData.LastBougthBreakTool; }
void GameDataTool::ResetLastBoughtBreakTool() { Data().ROIData.LastBougthBreakTool = {-1, -1, false}; }

// Additional powers: one in each of the three low bytes, 0 for an empty slot

std::vector<int> GameDataTool::GetTrapAdditionalPower(int trapID) {
  const int powers = ValueOf(Data().ROIData.TrapAdditionsInfo, trapID);
  std::vector<int> result;
  // Empty slots are skipped, so a place in the result is not a slot number: slots 7, 0, 9 give 7
  // and 9.
  for (int slot = 0; slot < kPowerSlots; ++slot)
    if (const int power = PowerIn(powers, slot)) result.push_back(power);
  return result;
}

std::vector<std::shared_ptr<const AdditionalPowerConfigBase>> GameDataTool::GetTrapSkillMsg(int trapID) {
  std::vector<std::shared_ptr<const AdditionalPowerConfigBase>> skills;
  // A power without a config is skipped, so this list can be shorter than GetTrapSkillCount says.
  for (const int power : GetTrapAdditionalPower(trapID))
    if (auto config = AdditionalConfigManager::Instance().GetConfig(power))
      skills.push_back(std::move(config));
  return skills;
}

int GameDataTool::GetTrapSkillCount(int trapID) {
  return static_cast<int>(GetTrapAdditionalPower(trapID).size());
}
int GameDataTool::GetTrapBreakUpLevel(int trapID) { return GetTrapSkillCount(trapID); }

bool GameDataTool::CheckTrapAdditionPower(int trapID, int additionalPowerID) {
  const std::vector<int> powers = GetTrapAdditionalPower(trapID);
  return std::find(powers.begin(), powers.end(), additionalPowerID) != powers.end();
}

void GameDataTool::SetTrapAdditionalPower(int trapID, int additionalPowerID) {
  if (CheckTrapAdditionPower(trapID, additionalPowerID)) return;
  int& powers = Data().ROIData.TrapAdditionsInfo[trapID];
  // The first empty slot takes the id: 0x0005 with 7 added becomes 0x0705. With three slots taken
  // the loop ends without a change. OR is enough because the chosen byte is known to be 0.
  for (int slot = 0; slot < kPowerSlots; ++slot) {
    if (PowerIn(powers, slot) != 0) continue;
    // The mask keeps an id out of the neighbouring slots, so ids have to lie between 1 and 255; 0
    // would read as empty.
    powers |= (additionalPowerID & 0xFF) << (8 * slot);
    break;
  }
  SetTrapQualityOnGetSkill(trapID);
}

void GameDataTool::RemoveTrapAdditionalOnePower(int trapID, int additionalPowerID) {
  if (!CheckTrapAdditionPower(trapID, additionalPowerID)) return;
  int& powers = Data().ROIData.TrapAdditionsInfo[trapID];
  int left = 0;
  for (int slot = 0; slot < kPowerSlots; ++slot) {
    const int power = PowerIn(powers, slot);
    // The others keep their slots: 0x090705 without 7 becomes 0x090005, and the next
    // SetTrapAdditionalPower fills the gap.
    if (power != additionalPowerID) left |= power << (8 * slot);
  }
  powers = left;
}

void GameDataTool::RemoveTrapAdditionalPower(int trapID) { Data().ROIData.TrapAdditionsInfo.Remove(trapID); }

// Goes by entries, so a trap whose last power RemoveTrapAdditionalOnePower took is still listed;
// RemoveTrapAdditionalPower removes the entry itself.
std::vector<int> GameDataTool::GetHaveAdditionalTraps() {
  std::vector<int> traps;
  for (const auto& [trap, powers] : Data().ROIData.TrapAdditionsInfo) traps.push_back(trap);
  return traps;
}

void GameDataTool::ClearAllTrapAdditionalPower() {
  Data().ROIData.TrapAdditionsInfo.clear();
  Data().ROIData.TrapAdditionsRestoreInfo.clear();
}

bool GameDataTool::CheckIsMaxBreakLevel(int trapID) {
  return GetTrapSkillCount(trapID) >=
         static_cast<int>(TrapEnhanceGlobalSetting::Get().StageLevelLimit.size());
}

bool GameDataTool::IsTrapCanBreak(int trapID) {
  const std::vector<int>& needed = TrapEnhanceGlobalSetting::Get().BreakToolNumRequire;
  const auto skills = static_cast<size_t>(GetTrapSkillCount(trapID));
  // The present skill count picks the price of the next break: with one skill, needed[1] applies.
  // The size check keeps that index in range when the price list is shorter than StageLevelLimit.
  if (CheckIsMaxBreakLevel(trapID) || skills >= needed.size()) return false;
  return GetTrapBreakUpToolCount(trapID) >= needed[skills];
}

void GameDataTool::SetTrapAdditionalRestoreInfo(int trapID, std::vector<int> powers) {
  auto& offers = Data().ROIData.TrapAdditionsRestoreInfo;
  // An offer once made stays until it is taken, removed or cleared; a second call for the same
  // trap changes nothing.
  if (!offers.Contains(trapID)) offers[trapID] = std::move(powers);
}

void GameDataTool::RemoveTrapAdditionalRestoreInfo(int trapID) {
  Data().ROIData.TrapAdditionsRestoreInfo.Remove(trapID);
}

std::optional<std::vector<int>> GameDataTool::TakeTrapAdditionalRestoreInfo(int& trapID) {
  auto& offers = Data().ROIData.TrapAdditionsRestoreInfo;
  trapID = 0;
  if (offers.empty()) return std::nullopt;
  // Copied by auto without a reference, as Remove would destroy what the names refer to. The last
  // entry in the map's order is taken, and trapID stays 0 when there is none.
  auto [trap, powers] = *std::prev(offers.end());
  trapID = trap;
  offers.Remove(trap);
  return powers;
}

// After loading

void GameDataTool::UpdateTrapPropertyLevel() {
  std::shared_ptr<const TrapUpgradeConfigTable> upgrades;
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>()) {
    if (!IsInLab(trap) || !IsHoldTrap(trap.ID)) continue;
    // Loaded at the first held lab trap, so a record without one never loads the table.
    if (!upgrades) upgrades = Assets::Load<TrapUpgradeConfigTable>(TrapUpgradeConfigTable::kAddress);
    const TrapUpgradeConfig* config = upgrades ? upgrades->Get(trap.ID) : nullptr;
    if (!config) return;
    // One property above the highest level is enough to reset the trap's properties together;
    // ResetTrapPropertyLevel gives points back for the player to spend again.
    const bool isBroken =
        std::any_of(config->Properties.begin(), config->Properties.end(), [&](const auto& property) {
          return GetTrapPropertyLevel(trap.ID, property.NameI18NKey) > TrapGrowth::kHighestPropertyLevel;
        });
    if (!isBroken) continue;
    ResetTrapPropertyLevel(trap.ID);
    SetShowTrapLabTip(true);
  }
}

// Kept in the facade rather than in the record, so it is not saved with it.
void GameDataTool::SetShowTrapLabTip(bool value) { Instance().m_showTrapResetTip = value; }
bool GameDataTool::GetShowTrapLabTip() { return Instance().m_showTrapResetTip; }

}  // namespace game
