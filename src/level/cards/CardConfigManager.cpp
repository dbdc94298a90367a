/*
 * Loads the record of a card level on first request, ties it to its table row and hands out the
 * same object afterwards.
 */
#include "level/cards/CardConfigManager.h"

#include "config/EffectTables.h"
#include "core/assets/AssetsManager.h"
#include "level/cards/CardManager.h"

namespace game {

std::shared_ptr<const ACardConfigBase> CardConfigManager::GetConfig(int ID, int level) {
  // Card 12 at level 3 has the key 30012, so ids must stay below 10000 to be distinct.
  if (const auto known = m_configCache.find(GetIndex(ID, level)); known != m_configCache.end())
    return known->second;
  const CardInfo* row = CardManager::GetCardInfo(ID, level);
  if (!row) return nullptr;
  const std::string key = Format("CardInfoConfig/CardConfig_{0}_{1}.asset", ID, level);
  auto config = AssetsManager::Instance().GetAsset<ACardConfigBase>(key);
  // Without a file, a plain record of the row's class stands in.
  if (!config) {
    Log::Error("{0}({1}) not set Config", ID, row->Note);
    config = Asset::Make<ACardConfigBase>(row->Config);
  }
  if (config) config->BaseInfo = row;
  m_configCache[GetIndex(ID, level)] = config;
  return config;
}

}  // namespace game
