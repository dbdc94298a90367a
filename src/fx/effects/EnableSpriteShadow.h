// Gives a flat picture in the world shadows, which such pictures don't have by themselves.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class EnableSpriteShadow : public Component {
 public:
  void OnEnable() override;
};

}  // namespace game
