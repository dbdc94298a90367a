// Whoever can wear other materials for a while.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/Object.h"

namespace game {

class IDressable {
 public:
  virtual ~IDressable() = default;
  // Of its whole figure.
  virtual const std::vector<Ref<Renderer>>& GetRenderers() = 0;
};

}  // namespace game
