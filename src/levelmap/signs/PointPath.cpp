/*
 * Turns a list of points into a smooth line and draws it with the object's LineRenderer.
 * SetPointArray and AppendPoint both write to the spline and then call Fit, which samples it
 * afresh into m_linePoints; drawing takes its points from there. A PathAnimator draws the start of
 * those samples and lets the last stretch grow.
 */
#include "levelmap/signs/PointPath.h"

#include "engine/picture/LineRenderer.h"

namespace game {

REGISTER_CLASS(PointPath)

namespace {
constexpr size_t kPrecision = 10;  // pieces of each stretch
}

void PointPath::OnCreate() { m_line = GetComponent<LineRenderer>(); }

void PointPath::SetPointArray(std::vector<Vec3> points, bool isWorldSpace) {
  if (points.empty()) return;
  m_spline.points.clear();
  for (const Vec3 point : points)
    m_spline.points.push_back({isWorldSpace ? GetTransform().InverseTransformPoint(point) : point, {}, {}});
  Fit();
  m_line->SetPoints(m_linePoints);
}

PointPath::PathAnimator PointPath::AppendPoint(Vec3 point, bool isWorldPos, bool isAnimation) {
  m_spline.points.push_back({isWorldPos ? GetTransform().InverseTransformPoint(point) : point, {}, {}});
  Fit();
  if (!isAnimation) return {};
  const PathAnimator animator(*this);
  animator.Interp(0);
  return animator;
}

// At each point it runs the way from the point before to the one after.
void PointPath::Fit() {
  auto& points = m_spline.points;
  for (size_t i = 0; i < points.size(); ++i) {
    const Vec3 before = points[i > 0 ? i - 1 : 0].position,
               after = points[std::min(i + 1, points.size() - 1)].position;
    points[i].after = (after - before).Normalized() * bendScale;
    points[i].before = -points[i].after;
  }
  // Both callers put in at least one point first, so the subtraction can't wrap below zero. Three
  // points give 20 pieces and 21 samples; a single point gives one sample, taken at 0.
  const size_t pieces = (points.size() - 1) * kPrecision;
  m_linePoints.clear();
  for (size_t i = 0; i <= pieces; ++i)
    m_linePoints.push_back(
        m_spline.Point(pieces > 0 ? static_cast<float>(i) / static_cast<float>(pieces) : 0));
}

void PointPath::PathAnimator::Interp(float t) const {
  if (!m_path) return;
  const std::vector<Vec3>& points = m_path->m_linePoints;
  const size_t stretch = std::min(kPrecision, points.size() - 1);
  const float grown = Clamp01(t) * static_cast<float>(stretch);
  // With 21 samples and t at 0.5, 21 - 10 + 5 = 16 are drawn. At 0 the older stretches stay whole.
  const size_t shown = points.size() - stretch + static_cast<size_t>(RoundToInt(grown));
  m_path->m_line->SetPoints({points.begin(), points.begin() + static_cast<ptrdiff_t>(shown)});
}

}  // namespace game
