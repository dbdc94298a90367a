// Lets the copies of one tile differ, by where they stand: the same map always looks the same, and chance
// isn't asked.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class TileVariety : public Component {
 public:
  std::vector<Color> colors;  // one of them tints the object's own shapes
  bool isChequered = false;   // in turn, like a chess board
  bool keepsOneChild = false;
  FIELDS(TileVariety, colors, isChequered, keepsOneChild)

  void OnCreate() override;
};

}  // namespace game
