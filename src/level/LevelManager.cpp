/*
 * Carries a level from entering its scene to leaving it, and owns the logic that plays it. The
 * ways in for ordinary, tutorial and dare levels meet in Begin, which takes over the logic and
 * runs InitLevel; Restart and OnExit both go through DestroyLevel, which ends the run and deletes
 * its saved progress. Pausing and hiding the HUD work through holds, which are forgotten whenever
 * a level begins or ends. Progress is written one save late, with the newest state waiting in
 * m_lastRound, so later changes to it have to reach both copies.
 */
#include "level/LevelManager.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/TutorialTables.h"
#include "core/EditInfo.h"
#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/GlobalInfos.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/ArchiveEvent.h"
#include "core/events/SceneEvent.h"
#include "core/events/ui/Pause.h"
#include "core/events/ui/Placing.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "fx/effects/EffectManager.h"
#include "level/LevelLogic.h"
#include "level/LevelViews.h"
#include "level/VirtualLevelLogic.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapBase.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/MaskView.h"

namespace game {

// The three parts of a save, kept together so that they come from the same moment.
struct LevelManager::Snapshot {
  LevelPropertyData property;
  PlacedTrapData placed;
  LevelExtraData extra;
};

// The manager announces itself through s_current, so there should be one at a time: destroying any
// of them clears the pointer.
LevelManager::LevelManager() { s_current = this; }
LevelManager::~LevelManager() { s_current = nullptr; }

void LevelManager::Init() {
  auto& bus = EventManager_::Instance();
  bus.AddUniqueEventListener<UIEvent::Resume>({this, &LevelManager::OnResumeRequest});
  bus.AddEventListener<UIEvent::OperatingTrap>({this, &LevelManager::OnOperatingTrap});
  // The mode comes from the loaded data and replaces whatever was set before.
  bus.AddEventListener<ArchiveEvent::Load>([this] {
    CurrentLevelMode = static_cast<LevelMode>(GlobalInfos::Get(GameDataAttribute::DefaultLevelMode));
  });
  bus.AddEventListener<SceneEvent::BeginLoading>([this] { m_isSceneChanging = true; });
  bus.AddEventListener<SceneEvent::EnterScene>([this](const auto&) { m_isSceneChanging = false; });
}

void LevelManager::OnOperatingTrap(const UIEvent::OperatingTrap& event) {
  isCreatingTrap = event.isCreatingTrap;
}

int LevelManager::RealLevelIndex() const {
  // Level 7 has index 6. LevelID keeps its value after OnExit, so Logic is asked as well before it
  // is believed.
  return LevelID != -1 && Logic ? LevelID - 1 : SceneManager::Instance().SceneIndex();
}
bool LevelManager::IsTutorial() const { return Logic && Logic->IsTutorial(); }
bool LevelManager::IsDare() const { return Logic && Logic->IsDare(); }

void LevelManager::OnFrame() {
  if (!IsInGame) return;
  // While a trap is being created, taps belong to that and don't open the view of another trap.
  if (!isCreatingTrap) OperateTappedTraps();
  PauseOnSpace();
}

// Where the level stands still for another reason, nobody would see that it is paused as well. Dialogues and
// cards close as the key goes down, and are gone when it comes up again. Who presses it as a new thief's card
// comes up can't mean the card: the level is paused after it.
void LevelManager::PauseOnSpace() {
  const bool isCovered = (IsPause && !IsWorkingPauseFlag("Gaming")) || UIManager::IsWorldCovered();
  // The show of a new enemy is the exception: it stops the level too, but a pause may still be
  // asked for over it.
  const bool isSeen = !isCovered || IsWorkingPauseFlag("NewEnemyShow");
  // Tested before m_isSpaceTaken is renewed, since on the frame of the release that would wipe out
  // what was noted before the press.
  if (Input::WentUp(Key::Space) && !m_isSpaceTaken && isSeen)
    EventManager_::Instance().DispatchEvent<UIEvent::UIPause>();
  // Renewed while the key is up and frozen while it is held. If a dialogue is open before the
  // press, the flag is true; the press closes the dialogue, and the release finds the flag still
  // true and doesn't pause.
  if (!Input::IsHeld(Key::Space)) m_isSpaceTaken = isCovered && !(Logic && Logic->HasEnemyShowJustBegun());
}

void LevelManager::OnFixedStep() {
  if (IsInGame && Logic) Logic->OnFixedUpdate();
}

void LevelManager::OperateTappedTraps() {
  if (!GlobalInfos::Get(LevelLogicAttribute::TrapControlEnable) || !UIUtilities::CheckClick()) return;
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera) return;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  std::array<RayHit, 10> hits;
  // At most ten hits fit into the array, and count says how many of them are filled, so the rest
  // must stay out of the sort and the loop.
  const size_t count =
      Physics::RaycastAll(ray.origin, ray.direction, hits, Physics::kEndless, Layers::Mask({"Prop"}));
  // What the pointer is over comes first: boxes overlap, above all in the corners of walls.
  const auto distanceFromMiddle = [&ray](const RayHit& hit) {
    // The length of the cross product grows with the distance of the box's middle from the ray.
    // For a ray along (0, 0, 1) and a middle at (3, 4, 10) from its origin it is 5; the depth of
    // 10 plays no part.
    return Cross(ray.direction, hit.collider->Bounds().center - ray.origin).Length();
  };
  std::ranges::sort(std::span(hits).first(count), {}, distanceFromMiddle);
  TrapOperationParams tapped;
  for (const RayHit& hit : std::span(hits).first(count))
    if (auto* trap = hit.collider->GetComponentInParents<TrapBase>()) tapped.trapList.emplace_back(trap);
  // A prop that isn't a trap leaves an open view alone, while a tap that hits nothing goes on and
  // closes it.
  if (count > 0 && tapped.trapList.empty()) return;
  UIManager::CloseView(UIViewName::TrapOperationView);
  if (count > 0) UIManager::OpenView(UIViewName::TrapOperationView, tapped);
}

// Entering and leaving

void LevelManager::OnEnter() {
  const int levelID = SceneManager::Instance().SceneIndex() + 1;
  // The saved id may be that of a later stage: 2003 % 1000 is 3, so it is taken up in the scene of
  // level 3.
  const bool isGoBreak = GameDataTool::CheckIsHoldingBreakLevelData() &&
                         GameDataTool::GetBreakLevelID() % 1000 == levelID &&
                         !EditInfo::Instance().isTerrainEditMode;  // its map may have changed since
  if (isGoBreak) CurrentLevelMode = GameDataTool::GetBreakLevelMode();
  Begin(std::make_unique<LevelLogic>(levelID), isGoBreak);
}

void LevelManager::SetTutorialLogic(std::unique_ptr<LevelLogic> lesson) { Begin(std::move(lesson), false); }

void LevelManager::SetDareLogic(std::unique_ptr<LevelLogic> challenge) {
  // The dare brings its own strength of enemies; the mode from before waits in m_modeOfGlobe until
  // OnExit puts it back.
  m_modeOfGlobe = std::exchange(CurrentLevelMode, DareCommonConfig::Get().EnemyStrength);
  Begin(std::move(challenge), false);
}

// The order matters: listeners of the exit event still find the level, DestroyLevel needs Logic
// for its Clear, and OnStageChanged comes after the reset so that StageID becomes -1. After a
// level that wasn't a dare there is no mode to put back.
void LevelManager::OnExit() {
  EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnLevelExit>();
  EffectManager::UnloadAssets();
  DestroyLevel();
  Logic.reset();
  OnStageChanged();
  if (const auto mode = std::exchange(m_modeOfGlobe, std::nullopt)) CurrentLevelMode = *mode;
}

void LevelManager::OnStageChanged() { StageID = Logic ? Logic->CurrentLevelID() : -1; }

void LevelManager::SetVirtualLogic() {
  // The old one answers questions until the new one has taken over.
  const auto old = std::exchange(Logic, std::make_unique<VirtualLevelLogic>());
  OnStageChanged();
  static_cast<VirtualLevelLogic&>(*Logic).InitSandbox();
}

void LevelManager::ResetVirtualLogic() {
  // The cast gives null for an ordinary level and also without any logic, so this may be called at
  // any time.
  if (auto* logic = dynamic_cast<VirtualLevelLogic*>(Logic.get())) logic->ClearSandbox();
}

// Logic must name a level that has a record in the table. LevelID comes from the origin level and
// stays the same through its stages, while StageID follows the current one.
void LevelManager::Begin(std::unique_ptr<LevelLogic> logic, bool isGoBreak) {
  Logic = std::move(logic);
  const LevelInfo& level = *CfgManager::GetTable<LevelInfoTable>().GetRecord(Logic->OriginLevel());
  LevelID = level.ID;
  Chapter = level.ChapterAndLevel.x;
  NumberInChapter = level.ChapterAndLevel.y;
  InitLevel(false, true, isGoBreak);
}

// Shared by a first start and a restart. The holds go first, so that no pause is carried over from
// the last run, and OnReplay comes before OnStageChanged, so that a stage it changes is the one
// noted.
void LevelManager::InitLevel(bool isRestart, bool isContinueSubLevel, bool isGoBreak) {
  ForgetHolds();
  IsInGame = true;
  isCreatingTrap = false;
  PathFindingSeedBase = Random::Range(0, 12345);
  if (isRestart) {
    Logic->OnReplay(isContinueSubLevel);
    MaskView::Uncover();
  }
  OnStageChanged();
  EventManager::Instance().DispatchUniqueEvent(DataEvent::LevelInit);
  ClearLevelBreakTempMsg();
  // The flag set by EnterNextLevel holds for one start: it is read and reset in the same step, so
  // a later restart doesn't see it.
  Logic->Init(m_selectedPropIDs, std::exchange(m_isContinueNextLevelFlag, false), isGoBreak);
}

// A second call does nothing, as IsInGame is false by then. Since the saved progress is deleted
// here, a level can be taken up again if it stopped without coming this way.
void LevelManager::DestroyLevel() {
  if (!IsInGame) return;
  Logic->Clear();
  IsInGame = false;
  ForgetHolds();
  GameDataTool::ClearBreakLevelData();
  EventManager::Instance().DispatchUniqueEvent(DataEvent::Exit);
}

// The same logic object plays again; InitLevel resets it through OnReplay. The restart event is
// sent just for a run that wasn't over yet.
void LevelManager::Restart(bool isContinueSubLevel) {
  if (!Logic) return;
  if (!Logic->IsOver) EventManager_::Instance().DispatchEvent<LevelLogicEvent::OnRestart>();
  TimeManager::Instance().ResetTimeScale();
  DestroyLevel();
  InitLevel(true, isContinueSubLevel, false);
}

void LevelManager::EnterNextLevel() {
  if (EditInfo::Instance().isTerrainEditMode) return SceneManager::Instance().TryEnterLevelSelectingSecen();
  const LevelInfo* level = CfgManager::GetTable<LevelInfoTable>().GetRecord(LevelID);
  const int next = level ? LevelInfoTableExtension::GetNextMasterLevel(*level) : 0;
  if (next != 0) {
    GameDataTool::UnlockLevel(next);
    // Level ids count from 1 and indices from 0: level 8 is noted as 7.
    GlobalInfos::Set(GameDataAttribute::LastPlayLevelIndex, next - 1);
  }
  // The player is asked anew there.
  RemoveAllSelectedProp();
  m_isContinueNextLevelFlag = true;
  SceneManager::Instance().TryEnterLevelScene(next - 1);
}

// Pausing

void LevelManager::OnHeld(bool isHeld) {
  IsPause = isHeld;
  if (isHeld) timeScaleBackup = TimeManager::Instance().BaseScale();
  TimeManager::Instance().SetBaseTimeScale(isHeld ? 0 : timeScaleBackup);
  if (Logic) isHeld ? Logic->OnPause() : Logic->OnResume();
}

// The time scale begins anew with the next level by itself.
void LevelManager::ForgetHolds() {
  m_pauseFlag.Forget();
  IsPause = false;
  m_hud.Forget();
  UIManager::ForgetHolds();
}

Hold LevelManager::HideHud() {
  const Hold hold = m_hud.Take();
  UIManager::CloseTrapOperatView();  // nobody can finish that now
  return hold;
}

// Unlike HideHud, this hands no hold to the caller; ForgetHolds clears it when a level begins or
// ends.
void LevelManager::HideHudForGood() {
  m_hud.Keep("Over");
  UIManager::CloseTrapOperatView();
}

void LevelManager::OnHudHeld(bool isHeld) {
  if (IUIView* hud = UIManager::FindOpen(UIViewName::GamingPanel)) isHeld ? hud->Hide() : hud->Show();
}

void LevelManager::OpenEscPanel() {
  if (UIManager::FindOpen(UIViewName::PauseMenu)) return;
  // The pause taken below is ended by the closing of the menu, which calls Resume.
  UIManager::OpenView(UIViewName::PauseMenu, {.closed = [this] { Resume(); }});
  Pause("Default");  // after the end of one that was still being animated away
}

void LevelManager::PauseOnWindowChange() {
  if (!GlobalInfos::Get(LevelLogicAttribute::InGame) || ADManager::Instance().WatingAd_) return;
  for (const auto name : {UIViewName::DialogTipView, UIViewName::NoClickMaskView, UIViewName::PauseMenu})
    if (UIManager::FindSeen(name)) return;
  if (IsPause && UIManager::IsWorldCovered()) return;  // the menu would lie below what the level waits for
  OpenEscPanel();
}

int LevelManager::GetUsedPropCount(int id) const {
  // An id that was never counted gives 0, without adding an entry for it.
  const auto found = InGamePropCount.find(id);
  return found == InGamePropCount.end() ? 0 : found->second;
}

// An interrupted level

void LevelManager::SaveLevelProgress(const LevelPropertyData& property, const PlacedTrapData& placed,
                                     const LevelExtraData& extra) {
  const Snapshot now{property, placed, extra};
  // Writes the state of the call before and keeps the new one back. Calls in rounds 3, 4 and 5
  // write 3, 3 and 4: the first has nothing older and writes itself.
  Snapshot saved = m_lastRound ? *m_lastRound : now;
  // The traps in the player's hand don't go back a round.
  saved.extra.SelectedTraps = extra.SelectedTraps;
  saved.extra.TrailsTraps = extra.TrailsTraps;
  GameDataTool::SetBreakLevelData(CurrentLevelIndex(), CurrentLevelMode, saved.property, saved.placed,
                                  saved.extra);
  m_lastRound = std::make_unique<Snapshot>(now);
}

void LevelManager::KeepCardLevel(int cardID, int level) {
  // A card that is held already gets the new level instead of a second entry.
  ChangeProgress([=](Snapshot& saved) {
    auto& cards = saved.extra.HoldingCards;
    const auto held = std::ranges::find(cards, cardID, &SerializableVector2Int::x);
    if (held == cards.end())
      cards.push_back({cardID, level});
    else
      held->y = level;
  });
}

// The running level, the state held back and the written save all get the coins. Otherwise
// resuming would lose them, as the save lies behind the game.
void LevelManager::GiveCoinsForGood(int count) {
  if (Logic) Logic->IncreaseCoin(count);
  ChangeProgress([=](Snapshot& saved) { saved.property.Coin += count; });
}

// The change may run twice, on two different states, so it must work from the snapshot it is given
// and not count its calls.
void LevelManager::ChangeProgress(const std::function<void(Snapshot& saved)>& change) {
  if (m_lastRound) change(*m_lastRound);
  // A save of another level is left alone.
  if (!GameDataTool::CheckIsHoldingBreakLevelData() || GameDataTool::GetBreakLevelID() != CurrentLevelIndex())
    return;
  // Copies, because the getters return references to the stored data that is about to be set anew.
  Snapshot saved{GetLevelPropertyData(), GetPlacedTrapData(), GetLevelExtraDataData()};
  change(saved);
  GameDataTool::SetBreakLevelData(CurrentLevelIndex(), CurrentLevelMode, saved.property, saved.placed,
                                  saved.extra);
}

// Without a state held back, the next save writes its own. That keeps a new run or stage from
// saving the rounds of the one before.
void LevelManager::ClearLevelBreakTempMsg() { m_lastRound.reset(); }

const LevelPropertyData& LevelManager::GetLevelPropertyData() {
  return GameDataTool::GetBreakLevelPropertyData();
}
const PlacedTrapData& LevelManager::GetPlacedTrapData() { return GameDataTool::GetBreakPlacedTrapDataData(); }
const LevelExtraData& LevelManager::GetLevelExtraDataData() { return GameDataTool::GetBreakLevelExtraData(); }
// Deletes the written save alone; m_lastRound stays, and the next SaveLevelProgress still writes
// it.
void LevelManager::ClearBreakLevelProgress() { GameDataTool::ClearBreakLevelData(); }

}  // namespace game
