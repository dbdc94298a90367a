/*
 * Works out the sign-in day and the list of daily gifts for a view to bind to.
 */
#include "ui/screens/rewards/NewPlayerRewardsVM.h"

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/RewardTables.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"

namespace game {

REGISTER_CLASS(NewPlayerRewardsVM)

void NewPlayerRewardsVM::updateInfo() {
  const int next = GameDataTool::GetNewPlayerSignInDays();
  ToDayIsGet = !ShopHelper::IsNewDay(ConstantContainer::NEWPLAYER_SIGNIN_REWARDSSTR);
  // Once today's gift is taken the counter is already a day ahead: 4 then means day 3.
  SignInDays = ToDayIsGet.Value() ? next - 1 : next;
  NewPlayerRewardsList.clear();
  for (int day = 1; day <= totalDays; ++day) {
    const NewPlayerRewards* gift = CfgManager::GetTable<NewPlayerRewardsTable>().GetRecord(day);
    // A missing day adds an empty entry, so day n stays at index n - 1.
    NewPlayerRewardsList.push_back(gift ? Int2{gift->ItemID, gift->ItemCount} : Int2{});
  }
}

}  // namespace game
