#include "core/EventManager_.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/scene/Operations.h"

namespace game {

// The steps from one stage of a level to the next, in the order in which they have to come.
class LevelLogicReceiver : public Component {
 public:
  void NextStageClear() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::NextStageClear>(); }
  void PreStageInit() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::PreStageInit>(); }
  void NextStageInit() { EventManager_::Instance().DispatchEvent<LevelLogicEvent::NextStageInit>(); }
  OPERATIONS(LevelLogicReceiver, NextStageClear, PreStageInit, NextStageInit)
};
REGISTER_CLASS(LevelLogicReceiver)

}  // namespace game
