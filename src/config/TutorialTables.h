// Lessons, and the challenge's common settings.
#pragma once

#include "config/Table.h"

namespace game {

// The lesson that a level starts (key: level id), or its panel on the level selection (key: 1 - level id).
struct TutorialsLevelMap {
  int Index = 0;
  std::string TutorialName;
  int TutorialID = 0;
  int UnlockPropID = 0;
  int GiveAmount = 0;
  std::string DialogKey;
  std::vector<std::vector<int>> Params;
  FIELDS(TutorialsLevelMap, Index, TutorialName, TutorialID, UnlockPropID, GiveAmount, DialogKey, Params)
};
using TutorialsLevelMapTable = Table<TutorialsLevelMap, int>;

// Picture pages.
struct Tutorial {
  int ID = 0;
  std::string SpriteName;  // in the atlas "BlackBoards"
  int LevelID = 0;
  int TutorialType = 0;
  std::string TitleID;
  FIELDS(Tutorial, ID, SpriteName, LevelID, TutorialType, TitleID)
};
using TutorialTable = Table<Tutorial, int>;

struct TutorialLevelInfo {
  int ID = 0;
  std::vector<int> ShowTraps;
  std::string AVGDialogName;
  std::string NameKey;
  bool TrapSelecting = false;
  bool AutoUnlock = false;
  int NextLevel = 0;
  int EndAVGID = 0;
  FIELDS(TutorialLevelInfo, ID, ShowTraps, AVGDialogName, NameKey, TrapSelecting, AutoUnlock, NextLevel,
         EndAVGID)
};
using TutorialLevelInfoTable = Table<TutorialLevelInfo, int>;

// The game reads row 1.
struct DareCommonConfig {
  int ID = 0;
  std::vector<int> ScoreStagePoints;  // rising scores that earn rewards
  LevelMode EnemyStrength = {};
  int ReviveTimes = 0;
  int ReviveCoinsRewards = 0;
  FIELDS(DareCommonConfig, ID, ScoreStagePoints, EnemyStrength, ReviveTimes, ReviveCoinsRewards)

  static const DareCommonConfig& Get();
};
using DareCommonConfigTable = Table<DareCommonConfig, int>;

}  // namespace game
