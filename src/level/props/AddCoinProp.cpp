/*
 * Opens a view aimed at the coin counter; the coins themselves are added only in Use, by the
 * amount in the item's row.
 */
#include "level/props/AddCoinProp.h"

#include "config/ItemTables.h"
#include "core/UIViewName.h"
#include "core/events/ui/Props.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/props/PropProcessorFactory.h"

namespace game {

REGISTER_PROP(AddCoinProp)

void AddCoinProp::Use() {
  LevelManager::Instance().Logic->IncreaseCoin(Config->Param);
  IsCompleted = true;
}

IPropEffect* AddCoinProp::GetEffect() {
  // Without an answer to this event, the view gets a default position as its target.
  const auto counter = EventManager_::Instance().DispatchUniqueEvent(UIEvent::GetCoinViewPos{});
  return OpenEffect(UIViewName::ApplyPropItem_CoinIncreaseBuff,
                    CoinPropParams{counter ? counter->Pos : Vec3()});
}

}  // namespace game
