// Effects made of particles.
#pragma once

#include "fx/effects/EffectBase.h"

namespace game {

// What the number of particles grows with when the emitter is given another size.
enum class RateOver { None, Volume, Surface };
ENUM_NAMES(RateOver, None, Volume, Surface)

class ParticleEffect : public EffectBase {
 public:
  void Play() override;
  bool FadeOut() override;
  // The emitter's size, also of the particle effects below it. Only where the template allows it, and only
  // for this play.
  void ChangeShapeScale(Vec3 scale);

  bool IsShapeVariable = false;
  RateOver rateOver = RateOver::None;
  FIELDS_EXTENDING(ParticleEffect, EffectBase, IsShapeVariable, rateOver)

  void OnCreate() override;

 protected:
  void OnUpdate() override;
  void OnClear() override;

 private:
  void SetShapeScale(Vec3 scale);
  bool HasParticles();

  bool m_isFading = false;
  Ref<ParticleSystem> m_particles;
  Vec3 m_originShapeScale;
  float m_originRate = 0;
};

// Shows how far a trap has cooled down.
class CDTimerEffect : public ParticleEffect {
 public:
  void SetPrograss(float share);
  void OnCreate() override;

 protected:
  void OnClear() override;

 private:
  std::shared_ptr<Material> m_pointer;
};

class SummonEffect : public ParticleEffect {
 public:
  // Summonings tell it; it looks the same all the time.
  void SetProgress(float /*progress*/) {}
};

}  // namespace game
