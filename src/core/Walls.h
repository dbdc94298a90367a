#pragma once

#include "core/Game.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace game {

// For queries that are to find nothing but the level's walls.
inline int WallMask() {
  static const int mask = Layers::Mask({"Wall"});
  return mask;
}

// All that things can lie on.
inline int MapMask() {
  static const int mask = Layers::Mask({"Terrain", "Wall"});
  return mask;
}

inline bool IsWall(const SceneObject& object) { return Layers::Has(WallMask(), object.Layer()); }
inline bool IsWall(const Collider& collider) { return IsWall(collider.Owner()); }

}  // namespace game
