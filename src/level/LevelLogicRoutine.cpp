// The way through a stage, from the boss's arrival to the last thief.
#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/Completion.h"
#include "core/EditInfo.h"
#include "core/EventIds.h"
#include "core/UIViewName.h"
#include "core/events/OperationEvent.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelPreview.h"
#include "level/LevelRules.h"
#include "level/LevelViews.h"
#include "level/cards/CardManager.h"
#include "level/cards/CardRealHolder.h"
#include "levelmap/signs/BornPointController.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"
#include "story/dialogue/VornDialogManager.h"
#include "ui/UIManager.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {
// The enemy id that SpawnWave looks out for: spawning it sets m_isGenerateDragon.
constexpr int kDragonTamer = 33;

TrapSelectingParams TrapChoice(const LevelInfo& stage, std::vector<int> selected,
                               const std::vector<int>& lent) {
  return {.viewedTraps = GameDataTool::GetViewedTrapIDs(),
          .holdTraps = GameDataTool::GetTrapHoldIDs(),
          .trialTraps = lent,
          .trapNum = stage.TrapNum,
          .selectedTraps = std::move(selected)};
}
}  // namespace

// What begins anew whenever the routine does.
struct LevelLogic::Run {
  // Set after a revival: the opening, the choice of traps and the spending of props are left out.
  bool isRoundContinue = false;
  bool isBreakRecorver = false;
  bool isFirstWave = true;
  // The round to be played next. PlayRound empties it and fetches the following one, and null ends
  // the loop in Tick.
  const RoundInfo* round = nullptr;
  int lastDropRound = 0;      // of a coin bag
  Ref<EnemyController> boss;  // until it has made its entrance
};

void LevelLogic::RunRoutine(Routine routine) {
  logicCoroutine.Stop();
  // A new routine runs up to its first wait inside StartRoutine and may call RunRoutine itself. If
  // the handle has changed by then, the inner routine owns it, and overwriting it would leave that
  // one beyond the reach of Stop.
  const RoutineHandle stopped = logicCoroutine;
  const RoutineHandle started = LevelManager::Instance().StartRoutine(std::move(routine));
  // Unless it has handed over to another one before its first wait.
  if (logicCoroutine == stopped) logicCoroutine = started;
}

Routine LevelLogic::Tick(bool isRoundContinue, bool isBreakRecorver) {
  Run run{.isRoundContinue = isRoundContinue, .isBreakRecorver = isBreakRecorver};
  PlayOpeningMusic(currLevelInfo->SelectTrapBGM);
  // An empty stage shares no bit with any setting, so traps stay locked until Prepare allows them.
  AllowTrapsIn(LevelStage{});
  co_await BringBoss(run);
  if (!isRoundContinue) co_await PlayOpening();
  EventManager_::Instance().DispatchEvent<OperationEvent::LoadLevel>();
  while (LevelManager::Instance().IsPause) co_await NextFrame();

  PreviewAllBornPoint();
  ShowGenerateTips(CurrentRound + 1);
  run.round = refreshGeneratorInfo();
  PreviewBornPoint(run.round);
  // The first wave's queues are filled here, since AnnounceWave does so only for later waves.
  if (run.round) updateTempEnemyList(*run.round);
  m_isSkipSelectingTraps = false;
  if (!isRoundContinue) co_await ChooseTraps();
  co_await Prepare(isBreakRecorver);
  BeginPlay(run);

  while (run.round && CurrentRound < TotalRound()) co_await PlayRound(run);
  // From here on no wave follows, and the stage ends when the count reaches 0. If a boss falls
  // first, onBossDead replaces this routine and ends the level itself.
  m_isFinishEnemyGenerate = true;
  while (EnemyTotalCount > 0) co_await NextFrame();
  LevelEnd(false);
}

Routine LevelLogic::ShowView(std::string viewName, std::any parameters) {
  const Completion closed;
  // Waits only if a view has really opened, for without one nothing would ever finish the
  // Completion.
  if (UIManager::OpenView(viewName, std::move(parameters), {.closed = closed.Callback()}).Get())
    co_await closed.Wait();
}

void LevelLogic::AllowTrapsIn(LevelStage stage) {
  // PlaceTrapStage is a set of bits: a value of 5 allows stages 1 and 4 but not 2.
  const bool isAllowed = static_cast<int>(passSetting->PlaceTrapStage) & static_cast<int>(stage);
  setTrapPlaceEnable(isAllowed);
  setTrapControlEnable(isAllowed);
}

// Before the rounds

void LevelLogic::PlayOpeningMusic(AudioType music) {
  // BeginPlay stops the music by this name, so the two must agree.
  AudioManager::Instance().PlayAudio(music, {.loop = true, .audioLevel = AudioLevel::bgm, .name = "BGM"});
}

Routine LevelLogic::BringBoss(Run& run) {
  const BossCommonConfig* config = getBossConfig();
  if (!config) co_return;
  // Shared, because the callback can come at a later frame and must write to the same place that
  // the routine reads.
  const auto boss = std::make_shared<Ref<EnemyController>>();
  const auto onReady = [this, boss, config](EnemyController& unit) {
    *boss = &unit;
    // Attached as soon as the boss is ready, so that his death ends the level whichever round is
    // running.
    unit.OnDead.Add([this, config](EnemyController* dead, EnemyDeathStyle) { onBossDead(*dead, *config); });
  };
  // Taken before Generate, to tell a boss still loading from one that failed: with 2 enemies
  // before, a total of 3 means wait and 2 means give up.
  const int others = EnemyTotalCount;
  EnemyGenerator::Instance().Generate(config->BossID, config->BornPoint, config->TargetPoint, onReady,
                                      EnemyShow::kNone);
  // One that fails to load is taken off the count again.
  while (!*boss && EnemyTotalCount > others) co_await NextFrame();
  run.boss = *boss;
  if (!run.boss) {
    Log::Error("The boss of level {0} doesn't come: enemy {1}.", CurrentLevelID(), config->BossID);
    co_return;
  }
  // The entrance is played once and not in child levels. run.boss stays set all the same, as
  // PlayRound still needs it for the DisplayTimeline.
  if (m_isPlayedBossTimeline || IsInChildLevel()) co_return;
  while (UIManager::FindSeen(UIViewName::Loading)) co_await NextFrame();  // or nobody sees how it begins
  co_await run.boss->LevelStartTimeline();
  m_isPlayedBossTimeline = true;
}

Routine LevelLogic::PlayOpening() {
  // The flag goes up before the wait, so a routine that is started anew doesn't show the preview
  // again.
  if (!std::exchange(isPlayedPreview, true)) co_await LevelPreview::Instance().WaitPreview();
  const Completion dialogue;
  VornDialogManager::Instance().LoadAVGView(UIViewName::AVGDialog, false, dialogue.Callback());
  co_await dialogue.Wait();
  if (!m_isSelectedProp && LevelRules::MayBringProps(*currLevelInfo)) co_await ChooseProps();
  co_await ApplyProps();
}

Routine LevelLogic::ChooseProps() {
  // The choice lands in outGameProp while the view is open. ShowView returns after it has closed,
  // so ApplyProps reads the final set.
  const ReSelectPropParams choice{.callback = [this](const std::set<int>& ids) { outGameProp = ids; }};
  co_await ShowView(UIViewName::ReSelectPropPanel, choice);
  m_isSelectedProp = true;
}

Routine LevelLogic::ApplyProps() {
  if (outGameProp.empty()) co_return;
  co_await Seconds(0.8);
  const Completion applied;
  UIManager::OpenView(UIViewName::ApplyPropPanel,
                      ApplyPropParams{{outGameProp.begin(), outGameProp.end()}, applied.Callback()});
  co_await applied.Wait();
}

void LevelLogic::SpendProps() {
  // Props are paid for from BeginPlay, not when they are chosen, and a child level takes nothing.
  if (IsInChildLevel()) return;
  for (const int id : outGameProp)
    GameDataTool::ModifyROIItemCount(id, -1, PropComeFromType::Null, PropCostForType::InGame);
}

// Whoever chooses begins with those of the level's traps that he has. In a retry and in a later stage, his
// own choice still stands.
void LevelLogic::PreselectTraps() {
  // Where there is nothing to choose, the level's traps are taken as they are, even those the
  // player doesn't hold.
  if (!passSetting->SelectTrapEnable) return SetSelectedTraps(currLevelInfo->DefaultSelectedTraps);
  if (selectedTrapIDs.empty()) selectedTrapIDs = HeldTrapsOfLevel();
}

std::vector<int> LevelLogic::HeldTrapsOfLevel() const {
  std::vector<int> traps = currLevelInfo->DefaultSelectedTraps;
  std::erase_if(traps, [](int id) { return !GameDataTool::IsHoldTrap(id); });
  return traps;
}

// What has just been lent comes along, in place of the last ones.
void LevelLogic::SelectLentTraps() {
  const std::vector<int>& lent = m_tryUseInfo.trailTraps;
  if (lent.empty()) return;
  // Removed first, so that a lent trap the player had already chosen doesn't appear twice.
  std::erase_if(selectedTrapIDs, [&](int id) { return std::ranges::count(lent, id) > 0; });
  // With 5 places, a choice of 1, 2, 3, 4, 5 and 9 and 2 on loan, 1, 3, 4, 5 remain for 3 places.
  // Trap 5 goes to replacedTraps, and the result is 1, 3, 4, 9, 2.
  const auto room = std::max<ptrdiff_t>(currLevelInfo->TrapNum - std::ssize(lent), 0);
  const auto last = selectedTrapIDs.begin() + std::min(std::ssize(selectedTrapIDs), room);
  m_tryUseInfo.replacedTraps.assign(last, selectedTrapIDs.end());
  selectedTrapIDs.erase(last, selectedTrapIDs.end());
  selectedTrapIDs.insert(selectedTrapIDs.end(), lent.begin(), lent.end());
}

// In the next try, those whose places they had are back, or else others of the level's traps.
void LevelLogic::RemoveTrailTrapsWhenOver() {
  const std::vector<int>& lent = m_tryUseInfo.trailTraps;
  if (lent.empty()) return;
  // The size before the removal is the limit for refilling. From 1, 3, 4, 9, 2 with 9 and 2 on
  // loan, 1, 3, 4 remain; the replaced 5 returns first, then one held trap of the level that isn't
  // in the list yet.
  const size_t count = selectedTrapIDs.size();
  std::erase_if(selectedTrapIDs, [&](int id) { return std::ranges::count(lent, id) > 0; });
  for (const std::vector<int>& others : {m_tryUseInfo.replacedTraps, HeldTrapsOfLevel()})
    for (const int id : others)
      if (selectedTrapIDs.size() < count && std::ranges::count(selectedTrapIDs, id) == 0)
        selectedTrapIDs.push_back(id);
}

Routine LevelLogic::ChooseTraps() {
  PreselectTraps();
  if (!passSetting->SelectTrapEnable) co_return;
  const LevelModeData* record = GameDataTool::GetLevelState(OriginLevel(), Mode());
  // Replays of this game and the recorded failures in a row are added, so 1 and 2 make 3 tries.
  // Without a record the failures count as 0.
  const int tries = m_singleGameReplayTimes + (record ? record->ConsecutiveFailureCount : 0);
  // Whoever tries again may borrow a pack.
  if (tries > 0 && !IsInChildLevel()) {
    co_await ShowView(
        UIViewName::TrapPackTryUseView,
        TrapPackTryUseParams{.isFirstOpenInLevel = true, .replayTimes = tries, .levelMode = Mode()});
    SelectLentTraps();
  }
  // Built after the loan, so that the view opens with the lent traps already selected.
  const TrapSelectingParams choice = TrapChoice(*currLevelInfo, selectedTrapIDs, m_tryUseInfo.trailTraps);
  const Completion closed;
  UIManager::OpenView(UIViewName::TrapSelectingView, choice, {.closed = closed.Callback()});
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnSelectTrap>();
  co_await closed.Wait();
}

Routine LevelLogic::Prepare(bool isBreakRecorver) {
  UIManager::OpenView(UIViewName::GamingPanel,
                      GamingPanelParams{.trapIDs = selectedTrapIDs,
                                        .trialTraps = m_tryUseInfo.trailTraps,
                                        .isNeglectOfSelectingTrap = m_isSkipSelectingTraps});
  AllowTrapsIn(LevelStage::StartPrepare);
  if (passSetting->StartPrepareStageEnable) {
    UIManager::OpenView(UIViewName::PreparationView, PreparationParams{.isPreview = false});
    EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnPlaceStep>();
  }
  // Whoever resumes a broken-off level confirms it first. After that, the start is awaited only if
  // the level has a preparation stage; otherwise BeginPlay sets IsStart itself.
  if (isBreakRecorver) co_await ConfirmResume();
  while (passSetting->StartPrepareStageEnable && !IsStart) co_await NextFrame();
}

void LevelLogic::BeginPlay(const Run& run) {
  IsStart = true;
  if (!run.isBreakRecorver && m_reviveTimes == 0) GiveRestartCardBox();
  // Energy is taken once, since the flag stays up when the routine starts again after a revival.
  // In terrain edit mode the flag isn't even touched.
  if (!EditInfo::Instance().isTerrainEditMode && !std::exchange(m_isCostEnergy, true))
    GameDataTool::CostEnergy(LevelRules::EnergyCost(Mode()), PropCostForType::InGame);
  if (!run.isRoundContinue) SpendProps();
  AudioManager::Instance().StopAudio("BGM");
  // Introductions of new enemies that ShowNewEnemy has put off can begin from here on.
  IsGaming = true;
}

// For all who try again, and for others with luck.
void LevelLogic::GiveRestartCardBox() const {
  if (!CardManager::Instance().IsUnlock || CardManager::Instance().IsExtraCardBanned) return;
  const std::vector<float>& chance = GlobalSetting::Get().InStartCardBox;
  // A replay gets its box for certain. A first try depends on the draw, which needs both values of
  // the setting and is skipped if they are not there.
  if (m_singleGameReplayTimes > 0 || (chance.size() >= 2 && GameDataTool::GetRandom(chance[0], chance[1])))
    CardRealHolder::Create()->OpenCardSelectView(false, true);
}

Routine LevelLogic::ConfirmResume() {
  OnPause();
  co_await ShowView(UIViewName::PauseMenu, {});
  OnResume();
  if (!LevelManager::Instance().IsSceneChanging())  // the menu also leads out of the level
    UIUtilities::ShowTipText(I18NVM::TextOf("GamingPanel_GoOn", CurrentRound + 1));
}

// A round

Routine LevelLogic::PlayRound(Run& run) {
  // The reference points to the round itself, so it stays valid when run.round is emptied.
  const RoundInfo& round = *run.round;
  // Should anything here fail, the stage goes on with its end, and not with this round for ever.
  run.round = nullptr;
  auto& bus = EventManager_::Instance();
  bus.DispatchEvent(LevelLogicEvent::NextRound{CurrentRound + 1, round.IsSuperRound});
  SaveCurrentLevelProgress();
  if (run.isFirstWave) GameDataTool::SaveAsync(false);  // what the level that goes on after a crash has cost
  TryDropGoldPackage(CurrentRound + 1, run.lastDropRound);
  // Drawn before the waits, but in force only when ReleaseWave adds them.
  const Buffs buffs = GetBuffs(round);
  // The first wave has had its preparation in Prepare and gets no second one.
  const bool isPrepared = run.isFirstWave && passSetting->StartPrepareStageEnable;
  if (passSetting->RoundPrepareStageEnable && !isPrepared) co_await PrepareRound();
  if (passSetting->SelectTrapEnable && CurrentRound != 0 && IsReplaceRoundNext()) co_await ReplaceTraps();
  AllowTrapsIn(LevelStage::InRound);

  const bool isUnprepared = run.isFirstWave && !passSetting->StartPrepareStageEnable;
  // A resumed level without any preparation gets a tenth of the interval on top: 2 seconds for an
  // interval of 20.
  if (isUnprepared && run.isRoundContinue && m_reviveTimes == 0 && !passSetting->RoundPrepareStageEnable)
    co_await Seconds(round.Interval * 0.1f);
  AnnounceWave(round, run.isFirstWave);
  // Who has pressed the start button is ready, after a second chance too.
  const RoundInfo& timed = run.isFirstWave ? *GetRound(1) : round;
  // An interval of 20 means a wait of 18 seconds, unless the player calls the wave earlier.
  co_await WaitForWave(isUnprepared ? firstWaveWaitTime : timed.Interval * 0.9f);
  BeginWave(run, buffs);
  // CurrentRound has already risen, so it is the wave just released. Taking the boss out of run
  // makes this happen once, at DisplayRound or at the first wave after it.
  if (run.boss && CurrentRound >= getBossConfig()->DisplayRound)
    co_await std::exchange(run.boss, nullptr)->DisplayTimeline();
  co_await SpawnWave(round);

  run.round = refreshGeneratorInfo();
  PreviewBornPoint(run.round);
  bus.DispatchEvent(LevelLogicEvent::OnGenerateRoundFinish{CurrentRound});
  // With other conditions the next round starts its wait while enemies are still about. Here the
  // field must be empty first, apart from a boss.
  if (passSetting->NextRoundCondition != NextRoundCondition::ClearAllEnemy) co_return;
  while (!IsRoundCleared()) co_await NextFrame();
}

Routine LevelLogic::PrepareRound() {
  // Raised before the view opens, so that an answer given at once isn't overwritten.
  m_roundPrepareWaitFlag = true;
  AllowTrapsIn(LevelStage::RoundPrepare);
  ShowGenerateTips(CurrentRound + 1);
  UIManager::OpenView(UIViewName::RoundPreparationView);
  while (m_roundPrepareWaitFlag) co_await NextFrame();
}

bool LevelLogic::IsReplaceRoundNext() const {
  const int space = currLevelInfo->ReplaceTrapSpaceRound;
  // With a space of 3, this holds at CurrentRound 2 and 5. PlayRound asks before the number rises
  // and offers the exchange ahead of rounds 3 and 6; BeginWave asks afterwards and so announces it
  // one wave earlier.
  return space != 0 && (CurrentRound + 1) % space == 0;
}

Routine LevelLogic::ReplaceTraps() {
  m_roundPrepareWaitFlag = true;
  // Both holds are locals, so they last until the choice is completed and the routine ends.
  const Hold hud = LevelManager::Instance().HideHud();
  const Hold pause = LevelManager::Instance().HoldStill("ReplaceTrap");
  TrapSelectingParams choice = TrapChoice(*currLevelInfo, selectedTrapIDs, m_tryUseInfo.trailTraps);
  choice.isShowBackBtn = false;
  choice.onCompleted = InThisRun({this, &LevelLogic::roundPrepareCompleted});
  UIManager::OpenView(UIViewName::TrapSelectingView, choice);
  while (m_roundPrepareWaitFlag) co_await NextFrame();
}

void LevelLogic::AnnounceWave(const RoundInfo& round, bool isFirstWave) {
  if (const auto music = getBGM(CurrentRound + 1)) AudioManager::Instance().LoadLevelBGM(*music, true);
  if (isFirstWave) {
    AudioManager::Instance().PlayAudio(AudioType::NewWaveWarning, {.isHighlight = true});
    LetPlayerCall();
  } else {
    updateTempEnemyList(round);
    // The number of the wait is remembered, because the view may close after the wave has already
    // been called or cancelled. Then the callback must do nothing.
    const auto onClosed = [this, wait = m_endedWaits] {
      if (wait != m_endedWaits) return;
      if (CurrentRound < TotalRound() - 1)
        EventManager_::Instance().DispatchEvent<OperationEvent::NextRound>();
      LetPlayerCall();
    };
    UIManager::OpenView(UIViewName::NextRoundTips, NextRoundTipsParams{3, round.IsSuperRound},
                        {.closed = InThisRun(onClosed)});
    ShowGenerateTips(CurrentRound + 1);
  }
  // From here on CurrentRound means the wave to come, while the lines above still had to add 1.
  ++CurrentRound;
  m_isWaveToCome = true;
  for (const auto& [cell, marker] : memory)
    if (marker) marker->Stop();
}

void LevelLogic::LetPlayerCall() {
  // The time is taken only when the wait opens, as gotoNextRound measures from it how long the
  // player has waited.
  if (!std::exchange(isWaitInterval, true)) waitGenerateEnemyTime = Time::Now();
}

Routine LevelLogic::WaitForWave(float duration) {
  m_waveTime = Time::Now() + duration;
  bool isCalled = false;
  for (float timer = 0; timer < duration && !isCalled;) {
    timer += Time::Delta();
    // Reading the flag also lowers it, so one call ends one wait.
    isCalled = std::exchange(jumpGenerateIntervalFlag, false);
    if (!isCalled) co_await NextFrame();
  }
  // A call in the wait's last frame mustn't skip the next wait.
  if (!std::exchange(jumpGenerateIntervalFlag, false) && !isCalled) PlayWaveStartSound();
  // Marks the wait as over, so that a tips view closing late no longer lets the player call.
  ++m_endedWaits;
}

void LevelLogic::PlayWaveStartSound() { AudioManager::Instance().PlayAudio(AudioType::NaturalStartNextWave); }

void LevelLogic::ReleaseWave(const Buffs& buffs) {
  // Must be stored before the new buffs are added, for PlayOnFromRoundBefore returns to this state
  // when the wave is repeated.
  m_buffsBefore[CurrentRound] = EnemyBuffs;
  AddBuffs(buffs);
  isWaitInterval = m_isWaveToCome = false;
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnGoNextWaveRealStart>();
}

void LevelLogic::BeginWave(Run& run, const Buffs& buffs) {
  for (const auto& [cell, marker] : memory)
    if (marker) marker->CloseTip();
  // StartGame is sent for the first wave of each run of the routine, hence also after a revival.
  if (std::exchange(run.isFirstWave, false))
    EventManager_::Instance().DispatchEvent<OperationEvent::StartGame>();
  if (IsReplaceRoundNext()) UIManager::OpenView(UIViewName::ReplaceTrapTips);
  ReleaseWave(buffs);
}

Routine LevelLogic::SpawnWave(const RoundInfo& round) {
  // Called for one enemy at a time by SpawnPass. BornSpeed is the pause in seconds between passes,
  // and none follows the last pass, because that one returns false.
  const auto spawn = [this](int enemyID, Int2 born, Int2 target) {
    EnemyGenerator::Instance().Generate(enemyID, born, target, nullptr, EnemyShow::kBornProp);
    if (enemyID == kDragonTamer) m_isGenerateDragon = true;
  };
  while (SpawnPass(round, spawn)) co_await Seconds(round.BornSpeed);
}

}  // namespace game
