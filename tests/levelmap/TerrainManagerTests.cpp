/*
 * Checks the terrain from its arithmetic to its colliders, its lists of goals and its removal. The
 * tests build small maps with MapStage and ask TerrainManager directly, or through events and
 * GlobalInfos as the rest of the game does. A cell is (row, column), with rows running towards
 * negative z, so the expected places follow from the letters of the map.
 */
#include "config/EnemyGenerateContainer.h"
#include "core/EventIds.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "engine/scene/World.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

const std::vector<std::string> kEveryTile = {"X###P#X",  //
                                             "S.I.T.C",  //
                                             "Q,BD?. ",  //
                                             "~>MM>~~"};

size_t CountAllObjects() {
  size_t count = 0;
  for (const SceneObject* root : RootObjects()) count += root->GetAllInChildren<Transform>(true).size();
  return count;
}

}  // namespace

TEST(TerrainManager, ConvertsBetweenPlacesAndCells) {
  MapStage stage({"....", "....", "...."});
  const auto& map = stage.Terrain();
  map.Root_Terrain->SetPosition({10, 1, 20});
  constexpr Int2 kNone = Vector2IntExt::Null;
  // The column is x - 10 and the row 20 - z, both rounded down: (12.7, 19.8) gives row 0, column
  // 2. A place on an edge belongs to the next cell, so x = 14 is already column 4 and off the map.
  // The nearest cell is held within the map, even for values too large for an int, and NaN counts
  // as column 0.
  const struct {
    Vec3 place;
    Int2 cell, nearest;
  } cases[] = {{{12.7f, 5, 19.8f}, {0, 2}, {0, 2}}, {{13, 0, 19}, {1, 3}, {1, 3}},
               {{9.9f, 0, 19.9f}, kNone, {0, 0}},   {{14, 0, 18}, kNone, {2, 3}},
               {{1e30f, 0, -1e30f}, kNone, {2, 3}}, {{NAN, 0, 19}, kNone, {1, 0}}};
  for (const auto& [place, cell, nearest] : cases) {
    EXPECT_EQ(map.Position2GridIndex(place, false), cell);
    EXPECT_EQ(map.Position2GridIndex(place, true), nearest);
  }
  EXPECT_EQ(map.GridIndex2Position({2, 3}), Vec3(13.5f, 1, 17.5f));
  EXPECT_EQ(map.GridIndex2Position({9, 9}), Vec3());
  const auto box = GlobalInfos::Get(TerrainAttribute::BoundingBox);
  // Four columns from x = 10 have their middle at 12, and three rows down from z = 20 have theirs
  // at 18.5.
  EXPECT_EQ(box.center, Vec3(12, 0.5f, 18.5f));
  EXPECT_EQ(box.Size(), Vec3(4, 1, 3));
  // The number is right but the type is not, so the answer is the type's default and a line in the
  // log.
  EXPECT_EQ(GlobalInfos::Get(Attribute<int>{TerrainAttribute::TerrainRoot.number}), 0);
  EXPECT_TRUE(stage.Logged("Terrain Attribute Null! Type:120004"));
}

TEST(TerrainManager, GivesEachCellItsWeightAndItsColliders) {
  MapStage stage({".#~ >", "X?M,."});
  // 0 can be walked on and -1 cannot. The virtual wall and the moving wall in the second row don't
  // block the way.
  EXPECT_EQ(stage.Terrain().GetPathfindingGraph().ToString(), "0\t-1\t-1\t-1\t0\t\n-1\t0\t0\t0\t0\t\n");
  EXPECT_FALSE(stage.At({0, 4}).IsRoad());
  EXPECT_EQ(stage.At({0, 4}).SkyLayerHoldState, HoldType::None);
  // Side 0 looks over the map's upper edge and can take no trap. The other three have a neighbour
  // and are free.
  EXPECT_EQ(stage.At({0, 1}).isHold_Wall,
            (std::array{HoldType::None, HoldType::Empty, HoldType::Empty, HoldType::Empty}));

  const auto hit = [](Vec3 from, Vec3 direction, const char* layer) {
    const RayHit found = Physics::Raycast(from, direction, 50, Layers::Mask({layer}));
    return found ? Format("{0} {1} {2}", found.collider->Owner().Name(), found.collider->Owner().Tag(),
                          found.distance)
                 : "";
  };
  // The ray starts at height 30 and still meets the wall at x = 1, so this collider is far taller
  // than the wall, whose top is at height 1 in the downward ray below.
  EXPECT_EQ(hit({0.5f, 30, -0.5f}, Vec3::Right(), "Wall"), "Wall Wall 0.5");
  EXPECT_EQ(hit({2.5f, 1, -0.5f}, Vec3::Right(), "Wall"), "Boundary Wall 2.5");
  EXPECT_EQ(hit({4.5f, 1, -0.5f}, -Vec3::Forward(), "Wall"), "Boundary Wall 1.5");
  EXPECT_EQ(hit({4.5f, 1, -1.5f}, -Vec3::Right(), "Wall"), "TerrainWall Wall 1.5");
  EXPECT_EQ(hit({1.5f, 3, -0.5f}, -Vec3::Up(), "Terrain"), "TrapWall Wall 2");
  EXPECT_EQ(hit({2.5f, 3, -0.5f}, -Vec3::Up(), "Terrain"), "Ground Water 3");
}

TEST(TerrainManager, SnapsADraggedTrapToWhatThePointerIsOver) {
  MapStage stage({".", "#", "."});
  const auto& map = stage.Terrain();
  // It passes through the wall's top, and would reach the ground behind it.
  const Ray overWall{{0.5f, 2, -2.5f}, Vec3(0, -1, 1).Normalized()}, outside{{5, 3, 0}, -Vec3::Up()};
  // The ray sinks as fast as it goes forward: at height 1 it is at z = -1.5, the middle of the
  // wall, and at height 0 at z = -0.5, the middle of cell (0, 0). The last argument decides
  // whether the wall stops it.
  EXPECT_EQ(map.GetRaycastGridPosition(overWall, false, true), stage.Place({1, 0}));
  EXPECT_EQ(map.GetRaycastGridPosition(overWall, false, false), stage.Place({0, 0}));
  EXPECT_EQ(map.GetRaycastGridPosition(outside, true, true), Vec3(5, 0, 0));
  EXPECT_FALSE(Vector3Ext::IsValid(map.GetRaycastGridPosition(outside, false, false)));
}

TEST(TerrainManager, CollectsBornCellsGoalsAndCandy) {
  const MapLegend wide{{'W', "3_0_0 Item_TerminalItemData_(Type:2&Angle:1)"}};
  MapStage stage({"SW.", "S.W"}, wide);
  EXPECT_EQ(stage.Terrain().GetSpawnIndexes(), (std::vector<Int2>{{0, 0}, {1, 0}}));
  // Wide candy also takes the cell beside it, and these second cells come last. The neighbour of
  // (1, 2) would be off the map and is left out.
  EXPECT_EQ(stage.Terrain().GetTerminalIndexes(), (std::vector<Int2>{{0, 1}, {1, 2}, {0, 2}}));

  struct Rounds : EnemyGenerateContainer {
    Rounds() {
      generateRoundInfo = {{.BornPoint = {{{1, 0}}}, .TargetPoint = {{0, 1}}},
                           {.BornPoint = {{{0, 0}, {1, 0}}, {{0, 0}}}, .TargetPoint = {{1, 2}, {0, 1}}}};
    }
  } rounds;
  // std::any gives back just the type it was filled with, so the pointer is cast to the base class
  // first.
  EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue, [&](int) {
    return std::any(static_cast<EnemyGenerateContainer*>(&rounds));
  });
  stage.Terrain().InitBornAndEnd();
  // Cells keep the order in which the rounds first name them, and repeats are dropped.
  EXPECT_EQ(stage.Terrain().BornPoints, (std::vector<Int2>{{1, 0}, {0, 0}}));
  EXPECT_EQ(stage.Terrain().EndPoints, (std::vector<Int2>{{0, 1}, {1, 2}}));
}

TEST(TerrainManager, IsBuiltAndClearedAwayWithNothingLeftOver) {
  MapStage stage(kEveryTile);
  stage.StartMovingWalls();
  auto& bus = EventManager_::Instance();
  int changes = 0;
  bus.AddEventListener<TerrainEvent::TerrainGraphChanged>([&](const auto&) { ++changes; });
  // The signs are shown first so that Clear has them to remove as well. Changes are counted from
  // just before Clear, which must not report cells as they go. The returned counts of objects and
  // events are compared between two builds, where anything left behind would make the second
  // larger.
  const auto playAndClear = [&] {
    bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{TrapType::Sky});
    bus.DispatchEvent(TerrainEvent::ShowTutorialTileTip{{{1, 1}}});
    bus.DispatchEvent(TerrainEvent::ShowEnemyMovingTip{{1, 0}, {1, 6}});
    stage.Run(0.2);
    EXPECT_EQ(stage.Terrain().GetSpawnIndexes().size(), 1u);
    changes = 0;
    stage.Terrain().Clear();
    EXPECT_EQ(changes, 0) << "the ice wall hasn't been broken";
    stage.Run(0.5);
    return std::pair(CountAllObjects(), bus.GetEventCount());
  };
  const auto left = playAndClear();
  EXPECT_EQ(FindObject("Terrain")->GetTransform().ChildCount(), 0u);
  EXPECT_FALSE(bus.DispatchUniqueEvent(TerrainEvent::VerifyGridIndex{}));
  stage.Build(kEveryTile);
  EXPECT_EQ(playAndClear(), left);

  // It may also go with its scene.
  stage.Build(kEveryTile);
  changes = 0;
  World::Get().ChangeScene("Next", [] {});
  EXPECT_EQ(changes, 0);
  EXPECT_FALSE(bus.DispatchUniqueEvent(TerrainEvent::VerifyGridIndex{}));
}

TEST(TerrainManager, ShowsEveryTile) {
  MapStage stage(kEveryTile);
  Screen::SetSize({350, 200});
  SceneObject& eye = SceneObject::Create("Camera");
  eye.GetTransform().SetPositionAndRotation({3.5f, 9, -2}, Quat::Euler(90, 0, 0));
  auto& camera = eye.Add<Camera>();
  camera.orthographic = true;
  // Half the picture's height in world units: four rows fill 200 pixels and seven columns 350,
  // which makes 50 pixels a cell.
  camera.orthographicSize = 2;
  camera.clear = CameraClear::Color;
  camera.background = {0, 0, 0, 1};
  stage.Step();
  // The background has no blue, so a pixel with almost none means that nothing was drawn over the
  // cell, as it should be for abyss alone.
  const Bitmap picture = Picture::Draw();
  for (const Int2 cell : stage.Terrain().Tiles.Cells())
    EXPECT_EQ(picture.At(cell.y * 50 + 12, cell.x * 50 + 12).b < 0.05f, stage.At(cell).IsSky())
        << cell.x << " " << cell.y;
}

TEST(TerrainManager, HasNoCellsWhenItsMapIsMissing) {
  MapStage stage({".."});
  EXPECT_FALSE(stage.Terrain().Init(777));
  EXPECT_TRUE(stage.Logged("Terrain 777 Data Parse Failed!"));
  auto& bus = EventManager_::Instance();
  // The terrain still answers after a failed Init, with no cell even when the nearest is asked
  // for.
  EXPECT_EQ(bus.DispatchUniqueEvent(TerrainEvent::Position2GridIndex{{}, true})->index, Vector2IntExt::Null);
  EXPECT_FALSE(GlobalInfos::Get(TerrainAttribute::Tiles));
  EXPECT_FALSE(
      bus.DispatchEvent(TerrainEvent::ShowTrapAttackArea{.gridsCount = 2, .autoHide = true}).at(0).success);
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{});
  bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
}

TEST(Tile, KeepsItsTrapsOnRecordWhenItBecomesSomethingElse) {
  MapStage stage({"..#"});
  std::string changes;
  EventManager_::Instance().AddEventListener<TerrainEvent::TerrainGraphChanged>(
      [&](const auto& event) { changes += Format("{0}:{1} ", event.node->index.y, event.node->cost); });
  Tile& tile = stage.At({0, 1});
  tile.isHold = HoldType::Hold;
  tile.SetAsDecorativeWall("DecorativeWall_6");
  EXPECT_EQ(tile.SkyLayerHoldState, HoldType::None);
  tile.SetAsWater();
  EXPECT_EQ(tile.BottomHeight(), -10);
  tile.SetAsBrokenRoad();
  EXPECT_TRUE(tile.IsRoad() && tile.IsBroken && tile.isHold == HoldType::Hold &&
              tile.SkyLayerHoldState == HoldType::Empty);
  // Three changes of the tile but two reports: from wall to water the cost stays infinite, so the
  // path graph isn't told.
  EXPECT_EQ(changes, "1:Infinity 1:0 ");
  // Both directions are equally near here, and the tie goes to side 0.
  EXPECT_EQ(tile.NearestSide({0.7f, 0, 0.7f}), 0);
  EXPECT_EQ(stage.At({0, 2}).IsHold_Wall(Vec3()), HoldType::None);
}
