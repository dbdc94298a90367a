/*
 * Moves the body once per fixed step by a velocity kept here, without the engine's own dynamics. A
 * step compares the collider's bottom with the ground of the tile below, bounces or brakes it,
 * moves it, and then either adds gravity or lifts it onto the ground. OnContactStay leaves pushes
 * in m_movement, which Move reads. Reaching water or sky switches the collider off and leads to
 * EndFall.
 */
#include "levelmap/PhysicsDrive.h"

#include <limits>

#include "config/AudioType.h"
#include "core/CollisionCalcalator.h"
#include "core/EventManager_.h"
#include "core/GameFunction.h"
#include "core/Walls.h"
#include "core/assets/AssetsManager.h"
#include "core/events/TerrainEvent.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/Tile.h"

namespace game {

REGISTER_CLASS(PhysicsDrive)
REGISTER_CLASS(FakePhysicsDrive)

namespace {

constexpr float kGravity = 10;  // units per second squared
constexpr float kSlowest = 0.1f;

// Beside the map the nearest one; none without a map.
const Tile* TileAt(Vec3 place) {
  const auto* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  if (!tiles) return nullptr;
  // The true asks for the nearest cell when the place is off the map, so a body that rolls over
  // the edge still has a ground.
  const auto found =
      EventManager_::Instance().DispatchUniqueEvent(TerrainEvent::Position2GridIndex{place, true});
  return found ? (*tiles)[found->index] : nullptr;
}

Vec3 Down(float speed) { return {0, -speed, 0}; }

}  // namespace

void PhysicsDrive::OnCreate() { m_collider = GetComponent<CapsuleCollider>(); }

void PhysicsDrive::ResetDrive() {
  m_isTriggerGround = false;
  IsDestory = false;
  m_curVelocity = {};
  m_collider->SetEnabled(true);
  StopFalling();
}

void PhysicsDrive::OnFixedStep() {
  const float dt = Time::FixedDelta();
  m_isTriggerGround = false;
  const Tile* tile = TileAt(m_collider->Bounds().center);
  // Without a tile the ground is infinitely deep: depth is then negative and the body just falls.
  const float groundY = tile ? tile->CraftPos().y : -std::numeric_limits<float>::infinity();
  const float depth = groundY - m_collider->Bounds().Min().y;
  if (depth >= 0) TouchGround();
  // Below 0.1 units per second it counts as at rest; friction alone only shrinks the speed by a
  // factor.
  if (m_curVelocity.LengthSquared() < kSlowest * kSlowest) m_curVelocity = {};
  Move();
  if (depth < 0) {
    m_curVelocity += Down(kGravity * dt);
    return;
  }
  // Lifts the body by what it had sunk in before the move: with the ground at 0 and the bottom at
  // -0.03, by 0.03.
  GetTransform().Translate({0, depth, 0}, false);
  m_isTriggerGround = true;
  MeetTile(groundY);
}

void PhysicsDrive::TouchGround() {
  // What falls by a few centimetres lands without a bounce. It would tremble for ever.
  const float slowestBounce = 6 * kGravity * Time::FixedDelta();
  // With a step of 0.02 s the limit is 1.2: a fall at 4 goes up again at 2 with the default
  // factor, one at 1 just stops.
  if (m_curVelocity.y < -slowestBounce) {
    m_curVelocity.y *= -BounceFactor;
    OnGroundRebound();
  } else if (m_curVelocity.y < 0) {
    m_curVelocity.y = 0;
  }
  // With friction 10 and a step of 0.02 s, 0.8 of the speed is left after each step. The product
  // must stay below 1, or the slide would turn round.
  const float rest = 1 - FrictionFactor * Time::FixedDelta();
  m_curVelocity.x *= rest;
  m_curVelocity.z *= rest;
}

void PhysicsDrive::Move() {
  const Vec3 wall = m_movement.GetMovement(MovementType::Wall);
  Vec3 step = m_curVelocity * Time::FixedDelta() + m_movement.GetMovement(MovementType::Player);
  // The push points out of the wall, so a negative product means that the body is still heading
  // into it. One that already leaves is not bounced again.
  if (Dot(wall, m_curVelocity) < 0) {
    const Vec3 along = Cross(wall, Vec3::Up());
    step -= GameFunction::DecomposeVector3(step, along, Vec3::Up());
    // Taking the part off once would stop it; the added BounceFactor turns it round. At 0.5, a
    // speed of 2 becomes 1 the other way.
    m_curVelocity -= GameFunction::DecomposeVector3(m_curVelocity, along, Vec3::Up()) * (1 + BounceFactor);
    OnWallRebound();
  }
  GetTransform().Translate(wall + step, false);
}

// It stands on water and on the sky too until it falls.
void PhysicsDrive::MeetTile(float groundY) {
  // The tile is looked up again, since Move may have carried the body into another cell.
  const Vec3 center = m_collider->Bounds().center;
  const Tile* tile = TileAt(center);
  if (!tile) return;
  if (IsTriggerWater && tile->IsWater())
    FallInWater({center.x, groundY - 0.1f, center.z});
  else if (tile->IsSky())
    FallInSky();
}

void PhysicsDrive::FallInWater(Vec3 point) {
  m_collider->SetEnabled(false);
  EndFall();
  EffectManager::Instance().Play(SharedEffect::kWaterSplash, {.pos = point});
  AudioManager::Instance().PlayAudio(AudioType::KidWater);
}

void PhysicsDrive::FallInSky() {
  m_collider->SetEnabled(false);
  // This comes before the tween starts, because OnDisable stops m_fallTween and would end the new
  // fall.
  SetEnabled(false);
  m_fallTween = DoTranslateY(GetTransform(), -10, 1, TweenMode::Accelerated)
                    .SetIsFixedUpdate(true)
                    .OnCompleted({this, &PhysicsDrive::EndFall});
}

void PhysicsDrive::EndFall() {
  if (IsDestory) AssetsManager::Instance().DestroyGameobject(&Owner());
  OnFallDown();
}

void PhysicsDrive::StopFalling() { m_fallTween.Stop(true); }

void PhysicsDrive::OnContactStay(Collider& /*own*/, Collider& other) {
  // The two checks are independent: a wall whose tag is listed pushes the body in both ways.
  if (IsTriggerWall && IsWall(other))
    m_movement.SetMovement(CollisionCalcalator::CollideWithWall(m_collider, &other, true),
                           MovementType::Wall);
  if (std::find(CollideTag.begin(), CollideTag.end(), other.Owner().Tag()) == CollideTag.end()) return;
  m_movement.SetMovement(CollisionCalcalator::CollideWithCapsule(m_collider, other.As<CapsuleCollider>(),
                                                                 std::numeric_limits<float>::infinity()),
                         MovementType::Player);
}

// Neither ground nor walls are looked at, so this flight has no end of its own.
void FakePhysicsDrive::OnFixedStep() {
  const float dt = Time::FixedDelta();
  GetTransform().Translate(m_curVelocity * dt + m_movement.GetMovement(MovementType::Player), false);
  m_curVelocity += Down(kGravity * dt / 2);
}

}  // namespace game
