/*
 * Makes particles by the clock and draws them from how they began. Each frame drops those whose
 * life is over, then makes what bursts and the steady rate owe for the time since the last one,
 * each with its own moment of birth. Stored particles aren't moved: drawing works out place, size
 * and colour from their age. Playing, stopping and clearing can be passed on to the systems on
 * child objects.
 */
#include "engine/picture/ParticleSystem.h"

#include "engine/picture/DrawList.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace engine {

REGISTER_CLASS(ParticleSystem)

namespace {
constexpr size_t kMostParticles = 2000;

// Looks need no part in the game's shared random numbers.
class Dice {
 public:
  explicit Dice(uint32_t seed) : m_state(seed * 2654435761u + 0x9E3779B9u) {}
  float Roll(float low, float high) {
    m_state ^= m_state << 13;
    m_state ^= m_state >> 17;
    m_state ^= m_state << 5;
    // The upper 24 bits over 2^24 give a share from 0 to just below 1, and a float holds 24 bits
    // exactly.
    return low + (high - low) * (static_cast<float>(m_state >> 8) / 16777216.0f);
  }
  Vec3 InBall() {
    // Points of the cube outside the ball are thrown away, nearly half of them, which leaves the
    // others evenly spread.
    for (;;)
      if (const Vec3 v{Roll(-1, 1), Roll(-1, 1), Roll(-1, 1)}; v.LengthSquared() <= 1) return v;
  }

 private:
  uint32_t m_state;
};
}  // namespace

float ParticleSystem::Now() const { return unscaled ? Time::UnscaledNow() : Time::Now(); }

template <class Call>
void ParticleSystem::TellChildren(bool childrenToo, Call&& call) const {
  if (!childrenToo) return;
  // The system itself may be in this list and is passed over. The callers' lambdas pass false, so
  // that a child doesn't hand the call on once more.
  for (ParticleSystem* child : Owner().GetAllInChildren<ParticleSystem>(true))
    if (child != this) call(*child);
}

void ParticleSystem::Play(bool childrenToo) {
  // A system that is playing already keeps its clock; only a stopped one starts over.
  if (!m_playing) {
    m_playing = true;
    m_started = Now() + delay;
    // Below 0, so that a burst at time 0 is due: MakeBursts takes only times later than the last
    // one, and 0 isn't later than 0.
    m_time = -1;
    m_owed = 0;
  }
  TellChildren(childrenToo, [](ParticleSystem& child) { child.Play(false); });
}

void ParticleSystem::Stop(bool childrenToo) {
  m_playing = false;
  TellChildren(childrenToo, [](ParticleSystem& child) { child.Stop(false); });
}

void ParticleSystem::Clear(bool childrenToo) {
  m_particles.clear();
  TellChildren(childrenToo, [](ParticleSystem& child) { child.Clear(false); });
}

bool ParticleSystem::IsRunning(bool childrenToo) const {
  bool running = m_playing || ParticleCount() > 0;
  TellChildren(childrenToo,
               [&](const ParticleSystem& child) { running = running || child.IsRunning(false); });
  return running;
}

int ParticleSystem::ParticleCount() const {
  const float now = Now();
  return static_cast<int>(std::count_if(m_particles.begin(), m_particles.end(),
                                        [now](const Particle& p) { return now < p.born + p.life; }));
}

void ParticleSystem::OnEnable() {
  if (playOnEnable) Play(false);
}

void ParticleSystem::OnDisable() {
  Stop(false);
  Clear(false);
}

void ParticleSystem::OnFrame() {
  const float now = Now();
  // Comes before the check for playing, so that particles still go away after Stop.
  std::erase_if(m_particles, [now](const Particle& p) { return now >= p.born + p.life; });
  if (!m_playing || now < m_started) return;
  const float from = m_time;
  m_time = now - m_started;
  const float until = loop ? m_time : std::min(m_time, duration);
  MakeBursts(from, until);
  if (const float start = std::max(from, 0.0f), step = until - start; step > 0 && rate > 0) {
    // Each at its own moment, so that a slow frame doesn't show as a clump.
    const float before = m_owed;
    // With 0.4 owed, a rate of 10 and a step of 0.2 this makes 2.4: two particles, born 0.06 and
    // 0.16 after the start of the step, and 0.4 stays owed. Whole particles beyond the limit are
    // dropped, not made up for later.
    m_owed += rate * step;
    const int count = static_cast<int>(std::min(m_owed, static_cast<float>(kMostParticles)));
    for (int i = 0; i < count; ++i) Make(m_started + start + (static_cast<float>(i + 1) - before) / rate);
    m_owed -= std::floor(m_owed);
  }
  // A system that doesn't loop counts as playing until its last particle is gone.
  if (!loop && m_time >= duration && m_particles.empty()) m_playing = false;
}

// Those due after one time and up to another, in every round of the system.
void ParticleSystem::MakeBursts(float from, float to) {
  if (bursts.empty()) return;
  const float round = std::max(duration, 0.01f);
  // With rounds of 2 seconds, a frame from 3.9 to 4.1 looks at rounds 1 and 2 and finds a burst of
  // time 0 due at 4. The first frame comes from -1, which would give round -1 and is raised to 0.
  const float firstRound = loop ? std::max(std::floor(from / round), 0.0f) : 0;
  const float lastRound = loop ? std::floor(to / round) : 0;
  // After a long pause only the last rounds can still be seen.
  for (float n = std::max(firstRound, lastRound - 10); n <= lastRound; ++n)
    for (const ParticleBurst& burst : bursts)
      if (const float due = n * round + burst.time; due > from && due <= to)
        for (int i = 0; i < burst.count; ++i) Make(m_started + due);
}

void ParticleSystem::Make(float born) {
  if (m_particles.size() >= kMostParticles) return;
  // The count tells a system's particles apart and the instance id those of different systems. The
  // seed is kept, since drawing takes turn and colour from it.
  const uint32_t seed = ++m_made + static_cast<uint32_t>(InstanceId()) * 7919u;
  Dice dice(seed);
  const auto varied = [&](float value) { return value * dice.Roll(1 - variation, 1 + variation); };
  Particle particle{{}, {}, born, varied(life), varied(size), seed};
  // After a slow frame a particle may have lived and died already; it is not stored.
  if (Now() >= born + particle.life) return;

  const Vec3 in = dice.InBall();
  Vec3 place, way = Vec3::Up();
  switch (emitter) {
    case EmitterShape::Ball:
      place = in * emitterSize / 2.0f;
      way = in;
      break;
    case EmitterShape::Ring: {
      const float turn = dice.Roll(0, 2 * kPi);
      way = {std::cos(turn), 0, std::sin(turn)};
      place = way * emitterSize / 2.0f;
      break;
    }
    case EmitterShape::Box:
      place = Vec3{dice.Roll(-0.5f, 0.5f), dice.Roll(-0.5f, 0.5f), dice.Roll(-0.5f, 0.5f)} * emitterSize;
      break;
    case EmitterShape::Cone:
      // The same random point gives the place on the mouth and the lean below, so particles near
      // the rim lean outwards most. Point shares the lean but starts all of them in the middle.
      place = Vec3{in.x, 0, in.z} * emitterSize / 2.0f;
      [[fallthrough]];
    case EmitterShape::Point: {
      // At 45 degrees the reach is 1, as much sideways as up at the rim. The limit of 89 keeps the
      // tangent from growing without bound.
      const float reach = std::tan(std::min(angle, 89.0f) * kDegreesToRadians);
      way = {in.x * reach, 1, in.z * reach};
      break;
    }
  }
  way = way.Normalized() * varied(speed);
  // Turned into world values once, at birth, so a later move of the object doesn't carry the
  // particle along. Otherwise AddTo applies the transform anew each time.
  if (inWorld) {
    const Affine& world = GetTransform().ToWorld();
    place = world.Point(place);
    way = world.Vector(way);
    particle.size *= world.up.Length();
  }
  particle.position = place;
  particle.velocity = way;
  m_particles.push_back(particle);
}

Bounds ParticleSystem::WorldBounds() const {
  const float reach = (speed * life + 5 * std::abs(gravity) * life * life) * (1 + variation) + size;
  return {GetTransform().Position(),
          (Vec3::One() * reach + emitterSize) * GetTransform().ToWorld().up.Length()};
}

void ParticleSystem::AddTo(DrawList& list) const {
  const bool solid = look == ParticleLook::Ball || look == ParticleLook::Box;
  const Affine space = inWorld ? Affine() : GetTransform().ToWorld();
  const float scale = space.up.Length(), now = Now();
  std::vector<DrawList::Sprite> sprites;
  for (const Particle& particle : m_particles) {
    const float age = now - particle.born, share = age / particle.life;
    if (age < 0 || share >= 1) continue;
    // The sum of a speed that fades as exp(-drag * t): with drag 2 and age 1 it is (1 - 0.135) / 2
    // = 0.43 seconds' worth of way instead of 1. Without drag the age itself serves, as the
    // formula would divide by zero.
    const float way = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age;
    const Vec3 fall{0, -9.81f * gravity, 0};
    // The fall is added after the transform, so it points down in the world however the object is
    // turned.
    const Vec3 position = space.Point(particle.position + particle.velocity * way) + fall * (age * age / 2);
    const float wide = particle.size * Lerp(1, endSize, share) * scale;
    // The seed gives a first turn of 0 to 6.2 radians, nearly a full circle, which is the same in
    // every frame.
    const float turn = static_cast<float>(particle.seed % 63) / 10 + spin * kDegreesToRadians * age;
    Color color = Lerp(startColor, endColor, share);
    if (!colors.empty()) color = color * colors[particle.seed % colors.size()];
    if (solid) {
      const Quat rotation = Quat::AngleAxis(turn * kRadiansToDegrees, {0.4f, 1, 0.2f});
      list.AddShape(*this, look == ParticleLook::Ball ? ShapeKind::Ball : ShapeKind::Box, nullptr,
                    Affine::Of(position, rotation, Vec3::One() * wide), wide / 8, color.WithAlpha(1),
                    {0, 0, 0, 1}, nullptr);
    } else {
      const Vec3 velocity = space.Vector(particle.velocity) * std::exp(-drag * age) + fall * age;
      sprites.push_back({position, velocity * stretch, wide, turn, color});
    }
  }
  const FlatLook flat = look == ParticleLook::Spark  ? FlatLook::Spark
                        : look == ParticleLook::Ring ? FlatLook::Ring
                                                     : FlatLook::Soft;
  list.AddSprites(*this, flat, lying, sprites);
}

}  // namespace engine
