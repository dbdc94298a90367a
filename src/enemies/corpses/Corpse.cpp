/*
 * Turns health loss into stages of falling apart. Init hooks onto the unit's health event, each
 * report plays the stages whose threshold is reached, and LastExplore plays the rest and removes
 * the object. A stage takes pieces from the loader, flings them and hides the matching parts of
 * the figure.
 */
#include "enemies/corpses/Corpse.h"

#include "core/assets/AssetsManager.h"
#include "enemies/EnemyController.h"
#include "enemies/corpses/CorpsePiece.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "engine/base/Random.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(Corpse)

CorpsePieceLoader& Corpse::CorpseLoader() { return CorpsePieceLoader::Instance(); }

void Corpse::Init(EnemyController* enemy) {
  if (!enemy) return;
  m_enemyID = enemy->Info().ID;
  m_maxHealth = enemy->MaxHP();
  enemy->OnHealthChanged.Add({this, &Corpse::onHealthChanged});
}

// The stages share the health evenly; the last is left for LastExplore.
void Corpse::onHealthChanged(float health) {
  // With four stages and 100 health the thresholds are 75, 50 and 25. A drop straight to 40 plays
  // stages 1 and 2 in one call. Without stages last is -1, so the division is not reached.
  const int last = progress() - 1;
  while (m_curProgress < last &&
         health <= m_maxHealth / static_cast<float>(progress()) * static_cast<float>(last - m_curProgress))
    Explore(++m_curProgress);
}

void Corpse::LastExplore() {
  while (m_curProgress < progress()) Explore(++m_curProgress);
  AssetsManager::Instance().DestroyGameobject(&Owner());
}

void Corpse::Explore(int stage) {
  // The caller has already raised m_curProgress, so listeners that read PieceMask get the new
  // stage's value, 0.21 for stage 1.
  OnPieceStepChanged(stage);
  for (CorpsePiece* piece : CorpseLoader().GetPieces(m_enemyID, stage)) Fling(*piece);
  for (const PieceInfo& part : m_bodyPieces[static_cast<size_t>(stage - 1)].piece) Hide(part);
}

void Corpse::Fling(CorpsePiece& piece) {
  constexpr float kPieceLift = 0.35f;  // above the blast, so that it flies up
  piece.SetScaleFade(DestroyTime / 2);
  const float force = Random::Range(ExplorePowerMin_, ExplorePowerMax_);
  const float radius = Random::Range(ExploreRadiusMin_, ExploreRadiusMax_);
  const float distance = Random::Range(0.0f, ExplorePositionRadius_);
  const float angle = Random::Range(0.0f, kPi);
  if (RigidBody* body = piece.GetComponent<RigidBody>()) body->SetSmooth(rigidbodyInterpolation);
  const Vec3 center = (explosionPoint ? *explosionPoint : GetTransform()).Position();
  piece.GetTransform().SetPosition(center + Vec3::Up() * kPieceLift);
  piece.AddExplosionForce(force, center + Vec3(std::sin(angle), 0, std::cos(angle)) * distance, radius * 3);
}

void Corpse::Hide(const PieceInfo& part) const {
  if (part.Piece) return part.Piece->Owner().SetActive(false);
  if (!part.Renderer) return;
  const auto& materials = part.Renderer->SharedMaterials();
  for (size_t slot = 0; slot < materials.size(); ++slot) {
    // The value goes into the renderer's properties for this slot; the shared material is only
    // asked which name it has.
    MaterialProperties properties = part.Renderer->Properties(slot);
    properties.SetFloat(materials[slot]->Has("_Cutoff") ? "_Cutoff" : "_PieceMask", PieceMask());
    part.Renderer->SetProperties(std::move(properties), slot);
  }
}

}  // namespace game
