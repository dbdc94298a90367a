/*
 * Goes through the player's record and adds the unlocks that its results have earned. Each entry
 * of kChecks names the areas it depends on, and SetDirty runs those whose areas are marked, in the
 * order of the table. Areas reported while a check runs gather in m_dirty and get a further round,
 * so one check can open the way for another.
 */
#include "savedata/ArchiveDataCheck.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/TrapTables.h"
#include "savedata/AchievementTypes.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"

namespace game {

namespace {

using Tool = GameDataTool;
constexpr LevelMode kModes[] = {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard};

template <class Visit>
void ForEachLevelID(Visit visit) {
  // Both ends belong to the range: {1, 3} visits 1, 2 and 3.
  for (const Int2 range : SeasonInfo::CurrentLevels())
    for (int id = range.x; id <= range.y; ++id) visit(id);
}

template <class Visit>
void ForEachLevel(Visit visit) {
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  ForEachLevelID([&](int id) {
    // Ids without a row are passed over, so visit gets a level that exists.
    if (const LevelInfo* level = levels.GetRecord(id)) visit(*level);
  });
}

// Goes chapter by chapter and stops at the first one whose final level doesn't exist or has no
// state in the record.
void smashModeUnlock() {
  for (int chapter = 1;; ++chapter) {
    const LevelInfo* last = LevelInfoTableExtension::ChapterFinalLevelInfo(chapter);
    if (!last || !Tool::GetLevelState(last->ID)) return;
    for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
      if (level.ChapterAndLevel.x != chapter) continue;
      // The chapter's first level opens without a further condition; the others open through
      // NextLevel_Smash of a level passed in smash mode.
      if (level.ChapterAndLevel.y == 1) Tool::UnlockMode(level.ID, LevelMode::Hard);
      if (level.NextLevel_Smash != 0 && Tool::IsLevelPassed(level.ID, true))
        Tool::UnlockMode(level.NextLevel_Smash, LevelMode::Hard);
    }
    // Only 0 is raised to 1, so a chapter that has got further isn't set back.
    if (Tool::GetSmashState(chapter) == 0) Tool::SetSmashState(chapter, 1);
  }
}

void unlockNextLevel() {
  ForEachLevelID([](int id) {
    // False asks about the story and true about smash mode, as QueueAchievements names it.
    if (!Tool::IsLevelPassed(id, false)) return;
    Tool::UnlockMode(id, LevelMode::Normal);
    Tool::UnlockNextLevel(id);
  });
}

void unlockNewTrap() {
  ForEachLevel([](const LevelInfo& level) {
    const bool passed[] = {Tool::IsLevelPassed(level.ID, false), Tool::IsLevelPassed(level.ID, true)};
    // NewTraps[0] is for passing the story and NewTraps[1] for passing smash mode. The smaller
    // bound copes with a level that has fewer lists.
    for (size_t i = 0; i < std::min(level.NewTraps.size(), std::size(passed)); ++i)
      if (passed[i])
        for (const int trap : level.NewTraps[i]) Tool::AddNewTrap(trap);
  });
}

void unlockAccelerate() {
  const int limit = GlobalSetting::Get().UnlockAccelerateCondition;
  ForEachLevelID([&](int id) {
    // A return ends the turn of this level only, while continue tries its next mode.
    for (const LevelMode mode : kModes) {
      const LevelModeData* state = Tool::GetLevelState(id, mode);
      if (!state) continue;
      if (state->IsAccelerate) return;
      // With a limit of 5, three plays and two replays are enough. Below the limit, a single candy
      // is.
      if (state->PlayTimes + state->ReplayTimes < limit && state->CandyCount <= 0) continue;
      if (Tool::GetAccelerateState(id)) return;
      // The flag is kept with the Easy mode, whichever mode met the condition.
      if (LevelModeData* easy = Tool::GetLevelState(id, LevelMode::Easy)) easy->IsAccelerate = true;
      Tool::AddWaitUnlockAchievement(AchievementType::KLAUS);
      return;
    }
  });
}

void unlockAutoAttack() {
  if (!Tool::IsUnlockAutoAttack() && Tool::GetLevelState(GlobalSetting::Get().UnlockAutoAttackLevel))
    Tool::UnlockAutoAttack();
}

// Nothing is unlocked here. The achievements wait in the record until
// AchievementManager::PopWaitUnlock takes them, when no scene is loading and no popup is open.
void QueueAchievements(const std::vector<int>& ids, int levelID, bool isSmash) {
  for (const int id : ids)
    if (!Tool::IsUnlockedAchievement(AchievementType(id)) && Tool::IsLevelPassed(levelID, isSmash))
      Tool::AddWaitUnlockAchievement(AchievementType(id));
}

void unlockLevelAchievemrnt() {
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>()) {
    QueueAchievements(level.Achievement_Story, level.ID, false);
    QueueAchievements(level.Achievement_Smash, level.ID, true);
  }
}

void unlockEnemyManualAchievement() {
  if (Tool::IsUnlockedAchievement(AchievementType::DEAD_LIST)) return;
  for (const EnemyIntroduction& enemy : CfgManager::GetTable<EnemyIntroductionTable>())
    if (!Tool::IsMetEnemy(enemy.ID)) return;
  Tool::AddWaitUnlockAchievement(AchievementType::DEAD_LIST);
}

void unlockTrapManualAchievement() {
  if (Tool::IsUnlockedAchievement(AchievementType::TRAP_PRODUCER)) return;
  // Only displayed traps of level 1 count, so hidden rows and higher levels can't hold the
  // achievement back.
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    if (trap.IsDisplay && trap.Level == 1 && !Tool::IsHoldTrap(trap.ID)) return;
  Tool::AddWaitUnlockAchievement(AchievementType::TRAP_PRODUCER);
}

void UnlockMedal() {
  ForEachLevel([](const LevelInfo& level) {
    for (const LevelMode mode : kModes) {
      const int best = Tool::GetBestCandyCount(level.ID, mode);
      // With a MaxCandy of 10, a best of 0 earns 0, 4 earns 1 and 10 earns 2. Zero is tested
      // first, so a level without candy earns no medal. The next line never lowers a medal.
      const int earned = best == 0 ? 0 : best == level.MaxCandy() ? 2 : 1;
      if (earned > Tool::GetMedalType(level.ID, mode)) Tool::SetMedalType(level.ID, mode, earned);
    }
  });
}

struct Check {
  int64_t areas;
  void (*run)();
};
constexpr Check kChecks[] = {
    {DataCheckEvent::LevelState, smashModeUnlock},
    {DataCheckEvent::LevelState, unlockNextLevel},
    {DataCheckEvent::LevelState, unlockNewTrap},
    {DataCheckEvent::InGameTimes, unlockAccelerate},
    {DataCheckEvent::LevelState, unlockAutoAttack},
    {DataCheckEvent::LevelState, unlockLevelAchievemrnt},
    {DataCheckEvent::EnemyManual, unlockEnemyManualAchievement},
    {DataCheckEvent::TrapManual, unlockTrapManualAchievement},
    {DataCheckEvent::LevelState, UnlockMedal},
};

}  // namespace

// Sets all bits, so a check with a newly added area would run as well.
void ArchiveDataCheck::Init() { SetDirty(~int64_t{0}); }

void ArchiveDataCheck::SetDirty(int64_t areas) {
  m_dirty |= areas;
  // A call from within a check only leaves its bits for the loop below, which keeps checks from
  // running inside each other.
  if (m_isChecking) return;
  m_isChecking = true;
  // A check may open what another one waits for. They only ever add, and report only what they add, so it
  // ends.
  while (const int64_t dirty = std::exchange(m_dirty, 0)) {
    // m_dirty was emptied before this round, so whatever it holds afterwards was reported by the
    // checks themselves.
    for (const Check& check : kChecks) {
      if (!(check.areas & dirty)) continue;
      try {
        check.run();
      } catch (...) {
        // Without this reset a check that throws would leave the flag set, and each later SetDirty
        // would return before checking anything.
        m_isChecking = false;
        m_dirty = 0;
        throw;
      }
    }
  }
  m_isChecking = false;
}

}  // namespace game
