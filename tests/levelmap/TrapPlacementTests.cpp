/*
 * Asks the terrain by events where a trap may stand, and lets traps take and leave their cells.
 * CheckTrapPlacementValid tells the reason for a refusal, while SetTileInfoByTrap records or
 * removes a trap and returns the slots it held. The tables of cases go through HeldTrap, which
 * packs a trap's kind, cell and facing into both events.
 */
#include "core/events/TrapEvent.h"
#include "levelmap/tiles/MoveTile.h"
#include "tests/levelmap/MapStage.h"

using namespace game;

namespace {

constexpr TrapType kOnGround = TrapType::Damage;
constexpr int kNorth = 0, kEast = 90, kSouth = 180, kWest = 270;

// What the map is told of a trap. A wide one also covers the cell to its right.
struct HeldTrap {
  TrapType types;
  Int2 cell;
  int facing = kNorth;
  bool isWide = false;
  // What the map gave when the trap was set. It is handed back on removal, and is mutable because
  // the cases are const.
  mutable std::vector<TrapSlot> slots;

  // Makes a new object on each call, so a trap is set and removed through different Transforms. It
  // stands 0.1 off the middle of its cell, so the map has to find the cell itself.
  Transform& Hold() const {
    Transform& trap = SceneObject::Create("Trap").GetTransform();
    trap.SetPositionAndRotation(StepDirection(cell) + Vec3(0.4f, 0, -0.5f),
                                Quat::Euler(0, static_cast<float>(facing), 0));
    return trap;
  }
  // Offsets as seen from the trap, to the right first, not rows and columns of the map. The map
  // turns them by the facing: looking west from (1, 3), the right is (0, 3).
  std::vector<Int2> Cells() const {
    return isWide ? std::vector<Int2>{{0, 0}, {1, 0}} : std::vector<Int2>{{0, 0}};
  }
  PlaceValidType Check() const {
    return EventManager_::Instance()
        .DispatchUniqueEvent(TerrainEvent::CheckTrapPlacementValid{&Hold(), Cells(), types})
        ->placeValidType;
  }
  std::vector<Int2> Set(bool isPlace = true) const {
    const auto answer = EventManager_::Instance().DispatchUniqueEvent(
        TerrainEvent::SetTileInfoByTrap{&Hold(), Cells(), types, isPlace, slots});
    slots = answer->slots;
    return answer->canOccupyIndices;
  }
};

}  // namespace

TEST(TrapPlacement, TellsWhyATrapCannotStandSomewhere) {
  MapStage stage({"##X.I~",  //
                  "...,> ",  //
                  "MM>.Mv",  //
                  "....Mv"});
  using enum PlaceValidType;
  using enum TrapType;
  const auto both = [](TrapType a, TrapType b) {
    return static_cast<TrapType>(static_cast<int>(a) | static_cast<int>(b));
  };
  // Wide traps are judged by both cells. From (1, 0) the second cell is (1, 1) when facing north,
  // (1, -1) off the map when facing south and the wall (0, 0) when facing west. For combined kinds
  // one that fits is enough: a humanoid alone is refused on the ice wall, but not together with
  // IceWall.
  const std::pair<HeldTrap, PlaceValidType> cases[] = {
      {{kOnGround, {1, 0}, kNorth, true}, Success},
      {{kOnGround, {1, 0}, kSouth, true}, OutOfMap},
      {{kOnGround, {1, 0}, kWest, true}, NotOnRoad},
      {{kOnGround, {1, 2}, kNorth, true}, BrokenRoad},
      {{kOnGround, {1, 4}}, NotOnRoad},
      {{kOnGround, {-1, 0}}, OutOfMap},
      {{OnWall, {0, 1}, kSouth, true}, Success},
      {{OnWall, {0, 0}, kEast}, WallDirectionNotCorrect},
      {{OnWall, {0, 0}, kNorth}, WallDirectionNotCorrect},
      {{OnWall, {0, 2}, kSouth}, InvalidWall},
      {{OnWall, {1, 0}}, NotOnWall},
      {{OnWall, {2, 0}, kNorth, true}, Success},
      {{OnWall, {2, 0}, kEast}, WallDirectionNotCorrect},  // between two walls of a train
      {{OnWall, {2, 4}, kEast}, Success},
      {{OnWall, {2, 4}, kEast, true}, InvalidWall},  // its track bends
      {{Replace, {2, 1}}, Success},
      {{Replace, {0, 4}}, InvalidWall},
      {{Replace, {1, 1}}, NotOnWall},
      {{Sky, {1, 5}}, Success},
      {{Sky, {0, 0}}, SkyHold},
      {{Humanoid, {1, 3}}, Success},
      {{Humanoid, {0, 4}}, NotOnRoad},
      {{both(Humanoid, IceWall), {0, 4}}, Success},
      {{IceWall, {0, 4}}, Success},
      {{IceWall, {0, 2}}, NotOnIceWall},
      {{Slingshot, {0, 5}}, NotOnRoad},
      {{Consume, {0, 2}}, Success},
      {{Water, {0, 5}}, Success},
      {{Water, {1, 5}}, NotOnWater},
  };
  for (const auto& [trap, result] : cases)
    EXPECT_EQ(ToText(trap.Check()), ToText(result))
        << ToText(trap.types) << " at " << trap.cell.x << " " << trap.cell.y;
}

TEST(TrapPlacement, ATrapTakesItsPlaceUntilItLeaves) {
  MapStage stage({"#~M>",  //
                  "...."});
  using enum PlaceValidType;
  using enum TrapType;
  // The wide trap covers columns 0 and 1, the container 1 and 2. A container must not cut through
  // a trap: facing south from (1, 1) it covers columns 1 and 0, thus the whole trap, and is
  // accepted. A trap set later must likewise lie wholly inside the container.
  const HeldTrap wide{kOnGround, {1, 0}, kNorth, true}, container{Container, {1, 1}, kNorth, true};
  const std::tuple<HeldTrap, HeldTrap, PlaceValidType> cases[] = {
      {wide, {kOnGround, {1, 1}}, RoadHold},
      {wide, {Slingshot, {1, 1}}, Success},
      {wide, {Sky, {1, 1}}, Success},
      {wide, container, ContainerCutoff},
      {wide, {Container, {1, 1}, kSouth, true}, Success},
      {container, {Container, {1, 2}}, ContainerIntersect},
      {container, wide, RoadHold},
      {container, {kOnGround, {1, 1}, kNorth, true}, Success},
      {{Slingshot, {1, 1}}, {Slingshot, {1, 1}}, RoadHold},
      {{Sky, {0, 1}}, {Sky, {0, 1}}, SkyHold},
      {{Water, {0, 1}}, {Water, {0, 1}}, WaterHold},
      {{Consume, {1, 1}}, wide, Success},
      {{OnWall, {0, 0}, kSouth}, {OnWall, {0, 0}, kSouth}, TrapHoldWall},
      {{OnWall, {0, 0}, kSouth}, {OnWall, {0, 0}, kEast}, Success},
      {{OnWall, {0, 2}, kSouth}, {OnWall, {0, 2}, kSouth}, TrapHoldWall},
      {{Replace, {0, 0}}, {OnWall, {0, 0}, kSouth}, TrapHoldWall},
      {{Replace, {0, 2}}, {OnWall, {0, 2}, kSouth}, TrapHoldWall},
      {{Replace, {0, 2}}, {Replace, {0, 2}}, TrapHoldWall},
  };
  for (int number = 0; const auto& [first, second, result] : cases) {
    SCOPED_TRACE(number++);
    first.Set();
    EXPECT_EQ(ToText(second.Check()), ToText(result));
    // Each case clears up after itself, as the next one uses the same map. The check that follows
    // shows that the first trap was the sole obstacle.
    first.Set(false);
    EXPECT_EQ(second.Check(), Success);
  }
  EXPECT_EQ((HeldTrap{kOnGround, {1, 3}, kWest, true}.Set()), (std::vector<Int2>{{1, 3}, {0, 3}}));
  // Cells off the map are left out of the answer. When none remains, it holds a single Null.
  EXPECT_EQ((HeldTrap{kOnGround, {1, 0}, kSouth, true}.Set()), (std::vector<Int2>{{1, 0}}));
  EXPECT_EQ((HeldTrap{kOnGround, {5, 0}}.Set()), std::vector{Vector2IntExt::Null});
}

TEST(TrapPlacement, AWallSinksBelowATrapThatWillReplaceIt) {
  MapStage stage({"##."});
  const auto standing = [&] {
    stage.Run(0.2);
    std::string walls;
    for (const int column : {0, 1})
      walls += stage.Terrain().TerrainTiles[{0, column}]->UpperTile->IsActive() ? '#' : '_';
    return walls;
  };
  const HeldTrap left{TrapType::Replace, {0, 0}}, right{TrapType::Replace, {0, 1}};
  left.Check();
  // Asking twice about the same wall must not sink it twice, or it wouldn't rise when the pointer
  // moves on to the other.
  left.Check();
  EXPECT_EQ(standing(), "_#");
  right.Check();
  EXPECT_EQ(standing(), "#_");
  right.Set();
  left.Check();
  // The right wall is now down for a trap that stands, the left one just for a trap being tried.
  // The end of the trying raises the left alone, and the right waits for its trap to go.
  EXPECT_EQ(standing(), "__");
  EventManager_::Instance().DispatchEvent(TrapEvent::TrapCreateEnd{});
  EXPECT_EQ(standing(), "#_");
  right.Set(false);
  EXPECT_EQ(standing(), "##");
  EXPECT_EQ((stage.Terrain().TerrainTiles[{0, 1}]->UpperTile->GetTransform().Position()),
            Vec3(1.5f, 0.5f, -0.5f));
}

TEST(TrapPlacement, AMovingWallCarriesItsTrap) {
  MapStage stage({"M>"});
  // Turned 20 degrees too far, to show that the map straightens the trap. The event is sent by
  // hand because Set would make another object, and the test has to follow this one.
  Transform& trap = HeldTrap{TrapType::OnWall, {0, 0}, kSouth + 20}.Hold();
  EventManager_::Instance().DispatchUniqueEvent(
      TerrainEvent::SetTileInfoByTrap{&trap, {{0, 0}}, TrapType::OnWall, true});
  stage.StartMovingWalls();
  ASSERT_TRUE(stage.RunUntil([&] { return trap.Position() == stage.Place({0, 1}); }));
  EXPECT_EQ(trap.Forward(), -Vec3::Forward());
  // The hold has moved along with the wall, to the same side on the next cell.
  EXPECT_EQ(stage.At({0, 1}).IsHold_Wall(-Vec3::Forward()), HoldType::Hold);
}
