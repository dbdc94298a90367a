// The lessons in the menus: whether one is due, and its start.
#pragma once

#include "core/Game.h"

namespace game {

class TutorialsCreator {
 public:
  static bool CheckQuickStartTutorial() { return false; }
  static bool CheckLabTutorial() { return false; }
  static bool CheckLabTutorial2() { return false; }
  static bool CheckLabTutorial3() { return false; }
  static void CreateInSelectionPage(int /*sceneIndex*/, bool /*isFromReselection*/) {}
  static void CreateLabTutorial() {}
  static void CreateInGame(int /*levelID*/) {}
  static void CreateLeaveSettlementToLabTutorial() {}
  static void CreateLeaveSettlementToLabTutorial2() {}
  static void CreateLeaveSettlementToLabTutorial3() {}
  static void QuickStartTutorial() {}
  static void LabTutorialLogic() {}
  static void LabTutorialLogic2() {}
  static void LabTutorialLogic3() {}
};

}  // namespace game
