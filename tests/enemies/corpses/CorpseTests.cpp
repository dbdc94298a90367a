/*
 * Checks how a thief's body comes apart under damage and what becomes of the loose pieces. The
 * first test hurts a whole unit and watches the corpse's step event together with the pieces in
 * the scene. The next three take a piece straight from the corpse loader, give it a long fade and
 * place it by hand, so that only its physics and its reset decide the outcome. The last one
 * compares the enemy table with the loader's pieces.
 */
#include <gtest/gtest.h>

#include "config/CfgManager.h"
#include "enemies/corpses/Corpse.h"
#include "enemies/corpses/CorpsePiece.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Layers.h"
#include "tests/enemies/EnemyStage.h"

namespace game {
namespace {

size_t PiecesInPlay() { return FindComponents<CorpsePiece>().size(); }

TEST(Corpse, LosesItsThingsStageByStage) {
  EnemyStage stage({"S....C"});
  EnemyController& thief = stage.Stand({0, 2});
  std::vector<int> stages;
  thief.GetCorpse().OnPieceStepChanged.Add([&](int number) { stages.push_back(number); });
  // Reads the flag of a thing that stays in the hierarchy when it is lost. The lookup is
  // dereferenced at once, so the name must exist in this body.
  const auto has = [&](const char* name) { return thief.GetTransform().FindDeep(name)->Owner().IsActive(); };
  thief.GetDamage(19, nullptr);
  EXPECT_TRUE(has("Pack"));
  thief.GetDamage(1, nullptr);
  EXPECT_TRUE(!has("Pack") && has("Hat"));
  EXPECT_EQ(PiecesInPlay(), 1u);
  // One heavy blow passes the two steps that are left; the event must still report each of them,
  // in order.
  thief.GetDamage(100, nullptr);
  stage.Run(0.3);
  EXPECT_EQ(stages, (std::vector{1, 2, 3}));
  EXPECT_EQ(PiecesInPlay(), 5u);
  for (const CorpsePiece* piece : FindComponents<CorpsePiece>())
    EXPECT_GT(piece->GetTransform().Position().y, 0.5f);
  stage.Run(1.5);
  EXPECT_EQ(PiecesInPlay(), 0u);
}

TEST(Corpse, PiecesAreLostInWaterAndAbyssesAndComeBackAsNew) {
  EnemyStage stage({"S.~ .C"});
  for (const auto& [column, isLost] : {std::pair{1, false}, {2, true}, {3, true}}) {
    SCOPED_TRACE(column);
    CorpsePiece& piece = *Corpse::CorpseLoader().GetPieces(1, 2).at(0);
    // The fade is far longer than the run of two seconds, so a piece that is gone was lost to its
    // cell: column 1 is road, 2 water, 3 abyss.
    piece.SetScaleFade(30);
    piece.GetTransform().SetPosition(stage.Place({0, column}) + Vec3::Up() * 0.3f);
    stage.Run(2);
    EXPECT_EQ(!piece.IsAlive() || !piece.Owner().IsActive(), isLost);
    if (!isLost) EXPECT_FALSE(piece.GetComponent<RigidBody>()->IsFalling());  // it lies still
    // Also a piece that was lost has to be alive after this, with a solid collider and full scale,
    // or it couldn't be used again.
    piece.clear();
    ASSERT_TRUE(piece.IsAlive());
    EXPECT_FALSE(piece.GetComponent<Collider>()->IsTrigger());
    EXPECT_EQ(piece.GetTransform().LocalScale(), Vec3::One());
    piece.Owner().SetActive(true);
    EXPECT_TRUE(piece.GetComponent<RigidBody>()->IsFalling());
    piece.Owner().SetActive(false);
  }
}

TEST(Corpse, PiecesFallWhenWhatTheyLieOnBreaks) {
  EnemyStage stage({"S....C"});
  const Vec3 ground = stage.Place({0, 2});
  SceneObject& wall = SceneObject::Create("Wall");
  wall.SetLayer(Layers::Find("Wall"));
  wall.GetTransform().SetPosition(ground + Vec3::Up() * 0.5f);
  wall.Add<BoxCollider>();
  CorpsePiece& piece = *Corpse::CorpseLoader().GetPieces(1, 2).at(0);
  piece.SetScaleFade(30);
  piece.GetTransform().SetPosition(ground + Vec3::Up() * 1.3f);
  stage.Run(2);
  EXPECT_GT(piece.GetTransform().Position().y, ground.y + 0.9f);
  EXPECT_FALSE(piece.GetComponent<RigidBody>()->IsFalling());
  // The piece has come to rest by now, so it must notice by itself that its support is gone.
  wall.SetActive(false);
  stage.Run(0.6f);
  EXPECT_LT(piece.GetTransform().Position().y, ground.y + 0.3f);
}

TEST(Corpse, PiecesFlyFromTheGroundAlsoWhereFramesAreLong) {
  EnemyStage stage({"S....C"});
  CorpsePiece& piece = *Corpse::CorpseLoader().GetPieces(1, 2).at(0);
  const Vec3 ground = stage.Place({0, 2});
  piece.SetScaleFade(30);
  piece.GetTransform().SetPosition(ground);
  // The centre lies one unit beneath the piece, which sends it straight up.
  piece.AddExplosionForce(5, ground - Vec3::Up(), 3);
  for (int frame = 0; frame < 2; ++frame) stage.Step(0.2);
  EXPECT_GT(piece.GetTransform().Position().y, ground.y + 0.2f);
}

// Of the kinds that have a template.
TEST(Corpse, EveryKindHasPiecesForEachStage) {
  constexpr int kDoll = 1001;  // vanishes in a puff
  EnemyStage stage({"S....C"});
  int kinds = 0;
  for (const EnemyInfo& row : CfgManager::GetTable<EnemyInfoTable>()) {
    const auto source = Assets::Exists(row.Res) ? Assets::Load<ObjectTemplate>(row.Res) : nullptr;
    if (!source || !row.IsEnemyCamp || row.Type == EnemyType::Boss || row.ID == kDoll) continue;
    ++kinds;
    // Stages count from 1 up to what the template's own corpse gives.
    for (int number = 1; number <= source->Root().Get<Corpse>()->progress(); ++number)
      EXPECT_FALSE(Corpse::CorpseLoader().GetPieces(row.ID, number).empty()) << row.Note << " " << number;
  }
  // Keeps the test from passing with hardly a row left after the filter above.
  EXPECT_GE(kinds, 24);
}

}  // namespace
}  // namespace game
