/*
 * Approximates a round area with boxes that cross at center, each spanning two opposite sides of a
 * regular polygon. Build works out the size they share, and AddBox makes each one a child trigger
 * and hands its collider to the trap. m_boxes keeps them so that ReInit can replace them for a new
 * radius.
 */
#include "traps/triggers/CylinderTriggerCreator.h"

#include "engine/physics/BoxCollider.h"
#include "traps/TrapBase.h"
#include "traps/triggers/TriggerBase.h"

namespace game {

REGISTER_CLASS(CylinderTriggerCreator)

void CylinderTriggerCreator::ReInit(float newRadius) {
  for (const auto& box : std::exchange(m_boxes, {})) Destroy(box);
  radius = newRadius;
  Build();
}

void CylinderTriggerCreator::Build() {
  // Four boxes stand 45 degrees apart and form an octagon. At radius 0.5 each is about 0.38 wide
  // and 0.92 long, so its corners lie on the circle. max() prevents a division by zero; with a
  // count of 0 the loop adds nothing.
  const float theta = 180 / static_cast<float>(std::max(boxCount, 1));
  // A side of the polygon, and the way to the opposite one.
  const float side = 2 * radius * std::sin(theta / 2 * kDegreesToRadians);
  const float across = 2 * radius * std::cos(theta / 2 * kDegreesToRadians);
  const auto [axis, size] =
      direction == CylinderAxis::Z   ? std::pair(Vec3::Forward(), Vec3(across, side, height))
      : direction == CylinderAxis::X ? std::pair(Vec3::Right(), Vec3(height, side, across))
                                     : std::pair(Vec3::Up(), Vec3(side, height, across));
  for (int i = 1; i <= boxCount; ++i) AddBox(Quat::AngleAxis(theta * static_cast<float>(i), axis), size);
}

void CylinderTriggerCreator::AddBox(Quat rotation, Vec3 size) {
  SceneObject& object = SceneObject::Create("CylinderCollider", &GetTransform());
  object.GetTransform().SetLocalPosition(center);
  object.GetTransform().SetLocalRotation(rotation);
  auto& box = object.Add<BoxCollider>();
  box.SetSize(TriggerBase::LocalSize(object.GetTransform(), size));
  // The box has to be there first, since the trigger's OnCreate turns the colliders of its object
  // into triggers.
  object.Add<StaticColliderTrigger>().isDamageTrigger = isDamageTrigger;
  if (auto* trap = GetComponentInParents<TrapBase>()) trap->AddCollider(box);
  m_boxes.emplace_back(&object);
}

}  // namespace game
