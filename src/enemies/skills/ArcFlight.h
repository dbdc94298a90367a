#pragma once

#include "core/GameFunction.h"

namespace game {

// The high arc of something that is thrown: the farther, the higher.
class ArcFlight {
 public:
  ArcFlight() = default;
  ArcFlight(Vec3 start, Vec3 end, float height, float speed)
      : m_start(start), m_end(end), m_duration(speed > 0 ? Distance(start, end) / speed : 0) {
    const float lift = height + 0.2f * std::hypot(end.x - start.x, end.z - start.z);
    t1 = start + Vec3(0, lift - std::abs(start.y - end.y), 0);
    t2 = end + Vec3(0, lift, 0);
  }

  // Gives the new place.
  Vec3 Advance(float seconds) {
    m_timer += seconds;
    return HasArrived() ? m_end : GameFunction::BezierLine(m_start, m_end, t1, t2, m_timer / m_duration);
  }
  bool HasArrived() const { return m_timer >= m_duration; }

 private:
  Vec3 m_start, m_end, t1, t2;
  float m_duration = 0, m_timer = 0;
};

}  // namespace game
