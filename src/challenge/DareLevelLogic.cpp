/*
 * Runs one challenge from map to settlement. Init takes over the served settings, builds map and
 * waves, and starts Tick, which lets the player choose traps and then plays round after round,
 * each adding to Score. OnGameOver stops play, counts the result and stores the chest. A win goes
 * on to the closing screens, while a loss first offers a revive, which takes the counted coins out
 * of the score again and resumes play. The order matters in Init, where the settings must be reset
 * before the waves write their number into them, and in the final count, where the chest is fixed
 * before the candy is added.
 */
#include "challenge/DareLevelLogic.h"

#include "challenge/DareEnemyGenerateContainer.h"
#include "challenge/DareRewards.h"
#include "challenge/screens/DareOverShow.h"
#include "challenge/screens/DareSettlementPanel.h"
#include "config/CfgParamParser.h"
#include "config/LevelTables.h"
#include "config/TutorialTables.h"
#include "core/Completion.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/OperationEvent.h"
#include "core/events/TutorialEvent.h"
#include "enemies/ComboViewManager.h"
#include "enemies/EnemyInfoTemp.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/picture/Camera.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelManager.h"
#include "level/LevelPreview.h"
#include "level/cards/CardManager.h"
#include "level/cards/CardRealHolder.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/BornPointController.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopManager.h"
#include "story/cameras/CameraController.h"
#include "traplab/selection/TrapSelectingView.h"
#include "traps/TrapManager.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/GamingPanel.h"
#include "ui/ingame/results/CandyLostPanel.h"

namespace game {

namespace {

// Read from TrapManager rather than from the served data, so it gives the bans in force in this
// run. The set drops duplicates.
std::set<int> TrapsBannedInRun() {
  const std::vector<int>& banned = TrapManager::Instance().GetBannedTraps();
  return {banned.begin(), banned.end()};
}

std::optional<AudioType> MusicNamed(const std::string& name) {
  return CfgParamParser::Parse<AudioType>(name, "");
}

}  // namespace

DareLevelLogic::DareLevelLogic() : LevelLogic(DareManager::kLevel) {}

std::vector<TrapPlaceInfo> DareLevelLogic::PresetTraps() const {
  // Traps sent with the challenge replace the base class's presets altogether; the two lists
  // aren't merged.
  auto served = DareManager::Instance().GetPropPresetTraps();
  return served.empty() ? LevelLogic::PresetTraps() : served;
}

// The start

void DareLevelLogic::Init(const std::set<int>& outGamePropIDs, bool, bool) {
  TimeManager::Instance().ResetTimeScale();
  RegistLogicCommonEvents();
  // Starts from a fresh config, so nothing of an earlier run remains. This must come before
  // BuildMap, which writes TotalRound into the same object.
  DareManager::Instance().SetBaseConfig(levelBaseConfig = {});
  if (!BuildMap()) {
    Log::Error("The challenge can't be played: it lacks its map or its rounds.");
    return RunRoutine(LeaveAsSoonAsShown());
  }
  InitLogicCommonParams();
  FitEffect();
  initCamera();
  ApplyAbilities();
  UIManager::ClearStack(UIViewType::CtrlPanel);
  LevelPreview::Instance().Init(levelBaseConfig.LevelNameKey, Mode());
  outGameProp = outGamePropIDs;
  LevelManager::Instance().ResetUsedPropCount();
  reviveTimes = 0;
  // At least 1, so that a config without health doesn't start a run that is already lost.
  CurrentHealth = std::max(1, levelBaseConfig.MaxHealth);
  SetCoins(levelBaseConfig.StartCoins);
  // One flag per round, which is possible only now that BuildMap has set the number of rounds.
  cardRoundFlag.assign(static_cast<size_t>(TotalRound()), false);
  CardManager::Instance().CanUpgradeCard = true;
  RunRoutine(Tick(false, false));
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::LevelInit>();
}

void DareLevelLogic::Clear() {
  LevelLogic::Clear();
  LevelManager::Instance().ResetUsedPropCount();
}

bool DareLevelLogic::BuildMap() {
  TerrainManager& terrain = TerrainManager::Instance();
  // The steps build on each other: the waves need the spawn and terminal cells of the placed
  // items, and filling them hides unused spawns before InitBornAndEnd and the pathfinding run.
  if (!terrain.InitDare(DareManager::kLevel, DareManager::Instance().GetTerrain())) return false;
  InitLogicCommonComps();
  terrain.InitSceneItemDare(false);
  InitEnemyGenerate();
  if (TotalRound() == 0) return false;
  terrain.InitBornAndEnd();
  InitPathfinding();
  return true;
}

void DareLevelLogic::InitEnemyGenerate() {
  enemyGenerateContainer = std::make_shared<DareEnemyGenerateContainer>();
  enemyGenerateContainer->Fill();
  // The number of rounds is that of the waves actually built, so it is 0 when spawns or terminals
  // are missing, and BuildMap then fails.
  levelBaseConfig.TotalRound = enemyGenerateContainer->GetRoundCount();
}

// The scene's effects are made for a map of 10 rows and 15 columns.
void DareLevelLogic::FitEffect() {
  SceneObject* root = FindObject("EffectRoot");
  if (!root) return;
  const TerrainManager& terrain = TerrainManager::Instance();
  const auto rows = static_cast<float>(terrain.Tiles.Size().x),
             columns = static_cast<float>(terrain.Tiles.Size().y);
  // Rows scale the local x axis because the root is turned by -90 degrees about y, which lays that
  // axis along the world's z. A map of 20 rows and 15 columns gives (2, 1, 1) times the tile size.
  root->GetTransform().SetLocalScale(Vec3(rows / 10, 1, columns / 15) * terrain.Size);
  root->GetTransform().SetPositionAndRotation(
      terrain.Root_Terrain->Position() + Vec3(columns / 2, -0.75f, -rows / 2), Quat::Euler(0, -90, 0));
}

// It looks across the map's longer side.
void DareLevelLogic::initCamera() {
  const Bounds box = TerrainManager::Instance().BoundingBox();
  const Vec3 size = box.Size();
  // Pitched down by 65 degrees. A box of 15 by 10 (x by z) keeps yaw 0, while 10 by 15 is turned
  // by 90, as is a square one.
  const Quat rotation = Quat::Euler(65, size.x > size.z ? 0 : 90, 0);
  Ref<Transform>& pivot = originCameraPosRecord[CurrentLevelID()];
  if (!pivot) pivot = &SceneObject::Create(Format("CameraPivot_{0}", CurrentLevelID())).GetTransform();
  // Steps back from the centre against the view direction by 1.2 times the longer side: 18 units
  // for a box of 15 by 10.
  pivot->SetPositionAndRotation(box.center - rotation.Forward() * (1.2f * std::max(size.x, size.z)),
                                rotation);
  LevelLogic::initCamera();
}

void DareLevelLogic::ApplyAbilities() {
  for (const int id : DareManager::Instance().GetCards()) CardManager::Instance().AddClgAbility(id);
}

// The map has the markers already.
void DareLevelLogic::PreviewAllBornPoint() {
  for (const Int2 cell : TerrainManager::Instance().BornPoints)
    if (!memory.Contains(cell)) memory[cell] = TerrainManager::Instance().GetBornPointController(cell);
}

// The rounds

Routine DareLevelLogic::Tick(bool isRoundContinue, bool) {
  auto& bus = EventManager_::Instance();
  if (const auto music = MusicNamed(levelBaseConfig.TrapSelectBGM)) PlayOpeningMusic(*music);
  if (!isRoundContinue) {
    // The exchange sets the flag while it reads it, so a later Tick doesn't wait for the preview
    // again.
    if (!std::exchange(isPlayedPreview, true)) co_await LevelPreview::Instance().WaitPreview();
    co_await ApplyProps();
  }
  bus.DispatchEvent<OperationEvent::LoadLevel>();
  while (LevelManager::Instance().IsPause) co_await NextFrame();

  PreviewAllBornPoint();
  PreviewBornPoint(refreshGeneratorInfo());
  bus.DispatchEvent<OperationEvent::LoadLevel>();
  ShowGenerateTips(CurrentRound + 1);
  updateTempEnemyList(*refreshGeneratorInfo());
  // A continued run keeps the traps chosen before, so the selection is skipped.
  if (!isRoundContinue) co_await SelectTraps();
  BeginRounds(isRoundContinue);

  int lastDropRound = 0;
  // Ends when there is no further round. isFirst belongs to this call of Tick, so a continued run
  // also begins with the first wave's waiting time.
  for (bool isFirst = true; const RoundInfo* round = refreshGeneratorInfo(); isFirst = false) {
    TryDropGoldPackage(CurrentRound + 1, lastDropRound);
    co_await WaitForRound(*round, isFirst);
    co_await SpawnRound(*round);
  }
  while (EnemyTotalCount > 0) co_await NextFrame();
  // Reached when the rounds have run out and no enemy is left.
  LevelEnd(false);
}

Routine DareLevelLogic::SelectTraps() {
  PreselectTraps();
  // Made before the view opens, because the view's closed callback is what completes it and ends
  // the wait below.
  const Completion closed;
  UIManager::OpenView<TrapSelectingView>({.viewedTraps = GameDataTool::GetViewedTrapIDs(),
                                          .holdTraps = GameDataTool::GetTrapHoldIDs(),
                                          .trapNum = currLevelInfo->TrapNum,
                                          .selectedTraps = selectedTrapIDs,
                                          .bannedTraps = TrapsBannedInRun()},
                                         {.closed = closed.Callback()});
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnSelectTrap>();
  co_await closed.Wait();
}

void DareLevelLogic::BeginRounds(bool isRoundContinue) {
  UIManager::OpenView<GamingPanel>(
      {.trapIDs = selectedTrapIDs, .isDareMode = true, .bannedTraps = TrapsBannedInRun()});
  // From here on, giving up counts as a game over; before, GameOverFail simply returns to the main
  // scene.
  IsStart = true;
  GiveStartCardBox();
  // Props are paid for when the run first begins, so going on after a revive costs none again.
  if (!isRoundContinue) SpendProps();
  AudioManager::Instance().StopAudio("BGM");
  EventManager_::Instance().DispatchEvent<OperationEvent::StartGame>();
  IsGaming = true;
  if (!isRoundContinue) EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnStartSingleGame>();
}

void DareLevelLogic::GiveStartCardBox() {
  if (CardManager::Instance().IsUnlock) CardRealHolder::Create()->OpenCardSelectView(false, false);
}

// The round is held by reference across the waits, so it must stay alive and in place until the
// routine ends.
Routine DareLevelLogic::WaitForRound(const RoundInfo& round, bool isFirst) {
  auto& bus = EventManager_::Instance();
  const Buffs buffs = GetBuffs(round);
  AnnounceWave(round, isFirst);
  bus.DispatchEvent(LevelLogicEvent::NextRound{CurrentRound, round.IsSuperRound});
  // Later waves wait for nine tenths of their interval: 20 seconds become 18.
  co_await WaitForWave(isFirst ? firstWaveWaitTime : round.Interval * 0.9f);
  bus.DispatchEvent(TutorialEvent::NextWaveStart{CurrentRound});
  ReleaseWave(buffs);
}

// BornSpeed is a pause in seconds between two passes, so a larger value means slower spawning.
Routine DareLevelLogic::SpawnRound(const RoundInfo& round) {
  const auto spawn = [](int enemyID, Int2 born, Int2 target) {
    EnemyGenerator::Instance().Generate(enemyID, born, target, nullptr, EnemyShow::kBornProp);
  };
  while (SpawnPass(round, spawn)) co_await Seconds(round.BornSpeed);
  PreviewBornPoint(refreshGeneratorInfo());
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::OnGenerateRoundFinish{CurrentRound});
  // The score is earned when the wave has been spawned, not when it is beaten. With 100 per round
  // and an extra 50 for this one, it grows by 150.
  IncreaseScore(levelBaseConfig.ScorePerRound + DareManager::Instance().GetScoreOffset(CurrentRound));
  if (passSetting->NextRoundCondition != NextRoundCondition::ClearAllEnemy) co_return;
  while (!IsRoundCleared()) co_await NextFrame();
}

std::optional<AudioType> DareLevelLogic::getBGM(int round) const {
  const RoundInfo* info = enemyGenerateContainer->GetRound(round);
  if (!info) return std::nullopt;
  return MusicNamed(info->IsVariationAudio ? levelBaseConfig.BGMVariationKey : levelBaseConfig.BGMKey);
}

// The end

void DareLevelLogic::GameOverFail() {
  if (IsOver) return;
  if (!IsStart && reviveTimes == 0) return BackToMainScene();  // nothing has been played yet
  // Giving up uses up the revives: the panel is told that as many were taken as are allowed.
  reviveTimes = DareCommonConfig::Get().ReviveTimes;
  OnGameOver(false);
}

void DareLevelLogic::OnGameOver(bool isWin) {
  StopPlay();
  // Counted before the chest is stored, since ReachedBox comes from this count. The chest is
  // stored on a loss too, before the player has decided about a revive.
  DareCountResult(isWin);
  ReportEnd(isWin);
  LevelManager::ClearBreakLevelProgress();
  if (!dareSettlementResult.IsNoBox) DareRewards::Store(dareSettlementResult.ReachedBox);
  UIUtilities::SaveAndTip();
  if (isWin)
    ShowEnd(true);
  else
    UIManager::OpenView<CandyLostPanel>({.OnSuccess = InThisRun({this, &DareLevelLogic::Revive}),
                                         .OnFail = InThisRun({this, &DareLevelLogic::CancelRevive}),
                                         .ReviveCount = reviveTimes,
                                         .ReviveCountChanceNum = DareCommonConfig::Get().ReviveTimes,
                                         .LackRound = TotalRound() - CurrentRound});
}

// The candy counts for the leaderboard, but not for the chest.
void DareLevelLogic::DareCountResult(bool isWin) {
  const CachedGlobalData* served = ShopManager::Instance().GetGlobalData();
  // RoundScore is taken before coins and candy are added, so it holds the score of play alone.
  // Without global data, or on a loss, the candy brings 0.
  dareSettlementResult = {
      .IsWin = isWin,
      .LeftHealth = CurrentHealth,
      .ComboCount = TotalComboCount,
      .LeftCoins = Coins(),
      .RoundScore = Score,
      .LeftHealthScore = isWin && served ? served->challengeCandyScoreFactor * CurrentHealth : 0,
      .EliteKillCount = KillsOf(EnemyType::Elite),
      .NormalEnemyKillCount = KillsOf(EnemyType::Normal),
      .IsPerfect = CurrentHealth == levelBaseConfig.MaxHealth};
  // With a score of 900, 50 coins, 4 candies left and a factor of 25, a win picks the chest by 950
  // and ends at 1050.
  Score += Coins();
  GetRewardBox();
  Score += dareSettlementResult.LeftHealthScore;
  dareSettlementResult.Score = Score;
}

void DareLevelLogic::GetRewardBox() {
  const int stage = DareRewards::StageOf(Score);
  dareSettlementResult.IsNoBox = stage == 0;
  // Stages count from 1 and chest types from 0, so stage 3 becomes type 2. Stage 0 is clamped to
  // type 0 as well, so ReachedBox means something only while IsNoBox is false.
  dareSettlementResult.ReachedBox = static_cast<ChestType>(std::max(stage - 1, 0));
}

void DareLevelLogic::Revive() {
  ReviveBehindMask(DareCommonConfig::Get().ReviveCoinsRewards, [this] {
    RoundClear();
    // Set after RoundClear and before play resumes; the minimum of 1 keeps the player from losing
    // again at once.
    CurrentHealth = std::max(1, levelBaseConfig.ReviveHealth);
    RoundInit();
  });
}

void DareLevelLogic::RoundInit() {
  // Takes back the coins that DareCountResult added, as they are counted anew at the next end: 950
  // returns to 900. The candy needs no such step because it adds 0 on a loss.
  Score -= dareSettlementResult.LeftCoins;
  ++reviveTimes;
  PlayOnFromRoundBefore();
}

void DareLevelLogic::ShowEnd(bool isWin) {
  // Hides the HUD for good, so it must wait until a revive is no longer possible. The settlement
  // follows when the closing view is shut.
  HideForOverShow();
  UIManager::OpenView<DareOverShow>({.iSWin = isWin}, {.closed = InThisRun([this] { ShowSettlement(); })});
}

void DareLevelLogic::HideForOverShow() {
  TerrainManager::Instance().HideDynamicRoot();
  ComboViewManager::Instance().Clear();
  CardManager::Instance().Clear();
  LevelManager::Instance().HideHudForGood();
}

void DareLevelLogic::ShowSettlement() const {
  // The callback is a static function, so it needs nothing of this object when the panel calls it.
  UIManager::OpenView<DareSettlementPanel>(
      {.callBack = &BackToMainScene, .settlementResult = dareSettlementResult});
}

void DareLevelLogic::BackToMainScene() {
  AudioManager::Instance().PlayAudio(AudioType::Touch1);
  MaskView::Cover([] {
    SceneManager::Instance().TryEnterLevelSelectingSecen();
    AudioManager::Instance().StopAllAudio();
  });
  UIManager::EnqueuePopupWindow(UIManager::kGlobeQueue, UIViewName::DareLevelInfoPanel);
}

}  // namespace game
