#include "enemies/spawning/HelperBornPoint.h"

#include "core/EventManager_.h"

namespace game {

REGISTER_CLASS(HelperBornPoint)

void HelperBornPoint::OnEnable() {
  EventManager_::Instance().AddEventListener<LevelLogicEvent::QueryHelperPos>(
      {this, &HelperBornPoint::Answer});
}

void HelperBornPoint::OnDisable() {
  EventManager_::Instance().RemoveEventListener<LevelLogicEvent::QueryHelperPos>(
      {this, &HelperBornPoint::Answer});
}

LevelLogicEvent::QueryHelperPos::Result HelperBornPoint::Answer(
    const LevelLogicEvent::QueryHelperPos& query) {
  return {query.index == Index ? &GetTransform() : nullptr};
}

}  // namespace game
