// All lessons. Each function builds the chains of one, and arms those that begin it.
#pragma once

#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "savedata/TutorialRecord.h"

namespace game::TarnwickTutorial {

// The levels that teach.
struct Tutorial_ForLevel {
  static constexpr int AfterTutorialEnterScene = 200;
  // What the thieves say as they come.
  static inline const std::vector<std::string> round1Msg{"Tutorial_monster_yell1", "Tutorial_monster_yell2"},
      round2Msg{"Tutorial_monster_yell3", "Tutorial_monster_yell2"}, round3Msg{"Tutorial_monster_yell4"};
  static void Create_TeachLevel();   // the spring board
  static void Create_TeachLevel2();  // a new player's first level
};

struct Tutorial_Operation {
  // They want their trap on that cell.
  static void CreateBuildWallTrap(Int2 place);
  static void CreateBuildReplaceTrap(Int2 place);
  static void CreateMoveTrap(Int2 place);
  static void CreateUpgradeTrap();
  static void CreateAutoAttack();  // no level has it yet
};

struct Tutorial_Feature {
  static void CreateFanTip();
  static void AttackFly(int enemyID);
};

struct PropTutorialData {
  int propID = 0;
  int giveAmount = 0;
  TutorialRecord tutorialType{};
};

struct Tutorial_PreSelectProp {
  static void CreatePreSelectProp(PropTutorialData propTutorialData, const std::string& tipI18Key,
                                  bool isHideAvatar);
};

struct Tutorial_UseInGameProp {
  struct InGamePropTutorialInfo {
    int propID = 0;
    std::string createKey, bornPrefix;  // rows of TutorialEnemyGenerator
    std::string tipKeyA, tipKeyB;       // at the prop's slot, and at its place
    TutorialRecord record{};
    int giveCount = 0;
  };
  static void CreateInGamePropCommon(const InGamePropTutorialInfo& info);
};

// The lab's lessons lead from a level's chest over the globe into the lab: raising a trap, buying one (2),
// breaking one up (3).
struct Tutorial_Menu {
  static void CreateQuickStart();
  static void CreateLeaveSettlement();
  static void CreateLeaveSettlement2();
  static void CreateLeaveSettlement3();
  static void CreateToLab();
  static void CreateToLab2();
  static void CreateToLab3();
  static void CreateInLab();
  static void CreateInLab2();
  static void CreateInLab3();
};

}  // namespace game::TarnwickTutorial
