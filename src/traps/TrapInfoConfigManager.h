// The traps' run-time configurations. So far it knows only what others set: the traps themselves come later.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/TSingleton.h"

namespace game {

struct TrapUpgradeProperty {
  std::string NameI18NKey;
};

// What can be upgraded on a trap.
struct TrapUpgradeConfig {
  std::vector<TrapUpgradeProperty> Properties;
};

class TrapInfoConfigManager : public TSingleton<TrapInfoConfigManager> {
 public:
  // Of the trap's kind; none when it can't be upgraded.
  const TrapUpgradeConfig* GetUpgradeConfig(int id) const {
    const auto config = m_upgradeConfigs.find(id % 100);
    return config == m_upgradeConfigs.end() ? nullptr : &config->second;
  }
  void SetUpgradeConfig(int id, TrapUpgradeConfig config) { m_upgradeConfigs[id % 100] = std::move(config); }
  // The trap's properties have changed: its upgraded configuration has to be made anew.
  void DropUpgradedConfig(int id) { m_dropped.push_back(id); }
  const std::vector<int>& DroppedConfigs() const { return m_dropped; }

 private:
  friend class TSingleton<TrapInfoConfigManager>;
  TrapInfoConfigManager() = default;

  std::unordered_map<int, TrapUpgradeConfig> m_upgradeConfigs;
  std::vector<int> m_dropped;
};

}  // namespace game
