/*
 * Keeps a named entry in the generator's coin buff from Init until Clear. Only the increase is
 * set: 20 percent gives 0.2, not 1.2.
 */
#include "level/cards/kinds/ImproveCoinRewardCard.h"

#include "enemies/spawning/EnemyGenerator.h"
#include "fx/sound/AudioManager.h"

namespace game {

REGISTER_CARD(ImproveCoinRewardCard, CardConfig_ImproveCoinReward)

void ImproveCoinRewardCard::Init() {
  EnemyGenerator::Instance().GlobalCoinBuff.Set(Share(config->CoinRewardRate), -1, "ImpCoinCard");
  AudioManager::Instance().PlayAudio(AudioType::ui_pop_trap);
}

void ImproveCoinRewardCard::Clear() { EnemyGenerator::Instance().GlobalCoinBuff.RemoveBuff("ImpCoinCard"); }

}  // namespace game
