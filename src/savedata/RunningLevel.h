// What everybody may ask about the level that runs, on whatever floor they stand:
//
//   if (RunningLevel::Get().IsInGame) ...
//
// LevelManager is this record, and it alone writes it. What the level counts, GlobalInfos tells.
#pragma once

#include "core/GameTypes.h"

namespace game {

struct RunningLevel {
  LevelMode CurrentLevelMode = LevelMode::Easy;  // between levels that of the next one
  bool IsInGame = false;                         // the whole visit; LevelLogicAttribute::InGame is its play
  bool IsPause = false;
  int StageID = -1;             // the stage being played; -1 between levels
  int PathFindingSeedBase = 0;  // drawn anew for each run of a level

  // The level that was entered last, whatever stage it is in; -1 before the first.
  int LevelID = -1;
  int Chapter = -1;
  int NumberInChapter = -1;

  static const RunningLevel& Get() {
    static const RunningLevel none;
    return s_current ? *s_current : none;
  }

 protected:
  static inline const RunningLevel* s_current = nullptr;
};

}  // namespace game
