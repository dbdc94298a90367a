// Who comes in a round and where, and what follows from their numbers.
#include "config/CfgManager.h"
#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "config/LevelTables.h"
#include "config/WaveTables.h"
#include "core/EventIds.h"
#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "core/events/TerrainEvent.h"
#include "core/events/ui/EnemyShow.h"
#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/input/Input.h"
#include "fx/sound/AudioManager.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "level/cards/CardBox.h"
#include "level/cards/CardManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/BornPointController.h"
#include "levelmap/signs/LineDrawer.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "story/shows/NewEnemyView.h"
#include "ui/UIManager.h"

namespace game {

namespace {
struct Entrance {
  Int2 born, target;
};

// In the order of the round's queues.
std::vector<Entrance> EntrancesOf(const EnemyGenerateRoundInfo* round) {
  std::vector<Entrance> entrances;
  if (!round) return entrances;
  // Every tile of a group shares the group's target, and a group without a partner in the other
  // list is left out. Tiles {a, b} and {c} with targets x and y give a to x, b to x and c to y, at
  // indexes 0, 1 and 2.
  for (size_t group = 0; group < std::min(round->BornPoint.size(), round->TargetPoint.size()); ++group)
    for (const Int2 cell : round->BornPoint[group]) entrances.push_back({cell, round->TargetPoint[group]});
  return entrances;
}

// Diagonal neighbours and the tile itself count as adjacent: (3,3) and (4,2) are, (3,3) and (5,3)
// are not.
bool CheckAdjcent(Int2 a, Int2 b) { return std::abs(a.x - b.x) < 2 && std::abs(a.y - b.y) < 2; }
}  // namespace

// The rounds

void LevelLogic::InitEnemyGenerate() {
  enemyGenerateContainer = std::make_shared<EnemyGenerateContainer>();
  tempEnemies.clear();
  if (passSetting->IsRandomEnemyGenerate) return DrawRounds(Random::Range(0, INT_MAX));
  enemyGenerateContainer->Fill(CfgManager::GetTable<EnemyGeneratorInfoTable>(), CurrentLevelID(), Mode(),
                               {0, TotalRound()});
}

void LevelLogic::DrawRounds(int seed) {
  // The seed is kept along with the rounds, since it is what this draw depends on besides level,
  // mode and number of rounds.
  m_roundsSeed = seed;
  enemyGenerateContainer->Fill(CfgManager::GetTable<EnemyGeneratorInfoRandomTable>(), CurrentLevelID(),
                               Mode(), {0, TotalRound()}, seed);
}

const LevelLogic::RoundInfo* LevelLogic::GetRound(int round) const {
  return enemyGenerateContainer ? enemyGenerateContainer->GetRound(round) : nullptr;
}

// CurrentRound rises in AnnounceWave, so until then the round to come is one higher. A null result
// ends the loop in Tick.
const LevelLogic::RoundInfo* LevelLogic::refreshGeneratorInfo() const { return GetRound(CurrentRound + 1); }

// A tile without a queue stays quiet, and a queue without a tile would never run empty.
void LevelLogic::updateTempEnemyList(const RoundInfo& round) {
  // A copy, because SpawnPass counts these queues down while the round itself must keep its full
  // numbers for getCurrentRoundAllGenerateEnemy.
  tempEnemies = round.EnemyNum;
  tempEnemies.resize(EntrancesOf(&round).size());
}

// One pass lets at most one enemy out of each entrance. A queue holds pairs of enemy id and number
// left: {7,2},{9,1} yields 7, 7 and 9 in three passes, which return true, true and false if no
// other queue is longer.
bool LevelLogic::SpawnPass(const RoundInfo& round, const Delegate<void(int, Int2, Int2)>& spawn) {
  waitGenerateEnemyTime = Time::Now();
  isGeneratedEnemy = true;
  const std::vector<Entrance> entrances = EntrancesOf(&round);
  bool hasMore = false;
  for (size_t i = 0; i < std::min(entrances.size(), tempEnemies.size()); ++i) {
    std::vector<Int2>& queue = tempEnemies[i];
    // Queues run out at different times, and an empty one has no front to read.
    if (queue.empty()) continue;
    spawn(queue.front().x, entrances[i].born, entrances[i].target);
    if (--queue.front().y <= 0) queue.erase(queue.begin());
    hasMore |= !queue.empty();
  }
  return hasMore;
}

LevelLogic::Buffs LevelLogic::GetBuffs(const RoundInfo& round) {
  // A round without buffs draws nothing and leaves no entry in m_drawnBuffs. Otherwise the index
  // drawn is noted under the round's own number.
  if (round.AdditionalBuff.empty()) return {};
  const int drawn = Random::Range(0, static_cast<int>(round.AdditionalBuff.size()));
  m_drawnBuffs[round.Round] = drawn;
  const auto& buffs = round.AdditionalBuff[static_cast<size_t>(drawn)];
  return {buffs.begin(), buffs.end()};
}

std::optional<AudioType> LevelLogic::getBGM(int round) const {
  const RoundInfo* info = GetRound(round);
  // A round with varied audio takes the second track, others the first. If the level has no such
  // track, the result is empty and AnnounceWave loads no music.
  const size_t entry = info && info->IsVariationAudio ? 1 : 0;
  if (!info || entry >= currLevelInfo->BGM.size()) return std::nullopt;
  return currLevelInfo->BGM[entry];
}

LevelLogicEvent::GetCurrentGenerateEnemy::Result LevelLogic::getCurrentGenerateEnemy(
    const LevelLogicEvent::GetCurrentGenerateEnemy& query) const {
  // Before the first wave CurrentRound is 0, so the first round answers. The numbers come from
  // tempEnemies and therefore shrink as the wave is spawned; if two entrances share a tile, the
  // queue of the first one is returned.
  const std::vector<Entrance> entrances = EntrancesOf(GetRound(std::max(CurrentRound, 1)));
  for (size_t i = 0; i < std::min(entrances.size(), tempEnemies.size()); ++i)
    if (entrances[i].born == query.bornPoint) return {tempEnemies[i]};
  return {};
}

LevelLogicEvent::GetCurrentRoundGenerateEnemy::Result LevelLogic::getCurrentRoundAllGenerateEnemy() const {
  const RoundInfo* round = GetRound(std::max(CurrentRound, 1));
  if (!round) return {};
  std::vector<Int2> totals;
  for (const auto& queue : round->EnemyNum)
    for (const Int2 group : queue) {
      // Groups of the same enemy are added up across all queues: {7,2},{9,1},{7,3} becomes
      // {7,5},{9,1}, in the order of first appearance.
      if (const auto known = std::ranges::find(totals, group.x, &Int2::x); known != totals.end())
        known->y += group.y;
      else
        totals.push_back(group);
    }
  return {totals};
}

void LevelLogic::gotoNextRound() {
  // A call counts only while the wait is open for it, and a second one finds the flag already up
  // and pays nothing. WaitForWave takes the flag down again.
  if (!isWaitInterval || std::exchange(jumpGenerateIntervalFlag, true)) return;
  PlayWaveStartSound();
  EventManager_::Instance().DispatchEvent(
      LevelLogicEvent::OnJumpWaitToWave{Time::Now() - waitGenerateEnemyTime, GetJumpCoinRewardCount()});
}

int LevelLogic::GetJumpCoinRewardCount() const {
  // Nothing has been spawned before the first wave, so calling that one early brings no coins.
  // Later the reward shrinks with the progress: at 0.25 and a reward of 50 it is 37.5, rounded
  // down to 37.
  if (!isGeneratedEnemy) return 0;
  const auto reward = static_cast<float>(currLevelInfo->NextWaveInGameCoinReward);
  return static_cast<int>(std::floor((1 - getGenerateProgressBigRound()) * reward));
}

// Where they come from

void LevelLogic::PreviewAllBornPoint() {
  auto& terrain = TerrainManager::Instance();
  for (int round = 1; round <= TotalRound(); ++round)
    for (const auto [born, target] : EntrancesOf(GetRound(round))) {
      // Many rounds use the same tile, but it gets one marker, which is reused from round to
      // round.
      if (memory.Contains(born)) continue;
      memory[born] = terrain.InstantiateBornPoint(terrain.GridIndex2Position(born), Quat(), nullptr)
                         .Get<BornPointController>();
    }
}

void LevelLogic::PreviewBornPoint(const RoundInfo* round) {
  const auto* tipRounds = CfgManager::GetTable<EnemyGeneratorTipTable>().GetRecord(CurrentLevelID(), Mode());
  // Tips open only for rounds listed in the tip table; the +1 is there because this runs before
  // CurrentRound rises.
  const bool hasTips = tipRounds && std::ranges::count(tipRounds->Round, CurrentRound + 1) > 0;
  const std::vector<Entrance> entrances = EntrancesOf(round);
  std::deque<Ref<IBornPointTip>> tips;
  // Far enough from every tile with coordinates from 0 up that the first one is never taken for a
  // neighbour.
  Int2 lastTip{-2, -2};
  for (const auto& [cell, marker] : memory) {
    if (!marker) continue;
    // After the last round the entrances are empty, so every marker closes here.
    if (std::ranges::count(entrances, cell, &Entrance::born) == 0) {
      marker->Close();
      continue;
    }
    // GetActive has to be asked before SetInActive below is called on the same marker. A tile
    // right beside the one last handled gets no tip of its own.
    if (hasTips && !marker->GetActive() && !CheckAdjcent(lastTip, cell)) {
      if (IUIView* tip = marker->OpenTip(cell)) tips.emplace_back(tip->As<IBornPointTip>());
      lastTip = cell;
    }
    marker->SetInActive();
  }
  CameraController::Instance().levelCamera.StartViewBornPoints(std::move(tips));
}

void LevelLogic::ShowGenerateTips(int round) {
  // The ways of the previous round go first, or they would stay on the map beside the new ones.
  HideGenerateTips();
  for (const auto [born, target] : EntrancesOf(GetRound(round)))
    EventManager_::Instance().DispatchEvent(TerrainEvent::ShowEnemyMovingTip{born, target});
}

void LevelLogic::HideGenerateTips() {
  for (LineDrawer* way : FindComponents<LineDrawer>()) way->DestroySelf();
}

void LevelLogic::ClearBornPoint() {
  for (const auto& [cell, marker] : memory)
    if (marker) Destroy(&marker->Owner());
  // The destroyed markers must leave the map too, since PreviewAllBornPoint skips tiles that it
  // still contains.
  memory.clear();
}

// How many there are

void LevelLogic::ChangeEnemyCount(const LevelLogicEvent::AddEnemy& event) {
  ChangeEnemyCount(event.id, event.count);
}

void LevelLogic::ChangeEnemyCount(int id, int value) {
  EnemyTotalCount += value;
  // A decrease for an id that was never counted must not create an entry below zero. The total
  // changes in any case, so it can differ from the sum of the entries.
  if (value > 0 || EnemyCount.contains(id)) EnemyCount[id] += value;
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::EnemyTotalCountChanged{value});
}

void LevelLogic::DescreaseEnenmy(EnemyController* enemy, EnemyDeathStyle style) {
  if (!EnemyGenerator::Instance().IsNotReference(enemy)) ChangeEnemyCount(enemy->Info().ID, -1);
  const Transform& place = enemy->GetTransform();
  // Has to follow the count above: the first value tells whether this was the last enemy on the
  // field.
  m_lastKillTransform = {EnemyTotalCount == 0, place.Position(), place.Rotation()};
  if (enemy->IsEnemyCamp() && style != EnemyDeathStyle::EnterGoal && style != EnemyDeathStyle::Other)
    GiveCardBox(place.Position());
}

// The first to fall in a round of cards leaves a box.
void LevelLogic::GiveCardBox(Vec3 pos) {
  const int cardRound = currLevelInfo->CardRound;
  const auto index = static_cast<size_t>(CurrentRound - 1);
  // With a CardRound of 3, rounds 3, 6 and 9 qualify. Zero is tested before the remainder is
  // taken, as dividing by it is undefined.
  if (!CardManager::Instance().IsUnlock || cardRound == 0 || CurrentRound % cardRound != 0) return;
  // In round 0 the index wraps round to a huge number, so the size check turns it away as well.
  if (index >= cardRoundFlag.size() || cardRoundFlag[index]) return;
  cardRoundFlag[index] = true;
  CardBox::CreatePlaceCardBox(OnWalkingHeight(pos));
}

bool LevelLogic::IsRoundCleared() const {
  const BossCommonConfig* config = getBossConfig();
  const auto boss = config ? EnemyCount.find(config->BossID) : EnemyCount.end();
  // A living boss doesn't hold up the next round: with one boss among three enemies, the round is
  // cleared once the total is down to 1. Without a boss it must reach 0.
  return EnemyTotalCount <= (boss == EnemyCount.end() ? 0 : boss->second);
}

void LevelLogic::DescreaseHealth(int damage) {
  if (damage < 1 || IsOver || passSetting->FailCondition != GameFailCondition::LoseCandy) return;
  CurrentHealth = std::max(0, CurrentHealth - damage);
  EventManager::Instance().DispatchUniqueEvent(DataEvent::ReduceCandy, damage);
  EventManager_::Instance().DispatchEvent(LevelLogicEvent::LoseCandy{CurrentHealth});
  AudioManager::Instance().PlayAudio(AudioType::EatCandy1);
  UIManager::CloseView(UIViewName::TipMask);
  UIManager::OpenView(UIViewName::TipMask);
  // Comes last, so that listeners have heard of the lost candy before the level is over.
  if (CurrentHealth < 1) OnGameFailed();
}

void LevelLogic::CheckEnemyCountLimit() {
  if (!IsStart || IsOver || passSetting->FailCondition != GameFailCondition::EnemyCountLimit) return;
  m_isStartCountdown = EnemyTotalCount >= currLevelInfo->MaxEnemyCountLimit;
  // Time adds up only while the field is too full. With a limit of 5 seconds, four seconds too
  // many followed by one kill that brings the number below the maximum start again from 0.
  m_enemyCountLimitCountdown = m_isStartCountdown ? m_enemyCountLimitCountdown + Time::Delta() : 0;
  if (m_enemyCountLimitCountdown <= static_cast<float>(currLevelInfo->EnemyLimitCountdowm)) return;
  m_isStartCountdown = false;
  OnGameFailed();
}

// Enemies whom the player meets for the first time

void LevelLogic::InitEnemy(const LevelLogicEvent::InitEnemy& event) {
  InitEnemy(event.enemyId, event.enemyController);
}

void LevelLogic::InitEnemy(int enemyID, EnemyController* enemy) {
  const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(enemyID);
  // SetNewEnemy stands last because it may record the enemy as met; it isn't reached for one that
  // has no introduction to show.
  if (!row || !row->IsDisplayNewEnemyInfo || !GameDataTool::SetNewEnemy(enemyID)) return;
  NewEnemyQue.emplace_back(enemyID, enemy);
  // While an introduction is pending or running, the newcomer just queues up, and EndNewEnemyShow
  // fetches the next one.
  if (!InEnemyShow) SolveEnemyQueue(true);
}

void LevelLogic::SolveEnemyQueue(bool init) {
  InEnemyShow = !NewEnemyQue.empty();
  if (!InEnemyShow) return;
  // The entry is copied into the callback, as it leaves the queue before the timer fires.
  // InEnemyShow stays true meanwhile, which keeps InitEnemy from starting a second timer.
  const auto show = [this, next = NewEnemyQue.front()](float) { ShowNewEnemy(next.first, next.second); };
  NewEnemyQue.pop_front();
  m_enemyShowTimer = TimeManager::Instance().AddTimer(init ? 0.3f : 0.5f, show, 1, false);
}

void LevelLogic::ShowNewEnemy(int enemyID, EnemyController* enemy) {
  // Whoever has a trap, its menu or a box of cards open, or drags a card out, may finish that first, but not
  // for ever.
  constexpr int kLongestDelay = 20;  // half seconds
  const bool isBusy = Input::IsHeld(0) || UIManager::FindOpen(UIViewName::TrapControl) ||
                      UIManager::FindOpen(UIViewName::TrapOperationView) ||
                      UIManager::FindOpen(UIViewName::CardSelectingView);
  // A boss is there before the rounds, and a second chance may follow a defeat. Whoever is due waits for
  // that, or nobody after him would be introduced either.
  if (!IsGaming || IsOver || (isBusy && m_enemyShowDelays++ < kLongestDelay)) {
    // Back to the front, so that the order of arrival is kept.
    NewEnemyQue.emplace_front(enemyID, enemy);
    return SolveEnemyQueue(false);
  }
  m_enemyShowDelays = 0;
  m_enemyShowBegin = Time::UnscaledNow();
  m_enemyShowHud = LevelManager::Instance().HideHud();
  LevelManager::Instance().Pause("NewEnemyShow");
  EventManager_::Instance().DispatchEvent(UIEvent::EnemyShowStart{enemy});
  UIManager::OpenView<NewEnemyView>({enemyID});
}

// Unscaled time keeps this half second the same whatever the time scale of the game is.
bool LevelLogic::HasEnemyShowJustBegun() const { return Time::UnscaledNow() - m_enemyShowBegin < 0.5f; }

void LevelLogic::EndNewEnemyShow() {
  EventManager_::Instance().DispatchEvent<UIEvent::EnemyShowEnd>();
  // The HUD and the pause taken in ShowNewEnemy are given back before the queue goes on, because
  // the next introduction takes both anew.
  m_enemyShowHud.Release();
  LevelManager::Instance().Resume("NewEnemyShow");
  SolveEnemyQueue(false);
}

// A second chance

void LevelLogic::RoundClear() {
  DestroyHelper();
  TimeManager::Instance().ResetTimeScale();
  EnemyGenerator::Instance().ClearEnemyByCamp(true);
  HideGenerateTips();  // of a wave that won't come
  logicCoroutine.Stop();
  // Makes the closing callback of an open NextRoundTips view outdated, so it can't open the wait
  // of a wave that has been cancelled.
  ++m_endedWaits;
  IsGaming = IsStart = IsOver = m_isBossFalling = false;
}

void LevelLogic::RoundInit() {
  enableHelper();
  m_isFinishEnemyGenerate = false;
  // Must rise before the routine starts: BeginPlay gives no restart box of cards once it is above
  // 0.
  ++m_reviveTimes;
  PlayOnFromRoundBefore();
}

void LevelLogic::PlayOnFromRoundBefore() {
  LevelManager::Instance().Resume("LevelFinish");
  m_endPause.clear();
  TimeManager::Instance().ResetTimeScale();
  isWaitInterval = m_isWaveToCome = false;
  CurrentRound = RoundBefore();
  // ReleaseWave stored these buffs before it added those of the wave. Going back to round 3 takes
  // entry 4, so round 4 adds its buffs once and not on top of the earlier ones.
  if (const auto before = m_buffsBefore.find(CurrentRound + 1); before != m_buffsBefore.end())
    EnemyBuffs = before->second;
  LevelManager::Instance().ClearLevelBreakTempMsg();
  // Back at the very start, an early call must again bring no coins.
  if (CurrentRound == 0) isGeneratedEnemy = false;
  // As a continued run, Tick leaves out the opening, the choice of traps and the payment for
  // props.
  RunRoutine(Tick(true, false));
}

}  // namespace game
