// Turns the powers that the player's traps hold into the values that they work with during a level.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "core/Game.h"
#include "engine/base/OrderedMap.h"

namespace game {

class IAdditionalPower;

// What a power sets for a kind of trap. Where no meaning is given, it only counts that it is there.
enum class TrapAdditionalRelative {
  TrapLimit,  // most of them on the map
  TrapDamageFactor,
  TrapCriticalFactor,   // chance in percent
  TrapCoinFactor,       // of the price
  TrapCoinFactor_Once,  // of the first one's price
  TrapCritical,
  TrapCdFactor,  // above 1 cools down faster
  WeightLose,
  Decelerate,
  ExtraReward,
  AttachFire,         // seconds
  AttachElectricity,  // seconds
  AttachPoison,       // seconds
  AttachIce,
  DeadlyStrike,
  MultipleStrike,  // factor of the attacks in a burst
  Curse,
  Hell,
  TrapNoHurt,
  RushHour,  // factor of the price while little candy is left
};

class AdditionalPowerCollector {
 public:
  // Reads the saved powers.
  void Init();
  void ApplyAll();
  void ApplyOneTrap(int trapID);
  // From now until the next Init it holds no values and takes none.
  void Clear();

  // A value that is there already is replaced or multiplied.
  void AddWorkingTrap(TrapAdditionalRelative t, int trapBaseID, float value, bool isValueMul);
  std::optional<float> CheckWorkingTrap(TrapAdditionalRelative t, int trapBaseID) const;
  void RemoveWorkingTrap(TrapAdditionalRelative t, int trapBaseID);

 private:
  OrderedMap<int, std::vector<std::shared_ptr<IAdditionalPower>>> m_trap2Additions;
  std::map<std::pair<TrapAdditionalRelative, int>, float> m_workingValues;
  bool m_isWorking = false;
};

}  // namespace game
