#include "enemies/special/LittleCarpController.h"

#include "enemies/UnitEffects.h"
#include "enemies/behaviour/KindBlackboardData.h"
#include "fx/sound/AudioManager.h"
#include "fx/sound/Loops.h"

namespace game {

REGISTER_CLASS(LittleCarpController)

namespace {
constexpr const char* kCarpSound = "monster_state_move";
}

void LittleCarpController::OnInitBlackboard() { blackboard().Get<FishBbData>(); }

void LittleCarpController::OnWalking(bool isStart) {
  if (isStart && m_effect.IsNull() && m_effectRoot)
    m_effect =
        UnitEffects::Attach(*this, WalkEffectID, m_effectRoot->Position(), {}, UnitEffects::TurnWithUnit);
  PlayingAudio& source = blackboard().Get<FishBbData>().CarpMove;
  if (!source)
    source =
        AudioManager::Instance().PlayAudio(AudioType::monster_state_move, {.loop = true, .name = kCarpSound});
}

void LittleCarpController::OnEndWalking() {
  m_effect.Stop();
  if (std::exchange(blackboard().Get<FishBbData>().CarpMove, nullptr)) StopLoop(kCarpSound);
}

}  // namespace game
