// Enumerations and small values that tables, events, saves and levels share.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"

namespace game {

enum class LevelMode { Easy, Normal, Hard };
ENUM_NAMES(LevelMode, Easy, Normal, Hard)

// The languages of the game's texts; settings keep the number.
enum class Language { Chinese, English, Russian, Spanish, TraditionalChinese, Japanese, Max };
ENUM_NAMES(Language, Chinese, English, Russian, Spanish, TraditionalChinese, Japanese, Max)

namespace LanguageExt {
// The column of the language's texts; empty for a number that is none.
inline std::string Int2String(int index) {
  return index >= 0 && index < static_cast<int>(Language::Max) ? ToText(static_cast<Language>(index)) : "";
}
}  // namespace LanguageExt

// The stages of a level's routine, as flags.
enum class LevelStage { TrapSelect = 1, StartPrepare = 2, RoundPrepare = 4, InRound = 8, Settle = 16 };
ENUM_NAMES(LevelStage, TrapSelect, StartPrepare, RoundPrepare, InRound, Settle)

// What a trap is and where it may stand, as flags.
enum class TrapType {
  OnWall = 1,
  Damage = 2,
  Displacement = 4,
  Offset = 8,
  Trigger = 16,
  ContinuousAttack = 32,
  CausingSpecialEffect = 64,
  Control = 128,
  Container = 256,
  Replace = 512,
  Sky = 1024,
  IceWall = 2048,
  Humanoid = 4096,
  Consume = 8192,
  Slingshot = 16384,
  Water = 32768,
};
ENUM_NAMES(TrapType, OnWall, Damage, Displacement, Offset, Trigger, ContinuousAttack, CausingSpecialEffect,
           Control, Container, Replace, Sky, IceWall, Humanoid, Consume, Slingshot, Water)

// Whole numbers as saves keep them.
struct SerializableVector2Int {
  int x = 0;
  int y = 0;
  FIELDS(SerializableVector2Int, x, y)
};
struct SerializableVector3Int {
  int x = 0;
  int y = 0;
  int z = 0;
  FIELDS(SerializableVector3Int, x, y, z)
};

// A reward of the lucky wheel.
struct TurnTableStruct {
  int x = 0;  // item
  int y = 0;  // count
  FIELDS(TurnTableStruct, x, y)
};

// How an enemy has ended.
enum class EnemyDeathStyle { Explode, Drown, EnterGoal, Swallow, Other };
ENUM_NAMES(EnemyDeathStyle, Explode, Drown, EnterGoal, Swallow, Other)

// A trap placed on the grid.
struct TrapPlaceInfo {
  int ID = 0;
  int PositionX = 0;  // grid row
  int PositionZ = 0;  // grid column
  float RotateY = 0;  // degrees
  bool IsMirror = false;
  bool IsAutoAttack = false;
  FIELDS(TrapPlaceInfo, ID, PositionX, PositionZ, RotateY, IsMirror, IsAutoAttack)
};

}  // namespace game
