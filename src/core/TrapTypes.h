// Flags about traps that maps, units and views share.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// What the player can do with a placed trap, as flags. In a trap's mask a flag forbids.
enum class TrapOperation {
  None = 0,
  Sell = 1,
  Upgrade = 2,
  AutoAttack = 4,
  Move = 8,
  MovePosition = 16,
  MoveRotate = 32,
};
ENUM_NAMES(TrapOperation, None, Sell, Upgrade, AutoAttack, Move, MovePosition, MoveRotate)
constexpr TrapOperation operator|(TrapOperation a, TrapOperation b) {
  return static_cast<TrapOperation>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr TrapOperation& operator|=(TrapOperation& a, TrapOperation b) { return a = a | b; }

// A trap's areas, as flags: the one that sets it off, and the one that it hits.
enum class TargetType { None = 0, Trigger = 1, Damage = 2 };
ENUM_NAMES(TargetType, None, Trigger, Damage)

}  // namespace game
