/*
 * Moves and removes the remains of units. A contact with terrain looks up the tile at the body's
 * centre: water makes a splash and ends the body, sky starts a fall that OnFrame carries on until
 * its time is up. Both ways end in Vanish, which destroys a whole body but resets a pooled piece
 * and hands it back.
 */
#include "enemies/corpses/CorpsePiece.h"

#include "core/Walls.h"
#include "enemies/UnitEffects.h"
#include "enemies/corpses/Corpse.h"
#include "enemies/corpses/CorpsePieceLoader.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/TerrainManager.h"

namespace game {

REGISTER_CLASS(CorpseDrown)
REGISTER_CLASS(CorpsePiece)
REGISTER_CLASS(CorpseDamageable)

void CorpseDrown::OnCreate() { m_collider = GetComponent<Collider>(); }

void CorpseDrown::OnContactStay(Collider& own, Collider& other) {
  static const int terrain = Layers::Find("Terrain");
  if (!m_isEnable || other.Owner().Layer() != terrain) return;
  const Vec3 center = own.Bounds().center;
  const Tile* tile = TerrainManager::Instance().GetTileAt(center);
  if (tile && tile->IsSky()) StartFall();
  if (!tile || !tile->IsWater()) return;
  UnitEffects::Splash(center, 0.6f);
  Vanish();
}

void CorpseDrown::StartFall() {
  m_effect = EffectManager::Instance().Play(SharedEffect::kFallingDust,
                                            {.pos = GetTransform().Position(), .parent = &GetTransform()});
  // As a trigger the collider no longer rests on the terrain, so the body can sink through it.
  if (m_collider) m_collider->SetTrigger(true);
  m_isEnable = false;
  m_isFall = true;
}

void CorpseDrown::OnFrame() {
  if (!m_isFall) return;
  const float step = Time::Delta();
  m_timer += step;
  m_velocity += step * FallSpeed;
  // With a step of 0.1 and FallSpeed 3 the velocity becomes 0.3, and the first move is 0.03 + 0.03
  // = 0.06 down.
  GetTransform().Translate(Vec3::Up() * -(step * step * FallSpeed + m_velocity * step), false);
  if (m_timer > FallDuration) Vanish();
}

void CorpseDrown::EndFall() {
  m_effect.Stop();
  if (std::exchange(m_isFall, false) && m_collider) m_collider->SetTrigger(false);
  m_velocity = m_timer = 0;
}

void CorpseDrown::Vanish() {
  m_isEnable = false;
  EndFall();
  Destroy(&Owner());
}

void CorpsePiece::OnCreate() {
  CorpseDrown::OnCreate();
  m_isEnable = false;
  m_rigidbody = GetComponent<RigidBody>();
  m_originScale = GetTransform().LocalScale();
  m_originRotation = GetTransform().LocalRotation();
}

void CorpsePiece::SetScaleFade(float duration) {
  if (std::exchange(m_isEnable, true)) return;
  m_scaleTween = DoScale(GetTransform(), {}, duration)
                     .SetCustomCurve("CorpseFade")
                     .OnCompleted({this, &CorpsePiece::clear});
}

void CorpsePiece::AddExplosionForce(float explosionForce, Vec3 explosionPosition, float explosionRadius) {
  m_blast = {explosionForce, explosionPosition, explosionRadius};
}

void CorpsePiece::OnFrame() {
  const unsigned changes = Physics::Changes(MapMask());
  // The ground may have gone from under a resting piece, so a map change wakes it. This comes
  // before the blast, as a kinematic body takes no forces.
  if (std::exchange(m_mapChanges, changes) != changes && m_isEnable && m_rigidbody)
    m_rigidbody->SetKinematic(false);
  if (const auto blast = std::exchange(m_blast, {}); blast && m_rigidbody)
    m_rigidbody->AddExplosion(blast->force, blast->position, blast->radius);
  CorpseDrown::OnFrame();
}

void CorpsePiece::OnContactStay(Collider& own, Collider& other) {
  constexpr float kSlow = 0.3f, kSlowTurn = 90;
  CorpseDrown::OnContactStay(own, other);
  // A blast that is still waiting keeps the piece awake: freshly placed, it may have no speed yet
  // and would be frozen before it flies.
  if (m_isEnable && !m_blast && m_rigidbody && m_rigidbody->Velocity().Length() < kSlow &&
      m_rigidbody->AngularVelocity().Length() < kSlowTurn)
    m_rigidbody->SetKinematic(true);
}

void CorpsePiece::clear() {
  if (m_isEnable) Vanish();
}

void CorpsePiece::Vanish() {
  // Cleared first, so that a later clear() does nothing and the piece is not pushed to its pool
  // twice.
  m_isEnable = false;
  m_blast.reset();
  m_scaleTween.StopImmediately();
  EndFall();
  // The fade has shrunk it; unless this is restored, the pool would hand out a shrunken piece.
  GetTransform().SetLocalScale(m_originScale);
  GetTransform().SetLocalRotation(m_originRotation);
  if (m_rigidbody) {
    m_rigidbody->SetKinematic(false);
    m_rigidbody->SetVelocity({});
    m_rigidbody->SetAngularVelocity({});
  }
  Corpse::CorpseLoader().RecyclePiece(this);
}

}  // namespace game
