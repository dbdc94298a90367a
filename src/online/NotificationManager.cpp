#include "online/NotificationManager.h"

#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/GlobalInfos.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Time.h"

namespace game {

void NotificationManager::UpdateFullEnergyNotification(int currentEnergy) {
  constexpr int kFullEnergy = 10001;
  constexpr int kFull = 30, kMinutesEach = 7;
  Notifications::Cancel(kFullEnergy);
  if (currentEnergy >= kFull) return;
  const I18N* text = CfgManager::GetTable<I18NTable>().GetRecord("Notficiation_FullEnergy");
  const auto language = Language(GlobalInfos::Get<int>(GameDataAttribute::Setting_Language));
  const int64_t seconds = 60 * kMinutesEach * (kFull - currentEnergy);
  Notifications::Schedule(
      {kFullEnergy, "Tarnwick", text ? text->ContentSet[language] : "", Time::UnixSeconds() + seconds});
}

}  // namespace game
