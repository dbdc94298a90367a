// Makes the colliders on its object and below it one body. Of two colliders that have contacts, one has a
// body.
//
// A kinematic body goes where its transform is put. Any other one falls, bounces and rolls by itself, and
// moves its transform; colliders without a body stand still for it.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class RigidBody : public Component {
 public:
  void SetKinematic(bool kinematic);
  bool UsesGravity() const { return useGravity; }
  void SetUseGravity(bool use) { useGravity = use; }
  float Mass() const { return mass; }
  void SetMass(float value);
  // Seen between its last two places when frames and steps don't coincide.
  bool IsSmooth() const { return isSmooth; }
  void SetSmooth(bool smooth) { isSmooth = smooth; }

  // Moved by the physics: neither kinematic nor switched off.
  bool IsFalling() const { return m_isFalling; }
  // In the world, in units and in degrees per second. A kinematic body has none.
  Vec3 Velocity() const { return m_velocity; }
  void SetVelocity(Vec3 velocity);
  Vec3 AngularVelocity() const { return m_angularVelocity; }
  void SetAngularVelocity(Vec3 velocity);
  void AddImpulse(Vec3 impulse) { SetVelocity(m_velocity + impulse / mass); }
  // An impulse away from the centre, less with the distance and nothing from the radius on. Radius 0:
  // undiminished.
  void AddExplosion(float impulse, Vec3 center, float radius);

  FIELDS(RigidBody, isKinematic, useGravity, mass, isSmooth)

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  friend class Collider;
  // The body that carries an object's colliders.
  static RigidBody* Of(const SceneObject& object);
  void MarkColliders();
  void UpdateFalling();

  bool isKinematic = false;
  bool useGravity = true;
  bool isSmooth = false;
  float mass = 1;
  bool m_isOn = false;
  bool m_isFalling = false;
  bool m_isGone = false;
  Vec3 m_velocity, m_angularVelocity;
};

}  // namespace engine
