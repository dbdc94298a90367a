// Where the game starts its lessons: the table TutorialsLevelMap and the saved records say which one is due.
#pragma once

#include "core/Game.h"

namespace game {

class TutorialsCreator {
 public:
  static void CreateInGame(int levelID);
  // sceneIndex: the level's id, less 1.
  static void CreateInSelectionPage(int sceneIndex, bool isFromReselection);

  // At the last chest of a level. The lab's lessons: raising a trap, buying one (2), breaking one up (3).
  static void CreateLeaveSettlementToLabTutorial();
  static void CreateLeaveSettlementToLabTutorial2();
  static void CreateLeaveSettlementToLabTutorial3();

  // On the globe: whether one is due, and its start when it is.
  static bool CheckQuickStartTutorial();
  static bool CheckLabTutorial();
  static bool CheckLabTutorial2();
  static bool CheckLabTutorial3();
  static bool IsLabLessonDue();
  static void QuickStartTutorial();
  static void LabTutorialLogic();
  static void LabTutorialLogic2();
  static void LabTutorialLogic3();

  // In the lab.
  static void CreateLabTutorial();
};

}  // namespace game
