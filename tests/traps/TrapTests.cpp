/*
 * Puts real traps on small maps and checks when they strike, what they cost and pay back, and how
 * the map and the config store keep track of them. Pins builds a stage for each test that uses it
 * and holds the shared config of its trap, so a test sets values there and then puts traps down.
 * Tests step the game on themselves, and NextAttack stops where a strike begins, so an expected
 * time counts from wherever the call before it stopped. The last three tests wait for no strikes
 * and look at how config values are raised, cached and found.
 */
#include <gmock/gmock.h>

#include "config/CfgManager.h"
#include "config/GlobalSetting.h"
#include "core/EventIds.h"
#include "core/events/LevelLogicEvent.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/tiles/MoveTile.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameData.h"
#include "savedata/GameDataTool.h"
#include "tests/traps/TrapStage.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapContinuousSFX.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/shooting/DartsDoor.h"

namespace game {
namespace {

using testing::ElementsAre;

// values is filled from stage, so it has to stay declared after it. Row 1 leaves columns 1 to 12
// free between its two letters.
struct Pins : testing::Test {
  static constexpr int kID = TrapStage::kSpike;
  static constexpr float kStrikeAndBack = 0.55f;  // seconds of its clips
  TrapStage stage{{"##############", "S............C", ".............."}};
  TrapinfoConfigBase& values = stage.Values(kID);

  TrapBase& Put(int column = 2) { return stage.Put(kID, {1, column}); }
  // Returns as the first strike begins, which needs no thief since auto attack is on. The
  // following NextAttack thus measures a whole period, the clips plus the wait.
  TrapBase& PutRestless() {
    TrapBase& trap = Put();
    trap.ToggleAutoAttackState();
    stage.NextAttack(trap);
    return trap;
  }
  static void Limit(int most) { CfgManager::Instance().Store<TrapLimitationInfoTable>({{-1, kID, most}}); }
};

// The thief's arrival starts the delay of 1 s. He dies after the first strike, yet strikes two and
// three still follow, each 0.55 + 0.5 = 1.05 s after the one before. After the third the trap
// rests: 0.55 + 4 + 1 = 5.55 s.
TEST_F(Pins, ABurstGoesOnWithoutItsTargetAndThenTheTrapRests) {
  values.AttackTimes = 3;
  values.AttackInterval = 0.5f;
  values.WaitTime = 4;
  values.DelayTime = 1;
  TrapBase& trap = Put();
  EXPECT_EQ(stage.NextAttack(trap, 2), -1);
  EnemyController& thief = stage.Dummy({1, 2});
  EXPECT_NEAR(stage.NextAttack(trap), 1, 0.1f);
  thief.Kill(false);
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 0.5f, 0.12f);
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 0.5f, 0.12f);
  // The first thief is dead, so without a new one no fourth strike would come to be measured.
  stage.Dummy({1, 2});
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 4 + 1, 0.15f);
}

TEST_F(Pins, FactorsChangeTheCoolDownAndLaterTrapsGetTheGlobalOnes) {
  values.WaitTime = 4;
  values.DelayTime = 0;
  // Set before the trap exists, so this also shows that a new trap takes on a global factor. The
  // wait is divided by it: 4 / 2 = 2 s.
  stage.Traps().SetCDScale(2, "Card", 5);
  TrapBase& trap = PutRestless();
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 2, 0.12f);
  stage.Traps().CancelCDScale("Card");
  // A factor above 1 leaves the wait at 4 s here, while 0.5 stretches it to 4 / 0.5 = 8 s.
  trap.Decelerate(1.5f, 100);
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 4, 0.12f);
  trap.Decelerate(0.5f, 100);
  EXPECT_NEAR(stage.NextAttack(trap), kStrikeAndBack + 8, 0.12f);
}

// PutRestless returns as the attack begins, so the checks fall at 1.9 s and 2.1 s of an attack of
// 2 s. The second attack is cut off after 0.1 s.
TEST_F(Pins, AContinuousAttackLastsItsTimeUnlessItIsCutShort) {
  values.AttackDuration = 2;
  TrapBase& trap = PutRestless();
  stage.Run(1.9);
  EXPECT_TRUE(trap.IsAttack());
  stage.Run(0.2);
  EXPECT_FALSE(trap.IsAttack());
  ASSERT_GE(stage.NextAttack(trap), 0);
  stage.Run(0.1);
  trap.FinishContinuousAttack();
  stage.Step();
  // It goes back from where it has got to.
  EXPECT_EQ(trap.controller->GetCurrentAnimatorStateInfo().name, "Back");
  EXPECT_NEAR(trap.controller->GetCurrentProgress(), 0.6f, 0.02f);
}

// With a ReplaceCD of 0 there is nothing to take a share of, so the share has to come out as 0,
// and a WaitTime of 0 must still let the next strike come.
TEST_F(Pins, TimesOfZeroCountAsOver) {
  values.WaitTime = values.ReplaceCD = 0;
  stage.ShowEffects();
  TrapBase& trap = PutRestless();
  stage.MoveTo(trap, {1, 3});
  EXPECT_EQ(trap.ReplaceCDShare(), 0);
  EXPECT_GE(stage.NextAttack(trap, 2), 0);
}

TEST_F(Pins, ItWorksOnceItHasGrownInAlsoWhileTheGameStandsStill) {
  TrapBase& trap = stage.Hold(kID, {1, 2});
  const Collider& area = *trap.GetTransform().Find("Damage")->GetComponent<Collider>();
  Time::SetScale(0);
  trap.Place();
  // The cell counts as taken as soon as Place returns, before the trap has grown in.
  EXPECT_EQ(stage.Hold(kID, {1, 2}).CheckValid(), PlaceValidType::RoadHold);
  // The damage area is still off at 0.2 s and on at 0.4 s although the time scale is 0, so growing
  // in can't depend on scaled time.
  stage.Run(0.2);
  EXPECT_FALSE(area.IsEnabled());
  stage.Run(0.2);
  EXPECT_TRUE(area.IsEnabled());
  EXPECT_EQ(trap.GetTransform().LocalScale(), Vec3::One());
}

// The trap strikes without a target, so it would hurt the thief at {1, 5} if it went on working
// while it is carried over him. After the cancel it belongs to {1, 2} again and owes no wait. A
// confirmed move does start one: half of it is left after 0.5 s, which fits a wait of 1 s.
TEST_F(Pins, AMoveHaltsItAndOnlyAConfirmedOneMakesThePlayerWait) {
  TrapBase& trap = PutRestless();
  ASSERT_TRUE(trap.Move());
  EXPECT_FALSE(stage.Traps().GetTrapMapUnit({1, 2})->GroundTrap);
  trap.GetTransform().SetPosition(stage.Place({1, 5}));
  EnemyController& thief = stage.Dummy({1, 5});
  stage.Run(3);
  trap.CancelMovement();
  stage.Run(3);
  EXPECT_EQ(TrapStage::Lost(thief), 0);
  EXPECT_EQ(stage.Traps().GetTrapMapUnit({1, 2})->GroundTrap, &trap);
  EXPECT_EQ(trap.ReplaceCDShare(), 0);
  stage.MoveTo(trap, {1, 5});
  stage.Run(0.5);
  EXPECT_NEAR(trap.ReplaceCDShare(), 0.5f, 0.03f);
  EXPECT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }));
}

// When the second freeze of 2 s comes, the first still has 4 s to go, and the longer one decides.
// The upgraded trap takes over that rest: nothing happens for 3.9 s, and then the strike comes
// after the last 0.1 s plus the delay. Its metal is inactive for just as long.
TEST_F(Pins, FreezesAreCountedAndOutlastAnUpgrade) {
  TrapBase& trap = PutRestless();
  trap.Frozen(5);
  stage.Run(1);
  trap.Frozen(2);
  EXPECT_FALSE(trap.Move());
  TrapBase& next = *trap.Upgrade(0);
  const MaterialBase& metal = next.GetComponentInChildren<MaterialContainer>()->Material();
  EXPECT_EQ(stage.NextAttack(next, 3.9f), -1);
  EXPECT_FALSE(metal.IsActive);
  EXPECT_NEAR(stage.NextAttack(next), 0.1f + values.DelayTime, 0.15f);
  EXPECT_TRUE(metal.IsActive);

  // A freeze of -1 has no end of its own. Two of them need two calls of UnFrozen, so after the
  // first call even 10 s change nothing.
  next.Frozen(-1);
  next.Frozen(-1);
  next.UnFrozen();
  stage.Run(10);
  EXPECT_TRUE(next.IsFrozen());
  next.UnFrozen();
  EXPECT_GE(stage.NextAttack(next), 0);
}

// The first try asks for 11 coins of 10. The second could be paid, but its next level doesn't
// exist, so that has to be found out before any coins are taken.
TEST_F(Pins, AnUpgradeThatCannotBeMadeChangesNothing) {
  TrapBase& trap = Put();
  stage.Level().SetCoins(10);
  EXPECT_FALSE(trap.Upgrade(11));
  values.BaseInfo.NextLevelID = 9901;
  EXPECT_FALSE(trap.Upgrade(10));
  stage.Step();
  EXPECT_EQ(stage.Level().Coins(), 10);
  EXPECT_FALSE(trap.IsDestroy());
}

TEST_F(Pins, ItIsPaidForOnlyOnce) {
  TrapBase& trap = Put();
  trap.Sell(30);
  // The heir takes the cell before the sold trap has had a step to disappear. Whatever the old one
  // still does on its way out must not clear the heir from the map.
  TrapBase& heir = stage.Hold(kID, {1, 2});
  heir.Place(false);
  trap.Sell(30);
  trap.SellOnSettle();
  trap.DestroyTrap();
  EXPECT_FALSE(trap.Upgrade(0));
  stage.Step();
  EXPECT_EQ(stage.Coins(), 30);
  EXPECT_EQ(stage.Traps().GetTrapMapUnit({1, 2})->GroundTrap, &heir);
}

TEST_F(Pins, SelectingDressesItOnce) {
  TrapBase& trap = Put();
  const Renderer& cushion = *trap.Renderers.at(1);
  trap.SetSelected();
  trap.SetSelected();
  // A second selection must not add a third material, or UnSelected would leave one behind.
  ASSERT_EQ(cushion.SharedMaterials().size(), 2u);
  EXPECT_TRUE(cushion.SharedMaterials()[1]);
  trap.UnSelected();
  EXPECT_EQ(cushion.SharedMaterials().size(), 1u);
}

// The level's own trap doesn't raise the price, and the two placed by hand do: 100 * 1.2 * 1.2 =
// 144. An upgrade costs the difference of 200 - 100, times the step at which the trap was bought:
// 100 for the first and 120 for the second.
TEST_F(Pins, PricesRiseWithThosePlacedByHandAndEachTrapKeepsItsStep) {
  values.Price = 100;
  values.PriceIncreaseRate = 1.2f;
  stage.Values(kID + 100).Price = 200;
  TrapManager& traps = stage.Traps();
  stage.Level().SetCoins(120);
  TrapBase& levelsOwn = stage.Hold(kID, {1, 1});
  levelsOwn.Place(false, true);
  EXPECT_EQ(traps.GetTrapPrice(kID), 100);
  TrapBase &first = Put(2), &second = Put(3);
  EXPECT_EQ(traps.GetTrapPrice(kID), 144);
  EXPECT_EQ(traps.GetTrapUpgradePrice(first), 100);
  EXPECT_EQ(traps.GetTrapUpgradePrice(second), 120);

  TrapBase &upgraded = *second.Upgrade(120), &upgradedForNothing = *first.Upgrade(0);
  levelsOwn.Sell(0);
  stage.Step();
  EXPECT_EQ(traps.GetTrapPrice(kID), 120);
  // The second trap cost 120 and its upgrade 120, so its sale is reckoned from 240. The first cost
  // 100 and was upgraded for nothing, so it stays at 100.
  EXPECT_NEAR(traps.GetTrapSellPrice(upgraded), 240 * TrapManager::TrapSell(), 1);
  EXPECT_NEAR(traps.GetTrapSellPrice(upgradedForNothing), 100 * TrapManager::TrapSell(), 1);
  // Three sales follow two steps up. The price goes from 144 to 120 and 100, and the last sale
  // must not push it below its base.
  for (TrapBase* last : {&upgradedForNothing, &upgraded}) {
    last->Sell(0);
    stage.Step();
    EXPECT_EQ(traps.GetTrapPrice(kID), 100);
  }
  traps.GlobalPriceBuff.Set(-0.5f, -1, "Card");
  EXPECT_EQ(traps.GetTrapPrice(kID), 50);
  EXPECT_EQ(traps.GetTrapPrice(9901), -1);
}

// Without a limit the remainder is -1. The upgraded trap has another id but still fills a place.
// The held one was never placed, so destroying it must not give a place back, which would make the
// remainder 1.
TEST_F(Pins, OnlyASaleFreesAPlaceUnderTheLimit) {
  EXPECT_EQ(stage.Traps().GetTrapRemainder(kID), -1);
  Limit(2);
  Put(2);
  TrapBase& upgraded = *Put(3).Upgrade(0);
  stage.Hold(kID, {1, 4}).DestroyTrap();
  stage.Step();
  EXPECT_EQ(stage.Traps().GetTrapRemainder(kID), 0);
  upgraded.Sell(0);
  stage.Step();
  EXPECT_EQ(stage.Traps().GetTrapRemainder(kID), 1);
}

TEST_F(Pins, TheWaitForTheNextOneRunsOnlyOnceTheLevelHasStarted) {
  values.PlaceCD = 3;
  Put();
  stage.Run(1);
  // Asked by the id of the upgrade, which shares the wait. The second has run, but the full 3 s
  // are left until a listener answers that the level has started.
  EXPECT_EQ(stage.Traps().GetPlaceCDRemainderTime(kID + 100), 3);
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_bool, [](int) { return true; });
  stage.Run(1);
  EXPECT_NEAR(stage.Traps().GetPlaceCDRemainderTime(kID), 2, 0.03f);
}

TEST_F(Pins, AfterALevelTenAreSoldOneByOneAndTheRestAtOnce) {
  values.Price = 50;
  for (int column = 1; column <= 12; ++column) Put(column);
  std::vector<LevelLogicEvent::OnSettleRecycleTrapReward> heard;
  // Registered before the sale, since the first event, which carries the whole sum, would be
  // missed otherwise.
  EventManager_::Instance().AddEventListener<LevelLogicEvent::OnSettleRecycleTrapReward>(
      [&](const auto& event) { heard.push_back(event); });
  EXPECT_FLOAT_EQ(stage.Traps().GetSettleTime(), 5.1f);
  stage.Traps().SellAllTrapOnSettle();
  stage.Run(2.9);
  // Eleven events are the sum and ten single sales. The last three, with AllSold at the end, come
  // within the next 0.6 s.
  EXPECT_EQ(heard.size(), 11u);
  stage.Run(0.6);
  ASSERT_EQ(heard.size(), 14u);
  // The share is cut to a whole number for one trap and then multiplied by 12. The sum is only
  // told here and not added to the coins, unlike with SellAllTrap below.
  EXPECT_EQ(heard[0].coinReward, 12 * static_cast<int>(50 * TrapManager::TrapSell()));
  EXPECT_EQ(heard.back().operation, LevelLogicEvent::OnSettleRecycleTrapReward::AllSold);
  EXPECT_EQ(stage.Coins(), 0);

  Put();
  stage.Traps().SellAllTrap();
  EXPECT_EQ(stage.Coins(), heard[0].coinReward / 12);
}

// The layers run apart: layer 1 attacks while layer 0 waits. Later layer 1 has to find its way
// back to Wait, although layer 0 ends in Gone.
TEST_F(Pins, TheSecondLayerAndTheLastStateFindTheirWayOut) {
  TrapAnimatorController& controller = *Put().controller;
  controller.Attack(true);
  stage.Run(1.5);
  EXPECT_EQ(controller.GetCurrentAnimatorStateInfo(1).name, "Forward");
  EXPECT_EQ(controller.GetCurrentAnimatorStateInfo(0).name, "Wait");
  controller.SetBack(true, true);
  controller.SetDestroy();
  stage.Run(1.1);
  EXPECT_EQ(controller.GetCurrentAnimatorStateInfo(1).name, "Wait");
  EXPECT_EQ(controller.GetCurrentAnimatorStateInfo(0).name, "Gone");
}

TEST_F(Pins, AGrindingSoundTakesBreaks) {
  TrapContinuousSFX sound(1, 0.5f);
  sound.PlayAudio(AudioType::trap_hit_rollblade);
  // The sound isn't ticked by the stage, so it gets a Tick after each step. Any source that plays
  // counts, so nothing else may sound here.
  const auto isHeardAfter = [&](int steps) {
    for (; steps > 0; --steps) {
      stage.Step();
      sound.Tick();
    }
    return std::ranges::any_of(FindComponents<AudioSource>(), &AudioSource::IsPlaying);
  };
  // The checks fall after 45, 60 and 85 steps. With steps of about 0.02 s that is 0.9 s (sound),
  // 1.2 s (break) and 1.7 s (sound again). At 2.2 s it would still play if it had not been
  // stopped.
  EXPECT_TRUE(isHeardAfter(45));
  EXPECT_FALSE(isHeardAfter(15));
  EXPECT_TRUE(isHeardAfter(25));
  sound.Stop();
  EXPECT_FALSE(isHeardAfter(25));
}

TEST(TrapOnAMovingWall, GoesAlongAndIsClearedAway) {
  TrapStage stage({"......", ".M>>>.", "S....C"});
  // Held as a Ref because it is asked once more after Clear has destroyed the trap.
  const Ref<TrapBase> glove = &stage.Put(6, {1, 1}, TrapStage::kDown);
  LevelManager::Instance().Logic.reset();  // it only counts, and can't run
  stage.StartMovingWalls();
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 3}).moveTile; }));
  EXPECT_GT(glove->GetTransform().Position().x, stage.Place({1, 2}).x);
  EXPECT_THAT(stage.Traps().GetTrapMapUnit({1, 3})->WallTrap, testing::Contains(glove));
  Int2 origin;
  // The origin is the cell where the wall started, though the trap is by now listed under {1, 3}.
  EXPECT_TRUE(stage.Traps().TryGetTrapMoveTile(*glove, origin));
  EXPECT_EQ(origin, (Int2{1, 1}));
  stage.Traps().Clear();
  EXPECT_FALSE(glove);
  EXPECT_FALSE(stage.Traps().GetTrapMapUnit({1, 3}));
}

// Values

TEST(TrapValues, LevelsAddByBands) {
  // The first ten levels add 1 each, the next ten 10, and those above 20 add 100: level 25 gives
  // 10 + 100 + 500 = 610. Below zero the first ten already count 10 each: -12 gives -100 - 200 =
  // -300.
  const TrapUpgradeConfig::PropertyBundle bundle{"Damage", 1, 10, 100};
  for (const auto& [level, extra] : {std::pair(0, 0), {10, 10}, {15, 60}, {25, 610}, {-3, -30}, {-12, -300}})
    EXPECT_EQ(TrapInfoConfigManager::CalculateUpgradeExtraProperty(bundle, level), extra) << level;
}

TEST(TrapValues, TheLabRaisesACopy) {
  TrapStage stage({"S.C"});
  Assets::Write("TrapUpgradeConfigTable", R"(class: TrapUpgradeConfigTable
configs:
  8:
    - {NameI18NKey: A, Properties: [[Damage, 1.004, 0, 0], [LifeTime, 2.9, 0, 0], [AttenuationRate.Rate, 0.004, 0, 0]]}
    - {NameI18NKey: B, Properties: [[Damage, 10, 0, 0]]})");
  // The table has to be written first, so that the new instance finds it.
  TrapInfoConfigManager::SetNewInstance();
  auto& configs = TrapInfoConfigManager::Instance();
  const auto before = configs.GetConfig(8);
  EXPECT_EQ(configs.GetConfig(8), before);
  GameDataTool::SetTrapPropertyLevel(8, "A", 1);
  GameDataTool::SetTrapPropertyLevel(8, "B", 2);

  // Damage is 20 + 1 * 1.004 + 2 * 10 = 41.004, rounded to 41. The config fetched earlier and the
  // one asked for without upgrades both stay at 20, so raising must work on a copy.
  const auto& raised = dynamic_cast<const TrapInfo_DartsDoor&>(*configs.GetConfig(8));
  EXPECT_EQ(raised.Damage, 41);
  EXPECT_EQ(raised.LifeTime, 8);
  EXPECT_FLOAT_EQ(raised.AttenuationRate.Rate, 0.804f);
  EXPECT_EQ(before->Damage, 20);
  EXPECT_EQ(configs.GetConfig(8, false)->Damage, 20);
  const TrapDetailInfoData line = configs.GetDetailInfo(208, TrapDetailType::Damage);
  EXPECT_THAT((std::vector{line.lv1, line.lv2, line.lv3, line.lv4}), ElementsAre("41", "56", "77", ""));

  // An archive is loaded whose levels are the same, but the other way round.
  GameData other = *GameDataTool::Record();
  // Damage becomes 20 + 10 + 2 * 1.004 = 32.008, rounded to 32.01. A cache that compared just the
  // sum of the levels, 3 both times, would still answer 41.
  other.trapManualData.TrapUpgradeInfo[8].PropertyLevel = {{"B", 1}, {"A", 2}};
  DataArchiveManager::Instance().Save(other);
  GameDataTool::InitAccountData();
  EXPECT_FLOAT_EQ(configs.GetConfig(8)->Damage, 32.01f);
}

TEST(TrapValues, EveryRowHasSomeAndAMissingOneIsTold) {
  TrapStage stage({"S.C"});
  auto& configs = TrapInfoConfigManager::Instance();
  for (const TrapInfo& row : CfgManager::GetTable<TrapInfoTable>())
    EXPECT_EQ(configs.GetConfig(row.ID)->BaseInfo.ID, row.ID);
  // The row names a class but has no values set, so the defaults of the class serve. It is asked
  // for twice and the error may be logged once. An id without a row gives null.
  CfgManager::Instance().Store<TrapInfoTable>({{.ID = 77, .Note = "New", .Config = "TrapInfo_DartsDoor"}});
  for (int i = 0; i < 2; ++i) EXPECT_EQ(configs.GetConfig(77)->Get<int>("LifeTime"), 20);
  EXPECT_EQ(stage.TakeLog(LogLevel::Error), std::vector<std::string>{"77(New) not set Config"});
  EXPECT_FALSE(configs.GetConfig(78));
}

}  // namespace
}  // namespace game
