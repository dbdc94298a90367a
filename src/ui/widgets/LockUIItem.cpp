#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Transform.h"

namespace game {

// Keeps its object where it was made, whatever moves above it.
class LockUIItem : public Component {
 public:
  void OnCreate() override { m_pos = GetTransform().Position(); }
  void OnFrame() override {
    if (GetTransform().Position() != m_pos) GetTransform().SetPosition(m_pos);
  }

 private:
  Vec3 m_pos;
};
REGISTER_CLASS(LockUIItem)

}  // namespace game
