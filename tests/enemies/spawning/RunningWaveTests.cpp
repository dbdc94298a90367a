/*
 * Plays whole levels and checks that the waves bring the units their tables name, no more and no
 * fewer, and that none is left however roughly they are handled. Listeners gather births and
 * deaths while the condition polled by RunUntil does the harm. A second test watches a born
 * point's tip.
 */
#include <gtest/gtest.h>

#include "config/EnemyGenerateContainer.h"
#include "config/EnemyTables.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/base/Random.h"
#include "tests/level/RunStage.h"
#include "ui/UIManager.h"
#include "ui/ingame/notices/EnemyTip.h"

namespace game {
namespace {

// Adds up y, the number, per x, the kind, over all rounds, which count from 1: entries {3, 2} and
// {3, 4} give 6 for 3.
std::map<int, int> PlannedThieves() {
  const auto& waves = *GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateContainer);
  std::map<int, int> counts;
  for (int round = 1; round <= waves.GetRoundCount(); ++round)
    for (const auto& queue : waves.GetRound(round)->EnemyNum)
      for (const Int2 entry : queue) counts[entry.x] += entry.y;
  return counts;
}

// About every other second it is pushed, thrown or hurt.
void Maltreat(EnemyController& thief) {
  const Vec3 way = Quat::Euler(0, Random::Range(0.0f, 360.0f), 0) * Vec3::Forward();
  // Three of about 300 numbers act, so a unit is hit in roughly one poll of a hundred; two hits of
  // 0.51 outweigh its MaxHP.
  switch (Random::Range(0, 300)) {
    case 0:
      return thief.Pushed(way, 3, nullptr);
    case 1:
      return thief.Thrown(thief.GetTransform().Position(), way * 3, 50, nullptr);
    case 2:
      return void(thief.GetDamage(0.51f * thief.MaxHP(), nullptr));
  }
}

// Written waves, and drawn ones.
class RunningWaves : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Game, RunningWaves, testing::Values(106, 304));

TEST_P(RunningWaves, BringWhomTheyNameAndAllOfThemGoAgain) {
  std::map<int, int> born;
  std::set<EnemyDeathStyle> ends;
  RunStage stage;
  stage.Change<EnemyInfoTable>([](EnemyInfo& kind) { kind.SkillID = {}; });
  stage.Play(Format("level {0}", GetParam()));
  EventManager_::Instance().AddEventListener<LevelLogicEvent::InitEnemy>(
      [&](const LevelLogicEvent::InitEnemy& event) { ++born[event.enemyId]; });
  EventManager::Instance().AddEventListener(
      EnemyEvent::EnemyDeath, [&](EnemyController*, EnemyDeathStyle style) { ends.insert(style); });
  bool isFinite = true;
  const auto isOver = [&] {
    // Refilled at each poll, so that units which get through can't end the level early.
    stage.Level().CurrentHealth = 6;
    // A copy, because a hit can kill a unit and change the list during the loop.
    for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList())) {
      isFinite &= std::isfinite(thief->GetTransform().Position().LengthSquared());
      if (thief->IsEnabled()) Maltreat(*thief);
    }
    return stage.Level().IsOver;
  };
  ASSERT_TRUE(stage.RunUntil(isOver, 900));
  EXPECT_TRUE(isFinite);
  EXPECT_EQ(born, PlannedThieves());
  EXPECT_EQ(stage.Level().EnemyTotalCount, 0);
  EXPECT_TRUE(ends.contains(EnemyDeathStyle::Explode) && ends.contains(EnemyDeathStyle::Drown));
}

TEST(BornPoint, ShowsItsTipUntilTheWaveBegins) {
  const auto hasTip = [] {
    for (int i = 0; i < UIManager::GetOpeningUIViewCount(); ++i)
      if (UIManager::GetOpeningUI(i)->As<EnemyTip>()) return true;
    return false;
  };
  RunStage stage;
  stage.Play("level 104");
  ASSERT_TRUE(stage.RunUntil(hasTip, 10));
  ASSERT_TRUE(stage.RunUntil([&] { return stage.Level().EnemyTotalCount > 0; }, 60));
  // The first counted unit marks the start of the wave; the tip gets a second to close.
  stage.Run(1);
  EXPECT_FALSE(hasTip());
}

}  // namespace
}  // namespace game
