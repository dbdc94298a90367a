// Splinters that look like the body they come from.
#pragma once

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class FragmentationController : public Component {
 public:
  void OnStart() override;
};

}  // namespace game
