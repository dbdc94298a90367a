#include "level/LevelManager.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "config/WaveTables.h"
#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "level/LevelTrialView.h"
#include "savedata/GameDataTool.h"
#include "startup/scenes/SceneManager.h"
#include "ui/UIManager.h"

namespace game {

namespace {
std::vector<int> MainLevels() {
  std::vector<int> ids;
  for (const LevelInfo& level : CfgManager::GetTable<LevelInfoTable>())
    if (level.IsMaster) ids.push_back(level.ID);
  return ids;
}

constexpr int kFirstLesson = 20001;
constexpr int kChallenge = 30001;

bool IsRandom(const LevelInfo& level) {
  const LevelPassSetting* setting = LevelInfoTableExtension::GetPassSetting(level);
  return setting && setting->IsRandomEnemyGenerate;
}
}  // namespace

// Until there is more to a level than its name, the player says how it ends.
void LevelManager::Begin(int levelID) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  m_levelID = levelID;
  IsInGame = true;
  UIManager::OpenView("LevelTrialView",
                      LevelTrialView::Params{.NameKey = level && !level->Title.empty() ? level->Title[0] : "",
                                             .OnEnd = {this, &LevelManager::End}});
}

void LevelManager::End(bool isWin) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(m_levelID);
  if (level && m_levelID < kFirstLesson) {
    const int candies = isWin && level->CandyFactor > 0 ? level->MaxHealth / level->CandyFactor : 0;
    if (isWin) {
      GameDataTool::SetLevelScore(m_levelID, CurrentLevelMode, level->A, candies, false);
      GameDataTool::UnlockNextLevel(m_levelID);
    }
    GameDataTool::AddLevelPlayedTimes(m_levelID, CurrentLevelMode, isWin);
    GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, m_levelID - 1);
  } else if (isWin) {
    GameDataTool::SetFirstEnterGame();
  }
  SceneManager::Instance().TryEnterLevelSelectingSecen();
}

void LevelManager::OnEnter() { Begin(SceneManager::Instance().SceneIndex() + 1); }
void LevelManager::SetTutorialLogic(int levelID) { Begin(levelID); }
void LevelManager::SetDareLogic() { Begin(kChallenge); }

void LevelManager::OnExit() {
  UIManager::CloseView("LevelTrialView");
  m_levelID = -1;
  IsInGame = false;
}

std::set<int> LevelManager::GetEnemyList(int levelID, LevelMode mode) {
  std::set<int> enemies;
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  const size_t modeIndex = static_cast<size_t>(mode);
  if (!level || modeIndex >= level->TotalRound.size()) return enemies;
  for (int round = 1; round <= level->TotalRound[modeIndex]; ++round) {
    if (IsRandom(*level)) {
      const auto* wave =
          CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, round, mode);
      if (!wave) break;
      enemies.insert(wave->EnemyType.begin(), wave->EnemyType.end());
    } else {
      const auto* wave = CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, round, mode);
      if (!wave) break;
      for (const auto& queue : wave->EnemyNum)
        for (const Int2 group : queue) enemies.insert(group.x);
    }
  }
  return enemies;
}

bool LevelManager::HasGeneratorInfo(int levelID, LevelMode mode) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  if (!level || !LevelInfoTableExtension::GetPassSetting(*level)) return false;
  return IsRandom(*level)
             ? CfgManager::GetTable<EnemyGeneratorInfoRandomTable>().GetRecord(levelID, 1, mode) != nullptr
             : CfgManager::GetTable<EnemyGeneratorInfoTable>().GetRecord(levelID, 1, mode) != nullptr;
}

std::vector<Int2> LevelManager::GetLevelIDRange() {
  const SeasonInfo* season =
      CfgManager::GetTable<SeasonInfoTable>().GetRecord(GlobalSetting::Get().CurrentSeason);
  return season ? season->LevelID : std::vector<Int2>();
}

int LevelManager::GetMainLevelCount() { return static_cast<int>(MainLevels().size()); }

int LevelManager::GetMainLevelTrueIdByIndex(int index) {
  const std::vector<int> ids = MainLevels();
  return index > 0 && index <= static_cast<int>(ids.size()) ? ids[static_cast<size_t>(index) - 1] : -1;
}

}  // namespace game
