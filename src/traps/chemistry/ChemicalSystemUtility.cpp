/*
 * Switches the containers below a root, prepares trigger bodies and does the geometry of wind
 * zones. The zone's length, start and centre line are derived from the collider's world bounds and
 * the direction of the velocity; its strength plays no part. WindCalculate builds on these to
 * decide when something flying is sent back or turned onto the centre line.
 */
#include "traps/chemistry/ChemicalSystemUtility.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/SceneObject.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {

template <class Container>
void SwitchAllBelow(const Transform& root, bool active) {
  // The list of children is copied, so switching a container may change the hierarchy during the
  // loop. A container on the root itself isn't touched.
  for (const Transform* child : std::vector(root.Children()))
    for (Container* container : child->Owner().GetAllInChildren<Container>(true))
      container->SetActiveWithFlag(active);
}

}  // namespace

void ChemicalSystemUtility::ActiveAllElementWithFlag(const Transform& root, bool active) {
  SwitchAllBelow<ElementContainer>(root, active);
}

void ChemicalSystemUtility::ActiveAllMaterialWithFlag(const Transform& root, bool active) {
  SwitchAllBelow<MaterialContainer>(root, active);
}

Collider& ChemicalSystemUtility::MakeTriggerBody(SceneObject& object) {
  // A body or collider that is already there is reused, so the object keeps its shape and a second
  // call adds nothing.
  RigidBody* body = object.Get<RigidBody>();
  if (!body) body = &object.Add<RigidBody>();
  body->SetKinematic(true);
  body->SetUseGravity(false);
  Collider* collider = object.Get<Collider>();
  if (!collider) collider = &object.Add<BoxCollider>();
  collider->SetTrigger(true);
  return *collider;
}

float ChemicalSystemUtility::GetWindZoneLength(const Wind& wind) {
  // For a wind along x and extents of 3, 1 and 1 the product picks out the 3, so the length is 6.
  return 2 * std::abs(Dot(wind.collider->Bounds().extents, wind.velocity.Normalized()));
}

Vec3 ChemicalSystemUtility::GetWindZoneStartPosition(const Wind& wind) {
  return wind.collider->Bounds().center - wind.velocity.Normalized() * (GetWindZoneLength(wind) / 2);
}

Vec3 ChemicalSystemUtility::WindCenterAxisDistance(Vec3 Pos, const Wind& wind) {
  // This direction is level and at right angles to the wind, so the projection drops both the way
  // along the wind and the height.
  const Vec3 across = Cross(wind.velocity.Normalized(), Vec3::Up()).Normalized();
  return across * Dot(wind.collider->Bounds().center - Pos, across);
}

void ChemicalSystemUtility::SetWindZoneDistance(Wind& wind, float distance, bool isNotify) {
  auto* box = wind.collider ? wind.collider->As<BoxCollider>() : nullptr;
  if (distance < 0 || !box) return;
  // The box keeps its centre and size in local space, so the wind's direction has to be brought
  // there first.
  const Vec3 along = box->GetTransform().InverseTransformDirection(wind.velocity.Normalized());
  for (float Vec3::*axis : {&Vec3::x, &Vec3::z}) {
    if (std::abs(along.*axis) <= 0.9f) continue;
    Vec3 center = box->Center(), size = box->Size();
    // Half of the growth goes into the centre to keep the start in place: a size of 4 around 0
    // spans -2 to 2, and a distance of 6 moves the centre to 1, which spans -2 to 4.
    center.*axis += (distance - size.*axis) * Sign(along.*axis) / 2;
    size.*axis = distance;
    box->SetCenter(center);
    box->SetSize(size);
  }
  if (isNotify) wind.OnWindZoneChanged();
}

void WindCalculate::Calculate(const Wind& wind, TriggerState triggerState, Vec3 direction, Vec3 pivot,
                              const std::function<void()>& OnReverseDirection,
                              const std::function<void(Vec3, Vec3)>& OnTurnDirection) {
  if (triggerState == TriggerState::Exit) return;
  const Vec3 blowing = wind.velocity.Normalized(), flying = direction.Normalized();
  if (blowing == -flying) {
    if (OnReverseDirection) OnReverseDirection();
    return;
  }
  if (triggerState == TriggerState::Enter || blowing == flying || !OnTurnDirection) return;
  const Vec3 start = ChemicalSystemUtility::GetWindZoneStartPosition(wind);
  // The start still lies ahead, so the centre line isn't reached yet. Flying along z at 1 towards
  // a start at 3 gives 2 and waits; from 3 on it turns.
  if (Dot(start - pivot, direction) > 0) return;
  // Progress along the wind is kept: with the start at (0, 0, 3) and a wind along x, a pivot at
  // (2, 0, 3.1) goes to (2, 0, 3).
  OnTurnDirection(blowing, start + blowing * std::abs(Dot(blowing, start - pivot)));
}

}  // namespace game
