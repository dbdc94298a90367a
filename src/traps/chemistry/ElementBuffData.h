// What an element does to a unit that it reaches. Without one the chemistry's table decides.
#pragma once

#include "core/Game.h"
#include "engine/scene/Object.h"

namespace game {

class TrapBase;

struct IElementBuffData {
  virtual ~IElementBuffData() = default;
};

struct BurnBuffData : IElementBuffData {
  float Damage = 0;  // per second
  float Duration = 0;
  Ref<TrapBase> Trap;
};

struct PoisonBuffData : IElementBuffData {
  float Duration = 0;
  float DecelerateRate = 0;
  float Damage = 0;  // per second
  Ref<TrapBase> Trap;
  FIELDS(PoisonBuffData, Duration, DecelerateRate, Damage)
};

struct ElectricBuffData : IElementBuffData {
  float Duration = 0;
  float ShockDuration = 0;
  float Probability = 0;  // of a shock
  FIELDS(ElectricBuffData, Duration, ShockDuration, Probability)

  // As the table has it.
  static ElectricBuffData Default();
};

}  // namespace game
