// Tells others that its object is destroyed, so that they can clean up what belongs to it.
#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

class DestroyDelegator : public Component {
 public:
  void OnDestroy() override { Callback(); }

  Event<> Callback;
};

}  // namespace game
