/*
 * Runs a lottery wheel from tap to reward. Roll turns the handle, lets the machine shake, draws a
 * reward and spins the wheel until that one is on top; getReward then pays coins, releases a
 * thief, explodes or does nothing more. One routine carries all of this, so taps during a roll are
 * ignored and the end of a level can cut it off anywhere.
 */
#include "level/scenery/TwistedEggMachine.h"

#include "core/Chance.h"
#include "core/GlobalInfos.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(TwistedEggMachine)

void TwistedEggMachine::OnCreate() {
  SceneProp::OnCreate();
  // Kept because a movement that is cut short can leave the machine deformed.
  m_oriMachineScale = PreRollMovement->GetTransform().LocalScale();
}

void TwistedEggMachine::OnLevelClear() {
  // Has to come before StopMove: Roll waits for that movement to end, and would otherwise go on to
  // spin the wheel.
  m_rolling.Stop();
  PreRollMovement->StopMove();
  PreRollMovement->GetTransform().SetLocalScale(m_oriMachineScale);
  StopAllTween(*handle, false);
  StopAllTween(*wheel, false);
}

void TwistedEggMachine::Click() {
  if (!m_rolling.IsRunning()) m_rolling = StartRoutine(Roll());
}

Routine TwistedEggMachine::Roll() {
  // Decided once, at the tap. Outside play, or without rewards, the handle still turns but nothing
  // follows.
  const bool isInPlay = GlobalInfos::Get(LevelLogicAttribute::IsGaming) && !rewards.empty();
  if (isInPlay) UnlockCuriosity();
  co_await DoLocalRotation(*handle, 90, Vec3::Right(), 0.6f, TweenMode::CompleteParabola);
  if (!isInPlay) co_return;
  PreRollMovement->StartMove();
  while (PreRollMovement->IsMoving()) co_await NextFrame();

  // Five whole turns, and then the reward is on top.
  const Reward& reward = AnyOf(rewards);
  // Measured from where the wheel stands now, so it may rest at any angle between rolls.
  const float angle =
      SignedAngle(reward.Point->Position() - wheel->Position(), GetTransform().Up(), wheel->Forward());
  // An angle of -90 wraps to 270, and the wheel turns 2070 degrees in the same direction as ever.
  co_await DoLocalRotation(*wheel, Repeat(angle, 360) + 1800, Vec3::Forward(), 3, TweenMode::Custom)
      .SetCustomCurve("Roll");
  getReward(reward);
}

void TwistedEggMachine::getReward(const Reward& reward) {
  EffectManager::Instance().Play(SharedEffect::kEggMachineReward, {.pos = effectRoot->Position()});
  // Values that a reward leaves out count as 0.
  const auto value = [&](size_t index) {
    return index < reward.rewardValue.size() ? reward.rewardValue[index] : 0;
  };
  const auto number = static_cast<int>(value(0));
  switch (reward.Type) {
    case RewardType::Coin:
      // One jingle for each coin, so 20 coins sound for 5 seconds.
      return PayCoins(number, number, getCoinRoot->Position());
    case RewardType::Enemy:
      return ReleaseThief(number);
    case RewardType::Bomb:
      // The first value is the width of the blast: 6 gives a radius of 3. The second is the
      // damage.
      return Explode(value(0) / 2, value(1));
    case RewardType::Empty:
      return;
  }
}

void TwistedEggMachine::ReleaseThief(int enemyID) const {
  const auto* goals = GlobalInfos::Get(TerrainAttribute::EndPoints);
  // Asked anew, since the level may have ended during the seconds the wheel was turning. Without
  // an end point the thief has no goal, so none is released.
  if (!goals || goals->empty() || !GlobalInfos::Get(LevelLogicAttribute::InGame)) return;
  const Int2 goal = AnyOf(*goals);
  EnemyGenerator::Instance().Generate(enemyID, enemyGeneratePoint->Position(), goal, nullptr,
                                      EnemyShow::kBornProp);
  EffectManager::Instance().Play(SharedEffect::kEnemyAppears, {.pos = enemyGeneratePoint->Position()});
}

void TwistedEggMachine::Explode(float radius, float damage) const {
  const Vec3 place = GetTransform().Position();
  for (EnemyController* enemy : CircleCollection::Collect(place, radius)) enemy->GetDamage(damage, nullptr);
  // Scaled by the radius, so the picture grows with the area that is hit.
  EffectManager::Instance().Play(SharedEffect::kBlackBlast, {.pos = place, .scale = Vec3::One() * radius});
}

}  // namespace game
