// Answers for the saved values that GlobalInfos reads, writes and resets by number.
#pragma once

#include "core/Game.h"

namespace game {

class SaveAttributes {
 public:
  // They answer for the whole run. While no game record is loaded, its values read as none and don't change.
  static void Register();
};

}  // namespace game
