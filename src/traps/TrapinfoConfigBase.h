// The numbers that make one trap of one level: data/TrapInfoConfig/. Each kind has a class of its own:
//
//   struct TrapInfo_Hammer : TrapinfoConfigBase {
//     float VertigoTime = 1;
//     FIELDS_EXTENDING(TrapInfo_Hammer, TrapinfoConfigBase, VertigoTime)
//   };
//
// That and REGISTER_ASSET is all it takes for copies and for access by name. Nested records are held by
// value.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "config/TrapTables.h"
#include "engine/assets/Asset.h"

namespace game {

enum class TrapDetailType {
  Damage,
  CD,
  Displacement,
  Fire,
  Ice,
  Lightning,
  Poison,
  Dizzy,
  Wind,
  Durance,
  Coin,
  Radius,
  Decelerate,
  Life,
  ConvertRate,
};
ENUM_NAMES(TrapDetailType, Damage, CD, Displacement, Fire, Ice, Lightning, Poison, Dizzy, Wind, Durance, Coin,
           Radius, Decelerate, Life, ConvertRate)

// A line of a trap's detail view.
struct TrapDetailInfoData {
  TrapDetailType type = TrapDetailType::Damage;
  // The field whose values are shown; empty: the texts below. "1-SlowRate" shows what that share leaves: who
  // keeps 0.6 of his speed is slowed by 0.4.
  std::string ReferenceProperty;
  std::string lv1, lv2, lv3, lv4;
  FIELDS(TrapDetailInfoData, type, ReferenceProperty, lv1, lv2, lv3, lv4)

  bool IsRest() const { return ReferenceProperty.starts_with("1-"); }
  std::string_view Field() const { return std::string_view(ReferenceProperty).substr(IsRest() ? 2 : 0); }
};

class TrapinfoConfigBase : public DataAsset {
 public:
  TrapInfo BaseInfo;  // its row in the table
  float HP = 100;
  float Damage = 0;
  float DamageRate = 0;
  float DelayTime = 0;  // from being set off to the attack
  float WaitTime = 0;   // rest after the last attack of a burst
  float ReplaceCD = 1;  // until it may be moved again
  float AttackInterval = 0;
  int AttackTimes = 1;        // in one burst
  float AttackDuration = -1;  // of a continuous attack; -1 for others
  float Offset = 0;           // how far a hit shifts
  float Displacement = 0;     // how far it pushes or throws
  float ShakeRange = 0;
  float Speed = 1;  // of the attack's animation
  float IdleSpeed = 1;
  int Price = 0;
  float PriceIncreaseRate = 1;  // for each one of the kind that stands already; 1: the global factor
  float PlaceCD = 0;            // until the next one of the kind may be placed
  bool IsAutoAttack = true;     // the player may let it attack without targets
  bool IsMirrorRotate = false;
  std::vector<TrapDetailInfoData> detailInfoDatas;
  FIELDS(TrapinfoConfigBase, HP, Damage, DamageRate, DelayTime, WaitTime, ReplaceCD, AttackInterval,
         AttackTimes, AttackDuration, Offset, Displacement, ShakeRange, Speed, IdleSpeed, Price,
         PriceIncreaseRate, PlaceCD, IsAutoAttack, IsMirrorRotate, detailInfoDatas)

  std::shared_ptr<TrapinfoConfigBase> Clone() const { return Copy(*this); }

  // Numbers by name: "Damage", or "AttenuationRate.Rate" within a record. Nothing for any other name.
  using Value = std::variant<std::monostate, int, float>;
  Value GetProperty(std::string_view name) const;
  // An int field takes the whole part. The floats above are rounded to two decimals, a kind's own aren't.
  void SetProperty(std::string_view name, float value);
  // 0 for what isn't a number.
  template <class T>
  T Get(std::string_view name) const {
    const Value value = GetProperty(name);
    if (const int* whole = std::get_if<int>(&value)) return static_cast<T>(*whole);
    return value.index() ? static_cast<T>(std::get<float>(value)) : T();
  }
  void Set(std::string_view name, float value) { SetProperty(name, value); }
  // What the line shows of this level, as the player reads it; empty for what isn't a number.
  std::string GetText(const TrapDetailInfoData& line) const;
};

// Of the traps that send out soldiers.
class ATrapInfo_EnemyTrap : public TrapinfoConfigBase {
 public:
  float IdleDuration = 5;
  float SearchTargetRange = 3;
  float FollowTargetVelocityIncreaseRate = 3;
  int EnemyID = 0;       // the unit on a cell that held an ice wall
  int OtherEnemyID = 0;  // the one on any other cell
  float OtherEnemyHPScale = 0.6f;
  float RebirthDuration = 20;
  FIELDS_EXTENDING(ATrapInfo_EnemyTrap, TrapinfoConfigBase, IdleDuration, SearchTargetRange,
                   FollowTargetVelocityIncreaseRate, EnemyID, OtherEnemyID, OtherEnemyHPScale,
                   RebirthDuration)
};

}  // namespace game
