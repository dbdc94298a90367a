#include "ui/screens/rewards/NewPlayerRewardsVM.h"

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/RewardTables.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(NewPlayerRewardsVM)

void NewPlayerRewardsVM::updateInfo() {
  const int next = GameDataTool::GetNewPlayerSignInDays();
  ToDayIsGet = !GameDataTool::CheckPointColdDown(ConstantContainer::NEWPLAYER_SIGNIN_REWARDSSTR,
                                                 ServerManager::Instance().ServerTimestamp, 1);
  SignInDays = ToDayIsGet.Value() ? next - 1 : next;
  NewPlayerRewardsList.clear();
  for (int day = 1; day <= totalDays; ++day) {
    const NewPlayerRewards* gift = CfgManager::GetTable<NewPlayerRewardsTable>().GetRecord(day);
    NewPlayerRewardsList.push_back(gift ? Int2{gift->ItemID, gift->ItemCount} : Int2{});
  }
}

}  // namespace game
