// The level that runs, and what is known of all levels.
#pragma once

#include <memory>
#include <set>
#include <vector>

#include "core/GameTypes.h"
#include "core/TMonoSingleton.h"

namespace game {

class LevelManager : public TMonoSingleton<LevelManager> {
 public:
  LevelMode CurrentLevelMode = LevelMode::Easy;
  bool IsInGame = false;        // from a level's beginning until it is cleared away
  int PathFindingSeedBase = 0;  // drawn anew for each run of a level

  void Init() {}

  // The scene's step calls these. OnEnter begins the story level of the scene, SetTutorialLogic a lesson, by
  // its id, and SetDareLogic the challenge.
  void OnEnter();
  void SetTutorialLogic(int levelID);
  void SetDareLogic();
  void OnExit();
  // -1 while none runs.
  int CurrentLevelID() const { return m_levelID; }

  // The ids of all enemies that can come in it.
  static std::set<int> GetEnemyList(int levelID, LevelMode mode);
  // Whether the level can be played in that mode.
  static bool HasGeneratorInfo(int levelID, LevelMode mode);
  // Puts what the player has earned into the popups of the level selection.
  void DisplayUnlockNewMapAndModeUI() {}

  // First and last level ids of the current season.
  static std::vector<Int2> GetLevelIDRange();
  // The levels that can be selected, in the table's order; the index counts from 1, -1 when there is none.
  static int GetMainLevelCount();
  static int GetMainLevelTrueIdByIndex(int index);

 private:
  void Begin(int levelID);
  void End(bool isWin);

  int m_levelID = -1;
};

}  // namespace game
