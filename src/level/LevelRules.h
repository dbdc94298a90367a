// The sums by which a level is judged.
#pragma once

#include <vector>

#include "level/SettlementResult.h"

namespace game {

struct LevelInfo;

namespace LevelRules {

// Outside Easy there is a single candy to lose, and who keeps it has kept all of these.
constexpr int kAllCandies = 6;

// The entry of a column that has one for each mode; nothing when it lacks it.
template <class T>
T OfMode(const std::vector<T>& values, LevelMode mode) {
  const auto index = static_cast<size_t>(mode);
  return index < values.size() ? values[index] : T();
}

// A candy that has been nibbled at counts only when it is the last one.
int Candies(LevelMode mode, int health, int candyFactor);
Grade GradeOf(const LevelInfo& stage, bool isWin, int score);
int EnergyCost(LevelMode mode);
// The second mode, in which a single lost candy is too much, comes once the first chapter has been passed.
bool IsFlawlessRunOffered();
// Whether the level allows props, and there is one that isn't locked.
bool MayBringProps(const LevelInfo& level);

}  // namespace LevelRules

}  // namespace game
