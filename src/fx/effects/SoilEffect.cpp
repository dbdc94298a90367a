/*
 * Play scales the child "Model" from its template's scale to 1; OnClear undoes it.
 */
#include "fx/effects/SoilEffect.h"

#include "engine/scene/Transform.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(SoilEffect)

void SoilEffect::OnCreate() {
  EffectBase::OnCreate();
  m_model = GetTransform().Find("Model");
  m_originScale = m_model->LocalScale();
}

void SoilEffect::Play() {
  EffectBase::Play();
  DoScale(*m_model, {1, 1, 1}, AnimationDuration, TweenMode::Smooth);
}

void SoilEffect::OnClear() {
  // First, or the tween could change the scale again after it has been set back.
  StopAllTweenImmediately(*m_model);
  m_model->SetLocalScale(m_originScale);
}

}  // namespace game
