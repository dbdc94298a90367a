// Makes the colliders on its object and below one body. Only bodies report contacts among themselves and with
// colliders that have none.
//
// A kinematic body goes where its transform is put. Any other one falls, bounces and rolls by itself, and
// moves its transform; what has no body stands still for it.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class RigidBody : public Component {
 public:
  bool IsKinematic() const { return isKinematic; }
  void SetKinematic(bool kinematic);
  bool UsesGravity() const { return useGravity; }
  void SetUseGravity(bool use) { useGravity = use; }
  float Mass() const { return mass; }
  void SetMass(float value) { mass = value; }

  // In units and in degrees per second.
  Vec3 Velocity() const { return m_velocity; }
  void SetVelocity(Vec3 velocity) { m_velocity = velocity; }
  Vec3 AngularVelocity() const { return m_angularVelocity; }
  void SetAngularVelocity(Vec3 velocity) { m_angularVelocity = velocity; }

  FIELDS(RigidBody, isKinematic, useGravity, mass)

  void OnCreate() override;
  void OnDestroy() override;

 private:
  friend class Collider;
  // The body that carries an object's colliders.
  static RigidBody* Of(const SceneObject& object);

  bool isKinematic = false;
  bool useGravity = true;
  bool m_gone = false;
  float mass = 1;
  Vec3 m_velocity, m_angularVelocity;
};

}  // namespace engine
