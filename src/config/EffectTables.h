// Elements, visual effects, cards and buffs.
#pragma once

#include "config/Table.h"

namespace game {

// The element system's constants. The game reads row 1. Rates are per second.
struct ChemicalSystemConfig {
  int ID = 0;
  Int2 TemperatureRange;
  float FireFadeRate = 0;
  float IceTemperature = 0;
  float IceMeltFactor = 0;
  float FrozenThreshold = 0;  // what is colder freezes
  float FrozenDuration = 0;
  float BurnThreshold = 0;  // what is hotter burns
  float TemperatureConductFactor = 0;
  float TemperatureDownFactor = 0;  // how fast a temperature returns to 0
  // Wind on turning traps and on enemies.
  float Velocity2RotateFactor = 0;
  float Velocity2DamageFactor = 0;
  float Velocity2TranslateFactor = 0;
  float MinVelocity = 0;
  float PoisonDuration = 0;
  float BurnDuration = 0;
  float PoisonDecelerationRate = 0;
  float PoisonDamage = 0;
  float BurnDamage = 0;
  float FireCloudDuration = 0;
  float PoisonCloudDuration = 0;
  float ElectricJudgeInterval = 0;
  std::vector<float> DefualtElectricParams;  // duration, shock duration, chance of a shock
  float PoisonExplodeRangeFactor = 0;
  float ExplodeDamage = 0;
  FIELDS(ChemicalSystemConfig, ID, TemperatureRange, FireFadeRate, IceTemperature, IceMeltFactor,
         FrozenThreshold, FrozenDuration, BurnThreshold, TemperatureConductFactor, TemperatureDownFactor,
         Velocity2RotateFactor, Velocity2DamageFactor, Velocity2TranslateFactor, MinVelocity, PoisonDuration,
         BurnDuration, PoisonDecelerationRate, PoisonDamage, BurnDamage, FireCloudDuration,
         PoisonCloudDuration, ElectricJudgeInterval, DefualtElectricParams, PoisonExplodeRangeFactor,
         ExplodeDamage)

  static const ChemicalSystemConfig& Get();
};
using ChemicalSystemConfigTable = Table<ChemicalSystemConfig, int>;

struct EffectInfo {
  int ID = 0;
  std::string Note;
  std::string Path;  // address of its template
  int Type = 0;      // 0 general, 1 of a trap, 2 of an enemy; the player can switch the last two off
  bool IsFollow = false;
  bool Instance = false;  // one object for the whole level
  float Duration = -1;    // -1: until it is stopped
  bool IsPool = false;
  int PoolCount = 0;
  float Scale = 1;
  bool IsPreload = false;
  FIELDS(EffectInfo, ID, Note, Path, Type, IsFollow, Instance, Duration, IsPool, PoolCount, Scale, IsPreload)
};
using EffectInfoTable = Table<EffectInfo, int>;

// Cards of story levels, and the challenge's ability cards.
enum class CardType { BoxCard, Clg_Friend, Clg_Chaos, Clg_Eivl };
ENUM_NAMES(CardType, BoxCard, Clg_Friend, Clg_Chaos, Clg_Eivl)

// One row for each card and level of it; levels run from 1 without a gap.
struct CardInfo {
  int ID = 0;
  int Level = 0;
  std::string Note;
  std::string NameKey;
  std::string DescriptionKey;
  std::vector<std::string> DescriptionParam;  // fields of its configuration that fill the description
  std::vector<std::string> Icon;
  int Weight = 0;
  int Quality = 0;
  std::string Config;     // class of its configuration
  std::string Processor;  // class of its behaviour
  game::CardType CardType = {};
  FIELDS(CardInfo, ID, Level, Note, NameKey, DescriptionKey, DescriptionParam, Icon, Weight, Quality, Config,
         Processor, CardType)
};
using CardInfoTable = Table<CardInfo, int, int>;

// Groups of traps, as flags.
enum class TrapBuffTag {
  None = 0,
  Common = 1,
  Special = 2,
  OnWall = 4,
  Ground = 8,
  Replace = 16,
  Sky = 32,
  Humanoid = 64,
};
ENUM_NAMES(TrapBuffTag, None, Common, Special, OnWall, Ground, Replace, Sky, Humanoid)

struct BuffConfig {
  int ID = 0;
  std::string Note;
  int Level = 0;
  float Probability = 0;
  TrapBuffTag BuffTag = {};
  std::vector<int> FitTrapID;
  std::string Namekey;
  std::string Description;
  std::string Icon;
  BuffParam HP;
  BuffParam Damage;
  BuffParam DelayTime;
  BuffParam WaitTime;
  BuffParam AttackInterval;
  BuffParam AttackTimes;
  BuffParam AttackDuration;
  BuffParam Offset;
  BuffParam Displacement;
  BuffParam ShakeRange;
  BuffParam Speed;
  BuffParam Price;
  BuffParam PriceIncreaseRate;
  BuffParam PlaceCD;
  FIELDS(BuffConfig, ID, Note, Level, Probability, BuffTag, FitTrapID, Namekey, Description, Icon, HP, Damage,
         DelayTime, WaitTime, AttackInterval, AttackTimes, AttackDuration, Offset, Displacement, ShakeRange,
         Speed, Price, PriceIncreaseRate, PlaceCD)
};
using BuffConfigTable = Table<BuffConfig, int>;

}  // namespace game
