// The player's own places on the leaderboards. So far there are none: the leaderboards come later.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class SelfScoreRecord : public TMonoSingleton<SelfScoreRecord> {
 public:
  // Begins to fetch them, and returns at once.
  void Init() {}
};

}  // namespace game
