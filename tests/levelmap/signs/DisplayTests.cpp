/*
 * Checks the signs and marks that terrain events put on a map: places for a held trap, a trap's
 * reach, its landing point and the cells it would take. Each test builds a small map, sends events
 * and finds the resulting copies by name under the terrain's root. A new request replaces the
 * marks of the one before, so the copies are looked up after each event. Signs pop up over time,
 * and the stage has to run before they are counted.
 */
#include "engine/picture/Renderer.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

std::vector<Transform*> ShownCopies(const std::string& key) {
  std::vector<Transform*> shown =
      TerrainManager::Instance().Root_Terrain->Owner().GetAllInChildren<Transform>();
  std::erase_if(shown, [&](Transform* part) { return part->Owner().Name() != key + "(Clone)"; });
  return shown;
}

}  // namespace

TEST(TerrainSigns, ShowWhereTheHeldKindOfTrapFits) {
  MapStage stage({"#.,>~", "I. M~"});
  auto& bus = EventManager_::Instance();
  const auto shownFor = [&](TrapType types) {
    bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
    bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{types});
    stage.Run(0.5);
    // Signs that are still growing don't count: the scale has to be exactly one.
    return std::ranges::count(ShownCopies("TerrainSign"), Vec3::One(), &Transform::LocalScale);
  };
  EXPECT_EQ(shownFor(TrapType::Damage), 2);
  EXPECT_EQ(shownFor(TrapType::Water), 2);
  EXPECT_EQ(shownFor(TrapType::Sky), 6);
  // The popping up is cut short, and must leave none too small.
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{TrapType::Replace});
  EXPECT_EQ(shownFor(TrapType::OnWall), 5 + 5);

  bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{TrapType::Sky});
  for (int slowFrame = 0; slowFrame < 4; ++slowFrame) stage.Step(0.25);
  EXPECT_EQ(std::ranges::count(ShownCopies("TerrainSign"), Vec3::One(), &Transform::LocalScale), 6);

  stage.At({0, 0}).SetIsHold_Wall(1, HoldType::Hold);
  EXPECT_EQ(shownFor(TrapType::Replace), 5);
  stage.At({1, 0}).SetAsRoad();
  stage.At({1, 1}).SetAsRoad();
  EXPECT_EQ(shownFor(TrapType::Damage), 3);
  // After this, a new request shows nothing, even for a kind that had three signs a moment ago.
  bus.DispatchUniqueEvent(TerrainEvent::InvalidateTrapPlaceableSign{true});
  EXPECT_EQ(shownFor(TrapType::Damage), 0);
}

TEST(TerrainDisplays, ATrapsReachEndsAtWallsAndAtTheMapsEdge) {
  MapStage stage({"...#.."});
  auto& bus = EventManager_::Instance();
  const auto fades = [&](int count, bool overWall) {
    bus.DispatchEvent(
        TerrainEvent::ShowTrapAttackArea{stage.Place({0, 0}), Vec3::Right(), count, true, overWall});
    // The map sorts by x, so the text doesn't depend on the order in which the markers are found.
    std::map<float, float> fadeAt;
    for (Transform* marker : ShownCopies("AttackArea"))
      fadeAt[marker->Position().x] = marker->GetComponent<Renderer>()->Properties().Float("_Fade");
    std::string text;
    for (const auto& [x, fade] : fadeAt) text += Format("{0}:{1} ", x, fade);
    return text;
  };
  // Marks begin one cell after the trap, which is at 0.5. Only the last mark of a full reach has a
  // fade of 0.5; a reach cut short by the wall at 3.5 or by the map's edge ends without it.
  EXPECT_EQ(fades(4, true), "1.5:0 2.5:0 3.5:0 4.5:0.5 ");
  EXPECT_EQ(fades(4, false), "1.5:0 2.5:0 ");
  EXPECT_EQ(fades(99, true), "1.5:0 2.5:0 3.5:0 4.5:0 5.5:0 ");
  EXPECT_EQ(fades(0, true), "");

  bus.DispatchEvent(TerrainEvent::ShowTrapPointerArea{stage.Place({0, 1}), Vec3::Right(), 2.5f});
  EXPECT_EQ(ShownCopies("Pointer").at(0)->LocalScale().z, 0.75f);
  // The wall cell begins at x = 3, so the landing is in the middle of the last free cell before
  // it.
  EXPECT_EQ(ShownCopies("Landing").at(0)->Position().x, 2.5f);
  bus.DispatchEvent(TerrainEvent::ShowTrapPointerArea{stage.Place({0, 2}), Vec3::Right(), 2.5f});
  EXPECT_TRUE(ShownCopies("Landing").empty()) << "nobody flies against a wall";
  EXPECT_TRUE(
      bus.DispatchEvent(TerrainEvent::ShowTrapCircleAttackArea{stage.Place({0, 1}), 2}).at(0).success);
  // Off the map the event fails, and neither the pointer nor the earlier circle stays.
  EXPECT_FALSE(bus.DispatchEvent(TerrainEvent::ShowTrapCircleAttackArea{{-3, 0, 0}, 2}).at(0).success);
  EXPECT_TRUE(ShownCopies("Pointer").empty() && ShownCopies("CircleAttackArea").empty());
}

TEST(TerrainDisplays, MarkAsManyCellsAsAreAsked) {
  MapStage stage({".#"});
  auto& bus = EventManager_::Instance();
  Transform& trap = SceneObject::Create("Trap").GetTransform();
  trap.SetEulerAngles({0, 90, 0});
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapBox{&trap, std::vector<Int2>(7), false, true});
  EXPECT_EQ(ShownCopies("CreateBox").size(), 7u);
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapBox{&trap, {{0, 2}}, true, false});
  stage.Step();
  EXPECT_TRUE(ShownCopies("CreateBox").empty());
  // The trap is turned by 90 about y, which carries the 2 of its cell {0, 2} from z to x.
  EXPECT_EQ(ShownCopies("WallTrapCreateBox").at(0)->Position(), Vec3(2, 0.5f, 0));

  bus.DispatchEvent(TerrainEvent::ShowTutorialTileTip{{{0, 0}, {0, 0}, {0, 0}}});
  // {7, 7} is off the map, and the tip at {0, 1} replaces those of the event before.
  bus.DispatchEvent(TerrainEvent::ShowTutorialTileTip{{{0, 1}, {7, 7}}});
  ASSERT_EQ(ShownCopies("TutorialTileTip").size(), 1u);
  EXPECT_EQ(ShownCopies("TutorialTileTip")[0]->Position(), Vec3(1.5f, 1.05f, -0.5f));
}
