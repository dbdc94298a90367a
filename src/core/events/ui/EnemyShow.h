// A level stands still while a new enemy is shown.
#pragma once

#include "core/Signal.h"

namespace game {

class EnemyController;

namespace UIEvent {

struct EnemyShowStart {
  EnemyController* controller = nullptr;
};
struct EnemyShowCameraDone : Signal {};
struct EnemyShowEnd : Signal {};

}  // namespace UIEvent

}  // namespace game
