// The numbers of each card at each of its levels.
#pragma once

#include <map>
#include <memory>

#include "core/TSingleton.h"
#include "level/cards/ACardBase.h"

namespace game {

class CardConfigManager : public TSingleton<CardConfigManager> {
 public:
  // None when CardInfo has no such row.
  std::shared_ptr<const ACardConfigBase> GetConfig(int ID, int level);
  std::shared_ptr<const ACardConfigBase> GetBaseConfig(int ID) { return GetConfig(ID, 1); }
  static int GetIndex(int id, int level) { return id + level * 10000; }

 private:
  friend class TSingleton<CardConfigManager>;
  CardConfigManager() = default;

  std::map<int, std::shared_ptr<const ACardConfigBase>> m_configCache;
};

}  // namespace game
