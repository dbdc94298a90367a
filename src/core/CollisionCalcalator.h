// How far a contact pushes a body out of a wall or away from another body, for bodies that move by their own
// rules.
#pragma once

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::CollisionCalcalator {

// Speed of the gradual pushes, as a share of the overlap.
constexpr float CollisionFactor = 3;

// Out of a box at once, out of other shapes by and by. Zero without a collider.
Vec3 CollideWithWall(const Collider* bodyCollider, const Collider* collider, bool isBodySquare);
// Weaker the more their heights differ, zero from the threshold on.
Vec3 CollideWithCapsule(const CapsuleCollider* bodyCollider, const CapsuleCollider* other,
                        float collisionHeightThreshold);

}  // namespace game::CollisionCalcalator
