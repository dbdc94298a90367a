/*
 * Prepares the waves of a level as a list with one slot for each round of the range. Both ways to
 * fill it share RoundsOf, which looks up the rows and makes a round of each: a copy for written
 * waves, a draw for random ones.
 */
#include "config/EnemyGenerateContainer.h"

#include "config/RandomRound.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace game {

namespace {

template <class Table, class Make>
std::vector<EnemyGenerateRoundInfo> RoundsOf(Table table, int level, LevelMode mode, Int2 range, Make make) {
  // Made in full size at once, so the rounds after a missing row exist but are empty.
  std::vector<EnemyGenerateRoundInfo> rounds(static_cast<size_t>(range.y - range.x));
  for (int round = range.x; round < range.y; ++round) {
    // The table counts rounds from 1: the range (10, 12) reads rows 11 and 12 into slots 0 and 1.
    const auto* row = table.GetRecord(level, round + 1, mode);
    if (!row) {
      Log::Error("level: {0}, mode: {1}, round: {2} enemy generator is Null!", level, ToText(mode), round);
      break;
    }
    EnemyGenerateRoundInfo& info = rounds[static_cast<size_t>(round - range.x)] = make(*row);
    info.Round = round;
    info.IsSuperRound = row->IsSuperRound;
    info.IsVariationAudio = row->IsVariationAudio;
  }
  return rounds;
}

}  // namespace

void EnemyGenerateContainer::Fill(EnemyGeneratorInfoTable table, int level, LevelMode mode, Int2 roundRange) {
  // An empty range leaves the rounds of an earlier call in place.
  if (roundRange.y > roundRange.x)
    generateRoundInfo = RoundsOf(table, level, mode, roundRange, std::identity());
}

void EnemyGenerateContainer::Fill(EnemyGeneratorInfoRandomTable table, int level, LevelMode mode,
                                  Int2 roundRange, int randomSeed) {
  if (roundRange.y <= roundRange.x) return;
  // Must come before the draws, which run in the order of the rounds.
  Random::Seed(static_cast<uint32_t>(randomSeed));
  generateRoundInfo = RoundsOf(table, level, mode, roundRange, RandomRound::Draw);
}

const EnemyGenerateRoundInfo* EnemyGenerateContainer::GetRound(int round) const {
  // Round 0 wraps around to the largest index and so fails the range check, as negative rounds do.
  const auto index = static_cast<size_t>(round) - 1;
  return index < generateRoundInfo.size() ? &generateRoundInfo[index] : nullptr;
}

}  // namespace game
