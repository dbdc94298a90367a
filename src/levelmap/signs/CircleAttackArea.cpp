/*
 * Scales a circle to a trap's radius and colours it by whether the trap could stand there.
 */
#include "levelmap/signs/CircleAttackArea.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(CircleAttackArea)

void CircleAttackArea::OnCreate() {
  m_circle = GetTransform().Find("Plane")->GetComponent<Renderer>();
  m_originScale = m_circle->GetTransform().LocalScale().x;
  SetEnable();
}

void CircleAttackArea::SetRadius(float radius) {
  // The scale from the scene stands for a width of 1: if it is 0.1, radius 3 gives 0.6.
  m_circle->GetTransform().SetLocalScale(Vec3::One() * (m_originScale * radius * 2));
}

void CircleAttackArea::SetColor(bool enable) {
  // Each stop doubles the light, so an intensity of 2 gives 4.
  const float light = std::exp2(enable ? EnableColorHDRIntensity : DisableColorHDRIntensity);
  MaterialProperties look = m_circle->Properties();
  look.SetColor("_Color", enable ? EnableColor : DisableColor);
  look.SetColor("_EmissionColor", ((enable ? EnableColorHDR : DisableColorHDR) * light).WithAlpha(1));
  m_circle->SetProperties(std::move(look));
}

}  // namespace game
