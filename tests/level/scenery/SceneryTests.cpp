/*
 * Plays levels through RunStage and checks how the things around the road answer taps, keys,
 * events and restarts. Script lines given to Play drive the level, while some tests send events on
 * the bus or change a component directly. The level and its managers are singletons, so a Restart
 * in the middle of a test shows what ends with a run. Effects take time, hence the seconds of play
 * before the checks.
 */
#include <gtest/gtest.h>

#include "core/events/CoinBagEvent.h"
#include "core/events/EnvironmentEvent.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/sound/AudioSource.h"
#include "level/EnvironmentManager.h"
#include "level/scenery/AnimationTerminal.h"
#include "level/scenery/Coconut.h"
#include "level/scenery/Egg.h"
#include "level/scenery/FrozenSurface.h"
#include "level/scenery/GoldPackage.h"
#include "level/scenery/TrapWallTip.h"
#include "level/scenery/TwistedEggMachine.h"
#include "levelmap/TerrainManager.h"
#include "savedata/AchievementTypes.h"
#include "shop/ShopManager.h"
#include "tests/analytics/publisher/ScriptedAds.h"
#include "tests/level/RunStage.h"

namespace game {
namespace {

TEST(Scenery, ABlockOfIceSaysWhatItIsAlsoBehindOtherWalls) {
  RunStage stage;
  stage.Play("level 104\nanswer off\nwait 2\ntap-cell 4 5\nwait 0.1");
  EXPECT_TRUE(stage.FindOpen("TipsMessageView"));
}

TEST(Scenery, TheStandShowsTheCandyThatIsLeftAndTheWaterFreezesOnce) {
  RunStage stage;
  stage.Play("level 104\nwait-for round 1 10");
  const auto standing = [&] {
    stage.Run(2.5);
    return std::ranges::count_if(EnvironmentManager::Instance().GetLastStageTerminal()->Animators,
                                 [](const auto& candy) { return candy->Owner().IsActive(); });
  };
  stage.LoseCandy(2);
  EXPECT_EQ(standing(), 4);
  stage.LoseCandy(4);
  UIManager::CloseView("CandyLostPanel");
  stage.Level().Revive();
  EXPECT_EQ(standing(), 5);

  // The second freeze meets water that is already frozen and must not lay another surface over it.
  // Melting takes time, so two seconds pass before the last check.
  for (int i = 0; i < 2; ++i) EventManager_::Instance().DispatchEvent<EnvironmentEvent::WaterFreeze>();
  EXPECT_EQ(FindComponents<FrozenSurface>().size(), 1);
  EventManager_::Instance().DispatchEvent<EnvironmentEvent::WaterMelt>();
  stage.Run(2);
  EXPECT_FALSE(FindComponent<FrozenSurface>());
}

TEST(Scenery, TheToadstoolPaysFiveTimesInEachRun) {
  RunStage stage;
  stage.Play("level 104\nanswer off");
  // Fourteen taps, of which five pay. The totals fit a start of 280 and 2 coins a time: 280 + 5 *
  // 2 = 290 here, and 280 + 2 = 282 after one tap in the next run, where the count starts afresh.
  for (int taps = 0; taps < 7; ++taps) stage.Play("tap Props/Bouncer\ntap Props/Bouncer\nwait 1");
  stage.Play("expect coins 290");
  EXPECT_TRUE(GameDataTool::IsUnlockedAchievement(AchievementType::WAWOO));
  LevelManager::Instance().Restart(true);
  stage.Play("answer on\nwait-for level 104 20\ntap Props/Bouncer\nwait 1\nexpect coins 282");
}

TEST(Scenery, ABagOfCoinsWaitsWhenItIsTurnedDownAndGoesWhenItHasPaid) {
  RunStage stage;
  ScriptedAds& ads = ScriptedAds::Start();
  stage.Play("level 104\nanswer off");
  const Ref<GoldPackage> onMap = &SceneObject::Create("Bag").Add<GoldPackage>();
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Create{});
  // Each pair holds a way to tap a bag and a check that it is still there, so the bag on the map
  // and the one on the screen go through the same steps.
  const std::pair<Action, std::function<bool()>> bags[] = {
      {[&] { onMap->Click(); }, [&] { return onMap.Get() != nullptr; }},
      {[&] { stage.Press("GoldPackItem/Root/Bg"); },
       [&] { return stage.FindOpen("GoldPackItem") != nullptr; }}};
  for (const auto& [tap, isThere] : bags) {
    const int coins = stage.Level().Coins();
    stage.Run(1.5);
    tap();
    stage.Press("GamingAdPopUp/Bg/CloseBtn");
    stage.Run(1.5);
    // Turning the offer down keeps the bag, and the second tap needs it. Coins paid for closing
    // would show in the sum at the end.
    ASSERT_TRUE(isThere());
    tap();
    stage.Press("GamingAdPopUp/Bg/WatchAdBtn");
    ads.Watch();
    stage.Run(3);
    EXPECT_FALSE(isThere());
    EXPECT_EQ(stage.Level().Coins(), coins + ShopManager::Instance().GetGlobalData()->gameAdCoins);
  }
}

TEST(Scenery, WallsGlowForAWallTrapAndTheWindBlowsForOneRun) {
  RunStage stage;
  stage.Play("level 104\nanswer off\nwait 1");
  SceneObject& wall = SceneObject::Create("Wall");
  const auto paint = std::make_shared<Material>();
  wall.Add<ShapeRenderer>().SetSharedMaterial(paint);
  wall.Add<TrapWallTip>();
  // Escape comes right after the key that lights the wall, so its turn shows the glow going out
  // and not merely staying off.
  for (const auto& [key, glows] : {std::pair{"1", false}, {"3", true}, {"Escape", false}}) {
    stage.Play(Format("key {0}\nwait 0.2", key));
    EXPECT_EQ(paint->Float("CandyIntensity") > 0, glows) << key;
  }

  const auto winds = [&] {
    stage.Run(0.5);
    return std::ranges::count_if(FindComponents<AudioSource>(), [](const AudioSource* source) {
      return source->loop && source->IsPlaying() && source->clip->Name() == "environment";
    });
  };
  EXPECT_EQ(winds(), 1);
  LevelManager::Instance().Restart(true);
  EXPECT_EQ(winds(), 1);
  EnvironmentManager::Instance().OnClear();
  EXPECT_EQ(winds(), 0);
}

TEST(Scenery, TheTreasureBoxOpensForARowOfOneColour) {
  RunStage stage;
  stage.Play("level 105\nanswer off");
  const auto swap = [&](int first, int second) {
    stage.Play(Format("tap TreasureBox/Tile{0}\nwait 0.3\ntap TreasureBox/Tile{1}\nwait 1.5", first, second));
    return stage.Level().Coins() - 300;
  };
  // White, black, black above black, white, white. The first two pairs are no neighbours.
  EXPECT_EQ(swap(3, 4), 0);
  EXPECT_EQ(swap(1, 5), 0);
  // The tiles are numbered from 1, row by row, so 1 lies right above 4. Swapping this white and
  // black leaves three black above three white, and the box pays 50.
  EXPECT_EQ(swap(1, 4), 50);
}

TEST(Scenery, TheEggMachineGivesOnlyInPlay) {
  RunStage stage;
  stage.Play("level 106\nanswer off");
  auto& rewards = FindComponent<TwistedEggMachine>()->rewards;
  // Leaves a single reward in the machine, so that the turn can give nothing else. The first
  // entry's point is carried over, which lets the next call start from this one's list.
  const auto turnFor = [&](TwistedEggMachine::RewardType type, std::vector<float> values) {
    rewards = {{rewards[0].Point, type, values}};
    stage.Play("tap EggMachine/Body\nwait 4.8");
  };
  using enum TwistedEggMachine::RewardType;
  stage.Level().SetCoins(300);
  // The level isn't in play yet, so this turn gives nothing and the 300 stay. In the round below
  // the same 7.9 pays 7, as the fraction is dropped: 300 + 7 = 307.
  turnFor(Coin, {7.9f});
  stage.Play("expect coins 300\nanswer on\nwait-for round 1 10");
  turnFor(Coin, {7.9f});
  turnFor(Enemy, {1});
  stage.Play("expect coins 307\nexpect enemies 1");
  const Ref<EnemyController> thief = EnemyGenerator::Instance().EnemyList().at(0);
  stage.Play("wait 4");
  const float health = thief->CurrHP();
  turnFor(Bomb, {60, 5});
  EXPECT_EQ(thief->CurrHP(), health - 5);
}

TEST(Scenery, AnAppleHurtsAThiefStaysOnItsHeadAndHangsThereAgainInTheNextRun) {
  RunStage stage;
  stage.Play("level 105\nanswer off\nmeet 2");  // or the game would stop to introduce him
  const auto applesInTree = [] {
    return std::ranges::count_if(FindComponents<Coconut>(), [](const Coconut* apple) {
      return apple->GetTransform().Position().y > 1.5f;
    });
  };
  Ref<EnemyController> thief;
  // A speed factor of 0 keeps the thief on his cell, where the apples shaken from the tree can hit
  // him.
  EnemyGenerator::Instance().Generate(
      2, Int2{4, 4}, {6, 13}, [&](EnemyController& unit) { thief = &unit, unit.SetSpeedFactor(0); }, 0);
  stage.Play("wait 1\nanswer on\nwait 1\nanswer off\ntap AppleTree/Tree\nwait 1\ntap AppleTree/Tree\nwait 1");
  EXPECT_LT(thief->CurrHP(), thief->MaxHP());
  EXPECT_TRUE(thief->GetComponentInChildren<Coconut>());
  EXPECT_LT(applesInTree(), 3);
  LevelManager::Instance().Restart(true);
  stage.Step();
  EXPECT_EQ(applesInTree(), 3);
  // Three in the tree and three altogether: the apple from the thief's head isn't left over beside
  // a new one.
  EXPECT_EQ(FindComponents<Coconut>().size(), 3);
}

TEST(Scenery, WhoKeepsLosingFindsAnEggThatHatchesOnTheRoad) {
  RunStage stage;
  GameDataTool::UnlockLevel(104);
  for (int losses = 0; losses < 3; ++losses) GameDataTool::AddLevelPlayedTimes(104, LevelMode::Easy, false);
  stage.Play("level 104\nanswer off");
  const Ref<Egg> egg = FindComponent<Egg>();
  ASSERT_TRUE(egg);
  bool isHelped = false;
  EventManager_::Instance().AddEventListener<LevelLogicEvent::EnableHelpMode>([&] { isHelped = true; });
  const auto dropOn = [&](Int2 cell, bool isWindowLeft = false) {
    // Pointer places count from the middle of the screen: 960 and 540 are half of 1920 by 1080.
    const auto seen = [](Vec3 place) { return Camera::Main()->WorldToScreen(place).XY() - Vec2{960, 540}; };
    // Named with its class because RunStage's own Press, which takes an object's name, hides this
    // one.
    stage.GameStage::Press(seen(egg->GetTransform().Position() + Vec3::Up() * 0.5f));
    for (int i = 0; i < 3; ++i)
      stage.MoveTo(seen(TerrainManager::Instance().GridIndex2Position(cell) + Vec3::Up() * 2));
    if (isWindowLeft) Input::LetGo();
    stage.Release();
    stage.Run(2);
  };
  const Vec3 nest = egg->GetTransform().Position();
  dropOn({6, 6});
  EXPECT_TRUE(egg && egg->GetTransform().Position() == nest && !isHelped);
  // The cell is the one that works below. What sends the egg home here is that the pointer leaves
  // the window.
  dropOn({6, 7}, true);
  EXPECT_TRUE(egg && egg->GetTransform().Position() == nest && !isHelped);
  dropOn({6, 7});
  EXPECT_TRUE(!egg && isHelped);
}

}  // namespace
}  // namespace game
