// A pooled object, which says itself under which id traps remember it.
#pragma once

#include "core/Game.h"

namespace game {

class IReuseableObject {
 public:
  virtual ~IReuseableObject() = default;
  virtual int GetID() const = 0;
};

}  // namespace game
