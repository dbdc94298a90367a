// Traps in the whole game: handled through its interface, against the thieves of a wave.

#include "engine/physics/Collider.h"
#include "levelmap/TerrainManager.h"
#include "story/cameras/CameraController.h"
#include "tests/level/RunStage.h"
#include "tests/traps/TrapStage.h"
#include "tests/traps/chemistry/Reactions.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/Elements.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/elemental/ElementCloud.h"

namespace game {
namespace {

// One endless wave walks along row 4. None gets to the candy.
struct RunningLevel : testing::Test {
  // Also serves as a mark: a thief whose maximum differs from it is new and hasn't been toughened
  // yet.
  static constexpr float kHealth = 777;  // outlasts any one hit
  RunStage stage;

  // Writes the map and changes the tables first, because the script at the end loads the level
  // from them. Row 3 is wall for the traps that hang, {8, 4} is ice to be melted, and row 10 holds
  // seven blocks of ice, one for each round of the reactions test.
  void Begin(const std::vector<int>& kinds) {
    std::vector<std::string> rows(12, "..............");
    rows[3] = "##############";
    rows[4] = "S............C";
    rows[8] = "....I.........";
    rows[10] = "I.I.I.I.I.I.I.";
    Assets::Write("TerrainData/Level104.csv", MapText(rows));
    stage.Change<LevelInfoTable>([](LevelInfo& level) { level.TrapNum = 10; });
    stage.Change<EnemyGeneratorInfoTable>([](EnemyGeneratorInfo& wave) {
      wave.Interval = 1;
      wave.BornPoint = {{{4, 0}}};
      wave.TargetPoint = {{4, 13}};
      wave.EnemyNum = {{{1, 1000}}};
      wave.BornSpeed = 2.3f;
      wave.AdditionalBuff.clear();
    });
    // The first scene, which the stage leaves out, says where taps count.
    CameraController::Instance().levelCamera.AndroidParams.mClickLimitZoom = {-0.5f, 0.5f, 0.5f, -0.5f};
    // Each kind is given before it can be chosen. Kinds 1 and 4 lead to "choose 1 4".
    std::string choice = "choose";
    for (const int kind : kinds) {
      stage.Play(Format("give trap {0}", kind));
      choice += Format(" {0}", kind);
    }
    stage.Play(choice + "\nmeet 1\nlevel 104\ngive coins 50000\nwait-for round 1 60\nwait 4");
  }

  // Takes the last trap in the list, so at least one must be in the game. After an upgrade this is
  // the new trap, not the one it replaced.
  static TrapBase& Newest() { return *TrapManager::Instance().GetInGameTraps().back(); }
  static void Toughen(EnemyController& thief) {
    // The maximum goes first, so that the current health isn't set above it.
    thief.SetMaxHP(kHealth);
    thief.SetCurrHP(kHealth);
  }
  static void SendAllAway() {
    // Walks over a copy, so that the loop holds even if a kill changes the list.
    for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList())) thief->Kill(false);
  }

  // Tells whether a living thief shows the sign within 40. Those already on the map are sent away
  // first, since they may still carry the effects of an earlier trap, and the rest go at the end,
  // so that the next check starts with newcomers.
  bool Happens(const std::function<bool(EnemyController&)>& sign) {
    SendAllAway();
    const bool happens = stage.RunUntil(
        [&] {
          for (const auto& thief : std::vector(EnemyGenerator::Instance().EnemyList())) {
            if (thief->IsDead()) continue;
            // Done before the sign is asked, so that a loss is measured against the raised health.
            if (thief->MaxHP() != kHealth) Toughen(*thief);
            if (sign(*thief)) return true;
            // Whoever has passed column 8 without the sign is taken out, well before the candy in
            // column 13.
            if (TrapStage::PlaceOf(*thief).x > TerrainManager::Instance().GetTile({4, 8})->CraftPos().x)
              thief->Kill(false);
          }
          return false;
        },
        40);
    SendAllAway();
    return happens;
  }

  // A thief is hurt, or taken off his row.
  void ExpectStrikeAndRest() {
    const TrapBase& trap = Newest();
    // The thieves' row as a z coordinate, against which a throw is measured.
    const float row = TerrainManager::Instance().GetTile({4, 0})->CraftPos().z;
    EXPECT_TRUE(Happens([&](EnemyController& thief) {
      const Vec3 place = TrapStage::PlaceOf(thief);
      // Leaving the row counts just within 1 of the trap along x, whereas lost health counts
      // anywhere.
      const bool isNear = std::abs(place.x - trap.GetTransform().Position().x) < 1;
      return TrapStage::Lost(thief) > 0 || (isNear && std::abs(place.z - row) > 0.5f);
    })) << "id "
        << trap.ID();
    EXPECT_TRUE(stage.RunUntil([&] { return TrapStage::IsCooling(trap); }, 3)) << "id " << trap.ID();
  }
};

// Goes through the same life as the stage tests, but by script commands and taps. Each trap is
// sold before the next is placed, so Newest means the one under test.
TEST_F(RunningLevel, TrapsArePlacedStrikeRestAndAreUpgradedMovedAndSold) {
  // A kind, and its row.
  const Int2 plays[] = {{1, 4}, {3, 4}, {6, 3}, {7, 3}, {8, 3}, {9, 3}, {10, 4}, {13, 3}, {14, 5}, {15, 4}};
  std::vector<int> kinds;
  for (const Int2 play : plays) kinds.push_back(play.x);
  Begin(kinds);

  for (const auto [kind, row] : plays) {
    SCOPED_TRACE(kind);
    stage.Play(Format("place {0} {1} 2 2\nwait 0.5", kind, row));
    ExpectStrikeAndRest();

    stage.Play(Format("upgrade {0} 2", row));
    // Upgrading adds 100 to the id, so kind 6 becomes 106.
    EXPECT_EQ(Newest().ID(), kind + 100);
    ExpectStrikeAndRest();

    // The move is done as a player does it: tap the trap in column 2, press the move button, tap
    // column 3 and confirm. The waits give the interface time between the taps.
    stage.Play(
        Format("tap-cell {0} 2\nwait 0.3\nclick TrapOperationView/Button-Move\nwait 0.3\n"
               "tap-cell {0} 3\nwait 0.3\nclick TrapControl/Button-Confirm\nwait 0.3",
               row));
    EXPECT_EQ(TerrainManager::Instance().Position2GridIndex(Newest().GetTransform().Position()),
              (Int2{row, 3}));
    ExpectStrikeAndRest();

    // The price has to be asked while the trap still exists, and is added to the coins held before
    // the sale.
    const int coins = stage.Level().Coins() + TrapManager::Instance().GetTrapSellPrice(Newest());
    stage.Play(Format("sell {0} 3\nexpect traps 0", row));
    EXPECT_EQ(stage.Level().Coins(), coins);
  }
}

TEST_F(RunningLevel, ElementsReachThievesTrapsAndIce) {
  constexpr int kPins = 1, kVent = 4, kChillBox = 5, kHammer = 10, kFan = 22, kScarecrow = 26, kCarpet = 28;
  Begin({kPins, kVent, kChillBox, kHammer, kFan, kScarecrow, kCarpet});

  // The place is the rest of the script's place command, and the sign is what a thief must show
  // near that trap.
  struct Case {
    int kind;
    const char* place;
    std::function<bool(EnemyController&)> sign;
  };
  // The return type is spelled out because a lambda would otherwise return the material by value.
  const auto body = [](EnemyController& thief) -> MaterialBase& {
    return thief.GetComponentInChildren<MaterialContainer>(true)->Material();
  };
  const Case cases[] = {
      {kVent, "4 2 1", [](EnemyController& thief) { return thief.IfBeInBurning(); }},
      {kChillBox, "4 2 1",
       [&](EnemyController& thief) { return body(thief).As<ITemperature>()->Temperature() < 0; }},
      {kFan, "4 5 3", [](EnemyController& thief) { return thief.InternalData().WindVelocity.x < 0; }},
      {kScarecrow, "5 2 0", [](EnemyController& thief) { return thief.PoisonState(); }},
      {kCarpet, "4 2 0", [&](EnemyController& thief) { return !body(thief).AttachElements.empty(); }},
  };
  for (const Case& each : cases) {
    stage.Play(Format("place {0} {1}\nwait 0.5", each.kind, each.place));
    EXPECT_TRUE(Happens(each.sign)) << each.kind;
    // Sold before the next case, so that its effect can't be taken for that of the next trap.
    Newest().Sell(0);
  }

  // Wood catches fire, metal conducts, and warm water melts ice.
  const auto touch = [&](ElementType type, Int2 cell) {
    SendAllAway();
    const Vec3 place = TerrainManager::Instance().GetTile(cell)->CraftPos() + Vec3(0, 0.4f, 0);
    // The element lasts 2 and the stage runs 1, so it is still at work when the checks are made.
    ChemicalSystem::CreateElement(type, {place, Vec3::One() * 0.4f}, nullptr).SetLifeTime(2);
    stage.Run(1);
  };
  const auto material = []() -> MaterialBase& {
    return Newest().GetComponentInChildren<MaterialContainer>()->Material();
  };
  stage.Play(Format("place {0} 7 7\nwait 0.5", kHammer));
  touch(ElementType::Fire, {7, 7});
  EXPECT_TRUE(material().As<ICombustible>()->IsBurned());
  stage.Play(Format("place {0} 7 9\nwait 0.5", kPins));
  touch(ElementType::Electricity, {7, 9});
  EXPECT_FALSE(material().AttachElements.empty());
  // This is the single block of ice in row 8, and its cell must stop being a wall.
  touch(ElementType::Water, {8, 4});
  EXPECT_FALSE(TerrainManager::Instance().GetTile({8, 4})->IsWall());
}

// Lets each element of kReactions touch five bearers, a trap of metal, one of wood, a thief, a
// block of ice and a cloud, and compares what their materials report with the table.
TEST_F(RunningLevel, EachElementDoesItsOwnToEachMaterial) {
  constexpr int kPins = 1, kHammer = 10, kGear = 2, kScarecrow = 26;
  Begin({kPins, kHammer, kGear, kScarecrow});
  const TerrainManager& map = TerrainManager::Instance();
  const auto place = [&](int kind, int column) -> SceneObject& {
    stage.Play(Format("place {0} 7 {1}\nwait 0.5", kind, column));
    return Newest().Owner();
  };

  Int2 ice{10, 0};
  for (const auto& [element, results] : kReactions) {
    SendAllAway();
    SceneObject &pins = place(kPins, 7), &hammer = place(kHammer, 10);
    const auto& thieves = EnemyGenerator::Instance().EnemyList();
    const auto isAlive = [](const auto& thief) { return !thief->IsDead(); };
    // An assertion, since the thief found below is used without a further check.
    ASSERT_TRUE(stage.RunUntil([&] { return std::ranges::any_of(thieves, isAlive); }, 10));
    EnemyController& thief = **std::ranges::find_if(thieves, isAlive);
    // He has to outlive the element, or his material couldn't report to the end.
    Toughen(thief);
    stage.Run(1);
    ElementCloud::Launch("Traps/Widget/FireCloud.prefab", map.GetTile({1, 7})->CraftPos() + Vec3(0, 0.5f, 0),
                         nullptr, {}, 1, 0.5f);
    // The order must be that of MaterialType, because the index picks both the bearer and the
    // expected result. The assertion on container.Type below guards this.
    SceneObject* const bearers[] = {&pins, &hammer, &thief.Owner(), map.GetEditorTile(ice)->UpperTile,
                                    &FindComponent<ElementCloud>()->Owner()};
    // Moves on to the next block, two columns to the right, so each element meets ice that no
    // other has touched.
    ice.y += 2;

    std::vector<std::shared_ptr<std::string>> told;
    std::vector<std::string> expected;
    for (size_t i = 0; i < results.size(); ++i) {
      auto& container = *bearers[i]->GetInChildren<MaterialContainer>();
      ASSERT_EQ(container.Type, static_cast<MaterialType>(i));
      // Watching starts before the element is made, so that its first effect is recorded as well.
      told.push_back(Watch(container.Material()));
      // Wind is expected to do nothing to a bearer that isn't movable, whatever the table says.
      expected.push_back(element == ElementType::Wind && !container.IsMovable ? "" : results[i]);
      // The element fills the bounds of the bearer's own collider, so it touches it wherever it
      // stands at that moment.
      ChemicalSystem::CreateElement(element, container.Material().collider->Bounds(), nullptr)
          .SetLifeTime(0.2f);
    }
    // Slightly longer than the element's life of 0.2, so what happens at its end is recorded too.
    stage.Run(0.26);
    for (size_t i = 0; i < results.size(); ++i)
      EXPECT_EQ(*told[i], expected[i]) << ToText(element) << " on " << ToText(static_cast<MaterialType>(i));
    // Frees both cells, since the next round places the same two traps there.
    for (SceneObject* trap : {&pins, &hammer}) trap->Get<TrapBase>()->Sell(0);
  }

  // Metal and wood that winds do move.
  for (const int kind : {kGear, kScarecrow}) {
    // The two kinds take turns on the same cell, and each is sold before the next comes.
    MaterialBase& material = place(kind, 7).GetInChildren<MaterialContainer>()->Material();
    const auto told = Watch(material);
    ChemicalSystem::CreateElement(ElementType::Wind, material.collider->Bounds(), nullptr).SetLifeTime(0.2f);
    stage.Run(0.26);
    EXPECT_EQ(*told, "moved") << kind;
    Newest().Sell(0);
  }
}

}  // namespace
}  // namespace game
