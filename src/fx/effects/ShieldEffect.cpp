/*
 * Drives the bubble's animator by triggers and its outline through renderer properties. A broken
 * bubble stops only when the animator leaves the state "Disappear", which OnExit hears of.
 */
#include "fx/effects/ShieldEffect.h"

#include "engine/animation/Animator.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/EffectManager.h"

namespace game {

REGISTER_CLASS(ShieldEffect)

namespace {
constexpr int kShieldBreaks = 1050;
}

void ShieldEffect::OnCreate() {
  EffectBase::OnCreate();
  m_animator = GetComponent<Animator>();
  m_renderer = GetComponentInChildren<Renderer>(true);
}

void ShieldEffect::Play() {
  EffectBase::Play();
  m_animator->SetTrigger("Start");
}

void ShieldEffect::SetProgress(float progress) {
  // Read, changed and written back as a whole, so that the renderer's other properties stay.
  MaterialProperties properties = m_renderer->Properties();
  properties.SetColor("_OutlineColor", Lerp(StartColor, EndColor, progress));
  m_renderer->SetProperties(std::move(properties));
}

void ShieldEffect::SetHitState() {
  if (IsPlaying()) m_animator->SetTrigger("Attack");
}

void ShieldEffect::SetBrokenState() {
  if (!IsPlaying()) return;
  m_animator->SetTrigger("Disappear");
  // An effect of its own, which doesn't end with the bubble.
  EffectManager::Instance().Play(kShieldBreaks, {.pos = GetTransform().Position()});
}

void ShieldEffect::OnExit(const std::string& name) {
  if (name == "Disappear") Stop();
}

}  // namespace game
