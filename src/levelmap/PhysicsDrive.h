// Moves a small loose body by rules of its own: it falls, bounces, slides to a stop, is pushed by others, and
// is lost in water or beside the map.
#pragma once

#include <string>
#include <vector>

#include "core/FrameMovement.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "fx/tweens/Tween.h"

namespace game {

class PhysicsDrive : public Component {
 public:
  Vec3 Velocity() const { return m_curVelocity; }
  void SetVelocity(Vec3 velocity) { m_curVelocity = velocity; }
  // As new, for pools: at rest, and a fall no longer destroys the object.
  void ResetDrive();

  // The last step ended on the ground.
  bool IsTriggerGround() const { return m_isTriggerGround; }
  bool IsDestory = true;  // a fall destroys the object
  Event<> OnFallDown, OnGroundRebound, OnWallRebound;

  float BounceFactor = 0.5f;
  float FrictionFactor = 10;            // along the ground
  std::vector<std::string> CollideTag;  // of the capsules that push it
  bool IsTriggerWall = true;            // walls push it
  bool IsTriggerWater = true;           // it falls into water
  FIELDS(PhysicsDrive, BounceFactor, FrictionFactor, CollideTag, IsTriggerWall, IsTriggerWater)

  void OnCreate() override;
  void OnFixedStep() override;
  void OnContactStay(Collider& own, Collider& other) override;
  void OnDisable() override { StopFalling(); }

 protected:
  Vec3 m_curVelocity;
  FrameMovement m_movement{false, false};

 private:
  void TouchGround();
  void Move();
  void MeetTile(float groundY);
  void FallInWater(Vec3 point);
  void FallInSky();
  void EndFall();
  void StopFalling();

  Ref<CapsuleCollider> m_collider;
  bool m_isTriggerGround = false;
  Tween m_fallTween;
};

// Only flies, under half the gravity.
class FakePhysicsDrive : public PhysicsDrive {
 public:
  void OnFixedStep() override;
};

}  // namespace game
