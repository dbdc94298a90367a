/*
 * Tests the machinery beneath the skills: the script player, the controller that picks one skill
 * at a time, the loading of configurations and the area queries. A skill that keeps a diary is
 * stepped by hand without a unit, while the runner tests use casters on a stage with simulated
 * time. One test takes each skill of the table through a life and a violent death and looks for
 * remains.
 */
#include "config/CfgManager.h"
#include "enemies/AreaQueries.h"
#include "enemies/skills/EnemySkillManager.h"
#include "tests/enemies/skills/SkillStage.h"

namespace game {

namespace {

// The same numbers as kRecovery and kMutation in SkillStage.h.
constexpr int kHealing = 10, kBaking = 11;

struct DiaryConfig : EnemySkillConfigBase {};

// Writes down what its script does.
struct DiarySkill : Skill<DiaryConfig> {
  using EnemySkillBase::breakSkillLoop;
  // The first stage lists its events out of order and puts one at 1.5, beyond the half-second
  // clip; both are still played, begin before end. The second stage loops until breakSkillLoop is
  // called, and an event placed inside the looping clip isn't played.
  void OnInit() override {
    AddStage(1, 2,
             {SkillClip(0.5f).At(1.5f, [this] { diary += "end "; }).At(0, [this] { diary += "begin "; })});
    AddStage(
        2, SkillStage::kEnd,
        {SkillClip(SkillClip::kLoop).At(0, [this] { diary += "never "; }).EachStep([this](float seconds) {
           Note(seconds);
         }),
         SkillClip(0).EachStep([this](float progress) { Note(progress); })});
  }
  bool Condition() override { return true; }
  std::shared_ptr<EnemySkillConfigBase> LoadConfig(int) const override { return config; }
  void Note(float number) { diary += ToText(number) + " "; }

  std::shared_ptr<DiaryConfig> config = std::make_shared<DiaryConfig>();
  std::string diary;
};

}  // namespace

TEST(SkillScript, WaitsForItsCoolDownAndPlaysEventsLoopsAndStages) {
  EnemyStage stage({"S..C"});
  DiarySkill skill;
  skill.config->CoolTime = 0.5f;
  skill.config->IsRandomStartCoolTime = false;
  skill.config->Limit = 1;
  // There is no unit behind this skill, so its script may touch nothing but the diary.
  skill.Init(1, nullptr, nullptr, nullptr);
  const auto step = [&](int times) {
    while (times-- > 0) skill.Update(0.25f);
  };
  // Two steps of 0.25 s use up the cool time of 0.5 s; the skill begins with the third.
  step(2);
  EXPECT_FALSE(skill.isWorking());
  step(1);
  skill.EndWork(true);  // neither counts nor cools it down
  step(2);
  skill.breakSkillLoop();  // there is none yet
  step(3);
  skill.breakSkillLoop();
  // Five more seconds would be enough for another run, but the limit of 1 forbids it.
  step(20);
  EXPECT_EQ(skill.diary, "begin begin end 0.25 0.5 0.75 1.1 ");
  EXPECT_EQ(skill.Times(), 1);
}

TEST(SkillRunner, OneSkillWorksAtATimeAndMaskedOnesWait) {
  CasterStage stage({"S........C"});
  EnemyController& unit = stage.Caster({kHealing, kBaking}, {0, 0}, {0, 9});
  unit.skillController().SetMask(kHealing, true);
  ASSERT_TRUE(stage.Begins(kBaking));
  // Healing is now free to begin, yet has to wait until baking is done. The unit mustn't walk
  // meanwhile either.
  unit.skillController().SetMask(kHealing, false);
  stage.Step();
  const Vec3 place = stage.PlaceOf(unit);
  stage.Run(0.8);
  EXPECT_FALSE(stage.SkillOf(kHealing).isWorking());
  EXPECT_EQ(stage.PlaceOf(unit), place);

  ASSERT_TRUE(stage.Begins(kHealing));
  // The skill reads the shared configuration object, so the change reaches the run that is already
  // going on.
  CasterStage::ConfigOf(kHealing).CanInterrupt = false;
  unit.skillController().Interrupt();
  EXPECT_TRUE(stage.SkillOf(kHealing).isWorking());
  CasterStage::ConfigOf(kHealing).CanInterrupt = true;
  unit.skillController().Interrupt();
  EXPECT_FALSE(stage.SkillOf(kHealing).isWorking());
  EXPECT_EQ(stage.SkillOf(kHealing).Times(), 0);
}

TEST(SkillRunner, ACardsSkillIsNoSecondOneOfTheUnits) {
  CasterStage stage({"S....C"});
  // The card is added before the unit is made, which then has the same skill from two sources.
  EnemyGenerator::Instance().AddExtraSkill(kHealing);
  EnemyController& unit = stage.Caster({kHealing}, {0, 1}, {0, 5});
  ASSERT_TRUE(stage.Begins(kHealing));
  // Masked first, so that the skill can't begin again between the break and the release of the
  // mask.
  unit.skillController().SetMask(kHealing, true);
  unit.skillController().BreakOff();
  unit.skillController().SetMask(kHealing, false);
  ASSERT_TRUE(stage.Releases(kHealing));
  // The limit of 1 is used up; a second copy from the card mustn't bring another run.
  stage.Run(3);
  EXPECT_FALSE(stage.SkillOf(kHealing).isWorking());
}

TEST(SkillRunner, EverySkillHasItsConfigurationAndLeavesNothingBehindWhenItsUnitIsKilled) {
  std::vector<int> ids;
  {
    // This stage only serves to read the table and is gone before the first caster's stage is
    // built.
    EnemyStage stage({"S.C"});
    for (const EnemySkillInfo& row : CfgManager::GetTable<EnemySkillInfoTable>()) ids.push_back(row.ID);
  }
  for (const int id : ids) {
    SCOPED_TRACE(id);
    // The map, the trap, the dummy and the low health below offer very different skills something
    // to work on.
    CasterStage stage({"~~~I~~~~~~",  //
                       "S........C",  //
                       "P........Q",  //
                       ".........."});
    stage.ShowEffects();
    stage.Put(TrapStage::kSpike, {1, 4});
    stage.Dummy({1, 5});
    EnemyController& unit = stage.Caster({id}, {1, 3}, {1, 9});
    // Compares addresses: the skill must use the very object that tests change through ConfigOf.
    EXPECT_EQ(&stage.SkillOf(id).skillConfig(), &CasterStage::ConfigOf(id));
    unit.SetCurrHP(10);
    // The result is ignored, because some skills don't show themselves working under these
    // conditions.
    stage.Begins(id, 1);
    stage.Run(0.8);
    // A skill may use up its own unit; the Ref turns empty then, while the plain reference would
    // dangle.
    const Ref<EnemyController> gone = &unit;
    if (gone) unit.GetDamage(1000, nullptr);
    ASSERT_TRUE(stage.RunUntil([&] { return !gone; }));

    EnemyGenerator::Instance().Clear(false);
    EnemySkillManager::Instance().Clear();
    stage.Run(3);
    EXPECT_TRUE(EnemyGenerator::Instance().EnemyList().empty());
    EXPECT_EQ(FindObject("Leftovers"), nullptr);
  }
}

TEST(SkillRunner, AConfigurationOfAnotherClassGivesTheSkillsOwnDefaults) {
  CasterStage stage({"S........C"});
  // Written before Caster asks for the configuration. The Distance of 0 mustn't count: the patient
  // one cell away is healed by the default, from 100 to 300.
  Assets::Write(SkillConfigManager::AddressOf(kHealing), "class: EnemySkill_WhipConfig\nDistance: 0");
  EnemyController& patient = stage.Dummy({0, 1}, 1000);
  patient.SetCurrHP(100);
  stage.Caster({kHealing}, {0, 0}, {0, 9});
  ASSERT_TRUE(stage.Releases(kHealing));
  EXPECT_EQ(patient.CurrHP(), 300);
}

TEST(AreaQueries, FindWhoIsInTheirShape) {
  TrapStage stage({".....", ".....", "....."});
  TrapBase& trap = stage.Put(TrapStage::kSpike, {0, 3});
  EnemyController* near = &stage.Stand({1, 1});
  EnemyController* far = &stage.Stand({1, 4});
  EnemyController* aside = &stage.Stand({2, 0});
  // From this eye, near is one cell ahead, far four cells ahead and aside one cell to the side.
  const Vec3 eye = stage.Place({1, 0}) + Vec3(0, 0.4f, 0);
  using Units = std::set<EnemyController*>;
  // Turns a result into a set, so the order of the finds doesn't matter.
  const auto all = [](const auto& found) { return Units(found.begin(), found.end()); };

  EXPECT_EQ(all(CircleCollection::Collect(eye, 1.2f)), (Units{near, aside}));
  EXPECT_EQ(all(BoxCollection::Collect(eye, 9, 1, 0.1f)), (Units{near, far}));
  EXPECT_EQ(all(TubeCollection::Collect(eye, 0.3f, 2, Vec3::Right())), Units{near});
  EXPECT_EQ(all(RayCollection::CollectionEnemy(eye, 9, Vec3::Right())), (Units{near, far}));
  // Half of the 90 degrees lies on either side of the direction, which leaves out aside at a right
  // angle; far is beyond the range.
  const auto fan = SectorCollection::Collect(eye, Vec3::Right(), 90, 2, 1, 0.2f, 2);
  EXPECT_EQ(std::vector<IDamageable*>(fan.begin(), fan.end()), std::vector<IDamageable*>{near});
  const auto traps = TubeCollection::CollectTrap(stage.Place({0, 0}), 0.3f, 4, Vec3::Right());
  ASSERT_FALSE(traps.empty());
  EXPECT_EQ(traps[0], &trap);
}

}  // namespace game
