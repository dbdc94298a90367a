/*
 * Play lays the effect's own copy of its material on the renderers given to SetRenderers, and
 * OnClear takes it off. Meanwhile named states change properties of that copy, directly or by a
 * tween that ends the effect.
 */
#include "fx/effects/MaterialEffect.h"

#include "engine/picture/ParticleSystem.h"
#include "fx/effects/Coats.h"
#include "fx/tweens/ValueTween.h"

namespace game {

REGISTER_CLASS(MaterialEffect)

template <class Call>
void MaterialEffect::ForEachState(Call&& call) {
  for (auto& state : colorState) call(state);
  for (auto& state : floatState) call(state);
  for (auto& state : vector4State) call(state);
}

void MaterialEffect::OnCreate() {
  EffectBase::OnCreate();
  auto* renderer = GetComponent<Renderer>();
  // A copy, so that progress written here doesn't show on others that share the template's
  // material.
  m_material = renderer->SharedMaterial()->Copy();
  renderer->SetEnabled(false);
  ForEachState([this](auto& state) { state.KeepOrigin(*m_material); });
}

void MaterialEffect::SetRenderers(std::vector<Ref<Renderer>> renderers) {
  // The old renderers must lose the coat before the list is replaced; afterwards nobody knows them
  // any more.
  if (IsPlaying()) Undress();
  m_renderers = std::move(renderers);
  if (IsPlaying()) Dress();
}

void MaterialEffect::Play() {
  // A second Play does nothing, so the coat isn't put on twice.
  if (IsPlaying() || m_renderers.empty()) return;
  Dress();
  EffectBase::Play();
}

void MaterialEffect::Dress() {
  for (const auto& renderer : m_renderers) {
    if (!renderer || (renderer->As<ParticleSystem>() && !IsUseToParticleRenderer)) continue;
    PutOnCoat(*renderer, m_material);
  }
}

void MaterialEffect::Undress() {
  for (const auto& renderer : m_renderers)
    if (renderer) TakeOffCoat(*renderer, m_material);
}

void MaterialEffect::SetStateProgress(std::string_view name, float progress) {
  if (!IsPlaying()) return;
  ForEachState([&](const auto& state) {
    if (state.Name == name) state.SetProgress(*m_material, progress);
  });
}

void MaterialEffect::SetAutoStateProgress(std::string name, float duration, TweenMode mode,
                                          std::string_view customCurveName) {
  StopAutoState();
  // Asked only after StopAutoState: a tween brought to its end calls Stop, so the effect may have
  // ended just now.
  if (!IsPlaying()) return;
  SetStateProgress(name, 0);
  const auto set = [this, name = std::move(name)](float progress) { SetStateProgress(name, progress); };
  m_autoStateTween = ValueTween::To(
                         this, [] { return 0.0f; }, set, 1, duration, mode)
                         .OnCompleted([this] { Stop(); });
  if (!customCurveName.empty()) m_autoStateTween.SetCustomCurve(customCurveName);
}

void MaterialEffect::OnUpdate() {
  const auto exists = [](const Ref<Renderer>& renderer) { return static_cast<bool>(renderer); };
  // Also true for an empty list, so SetRenderers with no renderers ends a playing effect here.
  if (std::none_of(m_renderers.begin(), m_renderers.end(), exists)) Stop();
}

void MaterialEffect::OnClear() {
  // Before the states are restored, or a later step of the tween could write over the original
  // values.
  m_autoStateTween.StopImmediately();
  ForEachState([this](const auto& state) { state.Restore(*m_material); });
  Undress();
  m_renderers.clear();
}

}  // namespace game
