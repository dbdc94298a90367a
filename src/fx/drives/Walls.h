#pragma once

#include "core/Game.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Whether the collider belongs to a wall of the level.
inline bool IsWall(const Collider& collider) {
  static const int wall = Layers::Find("Wall");
  return collider.Owner().Layer() == wall;
}

}  // namespace game
