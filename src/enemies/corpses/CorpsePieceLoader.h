// The pieces into which enemies fall.
#pragma once

#include <set>

#include "core/Game.h"
#include "engine/scene/Routine.h"

namespace game {

class CorpsePieceLoader {
 public:
  // Loads the pieces of these enemies, by their ids.
  static Routine Preload(std::set<int> /*enemies*/) { co_return; }
};

}  // namespace game
