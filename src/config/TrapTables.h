// The traps.
#pragma once

#include "config/Table.h"

namespace game {

// One row for each kind and each level it can be raised to within a game level. The kind is the id modulo
// 100, which is also the id of its first row.
struct TrapInfo {
  int ID = 0;
  bool IsRelease = false;
  std::string Note;
  std::string Name;
  std::string Info;
  std::string Story;
  TrapType Type = {};
  int Level = 0;
  std::vector<Int2> Occupancy;  // covered cells, from its own
  int NextLevelID = 0;          // an id without a row ends the chain
  std::string Res;              // address of its template
  std::string Config;           // class of its configuration
  bool IsDisplay = false;       // listed in lab, selection and manual
  // Position, turn in degrees and scale of its model in the lab, and in popups.
  std::vector<float> UIShowSetInTrapLab;
  std::vector<float> UIShowSet;
  bool IsCantGet = false;  // listed only while the player has it
  std::string Source;      // "coin", "pack", or the text of another condition
  FIELDS(TrapInfo, ID, IsRelease, Note, Name, Info, Story, Type, Level, Occupancy, NextLevelID, Res, Config,
         IsDisplay, UIShowSetInTrapLab, UIShowSet, IsCantGet, Source)
};
using TrapInfoTable = Table<TrapInfo, int>;

// How many traps of a kind a level allows; level -1 stands for all levels without a row, limit -1 for no
// limit.
struct TrapLimitationInfo {
  int LevelID = 0;
  int TrapID = 0;
  int Limitation = -1;
  FIELDS(TrapLimitationInfo, LevelID, TrapID, Limitation)
};
using TrapLimitationInfoTable = Table<TrapLimitationInfo, int, int>;

struct TrapDetail {
  int TrapID = 0;
  int TrapLevel = 0;
  std::vector<int> Skill;
  std::vector<std::string> Strength;
  FIELDS(TrapDetail, TrapID, TrapLevel, Skill, Strength)
};
using TrapDetailTable = Table<TrapDetail, int>;

}  // namespace game
