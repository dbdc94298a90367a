/*
 * Maps the block an attribute's number belongs to onto the events that reach its owner. Get, Set
 * and Reset ask here first, and a route of 0 means that nothing is dispatched.
 */
#include "core/GlobalInfos.h"

#include "core/EventIds.h"

namespace game {

GlobalInfos::Routes GlobalInfos::RoutesOf(int attribute) {
  switch (EventIndex::GetLevel(attribute)) {
    case EventIndex::GameDataAttribute: {
      using namespace GameDataEvent;
      return {GetAttribute.number,
              {GetAttribute_int.number, GetAttribute_float.number, GetAttribute_bool.number},
              {SetAttribute_int.number, SetAttribute_float.number, SetAttribute_bool.number},
              ResetAttribute.number};
    }
    case EventIndex::LevelLogicAttribute: {
      using namespace LevelLogicEvent_;
      // Write and reset stay 0, so Set and Reset do nothing for this block, nor for the terrain's.
      return {GetValue.number, {GetValue_int.number, GetValue_float.number, GetValue_bool.number}};
    }
    case EventIndex::TerrainAttribute: {
      using namespace TerrainEvent_;
      return {GetAttribute.number,
              {GetAttribute_int.number, GetAttribute_float.number, GetAttribute_bool.number}};
    }
    default:
      return {};
  }
}

}  // namespace game
