// Lightning that jumps from thief to thief. So far it ends at once: the chain itself comes later.
#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/SceneObject.h"

namespace game {

class LightningChain : public Component {
 public:
  // Gets its object when it has ended.
  void RegisterClearEvent(Delegate<void(SceneObject&)> callback) { m_callback = std::move(callback); }
  void Init(int nodeCount, float damage, float linkRange);

 private:
  Delegate<void(SceneObject&)> m_callback;
};

}  // namespace game
