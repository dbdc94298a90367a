// Whoever can be electrified, and is then stunned now and again.
#pragma once

#include "core/Game.h"

namespace game {

class IElectric {
 public:
  virtual ~IElectric() = default;
  virtual void Electric(float duration, float stunDuration, float probability) = 0;
  virtual void StopElectric() = 0;
};

}  // namespace game
