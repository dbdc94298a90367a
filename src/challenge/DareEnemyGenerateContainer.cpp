/*
 * Turns the challenge's wave text into rounds and draws spawn points and targets for each of them
 * at random. Fill collects the spawn points that were drawn and finally has the terrain hide the
 * rest, so it needs a map whose spawn and terminal cells are already known.
 */
#include "challenge/DareEnemyGenerateContainer.h"

#include "challenge/EnemyGeneratorInfoDare.h"
#include "levelmap/TerrainManager.h"

namespace game {

void DareEnemyGenerateContainer::Fill() {
  generateRoundInfo.clear();
  TerrainManager& terrain = TerrainManager::Instance();
  // GetLevelPoints divides by the number of spawns and draws at least one target, so neither list
  // may be empty.
  if (terrain.GetSpawnIndexes().empty() || terrain.GetTerminalIndexes().empty())
    return Log::Error("起点或终点缺失！");
  EnemyGeneratorInfoDare text;
  text.Init();
  std::vector<Int2> usedSpawns;
  for (const EnemyGeneratorInfoOneRound* written : text.PlayableRounds()) {
    EnemyGenerateRoundInfo round{.Round = GetRoundCount(),
                                 .Interval = written->Interval,
                                 .EnemyNum = written->EnemyNum,
                                 .BornSpeed = written->BornSpeed,
                                 .AdditionalBuff = written->AdditionalBuff};
    GetLevelPoints(round);
    for (const auto& cells : round.BornPoint) usedSpawns.insert(usedSpawns.end(), cells.begin(), cells.end());
    generateRoundInfo.push_back(std::move(round));
  }
  terrain.HideUnusedSpawn(usedSpawns);
}

void DareEnemyGenerateContainer::GetLevelPoints(EnemyGenerateRoundInfo& round) {
  round.TargetPoint = ShuffleList(TerrainManager::Instance().GetTerminalIndexes());
  const std::vector<Int2> spawns = ShuffleList(TerrainManager::Instance().GetSpawnIndexes());
  // The upper bound is exclusive: 3 terminals give Range(1, 4), so 1 to 3 targets.
  const int targets = Random::Range(1, static_cast<int>(round.TargetPoint.size()) + 1);
  round.TargetPoint.resize(static_cast<size_t>(targets));
  round.BornPoint.resize(round.TargetPoint.size());
  // Spawns are dealt out in turn: with 2 of them, groups 0 to 4 get 0, 1, 0, 1, 0. The target slot
  // is drawn for each group.
  for (size_t group = 0; group < round.EnemyNum.size(); ++group)
    round.BornPoint[static_cast<size_t>(Random::Range(0, targets))].push_back(spawns[group % spawns.size()]);
  std::erase_if(round.BornPoint, [](const auto& cells) { return cells.empty(); });
}

std::vector<Int2> DareEnemyGenerateContainer::ShuffleList(std::vector<Int2> list) {
  // Swaps a random cell of the first left ones to their end, then shortens that range by one.
  for (size_t left = list.size(); left > 1; --left)
    std::swap(list[static_cast<size_t>(Random::Range(0, static_cast<int>(left)))], list[left - 1]);
  return list;
}

}  // namespace game
