/*
 * Copies the saved energy and coins into bindable values on each update.
 */
#include "shop/counters/AccountROIVM.h"

#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(AccountROIVM)

void AccountROIVM::UpdateProperties() {
  Energy = GameDataTool::GetEnergy();
  Coin = GameDataTool::GetCoin();
}

}  // namespace game
