// A cell's own floor shows again when what stood or hung there has gone.
#include "core/events/TerrainEvent.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "levelmap/TrapPlacement.h"
#include "levelmap/tiles/MoveTile.h"
#include "tests/enemies/skills/SkillStage.h"
#include "traps/tiles/BuffRoad.h"
#include "traps/tiles/IceWall.h"

namespace game {
namespace {

// Builds small maps from rows of text, lets traps, casters and thieves change single cells, and
// then asks what each cell has become. PinsOn asks through a trap in hand, and SignsFor through
// the signs shown to the player. A change usually needs simulated time, so the tests step or run
// the stage between cause and check. The later tests turn to the moving wall: its signs, its hold
// state, the damage it does and whom it carries.
constexpr int kGlove = 6, kSaw = 12, kCage = 18, kCloud = 27, kIceMachine = 34, kKnight = 36, kStraw = 39,
              kCherryBomb = 80;

// The trap is held over the cell and not placed, so the answer is the verdict alone and the cell
// stays free.
PlaceValidType PinsOn(TrapStage& stage, Int2 cell) {
  return stage.Hold(TrapStage::kSpike, cell).CheckValid();
}

// Shows the signs by event, gives them time to grow, counts them and hides them again, so that
// calls can follow each other. The group must exist under Root_Terrain. A call moves the stage on
// by 1, which matters while walls move or ice thaws.
int SignsFor(TrapStage& stage, TrapType type, const std::string& group) {
  auto& bus = EventManager_::Instance();
  bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{type});
  stage.Run(1);
  int shown = 0;
  // Each sign adds 1 or 0. An active one at scale 0.5 is still growing and adds 0.
  for (Transform* sign : stage.Terrain().Root_Terrain->Find("Root_TerrainSign_" + group)->Children())
    shown += sign->Owner().IsActive() && sign->LocalScale().x > 0.9f;
  bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
  return shown;
}

TEST(Floor, OfARoadWithoutTrapsTakesNoneAfterASoldierOrABlockOfIce) {
  TrapStage stage({"S.,.,.C", "XXXX~XX"});
  stage.StartMovingWalls();
  TrapBase& knight = stage.Put(kKnight, {0, 2});
  stage.Put(kIceMachine, {1, 4});
  stage.Run(1);
  knight.Sell(0);
  stage.Step();
  EXPECT_EQ(PinsOn(stage, {0, 2}), PlaceValidType::BrokenRoad);
  // An assertion, because the next line needs the block of ice to be there.
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({0, 4}).IsWall(); }, 10));
  stage.Upper<IceWall>({0, 4}).GetDamage(FLT_MAX, nullptr);
  stage.Step();
  EXPECT_EQ(PinsOn(stage, {0, 4}), PlaceValidType::BrokenRoad);
}

// Cell {1, 3} gets a block of ice from the machine on its left, while {1, 4} is merely frozen, so
// the last checks cover water with and without a block above it.
TEST(Floor, OfWaterThawsAlsoBelowABlockOfIceAndShowsNoSignsForTraps) {
  CasterStage stage({"S....C", "~~~~~~", "XXXXXX"});
  stage.StartMovingWalls();
  // Counted before anything freezes, as the number to which the signs must return.
  const int signs = SignsFor(stage, TrapType::Damage, "Ground");
  stage.Put(kIceMachine, {1, 2}, TrapStage::kRight);
  stage.Caster({kFreezeWater}, {0, 0}, {0, 5}).SetSpeedFactor(0);
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 3}).IsWall(); }, 20));
  stage.Run(16);
  EXPECT_TRUE(stage.At({1, 4}).IsWater() && stage.At({1, 3}).IsWater());
  EXPECT_EQ(SignsFor(stage, TrapType::Damage, "Ground"), signs);
}

// It was lifted before the frost, and couldn't be put elsewhere.
TEST(Floor, ThatThawsBelowAMachineLeavesItsCellBarred) {
  CasterStage stage({"S....C", "~~~~~~", "XXXXXX"});
  stage.StartMovingWalls();
  TrapBase& machine = stage.Put(kIceMachine, {1, 2}, TrapStage::kRight);
  stage.Caster({kFreezeWater}, {0, 0}, {0, 5}).SetSpeedFactor(0);
  // The order matters: the machine is lifted while its cell is water, the frost comes, and the
  // cancelled move sets it down on frozen water.
  ASSERT_TRUE(machine.Move());
  // Frozen water counts as road, so this shows that the frost has come.
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 3}).IsRoad(); }, 20));
  machine.CancelMovement();
  // A cell without a machine tells when the thaw has happened. The machine's own cell must still
  // be a wall then, and turn to water after the sale.
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 4}).IsWater(); }, 40));
  EXPECT_TRUE(stage.At({1, 2}).IsWall());
  machine.Sell(0);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.At({1, 2}).IsWater(); }, 1));
}

TEST(Floor, OfABuffRoadOutlivesASoldierAndTheWallsBesideItTakeTraps) {
  TrapStage stage({"####", ".B..", "####"});
  stage.Step();
  // A Ref turns false once its object is destroyed, so the last line tells whether the road is
  // still there.
  const Ref<BuffRoad> road = &stage.Upper<BuffRoad>({1, 1});
  stage.Put(kGlove, {0, 1}, TrapStage::kDown);
  stage.Put(kKnight, {1, 1});
  stage.Run(1);
  EXPECT_TRUE(road);
}

TEST(Floor, IsStruckByACloudWhereWallsOfIceHaveStood) {
  TrapStage stage({"S..II..C", "...II...", "XXXXXXXX"});
  for (const Int2 cell : {Int2{0, 3}, {0, 4}, {1, 3}, {1, 4}})
    stage.Upper<IceWall>(cell).GetDamage(FLT_MAX, nullptr);
  stage.Run(0.5);
  stage.Put(kCloud, {1, 3});
  const EnemyController& thief = stage.Dummy({1, 3});
  EXPECT_TRUE(stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }, 12));
}

// Also when a thief has broken another one since, a wall has come, or ice has thawed.
TEST(Floor, IsMarkedWhereverTheTrapInHandFindsRoom) {
  TrapStage stage({"S.,.#..C", "..I~~>M.", "X...X~. "});
  stage.Put(TrapStage::kSpike, {0, 1});
  stage.Put(kCloud, {0, 3});
  stage.Put(kKnight, {2, 1});
  // Collects two grids for each kind, the cells with a sign and the cells the trap could cover,
  // and expects them to agree everywhere. The map is shared by the rounds, so each one first
  // restores what the last has changed.
  for (const int id : {TrapStage::kSpike, kSaw, kCage, kCloud, kIceMachine, kKnight}) {
    SCOPED_TRACE(id);
    TrapBase& trap = stage.Hold(id, {0, 0});
    const TrapInfo& row = trap.Info->BaseInfo;
    auto& bus = EventManager_::Instance();
    TrapBase& broken = stage.Put(TrapStage::kSpike, {1, 1});
    stage.At({1, 3}).SetAsBrokenRoad();
    stage.At({2, 2}).SetAsFloor();
    // The signs are shown before the three changes below, so they have to follow the map while
    // visible.
    bus.DispatchUniqueEvent(TerrainEvent::ShowTrapPlaceableSign{row.Type, row.Occupancy});
    broken.LoseToThieves();
    stage.At({1, 3}).SetAsWater();
    stage.At({2, 2}).SetAsDecorativeWall("DecorativeWall_0");
    Grid<int> marks(stage.Terrain().Tiles.Size()), rooms = marks;
    for (Transform* part : stage.Terrain().Root_Terrain->Owner().GetAllInChildren<Transform>())
      if (part->Owner().Name() == "TerrainSign(Clone)" && part->Owner().IsActive())
        marks[stage.Terrain().Position2GridIndex(part->Position())] = 1;
    bus.DispatchUniqueEvent<TerrainEvent::HideTrapPlaceableSign>();
    for (const Int2 cell : marks.Cells())
      for (const float facing : {0, 90, 180, 270}) {
        trap.GetTransform().SetPositionAndRotation(stage.Place(cell), Quat::Euler(0, facing, 0));
        if (trap.CheckValid() != PlaceValidType::Success) continue;
        // One valid position makes room in each cell that the trap covers there, not just in the
        // one it is placed on.
        for (const Int2 offset : row.Occupancy) rooms[CoveredCell(cell, trap.GetTransform(), offset)] = 1;
      }
    for (const Int2 cell : marks.Cells()) EXPECT_EQ(marks[cell], rooms[cell]) << cell.x << " " << cell.y;
    Destroy(&trap.Owner());
  }
}

TEST(MovingWall, GetsItsSignsAndItsPlaceBackInWhateverStepItsTrapIsSold) {
  TrapStage stage({"S....C", ".M>>>.", "......"});
  const MoveTile& wall = *stage.At({1, 1}).moveTile;
  const auto signs = [&] { return SignsFor(stage, TrapType::Replace, "Replace"); };
  const int free = signs();
  TrapBase& glove = stage.Put(kGlove, {1, 1}, TrapStage::kDown);
  EXPECT_EQ(signs(), 0);
  glove.Sell(0);
  stage.Step();
  EXPECT_EQ(signs(), free);

  TrapBase& straw = stage.Put(kStraw, {1, 1});
  LevelManager::Instance().Logic.reset();  // it only counts, and can't run
  stage.StartMovingWalls();
  float last = 0;
  const auto isHalfWay = [&] {
    const float x = wall.tile->Position().x;
    // True when the wall is on its way back and at a whole x: after 3.02 a value of 3.00 counts,
    // after 2.98 it doesn't. The exchange has to stand first, so that last is updated in each
    // call.
    return std::exchange(last, x) > x && std::abs(x - std::round(x)) < 1e-4f;
  };
  ASSERT_TRUE(stage.RunUntil(isHalfWay, 30));
  straw.Sell(0);
  // Asked without a step after the sale, so the place has to be free at once.
  EXPECT_EQ(wall.ReplaceHoldState(), HoldType::Empty);
}

TEST(MovingWall, HurtsLessWhoIsHardToMove) {
  // The higher MassSet goes with the greater loss: 2 costs 30 health and 0.5 costs 15. The run
  // ends in the step of the first loss, before further hits can add to it.
  for (const auto& [mass, damage] : {std::pair(2.0f, 30.0f), {0.5f, 15.0f}}) {
    EnemyStage stage({"M>>>>>"});
    stage.ChangeKind(EnemyStage::kThief, [mass](EnemyInfo& row) { row.MassSet = {mass, mass, mass}; });
    const EnemyController& thief = stage.Stand({0, 2});
    stage.StartMovingWalls();
    ASSERT_TRUE(stage.RunUntil([&] { return thief.CurrHP() < thief.MaxHP(); }, 5));
    EXPECT_EQ(thief.MaxHP() - thief.CurrHP(), damage);
  }
}

// A hook may drop him there as the train passes by.
TEST(MovingWall, CarriesNobodyToAndFroForEver) {
  TrapStage stage({"XXXXXXX", "XMM>>>X", "S.....C"});
  stage.StartMovingWalls();
  EnemyController& thief = stage.Spawn({2, 0}, {2, 6});
  stage.Run(1);
  // Puts him into the track of the walls, off his own row. The test then asks that no enemy is
  // left, not how he went.
  thief.GetTransform().SetPosition(stage.Place({1, 2}) + Vec3(0.5f, 0, 0));
  EXPECT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }, 60));
}

TEST(MovingWall, StaysWholeWhenABombIsThrownOntoIt) {
  TrapStage stage({"S....C", ".M>>>.", "......"});
  const MoveTile& wall = *stage.At({1, 1}).moveTile;
  // A copy, whereas wall refers to the live tile, so the two can be compared after the bomb.
  const MoveTile before = wall;
  stage.Put(kCherryBomb, {1, 1});
  EXPECT_EQ(wall.isHold_Wall, before.isHold_Wall);
  EXPECT_EQ(wall.MoveWallComponent.Get(), before.MoveWallComponent.Get());
}

}  // namespace
}  // namespace game
