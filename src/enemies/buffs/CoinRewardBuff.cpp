/*
 * Removes the buff once its time has run past m_countDown.
 */
#include "enemies/buffs/CoinRewardBuff.h"

#include "engine/scene/Time.h"

namespace game {

void CoinRewardBuff::Update() {
  m_timer += Time::Delta();
  if (m_timer > m_countDown) RemoveSelf();
}

}  // namespace game
