/*
 * Joins an effect and a lasting sound to walking; OnEndWalking stops both, and Destroy goes
 * through it too.
 */
#include "enemies/special/LittleCarpController.h"

#include "enemies/UnitEffects.h"
#include "enemies/behaviour/KindBlackboardData.h"

namespace game {

REGISTER_CLASS(LittleCarpController)

void LittleCarpController::OnInitBlackboard() { blackboard().Get<FishBbData>(); }

void LittleCarpController::OnWalking(bool isStart) {
  if (isStart && m_effect.IsNull() && m_effectRoot)
    m_effect =
        UnitEffects::Attach(*this, WalkEffectID, m_effectRoot->Position(), {}, UnitEffects::TurnWithUnit);
  // Doesn't depend on isStart, unlike the effect: any call starts the sound if none is held.
  LastingSound& sound = blackboard().Get<FishBbData>().CarpMove;
  if (!sound) sound = LastingSound(AudioType::monster_state_move);
}

void LittleCarpController::OnEndWalking() {
  m_effect.Stop();
  blackboard().Get<FishBbData>().CarpMove.Stop();
}

}  // namespace game
