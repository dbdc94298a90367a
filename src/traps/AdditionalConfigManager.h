// The skills that traps get in the lab, with the values that designers gave them.
#pragma once

#include <memory>
#include <unordered_map>

#include "config/TrapGrowthTables.h"
#include "core/TSingleton.h"
#include "engine/assets/Asset.h"

namespace game {

// Each skill's own values extend it.
class AdditionalPowerConfigBase : public DataAsset {
 public:
  AdditionalPowerInfo BaseInfo;  // its row in the table
};

class AdditionalConfigManager : public TSingleton<AdditionalConfigManager> {
 public:
  // One whose values are missing has its row all the same. None when there is no such skill.
  std::shared_ptr<const AdditionalPowerConfigBase> GetConfig(int id);

 private:
  friend class TSingleton<AdditionalConfigManager>;
  AdditionalConfigManager() = default;

  std::unordered_map<int, std::shared_ptr<const AdditionalPowerConfigBase>> m_configCache;
};

}  // namespace game
