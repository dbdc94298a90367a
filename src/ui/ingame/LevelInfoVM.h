// The values of the running level, for the views over it. Outside a level they stay as they were.
#pragma once

#include <memory>

#include "engine/interface/Sprite.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class LevelInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> Coins, Score{-1}, MaxHealth, CurrentHealth;
  TBindableValue<int> CurrentRound{-1};  // whose thieves have come
  TBindableValue<int> TotalRound, LevelIndex;
  TBindableValue<int> Countdown, EnemyCountLimit;
  TBindableValue<bool> IsCountdown;
  TBindableValue<int> SpeedFactor;  // 1, or 2 for all that is faster
  TBindableValue<std::shared_ptr<Sprite>> TimeScaleSprite;
  TBindableValue<bool> UnLockAccelerate;

  // Without waiting for the next frame.
  void UpdateVM() { UpdateProperties(); }

  void OnCreate() override;
  void UpdateProperties() override;
};

}  // namespace game
