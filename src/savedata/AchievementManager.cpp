/*
 * Writes statistics and achievements through GameDataTool and queues new achievements for the
 * popup, which shows them one after another. SetStats turns a reached goal into an unlock, and
 * PopWaitUnlock fetches those that were queued in the record.
 */
#include "savedata/AchievementManager.h"

#include "config/CfgManager.h"
#include "config/RewardTables.h"
#include "core/events/SceneEvent.h"
#include "savedata/GameDataTool.h"

namespace game {

void AchievementManager::Init() {
  if (std::exchange(m_isInit, true)) return;
  auto& bus = EventManager_::Instance();
  bus.AddEventListener<SceneEvent::BeginLoading>([this] { m_isLoading = true; });
  bus.AddEventListener<SceneEvent::EndLoading>([this] { m_isLoading = false; });
}

void AchievementManager::AddStats(AchievementStatType type, int deltaValue) {
  SetStats(type, (m_isInit && GameDataTool::HasData() ? GameDataTool::GetAchievementStatValue(type) : 0) +
                     deltaValue);
}

void AchievementManager::SetStats(AchievementStatType type, int data) {
  if (!GameDataTool::HasData()) return;
  GameDataTool::UpdateAchievementStat(type, data);
  for (const AchievementConfig& row : CfgManager::GetTable<AchievementConfigTable>())
    if (row.StatCondition == static_cast<int>(type) && data >= row.StatValue.y)
      UnlockAchivement(static_cast<AchievementType>(row.ID));
}

void AchievementManager::UnlockAchivement(AchievementType type) {
  if (!m_isInit || !GameDataTool::HasData() || !GameDataTool::UnlockAchievement(type)) return;
  m_unlockedAchiID.push_back(type);
  // A size of 1 means that no popup was open. Otherwise the callback of the open one goes on to
  // this one.
  if (m_unlockedAchiID.size() == 1) PopUnlockView();
}

void AchievementManager::PopUnlockView() {
  if (m_unlockedAchiID.empty()) return;
  s_popup(m_unlockedAchiID.front(), [this] {
    // Removed only when its popup closes, because a queue that isn't empty marks an open popup.
    m_unlockedAchiID.pop_front();
    PopUnlockView();
  });
}

void AchievementManager::PopWaitUnlock() {
  if (!m_isInit || m_isLoading || !m_unlockedAchiID.empty() || !GameDataTool::HasData()) return;
  while (const auto waiting = GameDataTool::PopWaitUnlockAchievement()) UnlockAchivement(*waiting);
}

}  // namespace game
