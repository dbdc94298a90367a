#pragma once

#include "core/Game.h"
#include "core/roles/IClickable.h"
#include "engine/scene/Component.h"

namespace game {

// Stands over a chapter and switches between the story and the hard mode.
class SmashEntry : public Component, public IClickable {
 public:
  void Click() override;
};

}  // namespace game
