// Every row of EnemyInfo with its own template and values. What each skill does is tested in skills/.
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "enemies/skills/EnemySkillBase.h"
#include "enemies/skills/EnemySkillController.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/ShapeRenderer.h"
#include "tests/enemies/bosses/BossStage.h"
#include "tests/level/RunStage.h"

namespace game {
namespace {

// The skills that wait for something.
enum SkillID {
  kAttack = 1,
  kBully = 2,
  kEatTrap = 7,
  kFreezeWhenWet = 19,
  kDig = 20,
  kFerry = 26,
  kSwim = 28,
  kPiggyBank = 35,
  kSwallowBullet = 39
};

// The unit treads on the spot, with a trap and a thief before it, ice to its left and a portal to its right.
struct Playground : BossStage {
  static constexpr Int2 kHere{2, 1}, kAhead{2, 2}, kBehindTheIce{0, 1}, kWater{10, 5};

  Playground()
      : BossStage({"X.XXXXXXXXXXXX", "XIX...........", "......#......C", "..............", "..............",
                   ".P..........Q.", "..............", "..............", "..............", "..............",
                   "~~~~~~~~~~~~~~", "~~~~~~~~~~~~~~"}) {
    row.Health = {5000};
    row.BornPoint = kHere;
    Values(kSpike).Damage = 0;
    Put(kSpike, kAhead);
  }

  EnemyController& Enter(int id, int skill) {
    EnemyController& unit = Spawn(kHere, skill == kDig ? kBehindTheIce : Int2{2, 13}, id);
    if (auto* boss = unit.As<BossController>()) boss->OnStartMove();
    if (skill != kDig) unit.SetSpeedFactor(0);
    unit.SetCurrHP(0.2f * unit.MaxHP());
    unit.IsIgnoreCollision = true;
    return unit;
  }

  void Provoke(EnemyController& unit, int skill) {
    switch (skill) {
      case kAttack:
        return Obstruct(unit);
      case kEatTrap:
        return unit.GetTransform().Translate({0.4f, 0, 0}, false);
      case kBully:
        return Spawn(kAhead, kAhead, 52).SetEnabled(false);
      case kFreezeWhenWet:
      case kSwim:
        return unit.GetTransform().SetPosition(Place(kWater));
      case kFerry:
        return void(Stand(kAhead).GetDamage(1e6f, nullptr));
      case kPiggyBank:
        return void(unit.GetDamage(1e6f, nullptr));
      case kSwallowBullet:
        return Put(8, {2, 6}, kLeft), unit.GetTransform().SetPosition(Place({2, 3}));
      default:
        Run(1), Dummy(kAhead).GetTransform().SetPosition(PlaceOf(unit) + unit.GetTransform().Forward());
    }
  }

  // A trap that stands in its way and can be broken.
  void Obstruct(EnemyController& unit) {
    TrapBase& trap = *Traps().GetInGameTraps()[0];
    trap.canGetDamage = true;
    SceneObject& front = SceneObject::Create("Front", &trap.GetTransform());
    front.SetLayer(Layers::Find("Prop"));
    front.Add<SphereCollider>().SetTrigger(true);
    front.GetTransform().SetPosition(unit.Center() + Vec3(0.8f, 0, 0));
  }

  // Also those who are summoned meanwhile.
  bool Defeat() {
    for (double time = 0; time < 8; time += 0.1) {
      for (const auto& unit : std::vector(EnemyGenerator::Instance().EnemyList()))
        if (unit && unit->IsEnabled() && unit->IsEnemyCamp()) unit->GetDamage(1e6f, nullptr);
      Run(0.1);
    }
    return enemyCount == 0;
  }
};

std::vector<EnemyInfo> AllKinds() {
  std::vector<EnemyInfo> kinds;
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>()) kinds.push_back(row);
  return kinds;
}

TEST(EveryKind, UsesEachOfItsSkillsAndCanBeKilledInTheMiddleOfIt) {
  const std::vector<EnemyInfo> kinds = (Playground(), AllKinds());
  for (const EnemyInfo& kind : kinds)
    for (size_t life = 0; life < kind.SkillID.size(); ++life)
      for (const int id : kind.SkillID[life]) {
        SCOPED_TRACE(Format("enemy {0}, skill {1}", kind.ID, id));
        Playground stage;
        EnemyController& unit = stage.Enter(kind.ID, id);
        unit.unlockSkill(static_cast<int>(life));
        const EnemySkillBase* skill = unit.skillController().GetSkill(id);
        ASSERT_TRUE(skill);
        stage.Provoke(unit, id);
        EXPECT_TRUE(stage.RunUntil([&] { return skill->isWorking() || skill->Times() > 0; }, 40));
        stage.Run(0.3);
        EXPECT_TRUE(stage.Defeat());
      }
}

TEST(EveryKind, OfThiefMakesItsEntranceAndWalksToTheCandy) {
  BossStage stage({"......", "......", "......", "......"});
  stage.row.BornPoint = {1, 0};
  for (const EnemyInfo& kind : AllKinds())
    stage.ChangeKind(kind.ID, [](EnemyInfo& row) { row.SkillID = {}; });
  for (const EnemyInfo& kind : AllKinds()) {
    if (!kind.IsEnemyCamp) continue;
    const auto setOff = [](EnemyController& unit) {
      if (auto* boss = unit.As<BossController>()) boss->OnStartMove();
    };
    EnemyGenerator::Instance().Generate(kind.ID, Int2{1, 0}, Int2{1, 4}, setOff, EnemyShow::kBornProp);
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
  const TerrainManager& terrain = TerrainManager::Instance();
  for (int row = 0; row < terrain.Tiles.Size().x; ++row)
    for (int column = 0; column < terrain.Tiles.Size().y; ++column)
      things[Format("cell {0} {1}", row, column)] = static_cast<int>(terrain.GetTile({row, column})->type);
  return things;
}

TEST(EveryKind, LeavesNothingBehindAfterARestart) {
  RunStage stage;
  const auto restart = [&] {
    LevelManager::Instance().Restart(true);
    stage.Play("wait-for level 405 30\nanswer off\nwait 3\nexpect round 0\nexpect enemies 1");
    return Inventory();
  };
  stage.Play("level 405");
  const auto fresh = restart();
  stage.Play("answer on\nplace 1 3 2\nwait-for round 1 30");
  for (const EnemyInfo& kind : AllKinds()) {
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
  for (const auto& [name, count] : fresh) after[name] -= count;
  std::erase_if(after, [](const auto& thing) { return thing.second == 0; });
  EXPECT_EQ(after, decltype(after)());
}

}  // namespace
}  // namespace game
