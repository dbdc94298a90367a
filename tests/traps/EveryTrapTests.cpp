// Every row of TrapInfo against real thieves: a new class of traps gets a line in kPlays.

#include <gmock/gmock.h>

#include <typeindex>

#include "config/CfgManager.h"
#include "config/TrapGrowthTables.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/CoinRewardBuff.h"
#include "enemies/buffs/DeathExplodeBuff.h"
#include "enemies/buffs/TemperatureLossBuff.h"
#include "enemies/buffs/WeightLossBuff.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "level/LevelGround.h"
#include "savedata/GameDataTool.h"
#include "tests/traps/TrapStage.h"
#include "tests/traps/powers/PowerRows.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

namespace {

// Thieves walk along row 1.
const std::vector<std::string> kLane = {"####~####", "S.......C", "......#..",
                                        ".........", ".........", "#########"};

// How it shows that the trap has worked on a thief who has set off a second ago, or later.
enum class Sign { Hurt, Moved, Held, Slowed, Nothing };

constexpr int kMarble = 29;

// Where a kind of trap stands in kLane and what its work looks like. The kind is also the ID of
// its first level. A cell is row, then column: the thieves start at {1, 0} and make for {1, 8}.
struct Play {
  int kind;
  Int2 cell;
  Sign sign = Sign::Hurt;
  float facing = TrapStage::kDown;
};

// The cell has to suit both the trap and the thieves' way: {0, 2} lies in the wall above the lane,
// {1, 2} on it and {2, 2} beside it. A row without a sign expects the thief to be hurt, and one
// without a direction faces down.
const Play kPlays[] = {
    {1, {1, 2}},
    {2, {1, 2}},
    {3, {1, 2}, Sign::Moved},
    {4, {1, 2}, Sign::Hurt, TrapStage::kRight},
    {5, {1, 2}, Sign::Slowed, TrapStage::kRight},
    {6, {0, 2}},
    {7, {0, 2}},
    {8, {0, 2}},
    {9, {0, 2}},
    {10, {1, 2}},
    {11, {0, 2}},
    {12, {1, 2}, Sign::Hurt, TrapStage::kUp},
    {13, {0, 2}, Sign::Moved},
    {14, {2, 2}},
    {15, {1, 2}},
    {16, {5, 2}, Sign::Moved, TrapStage::kUp},
    {17, {1, 2}, Sign::Slowed},
    {18, {1, 2}, Sign::Held},
    {19, {2, 1}, Sign::Moved},
    {20, {0, 3}},
    {21, {0, 2}, Sign::Moved},
    {22, {1, 5}, Sign::Slowed, TrapStage::kLeft},
    {23, {1, 2}, Sign::Hurt, TrapStage::kUp},
    {24, {1, 2}},
    {25, {1, 2}, Sign::Held},
    {26, {2, 2}},
    {27, {1, 2}, Sign::Hurt, TrapStage::kRight},
    {28, {1, 2}, Sign::Hurt, TrapStage::kUp},
    {29, {1, 4}},
    {30, {2, 2}, Sign::Nothing},
    {31, {1, 4}, Sign::Hurt, TrapStage::kLeft},
    {32, {0, 2}},
    {33, {1, 2}},
    {34, {0, 4}, Sign::Moved},
    {35, {2, 2}},
    {36, {2, 2}},
    {37, {3, 2}},
    {38, {1, 2}, Sign::Moved},
    {39, {2, 6}, Sign::Moved},
    {40, {2, 6}, Sign::Moved},
    {80, {1, 1}},
    {81, {1, 1}, Sign::Held},
    {82, {1, 3}, Sign::Held},
};

// Follows NextLevelID from the first level up to the row that names 0. The chain has to end, and
// each ID in it needs a row of its own.
std::vector<int> LevelsOf(int kind) {
  std::vector<int> ids;
  for (int id = kind; id != 0; id = CfgManager::GetTable<TrapInfoTable>().GetRecord(id)->NextLevelID)
    ids.push_back(id);
  return ids;
}

struct EveryTrap : testing::TestWithParam<Play> {
  TrapStage stage{kLane};

  EveryTrap() {
    stage.StartMovingWalls();  // the level has begun
    stage.ShowEffects();
  }

  TrapBase& Put(int id) { return stage.Put(id, GetParam().cell, GetParam().facing); }

  // Until the trap has worked on him.
  EnemyController& Provoke(TrapBase& trap) {
    // The ID is kept because the trap may be gone by the time the message below needs it.
    const int id = trap.ID();
    if (GetParam().kind == 8 || GetParam().kind == 9) {  // shots at fixed times may miss one who crosses them
      if (trap.IsAutoAttack()) trap.ToggleAutoAttackState();
      stage.Run(3);
    }
    EnemyController& thief = stage.Thief({1, 0}, {1, 8});
    // These two kinds are given something besides the passing thief: one is told of destroyed
    // units, and for the other a dummy on the lane is hit first.
    if (GetParam().kind == 31) stage.Traps().OnUnitDestroyedByAttack(10);
    if (GetParam().kind == 35) stage.Dummy({1, 1}, 1).GetDamage(1, nullptr);
    stage.Run(1);
    std::deque<float> way;
    const auto shows = [&] {
      if (thief.IsDead()) return true;
      const Vec3 place = TrapStage::PlaceOf(thief);
      way.push_back(place.x);
      // The way gets one entry per step, 50 to the second. With 51 entries the first is exactly a
      // second old. Until then 0.8 stands in, a value that counts neither as held nor as slowed,
      // so a thief who has just been recorded cannot pass by accident.
      const float lastSecond = way.size() > 50 ? place.x - way[way.size() - 51] : 0.8f;
      switch (GetParam().sign) {
        case Sign::Hurt:
          return TrapStage::Lost(thief) > 0;
        case Sign::Moved:
          // The lane runs along x, so a change in z means that the trap has pushed him off his
          // row.
          return std::abs(place.z - stage.Place({1, 0}).z) > 0.2f;
        case Sign::Held:
          // A thief can be held without being locked, for example by something in his way. Hence
          // the second test, for hardly any progress in a second.
          return thief.IsLocked() || lastSecond < 0.01f;
        case Sign::Slowed:
          return lastSecond < 0.6f;
        case Sign::Nothing:
          return true;
      }
      return false;
    };
    EXPECT_TRUE(stage.RunUntil(shows, 8))
        << "id " << id << " left the thief at " << stage.CellOf(thief).x << ", " << stage.CellOf(thief).y;
    return thief;
  }

  // The mask names kinds that are left out, or with InverseMask the only ones let in. For kind 3
  // and a mask of {3}, the power is refused without the flag and offered with it. A trap that is
  // not displayed is offered nothing.
  static bool IsOffered(int power) {
    const int kind = GetParam().kind;
    const auto& row = *CfgManager::GetTable<AdditionalPowerInfoTable>().GetRecord(power);
    return CfgManager::GetTable<TrapInfoTable>().GetRecord(kind)->IsDisplay &&
           (std::ranges::count(row.TrapMask, kind) > 0) == row.InverseMask;
  }

  // With these powers alone, on an empty map.
  TrapBase& PutWith(const std::vector<int>& powers) {
    // Goes through a copy, since selling changes the list of traps in the game.
    for (const Ref<TrapBase>& trap : std::vector(stage.Traps().GetInGameTraps())) trap->Sell(0);
    EnemyGenerator::Instance().Clear(true);
    stage.Run(GetParam().kind == kMarble ? 6 : 0.1);  // the marble rolls on for a while
    // Powers belong to the kind and not to one trap, so those of an earlier call would still count
    // for the next trap if they stayed.
    GameDataTool::RemoveTrapAdditionalPower(GetParam().kind);
    stage.GivePowers(GetParam().kind, powers);
    return Put(GetParam().kind);
  }

  // Proves that nothing still holds the thief after the trap has gone. He has to reach an end
  // within 40 seconds, and except for kind 21 the latest end must be that he entered the goal.
  void ExpectWalksOn(const EnemyController& thief) {
    EXPECT_TRUE(stage.RunUntil([&] { return thief.IsDead() || !thief.IsAlive(); }, 40))
        << "stuck at " << stage.CellOf(thief).x << ", " << stage.CellOf(thief).y;
    // Only a cannon takes its thief with it.
    if (GetParam().kind != 21) EXPECT_EQ(stage.ends.back(), EnemyDeathStyle::EnterGoal);
  }
};
INSTANTIATE_TEST_SUITE_P(Traps, EveryTrap, testing::ValuesIn(kPlays),
                         [](const auto& play) { return Format("Kind{0}", play.param.kind); });

// One that is data alone is played by another trap of its class.
TEST(EveryTrapRow, HasAPlay) {
  TrapStage stage(kLane);
  // Takes the class from the trap at the root of the row's template, not from a name in the table.
  // A resource without a trap counts as void, which no proper play has, so such a row is reported
  // as missing.
  const auto classOf = [](const TrapInfo& row) {
    const auto source = Assets::Load<ObjectTemplate>(row.Res);
    const TrapBase* trap = source ? source->Root().Get<TrapBase>() : nullptr;
    return trap ? std::type_index(typeid(*trap)) : std::type_index(typeid(void));
  };
  const auto rows = CfgManager::GetTable<TrapInfoTable>();
  std::set<std::type_index> played;
  for (const Play& play : kPlays) played.insert(classOf(*rows.GetRecord(play.kind)));
  for (const TrapInfo& row : rows) {
    EXPECT_TRUE(played.contains(classOf(row))) << "kPlays lacks " << row.ID << ", " << row.Note;
    // The last two digits of an ID are its kind, so a row 203 would have to occur in the chain
    // that starts at 3. Exactly one occurrence rules out a level that cannot be reached.
    EXPECT_EQ(std::ranges::count(LevelsOf(row.ID % 100), row.ID), 1)
        << row.ID << " is named in no NextLevelID of its kind";
  }
}

// Each level is upgraded and then sold while it is at work on a thief, who must still get to the
// goal. Afterwards the level is cleared in the act, and nothing with a collider may remain.
TEST_P(EveryTrap, WorksAndLetsEverybodyGoWhenItIsUpgradedOrSoldInTheAct) {
  for (const int id : LevelsOf(GetParam().kind)) {
    SCOPED_TRACE(id);
    // Some traps are used up by their own strike. The reference is therefore tested before the
    // upgrade and again before the sale.
    Ref<TrapBase> trap = &Put(id);
    EnemyController& thief = Provoke(*trap);
    if (const int nextID = trap ? trap->Info->BaseInfo.NextLevelID : 0) {
      trap = trap->Upgrade(0);
      ASSERT_TRUE(trap);
      EXPECT_EQ(trap->ID(), nextID);
      stage.Run(0.5);
    }
    if (trap) trap->Sell(0);
    ExpectWalksOn(thief);
    stage.Run(15);  // what it has sent out lives on for a while
    EXPECT_THAT(stage.Traps().GetInGameTraps(), testing::IsEmpty());
  }

  Provoke(Put(GetParam().kind));
  stage.Traps().Clear();
  EnemyGenerator::Instance().Clear(true);
  stage.Terrain().Clear();
  stage.Run(3);
  for (const Collider* left : FindComponents<Collider>()) ADD_FAILURE() << left->Owner().Name() << " is left";
}

// Those that show on a thief, some of them together.
TEST_P(EveryTrap, DoesWhatEachPowerSaysThatTheLabOffersIt) {
  using Shows = std::function<bool(EnemyController&)>;
  // Powers in one map are put on the trap together, which saves runs. Those that might hide each
  // other's effect need maps of their own. The check for kSwift looks at the trap and the others
  // at the thief.
  const std::vector<std::map<int, Shows>> powers = {
      {{kSticky, [](auto& thief) { return thief.InternalData().VelocityFactor.Value() < 1; }},
       {kLight, [](auto& thief) { return thief.buffController().template GetBuff<WeightLossBuff>(); }},
       {kBounty, [](auto& thief) { return thief.buffController().template GetBuff<CoinRewardBuff>(); }}},
      {{kSwift, [&](auto&) { return TrapStage::IsCooling(*stage.Traps().GetInGameTraps().at(0)); }},
       {kFrosty, [](auto& thief) { return thief.buffController().template GetBuff<TemperatureLossBuff>(); }},
       {kCurse, [](auto& thief) { return thief.buffController().template GetBuff<DeathExplodeBuff>(); }}},
      {{kFiery, [](auto& thief) { return thief.IfBeInBurning(); }}},
      {{kPoisonous, [](auto& thief) { return thief.PoisonState(); }}},
      {{kElectric, [](auto& thief) { return thief.InternalData().ElectricData.Flag; }}},
  };
  for (std::map<int, Shows> together : powers) {
    std::erase_if(together, [&](const auto& power) { return !IsOffered(power.first); });
    if (together.empty()) continue;
    std::vector<int> ids;
    for (const auto& [id, shows] : together) ids.push_back(id);
    const Ref<EnemyController> thief = &Provoke(PutWith(ids));
    stage.RunUntil(
        [&] {
          // A power is struck off as soon as it has shown once, so the effects need not be there
          // at the same moment. What remains after 10 seconds is reported by its ID.
          std::erase_if(together, [&](const auto& power) { return thief && power.second(*thief); });
          return together.empty();
        },
        10);
    for (const auto& [id, shows] : together) ADD_FAILURE() << "the power " << id << " does nothing";
  }

  if (!IsOffered(kKnockOut)) return;
  TrapBase& trap = PutWith({kKnockOut});
  // Clearing the map may add ends as well, so the list is emptied after the trap is put and before
  // the new thief sets off. The first end is then his own, and it must not be the goal.
  stage.ends.clear();
  Provoke(trap);
  EXPECT_TRUE(stage.RunUntil([&] { return !stage.ends.empty(); }, 8));
  EXPECT_NE(stage.ends, std::vector{EnemyDeathStyle::EnterGoal});
}

TEST_P(EveryTrap, HitsAsHardAndAsOftenAsItsPowersSay) {
  Random::Replace([] { return 0.9; });  // a lucky hit each time
  // Returns what the first hit takes from a fresh thief. Dividing by the same trap's hit without
  // powers leaves just the power's factor, 1.3 or 2.5, whatever the trap's own damage is.
  const auto firstHit = [&](const std::vector<int>& powers) {
    EnemyController& thief = Provoke(PutWith(powers));
    stage.RunUntil([&] { return TrapStage::Lost(thief) > 0; }, 10);
    return TrapStage::Lost(thief);
  };
  for (const auto& [power, factor] : {std::pair(kSharp, 1.3f), {kLucky, 2.5f}})
    if (IsOffered(power)) EXPECT_NEAR(firstHit({power}) / firstHit({}), factor, 0.05f) << power;

  if (!IsOffered(kAgain)) return;
  const TrapBase& trap = PutWith({kAgain});
  if (trap.IsAutoAttack()) stage.Traps().GetInGameTraps()[0]->ToggleAutoAttackState();
  stage.Run(3);
  stage.Thief({1, 0}, {1, 8});
  ASSERT_TRUE(stage.RunUntil([&] { return trap.IsAttack(); }, 8));
  // The thieves go as soon as the first strike has begun, so they cannot set off further ones.
  // What still follows belongs to this attack.
  EnemyGenerator::Instance().Clear(true);
  const float rest = GetParam().kind == kMarble ? 7 : 4;  // the next marble waits until the last one is gone
  int strikes = 1;
  while (strikes < 20 && stage.NextAttack(trap, rest) >= 0) ++strikes;
  // The strike seen above is the first one counted, and the count ends when none follows within
  // the rest. A trap with 3 attack times must come to 6. The limit of 20 only ends the loop for a
  // trap that never stops.
  EXPECT_EQ(strikes, 2 * trap.Info->AttackTimes);
}

// As an interrupted level does with its save.
TEST_P(EveryTrap, StandsAgainAsItStood) {
  for (const int id : LevelsOf(GetParam().kind)) {
    SCOPED_TRACE(id);
    Ref<TrapBase> trap = &Put(id);
    if (EnumExt::Contains(trap->Info->BaseInfo.Type, TrapType::Consume)) return;
    // Puts everything that a save has to bring back into one text. Angles and heights are rounded,
    // so tiny differences in the floating-point values do not count.
    const auto look = [&] {
      const Transform& place = trap->GetTransform();
      const TrapPlaceInfo info = trap->PlaceInfo();
      const Int2 cell = stage.Terrain().Position2GridIndex(place.Position());
      return Format("{0} on {1} {2}, turned by {3}, {4} high, mirrored {5}, by itself {6}", info.ID, cell.x,
                    cell.y, RoundToInt(place.EulerAngles().y) % 360, RoundToInt(100 * place.WorldScale().y),
                    info.IsMirror, trap->IsAutoAttack());
    };
    // Tries to place a second trap of the same ID on the cell. The answer must be the same before
    // and after, whether or not this trap blocks its cell.
    const auto isTaken = [&] {
      return stage.Hold(id, GetParam().cell, GetParam().facing).CheckValid() != PlaceValidType::Success;
    };
    const std::string before = look();
    const bool wasTaken = isTaken();
    // The data has to be taken before the sale, and the step after the sale lets the cell become
    // free for the new trap.
    const TrapPlaceInfo info = trap->PlaceInfo();
    trap->Sell(0);
    stage.Step();
    trap = LevelGround::PlaceTrap(info, false);
    stage.Step();
    ASSERT_TRUE(trap);
    EXPECT_EQ(look(), before);
    EXPECT_EQ(isTaken(), wasTaken);
    stage.Run(0.1);
    if (trap) trap->Sell(0);
    stage.Step();
  }
}

// The dummy stands on the lane where many traps strike. Neither holding a trap there nor playing
// its lab attack twice may hurt or lock him.
TEST_P(EveryTrap, HurtsNobodyWhileItIsHeldOrShownInTheLab) {
  EnemyController& thief = stage.Dummy({1, 2});
  TrapBase& trap = stage.Hold(GetParam().kind, GetParam().cell, GetParam().facing);
  stage.Run(1);
  trap.controller->Overview();
  for (int i = 0; i < 2; ++i) {
    trap.ShowOverviewAttack();
    stage.Run(3);
  }
  EXPECT_FALSE(trap.IsDestroy());
  EXPECT_EQ(TrapStage::Lost(thief), 0);
  EXPECT_FALSE(thief.IsLocked());
}

TEST_P(EveryTrap, HasValuesOfItsOwnClassThatTheLabCanRaise) {
  auto& configs = TrapInfoConfigManager::Instance();
  for (const int id : LevelsOf(GetParam().kind)) {
    const auto config = configs.GetConfig(id);
    // Makes an empty object of the class that the row names and compares the actual types. Values
    // of a base class or of another trap's class fail, even if they could be read.
    const auto empty = Asset::Make<TrapinfoConfigBase>(config->BaseInfo.Config);
    ASSERT_TRUE(empty);
    const TrapinfoConfigBase &values = *config, &expected = *empty;
    EXPECT_EQ(typeid(values), typeid(expected));
    for (const TrapDetailInfoData& line : config->detailInfoDatas)
      EXPECT_NE(line.ReferenceProperty.empty() ? line.lv1 : config->GetText(line), "");
    if (!config->BaseInfo.IsDisplay) continue;
    ASSERT_TRUE(configs.GetUpgradeConfig(id)) << "it is not in TrapUpgradeConfigTable";
    for (const auto& group : configs.GetUpgradeConfig(id)->Properties)
      for (const auto& bundle : group.Properties)
        EXPECT_GT(configs.GetPropertyVirtualValue(id, bundle, 16), 0) << bundle.Property;
  }
}

// "2s > 2s > 1.8s" would look like a mistake.
TEST_P(EveryTrap, GainsInEachUpgradeWhatAnyOfThemGives) {
  auto& configs = TrapInfoConfigManager::Instance();
  for (const TrapDetailInfoData& line : configs.GetBaseConfig(GetParam().kind)->detailInfoDatas) {
    const TrapDetailInfoData shown = configs.GetDetailInfo(GetParam().kind, line.type);
    std::vector steps{shown.lv1, shown.lv2, shown.lv3, shown.lv4};
    // Levels without a text are left out of the comparison. A line that is the same throughout is
    // fine, but once one step differs, no two neighbours may be equal: in the example above, the
    // two "2s" side by side fail.
    std::erase(steps, "");
    if (std::ranges::count(steps, shown.lv1) < std::ssize(steps))
      EXPECT_EQ(std::ranges::adjacent_find(steps), steps.end()) << ToText(line.type);
  }
}

}  // namespace

}  // namespace game
