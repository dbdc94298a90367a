// The values that designers give each skill, in data/SkillConfig/.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/assets/AssetsManager.h"
#include "engine/assets/Asset.h"

namespace game {

class EnemySkillConfigBase : public DataAsset {
 public:
  float CoolTime = 0;                 // after a release that wasn't broken off
  bool IsRandomStartCoolTime = true;  // the first cool-down is shorter by chance
  bool CanInterrupt = true;
  float Probability = 1;   // of each try
  int Limit = -1;          // of completed releases; -1 for none
  float IntervalTime = 0;  // between tries
  int OmenEffectID = 0;    // worn while it works, so that the player sees it coming; 0 for none
  FIELDS(EnemySkillConfigBase, CoolTime, IsRandomStartCoolTime, CanInterrupt, Probability, Limit,
         IntervalTime, OmenEffectID)
};

class PassiveSkillConfigBase : public EnemySkillConfigBase {
 public:
  enum class Condition { None, Born, DamageDeath, Death, Drown, StayAtWater };
  Condition SkillCondition = Condition::None;  // what starts it
  FIELDS_EXTENDING(PassiveSkillConfigBase, EnemySkillConfigBase, SkillCondition)
};
ENUM_NAMES(PassiveSkillConfigBase::Condition, None, Born, DamageDeath, Death, Drown, StayAtWater)

// Parts of configurations.

struct BezierMoveSetting {
  std::string Spline;  // the address of its template
  bool IsFollowDirection = false;
  float Duration = 0;
  FIELDS(BezierMoveSetting, Spline, IsFollowDirection, Duration)
};

struct SummonEnemySetting {
  int EnemyID = 0;
  int MaxCount = 10;  // in the summoner's whole life
  FIELDS(SummonEnemySetting, EnemyID, MaxCount)
};

struct SummonEnemyGroupSetting {
  std::vector<int> EnemyID;
  int MaxCount = 10;
  FIELDS(SummonEnemyGroupSetting, EnemyID, MaxCount)
};

struct SectorArea {
  float Radius = 0;
  float Angle = 0;
  FIELDS(SectorArea, Radius, Angle)
};

class SkillConfigManager {
 public:
  // The defaults of T when the skill has no configuration, or one of another class.
  template <class T>
  static std::shared_ptr<T> GetConfig(int id) {
    const std::shared_ptr<T> config = AssetsManager::Instance().GetAsset<T>(AddressOf(id));
    return config ? config : std::make_shared<T>();
  }
  static std::string AddressOf(int id) { return "SkillConfig/SkillConfig_" + std::to_string(id) + ".asset"; }
};

}  // namespace game
