/*
 * Remembers where the object has been lately and draws it as a ribbon. OnLateFrame drops faded
 * points at the front and adds new ones at the back, which keeps them in order of age.
 */
#include "engine/picture/TrailRenderer.h"

#include "engine/picture/DrawList.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(TrailRenderer)

void TrailRenderer::OnLateFrame() {
  const float now = Time::Now();
  while (!m_points.empty() && now - m_points.front().made > time) m_points.pop_front();
  constexpr float kStep = 0.05f;  // between two points
  const Vec3 position = GetTransform().Position();
  // A resting object adds nothing until its last point has faded.
  if (m_points.empty() || Distance(m_points.back().position, position) >= kStep)
    m_points.push_back({position, now});
}

Bounds TrailRenderer::WorldBounds() const {
  Bounds bounds{GetTransform().Position(), {}};
  for (const Point& point : m_points) bounds.Include(point.position);
  bounds.extents += Vec3::One() * (std::max(startWidth, endWidth) / 2);
  return bounds;
}

void TrailRenderer::AddTo(DrawList& list) const {
  std::vector<DrawList::RibbonPoint> ribbon;
  const auto add = [&](Vec3 position, float age) {
    // With a time of 0 all counts as faded, which avoids a division by zero. With 0.5, a point of
    // age 0.1 is faded by 0.2.
    const float faded = time > 0 ? age / time : 1;
    ribbon.push_back({position, Lerp(startWidth, endWidth, faded), Lerp(startColor, endColor, faded)});
  };
  for (const Point& point : m_points) add(point.position, Time::Now() - point.made);
  // Joins the ribbon to the object, which may have moved up to a step past the last point.
  if (!m_points.empty()) add(GetTransform().Position(), 0);
  list.AddRibbon(*this, ribbon);
}

}  // namespace engine
