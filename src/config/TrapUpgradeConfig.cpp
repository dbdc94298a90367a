/*
 * Looks up by kind, so trap 305 gets the entry with key 5.
 */
#include "config/TrapUpgradeConfig.h"

namespace game {

REGISTER_ASSET(TrapUpgradeConfigTable)

const TrapUpgradeConfig* TrapUpgradeConfigTable::Get(int trapID) const {
  const auto found = m_configs.find(trapID % 100);
  return found == m_configs.end() ? nullptr : &found->second;
}

}  // namespace game
