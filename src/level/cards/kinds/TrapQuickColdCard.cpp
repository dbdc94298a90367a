/*
 * Speeds up all traps through one named scale, while Equip only changes their look.
 */
#include "level/cards/kinds/TrapQuickColdCard.h"

#include "fx/sound/AudioManager.h"
#include "level/cards/CardEffects.h"

namespace game {

REGISTER_CARD(TrapQuickColdCard, CardConfig_TrapQuickCold)

void TrapQuickColdCard::Init() {
  // To cut the wait by 20 percent, the speed becomes 1 / 0.8 = 1.25. At 100 percent this would
  // divide by zero.
  TrapManager::Instance().SetCDScale(1 / (1 - Share(config->ColdReduceRate)), "QuickColdCard", -1);
  ATrapCard::Init();
  AudioManager::Instance().PlayAudio(AudioType::rogue_trapbetter);
}

void TrapQuickColdCard::Clear() { TrapManager::Instance().CancelCDScale("QuickColdCard"); }

void TrapQuickColdCard::Equip(TrapBase& trap) { CardEffects::Dress(trap, "BlueColor"); }

}  // namespace game
