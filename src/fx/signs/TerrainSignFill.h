// A sign on a side of a cell. It goes with the moving cell that it belongs to.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class TerrainSignFill : public Component {
 public:
  // All seen from the parent; none for cells that stand still. A zero up is the parent's up.
  void Init(Transform* parentTransform, Vec3 rotationForward, Vec3 offset, Vec3 rotationUp = {});

  void OnFrame() override;

 private:
  Ref<Transform> m_parent;
  Vec3 m_forward, m_up, m_offset;
};

}  // namespace game
