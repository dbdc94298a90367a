/*
 * Plays particle systems and ends them softly: FadeOut stops the emission, and OnUpdate calls Stop
 * once the last particle has gone. The emitter's size and rate are remembered at creation, so a
 * play can change them and OnClear can set them back.
 */
#include "fx/effects/ParticleEffect.h"

#include "engine/picture/ParticleSystem.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(ParticleEffect)
REGISTER_CLASS(CDTimerEffect)
REGISTER_CLASS(SummonEffect)

namespace {

// How much a box of this size counts.
float Extent(Vec3 size, RateOver rateOver) {
  // A box of 2 by 3 by 4 counts 24 by volume, 52 by surface and 1 otherwise.
  if (rateOver == RateOver::Volume) return size.x * size.y * size.z;
  if (rateOver == RateOver::Surface) return 2 * (size.x * size.y + size.x * size.z + size.y * size.z);
  return 1;
}

}  // namespace

void ParticleEffect::OnCreate() {
  EffectBase::OnCreate();
  m_particles = GetComponent<ParticleSystem>();
  if (!m_particles) return;
  m_originShapeScale = m_particles->emitterSize;
  m_originRate = m_particles->rate;
}

void ParticleEffect::Play() {
  // Played again while it runs, the systems start anew, and a fade under way is called off.
  if (IsPlaying()) {
    for (ParticleSystem* particles : Owner().GetAllInChildren<ParticleSystem>(true)) {
      particles->Stop(false);
      particles->Play(false);
    }
  }
  m_isFading = false;
  EffectBase::Play();
}

bool ParticleEffect::FadeOut() {
  if (!IsPlaying()) return false;
  if (m_isFading) return true;  // a timed effect asks again in every frame
  // With no particle left there is nothing to wait for.
  if (!HasParticles()) return Stop();
  m_isFading = true;
  parent = &GetTransform();  // it stays where it is
  SetOffset({});
  for (ParticleSystem* particles : Owner().GetAllInChildren<ParticleSystem>()) particles->Stop(false);
  return true;
}

bool ParticleEffect::HasParticles() {
  return std::ranges::any_of(Owner().GetAllInChildren<ParticleSystem>(),
                             [](const ParticleSystem* system) { return system->ParticleCount() > 0; });
}

void ParticleEffect::OnUpdate() {
  if (m_isFading && !HasParticles()) Stop();
}

void ParticleEffect::ChangeShapeScale(Vec3 scale) {
  if (!IsShapeVariable) return;
  // Each effect below decides by its own IsShapeVariable and reckons from its own original size
  // and rate.
  for (ParticleEffect* effect : Owner().GetAllInChildren<ParticleEffect>(true)) effect->SetShapeScale(scale);
}

void ParticleEffect::SetShapeScale(Vec3 scale) {
  if (!IsShapeVariable || !m_particles) return;
  m_particles->emitterSize = scale;
  // From the original rate, so that repeated changes don't add up. A rate of 10 for a 1 by 1 by 1
  // box becomes 80 by volume and 40 by surface at 2 by 2 by 2, and stays 10 for None.
  m_particles->rate = m_originRate * Extent(scale, rateOver) / Extent(m_originShapeScale, rateOver);
}

void ParticleEffect::OnClear() {
  m_isFading = false;
  // The original size makes the ratio 1, which brings back the original rate as well.
  for (ParticleEffect* effect : Owner().GetAllInChildren<ParticleEffect>(true))
    effect->SetShapeScale(effect->m_originShapeScale);
}

void CDTimerEffect::OnCreate() {
  ParticleEffect::OnCreate();
  if (Transform* pointer = GetTransform().Find("Pointer"))
    if (auto* renderer = pointer->GetComponent<Renderer>()) m_pointer = renderer->OwnMaterial();
}

void CDTimerEffect::SetPrograss(float share) {
  if (m_pointer) m_pointer->SetFloat("_Rotate", share);
}

void CDTimerEffect::OnClear() {
  ParticleEffect::OnClear();
  SetPrograss(0);
}

}  // namespace game
