// Makes elements and materials, and lets poison explode. Its values are in the table ChemicalSystemConfig.
#pragma once

#include <memory>

#include "core/ChemistryTypes.h"
#include "core/roles/IAttacker.h"
#include "engine/base/Math.h"

namespace game {

class ElementBase;
class ElementContainer;
class MaterialBase;
class Poison;

// Who deals the damage that no trap answers for.
class ElementAttacker : public IAttacker {
 public:
  static ElementAttacker& Default();
  AttackObjectType attackObject() const override { return AttackObjectType::Element; }
};

namespace ChemicalSystem {

std::shared_ptr<ElementBase> GetElement(ElementType type);
std::shared_ptr<MaterialBase> GetMaterial(MaterialType type);

// On a new object that fills the bounds.
ElementBase& CreateElement(ElementType elementType, Bounds bounds, Transform* parent);
// On a new object with the collider's shape, which the caller puts in place.
ElementContainer& CreateElement(ElementType elementType, const Collider& collider);
// Another of the same kind and shape, at the same place.
ElementBase& CreateElement(const ElementBase& element, Transform* parent);
// Around the material, which carries it from now on.
ElementBase& AttachElement(ElementType elementType, MaterialBase& material);

void CreateExplosion(const Poison& poison);

}  // namespace ChemicalSystem

namespace ExplodeCalculate {

constexpr int kEffect = 1055;

// Hurts whatever can be hurt, once for each of its colliders within the radius.
void Explode(Vec3 point, float damage, float radius);
// 0 without a poison.
float GetExplodeDamage(const Poison* poison);

}  // namespace ExplodeCalculate

}  // namespace game
