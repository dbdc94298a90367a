/*
 * Copies the running level's numbers from the global attributes, the managers and the saved data
 * into bindable values that views can follow. UpdateProperties does the copying; OnCreate ties the
 * sprite of the speed button to SpeedFactor, so later updates need only set the number.
 */
#include "ui/ingame/LevelInfoVM.h"

#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/GameDataTool.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(LevelInfoVM)

namespace {

// A factor of 1.5 or 3 is shown as 2, and 0.5 as 1.
int ShownSpeed() { return TimeManager::Instance().ScaleFactor() > 1 ? 2 : 1; }

}  // namespace

void LevelInfoVM::OnCreate() {
  // Registered before the value is first set, so that this first change loads a sprite too.
  SpeedFactor.OnValueChanged(this, [this](int, int speed) {
    TimeScaleSprite = UISpriteResources::LoadSprite("SpeedState", Format("speed_{0}", speed));
  });
  SpeedFactor = ShownSpeed();
}

void LevelInfoVM::UpdateProperties() {
  const LevelManager& level = LevelManager::Instance();
  if (!level.IsInGame) return;
  const auto number = &GlobalInfos::Get<int>;
  Coins = number(LevelLogicAttribute::Coins);
  Score = number(LevelLogicAttribute::Score);
  MaxHealth = number(LevelLogicAttribute::MaxHealth);
  // The level can be in game without its logic; the stored round then stands in.
  CurrentRound = level.Logic ? level.Logic->BegunRounds() : number(LevelLogicAttribute::CurrentRound);
  TotalRound = number(LevelLogicAttribute::TotalRound);
  CurrentHealth = number(LevelLogicAttribute::CurrentHealth);
  LevelIndex = level.CurrentLevelIndex();
  SpeedFactor = ShownSpeed();
  IsCountdown = GlobalInfos::Get(LevelLogicAttribute::IsCountdown);
  // Rounded up, so 0 appears only when the time is used up: a limit of 10 with 3.2 passed shows 7.
  const float passed = GlobalInfos::Get(LevelLogicAttribute::EnemyCountLimitTimer);
  Countdown = static_cast<int>(
      std::ceil(static_cast<float>(number(LevelLogicAttribute::EnemyCountLimitCountdown)) - passed));
  EnemyCountLimit = number(LevelLogicAttribute::EnemyCountLimit);
  // Without saved data the second question is not asked and the button counts as locked.
  UnLockAccelerate = GameDataTool::HasData() && GameDataTool::GetAccelerateState(level.CurrentLevelIndex());
}

}  // namespace game
