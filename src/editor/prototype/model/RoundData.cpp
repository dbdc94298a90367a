/*
 * Flattens the rounds of the editor into parallel lists and prints them as text. UpdateData starts
 * from an empty record and lets each round add one entry to each list, so the same index means the
 * same round everywhere. The text methods rely on that and read the lists side by side.
 */
#include "editor/prototype/model/RoundData.h"

#include "engine/base/Text.h"

namespace game::prototype {

void RoundData::UpdateData(const Rounds& rounds) {
  *this = {};
  roundCount = static_cast<int>(rounds.RoundInfos.size());
  for (const Rounds::RoundInfo& round : rounds.RoundInfos) {
    roundIntervals.push_back(round.Interval);
    AddBuffSets(round);
    AddStartPoints(round);
  }
}

// Empty sets are dropped, so later ones move up: of three sets with an empty second, the third is
// stored as number two. A round with nothing left gets no list at all.
void RoundData::AddBuffSets(const Rounds::RoundInfo& round) {
  std::vector<std::vector<BuffValue>> sets;
  for (const auto& set : round.buffsList)
    if (!set->empty()) sets.push_back(PairsOf(*set));
  roundBuffsList.push_back(sets.empty() ? std::nullopt : std::optional(sets));
}

void RoundData::AddStartPoints(const Rounds::RoundInfo& round) {
  // The four entries are added before the early return, so a round without start tiles still keeps
  // its place in each list.
  auto &starts = roundStartPoints.emplace_back(), &targets = roundTargetPoints.emplace_back();
  auto& speeds = roundGenEenmySpeed.emplace_back();
  auto& queues = roundGenEnemyCounts.emplace_back();
  if (round.enemyGenInfoList.empty()) return;
  starts.emplace(), targets.emplace(), speeds.emplace(), queues.emplace();
  for (const auto& [start, info] : round.enemyGenInfoList) {
    // Skipping here, before the first push, keeps the four lists equally long. If all queues are
    // empty, the lists exist but have no entries.
    if (info->EnemyGenQueue.empty()) continue;
    starts->push_back(start);
    targets->push_back(info->Target);
    speeds->push_back(info->GenSpeed);
    queues->push_back(info->EnemyGenQueue);
  }
}

std::string RoundData::ToString() const {
  std::string text = Format("Total rounds: {0}\n", roundCount);
  for (size_t round = 0; round < roundIntervals.size(); ++round) {
    text += Format("Round {0}:\n", round + 1) + Format("  Interval: {0}\n", roundIntervals[round]);
    text += "  Buff:\n" + BuffsText(round) + "  Enemy Gen Info:\n" + StartPointsText(round) + "\n";
  }
  return text;
}

std::string RoundData::BuffsText(size_t round) const {
  if (!roundBuffsList[round]) return "    null\n";
  std::string text;
  for (int number = 0; const auto& set : *roundBuffsList[round]) {
    text += Format("    {0}: ", ++number);
    for (const auto& [name, value] : set) text += Format("({0}, {1}) ", name, value);
    text += "\n";
  }
  return text;
}

// No list and an empty list print the same. The other three lists are read without a check, as
// they are filled together with the starts.
std::string RoundData::StartPointsText(size_t round) const {
  const auto& starts = roundStartPoints[round];
  if (!starts || starts->empty()) return "  null\n";
  std::string text;
  for (size_t i = 0; i < starts->size(); ++i) {
    text += Format("    start point: {0}\n", CellText((*starts)[i]));
    text += Format("    target point: {0}\n", CellText((*roundTargetPoints[round])[i]));
    text += Format("    gen speed: {0}s\n", (*roundGenEenmySpeed[round])[i]) + "    enemies list: ";
    for (const auto [id, count] : (*roundGenEnemyCounts[round])[i]) text += Format("({0}, {1}) ", id, count);
    text += "\n\n";
  }
  return text;
}

}  // namespace game::prototype
