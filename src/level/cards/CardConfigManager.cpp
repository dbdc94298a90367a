#include "level/cards/CardConfigManager.h"

#include "config/EffectTables.h"
#include "core/assets/AssetsManager.h"
#include "level/cards/CardManager.h"

namespace game {

std::shared_ptr<const ACardConfigBase> CardConfigManager::GetConfig(int ID, int level) {
  if (const auto known = m_configCache.find(GetIndex(ID, level)); known != m_configCache.end()) return known->second;
  const CardInfo* row = CardManager::GetCardInfo(ID, level);
  if (!row) return nullptr;
  const std::string key = Format("CardInfoConfig/CardConfig_{0}_{1}.asset", ID, level);
  const auto asset = AssetsManager::Instance().GetAsset<ACardConfigBase>(key);
  if (!asset) Log::Error("{0}({1}) not set Config", ID, row->Note);
  const auto config = asset ? Asset::Copy(*asset) : Asset::Make<ACardConfigBase>(row->Config);
  if (config) config->BaseInfo = row;
  if (!asset) return config;
  AssetsManager::Instance().UnloadAssetFromCache(key);
  return m_configCache[GetIndex(ID, level)] = config;
}

}  // namespace game
