/*
 * Asks by event for a trap to be placed, and takes the item from the player's stock only when the
 * answer reports success.
 */
#include "level/props/CreateTrapProp.h"

#include "config/ItemTables.h"
#include "core/events/TrapEvent.h"
#include "level/LevelManager.h"
#include "level/props/PropProcessorFactory.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_PROP(CreateTrapProp)

void CreateTrapProp::Use() {
  const auto self = std::static_pointer_cast<CreateTrapProp>(shared_from_this());
  // The callback holds the prop, which therefore lives until the answer comes.
  EventManager_::Instance().DispatchEvent(TrapEvent::CreateTrap{
      Config->Param, IsDragCreate, [self](bool isSuccess) { self->OnPlaceCompleted(isSuccess); }});
}

void CreateTrapProp::OnPlaceCompleted(bool isSuccess) {
  // A failed placing completes the prop as well, but costs nothing.
  IsCompleted = true;
  if (!isSuccess) return;
  if (LevelManager::Instance().IsDare()) LevelManager::Instance().AddUsedPropCount(Config->ID);
  GameDataTool::ModifyROIItemCount(Config->ID, -1, PropComeFromType::Null, PropCostForType::InGame);
}

}  // namespace game
