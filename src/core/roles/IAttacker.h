// Whoever deals damage or pushes.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

enum class AttackObjectType {
  None,
  Wall,
  Normal,
  Move,
  GoldThief,
  Element,
  EnemySkill,
  Chicken,
  EnemyBuff,
  EnemyTrap,
  Enemy,
  TrapWidget,
  Magic,
  TNT,
};
ENUM_NAMES(AttackObjectType, None, Wall, Normal, Move, GoldThief, Element, EnemySkill, Chicken, EnemyBuff,
           EnemyTrap, Enemy, TrapWidget, Magic, TNT)

// Not every attacker is a component (skills and buffs aren't): who wants to remember one keeps its kind.
class IAttacker {
 public:
  virtual ~IAttacker() = default;
  virtual AttackObjectType attackObject() const = 0;
};

}  // namespace game
