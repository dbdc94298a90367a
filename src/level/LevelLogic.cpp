/*
 * Starts, pauses, replays and clears a run of a level. Init hooks up the events, builds the map,
 * readies the managers, resets the run's values, and then starts the ticking or resumes kept
 * progress. From there on events drive the run, through the handlers that RegistLogicCommonEvents
 * ties to them. Clear takes it down in a strict order: what runs in time first, then the events,
 * then the managers and values. Callbacks wrapped by InThisRun hang on m_life, which Clear
 * replaces, so they can't reach into the next run.
 */
#include "level/LevelLogic.h"

#include "config/GlobalSetting.h"
#include "config/LevelTables.h"
#include "core/EventIds.h"
#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/assets/AssetsManager.h"
#include "core/events/AchievementEvent.h"
#include "core/events/TrapEvent.h"
#include "core/events/TrapLabEvent.h"
#include "core/events/ui/TrapSelecting.h"
#include "enemies/ComboViewManager.h"
#include "enemies/DialogBoxManager.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Camera.h"
#include "engine/timeline/Director.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "level/EnvironmentManager.h"
#include "level/LevelManager.h"
#include "level/LevelPreview.h"
#include "level/cards/CardManager.h"
#include "level/props/CDProp.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "levelmap/paths/PathfindingGraphManager.h"
#include "savedata/AchievementManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/LevelData.h"
#include "story/cameras/CameraController.h"
#include "story/timelines/TimelineManager.h"
#include "traps/TrapManager.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

namespace game {

// The start

void LevelLogic::Init(const std::set<int>& outGamePropIDs, bool isContinuePlay, bool isGoBreak) {
  TimeManager::Instance().ResetTimeScale();
  RegistLogicCommonEvents();
  // A level that can't be built ends here, with its events registered but neither managers readied
  // nor LevelInit sent; BuildStage has already arranged the way back.
  if (!BuildStage()) return;
  InitPathfinding();
  InitLogicCommonComps();
  InitLogicCommonParams();
  initCamera();
  UIManager::ClearStack(UIViewType::CtrlPanel);
  if (!IsInChildLevel()) LevelPreview::Instance().Init(OriginLevel(), Mode());
  // Only after InitLogicCommonParams, which empties the set.
  outGameProp = outGamePropIDs;
  // The backup belongs to one stage alone, the one it names as next. It has to follow the reset of
  // the values, which would wipe out what it brings.
  if (m_lastStageDataBackup.NextLevelID == CurrentLevelID()) applyBackupData();
  m_isSelectedProp = !isContinuePlay;
  initCoin();
  cardRoundFlag.assign(static_cast<size_t>(TotalRound()), false);
  CardManager::Instance().CanUpgradeCard = true;
  TutorialsCreator::CreateInGame(CurrentLevelID());
  enableHelper();
  TerrainManager::Instance().InitSceneItem(isGoBreak);
  // Only the last three digits of the kept ID are compared: 1015 is resumed as level 15. A current
  // ID of 1000 or more therefore never matches.
  if (isGoBreak && CurrentLevelID() == GameDataTool::GetBreakLevelID() % 1000)
    ResumeBreakLevel();
  else
    RunRoutine(Tick(false, false));
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::LevelInit>();
}

bool LevelLogic::BuildStage() {
  InitEnemyGenerate();
  // The rounds are asked for first, so no terrain is built for a level without any.
  if (GetRound(1) && TerrainManager::Instance().Init(CurrentLevelID())) return true;
  Log::Error("Level {0} can't be played: it lacks its map or its rounds.", CurrentLevelID());
  RunRoutine(LeaveAsSoonAsShown());
  return false;
}

Routine LevelLogic::LeaveAsSoonAsShown() {
  // Leaving while the scene is still changing would start one change in the middle of another.
  co_await While([] { return LevelManager::Instance().IsSceneChanging(); });
  BackScene();
}

// Always anew: the challenge and the editor play different maps under one number.
void LevelLogic::InitPathfinding() {
  PathfindingGraphManager::Instance().InitGraph(CurrentLevelID(),
                                                TerrainManager::Instance().GetPathfindingGraph(), true);
  PathfindingAgentCreator::Instance().Init(CurrentLevelID());
}

// ClearCommonComps is the counterpart: a manager that is readied here must be cleared there, or it
// carries its state into the next run.
void LevelLogic::InitLogicCommonComps() {
  EnemySkillManager::Instance().Init();
  EnemyGenerator::Instance().Init();
  TrapManager::Instance().Init();
  EnemyShow::Instance().Init();
  EffectManager::Instance().Init();
  ComboViewManager::Instance().Init();
  EnvironmentManager::Instance().Init();
  CorpsePieceLoader::Instance().Init();
  CardManager::Instance().Init();
}

void LevelLogic::InitLogicCommonParams() {
  // These are the values of a single stage. Those below belong to the whole game, so score, coins
  // and kills must stay out of InitStageParams.
  InitStageParams();
  outGameProp.clear();
  rewardList.clear();
  settlementResult = {};
  // Unscaled, so that a changed time scale doesn't distort what is measured from it.
  startGameTime = Time::UnscaledNow();
  Score = TotalComboCount = m_reviveTimes = 0;
  SetCoins(0);
  EnemyKillCount.clear();
  IsStart = IsCheat = InEnemyShow = m_IsFirstPass = m_isTranslated = m_isShownHelper = false;
  m_tryUseInfo.trailTraps.clear();
}

void LevelLogic::InitStageParams() {
  CurrentHealth = FullHealth();
  CurrentRound = EnemyTotalCount = 0;
  EnemyCount.clear();
  EnemyBuffs.clear();
  m_buffsBefore.clear();
  m_drawnBuffs.clear();
  IsOver = isWaitInterval = m_isWaveToCome = m_isFinishEnemyGenerate = false;
  jumpGenerateIntervalFlag = isGeneratedEnemy = false;
}

void LevelLogic::initCamera() {
  auto& cameras = CameraController::Instance();
  // A reference, so that the assignment at the end fills the record itself. At the first start it
  // is empty and RestoreCamera changes nothing; later the camera is back in its place before the
  // level's camera is set up.
  Ref<Transform>& pivot = originCameraPosRecord[CurrentLevelID()];
  RestoreCamera();
  cameras.Init<LevelCamera>(CurrentLevelID(), GlobalInfos::Get(TerrainAttribute::BoundingBox), true);
  cameras.Use<LevelCamera>();
  // The place is recorded once for each level. Recording it again would keep wherever the camera
  // happens to be.
  if (pivot || !cameras.MainCamera()) return;
  // Only now, since the level's camera chooses its own place where the scene has none for it.
  const Transform& camera = cameras.MainCamera()->GetTransform();
  pivot = &SceneObject::Create(Format("CameraPivot_{0}", CurrentLevelID())).GetTransform();
  pivot->SetPositionAndRotation(camera.Position(), camera.Rotation());
}

void LevelLogic::RestoreCamera() {
  const Transform* pivot = originCameraPosRecord[CurrentLevelID()];
  if (Camera* camera = CameraController::Instance().MainCamera(); camera && pivot)
    camera->GetTransform().SetPositionAndRotation(pivot->Position(), pivot->Rotation());
}

// Who has lost here often enough finds an egg with a helper in it.
void LevelLogic::enableHelper() {
  const LevelModeData* record = GameDataTool::GetLevelState(OriginLevel(), Mode());
  // The condition itself is enough: if it is 3, the third failure in a row brings the helper, and
  // the second doesn't.
  if (!record || record->ConsecutiveFailureCount < GlobalSetting::Get().HelperModeCondition) return;
  // The stage counts from 1 and comes from the thousands of the ID: 15 asks for stage 1, and 1015
  // for stage 2.
  const auto points =
      EventManager_::Instance().DispatchEvent(LevelLogicEvent::QueryHelperPos{CurrentLevelID() / 1000 + 1});
  if (!points.empty()) m_isShownHelper = true;
  const auto egg = AssetsManager::Instance().GetAsset<ObjectTemplate>("Egg");
  for (const auto& [point] : points) {
    // Points that are empty are passed over, and the first usable one gets the only egg.
    if (!point || !egg) continue;
    m_helper = &egg->Copy(point->Position(), Quat(), point);
    return;
  }
}

// The reference is emptied along with it, so nothing reaches for the egg afterwards.
void LevelLogic::DestroyHelper() { Destroy(std::exchange(m_helper, nullptr).Get()); }

// Events

void LevelLogic::RegistLogicCommonEvents() {
  namespace Level = LevelLogicEvent;
  // Whatever is added in this method has to be taken back in RemoveCommonEvents, or a cleared
  // level would go on answering.
  auto& numbered = EventManager::Instance();
  numbered.AddEventListener(EnemyEvent::EnterTarget, {this, &LevelLogic::DescreaseHealth});
  numbered.AddEventListener(EnemyEvent::EnemyDeath, {this, &LevelLogic::DescreaseEnenmy});
  StartAnswering();

  Own<TrapEvent::FinishSelectingTraps>([this](const auto& event) { SetSelectedTraps(event.trapIDs); });
  Own<TrapEvent::TryUseTraps>([this](const auto& event) { SetTrailTraps(event.trapIDs); });
  Own<Level::StartLevel>({this, &LevelLogic::StartLevel});
  Own<Level::AddEnemy>([this](const auto& event) { ChangeEnemyCount(event); });
  Own<Level::InitEnemy>([this](const auto& event) { InitEnemy(event); });
  Own<Level::EndNewEnemyShow>({this, &LevelLogic::EndNewEnemyShow});
  // This one and the next are questions: what the handler returns is the answer to the sender.
  Own<Level::GetCurrentGenerateEnemy>([this](const auto& query) { return getCurrentGenerateEnemy(query); });
  Own<Level::GetCurrentRoundGenerateEnemy>([this](const auto&) { return getCurrentRoundAllGenerateEnemy(); });
  Own<Level::AddHoldTrap>([this](const auto& event) { addHoldTrap(event.trapID); });
  Own<Level::GotoNextRound>({this, &LevelLogic::gotoNextRound});
  Own<Level::NextStageClear>({this, &LevelLogic::NextStageClear});
  Own<Level::NextStageInit>({this, &LevelLogic::NextStageInit});
  Own<Level::PreStageInit>({this, &LevelLogic::PreStageInit});
  Own<Level::RoundPrepareCompleted>({this, &LevelLogic::roundPrepareCompleted});
  Own<AchievementEvent::InterruptDragon>([this] { m_isInterruptDragonSkill = true; });
  Own<TrapLabEvent::TrapPackHoldingState>(
      [this](const auto& event) { m_tryUseInfo.hasAllTrapPacks = event.HasAllTrapPack; });
  Own<TrapLabEvent::BuyTrapPackInGame>(
      [this](const auto& event) { m_tryUseInfo.hasBoughtPack = event.boughtState; });
  Own<UIEvent::TrapSelectingView_SkipSelecting>([this] { m_isSkipSelectingTraps = true; });

  m_sharedEvents.Add<Level::EnableHelpMode>({this, &LevelLogic::useHelpMode});
  m_sharedEvents.Add<Level::BackToGetTraps>({this, &LevelLogic::BackToGetTrailTraps});
  // The receiver is the pathfinding manager and not this object, yet the subscription ends with
  // the level like the others.
  m_sharedEvents.Add<TerrainEvent::TerrainGraphChanged>(
      {&PathfindingGraphManager::Instance(), &PathfindingGraphManager::OnGraphNodeChanged});
}

void LevelLogic::RemoveCommonEvents() {
  // These two are removed by their number alone, without naming the listener.
  EventManager::Instance().RemoveEvent(EnemyEvent::EnterTarget);
  EventManager::Instance().RemoveEvent(EnemyEvent::EnemyDeath);
  StopAnswering();
  // The list is emptied before its entries are called, so a second call drops nothing twice.
  for (const auto drop : std::exchange(m_ownEvents, {})) drop();
  m_sharedEvents.Clear();
}

// The callback holds m_life only weakly. Clear puts a new one in its place, so what was wrapped in
// one run and comes due in the next does nothing.
LevelLogic::Callback LevelLogic::InThisRun(Callback callback) const {
  return [life = std::weak_ptr(m_life), callback] {
    if (!life.expired()) callback();
  };
}

// Traps

// So that the player still has it when the level is taken up again.
void LevelLogic::addHoldTrap(int trapID) {
  // Each trap is entered once, however often it is given.
  if (std::ranges::count(selectedTrapIDs, trapID) == 0) selectedTrapIDs.push_back(trapID);
}

// Forbidding also closes the view that may be open, so that nothing can be finished in it.
// Allowing opens nothing. The next method does the same for the operation view.
void LevelLogic::setTrapPlaceEnable(bool enable) {
  m_trapPlaceEnable = enable;
  if (!enable) UIManager::CloseView(UIViewName::TrapControl);
}

void LevelLogic::setTrapControlEnable(bool enable) {
  m_trapControlEnable = enable;
  if (!enable) UIManager::CloseView(UIViewName::TrapOperationView);
}

// Pausing

void LevelLogic::OnPause() {
  AudioManager& audio = AudioManager::Instance();
  // The theft that loses a level is heard now, and not when a revive goes on.
  m_effectsPause = IsOver ? audio.PauseLasting() : audio.Pause(AudioLevel::effect);
  // What is halted here needs its counterpart in OnResume, or it stands still for the rest of the
  // run.
  m_killSequence.Pause();
  if (m_failTimeline) m_failTimeline->Pause();
}

void LevelLogic::OnResume() {
  m_effectsPause.clear();
  m_killSequence.Continue();
  if (m_failTimeline) m_failTimeline->Resume();
}

// The end

void LevelLogic::BackScene() {
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::BackToSelect>();
  // Going back gives up the kept progress. The listeners of BackToSelect are told before it is
  // gone.
  LevelManager::ClearBreakLevelProgress();
  SceneManager::Instance().TryEnterLevelSelectingSecen();
}

void LevelLogic::Clear() {
  // Makes void all that InThisRun has wrapped so far, before the steps below can set any of it
  // off.
  m_life = std::make_shared<bool>();
  // First of all, or it would go on when what it waits for is stopped.
  logicCoroutine.Stop();
  IsGaming = false;
  // Sent while the managers and this object's own listeners are still in place, so those who hear
  // it can still use them.
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::LevelClear>();
  LevelPreview::Instance().Stop();
  DestroyHelper();
  StopFailTimeline();
  TimelineManager::Instance().StopAll();
  TutorialManager::Instance().Clear();
  AudioManager::Instance().StopAllAudio();
  UIManager::ClearAllViewBesidesMask();
  NewEnemyQue.clear();
  // The member is nulled in the same step, so that no deleted timer stays behind in it.
  TimeManager::Instance().DeleteTimer(std::exchange(m_enemyShowTimer, nullptr));
  m_settling.Release();
  // The member is already empty when the sequence stops, so whatever the stopping sets off finds
  // no running sequence.
  std::exchange(m_killSequence, {}).StopImmediately();
  // A sequence or timeline may have left another camera in use. The level's own is chosen before
  // it is told to reset.
  CameraController::Instance().Use<LevelCamera>();
  EventManager::Instance().DispatchEvent(CameraEvent::LevelCamera_Reset, false);
  // Before the managers are cleared, so that deaths or arrivals reported during the clearing no
  // longer change health and counts.
  RemoveCommonEvents();
  ClearCommonComps();
  ClearCommonParams();
  TimeManager::Instance().ResetTimeScale();
  RemoveTrailTrapsWhenOver();
  // Emptied last, since RemoveTrailTrapsWhenOver comes first and may still need the list.
  m_tryUseInfo.trailTraps.clear();
}

// Beyond what InitLogicCommonComps readies, this also clears the terrain, the dialog boxes, the CD
// prop and the pathfinding agents.
void LevelLogic::ClearCommonComps() {
  CardManager::Instance().Clear();
  CDProp::Withdraw();
  EnemySkillManager::Instance().Clear();
  CorpsePieceLoader::Instance().Clear();
  EnemyGenerator::Instance().Clear(true);
  TrapManager::Instance().Clear();
  TerrainManager::Instance().Clear();
  EnemyShow::Instance().Clear();
  DialogBoxManager::Instance().Clear();
  ComboViewManager::Instance().Clear();
  EnvironmentManager::Instance().Clear();
  EffectManager::Instance().Clear();
  PathfindingAgentCreator::Instance().Clear();
}

void LevelLogic::ClearCommonParams() {
  logicCoroutine.Stop();
  m_isEnableHelpMode = m_isStartCountdown = m_isInterruptDragonSkill = m_isGenerateDragon = false;
  m_isCostEnergy = isGeneratedEnemy = m_isBossFalling = false;
  m_enemyCountLimitCountdown = 0;
}

void LevelLogic::OnReplay(bool isContinueSubLevel) {
  IsReplay = true;
  // Only a run that has begun and isn't over counts as failed. A replay from the result adds
  // neither a failure nor a replay.
  if (IsStart && !IsOver) {
    AchievementManager::Instance().AddStats(AchievementStatType::FAILED, 1);
    GameDataTool::AddReplayTimes(OriginLevel(), Mode());
    CurrentRound = 0;
    ++m_singleGameReplayTimes;
  }
  // A full replay goes back to the master level. Continuing a sub-level keeps the stage and its
  // backup, so that Init applies the backup again.
  if (!isContinueSubLevel) {
    if (IsInChildLevel()) ClearBornPoint();
    SetStage(*masterLevelInfo);
    // Matches no level, so Init won't apply an old backup to the new game.
    m_lastStageDataBackup.NextLevelID = -1;
  }
  // The scene stands as the timelines between the stages have left it.
  if (m_firstSwitchLevelTimeline && !isContinueSubLevel) {
    // Forgotten, so that the last step is skipped: the start of the first timeline is the scene
    // before any switch.
    m_switchLevelTimeline = nullptr;
    ShowTimelineAt(*m_firstSwitchLevelTimeline, 0);
  }
  if (m_switchLevelTimeline && m_switchLevelTimeline != m_firstSwitchLevelTimeline)
    ShowTimelineAt(*m_switchLevelTimeline, isContinueSubLevel ? m_switchLevelTimeline->Duration() : 0);
}

// Puts the scene into the state of one moment: setting the time is followed by an evaluation, and
// the timeline isn't played.
void LevelLogic::ShowTimelineAt(Director& director, double time) {
  director.SetTime(time);
  director.Evaluate();
}

}  // namespace game
