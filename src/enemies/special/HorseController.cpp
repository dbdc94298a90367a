/*
 * Adds a sound at the start, dust while walking and a statistic at death to the plain unit.
 */
#include "enemies/special/HorseController.h"

#include "enemies/UnitEffects.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "savedata/AchievementManager.h"

namespace game {

REGISTER_CLASS(HorseController)

void HorseController::OnInit() { AudioManager::Instance().PlayAudio(AudioType::FlyHouse); }

void HorseController::OnWalking(bool isStart) {
  // A start while the handle is still set attaches no second effect.
  if (isStart && m_smokeEffect.IsNull() && m_smokeEffectRoot)
    m_smokeEffect = UnitEffects::Attach(*this, SharedEffect::kFallingDust, m_smokeEffectRoot->Position());
}

bool HorseController::ProcessDead() {
  // Counts only a death that the base class accepts.
  if (!EnemyController::ProcessDead()) return false;
  AchievementManager::Instance().AddStats(AchievementStatType::MFF_KILLED_PRO, 1);
  return true;
}

}  // namespace game
