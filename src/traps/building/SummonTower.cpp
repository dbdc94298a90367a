/*
 * Turns an enemy's death near the tower into a new unit on the same spot. A death counts only when
 * its style is Explode and the level distance is within the configured Range. The tower then plays
 * its attack, sound and effects, and has the generator bring in the configured enemy, which gets
 * the tower's HP and Damage if it is a bomber.
 */
#include "traps/building/SummonTower.h"

#include "enemies/allies/BombController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(SummonTower)
REGISTER_ASSET(TrapInfo_SummonTower)

namespace {
constexpr int kSummonEffect = 1136;
}

void SummonTower::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Config<TrapInfo_SummonTower>().Range, enable);
}

void SummonTower::ProcessEnemyDeath(EnemyController& enemy, EnemyDeathStyle style) {
  const Vec3 place = enemy.GetTransform().Position();
  if (style == EnemyDeathStyle::Explode &&
      LevelWay(GetTransform().Position(), place).Length() <= Config<TrapInfo_SummonTower>().Range)
    Summon(OnWalkingHeight(place));
}

void SummonTower::Summon(Vec3 place) {
  controller->SetDelay();
  controller->Attack();
  m_isAttack = false;
  PlaySound(AudioType::tower_summon);
  EffectManager::Instance().Play(kSummonEffect, {.pos = place, .scale = Vec3::One() * 0.5f});
  EffectManager::Instance().Play(kSummonEffect, {.pos = GetTransform().Position(), .scale = Vec3::One()});
  // The tower and its Info are captured by value, so the callback doesn't lean on the locals of
  // this call.
  const auto windUp = [self = Ref(this), config = Info](EnemyController& unit) {
    if (auto* bomber = unit.As<BombController>()) bomber->SetTrapProperty(config->HP, config->Damage, self);
  };
  EnemyGenerator::Instance().Generate(Config<TrapInfo_SummonTower>().EnemyID, place, {0, 0}, windUp,
                                      EnemyShow::kBornProp);
}

}  // namespace game
