#pragma once

#include "core/Game.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Operations.h"
#include "engine/scene/SceneObject.h"

namespace game {

// The sheet of ice on frozen water. Its animation destroys it when it has melted.
class FrozenSurface : public Component {
 public:
  void Melt() { GetComponent<Animator>()->Play("Melt"); }
  void Destroy() { engine::Destroy(&Owner()); }
  OPERATIONS(FrozenSurface, Destroy)
};

}  // namespace game
