/*
 * Checks two kinds of holders on one Holds: Hold handles, which can be copied and end one by one,
 * and keeps known by a name. The reports collect in `changes`, declared first because the callback
 * writes to it.
 */
#include "core/Hold.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

struct Held : testing::Test {
  std::vector<bool> changes;
  Holds holds{[this](bool isHeld) { changes.push_back(isHeld); }};
};

}  // namespace

TEST_F(Held, EndsWithTheLastOfThoseWhoHoldIt) {
  Hold view = holds.Take("view"), copy = view;
  holds.Keep("lesson");
  holds.Keep("lesson");
  {
    const Hold show = holds.Take("view");
    // One Drop ends both Keeps, since keeps of one name aren't counted.
    holds.Drop("lesson");
    view.Release();
    EXPECT_FALSE(view);
    EXPECT_TRUE(holds.IsHeldFor("view"));
    EXPECT_FALSE(holds.IsHeldFor("lesson"));
  }
  EXPECT_TRUE(holds.IsHeld());
  view = copy;
  copy.Release();
  EXPECT_EQ(changes, std::vector{true});
  view = {};
  EXPECT_FALSE(holds.IsHeld());
  EXPECT_EQ(changes, (std::vector{true, false}));
}

TEST_F(Held, IsFreeOnceForgottenWhoeverLetsGoLater) {
  Hold old = holds.Take();
  holds.Keep("lesson");
  holds.Forget();
  EXPECT_FALSE(holds.IsHeld());
  const Hold now = holds.Take();
  old.Release();
  holds.Drop("lesson");
  EXPECT_TRUE(holds.IsHeld());
  // Forget itself reports nothing, so no false stands between the two.
  EXPECT_EQ(changes, (std::vector{true, true}));
}
