// The player's progress in each level.
#pragma once

#include <string_view>

#include "core/GameTypes.h"
#include "engine/scene/ClassInfo.h"

namespace game {

// One mode of a level.
struct LevelModeData {
  CLASS_NAME(LevelModeData, "Tarnwick.DataArchive.Raw.LevelModeData")
  int Score = 0;        // the best
  bool IsOpen = false;  // the mode can be played
  int CandyCount = 0;   // kept in the run that set Score; above 0 the mode is passed
  int PlayTimes = 0;
  bool IsAccelerate = false;  // speeding up is unlocked; kept on the Easy mode
  int FailedTimes = 0;
  int ReplayTimes = 0;
  bool UseHelpMode = false;
  int ConsecutiveFailureCount = 0;
  int LastViewedCandyCount = 0;
  int BestCandyCount = 0;
  int MedalStatus = 0;  // 0 none, 1 new, 2 presented
  int MedalType = 0;    // 1 passed, 2 passed with all candy
  FIELDS(LevelModeData, Score, IsOpen, CandyCount, PlayTimes, IsAccelerate, FailedTimes, ReplayTimes,
         UseHelpMode, ConsecutiveFailureCount, LastViewedCandyCount, BestCandyCount, MedalStatus, MedalType)
};

// Cup indices: last presented, and current. 0: no cup.
struct CupData {
  CLASS_NAME(CupData, "Tarnwick.DataArchive.Raw.CupData")
  int LastStoryCupIndex = 0;
  int LastSmashCupIndex = 0;
  int CurrentStoryCupIndex = 0;
  int CurrentSmashCupIndex = 0;
  FIELDS(CupData, LastStoryCupIndex, LastSmashCupIndex, CurrentStoryCupIndex, CurrentSmashCupIndex)
};

struct LevelData {
  CLASS_NAME(LevelData, "Tarnwick.DataArchive.Raw.LevelData")
  int levelID = 0;
  OrderedMap<LevelMode, LevelModeData> levelModeInfos;  // each mode that has been opened
  game::CupData CupData;
  FIELDS(LevelData, levelID, levelModeInfos, CupData)
  static std::string_view GetCurrentFieldName(std::string_view savedName) {
    return savedName == "Level" ? "levelID" : savedName;
  }
};

}  // namespace game
