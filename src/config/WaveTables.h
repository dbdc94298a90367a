// Which enemies come in each round of a level. Cells are (row, column).
#pragma once

#include <set>
#include <utility>

#include "config/AudioType.h"
#include "config/Table.h"

namespace game {

// A round that is written down.
struct EnemyGeneratorInfo {
  int ID = 0;  // the level
  int Round = 0;
  LevelMode Mode = {};
  float Interval = 0;                        // seconds before it begins
  std::vector<std::vector<Int2>> BornPoint;  // groups of cells
  std::vector<Int2> TargetPoint;             // the goal of each group; (-1, n): route n
  // One queue of (enemy, count) for each cell, in the order of the cells of all groups.
  std::vector<std::vector<Int2>> EnemyNum;
  float BornSpeed = 0;  // seconds between two enemies of a queue
  // One of these sets, drawn at random, is added to the enemies' factors, in percent: Damage, MoveSpeed,
  // Reward, Health, Mass.
  std::vector<OrderedMap<std::string, float>> AdditionalBuff;
  bool IsSuperRound = false;
  bool IsVariationAudio = false;
  FIELDS(EnemyGeneratorInfo, ID, Round, Mode, Interval, BornPoint, TargetPoint, EnemyNum, BornSpeed,
         AdditionalBuff, IsSuperRound, IsVariationAudio)
};
using EnemyGeneratorInfoTable = Table<EnemyGeneratorInfo, int, int, LevelMode>;

// A round that is drawn at random. Pairs named ...Range are drawn from, both ends included.
struct EnemyGeneratorInfoRandom {
  int ID = 0;
  int Round = 0;
  LevelMode Mode = {};
  Vec2 IntervalRange;
  std::vector<Int2> BornPoint;
  std::vector<Int2> TargetPoint;  // the goal of each cell
  Int2 BornPointRange;
  int EnemyIntegral = 0;       // what the enemies may cost together
  std::vector<int> EnemyType;  // enemies to draw from
  Int2 MaxEnemyTypeRange;
  Int2 EliteTypeRange;
  int MaxEnemyCount = 0;
  float RoundDuration = 0;
  OrderedMap<std::string, Vec2> BuffPool;  // the range of each buff's value
  Int2 BuffCountRange;
  bool IsSuperRound = false;
  bool IsVariationAudio = false;
  FIELDS(EnemyGeneratorInfoRandom, ID, Round, Mode, IntervalRange, BornPoint, TargetPoint, BornPointRange,
         EnemyIntegral, EnemyType, MaxEnemyTypeRange, EliteTypeRange, MaxEnemyCount, RoundDuration, BuffPool,
         BuffCountRange, IsSuperRound, IsVariationAudio)
};
using EnemyGeneratorInfoRandomTable = Table<EnemyGeneratorInfoRandom, int, int, LevelMode>;

// Rounds in which the markers show what is coming.
struct EnemyGeneratorTip {
  int ID = 0;
  LevelMode Mode = {};
  std::vector<int> Round;
  FIELDS(EnemyGeneratorTip, ID, Mode, Round)
};
using EnemyGeneratorTipTable = Table<EnemyGeneratorTip, int, LevelMode>;

// Warnings of the next wave; the lowest type gives the sound.
struct NextWaveTip {
  int Type = 0;
  std::string Mean;
  std::vector<int> IDArray;  // enemies that raise it
  std::string I18NKey;
  std::vector<std::string> IconPath;  // atlas, sprite
  AudioType BGM = {};
  FIELDS(NextWaveTip, Type, Mean, IDArray, I18NKey, IconPath, BGM)
};
using NextWaveTipTable = Table<NextWaveTip, int>;

// The lessons on props. A lesson has one create row, such as "Bomb_Create", and spawn rows "Bomb_E_B1" to
// "Bomb_E_B9".
struct TutorialEnemyGenerator {
  std::string TutorialKey;
  Int2 BornPoint;  // create row: where the prop belongs
  Int2 TargetPoint;
  float BornInterval = 0;
  std::vector<Int2> EnemyIDxCount;
  // Of the create row.
  int OccurRound = 0;
  float DelaySecond = 0;
  Vec3 CameraFocusOffset;
  Vec3 CameraFocusRotate;
  FIELDS(TutorialEnemyGenerator, TutorialKey, BornPoint, TargetPoint, BornInterval, EnemyIDxCount, OccurRound,
         DelaySecond, CameraFocusOffset, CameraFocusRotate)
};
using TutorialEnemyGeneratorTable = Table<TutorialEnemyGenerator, std::string>;

class EnemyGeneratorTableExtension {
 public:
  // Where the level's first enemy appears; none when the level has no first round.
  static std::optional<Int2> GetFirstBornPoint(int levelID, LevelMode mode);
  // From where to where those of the level's waves walk, also to the stops of a route.
  static std::set<std::pair<Int2, Int2>> GetWays(int levelID);
};

}  // namespace game
