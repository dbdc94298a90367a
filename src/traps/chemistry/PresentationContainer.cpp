/*
 * Turns the events of a material into particle effects. Init subscribes to the beginning and end
 * of burning, conducting and poisoning; a beginning fills the slot of that state through Show, and
 * an end empties it through Hide. The beginnings are also raised while a state lasts, so a filled
 * slot is left alone. The listeners are bound to this object, so Clear has to run before it goes.
 */
#include "traps/chemistry/PresentationContainer.h"

#include "core/MathExt.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/ParticleEffect.h"
#include "fx/effects/SharedEffects.h"
#include "traps/chemistry/Materials.h"

namespace game {

namespace {

constexpr int kBurningEffect = 1048, kConductingEffect = 1040;

// Of the shape that the particles come from.
Vec3 EmitterSize(Collider& collider) {
  // A mirrored object has a negative scale, which would give a negative size.
  const Vec3 signedScale = collider.GetTransform().WorldScale();
  const Vec3 scale(std::abs(signedScale.x), std::abs(signedScale.y), std::abs(signedScale.z));
  if (const auto* box = collider.As<BoxCollider>()) return box->Size() * scale;
  // A ball gets the same size on each axis: with a radius of 0.5 and 2 from MaxVector, that is 2
  // each way.
  if (const auto* ball = collider.As<SphereCollider>())
    return Vec3::One() * (2 * ball->Radius() * Vector3Ext::MaxVector(scale));
  const auto* capsule = collider.As<CapsuleCollider>();
  // Other shapes use their bounds, to which the scale isn't applied again.
  if (!capsule) return collider.Bounds().Size();
  const float diameter = 2 * capsule->Radius();
  const float width = diameter * std::max(scale.x, scale.z);
  // The length along z is never more than the width. With a radius of 0.5, a height of 1 and a
  // scale of (3, 1, 1), the width is 3 and the length min(3, 2) = 2.
  return {width, width, std::min(width, scale.z * (capsule->Height() + diameter))};
}

}  // namespace

void PresentationContainer::Init(MaterialBase& material, Transform& obj, OverrideSetting setting) {
  // A set m_material also tells Clear that there are listeners to remove.
  m_material = &material;
  m_containObject = &obj;
  m_overrideSetting = std::move(setting);
  material.OnBurn.Add({this, &PresentationContainer::OnBurn});
  material.OnExtinguish.Add({this, &PresentationContainer::OnExtinguish});
  material.OnConductElectricity.Add({this, &PresentationContainer::OnElectricity});
  material.OnElectricityStop.Add({this, &PresentationContainer::OnElectricityStop});
  material.OnPoison.Add({this, &PresentationContainer::OnPoison});
  material.OnEndPoison.Add({this, &PresentationContainer::OnEndPoison});
}

void PresentationContainer::Clear() {
  if (!m_material) return;
  for (Shown* shown : {&m_fireEffect, &m_electricityEffect, &m_poisonEffect}) Hide(*shown);
  // Emptying the pointer makes a second Clear return at once. Each Add in Init needs its Remove
  // here, or the material would go on calling this object.
  MaterialBase& material = *std::exchange(m_material, nullptr);
  material.OnBurn.Remove({this, &PresentationContainer::OnBurn});
  material.OnExtinguish.Remove({this, &PresentationContainer::OnExtinguish});
  material.OnConductElectricity.Remove({this, &PresentationContainer::OnElectricity});
  material.OnElectricityStop.Remove({this, &PresentationContainer::OnElectricityStop});
  material.OnPoison.Remove({this, &PresentationContainer::OnPoison});
  material.OnEndPoison.Remove({this, &PresentationContainer::OnEndPoison});
}

void PresentationContainer::OnBurn(Fire*) {
  const int id = m_overrideSetting.OverrideBurnEffectID;
  Show(m_fireEffect, id ? id : kBurningEffect, m_overrideSetting.OverrideBurnEffectRoot);
}

void PresentationContainer::OnElectricity(Electricity&) {
  const int id = m_overrideSetting.OverrideElectricEffectID;
  Show(m_electricityEffect, id ? id : kConductingEffect, m_overrideSetting.OverrideElectricEffectRoot);
}

void PresentationContainer::OnPoison(Poison&) {
  const int id = m_overrideSetting.OverridePoisonEffectID;
  // Poison has no root setting, so its effect plays on the container.
  Show(m_poisonEffect, id ? id : SharedEffect::kPoisoned, nullptr);
}

void PresentationContainer::Show(Shown& shown, int effectID, Transform* root) {
  // Without this, each repeated event would start another effect and lose the handle of the one
  // before.
  if (shown) return;
  if (!root) root = m_containObject;
  const EffectPlace place{.pos = root->Position(), .rotation = root->Rotation(), .parent = root};
  // The shape can be set only once there is an effect, hence the callback. It holds its own
  // reference to the collider, and does nothing if either is missing. Effects that aren't
  // particles keep their shape.
  shown =
      EffectManager::Instance().Play(effectID, place, [collider = m_material->collider](EffectBase* effect) {
        if (!effect || !collider) return;
        effect->isFollowRotation = true;
        if (auto* particles = effect->As<ParticleEffect>())
          particles->ChangeShapeScale(EmitterSize(*collider));
      });
}

void PresentationContainer::Hide(Shown& shown) {
  // An empty slot is fine here, as Clear hides all three. Resetting it lets the next beginning
  // play again.
  if (shown) shown->Stop();
  shown.reset();
}

}  // namespace game
