#pragma once

#include "core/Game.h"
#include "engine/scene/Time.h"

namespace game {

// A lesson never waits for what can't be done: a second after that has become so, it lets the player go.
class Patience {
 public:
  // To be asked once in each frame.
  bool HasEnded(bool canBeDone) {
    m_inVain = canBeDone ? 0 : m_inVain + Time::UnscaledDelta();
    return m_inVain > 1;
  }

 private:
  float m_inVain = 0;
};

}  // namespace game
