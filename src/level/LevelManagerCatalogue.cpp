// What is known of all levels, whether one runs or not.
#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/FeatureTables.h"
#include "config/LevelTables.h"
#include "config/WaveTables.h"
#include "core/UIViewName.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelViews.h"
#include "savedata/GameDataTool.h"
#include "ui/UIManager.h"

namespace game {

namespace {
// A level without a pass setting counts as not random, so its waves are looked up in the fixed
// table.
bool IsRandom(const LevelInfo& level) {
  const LevelPassSetting* setting = LevelInfoTableExtension::GetPassSetting(level);
  return setting && setting->IsRandomEnemyGenerate;
}

// Walks the chapters from 1 upwards and stops at the first whose final level is missing or has a
// state of zero. That return is the way out of the loop, so a chapter behind an unfinished one
// isn't looked at.
void QueueChapterPopups() {
  constexpr int kOpenedButNotShown = 1;
  for (int chapter = 1;; ++chapter) {
    const LevelInfo* last = LevelInfoTableExtension::ChapterFinalLevelInfo(chapter);
    if (!last || !GameDataTool::GetLevelState(last->ID)) return;
    if (GameDataTool::GetSmashState(chapter) != kOpenedButNotShown) continue;
    // A chapter without a record in this table gets no popup of its own, but the walk goes on to
    // the next.
    if (CfgManager::GetTable<ModeMapUnlockTable>().GetRecord(chapter))
      UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::UnlockNewChapterView,
                                        UnlockNewChapterParams{chapter}, true);
    // The mode popup comes with chapter 1 and doesn't depend on the record above. It is queued
    // after that chapter's popup.
    if (chapter == 1) UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::UnlockNewModeView);
  }
}

// T is deduced from the list alone, because type_identity_t keeps the entry out of deduction. That
// is what lets a caller pass a braced pair such as {type, mode}.
template <class T>
void AddOnce(std::vector<T>& list, std::type_identity_t<T> entry) {
  if (std::ranges::count(list, entry) == 0) list.push_back(entry);
}

// Collects what was earned but not yet shown and marks it as viewed in the same step, before any
// panel opens. Two levels that yield the same medal type and mode, or the same cup index, add one
// entry, yet both are marked.
void TakeNewHonours(int level, NewMedalParams& honours) {
  constexpr int kEarnedButNotShown = 1;
  for (const LevelMode mode : {LevelMode::Easy, LevelMode::Normal, LevelMode::Hard}) {
    if (GameDataTool::GetMedalStatus(level, mode) != kEarnedButNotShown) continue;
    AddOnce(honours.Medals, {GameDataTool::GetMedalType(level, mode), mode});
    GameDataTool::SetMedalViewed(level, mode);
  }
  for (const bool isSmash : {false, true}) {
    if (GameDataTool::IsViewCupGet(level, isSmash)) continue;
    AddOnce(honours.Cups, GameDataTool::GetCupIndex(level, isSmash));
    GameDataTool::ViewedCupGet(level, isSmash);
  }
}
}  // namespace

void LevelManager::DisplayUnlockNewMapAndModeUI() {
  QueueChapterPopups();
  NewMedalParams honours;
  // Both ends of a range belong to it: (1, 3) visits 1, 2 and 3.
  for (const Int2 range : GetLevelIDRange())
    for (int level = range.x; level <= range.y; ++level) TakeNewHonours(level, honours);
  if (!honours.Medals.empty() || !honours.Cups.empty())
    UIManager::EnqueueDataPopupWindow(UIManager::kGlobeQueue, UIViewName::NewMedalPanel, honours);
}

// An unknown level, or a mode for which TotalRound has no entry, gives an empty set.
std::set<int> LevelManager::GetEnemyList(int levelID, LevelMode mode) {
  std::set<int> enemies;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const size_t modeIndex = static_cast<size_t>(mode);
  if (!level || modeIndex >= level->TotalRound.size()) return enemies;
  for (int round = 1; round <= level->TotalRound[modeIndex]; ++round) {
    if (IsRandom(*level)) {
      const auto* wave =
          CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, round, mode);
      // A missing wave ends the search, and what the rounds before it brought is still returned.
      if (!wave) break;
      enemies.insert(wave->EnemyType.begin(), wave->EnemyType.end());
    } else {
      const auto* wave = CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, round, mode);
      if (!wave) break;
      // The x of a group is the enemy's id, which is all that is taken from it here.
      for (const auto& queue : wave->EnemyNum)
        for (const Int2 group : queue) enemies.insert(group.x);
    }
  }
  return enemies;
}

// An unknown level gives -1 too, just like one without a boss.
int LevelManager::GetLevelBossID(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const BossCommonConfig* boss = level ? LevelLogic::BossOf(*level, mode) : nullptr;
  return boss ? boss->BossID : -1;
}

// Round 1 stands for the whole mode: the level counts as playable when the table of its kind has a
// wave for that round.
bool LevelManager::HasGeneratorInfo(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  if (!level || !LevelInfoTableExtension::GetPassSetting(*level)) return false;
  return IsRandom(*level)
             ? CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, 1, mode) != nullptr
             : CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, 1, mode) != nullptr;
}

std::vector<Int2> LevelManager::GetLevelIDRange() { return SeasonInfo::CurrentLevels(); }
int LevelManager::GetMainLevelCount() {
  return static_cast<int>(LevelInfoTableExtension::GetMasterLevels().size());
}
int LevelManager::GetMainLevelTrueIdByIndex(int index) {
  return LevelInfoTableExtension::GetMasterLevel(index);
}

// Positions count from 1: with the ids 4, 7, 9, level 7 gives 2. An id that isn't among them gives
// -1.
int LevelManager::LevelIDToMasterIndex(int levelID) {
  const std::vector<int> ids = LevelInfoTableExtension::GetMasterLevels();
  const auto found = std::ranges::find(ids, levelID);
  return found == ids.end() ? -1 : static_cast<int>(found - ids.begin()) + 1;
}

}  // namespace game
