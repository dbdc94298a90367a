// What the game has to know of the editor while it runs.
#pragma once

#include "core/TSingleton.h"

namespace game {

class EditInfo : public TSingleton<EditInfo> {
 public:
  bool isTerrainEditMode = false;
  bool IsTrapTestMode = false;  // the sandbox in which traps are tried
  int Level = -1;               // that is edited; -1 is the scratch map

 private:
  friend class TSingleton<EditInfo>;
  EditInfo() = default;
};

}  // namespace game
