#pragma once

#include "startup/GameEntryLoadingProcess.h"

namespace game {

// Starts the editor of the levels in place of the game.
class LevelEditorEntryLoadingProcess : public GameEntryLoadingProcess {
 public:
  CLASS_NAME(LevelEditorEntryLoadingProcess, "Tarnwick.LoadingProcess.LevelEditorEntryLoadingProcess")

 protected:
  void RegisterLoadingItems() override;
  Routine AfterLoadingPanelProcess() override;
};

}  // namespace game
