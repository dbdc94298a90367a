// Something in the world that the player can drag.
#pragma once

#include "core/Game.h"

namespace game {

class IDragable {
 public:
  virtual ~IDragable() = default;
  virtual bool IsDragable() = 0;
  virtual void Drag() = 0;  // in every frame while the pointer holds it
  virtual void EndDrag() = 0;
};

}  // namespace game
