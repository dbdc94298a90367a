/*
 * Hands out a trap's configuration by its ID, either plain or raised by the property levels in the
 * save data. GetConfig fetches the plain one, and UpgradedConfig raises a clone of it, so the
 * shared plain one stays as it was. A raised one is reused until one of its levels differs. The
 * lab's preview does the same sums on the plain one.
 */
#include "traps/TrapInfoConfigManager.h"

#include "config/CfgManager.h"
#include "config/LoadConfig.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "savedata/GameDataTool.h"

namespace game {

namespace {

// What the bundle's field becomes at that level; none when it is no number.
std::optional<float> RaisedValue(const TrapinfoConfigBase& config, const TrapUpgradeConfig::PropertyBundle& p,
                                 int level) {
  const float extra = TrapInfoConfigManager::CalculateUpgradeExtraProperty(p, level);
  const TrapinfoConfigBase::Value value = config.GetProperty(p.Property);
  if (const float* number = std::get_if<float>(&value)) return *number + extra;
  // A whole number grows by whole steps, cut towards zero: an extra of 4.7 adds 4, and -4.7 takes
  // away 4.
  if (const int* whole = std::get_if<int>(&value)) return static_cast<float>(*whole) + std::trunc(extra);
  Log::Error("不支持配置类型：{0}, {1}", p.Property, config.BaseInfo.Config);
  return std::nullopt;
}

}  // namespace

TrapInfoConfigManager::Config TrapInfoConfigManager::GetConfig(int ID, bool isUpgraded) {
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(ID);
  if (!row) return nullptr;
  const TrapUpgradeConfig* upgrades = isUpgraded && GameDataTool::HasData() ? GetUpgradeConfig(ID) : nullptr;
  if (!upgrades) return PlainConfig(*row);

  std::vector<int> levels;
  // ID % 100 is the trap's kind, so 5, 105 and 205 share their levels. The order must stay that of
  // Properties, since UpgradedConfig pairs the two by index.
  for (const auto& group : upgrades->Properties)
    levels.push_back(GameDataTool::GetTrapPropertyLevel(ID % 100, group.NameI18NKey));
  UpgradeConfigInfo& known = m_upgradeCache[ID];
  // After a change of level a new object takes the entry's place; who holds the old one keeps it
  // unchanged.
  if (known.Config && known.levels == levels) return known.Config;
  known = {UpgradedConfig(*PlainConfig(*row), *upgrades, levels), levels};
  return known.Config;
}

TrapInfoConfigManager::Config TrapInfoConfigManager::PlainConfig(const TrapInfo& row) {
  return LoadConfig(m_configCache, "TrapInfoConfig/TrapConfig_{0}.asset", row);
}

const TrapUpgradeConfig* TrapInfoConfigManager::GetUpgradeConfig(int id) {
  if (!m_upgradeConfigTable)
    m_upgradeConfigTable = Assets::Load<TrapUpgradeConfigTable>(TrapUpgradeConfigTable::kAddress);
  return m_upgradeConfigTable ? m_upgradeConfigTable->Get(id) : nullptr;
}

TrapInfoConfigManager::Config TrapInfoConfigManager::UpgradedConfig(const TrapinfoConfigBase& config,
                                                                    const TrapUpgradeConfig& upgrades,
                                                                    const std::vector<int>& levels) {
  const auto copy = config.Clone();
  // Values are read from the copy, so two bundles that raise the same field add up. A field that
  // is no number is left alone.
  for (size_t i = 0; i < levels.size(); ++i)
    for (const auto& bundle : upgrades.Properties[i].Properties)
      if (const auto value = RaisedValue(*copy, bundle, levels[i])) copy->Set(bundle.Property, *value);
  return copy;
}

float TrapInfoConfigManager::CalculateUpgradeExtraProperty(const TrapUpgradeConfig::PropertyBundle& p,
                                                           int level) {
  const float a = p.UpgradeValue_1_10, b = p.UpgradeValue_11_20, c = p.UpgradeValue_21_30;
  const auto steps = static_cast<float>(level);
  // Each stretch of ten levels has its own rate. Level 25 gives 10a + 10b + 5c. Below zero it
  // starts with b: level -12 gives -10b - 2c.
  if (level < -10) return c * (steps + 10) - 10 * b;
  if (level <= 0) return b * steps;
  if (level <= 10) return a * steps;
  if (level <= 20) return 10 * a + b * (steps - 10);
  return 10 * a + 10 * b + c * (steps - 20);
}

float TrapInfoConfigManager::GetPropertyVirtualValue(int trapID, const TrapUpgradeConfig::PropertyBundle& p,
                                                     int level) {
  // Starts from the plain configuration, or the levels already bought would count twice.
  const Config plain = GetConfig(trapID, false);
  return plain ? RaisedValue(*plain, p, level).value_or(0) : 0;
}

TrapDetailInfoData TrapInfoConfigManager::GetDetailInfo(int trapID, TrapDetailType type) {
  TrapDetailInfoData info{.type = type};
  const Config first = GetBaseConfig(trapID);
  if (!first) return info;
  for (const TrapDetailInfoData& entry : first->detailInfoDatas) {
    if (entry.type != type) continue;
    // A text without a ReferenceProperty doesn't depend on the level, so the entry is given as it
    // stands.
    if (entry.ReferenceProperty.empty()) return entry;
    Config config = first;
    // Follows NextLevelID from the first level. A kind with two levels fills lv1 and lv2 and
    // leaves the others empty.
    for (std::string* text : {&info.lv1, &info.lv2, &info.lv3, &info.lv4}) {
      if (!config) return info;
      *text = config->GetText(entry);
      config = GetConfig(config->BaseInfo.NextLevelID);
    }
  }
  return info;
}

}  // namespace game
