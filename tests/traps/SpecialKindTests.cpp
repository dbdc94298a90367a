// What is special about the kinds that hold, carry, blow and build.

#include <gmock/gmock.h>

#include "config/CfgManager.h"
#include "config/TrapGrowthTables.h"
#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/ice/FallIceWall.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/AchievementManager.h"
#include "savedata/AchievementTypes.h"
#include "savedata/GameDataTool.h"
#include "tests/enemies/skills/SkillStage.h"
#include "tests/traps/powers/PowerRows.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/building/Humanoid.h"
#include "traps/building/IceMachine.h"
#include "traps/building/MachineIceWall.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/Elements.h"
#include "traps/elemental/ElementCloud.h"
#include "traps/elemental/LightningChain.h"
#include "traps/holding/Abyss.h"
#include "traps/holding/Cage.h"
#include "traps/holding/GoldThief.h"
#include "traps/projectiles/PinballBullet.h"
#include "traps/pushing/Fan.h"
#include "traps/pushing/Tube.h"
#include "traps/shooting/Pinball.h"
#include "traps/shooting/RulingBlade.h"
#include "traps/striking/Vine.h"

namespace game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using S = TrapStage;

// Unscoped, so that its members pass as the plain int ids that Put, Hold, Values and GivePowers
// take. The values of an upgraded trap have an id of their own: the tower test sets those of
// kTower + 100 before it calls Upgrade.
enum Kinds {
  kCog = 2,
  kVent = 4,
  kChillBox = 5,
  kPunch = 6,
  kWallCog = 11,
  kSaw = 12,
  kHook = 16,
  kCage = 18,
  kTower = 20,
  kCannon = 21,
  kFan = 22,
  kPopUp = 23,
  kToybox = 24,
  kPeg = 25,
  kScarecrow = 26,
  kRoller = 29,
  kBaton = 30,
  kScissors = 31,
  kSnatcher = 32,
  kStalk = 33,
  kMachine = 34,
  kKnight = 36,
  kCushion = 38,
  kStraw = 39,
  kBent = 40,
  kBomb = 80,
  kSling = 82
};

// Cells are written {row, column}, so S is {0, 0}, C is {0, 9} and the last cell {4, 9}. In the
// world, x grows with the column.
const std::vector<std::string> kField = {"S........C", "..........", "..........", "..........",
                                         ".........."};

bool IsUnlocked(AchievementType type) { return GameDataTool::IsUnlockedAchievement(type); }

// Straws

struct Straws : testing::Test {
  // Two rows of three wall cells for straws to go on. Row 1 is open at both ends; in row 4 the X
  // at column 5 closes the way out behind the last wall.
  TrapStage stage{{"S........C", "..###.....", "..........", "..........", "..###X....", ".........."}};

  // The middle straw comes last, so it has to link itself to neighbours on both sides that are
  // already there. The result is in the order of travel: chain[1] is column 2, chain[2] column 3,
  // chain[0] column 4.
  std::vector<Tube*> Lay(int row) {
    std::vector<Tube*> chain;
    for (const int column : {4, 2, 3})
      chain.push_back(stage.Put(kStraw, {row, column}, S::kRight).As<Tube>());
    return {chain[1], chain[2], chain[0]};
  }
};

// While a thief is inside he is disabled, so IsEnabled marks both the moment he is taken in and
// the moment he is let out.
TEST_F(Straws, AChainThrowsFurtherAndHarderByEachStraw) {
  const auto chain = Lay(1);
  EXPECT_EQ(chain[0]->NextTube(), chain[1]);
  EXPECT_EQ(chain[2]->LastTube(), chain[1]);
  EnemyController& thief = stage.Dummy({1, 1});
  ASSERT_TRUE(stage.RunUntil([&] { return !thief.IsEnabled(); }, 2));
  // A straw with a passenger refuses to be moved. The test of the sold straw uses the same answer
  // to learn when the middle one is occupied.
  EXPECT_FALSE(chain[0]->CheckMove());
  const float start = Time::Now();
  ASSERT_TRUE(stage.RunUntil([&] { return thief.IsEnabled(); }, 3));
  // 0.2 s and then 0.3 s for each of the three straws make 1.1 s between vanishing and coming out.
  EXPECT_NEAR(Time::Now() - start, 0.2f + 3 * 0.3f, 0.1f);
  stage.Run(3);
  EXPECT_EQ(stage.CellOf(thief), (Int2{1, 9}));
  EXPECT_EQ(S::Lost(thief), 3 * chain[0]->Info->Damage);
  EXPECT_EQ(thief.GetTransform().LocalScale(), thief.NormalScale());
  EXPECT_EQ(GameDataTool::GetAchievementStatValue(AchievementStatType::TUBE_TRANSFER_DISTANCE), 3);
}

// He is taken in while he is pressed flat for half a second, so the squashing and the straws both
// change his scale. The last 3 s outlast the two, and neither may leave a wrong scale behind.
TEST_F(Straws, GiveASquashedThiefHisShapeBack) {
  Lay(1);
  EnemyController& thief = stage.Dummy({1, 1});
  thief.Deform({1, 1, 0.2f}, 0.5f);
  ASSERT_TRUE(stage.RunUntil([&] { return !thief.IsEnabled(); }, 2));
  ASSERT_TRUE(stage.RunUntil([&] { return thief.IsEnabled(); }, 3));
  stage.Run(3);
  EXPECT_EQ(thief.GetTransform().WorldScale(), Vec3::One());
}

// The short Displacement drops him at {4, 1} on his return, right before the first straw again. He
// pays for three straws on the way to the wall and for three on the way back, which makes six
// hits; in the rest of the 25 s a third visit would add more.
TEST_F(Straws, AWallAtTheEndSendsHimBackAndEachTakesHimOnlyTwice) {
  stage.Values(kStraw).Displacement = 0.3f;
  const auto chain = Lay(4);
  EnemyController& thief = stage.Dummy({4, 1});
  stage.Run(25);
  EXPECT_EQ(stage.CellOf(thief), (Int2{4, 1}));
  EXPECT_EQ(S::Lost(thief), 2 * 3 * chain[0]->Info->Damage);
}

TEST_F(Straws, OneThatIsSoldBetweenTwoOthersLetsItsPassengerOut) {
  const auto chain = Lay(1);
  EnemyController& thief = stage.Dummy({1, 1});
  ASSERT_TRUE(stage.RunUntil([&] { return !chain[1]->CheckMove(); }, 3));
  // The sale happens with him inside. The first straw has to lose its link at once, and he has to
  // appear in the cell where the sold one stood.
  chain[1]->Sell(0);
  EXPECT_FALSE(chain[0]->NextTube());
  EXPECT_EQ(stage.CellOf(thief), (Int2{1, 3}));
  // A dummy stands still, so he is given a speed to show that he can walk to the end from there.
  thief.SetSpeedFactor(1);
  EXPECT_TRUE(stage.RunUntil([&] { return !stage.ends.empty(); }, 30));
}

TEST_F(Straws, StayAChainOnATrainOfMovingWalls) {
  stage.Build({"S..........C", "............", ".MM>>>>>>>>.", "............"});
  // The fixture's constructor ran Init for the old rows, so the map that Build has just made needs
  // a call of its own.
  stage.Traps().Init();
  Tube &first = *stage.Put(kStraw, {2, 2}, S::kLeft).As<Tube>(),
       &second = *stage.Put(kStraw, {2, 1}, S::kLeft).As<Tube>();
  EXPECT_EQ(first.NextTube(), &second);
  // He stands in the way of the train, which moves right. Both straws point left, so it swallows
  // him in front and lets him out behind its tail: two hits, and an x below that of the second
  // straw.
  EnemyController& thief = stage.Dummy({2, 5});
  LevelManager::Instance().Logic.reset();  // it only counts, and can't run
  stage.StartMovingWalls();
  ASSERT_TRUE(stage.RunUntil([&] { return S::Lost(thief) > 0; }, 15));
  EXPECT_EQ(S::Lost(thief), 2 * first.Info->Damage);
  EXPECT_LT(S::PlaceOf(thief).x, second.GetTransform().Position().x);
}

// He enters at {1, 2} going right, is turned downwards at {1, 3} and flies along column 3 until
// the wall at {4, 3} stops him one cell before it.
TEST_F(Straws, ABentOneTurnsTheCorner) {
  stage.Put(kStraw, {1, 2}, S::kRight);
  stage.Put(kBent, {1, 3}, S::kRight);
  EnemyController& thief = stage.Dummy({1, 1});
  stage.Run(3);
  EXPECT_EQ(stage.CellOf(thief), (Int2{3, 3})) << "the wall stops him";
}

// Whom a straw lets out makes it cool down anew, also in the middle of a burst.
TEST_F(Straws, AreOfferedToStrikeAgainOnlyIfThatMakesThemFaster) {
  // Measures the pause after a passenger: one thief goes through the straw, then a second is set
  // before its mouth, and NextAttack times how long he has to wait. Each call needs a row of its
  // own, as its straw stays.
  const auto pauseWith = [this](const std::vector<int>& powers, int row) {
    stage.GivePowers(kStraw, powers);
    const TrapBase& straw = stage.Put(kStraw, {row, 2}, S::kRight);
    const EnemyController& passenger = stage.Dummy({row, 1});
    EXPECT_TRUE(stage.RunUntil([&] { return !passenger.IsEnabled(); }, 5));
    EXPECT_TRUE(stage.RunUntil([&] { return passenger.IsEnabled(); }, 3));
    stage.Dummy({row, 1});
    return stage.NextAttack(straw);
  };
  const float usual = pauseWith({}, 1), again = pauseWith({kAgain}, 4);
  // The mask has to leave out a kind exactly if the power shortens the pause. The bent straw isn't
  // measured itself but judged by the result of the straight one.
  const auto& mask = CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(kAgain)->TrapMask;
  for (const int kind : {kStraw, kBent}) EXPECT_EQ(std::ranges::count(mask, kind) == 0, again < usual);
}

// The marble

struct Marble : testing::Test {
  // The wall at {2, 6} and the ice at {3, 6} stand in neighbouring rows, so the row in which the
  // ball starts decides which of them it meets.
  TrapStage stage{{"S.......C", ".........", "......#..", "......I..", "........."}};

  // Puts a roller and returns its ball as soon as that rolls. The ball exists before the first
  // launch, so it is fetched while auto attack is still off; at(0) throws if there is none.
  PinballBullet& Roll(Int2 cell) {
    stage.Values(kRoller).WaitTime = 1;
    roller = &stage.Put(kRoller, cell, S::kRight);
    PinballBullet& ball = *FindComponents<PinballBullet>().at(0);
    stage.Values(kRoller).IsAutoAttack = true;
    roller->ToggleAutoAttackState();
    EXPECT_TRUE(stage.RunUntil([&] { return ball.IsRolling(); }, 2));
    return ball;
  }
  // Null until Roll sets it, so a test may use it only after that call.
  TrapBase* roller = nullptr;
};

TEST_F(Marble, BouncesOffAWallAtAnAngleAndIsTheOnlyOneUntilItsTimeIsUp) {
  PinballBullet& ball = Roll({2, 3});
  ASSERT_TRUE(stage.RunUntil([&] { return ball.Velocity().x < 0; }, 2));
  // The ball comes back 9.9 to 30.1 degrees off the straight way, which rules out a plain
  // reversal, and it keeps its speed of 3.5.
  EXPECT_NEAR(Angle(ball.Velocity(), {-1, 0, 0}), 20, 10.1f);
  EXPECT_NEAR(ball.Velocity().Length(), 3.5f, 0.01f);
  stage.Run(1);
  EXPECT_THAT(FindComponents<PinballBullet>(), ElementsAre(&ball));
  ASSERT_TRUE(stage.RunUntil([&] { return !ball.IsRolling(); }, 5));
  // NextAttack gives -1 if no attack comes in time, so any value from 0 up means that the roller
  // launches again once the ball is gone.
  EXPECT_GE(stage.NextAttack(*roller, 2), 0);
}

// The expected 100 is a fixed number, not the roller's Info->Damage that thieves lose. At a speed
// of 3.5 the ball covers about 4 units in 1.2 s, enough for the ice three columns on.
TEST_F(Marble, HitsIceWithItsOwnDamage) {
  auto& ice = *stage.Terrain().TerrainTiles[{3, 6}]->UpperTile->Get<IDamageable>();
  const float before = ice.CurrHP();
  Roll({3, 3});
  stage.Run(1.2);
  EXPECT_EQ(before - ice.CurrHP(), 100);
}

TEST_F(Marble, RollsOnBehindAPortal) {
  // P is at {1, 3} and Q at {3, 0}, with a closed row of X between them. A ball seen in {3, 3}
  // must therefore have come out of Q and rolled on, and it has to have its launch speed and full
  // size again.
  stage.Build({"S.......C", "...PX....", "XXXXXXXXX", "Q........"});
  stage.Traps().Init();
  PinballBullet& ball = Roll({1, 1});
  ASSERT_TRUE(stage.RunUntil([&] { return MapCellAt(ball.GetTransform().Position()) == Int2{3, 3}; }, 4));
  EXPECT_NEAR(ball.Velocity().x, roller->Info->Get<float>("ShootVlocity"), 0.01f);
  EXPECT_EQ(ball.GetTransform().LocalScale(), Vec3::One());
}

TEST(Marbles, AreBrokenByAChargingBull) {
  constexpr int kBullDash = 14;
  CasterStage stage({"S..........C"});
  CasterStage::Set(kBullDash, "DashDistanceRange", Vec2{6, 6});
  // At a speed of 0.1 and with 100 s to live the ball hardly moves and can't run out of time
  // during the test, so if it stops within 5 s the bull has done it.
  stage.Values<TrapInfo_Pinball>(kRoller).ShootVlocity = 0.1f;
  stage.Values<TrapInfo_Pinball>(kRoller).LifeTime = 100;
  stage.Values(kRoller).IsAutoAttack = true;
  stage.Put(kRoller, {0, 4}, S::kLeft).ToggleAutoAttackState();
  PinballBullet& ball = *FindComponents<PinballBullet>().at(0);
  ASSERT_TRUE(stage.RunUntil([&] { return ball.IsRolling(); }, 2));
  stage.Caster({kBullDash}, {0, 0}, {0, 11});
  ASSERT_TRUE(stage.Begins(kBullDash));
  EXPECT_TRUE(stage.RunUntil([&] { return !ball.IsRolling(); }, 5));
}

TEST_F(Marble, OnlyTheFirstPushMakesItFasterAndHarder) {
  EnemyController& thief = stage.Dummy({1, 7});
  PinballBullet& ball = Roll({1, 1});
  // The first push multiplies the speed by 1.5 and the damage by 1.1. If the second counted too,
  // the speed would be 7.875 instead of 5.25.
  for (int push = 0; push < 2; ++push) ball.Pushed({1, 0, 0}, 1, nullptr);
  EXPECT_FLOAT_EQ(ball.Velocity().x, 3.5f * 1.5f);
  ASSERT_TRUE(stage.RunUntil([&] { return S::Lost(thief) > 0; }, 2));
  EXPECT_NEAR(S::Lost(thief), 1.1f * roller->Info->Damage, 0.01f);
}

TEST_F(Marble, SmashesWhereItLandsAfterASpringBoardHasThrownIt) {
  stage.Values(3).DelayTime = 0;
  TrapBase& board = stage.Put(3, {1, 2}, S::kDown);
  stage.Values<TrapInfo_Pinball>(kRoller).HitGroundRange = 1.5f;
  Roll({1, 1});
  // He stands as many rows further down as the board throws, but in column 1 while the board is in
  // column 2. The ball comes down beside him, and the range of 1.5 is wide enough to reach him.
  EnemyController& thief = stage.Dummy({1 + RoundToInt(board.Info->Displacement), 1});
  ASSERT_TRUE(stage.RunUntil([&] { return S::Lost(thief) > 0; }, 3));
  EXPECT_EQ(S::Lost(thief), 60);
}

// Inhale and Enter both take the ball out of play, and while it is carried it accepts neither
// another Enter nor damage. Exit sends it on with its usual 3.5 in the given direction; a throw
// with no distance leaves it without speed, but it can be entered again.
TEST_F(Marble, WaitsWhileItIsCarriedAndDropsWhenThrownNowhere) {
  PinballBullet& ball = Roll({1, 1});
  ASSERT_TRUE(ball.Inhale());
  EXPECT_FALSE(ball.Enter());
  EXPECT_FALSE(ball.GetDamage(1000, roller));
  stage.Run(1);
  ball.Exit({0, 0, -1}, {});
  EXPECT_EQ(ball.Velocity(), Vec3(0, 0, -3.5f));
  ball.Throw({1, 0, 0}, 0, 0, 0, 0, nullptr);
  EXPECT_EQ(ball.Velocity(), Vec3());
  ASSERT_TRUE(ball.Enter());
  // In the open it is gone after at most 2 + 1 + 5 = 8 s, as the bouncing test shows. That it
  // still rolls after 10 s inside means that its time stands still there.
  stage.Run(10);
  EXPECT_TRUE(ball.IsRolling());
}

// Winds

float WindLength(TrapBase& fan) { return ChemicalSystemUtility::GetWindZoneLength(fan.As<Fan>()->GetWind()); }

// The walled fan has one free cell, {4, 2}, before the wall at {4, 3}. The first one blows along
// row 1 until the later one's wind comes down column 2, which leaves it 1.1; the later one keeps
// its full 3.
TEST(Winds, EndAtWallsAndAtTheWindOfALaterFan) {
  TrapStage stage({"S....C", "......", "......", "......", "...#.."});
  TrapBase &walled = stage.Put(kFan, {4, 1}, S::kRight), &first = stage.Put(kFan, {1, 0}, S::kRight);
  TrapBase& later = stage.Put(kFan, {0, 2}, S::kDown);
  stage.Run(0.5);
  EXPECT_NEAR(WindLength(walled), 1, 0.01f);
  EXPECT_NEAR(WindLength(first), 1.1f, 0.01f);
  EXPECT_NEAR(WindLength(later), 3, 0.01f);
  // No time passes between the sale and the check, so the first wind must grow back to 3 within
  // Sell itself or when its length is asked for.
  later.Sell(0);
  EXPECT_NEAR(WindLength(first), 3, 0.01f);
}

TEST(Winds, AddUpOnACogAndLeaveNothingBehind) {
  TrapStage stage(kField);
  // With an Offset of 2 the fan at {2, 0} just reaches the cog at {2, 2}, and that same 2 is what
  // the wind adds to the cog's speed.
  stage.Values(kFan).Offset = 2;
  TrapBase& cog = stage.Put(kCog, {2, 2});
  TrapBase& left = stage.Put(kFan, {2, 0}, S::kRight);
  stage.Run(1);
  EXPECT_FLOAT_EQ(cog.GetFinalDamage(1), 1 + 1.6f);
  EXPECT_FLOAT_EQ(cog.controller->GetSpeed(), 1 + 2);
  TrapBase& second = stage.Put(kFan, {2, 1}, S::kRight);
  stage.Run(1);
  // Carrying the cog out of the wind must take the whole bonus off, and bringing it back must
  // grant it afresh. A bonus that stayed behind would show up here as damage above 1.
  stage.MoveTo(cog, {4, 8});
  stage.Run(0.2);
  EXPECT_FLOAT_EQ(cog.GetFinalDamage(1), 1);
  stage.MoveTo(cog, {2, 2});
  stage.Run(0.2);
  EXPECT_GT(cog.GetFinalDamage(1), 2.5f);
  for (TrapBase* fan : {&left, &second}) fan->Sell(0);
  stage.Run(0.2);
  // The tolerance leaves room for the rounding of floats that are added and taken off again.
  EXPECT_NEAR(cog.GetFinalDamage(1), 1, 1e-5f);
  EXPECT_NEAR(cog.controller->GetSpeed(), 1, 1e-5f);
}

// Unlike the cog, which gets 2 on top of its 1, the saw runs at 2 in the same wind. Its speed
// falls back in the sale itself, with no step in between.
TEST(Winds, HurryASawOnUntilTheyEnd) {
  TrapStage stage(kField);
  stage.Values(kFan).Offset = 2;
  TrapBase &saw = stage.Put(kSaw, {2, 2}), &fan = stage.Put(kFan, {2, 1}, S::kRight);
  stage.Run(0.3);
  EXPECT_FLOAT_EQ(saw.controller->GetSpeed(), 2);
  fan.Sell(0);
  EXPECT_FLOAT_EQ(saw.controller->GetSpeed(), 1);
}

TEST(Winds, CarryOffFireOnlyWhileTheVentBurns) {
  TrapStage stage(kField);
  stage.Values(kFan).Offset = 2;
  // At column 5 he is beyond the fan's reach of 2, and the vent at {2, 2} points upwards. He can
  // only catch fire from a cloud that the wind has carried off, and none may appear in the 3 s
  // before the vent is switched on.
  EnemyController& far = stage.Dummy({2, 5});
  stage.Put(kFan, {2, 0}, S::kRight);
  TrapBase& vent = stage.Put(kVent, {2, 2}, S::kUp);
  stage.Run(3);
  EXPECT_THAT(FindComponents<ElementCloud>(), IsEmpty());
  vent.ToggleAutoAttackState();
  EXPECT_TRUE(stage.RunUntil([&] { return far.IfBeInBurning(); }, 3));
}

TEST(Clouds, PoisonExplodesInFireAndTheCloudStillWorksNextTime) {
  TrapStage stage(kField);
  stage.Values(kScarecrow).WaitTime = 0.5f;
  stage.Put(kVent, {2, 1}, S::kRight).ToggleAutoAttackState();
  TrapBase& scarecrow = stage.Put(kScarecrow, {2, 3});
  scarecrow.ToggleAutoAttackState();
  EnemyController& bystander = stage.Dummy({3, 3});
  // Moves him a little further from the row in which the fire and the poison meet; the blast still
  // has to cost him 60 or more.
  bystander.GetTransform().Translate({0, 0, -0.2f}, false);
  ASSERT_TRUE(stage.RunUntil([&] { return S::Lost(bystander) >= 60; }, 2));
  stage.Run(40);  // all of the pool's clouds have exploded
  // Index 0 is the vent, the first trap put. Without its fire the poison no longer explodes, so
  // the next thief can be poisoned, by a cloud that has been used before.
  stage.Traps().GetInGameTraps()[0]->Sell(0);
  EnemyController& next = stage.Dummy({2, 4});
  EXPECT_TRUE(stage.RunUntil([&] { return next.PoisonState(); }, 3));
}

TEST(Lightning, JumpsToTheNearestUntilItKillsOrHasLinkedEnough) {
  // In the first round the chain ends because its 2 links are used up, so the third thief isn't
  // touched. In the second it could link 5, but the third has 5 health and dies of the 10 damage,
  // which ends it there. The fourth is spared both times, and the clear event comes once.
  for (const auto& [nodes, third] : {std::pair{2, 1000.0f}, {5, 5.0f}}) {
    TrapStage stage(kField);
    const std::vector<EnemyController*> row{&stage.Dummy({2, 1}), &stage.Dummy({2, 2}),
                                            &stage.Dummy({2, 3}, third), &stage.Dummy({2, 4})};
    auto& chain = *PopWidget<LightningChain>("Traps/Widget/LightningChain.prefab");
    int ends = 0;
    chain.Owner().SetActive(true);
    chain.GetTransform().SetPosition(stage.Place({2, 0}) + Vec3(0, 0.5f, 0));
    chain.RegisterClearEvent([&](SceneObject&) { ++ends; });
    chain.Init(nodes, 10, 1.5f);
    stage.Run(1);
    EXPECT_EQ(S::Lost(*row[0]), 10);
    EXPECT_EQ(S::Lost(*row[1]), 10);
    EXPECT_EQ(row[2]->IsDead(), nodes == 5);
    EXPECT_EQ(S::Lost(*row[3]), 0);
    EXPECT_EQ(ends, 1);
  }
}

// Vengeance

TEST(Scissors, AvengeBrokenTrapsAndNothingElse) {
  TrapStage stage(kField);
  stage.Values<TrapInfo_RulingBlade>(kScissors).Offset = 0;
  EnemyController &first = stage.Dummy({2, 3}), &second = stage.Dummy({2, 5});
  TrapBase &scissors = stage.Put(kScissors, {2, 1}, S::kRight), &wall = stage.Put(kCushion, {4, 8});
  stage.Run(2);
  EXPECT_EQ(S::Lost(first), 0);
  for (int hit = 0; hit < 2; ++hit) wall.GetDamage(1000);
  stage.Run(3);
  // The blow is the scissors' own damage plus half the health that the broken wall had. The second
  // thief in the line gets 85 % of it.
  const float cut = scissors.Info->Damage + wall.Info->HP / 2;
  EXPECT_FLOAT_EQ(S::Lost(first), cut);
  EXPECT_NEAR(S::Lost(second), 0.85f * cut, 0.01f);

  // Five losses are reported in the same moment, but three are avenged. Each was reported with a
  // health of 0, so nothing is added to the plain damage.
  for (int loss = 0; loss < 5; ++loss) stage.Traps().OnUnitDestroyedByAttack(0);
  stage.Run(6);
  EXPECT_FLOAT_EQ(S::Lost(first), cut + 3 * scissors.Info->Damage);
}

// Holding

TEST(Cages, HoldUntilTheirPrisonersHaveBrokenThem) {
  TrapStage stage({"S.....C"});
  stage.Values(kCage).HP = 150;
  // The Ref turns empty when the cage is destroyed, which is what the wait further down looks for.
  // A plain reference would dangle by then.
  const Ref<Cage> cage = stage.Put(kCage, {0, 2}).As<Cage>();
  cage->GetDamage(10000);
  ASSERT_FALSE(cage->IsDestroy()) << "it hasn't dropped yet";
  EnemyController& thief = stage.Spawn({0, 0}, {0, 6}, 2);
  ASSERT_TRUE(stage.RunUntil([&] { return thief.IsLocked(); }, 15));
  // Below 82.5 of its 150 health the cage must show its broken model in place of the whole one,
  // and never both.
  ASSERT_TRUE(stage.RunUntil([&] { return cage->currentHP < 0.55f * cage->Info->HP; }, 40));
  EXPECT_TRUE(cage->brokenCage->IsActive() && !cage->originCage->IsActive());
  ASSERT_TRUE(stage.RunUntil([&] { return !cage; }, 40));
  // Losing candy proves that he was unlocked when the cage broke and could finish his way.
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost > 0; }, 15));
}

// Outside he would find nothing to break, and stay locked for good.
TEST(Cages, KeepThoseWhomCogsJolt) {
  TrapStage stage({"#######", "S.....C", "#######"});
  // Without damage the three cogs around the cage can jolt him as long as it takes, but not kill
  // him before he has broken out.
  for (const int cog : {kCog, kWallCog}) stage.Values(cog).Damage = 0;
  stage.Put(kCog, {1, 3});
  stage.Put(kWallCog, {0, 3}, S::kDown);
  stage.Put(kWallCog, {2, 3}, S::kUp);
  const Ref<TrapBase> cage = &stage.Put(kCage, {1, 3});
  const EnemyController& thief = stage.Spawn({1, 2}, {1, 6});
  ASSERT_TRUE(stage.RunUntil([&] { return thief.IsLocked(); }, 10));
  ASSERT_TRUE(stage.RunUntil([&] { return !cage; }, 120));
  EXPECT_EQ(stage.CellOf(thief), (Int2{1, 3}));
}

TEST(ChillBoxes, LetThoseGoWhoseIceIsCrushed) {
  TrapStage stage({"#######", "S.....C", "#######"});
  stage.Put(kChillBox, {1, 4}, S::kLeft);
  EnemyController& thief = stage.Thief({1, 0}, {1, 6});
  ASSERT_TRUE(stage.RunUntil([&] { return thief.InternalData().FrozenData.FrozenFlag; }, 10));
  // Squashing him while he is frozen breaks the ice early. If the box went on holding him after
  // that, he wouldn't get to the candy.
  thief.Deform({1, 1, 0.2f}, 0.5f);
  EXPECT_TRUE(stage.RunUntil([&] { return stage.candyLost == 1; }, 30));
}

TEST(Pegs, CatchOnlyAsTheySnapAndPutBackWhereTheyCaught) {
  TrapStage stage(kField);
  EnemyController& caught = stage.Dummy({2, 2});
  // He stands off the middle of the cell, so that being drawn to the middle and being put back are
  // two different places.
  caught.GetTransform().Translate({0.3f, 0, 0}, false);
  const Vec3 place = S::PlaceOf(caught);
  TrapBase& peg = stage.Put(kPeg, {2, 2});
  ASSERT_TRUE(stage.RunUntil([&] { return caught.IsLocked(); }, 1));
  stage.Run(0.4);
  EXPECT_FALSE(peg.CheckMove());
  EXPECT_NEAR(S::PlaceOf(caught).x, stage.Place({2, 2}).x, 0.01f);
  // This one comes after the snap, while the peg still holds the first. He must not be hurt, and
  // he is removed before the peg lets go.
  EnemyController& late = stage.Dummy({2, 2});
  stage.Run(0.3);
  EXPECT_EQ(S::Lost(late), 0);
  late.Kill(false);
  stage.Run(2);
  EXPECT_FALSE(caught.IsLocked());
  EXPECT_LT(Distance(S::PlaceOf(caught), place), 0.05f);
}

// Both stand in the hook's row, and the near one is in the line's way from the start. The far one
// is locked during the pull alone and is free again once he has been brought from column 4 to
// below x = 2.6.
TEST(Hooks, PassOverTheNearAndReelInTheFar) {
  TrapStage stage({"S....C", "#....."});
  EnemyController &near = stage.Dummy({1, 1}), &far = stage.Dummy({1, 4});
  stage.Put(kHook, {1, 0}, S::kRight);
  ASSERT_TRUE(stage.RunUntil([&] { return far.IsLocked() || near.IsLocked(); }, 2));
  EXPECT_FALSE(near.IsLocked());
  stage.Run(1.5);
  EXPECT_FALSE(far.IsLocked());
  EXPECT_LT(S::PlaceOf(far).x, 2.6f);
}

// Caught in the last moment of the throw, he isn't at the reel at once.
TEST(Hooks, PullAThiefAllTheWayFromTheEndOfTheLine) {
  TrapStage stage({"S......C", "#......."});
  EnemyController& thief = stage.Dummy({1, 4});
  thief.GetTransform().Translate({0.5f, 0, 0}, false);
  stage.Put(kHook, {1, 0}, S::kRight);
  ASSERT_TRUE(stage.RunUntil([&] { return thief.IsLocked(); }, 2));
  stage.Run(0.1);
  EXPECT_GT(S::PlaceOf(thief).x, 4.5f);
}

TEST(Toyboxes, GrowWithEachThiefAndKeepThatThroughAnUpgrade) {
  TrapStage stage(kField);
  stage.Values(kToybox).WaitTime = 0;
  auto& box = *stage.Put(kToybox, {2, 2}).As<Abyss>();
  for (int meal = 0; meal < 10; ++meal) {
    EXPECT_FALSE(IsUnlocked(AchievementType::ABYSS_FULL));
    // Each thief has 3 health more than the one before, from 55 up to 82, and so each dies in one
    // bite only if the box has gained 3 damage from every earlier meal. The achievement must come
    // with the tenth and not before.
    EnemyController& thief = stage.Dummy({2, 2}, 55 + 3.0f * static_cast<float>(meal));
    ASSERT_TRUE(stage.RunUntil([&] { return thief.IsDead(); }, 1.5f));
  }
  EXPECT_TRUE(IsUnlocked(AchievementType::ABYSS_FULL));
  // Upgrade returns another trap that takes the old one's place, so box isn't used from here on.
  // Ten meals at 3 each are the 30 that it has to take over.
  TrapBase& next = *box.Upgrade(0);
  EXPECT_EQ(next.AdditionalBuffs[0], "+30");
  EnemyController& strong = stage.Dummy({2, 2});
  stage.Run(1);
  EXPECT_EQ(S::Lost(strong), next.Info->Damage + 30);
}

TEST(Snatchers, TakeCoinsButNotThroughAWall) {
  TrapStage stage({"S....C", "..#...", "..#...", "......"});
  TrapBase& snatcher = stage.Put(kSnatcher, {1, 2});
  // The snatcher hangs on the wall at {1, 2}, and the wall at {2, 2} stands between it and this
  // thief, although he is nearer than some it can reach in the open.
  EnemyController& hidden = stage.Dummy({3, 2});
  stage.Run(2);
  EXPECT_EQ(S::Lost(hidden), 0);
  EnemyController& seen = stage.Dummy({1, 4});
  stage.Run(2);
  EXPECT_EQ(S::Lost(seen), snatcher.Info->Damage);
  // The purse starts empty, so holding exactly StealGlod means that one grab was paid, and once.
  EXPECT_EQ(stage.Coins(), static_cast<const TrapInfo_GoldThief&>(*snatcher.Info).StealGlod);
  EXPECT_LT(S::PlaceOf(seen).x, stage.Place({1, 4}).x - 0.3f);
}

// Shooting

TEST(Towers, ShellHurtsAllAroundAlsoWhenItsTowerHasBeenUpgradedMeanwhile) {
  TrapStage stage({"S....C", "#.....", "......"});
  EnemyController &aimed = stage.Dummy({1, 2}), &beside = stage.Dummy({1, 3});
  // The upgraded tower must not fire a shell of its own: this long delay holds it back, and so
  // does Frozen(-1) further down. All the damage then comes from the shell of the old one.
  stage.Values(kTower + 100).DelayTime = 100;
  stage.Values(kTower).Set("BulletDamageRange", 1.5f);
  TrapBase& tower = stage.Put(kTower, {1, 0}, S::kRight);
  ASSERT_TRUE(stage.RunUntil([&] { return S::IsCooling(tower); }, 2));
  // Read before the upgrade, as the old tower is replaced while its shell is in the air. That it
  // is in the air is known from the tower cooling down while nobody is hurt yet.
  const float damage = tower.Info->Damage;
  ASSERT_EQ(S::Lost(aimed), 0);
  tower.Upgrade(0)->Frozen(-1);
  stage.Run(1);
  EXPECT_EQ(S::Lost(aimed), damage);
  EXPECT_EQ(S::Lost(beside), damage);
}

TEST(Cannons, FireAThiefAtTheOthersButLoadNoBoss) {
  TrapStage stage({"S......C", "#.......", "........"});
  EnemyController& boss = stage.Dummy({1, 1});
  boss.Info().Type = EnemyType::Boss;
  TrapBase& cannon = stage.Put(kCannon, {1, 0}, S::kRight);
  stage.Run(1);
  EXPECT_FALSE(boss.IsLocked());
  // The boss has shown that he isn't loaded and is set out of the line of fire before the thief
  // who will be the ball takes his cell.
  boss.GetTransform().SetPosition(stage.Place({2, 7}));
  EnemyController &ball = stage.Dummy({1, 1}), &pin = stage.Dummy({1, 3});
  stage.Run(3);
  EXPECT_EQ(S::Lost(pin), cannon.Info->Damage);
  // In a cell, y is the column: the ball must have flown past the pin at column 3, and it gets
  // back the size it had before it was loaded.
  EXPECT_GE(stage.CellOf(ball).y, 4);
  EXPECT_EQ(ball.GetTransform().LocalScale(), ball.NormalScale());
}

TEST(PopUpWalls, SquashAgainstAWallAndCanOnlyBeBrokenWhileTheyAreUp) {
  TrapStage stage({"S#...C", "......", "......"});
  // The wall at {0, 1} is right behind the second one, so its thief is pressed against something,
  // while the first has open ground behind it.
  TrapBase &open = stage.Put(kPopUp, {1, 3}), &walled = stage.Put(kPopUp, {1, 1});
  // The same damage that destroys it once it is up has no effect while it is still down.
  open.GetDamage(1000);
  EnemyController &spared = stage.Dummy({1, 3}), &squashed = stage.Dummy({1, 1});
  stage.Run(1);
  EXPECT_EQ(S::Lost(spared), 0);
  EXPECT_EQ(S::Lost(squashed), walled.Info->Damage);
  EXPECT_FALSE(open.CheckMove());
  open.GetDamage(1000);
  EXPECT_TRUE(open.IsDestroy());
  EXPECT_TRUE(stage.RunUntil([&] { return S::IsCooling(walled); }, 4));
}

// Props

TEST(Props, TheSlingshotSendsSoManyBackAndIsUsedUp) {
  TrapStage stage(kField);
  stage.Values(kSling).Set("MaxEnemyCount", 2);
  std::vector<EnemyController*> thieves;
  // Three thieves for a sling that takes two. They have no speed, so whoever is found near the
  // start was thrown there.
  for (const Int2 cell : {Int2{2, 6}, {2, 7}, {3, 7}})
    thieves.emplace_back(&stage.Thief(cell, {0, 9}))->SetSpeedFactor(0);
  const Ref<TrapBase> sling = &stage.Put(kSling, {2, 7});
  stage.Run(6);
  EXPECT_FALSE(sling);
  EXPECT_EQ(std::ranges::count_if(thieves,
                                  [&](auto* thief) {
                                    return Distance(S::PlaceOf(*thief), stage.Place({0, 0})) < 1;
                                  }),
            2);
  for (const EnemyController* thief : thieves)
    EXPECT_EQ(thief->GetTransform().LocalScale(), thief->NormalScale());
}

// The sums are 3200 for the thief and 1300 for the boss; a second blast would make them larger.
// The one four columns away loses nothing.
TEST(Props, TheBombHurtsOnceAndBossesByValuesOfTheirOwn) {
  TrapStage stage(kField);
  EnemyController &thief = stage.Dummy({2, 3}), &boss = stage.Dummy({2, 5}), &far = stage.Dummy({2, 8});
  boss.Info().Type = EnemyType::Boss;
  const Ref<TrapBase> bomb = &stage.Put(kBomb, {2, 4});
  stage.Run(3);
  EXPECT_FALSE(bomb);
  EXPECT_THAT((std::array{S::Lost(thief), S::Lost(boss), S::Lost(far)}),
              ElementsAre(200 + 3000, 300 + 1000, 0));
}

// Building

TEST(Batons, ShortenTheRestOfGroundTrapsInRange) {
  TrapStage stage(kField);
  stage.Values(S::kSpike).WaitTime = 10;
  TrapBase &near = stage.Put(S::kSpike, {2, 3}), &far = stage.Put(S::kSpike, {2, 8});
  // Both begin to cool in the same moment, so the time that passes later shortens both alike, and
  // the difference of 2 s comes from the baton alone.
  for (TrapBase* pins : {&near, &far}) pins->restartCooling();
  stage.Put(kBaton, {2, 2});
  stage.Run(1);
  float nearLeft = 0, farLeft = 0;
  near.GetRemainedCD(nearLeft);
  far.GetRemainedCD(farLeft);
  EXPECT_NEAR(farLeft - nearLeft, 2, 0.01f);
}

TEST(Beanstalks, GrowOnlyWhileTheLevelRunsAndKeepTheirStage) {
  TrapStage stage(kField);
  auto& values = stage.Values<TrapInfo_Vine>(kStalk);
  // One second for each stage. The first 5 s don't count, as the level isn't running yet; 2.5 s
  // after its start the stalk is at stage 3, and one more second brings it to stage 4, which the
  // upgrade has to keep.
  values.GrowDuration_Stage1To2 = values.GrowDuration_Stage2To3 = values.GrowDuration_Stage3To4 = 1;
  Vine* vine = stage.Put(kStalk, {2, 2}).As<Vine>();
  stage.Run(5);
  EXPECT_EQ(vine->CurrentStage(), 1);
  stage.StartMovingWalls();
  stage.Run(2.5);
  EXPECT_EQ(vine->CurrentStage(), 3);
  stage.Run(1);
  vine = vine->Upgrade(0)->As<Vine>();
  stage.Run(1);
  EnemyController& thief = stage.Dummy({3, 2});
  ASSERT_TRUE(stage.RunUntil([&] { return S::Lost(thief) > 0; }, 2));
  EXPECT_NEAR(S::Lost(thief), vine->Info->Get<float>("Damage_Stage4"), 1);
  stage.Run(0.6);
  EXPECT_TRUE(thief.PoisonState());
  // The blow also poisons him and pushes him one cell away from the stalk, from {3, 2} to {4, 2}.
  EXPECT_EQ(stage.CellOf(thief), (Int2{4, 2}));
}

TEST(Cushions, CarryTheirTrapsThroughMovesAndUpgradesAndPayForEachOnce) {
  TrapStage stage(kField);
  TrapBase* wall = &stage.Put(kCushion, {2, 2});
  const Ref<TrapBase> glove = &stage.Put(kPunch, {2, 2}, S::kDown);
  stage.MoveTo(*wall, {2, 5});
  EXPECT_TRUE(stage.At({2, 2}).IsRoad() && stage.At({2, 5}).IsWall());
  wall = wall->Upgrade(0);
  // A step lets the old wall go for good. If it took its glove along, the Ref would be empty here.
  stage.Step();
  ASSERT_TRUE(glove);
  // Index 2 is the side that faces down. The glove must be registered at the new cell and still
  // strike the thief below it.
  EXPECT_EQ(stage.Traps().GetTrapMapUnit({2, 5})->WallTrap[2], glove);
  EnemyController& thief = stage.Dummy({3, 5});
  EXPECT_TRUE(stage.RunUntil([&] { return S::Lost(thief) > 0; }, 2));

  for (int hit = 0; hit < 2; ++hit) wall->GetDamage(10000);
  // The glove pays its selling price, rounded down to whole coins, when the wall under it breaks.
  // Counting it twice, for the wall and its upgrade, would show in this sum.
  EXPECT_EQ(stage.Coins(),
            static_cast<int>(TrapManager::TrapSell() * static_cast<float>(glove->Info->Price)));
  stage.Step();
  EXPECT_FALSE(glove);
  EXPECT_TRUE(stage.At({2, 5}).IsRoad());
}

TEST(Cushions, TakeNothingElseAlongWhenTheyBreak) {
  TrapStage stage(kField);
  stage.Put(kCog, {2, 2});
  TrapBase& wall = stage.Put(kCushion, {2, 2});
  // The cog lies in the same cell as the wall and is upgraded under it, so the breaking wall meets
  // a trap that wasn't there when it was placed.
  const Ref<TrapBase> below = stage.Traps().GetTrapMapUnit({2, 2})->GroundTrap->Upgrade(0);
  const Ref<TrapBase> glove = &stage.Put(kPunch, {2, 2}, S::kDown);
  glove->Move();
  wall.GetDamage(10000);
  stage.Step();
  EXPECT_TRUE(below);
  EXPECT_EQ(stage.At({2, 2}).isHold, HoldType::Hold);
  // The glove has been picked up, so it isn't paid for with the wall. It is paid when the movement
  // is cancelled, since the wall it hung on is gone.
  EXPECT_EQ(stage.Coins(), 0);
  ASSERT_TRUE(glove) << "it is in the player's hand";
  glove->CancelMovement();  // and can't go back
  EXPECT_GT(stage.Coins(), 0);
}

// The settlement clears all the traps. The wall's going must not pay for its glove here as it does
// when it breaks.
TEST(Cushions, LeaveThePayingToTheSettlement) {
  TrapStage stage(kField);
  stage.Put(kCushion, {2, 2});
  stage.Put(kPunch, {2, 2}, S::kDown);
  stage.Traps().SellAllTrapOnSettle();
  stage.Run(2);
  EXPECT_THAT(stage.Traps().GetInGameTraps(), IsEmpty());
  EXPECT_EQ(stage.Coins(), 0);
}

TEST(IceMachines, BuildWallsThatOutliveThemAndKeepTheirCellThroughAnUpgrade) {
  TrapStage stage({"S....C", ".~....", "......"});
  stage.GivePowers(kMachine, {13});
  TrapBase* machine = &stage.Put(kMachine, {1, 1}, S::kRight);
  stage.Run(4);
  EXPECT_TRUE(stage.At({1, 2}).IsRoad()) << "the level hasn't begun";
  stage.StartMovingWalls();
  ASSERT_TRUE(stage.RunUntil([&] { return stage.At({1, 2}).IsWall(); }, 4));
  MachineIceWall& block = *FindComponents<MachineIceWall>().at(0);
  EXPECT_FALSE(block.GetDamage(1000, nullptr)) << "its shield takes it";

  // The machine stands on water, and its cell counts as a wall. The old machine must not turn the
  // cell back while the new one takes over; after the sale it does become water again, and the
  // block in front stays.
  machine = machine->Upgrade(0);
  stage.Run(0.1);
  EXPECT_TRUE(stage.At({1, 1}).IsWall());
  machine->Sell(0);
  stage.Run(4);
  EXPECT_TRUE(stage.At({1, 1}).IsWater() && stage.At({1, 2}).IsWall());
  // The first blow was refused by the shield, this one breaks the block. Its cell must then be
  // road again.
  EXPECT_TRUE(block.GetDamage(1000, nullptr));
  stage.Run(0.1);
  EXPECT_TRUE(stage.At({1, 2}).IsRoad());
  EXPECT_THAT(FindComponents<MachineIceWall>(), IsEmpty());
}

TEST(Soldiers, LeaveATrapThatTheySetOutFromItsCell) {
  TrapStage stage({"S....C"});
  TrapBase& pins = stage.Put(S::kSpike, {0, 2});
  TrapBase& knight = stage.Put(kKnight, {0, 2});
  EXPECT_EQ(stage.Traps().GetTrapMapUnit({0, 2})->GroundTrap, &pins);
  EXPECT_FALSE(knight.As<Humanoid>()->home->IsActive()) << "the cell isn't his";
  // The knight shares the cell without owning it, so selling him must not clear the entry of the
  // pins. A further trap is still turned away from there.
  knight.Sell(0);
  EXPECT_EQ(stage.Traps().GetTrapMapUnit({0, 2})->GroundTrap, &pins);
  EXPECT_EQ(stage.Hold(S::kSpike, {0, 2}).CheckValid(), PlaceValidType::RoadHold);
}

TEST(BreakableWalls, AreHitByShotsShellsAndBlasts) {
  constexpr int kDartDoor = 8, kBoltDoor = 9;
  for (const char* lane : {"#..I..", "#..T.."})
    for (const auto& [kind, column] :
         {std::pair<int, int>(kDartDoor, 0), {kBoltDoor, 0}, {kTower, 0}, {kBomb, 2}}) {
      // A fresh stage for each of the eight pairs, so no wall has been hit before.
      TrapStage stage({lane, "......", "S....C"});
      const Ref<SceneObject> wall = stage.Terrain().TerrainTiles[{0, 3}]->UpperTile;
      const float health = wall->Get<IDamageable>()->CurrHP();
      // The tower needs somebody to aim at, and he stands right before the wall.
      if (kind == kTower) stage.Dummy({0, 2});
      stage.Put(kind, {0, column}, S::kRight);
      // The wall may be destroyed by the hit, so the Ref is tested first; health is read only if
      // there is still a wall.
      EXPECT_TRUE(stage.RunUntil([&] { return !wall || wall->Get<IDamageable>()->CurrHP() < health; }, 4))
          << kind << " in " << lane;
    }
}

TEST(Soldiers, AreStrongerOutOfIceAndGoWithTheirTraps) {
  TrapStage stage({"S....C", ".I....", "......"});
  auto &thawed = *stage.Put(kKnight, {1, 1}).As<Humanoid>(),
       &plain = *stage.Put(kKnight, {2, 4}).As<Humanoid>();
  ASSERT_TRUE(stage.RunUntil([&] { return thawed.Unit() && plain.Unit(); }, 1));
  EXPECT_TRUE(stage.At({1, 1}).IsRoad());
  // The knight put on the ice melts it and his soldier gets the full health, the one on plain
  // ground 60 % of it.
  EXPECT_FLOAT_EQ(thawed.Unit()->MaxHP(), thawed.Info->HP);
  EXPECT_FLOAT_EQ(plain.Unit()->MaxHP(), 0.6f * plain.Info->HP);

  // The soldier is away from home when his trap is sold. It is the cell of the trap, {2, 4}, that
  // has to become empty.
  plain.Unit()->GetTransform().SetPosition(stage.Place({0, 3}));
  EXPECT_TRUE(plain.home->IsActive());
  plain.Sell(0);
  EXPECT_EQ(stage.At({2, 4}).isHold, HoldType::Empty);
  thawed.Sell(0);
  // Hold and Place are called directly because Put would let some time pass, in which the soldier
  // might come. None may turn up after the sale, so the list of units ends up empty.
  TrapBase& hasty = stage.Hold(kKnight, {2, 2});
  hasty.Place(false);
  hasty.Sell(0);  // before its soldier has come
  stage.Run(1);
  EXPECT_THAT(EnemyGenerator::Instance().EnemyList(), IsEmpty());
}

// The first straw is sold while he is in the second, which ends at a wall; or four bent ones lead in a
// circle, where each round would add to the blast.
TEST(StrawsWithoutAnExit, LetEverybodyOutInTheEnd) {
  for (const bool isRing : {false, true}) {
    SCOPED_TRACE(isRing);
    TrapStage stage({"S........C", isRing ? "...##....." : "...###....", "...##.....", ".........."});
    AchievementManager::Instance().Init();
    TrapBase& first = stage.Put(kStraw, {1, 3}, S::kRight);
    stage.Put(isRing ? kBent : kStraw, {1, 4}, S::kRight);
    if (isRing) {
      stage.Put(kBent, {2, 4}, S::kDown);
      stage.Put(kBent, {2, 3}, S::kLeft);
    }
    const EnemyController& thief = stage.Dummy({1, 2});
    // Whoever is in a straw is kept far below the map, so his height tells whether he is still
    // inside.
    const auto isInside = [&] { return S::PlaceOf(thief).y < -100; };
    ASSERT_TRUE(stage.RunUntil(isInside, 10));
    stage.Run(0.5);
    ASSERT_TRUE(isInside());
    first.Sell(0);
    // A bent straw takes the place of the straight one he came in by and closes the circle of {1,
    // 3}, {1, 4}, {2, 4} and {2, 3} around him.
    if (isRing) stage.Hold(kBent, {1, 3}).Place(false);
    EXPECT_TRUE(stage.RunUntil([&] { return !isInside(); }, 20));
  }
}

TEST(TrapsThatAreUpgraded, ThawWithTheIceAboveThemAndStandStraight) {
  TrapStage stage({"S.....C", "......."});
  TrapBase* wall = &stage.Put(kCushion, {1, 3});
  const Vec3 place = wall->GetTransform().Position();
  // A blow of 1 doesn't break the wall but makes it shake. The upgrade comes in the middle of
  // that, and the new wall must stand where the old one was placed, not where the shaking had
  // moved it.
  wall->GetDamage(1);
  stage.Run(0.06);  // it shakes
  wall = wall->Upgrade(0);
  stage.Run(1);
  EXPECT_LT(Distance(wall->GetTransform().Position(), place), 0.001f);

  TrapBase& pins = stage.Put(S::kSpike, {1, 1});
  skill::Drop<FallIceWall>("Enemies/Items/FallIceWall.prefab", stage.Place({1, 1}))
      ->Init({1, 1}, 2, 100, 10, 5);
  ASSERT_TRUE(stage.RunUntil([&] { return pins.IsFrozen(); }, 3));
  const TrapBase& next = *pins.Upgrade(0);
  // The new trap has to take over the frost from the old one, and also thaw when the ice is gone;
  // otherwise it would stay frozen for good.
  EXPECT_TRUE(next.IsFrozen());
  stage.Run(5);
  EXPECT_FALSE(next.IsFrozen());
}

TEST(Scissors, AvengeNoSoldierThatIsUpgradedOrSold) {
  TrapStage stage({"S........C", "..........", "..........", ".........."});
  // He stands in the scissors' line and would be cut if they took the soldier's going for a loss.
  // An upgrade and a sale both remove a soldier without any trap having been broken.
  const EnemyController& witness = stage.Dummy({3, 2});
  stage.Put(kScissors, {3, 0}, S::kRight);
  TrapBase* knight = &stage.Put(kKnight, {0, 7});
  stage.Run(1);
  knight = knight->Upgrade(0);
  stage.Run(1);
  knight->Sell(0);
  stage.Run(3);
  EXPECT_EQ(S::Lost(witness), 0);
}

}  // namespace

}  // namespace game
