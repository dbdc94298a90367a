// The tables of which the game reads one row.
#include "config/CfgManager.h"
#include "config/EffectTables.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/ROIGlobalConfig.h"
#include "config/RewardTables.h"
#include "config/TrapGrowthTables.h"
#include "config/TutorialTables.h"
#include "engine/base/Log.h"

namespace game {

namespace {

// Defaults when the row is missing, so that the game goes on.
template <class T, class Key>
const typename T::Record& TheRow(const Key& key) {
  // A numeric key or a literal such as "Global" goes straight to the table's own lookup, so its
  // type must fit the table's key column.
  if (const auto* row = CfgManager::GetTable<T>().GetRecord(key)) return *row;
  // Static because callers get a reference that must outlive this call. It is built on the first
  // miss, and later misses share it.
  static const typename T::Record none;
  // Runs on each call that misses, so a row that is read often fills the log.
  Log::Error("[ConfigTable]: row '{0}' of {1} is not found.", key, TypeOf<typename T::Record>().name);
  return none;
}

}  // namespace

const GlobalSetting& GlobalSetting::Get() { return TheRow<GlobalSettingTable>("Global"); }
const ROIGlobalConfig& ROIGlobalConfig::Get() { return TheRow<ROIGlobalConfigTable>(1); }
const FunctionStartSetting& FunctionStartSetting::Get() {
  return TheRow<FunctionStartSettingTable>("Function");
}
const TrapEnhanceGlobalSetting& TrapEnhanceGlobalSetting::Get() {
  return TheRow<TrapEnhanceGlobalSettingTable>("EnhanceSetting");
}
const ChemicalSystemConfig& ChemicalSystemConfig::Get() { return TheRow<ChemicalSystemConfigTable>(1); }
const BornPointParams& BornPointParams::Get() { return TheRow<BornPointParamsTable>(1); }
const DareCommonConfig& DareCommonConfig::Get() { return TheRow<DareCommonConfigTable>(1); }
const MonthVipRewards& MonthVipRewards::Get() { return TheRow<MonthVipRewardsTable>(0); }

// Gives a copy, which is empty when no season has the id in CurrentSeason. Unlike TheRow it logs
// nothing in that case. If the "Global" row itself is missing, the season is looked up with the
// default id.
std::vector<Int2> SeasonInfo::CurrentLevels() {
  const SeasonInfo* season =
      CfgManager::GetTable<SeasonInfoTable>().GetRecord(GlobalSetting::Get().CurrentSeason);
  return season ? season->LevelID : std::vector<Int2>();
}

}  // namespace game
