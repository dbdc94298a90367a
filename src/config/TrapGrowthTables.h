// How traps grow in the trap lab.
#pragma once

#include "config/Table.h"

namespace game {

// The game reads the row "EnhanceSetting".
struct TrapEnhanceGlobalSetting {
  std::string ID;
  // Per trap quality.
  std::vector<std::string> TrapNameColor;
  std::vector<std::string> TrapQualityColor;
  int TrapMaxLevel = 0;
  std::string MaxLevelString;
  int NewStageLevelPoint = 0;
  int ResetStoneLowRequire = 0;
  int ResetStoneHighRequire = 0;
  // Per skill quality, from quality 1.
  std::vector<int> FrozenNumRequire;  // coins to keep a skill through a recast
  std::vector<int> LowResetWeightAddition;
  std::vector<int> HighResetWeightAddition;
  int HighResetEpicQualityEnsure = 0;    // 1: a high recast gives at least one skill of quality 2
  std::vector<int> StageLevelLimit;      // levels at which the next break-up is due
  std::vector<int> BreakToolNumRequire;  // tools for each break-up
  int BreakToolTotalLimit = 0;           // tools of a kind that a player can ever gain
  int EveryBreakupLevelSpacing = 0;
  int BreakUpExtractPoint = 0;
  int BreakUpToolToCoin = 0;  // coins for each tool beyond the limit
  FIELDS(TrapEnhanceGlobalSetting, ID, TrapNameColor, TrapQualityColor, TrapMaxLevel, MaxLevelString,
         NewStageLevelPoint, ResetStoneLowRequire, ResetStoneHighRequire, FrozenNumRequire,
         LowResetWeightAddition, HighResetWeightAddition, HighResetEpicQualityEnsure, StageLevelLimit,
         BreakToolNumRequire, BreakToolTotalLimit, EveryBreakupLevelSpacing, BreakUpExtractPoint,
         BreakUpToolToCoin)

  static const TrapEnhanceGlobalSetting& Get();
};
using TrapEnhanceGlobalSettingTable = Table<TrapEnhanceGlobalSetting, std::string>;

// What the step to a level costs. A level without a row can't be reached.
struct TrapEnhanceMatNumRequire {
  int Level = 0;
  int RequireMatNumber = 0;
  FIELDS(TrapEnhanceMatNumRequire, Level, RequireMatNumber)
};
using TrapEnhanceMatNumRequireTable = Table<TrapEnhanceMatNumRequire, int>;

// The skills of traps. Ids run from 1 without a gap, to 255 at most.
struct AdditionalPowerInfo {
  int ID = 0;
  std::string Note;
  std::string NameKey;
  std::string DescriptionKey;
  std::vector<std::string> DescriptionParam;  // fields of its configuration that fill the description
  std::string IconPath;                       // in the atlas "TrapSkillIcons"
  int Weight = 0;
  int Quality = 0;            // 1 to 3
  std::string Config;         // class of its configuration
  std::string Processor;      // class of its behaviour
  std::vector<int> TrapMask;  // trap kinds it doesn't fit; with InverseMask the only ones it fits
  bool InverseMask = false;
  int OnlyID = 0;  // of the skills with the same number a trap has one
  FIELDS(AdditionalPowerInfo, ID, Note, NameKey, DescriptionKey, DescriptionParam, IconPath, Weight, Quality,
         Config, Processor, TrapMask, InverseMask, OnlyID)
};
using AdditionalPowerInfoTable = Table<AdditionalPowerInfo, int>;

struct TrapPropertyIconMap {
  std::string PropertyI18NKeyName;
  std::string IconPath;  // in the atlas "TrapProperty"
  std::string BgPath;    // in the atlas "TrapPropertyProgress"; a second sprite has a "1" behind the name
  std::string TextColor;
  FIELDS(TrapPropertyIconMap, PropertyI18NKeyName, IconPath, BgPath, TextColor)
};
using TrapPropertyIconMapTable = Table<TrapPropertyIconMap, std::string>;

}  // namespace game
