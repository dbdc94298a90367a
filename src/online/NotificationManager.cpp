#include "online/NotificationManager.h"

#include "config/CfgManager.h"
#include "config/TextTables.h"
#include "core/GlobalInfos.h"
#include "engine/device/Notifications.h"
#include "engine/scene/Time.h"

namespace game {

namespace {
constexpr int64_t kDay = 24 * 3600;

void Schedule(int id, const char* textKey, int64_t seconds, int64_t repeat = 0) {
  const I18N* text = CfgManager::GetTable<I18NTable>().GetRecord(textKey);
  const auto language = Language(GlobalInfos::Get<int>(GameDataAttribute::Setting_Language));
  Notifications::Schedule(
      {id, "Tarnwick", text ? text->ContentSet[language] : "", Time::UnixSeconds() + seconds, repeat});
}

}  // namespace

void NotificationManager::UpdateFullEnergyNotification(int currentEnergy) {
  constexpr int kFullEnergy = 10001;
  constexpr int kFull = 30, kMinutesEach = 7;
  Notifications::Cancel(kFullEnergy);
  if (currentEnergy >= kFull) return;
  Schedule(kFullEnergy, "Notficiation_FullEnergy", 60 * kMinutesEach * (kFull - currentEnergy));
}

void NotificationManager::UpdateSignInRewardNotification(bool final) {
  constexpr int kSignInReward = 10002;
  Notifications::Cancel(kSignInReward);
  if (!final) Schedule(kSignInReward, "Notification_SignInReward", kDay, kDay);
}

void NotificationManager::UpdateDareChallengeNotification(bool canGetReward) {
  constexpr int kDareChallenge = 10003;
  Notifications::Cancel(kDareChallenge);
  if (canGetReward) Schedule(kDareChallenge, "Notification_DareChallenge", kDay);
}

}  // namespace game
