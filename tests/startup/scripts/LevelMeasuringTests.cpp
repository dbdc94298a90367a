/*
 * Measures one level twice in the same stage, with no starting coins, expecting the same six lost
 * candies each time.
 */
#include "tests/level/RunStage.h"

using namespace game;

TEST(LevelMeasuring, CountsTheLostCandyEachTime) {
  RunStage stage;
  stage.ShortenWaves(8);
  stage.Change<LevelInfoTable>([](LevelInfo& level) { level.InitialCoin = {0, 0, 0}; });
  for (int i = 0; i < 2; ++i) {
    stage.Play("measure 104 Easy Entrance");
    EXPECT_TRUE(stage.Logged("measured: 104 Easy Entrance lost, candies 6"));
  }
}
