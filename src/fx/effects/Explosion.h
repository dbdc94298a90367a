// Blows the pieces of something apart.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class Explosion : public Component {
 public:
  void Explore(const std::vector<SceneObject*>& pieces);

  float ExploreRadiusMin = 0, ExploreRadiusMax = 0;
  float ExplorePowerMin = 0, ExplorePowerMax = 0;
  float ExplorePositionRadius = 0;  // how far from the object it may go off
  FIELDS(Explosion, ExploreRadiusMin, ExploreRadiusMax, ExplorePowerMin, ExplorePowerMax,
         ExplorePositionRadius)
};

}  // namespace game
