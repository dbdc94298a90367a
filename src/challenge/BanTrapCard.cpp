/*
 * Hands the challenge's banned traps to TrapManager on Init; Clear doesn't take them back.
 */
#include "challenge/BanTrapCard.h"

#include "challenge/DareManager.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_CARD(BanTrapCard, CardConfig_BanTrap)

void BanTrapCard::Init() { TrapManager::Instance().SetBannedTraps(DareManager::Instance().GetBannedTraps()); }

}  // namespace game
