// A fountain, puff or glitter of small things. It runs on the clock, whether anyone looks or not.
#pragma once

#include "engine/picture/Renderer.h"

namespace engine {

// Point, Cone and Box send particles along the object's up direction, Ball and Ring outwards.
enum class EmitterShape { Point, Ball, Cone, Box, Ring };
ENUM_NAMES(EmitterShape, Point, Ball, Cone, Box, Ring)
// Balls and boxes are solid and lit, the others are flat pictures turned towards the camera.
enum class ParticleLook { Ball, Box, Soft, Spark, Ring };
ENUM_NAMES(ParticleLook, Ball, Box, Soft, Spark, Ring)

struct ParticleBurst {
  float time = 0;
  int count = 10;
  FIELDS(ParticleBurst, time, count)
};

class ParticleSystem : public Renderer {
 public:
  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override;

  // The systems on the object's children follow, unless told otherwise.
  void Play(bool childrenToo = true);
  // Makes no more particles; those that live go on.
  void Stop(bool childrenToo = true);
  void Clear(bool childrenToo = true);

  // From Play until it is stopped, or has run its time and the last particle is gone.
  bool IsPlaying() const { return m_playing; }
  // Still playing, or some particles live on.
  bool IsRunning(bool childrenToo = true) const;
  int ParticleCount() const;

  float duration = 5;
  bool loop = true;
  bool playOnEnable = true;
  bool unscaled = false;  // runs on the unscaled clock
  float delay = 0;

  float rate = 10;  // particles a second
  std::vector<ParticleBurst> bursts;
  EmitterShape emitter = EmitterShape::Cone;
  Vec3 emitterSize{0.2f, 0.2f, 0.2f};  // Cone and Ring: the width of the mouth
  float angle = 20;                    // how wide a cone opens

  float life = 1, speed = 2, size = 0.15f;
  float variation = 0.25f;  // how much life, speed and size differ among particles, 0..1
  float endSize = 0;        // as a share of the size
  float gravity = 0;        // as a share of the earth's
  float drag = 0;           // how quickly they lose their speed
  float spin = 0;           // degrees a second
  float stretch = 0;        // lengthens particles along their way, in seconds of it
  Color startColor, endColor{1, 1, 1, 0};
  std::vector<Color> colors;  // each particle takes one of them, on top of the others
  bool inWorld = true;        // particles stay behind when the object moves
  ParticleLook look = ParticleLook::Soft;
  bool lying = false;  // flat pictures lie on the ground instead of facing the camera
  FIELDS_EXTENDING(ParticleSystem, Renderer, duration, loop, playOnEnable, unscaled, delay, rate, bursts,
                   emitter, emitterSize, angle, life, speed, size, variation, endSize, gravity, drag, spin,
                   stretch, startColor, endColor, colors, inWorld, look, lying)

  Bounds WorldBounds() const override;
  void AddTo(DrawList& list) const override;

  // How a particle began; what it does now follows from its age.
  struct Particle {
    Vec3 position, velocity;
    float born, life, size;
    uint32_t seed;
  };
  const std::vector<Particle>& Particles() const { return m_particles; }
  float Now() const;

 private:
  template <class Call>
  void TellChildren(bool childrenToo, Call&& call) const;
  void Make(float born);
  void MakeBursts(float from, float to);

  std::vector<Particle> m_particles;
  bool m_playing = false;
  float m_started = 0;  // on its clock
  float m_time = 0;     // since then, up to which particles have been made; below 0 for none
  float m_owed = 0;     // the part of the next particle that is due already
  uint32_t m_made = 0;
};

}  // namespace engine
