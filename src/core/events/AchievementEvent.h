// Deeds that may earn an achievement.
#pragma once

#include "core/Signal.h"

namespace game {

class EnemyController;

namespace AchievementEvent {

struct CheckLevel : Signal {};
struct CheckEnemy : Signal {};
struct CheckTrap {
  int trapID = 0;
};
struct RegistDragon : Signal {};
struct InterruptDragon : Signal {};
struct PlaceTrap : Signal {};
struct GetCrabStick {
  EnemyController* enemyController = nullptr;
};

}  // namespace AchievementEvent

}  // namespace game
