/*
 * Draws one power, radius and centre at random per call, then frees the given pieces and pushes
 * them all away from that centre.
 */
#include "fx/effects/Explosion.h"

#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(Explosion)

void Explosion::Explore(const std::vector<SceneObject*>& pieces) {
  const float power = Random::Range(ExplorePowerMin, ExplorePowerMax);
  const float radius = Random::Range(ExploreRadiusMin, ExploreRadiusMax);
  const float distance = Random::Range(0.0f, ExplorePositionRadius);
  const float angle = Random::Range(0.0f, kPi);
  const Vec3 center = GetTransform().Position() + Vec3(std::sin(angle), 0, std::cos(angle)) * distance;
  for (SceneObject* piece : pieces) {
    auto* body = piece->Get<RigidBody>();
    // A piece without a body is left as it is, its collider too.
    if (!body) continue;
    // Freed before the push, since forces don't move a kinematic body.
    body->SetKinematic(false);
    body->AddExplosion(power, center, radius);
    if (auto* collider = piece->Get<Collider>()) collider->SetEnabled(true);
  }
}

}  // namespace game
