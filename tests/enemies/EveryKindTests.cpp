// Every row of EnemyInfo with its own template and values. The details of each skill are tested in skills/.
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/WhipBuff.h"
#include "enemies/skills/EnemySkillBase.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/skills/EnemySkillManager.h"
#include "enemies/skills/ice/FallIceWall.h"
#include "enemies/skills/items/BuffCoin.h"
#include "enemies/skills/items/BuffItem.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/ShapeRenderer.h"
#include "levelmap/tiles/PortalWall.h"
#include "tests/enemies/bosses/BossStage.h"
#include "tests/enemies/skills/SkillStage.h"
#include "tests/level/RunStage.h"
#include "traps/TrapBase.h"
#include "traps/tiles/IceWall.h"

namespace game {
namespace {

// The unit treads on the spot, with a trap and a thief before it, ice to its left and a portal to its right.
struct Playground : BossStage {
  // Cells are row, then column. kBehindTheIce lies in row 0 between two X cells, so the ice at {1,
  // 1} is its way in; kWater is in the first of the two bottom rows.
  static constexpr Int2 kHere{2, 1}, kAhead{2, 2}, kBehindTheIce{0, 1}, kWater{10, 5};
  static constexpr Int2 kIce{1, 1}, kPortal{5, 1};

  Playground()
      : BossStage({"X.XXXXXXXXXXXX", "XIX...........", "......#......C", "..............", "..............",
                   ".P..........Q.", "..............", "..............", "..............", "..............",
                   "~~~~~~~~~~~~~~", "~~~~~~~~~~~~~~"}) {
    row.Health = {5000};
    row.BornPoint = kHere;
    // The spike lies right before the unit. Without damage it can't disturb the health that Shows
    // compares with firstHealth.
    Values(kSpike).Damage = 0;
    trap = &Put(kSpike, kAhead);
    Terrain().BornPoints = {{4, 0}};
    Terrain().EndPoints = {{2, 13}};
    ShowEffects();
  }

  // Brings the unit in with the state its skill calls for. The ice digger keeps its speed and
  // walks to the cell behind the ice; the others stand. All but kSwimmer and kAttack drop to a
  // fifth of their health, 200 of 1000, and firstHealth is read after that, so a recovery shows as
  // a rise.
  EnemyController& Enter(int id, int skill) {
    ice = &Upper<IceWall>(kIce);
    EnemyController& unit = Spawn(kHere, skill == kIceDigger ? kBehindTheIce : Int2{2, 13}, id);
    if (auto* boss = unit.As<BossController>()) boss->OnStartMove();
    if (skill != kIceDigger) unit.SetSpeedFactor(0);
    if (skill != kSwimmer && skill != kAttack) unit.SetCurrHP(0.2f * unit.MaxHP());
    unit.IsIgnoreCollision = true;
    firstHealth = unit.CurrHP();
    return unit;
  }

  void Provoke(EnemyController& unit, int skill) {
    switch (skill) {
      case kAttack:
        return Obstruct(unit);
      case kEatTrap:
        return unit.GetTransform().Translate({0.4f, 0, 0}, false);
      case kAttackSoldier:
        other = &Spawn(kAhead, kAhead, 52);
        return other->SetEnabled(false);
      case kDrownFreeze:
      case kSwimmer:
        return unit.GetTransform().SetPosition(Place(kWater));
      case kShutPortal:
        // The wait comes before the speed returns, so that the unit doesn't walk off before the
        // skill is at work.
        RunUntil([&] { return unit.skillController().GetSkill(skill)->isWorking(); });
        return unit.SetSpeedFactor(1);
      case kFerryman:
        return void(Stand(kAhead).GetDamage(1e6f, nullptr));
      case kPiggyBank:
        return void(unit.GetDamage(1e6f, nullptr));
      case kSwallow:
        return Put(8, {2, 6}, kLeft), unit.GetTransform().SetPosition(Place({2, 3}));
      default:
        Run(1);
        other = &Dummy(kAhead);
        // Placed by where the unit stands and faces after that second, not by the cell, so that
        // the dummy is 0.8 before it.
        other->GetTransform().SetPosition(PlaceOf(unit) + unit.GetTransform().Forward() * 0.8f);
    }
  }

  // A wall that breaks at a blow.
  void Obstruct(EnemyController& unit) {
    trap->canGetDamage = true;
    trap->currentHP = 0;
    SceneObject& front = SceneObject::Create("Front", &trap->GetTransform());
    front.SetLayer(Layers::Find("Wall"));
    front.Add<SphereCollider>().SetTrigger(true);
    front.GetTransform().SetPosition(unit.Center() + Vec3(0.8f, 0, 0));
  }

  static int CountOf(int kind) { return CasterStage::CountOf(kind); }

  // Whether what the skill is for has come about.
  bool Shows(int skill, EnemyController& unit) const {
    // clang-format off
    switch (skill) {
      case kAttack: case kEatTrap: return !trap || trap->IsDestroy();
      case kAttackSoldier: case kDestroy: return Lost(*other) > 0;
      case kWhip: return other->buffController().GetBuff<WhipBuff>() != nullptr;
      case kAngryPunch: return !other && unit.CurrHP() > firstHealth;
      case kFreezeTraps: return trap->IsFrozen();
      case kImmune: return !unit.IsTarget(kSpike, true);
      case kRecovery: return unit.CurrHP() > firstHealth;
      case kMutation: case kSpotlight: return other->BodySize() > 1;
      case kBullDash: return Distance(PlaceOf(unit), Place(kHere)) > 2;
      case kSuperJump: return PlaceOf(unit).y > 0.5f;
      case kTorpedo: case kSpray: return CountOf(51) > 1;
      case kFreezeWater: case kDrownFreeze: return Terrain().GetTile(kWater)->IsRoad();
      case kIceDigger: case kIceBomb: return !ice;
      case kIceSummon: return !ice && CountOf(2) == 1;
      case kShutPortal: return !Terrain().GetEditorTile(kPortal)->UpperTile->Get<PortalWall>()->Active();
      case kIceFall: return FindComponents<FallIceWall>().size() >= 4;
      case kIceBreath: return Distance(PlaceOfLeftover(), Place(kAhead)) < 0.6f;
      case kFerryman: return unit.IsDead() && CountOf(kThief) == 1;
      case kSwimmer: return Terrain().GetTile(CellOf(unit))->IsRoad() && unit.CurrHP() < firstHealth;
      // Enter has set the speed factor to 0, so either a changed health or a speed above 0 is
      // enough to show an effect.
      case kFourPower: return unit.CurrHP() != firstHealth || unit.SpeedFactor() > 0;
      case kCrazyShoot: case kShootEnemy: case kGodSummon: return enemyCount > 2;
      case kSummonDragon: return CountOf(6) == 3;
      case kOvercook: case kPiggyBank: return FindComponents<BuffItem>().size() == 3;
      case kTornado: return CellOf(*other).y > 3;
      case kThrowCoin: return FindComponent<BuffCoin>() != nullptr;
      case kSwallow: return unit.BodySize() > 1.1f;
      case kClone: return CountOf(unit.Info().ID) == 2;
      // A skill without a case above fails the first test, so a new one needs its case here.
      default: return false;
    }
    // clang-format on
  }
  static Vec3 PlaceOfLeftover() {
    // With no leftover the answer is a place 100 up, far beyond the 0.6 that kIceBreath allows.
    const Transform* first = EnemySkillManager::Instance().Leftovers().Child(0);
    return first ? first->Position() : Vec3(0, 100, 0);
  }

  // Also those who are summoned meanwhile.
  bool Defeat() {
    for (double time = 0; time < 8; time += 0.1) {
      // Walks a copy, as a death may change the generator's list. Disabled units and those of the
      // other camp are left alone.
      for (const auto& unit : std::vector(EnemyGenerator::Instance().EnemyList()))
        if (unit && unit->IsEnabled() && unit->IsEnemyCamp()) unit->GetDamage(1e6f, nullptr);
      Run(0.1);
    }
    return enemyCount == 0;
  }

  Ref<TrapBase> trap;
  Ref<IceWall> ice;
  Ref<EnemyController> other;
  float firstHealth = 0;
};

// Returns copies, so a caller can go on through the kinds while ChangeKind stores a new table.
std::vector<EnemyInfo> AllKinds() {
  std::vector<EnemyInfo> kinds;
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>()) kinds.push_back(row);
  return kinds;
}

using SkillPlay = std::function<void(Playground&, EnemyController&, const EnemySkillBase&)>;

// Plays each skill of each life on a stage of its own, so that a run starts with a new unit, trap
// and ice. The index in SkillID is the life: a skill listed in SkillID[1] is looked up after
// unlockSkill(1).
void ForEachSkillOfEachKind(const SkillPlay& play) {
  // The temporary stage lives until the whole expression is done, so the table is read while a
  // stage stands, and the copied rows outlast it.
  const std::vector<EnemyInfo> kinds = (Playground(), AllKinds());
  for (const EnemyInfo& kind : kinds)
    for (size_t life = 0; life < kind.SkillID.size(); ++life)
      for (const int id : kind.SkillID[life]) {
        SCOPED_TRACE(Format("enemy {0}, skill {1}", kind.ID, id));
        Playground stage;
        EnemyController& unit = stage.Enter(kind.ID, id);
        unit.unlockSkill(static_cast<int>(life));
        const EnemySkillBase* skill = unit.skillController().GetSkill(id);
        // A failure leaves this function, so the remaining kinds aren't played either.
        ASSERT_TRUE(skill);
        stage.Provoke(unit, id);
        play(stage, unit, *skill);
      }
}

TEST(EveryKind, DoesWhatEachOfItsSkillsIsFor) {
  ForEachSkillOfEachKind([](Playground& stage, EnemyController& unit, const EnemySkillBase& skill) {
    const int id = skill.SkillInfo().ID;
    EXPECT_TRUE(stage.RunUntil([&] { return stage.Shows(id, unit); }, 60)) << "Shows doesn't see its work";
  });
}

TEST(EveryKind, CanBeKilledInTheMiddleOfEachOfItsSkills) {
  ForEachSkillOfEachKind([](Playground& stage, EnemyController&, const EnemySkillBase& skill) {
    // Times() also lets a skill pass that has already done its work and stopped.
    EXPECT_TRUE(stage.RunUntil([&] { return skill.isWorking() || skill.Times() > 0; }, 40));
    stage.Run(0.3);
    // A warning is asked for only if the skill has an omen and still works after the 0.3 s.
    if (const int omen = skill.skillConfig().OmenEffectID; omen != 0 && skill.isWorking())
      EXPECT_TRUE(FindObject("Pulse")) << "nothing warns the player";
    EXPECT_TRUE(stage.Defeat());
    EXPECT_FALSE(FindObject("Pulse"));
  });
}

TEST(EveryKind, OfThiefMakesItsEntranceAndWalksToTheCandy) {
  constexpr int kDoll = 1001;  // goes nowhere without a thief in it
  BossStage stage({"......", "......", "......", "......"});
  stage.row.BornPoint = {1, 0};
  for (const EnemyInfo& kind : AllKinds())
    stage.ChangeKind(kind.ID, [](EnemyInfo& row) { row.SkillID = {}; });
  for (const EnemyInfo& kind : AllKinds()) {
    if (!kind.IsEnemyCamp || kind.ID == kDoll) continue;
    const auto setOff = [](EnemyController& unit) {
      if (auto* boss = unit.As<BossController>()) boss->OnStartMove();
    };
    EnemyGenerator::Instance().Generate(kind.ID, Int2{1, 0}, Int2{1, 4}, setOff, EnemyShow::kBornProp);
    // The kinds share one stage, so one that doesn't arrive ends the test: it would hold the count
    // above 0 for those after it.
    ASSERT_TRUE(stage.RunUntil([&] { return stage.enemyCount == 0; }, 20)) << kind.ID;
    EXPECT_EQ(stage.ends.back(), EnemyDeathStyle::EnterGoal) << kind.ID;
  }
}

// How many active things of each name there are, and what each cell is.
std::map<std::string, int> Inventory() {
  std::map<std::string, int> things;
  for (SceneObject* root : RootObjects())
    for (const Renderer* shape : root->GetAllInChildren<ShapeRenderer>())
      ++things[root->Name() + " " + shape->Owner().Name()];
  // The type of a cell is kept as a number under its own key, so a changed cell shows in the later
  // subtraction as well: 1 before and 3 after leaves 2.
  const TerrainManager& terrain = TerrainManager::Instance();
  for (int row = 0; row < terrain.Tiles.Size().x; ++row)
    for (int column = 0; column < terrain.Tiles.Size().y; ++column)
      things[Format("cell {0} {1}", row, column)] = static_cast<int>(terrain.GetTile({row, column})->type);
  return things;
}

TEST(EveryKind, LeavesNothingBehindAfterARestart) {
  RunStage stage;
  // Both inventories are taken by this same script after a restart, so that they show the level at
  // the same moment. The first load is not used for comparison.
  const auto restart = [&] {
    LevelManager::Instance().Restart(true);
    stage.Play("wait-for level 405 30\nanswer off\nwait 3\nexpect round 0\nexpect enemies 1");
    return Inventory();
  };
  stage.Play("level 405");
  const auto fresh = restart();
  stage.Play("answer on\nplace 1 3 2\nwait-for round 1 30");
  for (const EnemyInfo& kind : AllKinds()) {
    // Unlocks lives 1 and 2 and leaves 30 % of health and speed. The kinds are all let in at once,
    // so their skills can be under way together when the restart comes 16 s later.
    const auto hurry = [](EnemyController& unit) {
      if (auto* boss = unit.As<BossController>()) boss->OnStartMove();
      for (const int life : {1, 2}) unit.unlockSkill(life);
      unit.SetSpeedFactor(0.3f);
      unit.SetCurrHP(0.3f * unit.MaxHP());
    };
    EnemyGenerator::Instance().Generate(kind.ID, Int2{3, 1}, Int2{5, 13}, hurry, EnemyShow::kBornProp);
  }
  stage.Run(16);
  auto after = restart();
  // What is the same cancels out: 3 before and 4 after leaves 1, and a thing that is missing now
  // starts from 0 and goes negative. With the zeros erased, a failure prints only the differences.
  for (const auto& [name, count] : fresh) after[name] -= count;
  std::erase_if(after, [](const auto& thing) { return thing.second == 0; });
  EXPECT_EQ(after, decltype(after)());
}

}  // namespace
}  // namespace game
