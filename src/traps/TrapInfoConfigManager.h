// The traps' configurations: as designers wrote them, and with what the player has raised in the lab.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/TrapUpgradeConfig.h"
#include "core/TSingleton.h"
#include "traps/TrapinfoConfigBase.h"

namespace game {

class TrapInfoConfigManager : public TSingleton<TrapInfoConfigManager> {
 public:
  using Config = std::shared_ptr<const TrapinfoConfigBase>;

  // None when there is no such trap. It is shared: who wants to change it takes a Clone.
  Config GetConfig(int ID, bool isUpgraded = true);
  Config GetBaseConfig(int ID) { return GetConfig(ID % 100, true); }
  // Of the trap's kind; none when it can't be upgraded.
  const TrapUpgradeConfig* GetUpgradeConfig(int id);

  // What the level adds; it may be negative.
  static float CalculateUpgradeExtraProperty(const TrapUpgradeConfig::PropertyBundle& p, int level);
  // What the field would be at that level, for the lab's preview.
  float GetPropertyVirtualValue(int trapID, const TrapUpgradeConfig::PropertyBundle& p, int level);
  // With the texts of all levels of the trap's kind.
  TrapDetailInfoData GetDetailInfo(int trapID, TrapDetailType type);

 private:
  friend class TSingleton<TrapInfoConfigManager>;
  TrapInfoConfigManager() = default;

  struct UpgradeConfigInfo {
    TrapInfoConfigManager::Config Config;
    std::vector<int> levels;  // of the properties that have raised it
  };

  Config PlainConfig(const TrapInfo& row);
  Config UpgradedConfig(const TrapinfoConfigBase& config, const TrapUpgradeConfig& upgrades,
                        const std::vector<int>& levels);

  std::unordered_map<int, Config> m_configCache;
  std::unordered_map<int, UpgradeConfigInfo> m_upgradeCache;
  std::shared_ptr<const TrapUpgradeConfigTable> m_upgradeConfigTable;
};

}  // namespace game
