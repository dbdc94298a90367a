/*
 * Checks the round records of the prototype editor, from one generator's queue up to the whole set
 * of rounds. Rounds holds what is being edited. RoundData takes a snapshot of it through
 * UpdateData, goes through Serialize and Deserialize, and fills a fresh Rounds by Init. The texts
 * of ToString stand in for a comparison field by field.
 */
#include <gtest/gtest.h>

#include "editor/prototype/model/RoundData.h"
#include "engine/testing/TestHost.h"

namespace game::prototype {

TEST(PrototypeRounds, ReordersAQueue) {
  // An entry is taken out first and then put in at the new index, so 0 to 2 turns 123 into 231. An
  // index outside the queue, 3 or -1 here, leaves the order alone.
  const std::tuple<int, int, std::string> cases[] = {
      {0, 2, "231"}, {2, 0, "312"}, {1, 3, "123"}, {-1, 0, "123"}};
  for (const auto& [from, to, order] : cases) {
    Rounds::EnemyGenInfo info;
    for (const int id : {1, 2, 3}) info.AddEnemy(id);
    info.Reorder(from, to);
    std::string ids;
    for (const EnemyCount entry : info.EnemyGenQueue) ids += ToText(entry.id);
    EXPECT_EQ(ids, order) << from << " to " << to;
  }
}

TEST(PrototypeRounds, ExpandsAQueueByItsCounts) {
  // A count of zero or below adds nothing, so only the 7 twice and the 9 once come out.
  const Rounds::EnemyGenInfo info{.EnemyGenQueue = {{7, 2}, {4, 0}, {9, 1}, {5, -1}}};
  EXPECT_EQ(info.GetEnemyQueueTemp(), std::queue<int>({7, 7, 9}));
}

TEST(PrototypeRounds, ASetHasABuffOnce) {
  TestHost host;
  Rounds::RoundInfo round;
  EXPECT_FALSE(round.GetRandomBuffs());
  // -1 means that there is no such set yet; IncreaseBuffs has to make it first.
  EXPECT_EQ(round.AddBuff(0, "A", 1), -1);
  round.IncreaseBuffs();
  EXPECT_EQ(round.ChangeBuff(0, "B", 1), 1);
  EXPECT_EQ(round.AddBuff(0, "A", 1), 0);
  // The second "A" is refused with 1, and the set keeps the old value.
  EXPECT_EQ(round.AddBuff(0, "A", 2), 1);
  EXPECT_EQ(*round.GetRandomBuffs(), (BuffSet{{"A", 1}}));
}

TEST(PrototypeRounds, TheRecordKeepsAllButWhatIsEmpty) {
  TestHost host;
  Rounds rounds;
  rounds.RoundInfos.resize(2);
  Rounds::RoundInfo& first = rounds.RoundInfos[0];
  first.Interval = 1.5f;
  first.IncreaseBuffs();
  first.IncreaseBuffs();
  first.AddBuff(1, "A", 1);
  // This generator keeps an empty queue, and buff set 0 stays empty too; neither may show up in
  // the record.
  first.AddGeneratortInfo({0, 0});
  first.AddGeneratortInfo({1, 0});
  *first.GetGeneratorInfo({1, 0}) = {.EnemyGenQueue = {{5, 3}}, .Target = {2, 3}, .GenSpeed = 2};

  RoundData data;
  data.UpdateData(rounds);
  // A second update must replace the first, or the rounds would be listed twice.
  data.UpdateData(rounds);
  EXPECT_EQ(data.ToString(),
            "Total rounds: 2\n"
            "Round 1:\n  Interval: 1.5\n  Buff:\n    1: (A, 1) \n  Enemy Gen Info:\n    start point: (1, 0)\n"
            "    target point: (2, 3)\n    gen speed: 2s\n    enemies list: (5, 3) \n\n\n"
            "Round 2:\n  Interval: 0\n  Buff:\n    null\n  Enemy Gen Info:\n  null\n\n");

  RoundData stored;
  stored.Deserialize(data.Serialize());
  Rounds again;
  again.Init(stored);
  // The restored rounds lack the empty set and the empty generator, so both are taken from the
  // source before the texts can match.
  first.RemoveBuffs(0);
  first.RemoveGeneratorInfo({0, 0});
  EXPECT_EQ(again.ToString(), rounds.ToString());
}

}  // namespace game::prototype
