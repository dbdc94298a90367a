// Flags about traps that maps, units and views share.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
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

// A place that a trap has taken. One on a moving wall goes with it.
struct TrapSlot {
  Int2 cell;           // where it was taken
  int movingWall = 0;  // that wall's id; 0: the cell itself
  int side = -1;       // of the wall, as Tile counts them; -1 for what hangs on none

  bool operator==(const TrapSlot&) const = default;
};

}  // namespace game
