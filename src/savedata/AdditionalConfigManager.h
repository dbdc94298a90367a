// The powers that traps get in the lab: their values, and the draws that offer them.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "config/AdditionalPowerConfigBase.h"
#include "core/TSingleton.h"

namespace game {

class AdditionalConfigManager : public TSingleton<AdditionalConfigManager> {
 public:
  enum class AdditionalPowerDrawMethod { Normal, LowReset, HightReset };

  // One whose values are missing has its row all the same. None when there is no such power.
  std::shared_ptr<const AdditionalPowerConfigBase> GetConfig(int id);

  // Different powers to choose one from, of groups that the trap doesn't hold. Empty when there are too few.
  std::vector<int> DrawPowers(int trapID, int cardNum, AdditionalPowerDrawMethod drawMethod);
  // Powers to be held together: no two of one group. Empty when there are too few.
  std::vector<int> DrawPowersSpecial(int trapID, int cardNum, AdditionalPowerDrawMethod drawMethod);

 private:
  friend class TSingleton<AdditionalConfigManager>;
  AdditionalConfigManager() = default;

  std::unordered_map<int, std::shared_ptr<const AdditionalPowerConfigBase>> m_configCache;
};

}  // namespace game
