#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/scene/Component.h"
#include "engine/scene/Operations.h"

namespace game {

// Lets timelines send the level's camera back to its place.
class CameraResetReceiver : public Component {
 public:
  void CameraReset() { EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, true); }
  OPERATIONS(CameraResetReceiver, CameraReset)
};
REGISTER_CLASS(CameraResetReceiver)

}  // namespace game
