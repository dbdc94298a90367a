/*
 * Adds further effects to a trap's attack on an enemy: a kill, buffs, elements, a slowdown or
 * steady damage. Most processors read their numbers from TrapManager's common values by key, while
 * AttackElementOf builds the element data from the trap's own power and the chemistry config. The
 * deadly strike keeps its cooldown in TrapManager under the trap's id, where ExecuteToEnemy starts
 * it and OnUpdate watches for its end.
 */
#include "traps/powers/AttackProcessors.h"

#include "config/EffectTables.h"
#include "enemies/EnemyController.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/CoinRewardBuff.h"
#include "enemies/buffs/DeathExplodeBuff.h"
#include "enemies/buffs/TemperatureLossBuff.h"
#include "enemies/buffs/WeightLossBuff.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/MaterialEffect.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/Elements.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {

constexpr int kKnockOutEffect = 1131;

float CommonValue(const std::string& key) {
  return TrapManager::Instance().GetAdditionalCommonValue_float(key, 0);
}

}  // namespace

void DeadlyStrikeProcessor::ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) {
  TrapManager& manager = TrapManager::Instance();
  // A boss ends it before the cooldown is set, so hitting one doesn't use up the strike.
  if (manager.IsInDeadlyStrikeCD(trap.ID()) || enemy.IsBoss()) return;
  EffectManager::Instance().Play(
      kKnockOutEffect, {.pos = trap.GetTransform().Position() + Vec3(0, 2.3f, 0), .rotation = Quat()});
  enemy.Kill(true);
  manager.SetDeadlyStrikeCD(trap.ID());
}

void DeadlyStrikeProcessor::OnUpdate() {
  // The exchange stores this frame's state and gives the last one, so the gleam plays only in the
  // frame where cooling turns from true to false, and not while the trap is simply ready.
  const bool wasCooling = std::exchange(m_isCooling, TrapManager::Instance().IsInDeadlyStrikeCD(Trap->ID()));
  if (m_isCooling || !wasCooling) return;
  EffectManager::Instance().Play(SharedEffect::kTrapGleam, {.renderers = Trap->Renderers},
                                 [](EffectBase* effect) {
                                   // The effect may be null or of another kind, so both are tested
                                   // before the color is set.
                                   if (auto* gleam = effect ? effect->As<MaterialEffect>() : nullptr)
                                     gleam->SetAutoStateProgress("Golden", 0.4f, TweenMode::Smooth);
                                 });
}

void CurseAttackProcessor::ExecuteToEnemy(TrapBase&, EnemyController& enemy) {
  enemy.buffController().AddBuff(
      std::make_shared<DeathExplodeBuff>(CommonValue("CurseDuration"), CommonValue("CurseDamage")));
}

void WeightLoseAttackProcessor::ExecuteToEnemy(TrapBase&, EnemyController& enemy) {
  if (!enemy.IsBoss())
    enemy.buffController().AddBuff(std::make_shared<WeightLossBuff>(CommonValue("WeightLoseRate")));
}

void IceAttackProcessor::ExecuteToEnemy(TrapBase&, EnemyController& enemy) {
  BuffController& buffs = enemy.buffController();
  // An enemy who is cold already has his buff told of the new hit, instead of getting a second one
  // beside it.
  if (auto* cold = buffs.GetBuff<TemperatureLossBuff>())
    cold->OnGetBuff();
  else
    buffs.AddBuff(std::make_shared<TemperatureLossBuff>(CommonValue("IceTime"), CommonValue("SecLossTemp")));
}

void ExtraKillRewardAttackProcessor::ExecuteToEnemy(TrapBase&, EnemyController& enemy) {
  const int reward = TrapManager::Instance().GetAdditionalCommonValue_int("ExtraReward", 0);
  enemy.buffController().AddBuff(std::make_shared<CoinRewardBuff>(CommonValue("RewardTimeLimit"), reward));
}

std::shared_ptr<IElementBuffData> AttackElementOf(TrapBase& trap, ElementType type) {
  using enum TrapAdditionalRelative;
  const ChemicalSystemConfig& chemistry = ChemicalSystemConfig::Get();
  // Whatever is neither fire nor poison counts as electricity, both here and at the end of the
  // method. A further element needs its own case in both places.
  const auto power = type == ElementType::Fire     ? AttachFire
                     : type == ElementType::Poison ? AttachPoison
                                                   : AttachElectricity;
  // Powers are looked up by BaseID, unlike the deadly strike's cooldown, which goes by ID. A trap
  // without the power gives null; with it, the value is the duration in seconds.
  if (!TrapManager::Instance().CheckAdditionalTrap(power, trap.BaseID())) return nullptr;
  const float seconds = TrapManager::Instance().GetAdditionalTrapValue(power, trap.BaseID(), 0);
  if (type == ElementType::Fire) {
    BurnBuffData burn;
    burn.Duration = seconds;
    burn.Damage = chemistry.BurnDamage;
    burn.Trap = &trap;
    return std::make_shared<BurnBuffData>(burn);
  }
  if (type == ElementType::Poison) {
    PoisonBuffData poison;
    poison.Duration = seconds;
    poison.DecelerateRate = chemistry.PoisonDecelerationRate;
    poison.Damage = chemistry.PoisonDamage;
    poison.Trap = &trap;
    return std::make_shared<PoisonBuffData>(poison);
  }
  // Begins with the default shock and changes only its duration. Unlike burn and poison, it takes
  // no damage from the chemistry config and isn't given the trap here.
  ElectricBuffData shock = ElectricBuffData::Default();
  shock.Duration = seconds;
  return std::make_shared<ElectricBuffData>(shock);
}

template <ElementType type>
void ElementAttackProcessor<type>::ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) {
  auto* body = enemy.GetComponentInChildren<MaterialContainer>();
  // Each dose of poison adds to the last, and some traps hit in every step.
  if (!body || (type == ElementType::Poison && enemy.PoisonState())) return;
  const auto element = ChemicalSystem::GetElement(type);
  // The data has to be in the element before React, which is what brings it to the enemy's
  // material. It is null when the trap lacks this power.
  element->BuffDataPack = AttackElementOf(trap, type);
  element->React(TriggerState::Enter, body->Material());
}
// The template's body is in this .cpp, so other sources can link only to the types instantiated
// here. A new element type needs its own line.
template class ElementAttackProcessor<ElementType::Fire>;
template class ElementAttackProcessor<ElementType::Poison>;
template class ElementAttackProcessor<ElementType::Electricity>;

void DecelerateAttackProcessor::ExecuteToEnemy(TrapBase&, EnemyController& enemy) {
  // The key is the same for all traps with this power, and differs from those that traps use for
  // their own slowdowns, such as the Capturer's.
  enemy.Decelerate(CommonValue("DecelerateRate"), CommonValue("DecelerateTime"), "processor");
}

void HellAttackProcessor::ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) {
  // The value is damage per second, scaled by the frame's time: 10 at a frame of 0.02 s deals 0.2.
  // The sum is right only if this runs once a frame for as long as the enemy is hit.
  enemy.GetDamage(CommonValue("hellSecondDamage") * Time::Delta(), &trap);
}

}  // namespace game
