// The chicken that a card turns a thief into. So far it has no figure, and leaves the thief alone.
#pragma once

#include "enemies/EnemyController.h"

namespace game {

class DollController : public EnemyController {
 public:
  void Replace(EnemyController& /*parent*/, float /*duration*/) {}
  void ResetTimer(float /*duration*/) {}
};

}  // namespace game
