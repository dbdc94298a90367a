// A machine with a handle and a wheel. While the rounds run, a turn of it brings coins, a thief, a bang or
// nothing.
#pragma once

#include "core/roles/IAttacker.h"
#include "core/roles/IClickable.h"
#include "level/scenery/Movements.h"
#include "level/scenery/SceneProp.h"

namespace game {

class TwistedEggMachine : public SceneProp, public IClickable, public IAttacker {
 public:
  enum class RewardType { Coin, Enemy, Empty, Bomb };
  struct Reward {
    Ref<Transform> Point;  // on the wheel
    RewardType Type = RewardType::Empty;
    std::vector<float> rewardValue;  // the coins; the thief's id; the bang's width and damage
    FIELDS(Reward, Point, Type, rewardValue)
  };

  Ref<AMovement> PreRollMovement;
  std::vector<Reward> rewards;
  Ref<Transform> enemyGeneratePoint;
  Ref<Transform> handle, wheel, effectRoot, getCoinRoot;
  FIELDS(TwistedEggMachine, PreRollMovement, rewards, enemyGeneratePoint, handle, wheel, effectRoot,
         getCoinRoot)

  void Click() override;
  AttackObjectType attackObject() const override { return AttackObjectType::Wall; }
  void OnCreate() override;

 private:
  void OnLevelClear() override;
  Routine Roll();
  void getReward(const Reward& reward);
  void ReleaseThief(int enemyID) const;
  void Explode(float radius, float damage) const;

  Vec3 m_oriMachineScale;
  RoutineHandle m_rolling;
};
ENUM_NAMES(TwistedEggMachine::RewardType, Coin, Enemy, Empty, Bomb)

}  // namespace game
