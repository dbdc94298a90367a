// Keeps its object across scene changes.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class DontDestroy : public Component {
 public:
  void OnCreate() override;
};

}  // namespace game
