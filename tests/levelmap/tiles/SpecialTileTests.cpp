/*
 * Checks the special tiles of a map and the pieces of a breaking wall. The tile tests build small
 * maps from rows of letters, let the stage run and compare the terrain and the people on it with
 * what is expected. A cell is written {row, column} and has its middle at x = column + 0.5 and z =
 * -(row + 0.5), so {3, 0} lies at (0.5, -3.5). What happens to a person is gathered in the story
 * of a Bystander, so one comparison covers kind, number and order. A legend gives a letter its
 * tile codes, with settings in brackets.
 */
#include "core/events/LevelLogicEvent.h"
#include "core/roles/IPushed.h"
#include "enemies/EnemyController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/LineRenderer.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "levelmap/tiles/PortalWall.h"
#include "levelmap/tiles/WallPieces.h"
#include "tests/enemies/EnemyStage.h"
#include "tests/levelmap/MapStage.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/tiles/BuffRoad.h"
#include "traps/tiles/IceWall.h"
#include "traps/tiles/TNT.h"

using namespace game;

namespace {

// Somebody who only notes what is done to him.
struct Bystander : Component, IDamageable, IPushed, IPortable {
  // The body is kinematic, so gravity and forces leave it where it is put. The radius of 0.25
  // decides who touches a wall, which is why some places below are given to the quarter.
  static Bystander& At(Vec3 place) {
    SceneObject& object = SceneObject::Create("Bystander");
    object.SetTag("Player");
    object.SetLayer(Layers::Find("Player"));
    object.GetTransform().SetPosition(place + Vec3(0, 0.3f, 0));
    object.Add<RigidBody>().SetKinematic(true);
    object.Add<SphereCollider>().SetRadius(0.25f);
    return object.Add<Bystander>();
  }
  float MaxHP() const override { return 1; }
  void SetMaxHP(float) override {}
  float CurrHP() const override { return 1; }
  void SetCurrHP(float) override {}
  // A missing attacker is noted as None. The answer is false because this one survives each blow;
  // an IceWall or TNT answers true to the blow that finishes or lights it.
  bool GetDamage(float damage, IAttacker* attacker) override {
    story += Format("hurt {0} by {1};", damage, attacker ? attacker->attackObject() : AttackObjectType::None);
    return false;
  }
  // The x part is enough, as the train that pushes somebody below runs along a row.
  void Pushed(Vec3 direction, float, IAttacker*) override { story += Format("pushed {0};", direction.x); }
  Transform* PortableTransform() override { return &GetTransform(); }
  bool Enter() override {
    story += "in;";
    return true;
  }
  void Exit(Vec3, Quat) override { story += "out;"; }
  std::string story;
};

// Each new arrangement of the moving walls, cell by cell.
std::string WatchMovingWalls(MapStage& stage, double seconds) {
  // Takes a picture of all cells every 0.02 seconds and keeps it only if it differs from the one
  // before. As last starts out empty, the first arrangement is kept too. A wall that goes one cell
  // to the right on "M>" gives "M. .M ".
  std::string seen, last;
  for (double time = 0; time < seconds; time += 0.02, stage.Step()) {
    std::string now;
    for (const Int2 cell : stage.Terrain().Tiles.Cells()) now += stage.At(cell).moveTile ? 'M' : '.';
    if (std::exchange(last, now) != now) seen += now + " ";
  }
  return seen;
}

// The letters differ in the last number of their codes, which rises by quarter turns from n over e
// and s to w.
const MapLegend kTurningWalls{
    {'e', "3_4_90 4_0_90"}, {'s', "3_4_180 4_0_180"}, {'w', "3_4_270 4_0_270"}, {'n', "3_4_0 4_0_0"}};

}  // namespace

TEST(MoveWall, RunsAlongItsTrackAndTurnsBack) {
  // A line makes the wall turn back at its end, while the ring "ev", "^<" leads it round: cells
  // are listed row by row, so "...M ..M." is the lower right and then the lower left. A wall
  // without a track stays, and a full ring or a full line shows one arrangement throughout.
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"M>>."}, "M... .M.. ..M. .M.. M... .M.. "},
      {{"MM>>"}, "MM.. .MM. ..MM .MM. MM.. .MM. "},
      {{"ev", "^<"}, "M... .M.. ...M ..M. M... .M.. "},
      {{"M"}, "M "},
      {{"es", "nw"}, "MMMM "},
      {{"Mew"}, "MMM "},
  };
  MapStage stage({"."});
  // Once is enough: the walls of each map built later run as well, until ActiveMoveTile{false} is
  // sent.
  stage.StartMovingWalls();
  for (const auto& [rows, seen] : cases) {
    stage.Build(rows, kTurningWalls);
    // The result is not checked, so a map may log this conflict or not.
    stage.Logged("lastWall产生冲突");
    // The time belongs to the expectation. Six arrangements, or five moves, in 5.2 seconds mean
    // about one cell a second; another speed would lengthen or shorten the text.
    EXPECT_EQ(WatchMovingWalls(stage, 5.2), seen);
    EXPECT_NE(stage.Terrain().MoveTileComponentList.begin()->second->MoveWallComponent->ID(), 0);
  }
  stage.Build({"M>"});
  EventManager_::Instance().DispatchEvent(TerrainEvent::ActiveMoveTile{false});
  EXPECT_EQ(WatchMovingWalls(stage, 2), "M. ");
}

TEST(MoveWall, OneKindTurnsWithItsTrack) {
  MapStage stage({"ev", ".v", ".v"}, kTurningWalls);
  const Transform& wall = *stage.At({0, 0}).moveTile->tile;
  EXPECT_FALSE(stage.At({0, 0}).moveTile->MoveWallComponent->IsLineDirection());
  stage.StartMovingWalls();
  // The cells come in the order of the journey, there and back, with {1, 1} left out on the
  // return. The corner is passed at 135, halfway between 90 and 180, and the yaw is the same in
  // both directions: turning back does not turn the wall round.
  for (const auto& [cell, yaw] :
       {std::pair{Int2{0, 1}, 135}, {{1, 1}, 180}, {{2, 1}, 180}, {{0, 1}, 135}, {{0, 0}, 90}}) {
    ASSERT_TRUE(stage.RunUntil([&] { return wall.Position() == stage.At(cell).WallPos(); }));
    EXPECT_NEAR(wall.EulerAngles().y, yaw, 0.5) << cell.x << " " << cell.y;
  }
}

TEST(MoveWall, HitsOnlyWhoStandsBeforeItsTrain) {
  MapStage stage({"MM>>", "...."});
  // The second one stands in the lower row, but his sphere reaches up to z = -1.2 + 0.25 = -0.95,
  // just into the row of the track. He must still be spared. The first one is hit once, although
  // two walls arrive.
  const auto &ahead = Bystander::At(stage.Place({0, 3})), &beside = Bystander::At({2.5f, 0, -1.2f});
  stage.StartMovingWalls();
  stage.Run(2);
  EXPECT_EQ(ahead.story, "hurt 30 by Wall;pushed 1;");
  EXPECT_EQ(beside.story, "");
}

TEST(MoveWall, MayHaveASideWithoutTraps) {
  MapStage stage({"O>"}, {{'O', "3_4_90 4_2_90"}});
  // None is a side that takes no trap, Empty one that is free, and Hold one that is taken.
  EXPECT_EQ(stage.At({0, 0}).IsHold_Wall(-Vec3::Forward()), HoldType::None);
  EXPECT_EQ(stage.At({0, 0}).IsHold_Wall(Vec3::Forward()), HoldType::Empty);
}

TEST(PortalWall, CarriesWhoTouchesItToItsExit) {
  MapStage stage({"..P", "...", "q..", "..."}, {{'q', "3_0_0 1_1_180_(LocalID:2)"}});
  // The portal's cell begins at x = 2. This sphere ends at 1.5 + 0.25 = 1.75 and doesn't touch it;
  // the traveller's reaches 1.75 + 0.25 = 2.
  const auto& passer = Bystander::At(stage.Place({0, 1}));
  auto& traveller = Bystander::At({1.75f, 0, -0.5f});
  Transform& body = traveller.GetTransform();
  body.SetEulerAngles({0, 90, 0});
  body.SetLocalScale(Vec3::One() * 1.2f);
  stage.Run(0.4);
  // On the way the body is kept far below the map, between Enter and Exit.
  EXPECT_LT(body.Position().y, -900);
  EXPECT_EQ(traveller.story, "in;");
  stage.Run(0.5);
  EXPECT_EQ(traveller.story, "in;out;");
  // He comes out in the middle of {3, 0}, the cell before the exit, at his old height, with his
  // back to the wall and in his old size.
  EXPECT_EQ(body.Position(), Vec3(0.5f, 0.3f, -3.5f));
  EXPECT_EQ(body.Forward(), -Vec3::Forward());
  EXPECT_EQ(body.LocalScale(), Vec3::One() * 1.2f);
  EXPECT_EQ(passer.story, "");

  // One who is gone on the way is missed by nobody. Then the exit turns to stone.
  Destroy(&Bystander::At({1.75f, 0, -0.5f}).Owner());
  stage.Step();
  stage.Upper<PortalWall>({2, 0}).SetEnable(false);
  // The entrance is touched again, but with its exit switched off it must not take him in. Only
  // the exit changes its material.
  body.SetPosition({1.75f, 0.3f, -0.5f});
  stage.Run(1);
  EXPECT_EQ(traveller.story, "in;out;");
  EXPECT_EQ(stage.Upper<PortalWall>({2, 0}).GetWallMaterialStoneProgress(), 1);
  EXPECT_EQ(stage.Upper<PortalWall>({0, 2}).GetWallMaterialStoneProgress(), 0);
}

TEST(PortalWall, TwoMayLeadToEachOther) {
  MapStage stage({"Q...P"}, {{'Q', "3_0_0 1_1_90_(LocalID:2&LinkID:1)"}});
  const auto& traveller = Bystander::At({1.25f, 0, -0.5f});
  // Two seconds would be enough for a way back. He arrives at x = 3.5, so his sphere ends a
  // quarter before the other portal at x = 4 and the journey is made once.
  stage.Run(2);
  EXPECT_EQ(traveller.story, "in;out;");
  EXPECT_FLOAT_EQ(traveller.GetTransform().Position().x, 3.5f);
}

TEST(PortalWall, ATapOnTheExitShowsTheLinkForAWhile) {
  MapStage stage({"Q.P"});
  const RayHit tapped = Physics::Raycast({0.5f, 5, -0.5f}, -Vec3::Up(), 9, Layers::Mask({"Interactive"}));
  ASSERT_TRUE(tapped);
  tapped.collider->GetComponent<IClickable>()->Click();
  stage.Run(3.9);
  // The line hangs on the entrance, though the exit was tapped, and its last point lies above the
  // tapped cell.
  const auto* line = stage.Upper<PortalWall>({0, 2}).GetComponentInChildren<LineRenderer>();
  ASSERT_TRUE(line);
  EXPECT_EQ(line->points.back(), Vec3(0.5f, 1, -0.5f));
  stage.Run(0.4);
  EXPECT_FALSE(line->Owner().IsActive());
}

TEST(IceWall, LosesPiecesAndLeavesRoadBehind) {
  MapStage stage({".#.", "#IX", ".#."});
  // Sides count from 0 at the top clockwise to 3 at the left. This neighbour's side towards the
  // ice is taken beforehand, to see that the melting doesn't free it.
  stage.At({2, 1}).SetIsHold_Wall(0, HoldType::Hold);
  const Ref<IceWall> ice = &stage.Upper<IceWall>({1, 1});
  // The pieces are counted after 0.7 seconds, which gives a break time to show.
  const auto standing = [&] {
    stage.Run(0.7);
    return std::ranges::count_if(ice->GetComponent<WallPieces>()->pieceInfos,
                                 [](const auto& info) { return info.Piece->IsActive(); });
  };
  EXPECT_FALSE(ice->GetDamage(1, nullptr));
  EXPECT_EQ(standing(), 8);
  EXPECT_EQ(ice->GetTransform().Position(), stage.At({1, 1}).WallPos());
  ice->GetComponentInChildren<MaterialContainer>()->Material().OnTemperature(-3);
  ice->GetComponentInChildren<MaterialContainer>()->Material().OnTemperature(10);
  // The health is 99 while the standing pieces go from 8 to 4, so here it is the temperatures that
  // cost pieces.
  EXPECT_EQ(ice->CurrHP(), 99);
  EXPECT_EQ(standing(), 4);

  EXPECT_TRUE(ice->GetDamage(FLT_MAX, nullptr));
  // Only the deadly blow is answered with true. The object lasts until the next step, and then the
  // Ref turns false.
  EXPECT_FALSE(ice->GetDamage(1, nullptr));
  stage.Step();
  EXPECT_FALSE(ice);
  EXPECT_TRUE(stage.At({1, 1}).IsRoad() && stage.At({1, 1}).ObstacleWeight() == 0);
  EXPECT_FALSE(Physics::Raycast({1.5f, 200, -1.5f}, -Vec3::Up(), 300, Layers::Mask({"Wall"})));
  // The plain walls get a free side where the ice stood, X still takes no trap there, and the
  // taken side stays taken.
  EXPECT_EQ(stage.At({0, 1}).IsHold_Wall(2), HoldType::Empty);
  EXPECT_EQ(stage.At({1, 0}).IsHold_Wall(1), HoldType::Empty);
  EXPECT_EQ(stage.At({1, 2}).IsHold_Wall(3), HoldType::None);
  EXPECT_EQ(stage.At({2, 1}).IsHold_Wall(0), HoldType::Hold);
  EXPECT_EQ(stage.Terrain().GetRemovedMapItem().size(), 1u);
}

TEST(IceWall, OnlyTheMapsOwnAreRemembered) {
  MapStage stage({"II"});
  // The test above shows that an ice wall broken by damage is remembered. This one has had its
  // health set by SetMaxHealth and is not: the single entry has y = 1 and belongs to the other
  // wall.
  stage.Upper<IceWall>({0, 0}).SetMaxHealth(5);
  stage.Upper<IceWall>({0, 0}).GetDamage(5, nullptr);
  stage.Terrain().TerrainTiles[{0, 1}]->DestroyUpperTile();
  stage.Step();
  EXPECT_TRUE(stage.At({0, 0}).IsRoad() && stage.At({0, 1}).IsRoad());
  ASSERT_EQ(stage.Terrain().GetRemovedMapItem().size(), 1u);
  EXPECT_EQ(stage.Terrain().GetRemovedMapItem()[0].y, 1);
}

TEST(WallPieces, BreaksFromTheSideOfTheHit) {
  TestHost host;
  auto& wall = SceneObject::Create("Wall").Add<WallPieces>();
  // Turned by 90 degrees, the wall has axes of its own: the world point (0, 0, -2) lies at its
  // local x = 2.
  wall.GetTransform().SetEulerAngles({0, 90, 0});
  wall.NormalBreakEffectID = wall.FinalBreakEffectID = 0;
  wall.SetTotalStepCount(4);
  for (const int side : {1, 2, 4, 8, 8})
    wall.pieceInfos.push_back({&SceneObject::Create("Piece"), WallPieces::Direction{side}});
  const auto after = [&](int step, Vec3 hitPoint) {
    wall.SetCurrentStep(step, hitPoint);
    std::string pieces;
    for (const auto& info : wall.pieceInfos) pieces += info.Piece->IsActive() ? '#' : '_';
    return pieces;
  };
  // The text shows the pieces in the order of their sides 1, 2, 4, 8, 8. Step 3 takes two more at
  // once, and step 9, though past the total of 4, leaves the last piece.
  EXPECT_EQ(after(1, {0, 5, 0}), "###_#");
  EXPECT_EQ(after(3, {0, 0, -2}), "#___#");
  EXPECT_EQ(after(9, {0, 0, -2}), "____#");
}

TEST(TNT, BurnsItsFuseThenHurtsAllAroundOnce) {
  MapStage stage({"ITT...."});
  const auto &near = Bystander::At(stage.Place({0, 3})), &far = Bystander::At(stage.Place({0, 6}));
  const Ref<TNT> first = &stage.Upper<TNT>({0, 1}), second = &stage.Upper<TNT>({0, 2});
  // With 1.2 the first blast reaches the ice and the second TNT, each one cell away, but not the
  // person two cells away. He is hurt once, by the second TNT, which the first has lit and which
  // burns a fuse of its own.
  first->damageRadius = 1.2f;
  EXPECT_TRUE(first->GetDamage(999, nullptr));
  EXPECT_FALSE(first->GetDamage(999, nullptr));
  stage.Run(1);
  EXPECT_TRUE(first && stage.At({0, 1}).IsWall());
  ASSERT_TRUE(stage.RunUntil([&] { return !first; }));
  EXPECT_EQ(stage.Upper<IceWall>({0, 0}).CurrHP(), 50);
  EXPECT_TRUE(second && stage.At({0, 1}).IsRoad());
  ASSERT_TRUE(stage.RunUntil([&] { return !second; }));
  EXPECT_EQ(near.story, "hurt 150 by TNT;");
  EXPECT_EQ(far.story, "");
  EXPECT_EQ(stage.Terrain().GetRemovedMapItem().at(0).z, static_cast<int>(LevelMapItem::Fence));
}

TEST(DamageTile, HurtsOnceForEachEntry) {
  MapStage stage({".D."});
  auto& walker = Bystander::At(stage.Place({0, 0}));
  // Column 1 is entered, kept for another 0.2 seconds, left and entered again: two entries, two
  // wounds.
  for (const int column : {0, 1, 1, 2, 1}) {
    walker.GetTransform().SetPosition(stage.Place({0, column}));
    stage.Run(0.2);
  }
  EXPECT_EQ(walker.story, "hurt 10 by None;hurt 10 by None;");
}

TEST(BuffRoad, ChangesItsBuffWithTheRounds) {
  MapStage stage({"B"}, {{'B', "3_0_0 5_2_0_(ID:1&ChangedRoundSpace:2&LeftWidth:1.5)"}});
  stage.Step();
  EXPECT_TRUE(stage.At({0, 0}).IsRoad());
  Transform& area = *stage.Upper<Transform>({0, 0}).Find("BuffEffect");
  // The numbers fit a right side of 0.5: the width is 1.5 + 0.5 = 2 and the middle (0.5 - 1.5) / 2
  // = -0.5.
  EXPECT_EQ(area.LocalPosition().x, -0.5f);
  EXPECT_EQ(area.LocalScale().x, 2);
  std::string shown;
  for (int round = 1; round <= 6; ++round) {
    // Each round adds the first letter of the sign that is shown. With a space of 2 the sign
    // changes in rounds 2, 4 and 6; two signs at once would make the text longer.
    EventManager_::Instance().DispatchEvent(LevelLogicEvent::NextRound{.round = round});
    for (Transform* sign : area.Children())
      shown += sign->Owner().IsActive() ? sign->Owner().Name().substr(0, 1) : "";
  }
  EXPECT_EQ(shown, "MSSMMS");
}

TEST(BuffRoad, StrengthensWhoHasCrossedItUpToItsLimits) {
  EnemyStage stage({".B...."}, {{'B', "3_0_0 5_2_0_(MaxHealthRate:1.25&SpeedRate:2)"}});
  EnemyController& thief = stage.Spawn({0, 0}, {0, 5});
  const float health = thief.MaxHP();
  ASSERT_TRUE(stage.RunUntil([&] { return thief.MaxHP() > health; }));
  // The buff is given on leaving the road at {0, 1}, not on stepping onto it.
  EXPECT_EQ(stage.CellOf(thief), (Int2{0, 2}));

  auto& road = stage.Upper<BuffRoad>({0, 1});
  for (int i = 0; i < 5; ++i) road.AddBuff(thief);
  // 1.331 is 1.1 taken three times, the crossing included. 1.1 and 1.21 are below the rate of
  // 1.25, so another step is made; 1.331 is above it and ends the growth.
  EXPECT_FLOAT_EQ(thief.CurrHP(), health * 1.331f);
  road.OnNextRound(2);
  for (int i = 0; i < 5; ++i) road.AddBuff(thief);
  EXPECT_EQ(thief.SpeedFactor(), 4);
}

TEST(SceneTrapItem, StandsThereFromTheStartUnlessItDoesNotFit) {
  MapStage stage({"."});
  stage.LoadNewPlayer();
  stage.Build({".s", "w?"}, {{'s', "3_0_0 Item_SceneTrapItemData_(TrapID:1&Angle:1&SellEnable:False)"},
                             {'w', "3_0_0 Item_SceneTrapItemData_(TrapID:12)"},
                             {'?', "3_0_0 Item_SceneTrapItemData_(TrapID:77)"}});
  stage.Step();
  EXPECT_TRUE(stage.Logged("The trap 12 can't stand on (1, 0)") && stage.Logged("The trap 77 can't"));
  stage.TakeLog();
  // Setting up the items a second time must not leave a second trap.
  stage.Terrain().InitSceneItem(true);
  const auto traps = FindComponents<TrapBase>();
  ASSERT_EQ(traps.size(), 1u);
  EXPECT_TRUE(traps[0]->IsPreset);
  EXPECT_EQ(traps[0]->GetTransform().Forward(), Vec3::Right());
  // The bit 8 is missing, as the legend forbids selling. Angle:1 above is a quarter turn, from
  // forward to right.
  EXPECT_EQ(static_cast<int>(traps[0]->OperationMask), 1 + 2 + 4 + 16);
  EXPECT_EQ(stage.At({0, 1}).isHold, HoldType::Hold);
}
