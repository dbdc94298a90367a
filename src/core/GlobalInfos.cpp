#include "core/GlobalInfos.h"

#include "core/EventIds.h"

namespace game {

GlobalInfos::Routes GlobalInfos::RoutesOf(int attribute) {
  switch (EventIndex::GetLevel(attribute)) {
    case EventIndex::GameDataAttribute: {
      using namespace GameDataEvent;
      return {GetAttribute,
              {GetAttribute_int, GetAttribute_float, GetAttribute_bool},
              {SetAttribute_int, SetAttribute_float, SetAttribute_bool},
              ResetAttribute};
    }
    case EventIndex::LevelLogicAttribute: {
      using namespace LevelLogicEvent_;
      return {GetValue, {GetValue_int, GetValue_float, GetValue_bool}};
    }
    case EventIndex::TerrainAttribute: {
      using namespace TerrainEvent_;
      return {GetAttribute, {GetAttribute_int, GetAttribute_float, GetAttribute_bool}};
    }
    default:
      return {};
  }
}

}  // namespace game
