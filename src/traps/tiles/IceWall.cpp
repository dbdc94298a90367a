/*
 * Heat reaches the wall through the material of its child "MaterialContainer"; without that child
 * or its component the wall doesn't melt, but can still be broken.
 */
#include "traps/tiles/IceWall.h"

#include "traps/chemistry/MaterialContainer.h"

namespace game {

REGISTER_CLASS(IceWall)

void IceWall::OnStart() {
  BreakableBlock::OnStart();
  Transform* child = GetTransform().Find("MaterialContainer");
  if (auto* container = child ? child->GetComponent<MaterialContainer>() : nullptr)
    container->Material().OnTemperature.Add({this, &IceWall::OnTemperature});
}

void IceWall::OnTemperature(float temperature) {
  // A temperature of 0.5 deals 5 damage, without an attacker; 0 and below do nothing.
  if (temperature > 0) GetDamage(temperature * MeltFactor, nullptr);
}

}  // namespace game
