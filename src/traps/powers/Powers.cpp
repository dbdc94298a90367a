// The powers that traps get in the lab: the values of each, and what it makes of them. Rates are percentages.
#include <map>

#include "engine/base/Text.h"
#include "traps/TrapManager.h"
#include "traps/powers/IAdditionalPower.h"

namespace game {

namespace {

using Working = TrapAdditionalRelative;

// The kind of trap that a power is applied to.
struct PoweredKind {
  int id;

  // Hands over a value that stands by itself. Powers that merely have to be on leave it at 0 and
  // pass their numbers through SetCommon.
  void Set(Working what, float value = 0) const {
    TrapManager::Instance().SetAdditionalTrap(what, id, value, false);
  }
  // The last argument sets this apart from Set. Several powers can scale the same thing, as
  // DamageAddition and CurseAddition do with TrapDamageFactor.
  void Multiply(Working what, float factor) const {
    TrapManager::Instance().SetAdditionalTrap(what, id, factor, true);
  }
};

// For all kinds; the first power to set one decides.
void SetCommon(const std::string& key, float value) {
  TrapManager::Instance().SetAdditionalCommonValue_float(key, value);
}
// The type of the config's field picks the overload, and each overload has its own call to the
// manager. If a field changes between int and float, whoever reads that key has to change with it.
void SetCommon(const std::string& key, int value) {
  TrapManager::Instance().SetAdditionalCommonValue_int(key, value);
}

// 20 gives 0.8, and 100 gives 0. Above 100 the factor would turn negative.
float LessBy(float percent) { return 1 - percent / 100; }
// 5 gives 1.05, and 100 gives 2.
float MoreBy(float percent) { return 1 + percent / 100; }

// One template serves every registered power. The config class holds the numbers and does the work
// in its own Apply, which is chosen at compile time and so needn't be virtual.
template <class Config>
class AdditionalPowerBase : public IAdditionalPower {
  bool Init(std::shared_ptr<const AdditionalPowerConfigBase> info) override {
    // A null info and the config of another power both become null here, so Init answers false for
    // either.
    m_config = std::dynamic_pointer_cast<const Config>(info);
    return m_config != nullptr;
  }
  // Needs an Init that returned true, because m_config is used without a check. The braces make a
  // PoweredKind of the bare ID.
  void Apply(int trapID) override { m_config->Apply({trapID}); }

  std::shared_ptr<const Config> m_config;
};

using PowerMaker = std::shared_ptr<IAdditionalPower> (*)();

// The map is made at the first call, so whichever registration runs first finds it ready.
std::map<std::string_view, PowerMaker>& PowerMakers() {
  static std::map<std::string_view, PowerMaker> makers;
  return makers;
}

// The map keeps only a view of the name, so the text has to outlive it; the macro passes a
// literal, which does. The lambda captures nothing and therefore turns into a plain function
// pointer, which is never null, so the result is true. A name that is registered twice keeps the
// later maker.
template <class Config>
bool RegisterPower(std::string_view className) {
  return PowerMakers()[className] = []() -> std::shared_ptr<IAdditionalPower> {
    return std::make_shared<AdditionalPowerBase<Config>>();
  };
}

}  // namespace

std::shared_ptr<IAdditionalPower> IAdditionalPower::Make(std::string_view className) {
  // Each call that finds a maker returns a fresh object without a config, so the caller has to run
  // Init before Apply.
  const auto maker = PowerMakers().find(className);
  return maker == PowerMakers().end() ? nullptr : maker->second();
}

// Under the names in the table's columns Processor and Config.
#define REGISTER_POWER(Power, Config) REGISTER_ASSET(Config) AT_START(RegisterPower<Config>(#Power));

struct AdditionalConfig_Damage : AdditionalPowerConfigBase {
  float CdUpRate = 5, DamageUpRate = 5;
  FIELDS(AdditionalConfig_Damage, CdUpRate, DamageUpRate)
  void Apply(PoweredKind kind) const {
    // A longer cooldown lowers this factor, hence the division: 5 gives 1 / 1.05, about 0.952.
    kind.Multiply(Working::TrapCdFactor, 1 / MoreBy(CdUpRate));
    kind.Multiply(Working::TrapDamageFactor, MoreBy(DamageUpRate));
  }
};
REGISTER_POWER(DamageAddition, AdditionalConfig_Damage)

struct AdditionalConfig_CD : AdditionalPowerConfigBase {
  float CdDownRate = 5, DamageDownRate = 5;
  FIELDS(AdditionalConfig_CD, CdDownRate, DamageDownRate)
  void Apply(PoweredKind kind) const {
    // The reverse of DamageAddition: 5 gives 1 / 0.95, about 1.053. The rate has to stay below
    // 100, where LessBy reaches 0.
    kind.Multiply(Working::TrapCdFactor, 1 / LessBy(CdDownRate));
    kind.Multiply(Working::TrapDamageFactor, LessBy(DamageDownRate));
  }
};
REGISTER_POWER(CDAddition, AdditionalConfig_CD)

struct AdditionalConfig_Cheap : AdditionalPowerConfigBase {
  float PriceDownRate = 5, DamageDownRate = 5;
  FIELDS(AdditionalConfig_Cheap, PriceDownRate, DamageDownRate)
  void Apply(PoweredKind kind) const {
    // 5 and 5 leave 0.95 of the price and 0.95 of the damage.
    kind.Multiply(Working::TrapCoinFactor, LessBy(PriceDownRate));
    kind.Multiply(Working::TrapDamageFactor, LessBy(DamageDownRate));
  }
};
REGISTER_POWER(CheapAddition, AdditionalConfig_Cheap)

struct AdditionalConfig_FirstDiscount : AdditionalPowerConfigBase {
  // Goes in through Set under an entry of its own, so TrapCoinFactor stays as it is. 50 gives 0.5.
  float PriceDownRate = 50;
  FIELDS(AdditionalConfig_FirstDiscount, PriceDownRate)
  void Apply(PoweredKind kind) const { kind.Set(Working::TrapCoinFactor_Once, LessBy(PriceDownRate)); }
};
REGISTER_POWER(FirstDiscountAddition, AdditionalConfig_FirstDiscount)

struct AdditionalConfig_EnemySpeed : AdditionalPowerConfigBase {
  float SpeedLossRate = 20, Duration = 2;
  FIELDS(AdditionalConfig_EnemySpeed, SpeedLossRate, Duration)
  void Apply(PoweredKind kind) const {
    // The kind gets just the mark. How much and how long are common values, so all kinds with this
    // power share them.
    kind.Set(Working::Decelerate);
    // What is stored is the speed that remains, not the loss: 20 gives 0.8.
    SetCommon("DecelerateRate", LessBy(SpeedLossRate));
    SetCommon("DecelerateTime", Duration);
  }
};
REGISTER_POWER(EnemySpeedAddition, AdditionalConfig_EnemySpeed)

struct AdditionalConfig_EnemyWeight : AdditionalPowerConfigBase {
  float WeightLossRate = 20;
  FIELDS(AdditionalConfig_EnemyWeight, WeightLossRate)
  void Apply(PoweredKind kind) const {
    kind.Set(Working::WeightLose);
    // The loss of weight is stored as a gain, a factor above 1: 20 gives 1.2.
    SetCommon("WeightLoseRate", MoreBy(WeightLossRate));
  }
};
REGISTER_POWER(EnemyWeightAddition, AdditionalConfig_EnemyWeight)

struct AdditionalConfig_Critical : AdditionalPowerConfigBase {
  float CriticalRate = 5;
  float DamageRate = 2;  // a factor
  FIELDS(AdditionalConfig_Critical, CriticalRate, DamageRate)
  void Apply(PoweredKind kind) const {
    // Goes in as it stands, without LessBy or MoreBy: 5 stays 5.
    kind.Multiply(Working::TrapCriticalFactor, CriticalRate);
    // The names cross here: the key CriticalRate holds the field DamageRate, while the field
    // CriticalRate went to the kind above.
    SetCommon("CriticalRate", DamageRate);
  }
  std::string GetProperty(std::string_view property) const override {
    // The field is a factor, but whoever asks for it by name gets a percentage: 2 becomes 200.
    // Other names go to the base.
    return property == "DamageRate" ? ToText(DamageRate * 100)
                                    : AdditionalPowerConfigBase::GetProperty(property);
  }
};
REGISTER_POWER(CriticalAddition, AdditionalConfig_Critical)

struct AdditionalConfig_EnemyReward : AdditionalPowerConfigBase {
  int ExtraReward = 10;
  float TimeLimit = 3;
  FIELDS(AdditionalConfig_EnemyReward, ExtraReward, TimeLimit)
  void Apply(PoweredKind kind) const {
    kind.Set(Working::ExtraReward);
    SetCommon("RewardTimeLimit", TimeLimit);
    // An int, so it goes through the int call, while the time limit above goes through the float
    // one.
    SetCommon("ExtraReward", ExtraReward);
  }
};
REGISTER_POWER(EnemyRewardAddition, AdditionalConfig_EnemyReward)

struct AdditionalConfig_AttachFire : AdditionalPowerConfigBase {
  // Travels as the value of the kind itself, so two kinds can have different times. The time of
  // AttachIce is a common value instead.
  float Duration = 2;
  FIELDS(AdditionalConfig_AttachFire, Duration)
  void Apply(PoweredKind kind) const { kind.Set(Working::AttachFire, Duration); }
};
REGISTER_POWER(AttachFireAddition, AdditionalConfig_AttachFire)

struct AdditionalConfig_AttachIce : AdditionalPowerConfigBase {
  float Duration = 2, SecondLossTemperature = 2;
  FIELDS(AdditionalConfig_AttachIce, Duration, SecondLossTemperature)
  void Apply(PoweredKind kind) const {
    // Ice needs two numbers and a kind's entry takes one, so both go to the common values and the
    // entry is only a mark.
    kind.Set(Working::AttachIce);
    SetCommon("IceTime", Duration);
    SetCommon("SecLossTemp", SecondLossTemperature);
  }
};
REGISTER_POWER(AttachIceAddition, AdditionalConfig_AttachIce)

struct AdditionalConfig_AttachPoison : AdditionalPowerConfigBase {
  float Duration = 2;
  FIELDS(AdditionalConfig_AttachPoison, Duration)
  void Apply(PoweredKind kind) const { kind.Set(Working::AttachPoison, Duration); }
};
REGISTER_POWER(AttachPoisonAddition, AdditionalConfig_AttachPoison)

struct AdditionalConfig_AttachElectricity : AdditionalPowerConfigBase {
  // Kept for each kind, as with fire and poison.
  float Duration = 2;
  FIELDS(AdditionalConfig_AttachElectricity, Duration)
  void Apply(PoweredKind kind) const { kind.Set(Working::AttachElectricity, Duration); }
};
REGISTER_POWER(AttachElectricityAddition, AdditionalConfig_AttachElectricity)

struct AdditionalConfig_NoHurt : AdditionalPowerConfigBase {
  float Duration = 2, ColdDown = 10;
  FIELDS(AdditionalConfig_NoHurt, Duration, ColdDown)
  void Apply(PoweredKind kind) const {
    kind.Set(Working::TrapNoHurt);
    // TrapNoHurtPowerBuff reads this key and the next by the same spelling and as floats, when it
    // is created.
    SetCommon("noHurtTime", Duration);
    SetCommon("noHurtCD", ColdDown);
  }
};
REGISTER_POWER(NoHurtAddition, AdditionalConfig_NoHurt)

struct AdditionalConfig_RushHour : AdditionalPowerConfigBase {
  int HealthThreshold = 6;
  float PriceDownRate = 50;
  FIELDS(AdditionalConfig_RushHour, HealthThreshold, PriceDownRate)
  void Apply(PoweredKind kind) const {
    // The discount has its own entry beside TrapCoinFactor, so the lasting price isn't touched: 50
    // gives 0.5. The threshold that belongs to it is common to all kinds.
    kind.Multiply(Working::RushHour, LessBy(PriceDownRate));
    SetCommon("RushHourThreshold", HealthThreshold);
  }
};
REGISTER_POWER(RushHourAddition, AdditionalConfig_RushHour)

struct AdditionalConfig_Curse : AdditionalPowerConfigBase {
  float Duration = 5, ExplodeDamage = 50, DamageDownRate = 20;
  FIELDS(AdditionalConfig_Curse, Duration, ExplodeDamage, DamageDownRate)
  void Apply(PoweredKind kind) const {
    kind.Set(Working::Curse);
    SetCommon("CurseDuration", Duration);
    SetCommon("CurseDamage", ExplodeDamage);
    // The price of the curse is paid by this kind alone: 20 leaves 0.8 of its damage, while the
    // length and the explosion above are common values.
    kind.Multiply(Working::TrapDamageFactor, LessBy(DamageDownRate));
  }
};
REGISTER_POWER(CurseAddition, AdditionalConfig_Curse)

struct AdditionalConfig_MultipleStrike : AdditionalPowerConfigBase {
  int AttackTimes = 2;
  float CdUpRate = 80;
  FIELDS(AdditionalConfig_MultipleStrike, AttackTimes, CdUpRate)
  void Apply(PoweredKind kind) const {
    // The entries of a kind are floats, hence the cast; 2 attacks go in as 2.0.
    kind.Set(Working::MultipleStrike, static_cast<float>(AttackTimes));
    // 80 gives 1 / 1.8, about 0.556.
    kind.Multiply(Working::TrapCdFactor, 1 / MoreBy(CdUpRate));
  }
};
REGISTER_POWER(MultipleStrikeAddition, AdditionalConfig_MultipleStrike)

struct AdditionalConfig_Hell : AdditionalPowerConfigBase {
  float SecondDamage = 50, PriceUpRate = 100;
  FIELDS(AdditionalConfig_Hell, SecondDamage, PriceUpRate)
  void Apply(PoweredKind kind) const {
    // 100 gives a factor of 2, so the trap costs twice as much.
    kind.Multiply(Working::TrapCoinFactor, MoreBy(PriceUpRate));
    kind.Set(Working::Hell);
    SetCommon("hellSecondDamage", SecondDamage);
  }
};
REGISTER_POWER(HellAddition, AdditionalConfig_Hell)

struct AdditionalConfig_Free : AdditionalPowerConfigBase {
  int NumLimit = 2;
  FIELDS(AdditionalConfig_Free, NumLimit)
  void Apply(PoweredKind kind) const {
    // As a factor, 0 outweighs the others: the 2 of HellAddition times 0 is still 0, in either
    // order.
    kind.Multiply(Working::TrapCoinFactor, 0);
    kind.Multiply(Working::TrapLimit, static_cast<float>(NumLimit));
  }
  std::string GetProperty(std::string_view property) const override {
    // NewPrice is no field of this config. The answer is fixed because the factor 0 in Apply
    // leaves no price.
    return property == "NewPrice" ? "0" : AdditionalPowerConfigBase::GetProperty(property);
  }
};
REGISTER_POWER(FreeAddition, AdditionalConfig_Free)

struct AdditionalConfig_DeadlyStrike : AdditionalPowerConfigBase {
  float ColdDown = 99;
  FIELDS(AdditionalConfig_DeadlyStrike, ColdDown)
  void Apply(PoweredKind kind) const {
    kind.Set(Working::DeadlyStrike);
    // A common value, so every kind with this power waits equally long.
    SetCommon("DeadlyStrikeCD", ColdDown);
  }
};
REGISTER_POWER(DeadlyStrikeAddition, AdditionalConfig_DeadlyStrike)

}  // namespace game
