// The catalogue of the trap shop: single traps for coins, and packs of traps.
#pragma once

#include <string>
#include <vector>

#include "config/ConstantContainer.h"
#include "core/TMonoSingleton.h"
#include "engine/base/OrderedMap.h"

namespace game {

class TrapLabManager : public TMonoSingleton<TrapLabManager> {
 public:
  static constexpr int kWallTraps = 0, kGroundTraps = 1;  // the keys of the groups
  static constexpr int kFirstPackID =
      ConstantContainer::PACK_INDEX_OFFSET;  // the others follow without a gap

  void Init();
  void Clear();

  int GetPackCount() const { return static_cast<int>(packInfoDic.size()); }
  // None for a key that isn't known.
  const std::vector<int>* GetPackTrapsByKey(const std::string& key) const { return packInfoDic.Find(key); }

  const std::vector<int>& GetAllTrap() const { return sellTrapIDCacheList; }
  const std::vector<int>& GetWallTrap() const { return wallTrapIDs; }
  const std::vector<int>& GetGroundTrap() const { return groundTrapIDs; }
  int GetTabCount() const { return !wallTrapIDs.empty() + !groundTrapIDs.empty(); }
  static std::string GetTypeNameByKey(int typeKey);
  // The first of all traps, 1, for a group or a place that doesn't exist.
  int GetTrapIDByIndex(int index, int typeKey) const;

  // Traps on sale that the player doesn't have: one, or -1; and up to so many different ones.
  int GetRandomSellTrap() const;
  std::vector<int> GetRandomSellTrap(int num) const;

 private:
  void LoadSellTrapInfo();
  void LoadSellTrapPackInfo();
  void Sort();

  OrderedMap<std::string, std::vector<int>> packInfoDic;
  std::vector<int> sellTrapIDCacheList, wallTrapIDs, groundTrapIDs;
};

}  // namespace game
