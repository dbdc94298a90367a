#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

// Destroys its object after a while.
class AutoDestroy : public Component {
 public:
  float DestroyTime = 0;  // seconds of the game's time
  FIELDS(AutoDestroy, DestroyTime)

  void OnFrame() override;

 private:
  float m_timer = 0;
};

}  // namespace game
