/*
 * Fixes the numbers that the code shares with the config tables and the saves. AchievementManager
 * casts a row's ID to AchievementType and compares its StatCondition with an AchievementStatType
 * as an integer. A number therefore has to stay with its name: a changed one would tie existing
 * rows to another achievement.
 */
#pragma once

#include "core/Game.h"

namespace game {

// The achievements' ids in tables and saves. 8 and 20 are not used.
enum class AchievementType {
  MFF_KILLED = 1,
  TERRAIN_KILL = 2,
  DOUBLE_KILL = 3,
  ABYSS_FULL = 4,
  PARTTIME_JOB = 5,
  SOBEK_SELFKILL = 6,
  FALO_FORGETABLE = 7,
  FINALLY = 9,
  FOREST_RESEARCHER = 10,
  A_BIT = 11,
  GOOD_AT_IT = 12,
  GOOD_AT_IT_PRO = 13,
  GOOD_AT_IT_EXPERT = 14,
  MY_DEAL = 15,
  COME_ON_MAN = 16,
  TOMB_RAIDER = 17,
  THAT_IS_IT = 18,
  THAT_IS_POWER = 19,
  KLAUS = 21,
  DEAD_LIST = 22,
  TRAP_PRODUCER = 23,
  SHUT_UP = 24,
  SKIRT_IS_POWER = 25,
  WAWOO = 26,
  MFF_KILLED_PRO = 27,
  TERRAIN_KILL_PRO = 28,
  SOBEK_GOOD_GAME = 29,
  I_AM_HUNGREY = 30,
  THIEF_EARNED = 31,
  COMBO_PRINCE = 32,
  MONKEY_KING = 33,
  CANDYANA_JONES = 34,
  SOBEK_LUCKY_CORCODILE = 35,
  MY_STYLE = 36,
  SPRING_IN_SKY = 37,
  FIST_PARTY = 38,
  AH = 39,
  TITANIC = 40,
  TITANIC_X = 41,
  SUPER_TUBER = 42,
  INHALE = 43,
  FIVE_STAR = 44,
  U_JUMP = 45,
  NO_FISH = 46,
  THANKS_CRAB = 47,
  MISS_SKILL = 48,
  MY_HEART_WILL_GO_ON = 49,
};

// Statistics that unlock achievements.
enum class AchievementStatType {
  // These are numbered apart from the achievements, even where the names agree: MFF_KILLED_PRO is
  // 102 here and 27 above.
  PASSED_LEVEL = 101,
  MFF_KILLED_PRO = 102,
  TERRAIN_KILL_PRO = 103,
  SOBEK_GOOD_GAME = 104,
  I_AM_HUNGREY = 105,
  THIEF_EARNED = 106,
  FAILED = 107,
  TUBE_TRANSFER_DISTANCE = 108,
  WATER_KILL_SNOW_CHARACTER = 109,
};

}  // namespace game
