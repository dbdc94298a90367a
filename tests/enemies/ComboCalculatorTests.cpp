/*
 * Checks how hits by traps build up a combo and how it runs out. Calculate takes one hit at a
 * time, while Update ends the combo once too much time has passed. Both tests need the game tables
 * in place before Init.
 */
#include <gtest/gtest.h>

#include "enemies/ComboCalculator.h"
#include "engine/testing/TestHost.h"
#include "tests/data/GameTables.h"

namespace game {
namespace {

TEST(Combo, RisesForEachOtherTrap) {
  using enum ComboTrapType;
  const ComboItem pins{0, 1, 1, Damage}, betterPins{0, 2, 101, Damage}, glove{0, 3, 6, Damage};
  const ComboItem cog{0, 4, 2, Damage, true}, spring{0, 5, 3, Displacement},
      otherSpring{0, 6, 3, Displacement};
  // A damaging trap counts when it differs in kind from the one before; 1 and 101 pass for the
  // same kind. Displacing traps are told apart by their ID. The cog, with its flag set, counts
  // just once in a combo, so its five hits give 3.
  const std::pair<std::vector<ComboItem>, int> cases[] = {
      {{pins, glove}, 2},
      {{pins, pins, pins}, 1},
      {{pins, betterPins}, 1},
      {{pins, glove, pins}, 3},
      {{spring, otherSpring, spring}, 3},
      {{cog, pins, cog, glove, cog}, 3},
  };
  TestHost host;
  UseGameTables();
  for (const auto& [hits, count] : cases) {
    ComboCalculator combo;
    combo.Init(1);
    for (const ComboItem& hit : hits) combo.Calculate(hit);
    EXPECT_EQ(combo.ComboCount(), count) << hits.size() << " hits, the last by " << hits.back().ID;
  }
}

TEST(Combo, EndsWhenNothingRenewsIt) {
  TestHost host;
  UseGameTables();
  ComboCalculator combo;
  combo.Init(1);
  const auto after = [&](double seconds) { return host.Run(seconds), combo.Update(), combo.ComboCount(); };
  combo.Calculate({Time::Now(), 1, 1});
  combo.Calculate({Time::Now(), 2, 2});
  EXPECT_EQ(after(3), 2);
  // The same trap again does not raise the count, but it renews the time: the combo outlives 3
  // seconds twice and is over 4.1 seconds after this hit. The total remains.
  combo.Calculate({Time::Now(), 2, 2});
  EXPECT_EQ(after(3), 2);
  EXPECT_EQ(after(1.1), 0);
  EXPECT_EQ(combo.TotalComboCount(), 2);
}

}  // namespace
}  // namespace game
