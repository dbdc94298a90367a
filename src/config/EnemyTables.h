// The enemies, their skills and bosses, and how they are presented.
#pragma once

#include "config/Table.h"

namespace game {

struct EnemyInfo {
  int ID = 0;
  std::string Name;
  std::string Note;
  std::string Description;
  bool IsEnemyCamp = false;  // false: a unit on the player's side
  int NextState = -1;        // the enemy it turns into; -1: none
  int Type = 0;              // 1 normal, 2 elite, 3 boss
  int Integral = 0;          // its cost in random waves
  ModeSet<float> DamageSet;
  ModeSet<float> MoveSpeedSet;
  ModeSet<int> RewardSet;  // coins for a kill
  ModeSet<float> HealthSet;
  ModeSet<float> MassSet;
  int Grid = 0;  // size class for path finding
  float Scale = 1;
  std::string Res;  // address of the model's template
  // The skills it is born with, then further sets that unlock later (a boss's at each rebirth).
  std::vector<std::vector<int>> SkillID;
  std::vector<std::string> Icon;  // atlas, sprite
  float Toughness = 1;            // share of freezes, stuns and slow-downs that takes effect; 0: immune
  bool IsDisplayNewEnemyInfo = false;
  FIELDS(EnemyInfo, ID, Name, Note, Description, IsEnemyCamp, NextState, Type, Integral, DamageSet,
         MoveSpeedSet, RewardSet, HealthSet, MassSet, Grid, Scale, Res, SkillID, Icon, Toughness,
         IsDisplayNewEnemyInfo)
};
using EnemyInfoTable = Table<EnemyInfo, int>;

struct EnemySkillInfo {
  int ID = 0;
  std::string Name;
  std::string ClassName;
  int Type = 0;  // 0 active, 1 passive
  std::vector<int> RelySkills;
  FIELDS(EnemySkillInfo, ID, Name, ClassName, Type, RelySkills)
};
using EnemySkillInfoTable = Table<EnemySkillInfo, int>;

// A level's boss.
struct BossCommonConfig {
  int ID = 0;
  int BossID = 0;
  std::vector<int> Health;     // of each of its lives
  std::vector<int> RelaxTime;  // seconds of rest after each rebirth
  Int2 BornPoint;
  Int2 TargetPoint;
  std::vector<Int2> JumpPoints;
  int DisplayRound = 0;
  int Damage = 0;  // candy health lost when it arrives
  // Timelines by name; empty: none.
  std::string LevelStartTimeline;
  std::string ShowTimeline;
  std::string DeadTimeline;
  FIELDS(BossCommonConfig, ID, BossID, Health, RelaxTime, BornPoint, TargetPoint, JumpPoints, DisplayRound,
         Damage, LevelStartTimeline, ShowTimeline, DeadTimeline)
};
using BossCommonConfigTable = Table<BossCommonConfig, int>;

// The look of the markers where enemies appear. The game reads row 1.
struct BornPointParams {
  int ID = 0;
  float FlyOffset = 0;    // height of an active marker
  float PlaceOffset = 0;  // height of a resting one
  Vec3 BornPointColor;
  float MinAlpha = 0;
  Vec3 Forward;
  float RotateCyclicalTime = 0;
  FIELDS(BornPointParams, ID, FlyOffset, PlaceOffset, BornPointColor, MinAlpha, Forward, RotateCyclicalTime)

  static const BornPointParams& Get();
};
using BornPointParamsTable = Table<BornPointParams, int>;

// What an enemy says when it uses a skill.
struct MessageInfo {
  int ID = 0;
  int EnemyID = 0;
  Int2 HealthRange;  // percent, both ends included
  int SkillID = 0;
  float CD = 0;
  bool IsRepeat = false;
  std::string DialogKey;
  float Duration = 0;
  std::string Mark;
  float Probability = 0;
  FIELDS(MessageInfo, ID, EnemyID, HealthRange, SkillID, CD, IsRepeat, DialogKey, Duration, Mark, Probability)
};
using MessageInfoTable = Table<MessageInfo, int>;

// The enemy manual's pages.
struct EnemyIntroduction {
  int ID = 0;
  std::string InfoId;
  std::vector<std::string> SkillId;
  std::string Detail;
  std::vector<std::string> SkillDetail;
  std::string SpriteId;    // in the atlas "EnemyAvatar"
  std::string HalfAvatar;  // in the atlas "EnemyAvatar_Half"
  FIELDS(EnemyIntroduction, ID, InfoId, SkillId, Detail, SkillDetail, SpriteId, HalfAvatar)
};
using EnemyIntroductionTable = Table<EnemyIntroduction, int>;

// Routes through several goals. A wave names route n by the goal cell (-1, n).
struct PathFindingTargetConfig {
  int ID = 0;
  bool IsLoop = false;
  std::vector<Int2> TargetSet;
  FIELDS(PathFindingTargetConfig, ID, IsLoop, TargetSet)
};
using PathFindingTargetConfigTable = Table<PathFindingTargetConfig, int>;

}  // namespace game
