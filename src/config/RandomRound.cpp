/*
 * Draws one round of enemies at random within the limits of a rule row. Draw first picks pairs of
 * born and target cells, and their number sets how many enemy queues are made. Each queue starts
 * with one of the cheapest kinds and then spends its share of a common budget on more. Buffs,
 * interval and pace come last, the pace from the longest queue. The kinds must stay sorted by cost
 * throughout, since both the starting enemy and the purchases depend on it.
 */
#include "config/RandomRound.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "config/EnemyType.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace game::RandomRound {

namespace {

using Kinds = std::vector<const EnemyInfo*>;
using Queue = std::vector<Int2>;  // (enemy, count)

// Both ends count: the + 1 is needed because the range's end is excluded, so (2, 4) gives 2, 3 or
// 4.
int DrawFrom(Int2 range) { return Random::Range(range.x, range.y + 1); }

size_t DrawIndex(size_t low, size_t end) {
  return static_cast<size_t>(Random::Range(static_cast<int>(low), static_cast<int>(end)));
}

void GetRandomBornAndTarget(const EnemyGeneratorInfoRandom& rules, int count, EnemyGenerateRoundInfo& round) {
  std::vector<Int2>& cells = round.BornPoint.emplace_back(rules.BornPoint);
  // Born and target cells belong together by index. Both lists are cut to the shorter length, and
  // below each drop removes the same index from both.
  cells.resize(std::min(cells.size(), rules.TargetPoint.size()));
  round.TargetPoint = rules.TargetPoint;
  round.TargetPoint.resize(cells.size());
  while (std::ssize(cells) > std::max(count, 0)) {
    const auto dropped = static_cast<ptrdiff_t>(DrawIndex(0, cells.size()));
    cells.erase(cells.begin() + dropped);
    round.TargetPoint.erase(round.TargetPoint.begin() + dropped);
  }
}

// The cheapest first.
Kinds DrawKinds(const EnemyGeneratorInfoRandom& rules, int maxTypeCount) {
  Kinds kinds;
  for (const int id : rules.EnemyType)
    if (const EnemyInfo* row = CfgManager::GetTable<EnemyInfoTable>().GetRecord(id)) kinds.push_back(row);
  const size_t all = kinds.size();
  const size_t wanted = std::min(all, static_cast<size_t>(std::max(maxTypeCount, 0)));
  const int elites = rules.EliteTypeRange == Int2() ? 0 : DrawFrom(rules.EliteTypeRange);

  for (size_t i = 0; i < all / 2; ++i) std::swap(kinds[i], kinds[DrawIndex(0, all)]);
  // The second half is swapped from the back, so that each position gets its turn once over the
  // two loops.
  for (size_t i = all; i-- > all / 2;) std::swap(kinds[i], kinds[DrawIndex(0, all)]);
  // Moves elites to the front, where the cut to the wanted number can't remove them. The drawn
  // number is a minimum as far as the pool and the wanted number allow: other elites may stay in
  // front by chance.
  for (size_t i = 0, front = 0; i < all && front < wanted && static_cast<int>(front) < elites; ++i)
    if (kinds[i]->Type == EnemyType::Elite) std::swap(kinds[i], kinds[front++]);
  kinds.resize(wanted);
  // The sort has to follow the cut. Sorting first would leave only the cheapest kinds.
  std::ranges::stable_sort(kinds, {}, &EnemyInfo::Integral);
  return kinds;
}

// Some of them, at least one, in their order.
Kinds Select(const Kinds& kinds) {
  // Needs at least one kind, and then gives at least one, which SelectEnemy relies on.
  const size_t count = DrawIndex(1, kinds.size() + 1);
  Kinds kept;
  for (size_t left = kinds.size(); left > 0 && kept.size() < count; --left) {
    const size_t need = count - kept.size();
    // Walks from the dearest down. With 3 still needed, about one kind in three is passed over;
    // once only as many are left as are needed, all of them are kept, so the count is reached.
    if (left > need && Random::Value() < 1 / static_cast<float>(need)) continue;
    kept.push_back(kinds[left - 1]);
  }
  std::ranges::reverse(kept);
  return kept;
}

// Keeps one entry per enemy, in the order of first purchase: 7, 9, 7 becomes (7, 2), (9, 1).
void Enqueue(Queue& queue, int id) {
  const auto entry = std::ranges::find(queue, id, &Int2::x);
  entry == queue.end() ? queue.push_back({id, 1}) : void(++entry->y);
}

// Buys up to maxCount, never a dearer one than the last, and gives what is left of the budget.
int SelectEnemy(Queue& queue, const Kinds& kinds, int budget, int maxCount) {
  size_t upper = kinds.size();
  for (int picked = 0; picked < maxCount && budget > 0; ++picked) {
    // What each remaining purchase may cost if the budget is to fill all places. With costs 10, 20
    // and 50, a budget of 90 and 3 places, the average is 30, so 50 is bought. The 40 left average
    // 20, which leads to 20 and 20 and uses up the budget.
    const float average = static_cast<float>(budget) / static_cast<float>(maxCount - picked);
    size_t low = kinds.size() - 1;
    for (size_t i = 0; i < kinds.size(); ++i)
      if (average > static_cast<float>(kinds[i]->Integral)) low = i;
    if (low + 1 < kinds.size()) ++low;
    if (low > upper) break;
    size_t pick = DrawIndex(low, upper);
    // Steps down to a kind that the budget can pay, and gives up when even the cheapest is too
    // dear.
    for (; kinds[pick]->Integral > budget; --pick)
      if (pick == 0) return budget;
    Enqueue(queue, kinds[pick]->ID);
    budget -= kinds[pick]->Integral;
    upper = pick + 1;
  }
  return budget;
}

// Evenly; what is left over goes to one of them.
std::vector<int> Share(int amount, size_t groups) {
  // Sharing 11 among 3 gives 3 each, and one of them gets the other 2. There must be at least one
  // group.
  std::vector<int> shares(groups, amount / static_cast<int>(groups));
  shares[DrawIndex(0, groups)] += amount % static_cast<int>(groups);
  return shares;
}

std::vector<Queue> GetRandomEnemyGenerator(const EnemyGeneratorInfoRandom& rules, size_t groups,
                                           int maxTypeCount) {
  // Each group's first enemy takes a place in advance; only the rest is shared out.
  const int freePlaces = rules.MaxEnemyCount - static_cast<int>(groups);
  if (freePlaces < 0) {
    Log::Error("[随机刷怪表配置出错] 出生点数量大于最大怪物数量！");
    return {};
  }
  const Kinds kinds = DrawKinds(rules, maxTypeCount);
  if (kinds.empty() || groups == 0) return {};

  // Each queue begins with one of the cheapest, whatever the budget.
  const int minCost = kinds[0]->Integral;
  // As the kinds are sorted, those of the lowest cost are exactly the first ones.
  const auto cheapest = static_cast<size_t>(std::ranges::count(kinds, minCost, &EnemyInfo::Integral));
  std::vector<Queue> queues(groups);
  for (Queue& queue : queues) Enqueue(queue, kinds[DrawIndex(0, cheapest)]->ID);
  // The first enemies are paid for here: a budget of 100 with 3 groups and a lowest cost of 10
  // leaves 70. If they cost more than the budget, the queues stay at one enemy each.
  const int spare = rules.EnemyIntegral - minCost * static_cast<int>(groups);
  if (spare < 0) return queues;

  const std::vector<int> budgets = Share(spare, groups);
  const std::vector<int> places = Share(freePlaces, groups);
  int unspent = 0;
  for (size_t i = 0; i < groups; ++i) unspent += SelectEnemy(queues[i], Select(kinds), budgets[i], places[i]);
  Queue& lucky = queues[DrawIndex(0, groups)];
  SelectEnemy(lucky, Select(kinds), unspent, freePlaces);
  return queues;
}

std::vector<OrderedMap<std::string, float>> GetRandomBuff(const EnemyGeneratorInfoRandom& rules) {
  const int all = static_cast<int>(rules.BuffPool.size());
  if (all == 0) return {};
  OrderedMap<std::string, float> buffs;
  // Counts how many buffs may be left out, not how many must be. With 4 in the pool and 2 drawn,
  // the round gets 2 to 4 buffs.
  int skips = all - std::min(DrawFrom(rules.BuffCountRange), all);
  for (const auto& [name, range] : rules.BuffPool) {
    if (skips > 0 && Random::Value() < 1 / static_cast<float>(all))
      --skips;
    else
      buffs[name] = std::floor(Random::Range(range.x, range.y));
  }
  return {buffs};
}

int GetMaxGroupEnemyLength(const std::vector<Queue>& queues) {
  int longest = 0;
  for (const Queue& queue : queues) {
    int length = 0;
    // Adds up enemies, not entries: (7, 2), (9, 1) has length 3.
    for (const Int2 entry : queue) length += entry.y;
    longest = std::max(longest, length);
  }
  return longest;
}

}  // namespace

EnemyGenerateRoundInfo Draw(const EnemyGeneratorInfoRandom& rules) {
  EnemyGenerateRoundInfo round;
  // Has to come first, because the number of target cells left is the number of queues.
  GetRandomBornAndTarget(rules, DrawFrom(rules.BornPointRange), round);
  round.EnemyNum =
      GetRandomEnemyGenerator(rules, round.TargetPoint.size(), DrawFrom(rules.MaxEnemyTypeRange));
  round.AdditionalBuff = GetRandomBuff(rules);
  round.Interval = Random::Range(rules.IntervalRange.x, rules.IntervalRange.y);
  // Without enemies only the interval is kept, and the division below, which needs a length of at
  // least 1, isn't reached.
  if (round.EnemyNum.empty()) return {.Interval = round.Interval};
  // Spreads the longest queue over the round: a duration of 30 and 10 enemies give 3. Shorter
  // queues share this value.
  round.BornSpeed = rules.RoundDuration / static_cast<float>(GetMaxGroupEnemyLength(round.EnemyNum));
  return round;
}

}  // namespace game::RandomRound
