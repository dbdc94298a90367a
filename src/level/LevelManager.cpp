#include "level/LevelManager.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/UIEvent.h"
#include "engine/input/Input.h"
#include "level/LevelLogic.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameDataTool.h"
#include "startup/scenes/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"

namespace game {

struct LevelManager::Snapshot {
  LevelPropertyData property;
  PlacedTrapData placed;
  LevelExtraData extra;
};

LevelManager::LevelManager() = default;
LevelManager::~LevelManager() = default;

void LevelManager::Init() {
  auto& bus = EventManager_::Instance();
  bus.AddUniqueEventListener<UIEvent::Resume>({this, &LevelManager::OnResumeRequest});
  bus.AddEventListener<UIEvent::OperatingTrap>({this, &LevelManager::OnOperatingTrap});
}

void LevelManager::OnOperatingTrap(const UIEvent::OperatingTrap& event) {
  isCreatingTrap = event.isCreatingTrap;
}

int LevelManager::CurrentChapter() const { return m_levelInfo ? m_levelInfo->ChapterAndLevel.x : -1; }
int LevelManager::CurrentLevel() const { return m_levelInfo ? m_levelInfo->ChapterAndLevel.y : -1; }
int LevelManager::CurrentLevelIndex() const { return Logic ? Logic->CurrentLevelID() : -1; }
int LevelManager::RealLevelIndex() const {
  return m_levelInfo && Logic ? m_levelInfo->ID - 1 : SceneManager::Instance().SceneIndex();
}
bool LevelManager::IsTutorial() const { return Logic && Logic->IsTutorial(); }
bool LevelManager::IsDare() const { return Logic && Logic->IsDare(); }

void LevelManager::OnFrame() {
  if (!IsInGame) return;
  if (!isCreatingTrap) OperateTappedTraps();
  if (!isSetting && Input::WentUp(Key::Space)) EventManager_::Instance().DispatchEvent<UIEvent::UIPause>();
}

void LevelManager::OnFixedStep() {
  if (IsInGame && Logic) Logic->OnFixedUpdate();
}

// Entering and leaving

void LevelManager::Begin(std::unique_ptr<LevelLogic> logic, bool isGoBreak) {
  Logic = std::move(logic);
  m_levelInfo = CfgManager::GetTable<LevelInfoTable>().GetRecord(Logic->OriginLevel());
  InitLevel(false, true, isGoBreak);
}

void LevelManager::InitLevel(bool isRestart, bool isContinueSubLevel, bool isGoBreak) {
  m_pauseFlag.clear();
  IsInGame = true;
  IsPause = isSetting = isCreatingTrap = false;
  PathFindingSeedBase = Random::Range(0, 12345);
  if (isRestart) {
    Logic->OnReplay(isContinueSubLevel);
    UIManager::CloseView(UIViewName::Mask);
    UIManager::OpenView(UIViewName::Mask, MaskView::Params{.isShow = false});
  }
  EventManager::Instance().DispatchUniqueEvent(DataEvent::LevelInit);
  ClearLevelBreakTempMsg();
  Logic->Init(m_selectedPropIDs, std::exchange(m_isContinueNextLevelFlag, false), isGoBreak);
}

void LevelManager::DestroyLevel() {
  if (!IsInGame) return;
  Logic->Clear();
  IsInGame = false;
  GameDataTool::ClearBreakLevelData();
  EventManager::Instance().DispatchUniqueEvent(DataEvent::Exit);
}

void LevelManager::Restart(bool isContinueSubLevel) {
  if (!Logic) return;
  if (!Logic->IsOver) EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnRestart>();
  TimeManager::Instance().ResetTimeScale();
  DestroyLevel();
  InitLevel(true, isContinueSubLevel, false);
}

void LevelManager::EnterNextLevel() {
  const LevelInfo* stage = CfgManager::GetTable<LevelInfoTable>().GetRecord(CurrentLevelIndex());
  const int next = stage ? LevelInfoTableExtension::GetNextMasterLevel(*stage) : 0;
  if (next != 0) {
    GameDataTool::UnlockLevel(next);
    GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, next - 1);
  }
  // The player is asked anew there.
  RemoveAllSelectedProp();
  m_isContinueNextLevelFlag = true;
  SceneManager::Instance().TryEnterLevelScene(next - 1);
}

// Pausing

void LevelManager::Pause(const std::string& flagName) {
  m_pauseFlag.insert(flagName);
  if (IsPause) return;
  timeScaleBackup = TimeManager::Instance().BaseScale();
  TimeManager::Instance().SetBaseTimeScale(0);
  IsPause = true;
  if (Logic) Logic->OnPause();
}

void LevelManager::Resume(const std::string& flagName) {
  if (!m_pauseFlag.erase(flagName) || !m_pauseFlag.empty()) return;
  TimeManager::Instance().SetBaseTimeScale(timeScaleBackup);
  IsPause = false;
  if (Logic) Logic->OnResume();
}

void LevelManager::OpenEscPanel() {
  if (isSetting) return;
  UIManager::ActiveInput(true);
  Pause("Default");
  isSetting = true;
  UIManager::OpenView(UIViewName::PauseMenu, {.closed = [this] {
                        Resume();
                        isSetting = false;
                      }});
}

int LevelManager::GetUsedPropCount(int id) const {
  const auto found = InGamePropCount.find(id);
  return found == InGamePropCount.end() ? 0 : found->second;
}

// An interrupted level

void LevelManager::SaveLevelProgress(const LevelPropertyData& property, const PlacedTrapData& placed,
                                     const LevelExtraData& extra) {
  const Snapshot now{property, placed, extra};
  Snapshot saved = m_lastRound ? *m_lastRound : now;
  // The traps in the player's hand don't go back a round.
  saved.extra.SelectedTraps = extra.SelectedTraps;
  saved.extra.TrailsTraps = extra.TrailsTraps;
  GameDataTool::SetBreakLevelData(CurrentLevelIndex(), CurrentLevelMode, saved.property, saved.placed,
                                  saved.extra);
  m_lastRound = std::make_unique<Snapshot>(now);
}

void LevelManager::ClearLevelBreakTempMsg() { m_lastRound.reset(); }

const LevelPropertyData& LevelManager::GetLevelPropertyData() {
  return GameDataTool::GetBreakLevelPropertyData();
}
const PlacedTrapData& LevelManager::GetPlacedTrapData() { return GameDataTool::GetBreakPlacedTrapDataData(); }
const LevelExtraData& LevelManager::GetLevelExtraDataData() { return GameDataTool::GetBreakLevelExtraData(); }
void LevelManager::ClearBreakLevelProgress() { GameDataTool::ClearBreakLevelData(); }

}  // namespace game
