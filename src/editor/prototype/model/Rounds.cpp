/*
 * Holds the rounds while they are edited: each has its buff sets and, for each start tile, a queue
 * of enemies with a speed and a target. Init rebuilds them from the flat record through the same
 * methods that edit them, so the same rules about duplicates apply. Sets and generator infos are
 * handed out as shared pointers, and a change through one of these changes the round itself.
 */
#include "editor/prototype/model/Rounds.h"

#include "editor/prototype/model/RoundData.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

namespace game::prototype {

namespace {

// Negative indices fail as well, so the editing methods below can take any index and simply do
// nothing for a wrong one.
bool HasIndex(const auto& list, int index) { return index >= 0 && index < std::ssize(list); }

void ReadBuffSets(const RoundData& data, size_t number, Rounds::RoundInfo& round) {
  const auto& sets = data.roundBuffsList.at(number);
  if (!sets) return;
  for (const auto& pairs : *sets) {
    round.IncreaseBuffs();
    // The set just added is the last one. If a name comes twice, AddBuff refuses the second and
    // the first value stays.
    for (const auto& [name, value] : pairs) round.AddBuff(round.GetBuffsListCount() - 1, name, value);
  }
}

// The lists must match the starts in length, or at and value throw. A start that is listed twice
// gets one info: the later speed and target win, and the enemies of both are queued.
void ReadStartPoints(const RoundData& data, size_t number, Rounds::RoundInfo& round) {
  const auto& starts = data.roundStartPoints.at(number);
  for (size_t i = 0; starts && i < starts->size(); ++i) {
    round.AddGeneratortInfo((*starts)[i]);
    Rounds::EnemyGenInfo& info = *round.GetGeneratorInfo((*starts)[i]);
    info.GenSpeed = data.roundGenEenmySpeed.at(number).value().at(i);
    info.Target = data.roundTargetPoints.at(number).value().at(i);
    for (const EnemyCount entry : data.roundGenEnemyCounts.at(number).value().at(i))
      info.EnemyGenQueue.push_back(entry);
  }
}

}  // namespace

std::string CellText(Int2 cell) { return Format("({0}, {1})", cell.x, cell.y); }

std::vector<BuffValue> PairsOf(const BuffSet& set) {
  std::vector<BuffValue> pairs;
  for (const auto& [name, value] : set) pairs.push_back({name, value});
  return pairs;
}

// A start tile

void Rounds::EnemyGenInfo::ModifyEnemyCount(int index, int count) {
  if (HasIndex(EnemyGenQueue, index)) EnemyGenQueue[static_cast<size_t>(index)].count = count;
}

void Rounds::EnemyGenInfo::RemoveAt(int index) {
  if (HasIndex(EnemyGenQueue, index)) EnemyGenQueue.erase(EnemyGenQueue.begin() + index);
}

// The new index is the place after the move: taking the first of A, B, C, D to 2 gives B, C, A, D.
// The entry is copied before it is erased. An index that was valid before is at most the end of
// the shortened list, so the insert stays in range.
void Rounds::EnemyGenInfo::Reorder(int oldIndex, int newIndex) {
  if (!HasIndex(EnemyGenQueue, oldIndex) || !HasIndex(EnemyGenQueue, newIndex)) return;
  const EnemyCount moved = EnemyGenQueue[static_cast<size_t>(oldIndex)];
  RemoveAt(oldIndex);
  EnemyGenQueue.insert(EnemyGenQueue.begin() + newIndex, moved);
}

// Spreads the counts out: (7, 2), (3, 1) becomes 7, 7, 3. A count of zero or less adds nothing,
// and the stored queue stays as it is.
std::queue<int> Rounds::EnemyGenInfo::GetEnemyQueueTemp() const {
  std::queue<int> ids;
  for (const auto [id, count] : EnemyGenQueue)
    for (int i = 0; i < count; ++i) ids.push(id);
  return ids;
}

std::string Rounds::EnemyGenInfo::ToString() const {
  std::string text =
      Format("Target: {0}\n", CellText(Target)) + Format("Genspeed: {0}\n", GenSpeed) + "Enemies:\n";
  for (const auto [id, count] : EnemyGenQueue) text += Format("({0}, {1}) ", id, count);
  return text + "\n";
}

// A round

std::shared_ptr<BuffSet> Rounds::RoundInfo::GetBuffs(int index) const {
  return HasIndex(buffsList, index) ? buffsList[static_cast<size_t>(index)] : nullptr;
}

// Null when there are no sets, since then no index is valid.
std::shared_ptr<BuffSet> Rounds::RoundInfo::GetRandomBuffs() const {
  return GetBuffs(Random::Range(0, GetBuffsListCount()));
}

void Rounds::RoundInfo::RemoveBuffs(int index) {
  if (HasIndex(buffsList, index)) buffsList.erase(buffsList.begin() + index);
}

// Only adds. A name that is already in the set is refused and keeps its value; ChangeBuff is the
// counterpart and refuses a name that is missing.
int Rounds::RoundInfo::AddBuff(int index, const std::string& buffName, float buffValue) {
  const auto set = GetBuffs(index);
  if (!set) return kNoSuchSet;
  if (set->Contains(buffName)) return kRefused;
  (*set)[buffName] = buffValue;
  return kDone;
}

int Rounds::RoundInfo::ChangeBuff(int index, const std::string& buffName, float buffValue) {
  const auto set = GetBuffs(index);
  if (!set) return kNoSuchSet;
  if (!set->Contains(buffName)) return kRefused;
  (*set)[buffName] = buffValue;
  return kDone;
}

void Rounds::RoundInfo::RemoveBuff(int index, const std::string& buffName) {
  if (const auto set = GetBuffs(index)) set->Remove(buffName);
}

// An info that exists is kept with its queue, so repeated calls do no harm.
void Rounds::RoundInfo::AddGeneratortInfo(Int2 startPointIndex) {
  if (!HasGeneratorInfo(startPointIndex))
    enemyGenInfoList[startPointIndex] = std::make_shared<EnemyGenInfo>();
}

std::shared_ptr<Rounds::EnemyGenInfo> Rounds::RoundInfo::GetGeneratorInfo(Int2 startPointIndex) const {
  const auto* info = enemyGenInfoList.Find(startPointIndex);
  return info ? *info : nullptr;
}

// Several start tiles may share a target, so all are looked through. They stay in the list without
// a target.
void Rounds::RoundInfo::ClearTarget(Int2 targetIndex) {
  for (const auto& [start, info] : enemyGenInfoList)
    if (info->Target == targetIndex) info->Target = Vector2IntExt::Null;
}

std::string Rounds::RoundInfo::ToString() const {
  std::string text = Format("Interval: {0}\n", Interval) + "Buffs List:\n";
  for (size_t i = 0; i < buffsList.size(); ++i) {
    text += Format("{0}:\n", i);
    for (const auto& [name, value] : *buffsList[i]) text += Format("{0}:{1}\n", name, value);
  }
  text += "Enemy Gen List:\n";
  for (const auto& [start, info] : enemyGenInfoList)
    text += Format("StartPoint: {0}\n", CellText(start)) + info->ToString();
  return text;
}

// All of them

void Rounds::Init(const RoundData& roundData) {
  // Rounds are appended after those already present. The comparison takes care of the sign: a
  // count of -1 gives no rounds, where a plain one would turn it into a huge number.
  for (size_t number = 0; std::cmp_less(number, roundData.roundCount); ++number) {
    RoundInfo round;
    round.Interval = roundData.roundIntervals.at(number);
    ReadBuffSets(roundData, number, round);
    ReadStartPoints(roundData, number, round);
    RoundInfos.push_back(std::move(round));
  }
}

std::string Rounds::ToString() const {
  std::string text;
  for (size_t i = 0; i < RoundInfos.size(); ++i)
    text += Format("Round {0}:\n", i + 1) + RoundInfos[i].ToString() + "\n";
  return text;
}

}  // namespace game::prototype
