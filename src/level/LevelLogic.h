// One run of a level: its coins, candy and rounds, and the routine that leads through them. LevelManager
// makes it; lessons, the challenge and the editor's trap test extend it. Whoever only reads a value asks
// GlobalInfos.
//
// The sources are cut by topic: LevelLogicRoutine.cpp, LevelLogicRounds.cpp and so on.
#pragma once

#include <any>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <tuple>
#include <vector>

#include "core/EventManager_.h"
#include "core/Hold.h"
#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TweenSequence.h"
#include "level/SettlementResult.h"
#include "level/TryUseTrapPackLevelInfo.h"

namespace game {

enum class AudioType;
class BornPointController;
class EnemyController;
class EnemyGenerateContainer;
class Timer;
struct BossCommonConfig;
struct EnemyGeneratorInfo;
struct LevelExtraData;
struct LevelInfo;
struct LevelPassSetting;
struct LevelPropertyData;
struct PlacedTrapData;

// What a stage began with, for when it is begun again.
struct LevelDataBackup {
  int NextLevelID = 0;  // the stage that it is meant for
  int Score = 0;
  int Coin = 0;
  int ComboCount = 0;
  std::map<int, int> EnemyKillCount;
};

class LevelLogic {
 public:
  using Buffs = std::map<std::string, float>;  // percents, by the name of an enemy's value

  LevelLogic();
  // Throws when the tables don't have the level.
  explicit LevelLogic(int levelID);
  virtual ~LevelLogic();

  int Score = 0;
  int CurrentHealth = 0;  // candies, once a win is counted
  int TotalComboCount = 0;
  std::map<int, int> EnemyKillCount;  // by the enemies' type
  int CurrentRound = 0;               // 0 before the first; it counts from its announcement
  int EnemyTotalCount = 0;            // alive
  std::map<int, int> EnemyCount;      // alive, by id
  Buffs EnemyBuffs;
  bool IsGaming = false;  // the rounds are running
  bool IsStart = false;   // the preparation is over
  bool IsOver = false;    // won or lost
  bool IsCheat = false;   // the score isn't for the leaderboards
  bool IsReplay = false;
  TryUseTrapPackLevelInfo m_tryUseInfo;

  int OriginLevel() const;     // the id of the level that was entered
  int CurrentLevelID() const;  // that of the stage being played
  bool IsInChildLevel() const { return CurrentLevelID() != OriginLevel(); }
  virtual int TotalRound() const;
  virtual int FullHealth() const;
  virtual std::vector<TrapPlaceInfo> PresetTraps() const;  // that a prop places
  // By the ranges of the levels' ids.
  bool IsTutorial() const { return OriginLevel() > 20000 && !IsDare(); }
  bool IsDare() const { return OriginLevel() > 30000; }
  int GetJumpCoinRewardCount() const;  // for calling the next wave now
  int BegunRounds() const { return CurrentRound - (m_isWaveToCome ? 1 : 0); }
  bool IsIntroducingEnemy() const { return InEnemyShow; }  // or about to
  bool HasEnemyShowJustBegun() const;
  // The last show runs, and the result is still to come.
  bool IsWon() const;
  // None when the stage has none in that mode.
  static const BossCommonConfig* BossOf(const LevelInfo& stage, LevelMode mode);

  // --- Start and end, for LevelManager ---

  // isContinuePlay: the player comes straight from the level before. isGoBreak: takes up the saved level.
  virtual void Init(const std::set<int>& outGamePropIDs, bool isContinuePlay, bool isGoBreak);
  virtual void Clear();
  // Between Clear and Init, when the level is begun again.
  void OnReplay(bool isContinueSubLevel);
  void OnPause();
  void OnResume();
  void OnFixedUpdate() { CheckEnemyCountLimit(); }
  // Leaves for the level selection.
  virtual void BackScene();

  // --- Counters ---

  int Coins() const { return m_coin; }
  void SetCoins(int coins);
  void IncreaseCoin(int count) { SetCoins(SumUpToLargest(m_coin, count)); }
  // False, and nothing is taken, when there are too few.
  bool DecreaseCoin(int count);
  void IncreaseComboCount(int count);
  void IncreaseScore(int score);
  virtual void IncreaseEnemyKillCount(int type, int count);
  void IncreaseHealth(int count) { CurrentHealth = SumUpToLargest(CurrentHealth, count); }
  // The factor for a value of new enemies: "Health", "MoveSpeed", ...
  float GetBuff(const std::string& name) const;
  void AddBuffs(const Buffs& buffs);

  // --- What the player decides ---

  void SetSelectedTraps(const std::vector<int>& trapIDs) { selectedTrapIDs = trapIDs; }
  void SetTrailTraps(const std::vector<int>& trapIDs) { m_tryUseInfo.trailTraps = trapIDs; }
  void StartLevel() { IsStart = true; }
  void gotoNextRound();
  void Revive();
  static void CancelRevive();
  void OnLevelPassContinue();

  // --- The end ---

  // The stage is won.
  void LevelEnd(bool isBossDead);
  void OnGameFailed();
  CoinSettleInfo CalculateCoinRaward(int level, LevelMode mode, int bestCandy, int currentCandy,
                                     int newScore) const;
  static DepositeSettleInfo CalculateDepositeRaward(const CoinSettleInfo& coinInfo);

  // --- The answers to GlobalInfos ---

  std::any GetValue(int type);
  int GetValue_int(int type);
  float GetValue_float(int type);
  bool GetValue_bool(int type);

 protected:
  using RoundInfo = EnemyGeneratorInfo;
  using Callback = Delegate<void()>;

  // --- LevelLogic.cpp ---

  void SetStage(const LevelInfo& stage);
  void RegistLogicCommonEvents();
  void RemoveCommonEvents();
  void InitLogicCommonComps();
  void ClearCommonComps();
  void InitLogicCommonParams();
  void ClearCommonParams();
  void InitPathfinding();
  // For a level that can't be played.
  Routine LeaveAsSoonAsShown();
  void initCoin();
  virtual void initCamera();
  void RestoreCamera();
  void enableHelper();
  void DestroyHelper();
  static LevelMode Mode();
  void setTrapPlaceEnable(bool enable);
  void setTrapControlEnable(bool enable);
  void roundPrepareCompleted() { m_roundPrepareWaitFlag = false; }
  void useHelpMode() { m_isEnableHelpMode = true; }
  void BackToGetTrailTraps() { m_tryUseInfo.tryMoreFlag = true; }
  // For views, timelines and timers, which may call back late: does nothing once the level has been cleared.
  Callback InThisRun(Callback callback) const;

  // --- LevelLogicRoutine.cpp ---

  // isRoundContinue: without the opening and the choice of traps. isBreakRecorver: begins with the pause
  // menu.
  virtual Routine Tick(bool isRoundContinue, bool isBreakRecorver);
  // In place of the one that runs.
  void RunRoutine(Routine routine);
  // Opens a view and waits until it has closed.
  static Routine ShowView(std::string viewName, std::any parameters);
  static void PlayOpeningMusic(AudioType music);
  Routine ApplyProps();
  void PreselectTraps();
  void SpendProps();
  void AllowTrapsIn(LevelStage stage);
  // Makes it the current round.
  void AnnounceWave(const RoundInfo& round, bool isFirstWave);
  // From now on he may call the wave.
  void LetPlayerCall();
  // Ends early when the player calls the wave, and with a sound when not.
  Routine WaitForWave(float duration);
  static void PlayWaveStartSound();
  // The wait is over. Remembers the buffs before it, for when the round is repeated.
  void ReleaseWave(const Buffs& buffs);

  // --- LevelLogicRounds.cpp ---

  virtual void InitEnemyGenerate();
  // Those of a level without written ones. The same seed gives the same.
  void DrawRounds(int seed);
  // The round after the current one; none after the last.
  const RoundInfo* refreshGeneratorInfo() const;
  void updateTempEnemyList(const RoundInfo& round);
  // Takes the next enemy off the queue of each born tile. False when all queues are empty after that.
  bool SpawnPass(const RoundInfo& round, const Delegate<void(int enemyID, Int2 born, Int2 target)>& spawn);
  // One of the round's sets of buffs, by chance.
  Buffs GetBuffs(const RoundInfo& round);
  virtual std::optional<AudioType> getBGM(int round) const;
  virtual void PreviewAllBornPoint();
  void PreviewBornPoint(const RoundInfo* round);
  // The ways of its thieves, in place of those that lie there.
  void ShowGenerateTips(int round);
  void HideGenerateTips();
  void ClearBornPoint();
  virtual void ChangeEnemyCount(const LevelLogicEvent::AddEnemy& event);
  virtual void ChangeEnemyCount(int id, int value);
  void DescreaseEnenmy(EnemyController* enemy, EnemyDeathStyle style);
  void DescreaseHealth(int damage);
  // Nobody counted is left but a boss, who lives for several rounds.
  bool IsRoundCleared() const;
  void CheckEnemyCountLimit();
  virtual void InitEnemy(const LevelLogicEvent::InitEnemy& event);
  virtual void InitEnemy(int enemyID, EnemyController* enemy);
  void RoundClear();
  void RoundInit();
  // With the round before the one that was lost.
  void PlayOnFromRoundBefore();
  int RoundBefore() const { return std::max(0, CurrentRound - 2); }

  // --- LevelLogicFailure.cpp ---

  // goBack is called while the screen is covered; the coins come when it is in sight again.
  void ReviveBehindMask(int coins, Callback goBack);

  // --- LevelLogicStages.cpp ---

  void switchSubLevel(int switchFromLevel, int switchToLevel, bool isTimelineCross);
  void NextStageClear();
  void PreStageInit();
  void NextStageInit();
  void SaveCurrentLevelProgress();
  void SaveLevelProgress(const LevelPropertyData& property);

  // --- LevelLogicEnd.cpp ---

  virtual void GameOverShow(bool isBossDead);
  virtual void OnGameOver(bool isWin);
  // The first steps of a game over, in their order.
  void StopPlay();
  void CountResult(bool isWin);
  void ReportEnd(bool isWin);

  int KillsOf(int enemyType) const;
  void TryDropGoldPackage(int round, int& lastDropRound) const;

  // --- LevelLogicAttributes.cpp ---

  void StartAnswering();
  // Whichever logic has answered so far.
  static void StopAnswering();
  const BossCommonConfig* getBossConfig() const;
  float getGenerateProgress() const;
  virtual float getGenerateProgressBigRound() const;

  const LevelInfo* masterLevelInfo = nullptr;
  const LevelInfo* currLevelInfo = nullptr;
  const LevelPassSetting* passSetting = nullptr;
  float firstWaveWaitTime = 0;

  int m_coin = 0;
  int m_reviveTimes = 0;
  int m_singleGameReplayTimes = 0;  // since the last win

  bool isPlayedPreview = false;
  bool m_isWaveToCome = false;            // the current round's
  bool isWaitInterval = false;            // before a wave: the player can call it
  bool jumpGenerateIntervalFlag = false;  // and has done so
  bool isGeneratedEnemy = false;
  bool m_isPlayedBossTimeline = false;
  bool m_isBossFalling = false;
  bool m_isFinishEnemyGenerate = false;
  bool InEnemyShow = false;
  int m_enemyShowDelays = 0;
  float m_enemyShowBegin = -1;
  Hold m_enemyShowHud;
  bool m_isEnableHelpMode = false;
  bool m_isShownHelper = false;
  bool m_trapPlaceEnable = true;
  bool m_trapControlEnable = true;
  bool m_roundPrepareWaitFlag = true;
  bool m_isStartCountdown = false;
  bool m_isInterruptDragonSkill = false;
  bool m_isGenerateDragon = false;  // its tamer has come
  bool m_isCostEnergy = false;
  bool m_isSelectedProp = false;
  bool m_isSkipSelectingTraps = false;
  bool m_IsFirstPass = false;
  bool m_isTranslated = false;

  float startGameTime = 0;          // unscaled
  float waitGenerateEnemyTime = 0;  // when the wait for the wave, or for its next enemies, began
  float m_waveTime = 0;             // when the wave comes, unless it is called
  float m_enemyCountLimitCountdown = 0;

  std::shared_ptr<EnemyGenerateContainer> enemyGenerateContainer;
  std::vector<std::vector<Int2>> tempEnemies;         // for each born tile, (enemy, count) still to come
  OrderedMap<Int2, Ref<BornPointController>> memory;  // the markers of the born tiles
  std::map<int, Buffs> m_buffsBefore;                 // as they were when the round's wave came
  std::map<int, int> m_drawnBuffs;                    // by round, which of its sets
  int m_roundsSeed = 0;                               // when the rounds are drawn
  std::vector<bool> cardRoundFlag;                    // the round has had its card box
  std::deque<std::pair<int, Ref<EnemyController>>> NewEnemyQue;
  std::vector<int> selectedTrapIDs;
  std::set<int> outGameProp;
  std::vector<Int2> rewardList;  // (item, count)
  SettlementResult settlementResult;
  LevelDataBackup m_lastStageDataBackup;
  std::map<int, Ref<Transform>> originCameraPosRecord;  // by stage
  std::tuple<bool, Vec3, Quat> m_lastKillTransform;     // true: nobody was left after that enemy
  Ref<SceneObject> m_helper;
  RoutineHandle logicCoroutine;

 private:
  struct Run;

  // The sandbox begins with the largest int.
  static int SumUpToLargest(int a, int b) {
    return static_cast<int>(std::min<int64_t>(int64_t{a} + b, std::numeric_limits<int>::max()));
  }

  // Listens to an event that belongs to the level: Clear drops all its listeners, whoever has added them.
  template <class TEvent>
  void Own(EventHandler<TEvent> handler) {
    EventManager_::Instance().AddEventListener<TEvent>(std::move(handler));
    m_ownEvents.push_back([] { EventManager_::Instance().RemoveEvent<TEvent>(); });
  }
  // The rounds and the map. False, and the player is sent back, when it lacks either.
  bool BuildStage();
  void InitStageParams();
  void addHoldTrap(int trapID);
  static void ShowTimelineAt(Director& director, double time);

  Routine BringBoss(Run& run);
  Routine PlayOpening();
  Routine ChooseProps();
  Routine ChooseTraps();
  void SelectLentTraps();
  void RemoveTrailTrapsWhenOver();
  // Those that the player has.
  std::vector<int> HeldTrapsOfLevel() const;
  Routine Prepare(bool isBreakRecorver);
  void BeginPlay(const Run& run);
  void GiveRestartCardBox() const;
  Routine ConfirmResume();
  Routine PlayRound(Run& run);
  Routine PrepareRound();
  Routine ReplaceTraps();
  void BeginWave(Run& run, const Buffs& buffs);
  Routine SpawnWave(const RoundInfo& round);
  bool IsReplaceRoundNext() const;

  LevelLogicEvent::GetCurrentGenerateEnemy::Result getCurrentGenerateEnemy(
      const LevelLogicEvent::GetCurrentGenerateEnemy& query) const;
  LevelLogicEvent::GetCurrentRoundGenerateEnemy::Result getCurrentRoundAllGenerateEnemy() const;
  const RoundInfo* GetRound(int round) const;
  void GiveCardBox(Vec3 pos);
  void SolveEnemyQueue(bool init);
  void ShowNewEnemy(int enemyID, EnemyController* enemy);
  void EndNewEnemyShow();

  void applyBackupData();
  void ResumeBreakLevel();
  void BreakLevelInit(const LevelPropertyData& property, const PlacedTrapData& placed,
                      const LevelExtraData& extra);
  void RecallBuffs(const LevelExtraData& saved);

  void Win(int lastCandy);
  void GrantRewards(bool isFirstPass);
  int GrantFirstPassRewards();
  void StoreScore();
  void AchievementSolve() const;
  void CheckAchievement() const;
  void StopFailTimeline();
  void onBossDead(EnemyController& boss, const BossCommonConfig& config);
  Routine bossDeadLogic(Vec3 position, Quat rotation, const BossCommonConfig* config);

  std::optional<int> FindInt(int type) const;
  std::optional<bool> FindBool(int type) const;
  float WaveProgress(bool isOfTheWait) const;

  std::shared_ptr<bool> m_life = std::make_shared<bool>();  // renewed by Clear, see InThisRun
  std::vector<void (*)()> m_ownEvents;                      // each drops one
  Subscriptions m_sharedEvents;
  int m_endedWaits = 0;  // tells announcements that close after their wave has begun
  Ref<Director> m_firstSwitchLevelTimeline, m_switchLevelTimeline, m_failTimeline;
  TweenSequence m_killSequence;
  SoundPause m_effectsPause, m_endPause;
  Hold m_settling;  // on the pointer, while the traps are sold
  std::shared_ptr<Timer> m_enemyShowTimer;
};

}  // namespace game
