/*
 * Checks the lines, signs and circles that are drawn on the map, each component on a scene object
 * of its own. A stage or host gives the frame steps and the shared event bus that components react
 * to. LineDrawer draws its way again when obstacles change and asks for its object's removal when
 * a wave starts. TerrainSign gathers the traps of connected walls into the _MASK bits of its
 * material, and shows 0 once a trap covers it.
 */
#include "core/events/LevelLogicEvent.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/Material.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/SceneObject.h"
#include "levelmap/signs/CircleAttackArea.h"
#include "levelmap/signs/LineDrawer.h"
#include "levelmap/signs/PointPath.h"
#include "levelmap/signs/TerrainSign.h"
#include "levelmap/tiles/MoveTile.h"
#include "tests/levelmap/MapStage.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

using namespace game;

TEST(LineDrawer, ShowsTheWayUntilTheNextWave) {
  MapStage stage({"...",  //
                  "##.",  //
                  "..."});
  SceneObject& object = SceneObject::Create("Line");
  auto& line = object.Add<LineRenderer>();
  auto& drawer = object.Add<LineDrawer>();
  EXPECT_FALSE(line.IsEnabled());
  drawer.SetLinePoints({0, 0}, {2, 0});
  ASSERT_TRUE(line.IsEnabled());
  EXPECT_EQ(line.points.front(), Vec3(0.5f, 0.05f, -0.5f));
  EXPECT_EQ(line.points.back(), Vec3(0.5f, 0.05f, -2.5f));
  // With the start, the way has seven cells. Filling in two points between six of them gives 1 + 5
  // * 3 = 16, and the seventh is joined without any, which makes 17. With the wall gone, three
  // cells give 1 + 3 + 1 = 5.
  EXPECT_EQ(line.points.size(), 1 + 5 * 3 + 1u);  // six cells, two points between each

  for (const auto& [weight, points] : {std::pair(0.0f, 1 + 3 + 1u), {kImpassable, 1 + 5 * 3 + 1u}}) {
    stage.At({1, 0}).SetObstacleWeight(weight);  // a wall falls, and stands again
    stage.Step();
    EXPECT_EQ(line.points.size(), points);
  }

  std::vector<SceneObject*> removed;
  auto& events = EventManager_::Instance();
  events.AddEventListener<TerrainEvent::RemoveEnemyMovingTip>(
      [&](const TerrainEvent::RemoveEnemyMovingTip& tip) {
        removed.push_back(tip.instance);
        tip.instance->SetActive(false);
      });
  events.DispatchEvent<LevelLogicEvent::OnGoNextWaveRealStart>();
  // The listener switched the object off after the first event, so the second must not send it
  // back again.
  events.DispatchEvent<LevelLogicEvent::OnGoNextWaveRealStart>();
  EXPECT_EQ(removed, (std::vector{&object}));

  // Used again where no way leads, it shows nothing and goes back all the same.
  object.SetActive(true);
  drawer.SetLinePoints({0, 0}, {1, 0});
  stage.At({0, 2}).SetObstacleWeight(kImpassable);
  drawer.SetLinePoints({0, 0}, {2, 0});
  EXPECT_FALSE(line.IsEnabled());
  events.DispatchEvent<LevelLogicEvent::OnGoNextWaveRealStart>();
  EXPECT_EQ(removed.size(), 2u);
}

TEST(LineDrawer, PutsPointsBetweenPoints) {
  const std::vector<Vec3> expected{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0},
                                   {3, 0, 1}, {3, 0, 2}, {3, 0, 3}};
  EXPECT_EQ(AddLerpPoints({{0, 0, 0}, {3, 0, 0}, {3, 0, 3}}, 2), expected);
}

TEST(PointPath, GrowsByAStretch) {
  TestHost host;
  SceneObject& object = SceneObject::Create("Path");
  object.GetTransform().SetPosition({0, 0, 10});
  auto& line = object.Add<LineRenderer>();
  auto& path = object.Add<PointPath>();
  path.SetPointArray({}, false);
  EXPECT_TRUE(line.points.empty());
  // With true the points are world places and are stored relative to the object, so z = 10 becomes
  // 0.
  path.SetPointArray({{0, 0, 10}, {4, 0, 10}, {4, 0, 14}}, true);
  EXPECT_EQ(line.points.front(), Vec3());
  EXPECT_EQ(line.points.back(), Vec3(4, 0, 4));
  const size_t length = line.points.size();
  // With false the point is local already. The line keeps its end and its length until the
  // animator is moved; at 0.5 the end is about halfway from x = 4 to 0.
  const auto animator = path.AppendPoint({0, 0, 4}, false, true);
  EXPECT_EQ(line.points.back(), Vec3(4, 0, 4));
  EXPECT_EQ(line.points.size(), length);
  animator.Interp(0.5f);
  EXPECT_NEAR(line.points.back().x, 2, 0.3f);
  animator.Interp(1);
  EXPECT_EQ(line.points.back(), Vec3(0, 0, 4));
}

TEST(TerrainSign, GoesWithItsWallOnceTrapsHaveTheirPlaces) {
  MapStage stage({"."});
  stage.LoadNewPlayer();
  Transform& wall = SceneObject::Create("Wall").GetTransform();
  auto& sign = SceneObject::Create("Sign").Add<TerrainSignFill>();
  sign.Init(&wall, {0, 0, 1}, {0, 1, 0.5f});
  wall.SetPositionAndRotation({3, 0, 0}, Quat::Euler(0, 90, 0));
  stage.Step();
  EXPECT_EQ(sign.GetTransform().Position(), Vec3());
  TrapManager::Instance().Init();
  stage.Step();
  // The offset {0, 1, 0.5} turned by 90 about y is {0.5, 1, 0}, added to the wall's {3, 0, 0}.
  EXPECT_EQ(sign.GetTransform().Position(), Vec3(3.5f, 1, 0));
  EXPECT_EQ(sign.GetTransform().Forward(), Vec3(1, 0, 0));
}

TEST(TerrainSign, ShowsItsNeighboursTrapsUntilOneCoversIt) {
  MapStage stage({"####"});
  stage.LoadNewPlayer();
  auto& traps = TrapManager::Instance();
  traps.Init();
  auto& trap = SceneObject::Create("Trap").Add<TrapBase>();
  const auto material = std::make_shared<Material>();
  auto& sign = SceneObject::Create("Sign").Add<TerrainSign>();
  // 0b1 is the sign's own bit in the mask, and 0b0010 picks side 1 of cell {0, 0} as the one that
  // is seen.
  sign.Init(nullptr, material, {0, 0, 1}, {}, 0b1, 0b0010, {0, 0});
  const auto mask = [&] {
    stage.Step();
    return static_cast<int>(material->Float("_MASK"));
  };

  // A wall moves from the third cell to the fourth, with a trap on it.
  MoveTile wall(SceneObject::Create("Wall").GetTransform());
  wall.tile->SetPosition({2.5f, 0, -0.5f});
  stage.At({0, 2}).moveTile = &wall;
  sign.SetConnection(stage.At({0, 1}), {0b10, {0, 1}});
  // A second connection to the same cell adds nothing: a trap there gives 0b11, without 0b1000.
  sign.SetConnection(stage.At({0, 1}), {0b1000, {0, 1}});
  sign.SetConnection(&wall, {0b100, {0, 2}});
  EXPECT_EQ(mask(), 0b1);
  traps.GetTrapMapUnit({0, 1})->WallTrap[3] = &trap;
  EXPECT_EQ(mask(), 0b11);
  traps.GetTrapMapUnit({0, 2})->WallTrap[0] = &trap;
  EXPECT_EQ(mask(), 0b111);
  std::swap(stage.At({0, 2}).moveTile, stage.At({0, 3}).moveTile);
  wall.tile->SetPosition({3.5f, 0, -0.5f});
  EXPECT_EQ(mask(), 0b111);
  // The trap has left the old cell's unit along with the wall. The sign still counts it, since
  // that connection is tied to the wall and not to the cell.
  EXPECT_FALSE(traps.GetTrapMapUnit({0, 2})->WallTrap[0]);

  // Only a trap on a side that is seen covers it, and then for good.
  auto& own = traps.GetTrapMapUnit({0, 0})->WallTrap;
  own[0] = &trap;
  EXPECT_EQ(mask(), 0b111);
  own[1] = &trap;
  EXPECT_EQ(mask(), 0);
  own[1] = nullptr;
  EXPECT_EQ(mask(), 0);
  // Switching the object off and on ends the covering; taking the trap away wasn't enough for
  // that.
  sign.Owner().SetActive(false);
  sign.Owner().SetActive(true);
  EXPECT_EQ(mask(), 0b111);

  // On a moving wall, the wall itself knows.
  sign.SetMoveTile(&wall);
  EXPECT_EQ(mask(), 0b111);
  wall.isHold_Wall[1] = HoldType::Hold;
  EXPECT_EQ(mask(), 0);
}

TEST(CircleAttackArea, ShowsRadiusAndColour) {
  TestHost host;
  SceneObject& area = SceneObject::Create("Area");
  auto& plane = SceneObject::Create("Plane", &area.GetTransform()).Add<ShapeRenderer>();
  plane.GetTransform().SetLocalScale({0.5f, 1, 0.5f});
  auto& circle = area.Add<CircleAttackArea>();
  circle.DisableColor = {1, 0, 0, 1};
  circle.DisableColorHDR = {0.25f, 0, 0, 0};
  circle.DisableColorHDRIntensity = 2;
  circle.SetRadius(2);
  circle.SetColor(false);
  EXPECT_EQ(plane.GetTransform().LocalScale(), Vec3(2, 2, 2));
  EXPECT_EQ(plane.Properties().GetColor("_Color"), (Color{1, 0, 0, 1}));
  // At intensity 2 the red grows fourfold, from 0.25 to 1, and alpha is 1 though 0 was given.
  EXPECT_EQ(plane.Properties().GetColor("_EmissionColor"), (Color{1, 0, 0, 1}));
}
