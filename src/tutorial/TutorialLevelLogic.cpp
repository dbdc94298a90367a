/*
 * Runs a level as a series of waves and reports each stage as an event that lessons can wait for.
 * Tick prepares the level, waits for IsStart, then plays one wave after another through PlayWave
 * until CurrentRound reaches TotalRound. Lessons answer through the bus: their events change the
 * mask of trap operations and the fill of the next-wave button. Init subscribes to these events,
 * and Clear drops them and resets the mask.
 */
#include "tutorial/TutorialLevelLogic.h"

#include "config/CfgManager.h"
#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "config/LevelTables.h"
#include "core/events/OperationEvent.h"
#include "core/events/TutorialEvent.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "level/LevelManager.h"
#include "level/LevelPreview.h"
#include "levelmap/signs/BornPointController.h"
#include "savedata/GameDataTool.h"
#include "ui/SceneManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {

void setTrapOperationActive(const TutorialEvent::SetTrapOperationActive& event) {
  int& mask = LevelManager::Instance().TrapOperatorMask;
  // Other bits stay as they are: with a mask of -1, switching off the operation of value 4 gives
  // -5, and switching it on again gives -1.
  mask = event.active ? mask | static_cast<int>(event.op) : mask & ~static_cast<int>(event.op);
}

}  // namespace

TutorialLevelLogic::TutorialLevelLogic(int levelID) : LevelLogic(levelID) {
  GameDataTool::UnlockLevel(OriginLevel());
}

void TutorialLevelLogic::Init(const std::set<int>& outGamePropIDs, bool isContinuePlay, bool) {
  // Dropping old subscriptions first keeps a second Init without a Clear from handling each event
  // twice.
  m_lessonEvents.Clear();
  m_lessonEvents.Add<TutorialEvent::SetTrapOperationActive>(&setTrapOperationActive);
  m_lessonEvents.Add<TutorialEvent::SetNextWaveBtnProgressFill>(
      [this] { m_isNextWaveBtnTotallyFill = true; });
  m_lessonEvents.Add<TutorialEvent::SetNextWaveBtnProgressRecorvery>(
      [this] { m_isNextWaveBtnTotallyFill = false; });
  LevelLogic::Init(outGamePropIDs, isContinuePlay, false);
  enemyKillCount = 0;
}

void TutorialLevelLogic::Clear() {
  // -1 has all bits set, so no operation that a lesson switched off stays off in the next level.
  LevelManager::Instance().TrapOperatorMask = -1;
  m_lessonEvents.Clear();
  LevelLogic::Clear();
}

void TutorialLevelLogic::BackScene() { SceneManager::Instance().TryEnterLevelSelectingSecen(); }

void TutorialLevelLogic::IncreaseEnemyKillCount(int type, int count) {
  LevelLogic::IncreaseEnemyKillCount(type, count);
  // The base class has counted by now. One event goes out per call, whatever count is, and the
  // first carries 1.
  EventManager_::Instance().DispatchEvent(TutorialEvent::KillEnemy{++enemyKillCount});
}

// The lessons' thieves are weaker than those of the story that bear their names.
void TutorialLevelLogic::InitEnemy(int enemyID, EnemyController*) {
  const auto& kinds = CfgManager::GetTable<EnemyInfoTable>();
  const EnemyInfo* met = kinds.GetRecord(enemyID);
  // Kinds that share the name are marked as met together, whichever of their IDs turned up. An
  // unknown ID marks none.
  for (const EnemyInfo& kind : kinds)
    if (met && kind.Name == met->Name) GameDataTool::SetNewEnemy(kind.ID);
}

float TutorialLevelLogic::getGenerateProgressBigRound() const {
  return m_isNextWaveBtnTotallyFill ? 1 : LevelLogic::getGenerateProgressBigRound();
}

void TutorialLevelLogic::OnGameOver(bool isWin) {
  StopPlay();
  CountResult(isWin);
  ReportEnd(isWin);
  GameDataTool::SetFirstEnterGame();
  UIUtilities::SaveAndTip();
}

Routine TutorialLevelLogic::Tick(bool, bool) {
  auto& bus = EventManager_::Instance();
  PlayOpeningMusic(currLevelInfo->SelectTrapBGM);
  TutorialPointerMask = 0;
  SetSelectedTraps({});  // the lesson hands them out anew
  // exchange sets the flag and returns its old value, so only a first run waits for the preview.
  if (!std::exchange(isPlayedPreview, true)) co_await LevelPreview::Instance().WaitPreview();
  PreviewAllBornPoint();
  const RoundInfo* round = refreshGeneratorInfo();
  PreviewBornPoint(round);
  bus.DispatchEvent<OperationEvent::LoadLevel>();
  ShowGenerateTips(1);
  if (round) updateTempEnemyList(*round);
  while (!IsStart) co_await NextFrame();

  bus.DispatchEvent<OperationEvent::StartGame>();
  m_isNextWaveBtnTotallyFill = false;
  IsGaming = jumpGenerateIntervalFlag = true;
  // Without round data no wave is played, and the routine goes straight on to the wait for the
  // enemies and the end.
  while (round && CurrentRound < TotalRound()) {
    co_await PlayWave(*round);
    const RoundInfo* next = refreshGeneratorInfo();
    if (next) round = next;  // else the last wave comes again
    PreviewBornPoint(next);
    // Up to a CurrentRound of 1 the next wave holds back until this one is cleared. From 2 on it
    // follows once the spawning is done.
    bus.DispatchEvent(TutorialEvent::GenerateOver{});
    while (CurrentRound <= 1 && !IsRoundCleared()) co_await NextFrame();
    if (!IsOver) bus.DispatchEvent(TutorialEvent::RoundClear{CurrentRound});
  }
  while (EnemyTotalCount > 0) co_await NextFrame();
  LevelEnd(false);
}

// The coroutine keeps a reference to the round, not a copy, so the RoundInfo must live until the
// last spawn. Tick changes its pointer only after this has finished.
Routine TutorialLevelLogic::PlayWave(const RoundInfo& round) {
  auto& bus = EventManager_::Instance();
  const Buffs buffs = GetBuffs(round);
  AnnounceWave(round, CurrentRound < 1);
  if (CurrentRound == 2) LetPlayerCall();  // at once: the bear points at the button
  bus.DispatchEvent(LevelLogicEvent::NextRound{CurrentRound, false});
  // An Interval of 20 waits 18.
  co_await WaitForWave(round.Interval * 0.9f);
  bus.DispatchEvent(TutorialEvent::NextWaveStart{CurrentRound});
  ReleaseWave(buffs);
  for (const auto& [cell, marker] : memory) {
    if (!marker) continue;
    marker->Stop();
    marker->CloseTip();
  }

  int inRound = 0;
  // inRound can be captured by reference because it lives in the coroutine's frame, which outlasts
  // the waits between passes.
  const auto spawn = [this, &inRound](int enemyID, Int2 born, Int2 target) {
    // Round and index are copied when the enemy is asked for, so the event names the right ones
    // whenever the callback runs. The first enemy of each wave gets 1.
    const auto onGenerateEnemy = [number = CurrentRound, index = ++inRound](EnemyController& enemy) {
      EventManager_::Instance().DispatchEvent(TutorialEvent::NewEnemy{number, index, &enemy});
    };
    EnemyGenerator::Instance().Generate(enemyID, born, target, onGenerateEnemy, EnemyShow::kBornProp);
  };
  while (SpawnPass(round, spawn)) co_await Seconds(round.BornSpeed);
}

}  // namespace game
