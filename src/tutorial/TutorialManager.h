// Runs the lessons. There are none yet.
#pragma once

#include "core/TSingleton.h"

namespace game {

class TutorialManager : public TSingleton<TutorialManager> {
 public:
  // At the end of a level.
  void Clear() {}

 private:
  friend class TSingleton<TutorialManager>;
  TutorialManager() = default;
};

}  // namespace game
