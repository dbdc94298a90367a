// Starts the prototype's scene: as much of the game as its views, cameras and enemies need, then its menu.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game::prototype {

class ResourceLoader : public Component {
 public:
  void OnCreate() override { StartRoutine(Load()); }

 private:
  static Routine Load();
};

}  // namespace game::prototype
