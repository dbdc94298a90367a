/*
 * Replaces reminders by their fixed ids: each update first cancels the old one, then schedules
 * another only if its argument still calls for it. Calling an update again after a change is
 * therefore enough to move or withdraw a reminder.
 */
#include "online/NotificationManager.h"

#include "config/CfgManager.h"
#include "config/ROIGlobalConfig.h"
#include "config/TextTables.h"
#include "core/GlobalInfos.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Time.h"

namespace game {

namespace {
constexpr int64_t kDay = 24 * 3600;

// The time counts from now, in seconds. A text key without a record gives an empty text, not a
// null access.
void Schedule(int id, const char* textKey, int64_t seconds, int64_t repeat = 0) {
  const I18N* text = CfgManager::GetTable<I18NTable>().GetRecord(textKey);
  const auto language = Language(GlobalInfos::Get(GameDataAttribute::Setting_Language));
  Notifications::Schedule(
      {id, "Tarnwick", text ? text->ContentSet[language] : "", Time::UnixSeconds() + seconds, repeat});
}

}  // namespace

void NotificationManager::UpdateFullEnergyNotification(int currentEnergy) {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  const int missing = economy.MaxEnergy - currentEnergy;
  Notifications::Cancel(FullEnergyNotID);
  // With 5 points missing and 300 seconds for each, the reminder comes in 1500 seconds.
  if (missing > 0) Schedule(FullEnergyNotID, "Notficiation_FullEnergy", economy.EnergyRecoveryTime * missing);
}

void NotificationManager::UpdateSignInRewardNotification(bool final) {
  Notifications::Cancel(SignInRewardNotID);
  if (!final) Schedule(SignInRewardNotID, "Notification_SignInReward", kDay, kDay);
}

void NotificationManager::UpdateDareChallengeNotification(bool canGetReward) {
  Notifications::Cancel(DareChallengeNotID);
  if (canGetReward) Schedule(DareChallengeNotID, "Notification_DareChallenge", kDay);
}

}  // namespace game
