/*
 * Runs a level as a mere question to the player: the entry calls open LevelTrialView, and its
 * answer comes back through End. BeginTrial notes the level's id in m_levelID, End reads it to
 * decide what to save and then asks for the level selection, and OnExit closes the view and clears
 * the id.
 */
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
// Ids from here on are kept out of the scores, play counts and last played level that End writes.
constexpr int kFirstLesson = 20001;
constexpr int kChallenge = 30001;
int m_levelID = -1;
}  // namespace
static void End(bool isWin);
// Until there is more to a level than its name, the player says how it ends.
static void BeginTrial(int levelID) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(levelID);
  m_levelID = levelID;
  LevelManager::Instance().IsInGame = true;
  UIManager::OpenView(
      "LevelTrialView",
      LevelTrialView::Params{.NameKey = level && !level->Title.empty() ? level->Title[0] : "", .OnEnd = End});
}

static void End(bool isWin) {
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(m_levelID);
  if (level && m_levelID < kFirstLesson) {
    // A win counts as one with full health: MaxHealth 60 and CandyFactor 10 give 6 candies. A
    // factor of 0 gives none, which avoids dividing by it.
    const int candies = isWin && level->CandyFactor > 0 ? level->MaxHealth / level->CandyFactor : 0;
    if (isWin) {
      GameDataTool::SetLevelScore(m_levelID, LevelManager::Instance().CurrentLevelMode, level->A, candies,
                                  false);
      GameDataTool::UnlockNextLevel(m_levelID);
    }
    GameDataTool::AddLevelPlayedTimes(m_levelID, LevelManager::Instance().CurrentLevelMode, isWin);
    GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, m_levelID - 1);
  } else if (isWin) {
    GameDataTool::SetFirstEnterGame();
  }
  SceneManager::Instance().TryEnterLevelSelectingSecen();
}

// The scene's index counts from 0 and level ids from 1.
void LevelManager::OnEnter() { BeginTrial(SceneManager::Instance().SceneIndex() + 1); }
void LevelManager::SetTutorialLogic(int levelID) { BeginTrial(levelID); }
void LevelManager::SetDareLogic() { BeginTrial(kChallenge); }

void LevelManager::OnExit() {
  UIManager::CloseView("LevelTrialView");
  m_levelID = -1;
  IsInGame = false;
}

void LevelManager::DisplayUnlockNewMapAndModeUI() {}
void LevelManager::OperateTappedTraps() {}
void LevelManager::PauseOnWindowChange() {}
}  // namespace game
