/*
 * Brings elements and materials together in one cell and checks what the materials report, and
 * then what the same elements do to thieves. Spread creates an element, Lay a body with a
 * material, and Touch an element that is gone again when the call returns. Watch, from
 * Reactions.h, gathers what a material tells from then on, so it has to be attached before the
 * element comes. Overlaps are noticed as the stage runs, so each check follows a short run.
 */
#include <gmock/gmock.h>

#include "engine/physics/BoxCollider.h"
#include "engine/picture/Renderer.h"
#include "tests/traps/TrapStage.h"
#include "tests/traps/chemistry/Reactions.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {
namespace {

using enum ElementType;

struct Chemistry : testing::Test {
  static constexpr Int2 kHere{1, 2};
  TrapStage stage{{"S.......", "........", ".......C"}};

  ElementBase& Spread(ElementType type, Int2 cell = kHere, Vec3 size = Vec3::One() * 0.8f) {
    // The box takes half its size in each direction, hence the division.
    return ChemicalSystem::CreateElement(type, {stage.Place(cell) + Vec3(0, 0.4f, 0), size / 2}, nullptr);
  }
  MaterialBase& Lay(MaterialType type, bool passesOn = true, Vec3 aside = {}) {
    SceneObject& object = SceneObject::Create("Body");
    // Switched off while the container gets its values, so that they are in place when it wakes.
    // Its material is asked for after that.
    object.SetActive(false);
    object.GetTransform().SetPosition(stage.Place(kHere) + aside);
    auto& container = object.Add<MaterialContainer>();
    container.Type = type;
    container.IsMovable = true;
    container.IsGenerateElement = passesOn;
    object.SetActive(true);
    return container.Material();
  }
  float SpeedOver(const EnemyController& thief, double seconds) {
    const Vec3 from = TrapStage::PlaceOf(thief);
    stage.Run(seconds);
    // Measures the straight line between start and end, so it gives a true speed just for a thief
    // who walks straight on.
    return Distance(TrapStage::PlaceOf(thief), from) / static_cast<float>(seconds);
  }
  void Touch(ElementType type, double seconds) {
    ElementBase& element = Spread(type);
    element.SetLifeTime(static_cast<float>(seconds));
    // The extra 0.06 s let the end of the element reach the material too, so what follows starts
    // without it.
    stage.Run(seconds + 0.06);
  }
};

TEST_F(Chemistry, EachElementDoesItsOwnToEachMaterial) {
  for (const auto& [element, results] : kReactions)
    for (size_t i = 0; i < results.size(); ++i) {
      // The column in kReactions is taken as the value of MaterialType, so both have to keep the
      // same order.
      MaterialBase& material = Lay(static_cast<MaterialType>(i));
      const auto told = Watch(material);
      Touch(element, 0.2);
      EXPECT_EQ(*told, results[i]) << ToText(element) << " on " << ToText(static_cast<MaterialType>(i));
      // Destroyed at once, since the next body is laid in the same place.
      DestroyNow(&material.Container->Owner());
    }
}

TEST_F(Chemistry, ABodyGoesFromStateToState) {
  MaterialBase& body = Lay(MaterialType::Biological);
  // Each call attaches one more watcher. The older ones stay, but write into strings of their own,
  // so a result holds just what its own touch caused.
  const auto after = [&](ElementType type, double seconds) {
    const auto told = Watch(body);
    Touch(type, seconds);
    return *told;
  };
  EXPECT_EQ(after(Ice, 1.2), "cold frozen");
  EXPECT_EQ(after(Fire, 0.1), "melts warm burns");
  const auto told = Watch(body);
  // The body still burns from the touch before. Poison then warms it, but doesn't poison it.
  Spread(Poison).IsConstant = true;
  stage.Run(0.1);
  EXPECT_EQ(*told, "warm");
  DestroyNow(FindObject("Poison"));
  EXPECT_EQ(after(Ice, 1), "warm out cold");
  EXPECT_EQ(after(Water, 1.3), "cold warm burns");  // by its own heat
  body.Reset();
  after(Electricity, 0.1);
  after(Poison, 0.1);
  // Attached after both touches, so it hears nothing but what Reset ends: the current and the
  // poison.
  const auto ending = Watch(body);
  body.Reset();
  EXPECT_EQ(*ending, "dead cured");
  EXPECT_THAT(body.AttachElements, testing::IsEmpty());
}

// The second body lies 0.95 aside, where the fire itself doesn't reach, so it can burn only
// through the first. The pass without spreading goes first, as its bodies stay and must not be lit
// by leftovers of the other.
TEST_F(Chemistry, FireSpreadsFromWhatPassesItOn) {
  for (const bool passesOn : {false, true}) {
    MaterialBase &lit = Lay(MaterialType::Wood, passesOn),
                 &next = Lay(MaterialType::Wood, false, {0.95f, 0, 0});
    Touch(Fire, 0.2);
    EXPECT_TRUE(lit.As<ICombustible>()->IsBurned());
    EXPECT_EQ(next.As<ICombustible>()->IsBurned(), passesOn);
  }
}

// The water around column 3 touches both the metal in column 2 and the sparks in column 4, which
// don't reach the metal themselves. Two sparks still give the water a single child.
TEST_F(Chemistry, ElectricityRunsThroughWater) {
  Spread(Water, {1, 3}, {3, 1, 1});
  const auto told = Watch(Lay(MaterialType::Metal));
  Spread(Electricity, {1, 4});
  Spread(Electricity, {1, 4});
  stage.Run(0.1);
  EXPECT_THAT(*told, testing::HasSubstr("conducts"));
  EXPECT_EQ(FindObject("Water")->GetTransform().ChildCount(), 1u);
}

TEST_F(Chemistry, PoisonExplodesInFireUnlessItIsConstant) {
  EnemyController &near = stage.Dummy({1, 4}), &far = stage.Dummy({1, 5});
  Spread(Fire);
  Spread(Poison).IsConstant = true;
  stage.Run(0.1);
  EXPECT_EQ(TrapStage::Lost(near), 0);
  // The explosion reaches the thief two columns away and takes 120 at intensity 2. The one three
  // columns away loses nothing. The intensity is set before the next step, in which fire and
  // poison meet.
  Spread(Poison, kHere, {2, 1, 3}).intensity = 2;
  stage.Run(0.1);
  EXPECT_EQ(TrapStage::Lost(near), 120);
  EXPECT_EQ(TrapStage::Lost(far), 0);
}

TEST_F(Chemistry, WhateverEndsAnOverlapIsToldOnce) {
  MaterialBase& material = Lay(MaterialType::Empty);
  int winds = 0;
  material.OnMove.Add([&](TriggerState state, game::Wind&) {
    // Counts entries less exits, so it is 1 during an overlap and 0 after it. A lost or doubled
    // message shows as another number.
    winds += (state == TriggerState::Enter) - (state == TriggerState::Exit);
  });
  ElementContainer& wind = *Spread(Wind).Container;
  SceneObject& body = material.Container->Owner();
  const std::function<void(bool)> switches[] = {
      [&](bool on) { wind.SetActive(on); },
      [&](bool on) { wind.SetActiveWithFlag(on); },
      [&](bool on) { material.Container->SetActive(on); },
      [&](bool on) { body.SetActive(on); },
      [&](bool on) {
        // A relative move, so it relies on off and on taking turns. The three sequences give +5,
        // then -5, then +5 and -5, which leaves the body where it was for the next pass.
        body.GetTransform().Translate({0, on ? -5.0f : 5.0f, 0});
      },
  };
  // Off and on again within one step is the hard case: the overlap goes on, and the count must
  // still end at 1.
  for (const auto& turn : switches)
    for (const std::vector<bool>& steps : {std::vector{false}, {true}, {false, true}}) {
      for (const bool on : steps) turn(on);
      stage.Run(0.06);
      EXPECT_EQ(winds, steps.back());
    }
  // The flag is a switch apart from SetActive. Turning it on again doesn't wake a wind that
  // SetActive has turned off.
  wind.SetActive(false);
  wind.SetActiveWithFlag(false);
  wind.SetActiveWithFlag(true);
  EXPECT_FALSE(wind.Active());
}

// The wind blows towards -x, so its zone of length 4 starts 2 to the right of its centre. Cut to
// 1, it keeps that start, so the centre has to move. The axis distance leaves out the 5 along the
// wind and the 1 of height, and points back to the axis: -2 in z.
TEST_F(Chemistry, AWindZoneKeepsItsStartWhenItIsCut) {
  auto& wind = *Spread(Wind, kHere, {4, 1, 1}).As<game::Wind>();
  wind.velocity = {-3, 0, 0};
  const Vec3 start = ChemicalSystemUtility::GetWindZoneStartPosition(wind);
  EXPECT_EQ(start.x, stage.Place(kHere).x + 2);
  ChemicalSystemUtility::SetWindZoneDistance(wind, 1, false);
  EXPECT_EQ(ChemicalSystemUtility::GetWindZoneLength(wind), 1);
  EXPECT_EQ(ChemicalSystemUtility::GetWindZoneStartPosition(wind), start);
  EXPECT_EQ(ChemicalSystemUtility::WindCenterAxisDistance(start + Vec3(5, 1, 2), wind), Vec3(0, 0, -2));
}

// On thieves

const auto& CarriedBy(const EnemyController& unit) {
  return unit.GetComponentInChildren<MaterialContainer>()->Material().AttachElements;
}

TEST_F(Chemistry, WhatHasReachedABodyWearsOff) {
  constexpr int kArcher = 53;
  stage.ShowEffects();
  // Fire takes 15 a second for 3.1 s and poison 8 a second for 4 s. The archer carries the element
  // as well, but loses nothing. The 6 s outlast them all.
  for (const auto& [element, damage] : {std::pair(Fire, 15 * 3.1f), {Poison, 8 * 4.0f}, {Electricity, 0.0f}})
    for (const int kind : {TrapStage::kThief, kArcher}) {
      EnemyController& unit = stage.Stand(kHere, kind);
      Touch(element, 0.1);
      EXPECT_THAT(CarriedBy(unit), testing::SizeIs(1));
      stage.Run(6);
      EXPECT_NEAR(TrapStage::Lost(unit), kind == kArcher ? 0 : damage, 1.5f) << ToText(element);
      EXPECT_THAT(CarriedBy(unit), testing::IsEmpty()) << ToText(element) << " on " << kind;
      DestroyNow(&unit.Owner());
    }
}

// The others get the shock about 1 s after the first thief. All still have it about 2.6 s after
// the start and none after 4.1 s, so it is the rest that is handed on, not a fresh shock.
TEST_F(Chemistry, AShockThatIsHandedOnEndsWithTheFirstOne) {
  const EnemyController& first = stage.Dummy(kHere);
  Touch(Electricity, 0.1);
  stage.Run(1);
  const EnemyController &second = stage.Dummy(kHere), &third = stage.Dummy(kHere);
  const MaterialBase& metal = Lay(MaterialType::Metal);
  for (const bool isLive : {true, false}) {
    stage.Run(1.5);
    for (const EnemyController* thief : {&first, &second, &third}) {
      EXPECT_EQ(thief->InternalData().ElectricData.Duration > 0, isLive);
      EXPECT_EQ(CarriedBy(*thief).empty(), !isLive);
    }
    EXPECT_EQ(metal.AttachElements.empty(), !isLive);
  }
}

TEST_F(Chemistry, APoisonedThiefExplodesInFireAndThenBurns) {
  EnemyController& thief = stage.Dummy(kHere);
  Touch(Poison, 0.1);
  Touch(Fire, 0.1);
  // The explosion accounts for 60, and what is above leaves room for the short time of poison and
  // fire.
  EXPECT_THAT(TrapStage::Lost(thief), testing::AllOf(testing::Gt(60), testing::Lt(70)));
  EXPECT_FALSE(thief.PoisonState());
  EXPECT_TRUE(thief.IfBeInBurning());
}

TEST_F(Chemistry, ColdSlowsAThiefFreezesHimAndWearsOff) {
  stage.ShowEffects();
  EnemyController& thief = stage.Thief({1, 0}, {1, 7});
  const Renderer& body = *thief.GetRenderers().at(0);
  // The ice covers the lane for 1.2 s. The thief walks at 0.4 instead of 0.8 in the first second,
  // then stands for the 2 s measured, and 0.8 s later has his full speed and his single material
  // back.
  Spread(Ice, kHere, {8, 1, 1}).SetLifeTime(1.2f);
  EXPECT_NEAR(SpeedOver(thief, 1), 0.4f, 0.12f);
  EXPECT_GT(body.SharedMaterials().size(), 1u);
  stage.Run(0.2);
  EXPECT_LT(SpeedOver(thief, 2), 0.01f);
  stage.Run(0.8);
  EXPECT_NEAR(SpeedOver(thief, 2), 0.8f, 0.1f);
  EXPECT_EQ(body.SharedMaterials().size(), 1u);
}

TEST_F(Chemistry, AShockShowsOnAThief) {
  EnemyController& thief = stage.Dummy(kHere);
  const Renderer& body = *thief.GetRenderers().at(0);
  // Kept from before the shock, to show that the very same material returns in the end.
  const auto skin = body.SharedMaterial();
  Touch(Electricity, 0.1);
  EXPECT_TRUE(stage.RunUntil([&] { return body.SharedMaterial()->shader == "Self/NegativeEffect"; }, 3));
  stage.Run(5);
  EXPECT_EQ(body.SharedMaterial(), skin);
}

TEST_F(Chemistry, AHeadwindSlowsAThiefWhileHeIsInIt) {
  EnemyController& thief = stage.Thief({1, 0}, {1, 7});
  ElementBase& wind = Spread(Wind, kHere, {8, 1, 1});
  // He walks towards +x, so this blows against him and halves his 0.8. Switching off the container
  // has to give it back although the wind still exists.
  wind.velocity = {-2, 0, 0};
  EXPECT_NEAR(SpeedOver(thief, 2), 0.4f, 0.08f);
  wind.Container->SetActive(false);
  EXPECT_NEAR(SpeedOver(thief, 2), 0.8f, 0.1f);
}

}  // namespace
}  // namespace game
