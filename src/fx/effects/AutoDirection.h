#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

// Turns its object to where it moves.
class AutoDirection : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Vec3 m_lastPos;
};

}  // namespace game
