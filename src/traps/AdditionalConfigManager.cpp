/*
 * Finds a skill's config by ID: first in the cache, then through the table row and the asset, with
 * the row copied into the config.
 */
#include "traps/AdditionalConfigManager.h"

#include "config/CfgManager.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"

namespace game {

REGISTER_ASSET(AdditionalPowerConfigBase)

std::shared_ptr<const AdditionalPowerConfigBase> AdditionalConfigManager::GetConfig(int id) {
  if (const auto known = m_configCache.find(id); known != m_configCache.end()) return known->second;
  const AdditionalPowerInfo* info = CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(id);
  if (!info) return nullptr;
  auto config =
      Assets::Load<AdditionalPowerConfigBase>(Format("AdditionalConfig/AdditionalConfig_{0}.asset", id));
  const bool isSet = config != nullptr;
  if (!isSet) {
    Log::Error("{0}({1}) not set Config", id, info->Note);
    config = std::make_shared<AdditionalPowerConfigBase>();
  }
  config->BaseInfo = *info;
  // An empty config isn't cached, so the next call tries the asset again and logs again.
  if (isSet) m_configCache[id] = config;
  return config;
}

}  // namespace game
