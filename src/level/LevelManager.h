// Brings levels up and down, holds the game while it is paused, and knows about all levels.
//
//   LevelManager::Instance().Logic->IncreaseCoin(5);
//   m_pause = LevelManager::Instance().HoldStill("RogueCard");
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "core/Hold.h"
#include "core/TMonoSingleton.h"
#include "savedata/RunningLevel.h"

namespace game {

class LevelLogic;
struct LevelExtraData;
struct LevelPropertyData;
struct PlacedTrapData;
namespace UIEvent {
struct OperatingTrap;
}

class LevelManager : public TMonoSingleton<LevelManager>, public RunningLevel {
 public:
  static constexpr int PropLimit = 3;

  std::unique_ptr<LevelLogic> Logic;  // none outside levels
  int TrapOperatorMask = -1;          // what lessons let the player do with traps

  LevelManager();
  ~LevelManager() override;
  void Init();

  // --- Which level. -1 while there is none. ---

  int CurrentChapter() const { return Chapter; }
  int CurrentLevel() const { return NumberInChapter; }
  int CurrentLevelIndex() const { return StageID; }  // an id, in spite of its name
  int RealLevelIndex() const;                        // the scene's index: LevelID less 1
  bool IsTutorial() const;
  bool IsDare() const;

  // --- Entering and leaving ---

  // The scene's step calls these. OnEnter begins the story level of the scene, the others what they are
  // given.
  void OnEnter();
  void SetTutorialLogic(std::unique_ptr<LevelLogic> lesson);
  void SetDareLogic(std::unique_ptr<LevelLogic> challenge);
  void OnExit();
  // The trap test of the editor.
  void SetVirtualLogic();
  void ResetVirtualLogic();
  void RevertTutorialLogic() { ResetVirtualLogic(); }
  // Logic plays another stage.
  void OnStageChanged();
  // isContinueSubLevel: only the stage being played begins again.
  void Restart(bool isContinueSubLevel);
  void EnterNextLevel();
  bool IsSceneChanging() const { return m_isSceneChanging; }

  // --- Pausing. Time stands while anybody holds the level; flagName tells who. ---

  [[nodiscard]] Hold HoldStill(const std::string& flagName) { return m_pauseFlag.Take(flagName); }
  // In separate steps. Flags are not counted.
  void Pause(const std::string& flagName) { m_pauseFlag.Keep(flagName); }
  void Resume(const std::string& flagName = "Default") { m_pauseFlag.Drop(flagName); }
  bool IsWorkingPauseFlag(const std::string& flagName) const { return m_pauseFlag.IsHeldFor(flagName); }
  void OpenEscPanel();
  // The display around the level is out of sight while anybody hides it. A trap in hand goes back.
  [[nodiscard]] Hold HideHud();
  void HideHudForGood();  // no way leads back to play
  bool IsHudHidden() const { return m_hud.IsHeld(); }
  // Opens the menu of the traps below a tap that ends in this frame.
  static void OperateTappedTraps();

  // --- Props: those chosen for the next level, and how often each was used in this one. ---

  void AddSelectedProp(int id) { m_selectedPropIDs.insert(id); }
  void RemoveSelectedProp(int id) { m_selectedPropIDs.erase(id); }
  void RemoveAllSelectedProp() { m_selectedPropIDs.clear(); }
  int GetInGamePropLimit() const { return PropLimit; }
  int GetUsedPropCount(int id) const;
  void AddUsedPropCount(int id) { ++InGamePropCount[id]; }
  void ResetUsedPropCount() { InGamePropCount.clear(); }

  // --- An interrupted level ---

  // Writes what it was given the time before, so that the player takes up one round earlier.
  void SaveLevelProgress(const LevelPropertyData& property, const PlacedTrapData& placed,
                         const LevelExtraData& extra);
  // What was paid for doesn't go back a round either: a card's level, coins that are given at once.
  void KeepCardLevel(int cardID, int level);
  void GiveCoinsForGood(int count);
  void ClearLevelBreakTempMsg();
  static const LevelPropertyData& GetLevelPropertyData();
  static const PlacedTrapData& GetPlacedTrapData();
  static const LevelExtraData& GetLevelExtraDataData();
  static void ClearBreakLevelProgress();

  // --- All levels ---

  // The ids of all enemies that can come in it.
  static std::set<int> GetEnemyList(int levelID, LevelMode mode);
  // -1 without a boss.
  static int GetLevelBossID(int levelID, LevelMode mode);
  // Whether the level can be played in that mode.
  static bool HasGeneratorInfo(int levelID, LevelMode mode);
  static std::vector<Int2> GetLevelIDRange();
  // See LevelInfoTableExtension.
  static int GetMainLevelCount();
  static int GetMainLevelTrueIdByIndex(int index);
  static int LevelIDToMasterIndex(int levelID);
  // Puts what the player has earned into the popups of the level selection.
  static void DisplayUnlockNewMapAndModeUI();

  void OnFrame() override;
  void OnFixedStep() override;
  void OnApplicationPause(bool) override { PauseOnWindowChange(); }
  void OnApplicationFocus(bool) override { PauseOnWindowChange(); }

 private:
  struct Snapshot;

  void Begin(std::unique_ptr<LevelLogic> logic, bool isGoBreak);
  void InitLevel(bool isRestart, bool isContinueSubLevel, bool isGoBreak);
  void DestroyLevel();
  // In what is saved, and in what will be at the next round.
  void ChangeProgress(const std::function<void(Snapshot& saved)>& change);
  void OnHeld(bool isHeld);
  void OnHudHeld(bool isHeld);
  void ForgetHolds();
  void OnResumeRequest() { Resume(); }
  void OnOperatingTrap(const UIEvent::OperatingTrap& event);
  void PauseOnSpace();
  void PauseOnWindowChange();

  std::optional<LevelMode> m_modeOfGlobe;  // while a challenge has its own
  Holds m_pauseFlag{{this, &LevelManager::OnHeld}}, m_hud{{this, &LevelManager::OnHudHeld}};
  float timeScaleBackup = 1;
  bool isCreatingTrap = false;
  bool m_isSpaceTaken = false;  // it was pressed for something else
  bool m_isSceneChanging = false;
  bool m_isContinueNextLevelFlag = false;
  std::set<int> m_selectedPropIDs;
  std::map<int, int> InGamePropCount;
  std::unique_ptr<Snapshot> m_lastRound;
};

}  // namespace game
