/*
 * Builds the objects of the chemistry and works out poison blasts. GetElement and GetMaterial turn
 * a type into a bare instance, while the CreateElement overloads also make a scene object with a
 * collider and a container that holds the element. AttachElement goes one step further and ties
 * the new element to a material. An explosion takes its centre and radius from the poison's
 * collider and its damage from the poison's intensity, then hits what overlaps that ball.
 */
#include "traps/chemistry/ChemicalSystem.h"

#include "config/EffectTables.h"
#include "core/MathExt.h"
#include "core/roles/IDamageable.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "fx/effects/EffectManager.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {

// Mirrored objects have negative scales, which would otherwise cancel out edges in the sum or give
// a negative radius.
Vec3 Unsigned(Vec3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }

// The object needs its shape before this call: the container takes the collider it finds and adds
// a plain box only when there is none. Setting the type replaces any element that the container
// made while its Type was still Empty.
ElementContainer& AddContainer(SceneObject& object, ElementType type) {
  auto& container = object.Add<ElementContainer>();
  container.SetElementType(type);
  return container;
}

// Copies the local centre and size, not the scale of the object. Any other kind of collider copies
// nothing, and the container then adds its own box.
void CopyShape(const Collider& from, SceneObject& to) {
  if (const auto* box = dynamic_cast<const BoxCollider*>(&from)) {
    auto& copy = to.Add<BoxCollider>();
    copy.SetCenter(box->Center());
    copy.SetSize(box->Size());
  } else if (const auto* ball = dynamic_cast<const SphereCollider*>(&from)) {
    auto& copy = to.Add<SphereCollider>();
    copy.SetCenter(ball->Center());
    copy.SetRadius(ball->Radius());
  }
}

void Blast(const Poison& poison, Vec3 center, float radius) {
  ExplodeCalculate::Explode(center, ExplodeCalculate::GetExplodeDamage(&poison), radius);
  EffectManager::Instance().Play(ExplodeCalculate::kEffect, {.pos = center, .scale = Vec3::One() * radius});
}

}  // namespace

// Made on first use and kept until the program ends, so its address stays valid for whoever is
// handed it as the attacker.
ElementAttacker& ElementAttacker::Default() {
  static ElementAttacker attacker;
  return attacker;
}

std::shared_ptr<ElementBase> ChemicalSystem::GetElement(ElementType type) {
  switch (type) {
    case ElementType::Fire:
      return std::make_shared<Fire>();
    case ElementType::Water:
      return std::make_shared<Water>();
    case ElementType::Ice:
      return std::make_shared<Ice>();
    case ElementType::Wind:
      return std::make_shared<Wind>();
    case ElementType::Poison:
      return std::make_shared<Poison>();
    case ElementType::Electricity:
      return std::make_shared<Electricity>();
    case ElementType::Empty:
      break;
  }
  // Empty ends up here with a plain element, so the result is never null and a container can use
  // it unchecked.
  return std::make_shared<ElementBase>();
}

std::shared_ptr<MaterialBase> ChemicalSystem::GetMaterial(MaterialType type) {
  switch (type) {
    case MaterialType::Metal:
      return std::make_shared<Metal>();
    case MaterialType::Wood:
      return std::make_shared<Wood>();
    case MaterialType::Biological:
      return std::make_shared<Biological>();
    case MaterialType::IceBlock:
      return std::make_shared<IceBlock>();
    case MaterialType::Empty:
      break;
  }
  // As with elements, Empty gets an object of its own instead of null.
  return std::make_shared<EmptyMaterial>();
}

ElementBase& ChemicalSystem::CreateElement(ElementType elementType, Bounds bounds, Transform* parent) {
  SceneObject& object = SceneObject::Create(ToText(elementType));
  object.GetTransform().SetPosition(bounds.center);
  object.GetTransform().SetParent(parent);
  object.Add<BoxCollider>().SetSize(bounds.Size());
  return AddContainer(object, elementType).Element();
}

ElementContainer& ChemicalSystem::CreateElement(ElementType elementType, const Collider& collider) {
  SceneObject& object = SceneObject::Create("ElementContainer");
  CopyShape(collider, object);
  return AddContainer(object, elementType);
}

ElementBase& ChemicalSystem::CreateElement(const ElementBase& element, Transform* parent) {
  const Transform& place = element.Container->GetTransform();
  SceneObject& object = SceneObject::Create("ElementContainer", parent);
  object.GetTransform().SetPositionAndRotation(place.Position(), place.Rotation());
  CopyShape(*element.collider, object);
  // Only type, shape and place come from the original; the new element starts with its own fresh
  // state, not with the other's remaining life time.
  return AddContainer(object, element.Container->Type).Element();
}

ElementBase& ChemicalSystem::AttachElement(ElementType elementType, MaterialBase& material) {
  Transform& place = material.Container->GetTransform();
  // With its collider switched off, the material only lends its position as the centre.
  const Bounds bounds = material.collider->IsActiveAndEnabled() ? material.collider->Bounds()
                                                                : Bounds{.center = place.Position()};
  // A material that generates no elements still gets one of type Empty, so the caller has a
  // reference to work with either way.
  ElementBase& element =
      CreateElement(material.IsGenerateElement ? elementType : ElementType::Empty, bounds, &place);
  // Otherwise a fire would feed itself for ever.
  element.ReactMask.push_back(&material);
  element.IsCarried = true;
  material.AddAttachElement(element);
  return element;
}

void ChemicalSystem::CreateExplosion(const Poison& poison) {
  if (!poison.collider) return;
  const Transform& place = poison.collider->GetTransform();
  const Vec3 scale = Unsigned(place.WorldScale());
  if (const auto* box = poison.collider->As<BoxCollider>()) {
    // The radius is the mean of the scaled edges: a box of 1 by 2 by 3 at scale 2 has edges of 2,
    // 4 and 6, which gives 4.
    const Vec3 edges = Unsigned(box->Size()) * scale;
    Blast(poison, place.TransformPoint(box->Center()), (edges.x + edges.y + edges.z) / 3);
  } else if (const auto* ball = poison.collider->As<SphereCollider>()) {
    // The table's range factor applies to balls only; the mean edge of a box is used as it is.
    const float factor = ChemicalSystemConfig::Get().PoisonExplodeRangeFactor;
    Blast(poison, place.TransformPoint(ball->Center()),
          factor * ball->Radius() * Vector3Ext::MinVector(scale));
  }
}

void ExplodeCalculate::Explode(Vec3 point, float damage, float radius) {
  // A list of its own: what is hit may explode in turn.
  std::array<Collider*, 100> found;
  // The array bounds one blast to 100 colliders. Each is asked whether it is alive just before its
  // hit, since an earlier hit in the same loop may have destroyed it.
  const size_t count = Physics::Overlaps(Shape::Ball(point, radius), found);
  for (Collider* collider : std::span(found).first(count))
    if (auto* target = collider->IsAlive() ? collider->GetComponent<IDamageable>() : nullptr)
      target->GetDamage(damage, &ElementAttacker::Default());
}

float ExplodeCalculate::GetExplodeDamage(const Poison* poison) {
  // The table's damage is scaled by intensity, so a poison of intensity 2 hits twice as hard as
  // one of 1.
  return poison ? ChemicalSystemConfig::Get().ExplodeDamage * poison->intensity : 0;
}

}  // namespace game
