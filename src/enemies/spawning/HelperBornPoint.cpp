/*
 * While enabled, answers queries for the helper's place: with its own transform if the index
 * matches, with null for any other stage.
 */
#include "enemies/spawning/HelperBornPoint.h"

namespace game {

REGISTER_CLASS(HelperBornPoint)

void HelperBornPoint::OnEnable() {
  m_subscriptions.Add<LevelLogicEvent::QueryHelperPos>({this, &HelperBornPoint::Answer});
}

void HelperBornPoint::OnDisable() { m_subscriptions.Clear(); }

LevelLogicEvent::QueryHelperPos::Result HelperBornPoint::Answer(
    const LevelLogicEvent::QueryHelperPos& query) {
  return {query.index == Index ? &GetTransform() : nullptr};
}

}  // namespace game
