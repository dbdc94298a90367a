/*
 * Turns a score into a count of reached stages, and keeps the best chest until a later day, with
 * its day stamp and the notification updated alongside.
 */
#include "challenge/DareRewards.h"

#include "config/TutorialTables.h"
#include "online/NotificationManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"

namespace game {

namespace {
constexpr const char* kRewardStamp = "ChallengeReward";
}

std::vector<int> DareRewards::StagePoints() {
  constexpr size_t kChestKinds = 4;
  std::vector<int> points = DareCommonConfig::Get().ScoreStagePoints;
  if (points.size() > kChestKinds) points.resize(kChestKinds);
  return points;
}

// Needs ascending points: the index of the first one above the score is the count. With 100, 200
// and 300, a score of 200 gives 2.
int DareRewards::StageOf(int score) {
  const std::vector<int> points = StagePoints();
  return static_cast<int>(std::ranges::find_if(points, [=](int point) { return score < point; }) -
                          points.begin());
}

void DareRewards::Store(ChestType chest) {
  // The stamp is renewed only when a chest is stored, so an equal or lower one doesn't put off the
  // opening.
  if (ChestType stored; !GameDataTool::GetChallengeReward(stored) || stored < chest) {
    GameDataTool::SetChallengeReward(chest);
    ShopHelper::Stamp(kRewardStamp);
  }
  NotificationManager::Instance().UpdateDareChallengeNotification(true);
}

std::optional<ChestType> DareRewards::TakeIfDue() {
  ChestType chest;
  if (!GameDataTool::GetChallengeReward(chest)) return std::nullopt;
  if (!ShopHelper::IsNewDay(kRewardStamp)) return std::nullopt;
  GameDataTool::ClearChallengeReward();
  NotificationManager::Instance().UpdateDareChallengeNotification(false);
  return chest;
}

}  // namespace game
