#pragma once

#include "startup/CommonSceneLoadingProcess.h"

namespace game {

// Starts the game: what everything else needs comes before the loading screen, the tables and managers are
// its items, and at the end it measures how much the device can do.
class GameEntryLoadingProcess : public CommonSceneLoadingProcess {
 public:
  CLASS_NAME(GameEntryLoadingProcess, "Tarnwick.LoadingProcess.GameEntryLoadingProcess")

 protected:
  void RegisterLoadingItems() override;
  Routine BeforeLoadingPanelProcess() override;
  Routine FinishLoading() override;

 private:
  static Routine QualityTest();
};

}  // namespace game
