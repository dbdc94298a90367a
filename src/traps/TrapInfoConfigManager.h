// The traps' configurations: as designers wrote them, and with what the player has raised in the lab.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/TSingleton.h"
#include "traps/TrapinfoConfigBase.h"

namespace game {

// What the lab can raise on a kind of trap.
struct TrapUpgradeConfig {
  // A field, and what each level adds to it.
  struct PropertyBundle {
    std::string Property;
    float UpgradeValue_1_10 = 0;
    float UpgradeValue_11_20 = 0;
    float UpgradeValue_21_30 = 0;
    FIELDS(PropertyBundle, Property, UpgradeValue_1_10, UpgradeValue_11_20, UpgradeValue_21_30)
  };
  // Fields that rise together.
  struct Property {
    std::string NameI18NKey;  // also the key of its saved level
    std::vector<PropertyBundle> Properties;
    FIELDS(Property, NameI18NKey, Properties)
  };

  std::vector<Property> Properties;
  FIELDS(TrapUpgradeConfig, Properties)
};

class TrapUpgradeConfigTable : public DataAsset {
 public:
  std::map<int, TrapUpgradeConfig> m_configs;  // by kind
  FIELDS(TrapUpgradeConfigTable, m_configs)

  bool IsContains(int id) const { return m_configs.contains(id); }
  // Of the trap's kind; none when it has none.
  const TrapUpgradeConfig* Get(int trapID) const;
};

class TrapInfoConfigManager : public TSingleton<TrapInfoConfigManager> {
 public:
  using Config = std::shared_ptr<const TrapinfoConfigBase>;

  // None when there is no such trap. It is shared: who wants to change it takes a Clone.
  Config GetConfig(int ID, bool isUpgraded = true);
  Config GetBaseConfig(int ID) { return GetConfig(ID % 100, true); }
  // Of the trap's kind; none when it can't be upgraded.
  const TrapUpgradeConfig* GetUpgradeConfig(int id);
  // The levels of the kind's properties have changed.
  void DropUpgradedConfig(int id);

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
    uint64_t LevelHash = 0;
  };

  Config PlainConfig(const TrapInfo& row);
  Config UpgradedConfig(const TrapinfoConfigBase& config, const TrapUpgradeConfig& upgrades);

  std::unordered_map<int, Config> m_configCache;
  std::unordered_map<int, UpgradeConfigInfo> m_upgradeCache;
  std::shared_ptr<const TrapUpgradeConfigTable> m_upgradeConfigTable;
};

}  // namespace game
