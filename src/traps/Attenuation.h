#pragma once

#include <algorithm>

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

// How the damage of something that strikes several in a row falls from hit to hit.
struct Attenuation {
  float Rate = 0;
  float MinRate = 0;
  FIELDS(Attenuation, Rate, MinRate)

  // The factor for the next hit. The first one has 1.
  float After(float factor) const { return std::max(factor * Rate, MinRate); }
};

// A trap's configuration that has one.
class IDamageAttenuation {
 public:
  virtual ~IDamageAttenuation() = default;
  virtual Attenuation GetAttenuation() const = 0;
};

}  // namespace game
