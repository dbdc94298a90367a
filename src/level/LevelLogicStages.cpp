// From one stage of a level to the next, and back into a level that was interrupted.
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "config/TrapTables.h"
#include "config/WaveTables.h"
#include "core/EventIds.h"
#include "core/MathExt.h"
#include "core/TimeManager.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/timeline/Director.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelGround.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "level/cards/CardManager.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/tiles/SceneItems.h"
#include "savedata/DeviceRecords.h"
#include "savedata/GameDataTool.h"
#include "story/timelines/TimelineManager.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {
// A stage's id is that of the one before it, plus this.
constexpr int kStageStep = 1000;

// Marks the map's own traps, for which a trap's record has no field.
constexpr float kFullTurn = 360;

// Notes that stand with the removed items, as no record has a field for them either: the buffs of a round, as
// (round, set), the seed of drawn rounds, the score of the stages before, and for each placed trap, in their
// order, its purchase.
constexpr int kDrawnBuffs = -1, kRoundsSeed = -2, kEarlierScore = -3, kPurchase = -4;

// Keeps the order of the list, which the purchases depend on: PlaceAgain matches them to the traps
// by position.
std::vector<Int2> NotesIn(const LevelExtraData& saved, int mark) {
  std::vector<Int2> notes;
  for (const auto [first, second, kind] : saved.RemovedItemPoses)
    if (kind == mark) notes.push_back({first, second});
  return notes;
}

// The order of this list decides the order of both the saved traps and their purchase notes. A
// placed trap that is being moved is looked for separately, so that one in the hand isn't lost
// with the save.
std::vector<TrapBase*> TrapsToSave() {
  std::vector<TrapBase*> traps;
  for (const auto& trap : TrapManager::Instance().GetInGameTraps())
    if (trap) traps.push_back(trap.Get());
  for (TrapBase* trap : FindComponents<TrapBase>())
    if (trap->IsPlaced && trap->IsMoving && !trap->IsDestroy()) traps.push_back(trap);  // in the hand
  return traps;
}

// Keeps a trap and its purchase together while the traps are sorted.
struct SavedTrap {
  TrapPlaceInfo place;
  std::optional<TrapPurchase> purchase;  // earlier versions didn't save it
};

// Undoes the mark that SaveLevelProgress adds to the angle: 450 means one of the map's own traps,
// turned by 90, while a plain 90 is a trap of the player. The full turn has to come off before the
// trap is placed. If PlaceTrap gives nothing, the rest of that trap's record is dropped.
void PlaceAgain(const SavedTrap& saved) {
  TrapPlaceInfo info = saved.place;
  const bool isPreset = info.RotateY >= kFullTurn;
  if (isPreset) info.RotateY -= kFullTurn;
  TrapBase* trap = LevelGround::PlaceTrap(info, false, isPreset);
  if (!trap) return;
  // There is just a toggle, so the state is compared first; toggling without the check would turn
  // a correct setting round.
  if (trap->IsAutoAttack() != info.IsAutoAttack) trap->ToggleAutoAttackState();
  if (isPreset) trap->OperationMask |= SceneTrapItem::ForbiddenOperations(trap->BaseID());
  if (saved.purchase) TrapManager::Instance().RecallPurchase(*trap, *saved.purchase);
}

// Walls come before the traps that hang on them, and soldiers last: their cell may be another trap's.
int PlacingOrder(const SavedTrap& trap) {
  // A trap without a record in the table goes into the middle group. A type that is both container
  // and humanoid counts as a container, as that is tested first.
  const TrapInfo* row = CfgManager::GetTable<TrapInfoTable>().GetRecord(trap.place.ID);
  const auto is = [&](TrapType kind) { return row && EnumExt::Contains(row->Type, kind); };
  return is(TrapType::Container) ? 0 : is(TrapType::Humanoid) ? 2 : 1;
}

void PlaceAgain(const PlacedTrapData& placed, const std::vector<Int2>& purchases) {
  std::vector<SavedTrap> traps;
  for (const TrapPlaceInfo& place : placed.PlacedTraps) traps.push_back({place, std::nullopt});
  // Must happen before the sort, while both lists are still in saved order. With five traps and
  // three notes, the last two traps keep an empty purchase and are placed without one.
  for (size_t i = 0; i < std::min(traps.size(), purchases.size()); ++i)
    traps[i].purchase = {purchases[i].x, purchases[i].y};
  // Stable, so traps of the same group are placed in the order in which they were saved.
  std::ranges::stable_sort(traps, {}, PlacingOrder);
  for (const SavedTrap& trap : traps) PlaceAgain(trap);
}

void GiveBack(const std::vector<SerializableVector2Int>& cards) {
  for (const SerializableVector2Int card : cards) CardManager::Instance().GiveCard(card.x, card.y);
}

// At once, since a trap may have taken its place.
void BreakAgain(const SerializableVector3Int& item) {
  // The caller hands over the whole list, notes included, so everything but the two breakable
  // kinds has to be turned away here.
  const EditorTile* tile = TerrainManager::Instance().GetEditorTile({item.x, item.y});
  const auto kind = static_cast<LevelMapItem>(item.z);
  if (!tile || (kind != LevelMapItem::IceWall && kind != LevelMapItem::Fence)) return;
  // The tag is checked on the tile as it is now, so that nothing else standing on the upper layer
  // is destroyed.
  if (tile->IsContainsTag(kind == LevelMapItem::IceWall ? "IceWall" : "Fence", TileLayer::Upper))
    DestroyNow(tile->UpperTile);
}
}  // namespace

// The next stage

void LevelLogic::switchSubLevel(int switchFromLevel, int switchToLevel, bool isTimelineCross) {
  if (!isTimelineCross) {
    NextStageClear();
    PreStageInit();
    NextStageInit();
    return;
  }
  // The timeline sends the same three steps as events.
  const auto music = std::make_shared<SoundPause>();
  // Both callbacks share one holder: the pause of the music taken here is let go by the other
  // callback.
  const auto onStart = [this, music](Director* director) {
    *music = AudioManager::Instance().Pause(AudioLevel::bgm);
    if (!m_firstSwitchLevelTimeline) m_firstSwitchLevelTimeline = director;
    m_switchLevelTimeline = director;
    director->unscaled = true;
  };
  TimelineManager::Instance().Play(Format("LevelSwitch_{0}-{1}", switchFromLevel, switchToLevel), onStart,
                                   [music](Director*) { music->clear(); });
}

// The first of three steps. It still works on the old stage: currLevelInfo changes in
// PreStageInit, so NextStageID here names the stage to come.
void LevelLogic::NextStageClear() {
  DestroyHelper();
  EventManager::Instance().DispatchEvent(DataEvent::Cost, m_coin);
  if (passSetting->IsSellTrap) TrapManager::Instance().SellAllTrap();
  TimeManager::Instance().ResetTimeScale();
  EnemyGenerator::Instance().Clear(true);
  TrapManager::Instance().Clear();
  TerrainManager::Instance().Clear();
  EnemyShow::Instance().Clear();
  // Taken after the optional sale, so that any coins it adds to m_coin are counted, and before
  // initCoin runs for the new stage. applyBackupData and SaveLevelProgress both start from these
  // values.
  m_lastStageDataBackup = {currLevelInfo->NextStageID, Score, m_coin, TotalComboCount, EnemyKillCount};
  logicCoroutine.Stop();
  ++m_endedWaits;
  IsGaming = IsStart = false;
}

void LevelLogic::PreStageInit() {
  const LevelInfo* next = CfgManager::GetTable<LevelInfoTable>().GetRecord(currLevelInfo->NextStageID);
  if (!next) {
    Log::Error("Level {0} has no stage after it.", CurrentLevelID());
    return RunRoutine(LeaveAsSoonAsShown());
  }
  // The stage is set before anyone is told, because OnStageChanged asks this object for its
  // current id.
  SetStage(*next);
  LevelManager::Instance().OnStageChanged();
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::NextStage{next->ID});
  if (!BuildStage()) return;
  TrapManager::Instance().Init();
  TerrainManager::Instance().InitSceneItem(false);
}

void LevelLogic::NextStageInit() {
  // switchSubLevel calls this step even if PreStageInit gave up early, so it makes sure that there
  // is a terrain before it starts anything on it.
  if (!TerrainManager::Instance().IsBuilt()) return;
  InitPathfinding();
  TimeManager::Instance().ResetTimeScale();
  initCamera();
  EnemyGenerator::Instance().Init();
  EnemyShow::Instance().Init();
  UIManager::ClearStack(UIViewType::CtrlPanel);
  UIUtilities::ShowTip("GamingPanel_NextMap");
  initCoin();
  InitStageParams();
  // Made anew, because the number of rounds is that of the new stage.
  cardRoundFlag.assign(static_cast<size_t>(TotalRound()), false);
  enableHelper();
  LevelManager::Instance().ClearLevelBreakTempMsg();
  RunRoutine(Tick(false, false));
}

// Puts back what the player had when the stage before ended, as NextStageClear noted it.
void LevelLogic::applyBackupData() {
  SetCoins(m_lastStageDataBackup.Coin);
  Score = m_lastStageDataBackup.Score;
  TotalComboCount = m_lastStageDataBackup.ComboCount;
  EnemyKillCount = m_lastStageDataBackup.EnemyKillCount;
}

// An interrupted level

void LevelLogic::SaveCurrentLevelProgress() {
  SaveLevelProgress({CurrentRound, CurrentHealth, m_coin, m_reviveTimes});
}

void LevelLogic::SaveLevelProgress(const LevelPropertyData& now) {
  LevelPropertyData property = now;
  // A later stage is taken up again at its beginning, without traps and with the coins that they have cost.
  // Only a defeat has deleted what was saved there.
  if (IsInChildLevel()) {
    // While a save is held, a later stage writes at round 0 alone. Progress within the stage
    // wouldn't help, since resuming goes back to its beginning.
    if (property.Round > 0 && GameDataTool::CheckIsHoldingBreakLevelData()) return;
    // With 300 coins brought along and 200 initial ones, at least 500 are saved, even if 120 are
    // left after building; 700 in hand stay 700.
    property.Coin = std::max(
        property.Coin, m_lastStageDataBackup.Coin + LevelRules::OfMode(currLevelInfo->InitialCoin, Mode()));
  }
  std::vector<SerializableVector3Int> removed = TerrainManager::Instance().GetRemovedMapItem();
  // Set 0 needs no note: a round that is missing from m_drawnBuffs reads as 0 in RecallBuffs.
  for (const auto [round, set] : m_drawnBuffs)
    if (set != 0) removed.push_back({round, set, kDrawnBuffs});
  if (passSetting->IsRandomEnemyGenerate) removed.push_back({m_roundsSeed, 0, kRoundsSeed});
  if (IsInChildLevel()) removed.push_back({m_lastStageDataBackup.Score, 0, kEarlierScore});
  PlacedTrapData placed;
  // Each pass adds one trap and one purchase note, so the nth note belongs to the nth trap.
  // Anything that skips one of the two breaks the pairing.
  for (const TrapBase* trap : TrapsToSave()) {
    placed.PlacedTraps.push_back(trap->PlaceInfo());
    if (trap->IsPreset) placed.PlacedTraps.back().RotateY += kFullTurn;
    const TrapPurchase purchase = TrapManager::Instance().PurchaseOf(*trap);
    removed.push_back({purchase.countBefore, purchase.coins, kPurchase});
  }
  LevelManager::Instance().SaveLevelProgress(
      property, placed,
      {selectedTrapIDs, m_tryUseInfo.trailTraps, CardManager::Instance().GetHoldingCards(), removed});
}

void LevelLogic::ResumeBreakLevel() {
  m_isCostEnergy = true;
  const int stage = GameDataTool::GetBreakLevelID();
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  // Stage 1005 follows stage 5, so its predecessor is found by taking 1000 off. For stage 5 itself
  // there is none, and it is restored in place by BreakLevelInit.
  const LevelInfo *before = levels.GetRecord(stage - kStageStep), *current = levels.GetRecord(stage);
  const LevelPropertyData& property = LevelManager::GetLevelPropertyData();
  const LevelExtraData& extra = LevelManager::GetLevelExtraDataData();
  selectedTrapIDs = extra.SelectedTraps;
  m_tryUseInfo.trailTraps = extra.TrailsTraps;
  if (stage <= kStageStep || !before || !current)
    return BreakLevelInit(property, LevelManager::GetPlacedTrapData(), extra);
  // A later stage is played from its beginning, with what the player brought there.
  SetCoins(std::max(property.Coin - LevelRules::OfMode(current->InitialCoin, Mode()), 0));
  GiveBack(extra.HoldingCards);
  m_reviveTimes = property.ReviveTimes;
  for (const auto [score, unused] : NotesIn(extra, kEarlierScore)) Score = score;
  isPlayedPreview = true;
  // Pretends that the stage before has just ended, so the usual switch leads into the saved one
  // through NextStageID.
  currLevelInfo = before;
  LevelManager::Instance().OnStageChanged();
  switchSubLevel(before->ID, before->NextStageID, before->hasSceneResources);
}

void LevelLogic::BreakLevelInit(const LevelPropertyData& property, const PlacedTrapData& placed,
                                const LevelExtraData& extra) {
  TimeManager::Instance().ResetTimeScale();
  isWaitInterval = false;
  // Drawn again from the saved seed before anything reads the rounds; the clamp and RecallBuffs
  // below both ask for them.
  if (passSetting->IsRandomEnemyGenerate)
    for (const auto [seed, unused] : NotesIn(extra, kRoundsSeed)) DrawRounds(seed);
  // The table may have fewer rounds than when the level was saved: a saved 12 becomes 9 in a level
  // of 10.
  CurrentRound = std::clamp(property.Round, 0, TotalRound() - 1);
  RecallBuffs(extra);
  CurrentHealth = property.HP;
  SetCoins(property.Coin);
  m_reviveTimes = property.ReviveTimes;
  // Walls and fences go before the traps come, so that the cells are free for traps that were
  // built there later.
  for (const SerializableVector3Int& item : extra.RemovedItemPoses) BreakAgain(item);
  PlaceAgain(placed, NotesIn(extra, kPurchase));
  GiveBack(extra.HoldingCards);
  RunRoutine(Tick(true, true));
}

// Those of the rounds that are over.
void LevelLogic::RecallBuffs(const LevelExtraData& saved) {
  // The notes are read back first, as the loop below looks up the chosen set of each round.
  for (const auto [round, set] : NotesIn(saved, kDrawnBuffs)) m_drawnBuffs[round] = set;
  for (int round = 1; round <= CurrentRound; ++round) {
    // Noted before the round adds its own: if round 1 adds 2 to a buff that was 0 and round 2 adds
    // 3, round 2 notes 2 and the buff ends at 5.
    m_buffsBefore[round] = EnemyBuffs;
    const RoundInfo* info = GetRound(round);
    if (!info) continue;
    const auto set = static_cast<size_t>(m_drawnBuffs[info->Round]);
    // Also skips rounds without buffs, and a negative set, which turns into a huge number in the
    // cast.
    if (set >= info->AdditionalBuff.size()) continue;
    for (const auto& [name, value] : info->AdditionalBuff[set]) EnemyBuffs[name] += value;
  }
}

}  // namespace game
