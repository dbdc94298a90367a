/*
 * Follows an enemy from the request to its arrival: it may count from the moment it is asked for,
 * is listed once it is built, stays disabled during its entrance and is only then handed to the
 * caller's callback. A request can fail or be cleared between these steps, so the tests let time
 * pass before they compare count, list and arrivals. The last tests turn to a born point's marker
 * and to scene objects that deal with events.
 */
#include <gtest/gtest.h>

#include "core/events/TutorialEvent.h"
#include "enemies/spawning/EnemyEnterChecker.h"
#include "enemies/spawning/EnemyShow.h"
#include "enemies/spawning/HelperBornPoint.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/BoxCollider.h"
#include "levelmap/signs/BornPointController.h"
#include "tests/enemies/EnemyStage.h"

namespace game {
namespace {

// Keeps units in the order in which their callbacks ran. The callback points to this object, which
// must outlive pending requests.
struct Arrivals {
  std::vector<Ref<EnemyController>> units;
  void Request(int id, int show, Int2 goal = {0, 5}) {
    EnemyGenerator::Instance().Generate(
        id, Int2{0, 0}, goal, [this](EnemyController& unit) { units.push_back(&unit); }, show);
  }
};

TEST(EnemyGenerator, KeepsTheCountRightWhateverGoesWrong) {
  EnemyStage stage({"S....C"});
  stage.ChangeKind(2, [](EnemyInfo& row) { row.Res = "Enemies/Nobody.prefab"; });
  stage.ChangeKind(3, [](EnemyInfo& row) { row.Res = "Enemies/Parts/Shoe"; });
  Arrivals arrivals;
  arrivals.Request(999, 0);
  // An unknown id is turned down within the call and never counted. The other three count at once,
  // and each has to be taken off when it fails, so 3 is back at 0 after 0.2 s.
  EXPECT_EQ(stage.enemyCount, 0);
  arrivals.Request(2, 0);
  arrivals.Request(3, 0);
  arrivals.Request(1, 0, {-1, 99});
  EXPECT_EQ(stage.enemyCount, 3);
  stage.Run(0.2);
  for (const char* error : {"no enemy 999", "Not Find EnemyController Component", "no route 99"})
    EXPECT_TRUE(stage.Logged(error)) << error;
  stage.TakeLog();
  EXPECT_EQ(stage.enemyCount, 0);

  arrivals.Request(1, 0);
  // The request is still pending here, so clearing has to cancel it too: no unit may arrive, stay
  // below the root or be left in the count.
  EnemyGenerator::Instance().Clear(false);
  stage.Run(0.2);
  EXPECT_EQ(stage.enemyCount, 0);
  EXPECT_TRUE(arrivals.units.empty());
  EXPECT_EQ(EnemyGenerator::Instance().enemyRoot()->GetTransform().ChildCount(), 0u);
}

TEST(EnemyGenerator, ClearsOneCampAndCountsOnlyThievesThatItShould) {
  EnemyStage stage({"S....C"});
  stage.ChangeKind(2, [](EnemyInfo& row) { row.IsEnemyCamp = false; });
  EnemyGenerator& generator = EnemyGenerator::Instance();
  EnemyController& ally = stage.Stand({0, 1}, 2);
  stage.Stand({0, 2});
  generator.Generate(1, stage.Place({0, 3}), {0, 5}, nullptr, 0, true);
  stage.Run(0.1);
  // Three units were asked for but one counts. Clearing the enemy camp leaves only the ally, whose
  // kind has IsEnemyCamp off.
  EXPECT_EQ(stage.enemyCount, 1);
  generator.ClearEnemyByCamp(true);
  EXPECT_EQ(stage.enemyCount, 0);
  EXPECT_EQ(generator.EnemyList(), std::vector{Ref(&ally)});
}

TEST(EnemyShow, HoldsTheUnitUntilItsEntranceIsOver) {
  // Time runs from the moment the unit is listed to its callback, and highest is the greatest y
  // seen on the way. Number 42 is over at once like 0, and -1 gives the same figures as 3.
  struct Case {
    int show;
    float seconds, highest;
  };
  for (const Case test :
       {Case{0, 0, 0}, {42, 0, 0}, {1, 0.7f, 10}, {2, 0.8f, 0}, {3, 0.8f, 2}, {-1, 0.8f, 2}}) {
    SCOPED_TRACE(test.show);
    EnemyStage stage({"S....C"});
    Arrivals arrivals;
    arrivals.Request(1, test.show);
    const auto& units = EnemyGenerator::Instance().EnemyList();
    ASSERT_TRUE(stage.RunUntil([&] { return !units.empty(); }));
    const float start = Time::Now();
    float highest = 0;
    ASSERT_TRUE(stage.RunUntil([&] {
      highest = std::max(highest, stage.PlaceOf(*units[0]).y);
      EXPECT_EQ(units[0]->IsEnabled(), !arrivals.units.empty());
      return !arrivals.units.empty();
    }));
    EXPECT_NEAR(Time::Now() - start, test.seconds, 0.05);
    EXPECT_NEAR(highest, test.highest, 0.05);
    EXPECT_EQ(stage.PlaceOf(*units[0]), stage.Place({0, 0}));
    EXPECT_EQ(units[0]->GetTransform().LocalScale(), Vec3::One());
  }
}

TEST(EnemyShow, AUnitWithTimelinesOfItsOwnComesAndGoesByThem) {
  EnemyStage stage({"S....C"});
  Assets::Write("Enemies/Bow",
                "class: Timeline\ntracks: [{class: ActivationTrack, name: Spot, clips: [{duration: 2}]}]");
  Assets::Write("Enemies/Star",
                "class: ObjectTemplate\ntemplate: Enemies/Parts/Thief\n"
                "EnemyController: {ShowTimeline: Enemies/Bow, DeadTimeline: Enemies/Bow}");
  stage.ChangeKind(1, [](EnemyInfo& row) { row.Res = "Enemies/Star"; });
  Arrivals arrivals;
  arrivals.Request(1, EnemyShow::kFallDown);
  // The unit's own 2 s clip decides, not the fall that was asked for: nobody at 1.8 s, the unit at
  // 2.3 s. Its death takes as long, and the Ref turns false once it is gone.
  stage.Run(1.8);
  EXPECT_TRUE(arrivals.units.empty());
  stage.Run(0.5);
  ASSERT_EQ(arrivals.units.size(), 1u);
  arrivals.units[0]->Kill(true);
  stage.Run(1.8);
  EXPECT_TRUE(arrivals.units[0]);
  stage.Run(0.5);
  EXPECT_FALSE(arrivals.units[0]);
}

TEST(EnemyShow, APropBringsOneAfterTheOtherAlsoWhenSomeAreLost) {
  EnemyStage stage({"S....C"});
  Assets::Load<ObjectTemplate>("Scenery/BornProps/JackBox")
      ->Copy(stage.Place({0, 0}), Quat::Euler(0, 90, 0),
             &SceneObject::Create("EnemyBornRoot").GetTransform());
  EnemyShow::Instance().Init();
  Arrivals arrivals;
  for (int i = 0; i < 4; ++i) arrivals.Request(1, EnemyShow::kBornProp);
  stage.Run(0.2);
  // A copy, since the list itself changes when units go; the indexes must keep naming the same
  // four.
  const auto units = EnemyGenerator::Instance().EnemyList();
  ASSERT_EQ(units.size(), 4u);
  // One waiting unit is destroyed and one switched off, and the queue has to pass over both
  // instead of waiting for them.
  Destroy(&units[0]->Owner());
  units[1]->Owner().SetActive(false);
  ASSERT_TRUE(stage.RunUntil([&] { return !arrivals.units.empty(); }, 1));
  EXPECT_EQ(arrivals.units, std::vector{units[2]});
  stage.Run(1);
  EXPECT_EQ(arrivals.units, (std::vector{units[2], units[3]}));
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 2; }));
}

TEST(BornPoint, RisesWhenItIsLitAndDropsWhenTheWaveBegins) {
  EnemyStage stage({"S....C"});
  BornPointController& marker = *stage.Terrain().GetBornPointController({0, 0});
  const auto shows = [&](const char* part) { return marker.GetTransform().Find(part)->LocalScale().x == 1; };
  // This call lights the marker: Ready gets scale 1, grey does not, and it climbs to FlyOffset.
  // Stop lowers it to PlaceOffset, and Close swaps the two parts.
  marker.SetInActive();
  stage.Run(0.5);
  EXPECT_TRUE(shows("Ready") && !shows("grey"));
  EXPECT_FLOAT_EQ(marker.GetGroundOffset(), BornPointParams::Get().FlyOffset);
  marker.Stop();
  stage.Run(0.5);
  EXPECT_NEAR(marker.GetGroundOffset(), BornPointParams::Get().PlaceOffset, 1e-5);
  marker.Close();
  stage.Run(0.5);
  EXPECT_TRUE(!shows("Ready") && shows("grey") && !marker.GetActive());
}

TEST(SceneMarkers, TellOfThievesAndAnswerForTheirStage) {
  EnemyStage stage({"S....C"});
  SceneObject& zone = SceneObject::Create("Zone");
  zone.GetTransform().SetPosition(stage.Place({0, 2}));
  zone.Add<BoxCollider>().SetTrigger(true);
  zone.Add<EnemyEnterChecker>();
  zone.Add<HelperBornPoint>();
  int entries = 0;
  auto& events = EventManager_::Instance();
  events.AddEventListener<TutorialEvent::EnemyEnter>([&](const TutorialEvent::EnemyEnter&) { ++entries; });
  stage.Spawn({0, 0}, {0, 5});
  stage.Run(5);
  // The way from column 0 to 5 leads through the zone at column 2, and one passage must tell once.
  EXPECT_EQ(entries, 1);
  EXPECT_EQ(events.DispatchEvent(LevelLogicEvent::QueryHelperPos{1}).at(0).transform, &zone.GetTransform());
  EXPECT_EQ(events.DispatchEvent(LevelLogicEvent::QueryHelperPos{2}).at(0).transform, nullptr);
}

}  // namespace
}  // namespace game
