// Marks where the helper's egg lands in a level's scene.
#pragma once

#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/scene/Component.h"

namespace game {

class HelperBornPoint : public Component {
 public:
  int Index = 1;  // of the stage
  FIELDS(HelperBornPoint, Index)

  void OnEnable() override;
  void OnDisable() override;

 private:
  LevelLogicEvent::QueryHelperPos::Result Answer(const LevelLogicEvent::QueryHelperPos& query);
  Subscriptions m_subscriptions{this};
};

}  // namespace game
