/*
 * Carries points and directions of a spline over to the way given to SetSpace. Turn splits a
 * vector into shares along the spline's chord frame and builds it again from the axes of the way;
 * GetPoint also scales it and adds the start. SetSpace must come first, since both getters use the
 * frame it stores.
 */
#include "core/components/BezierSplineTransform.h"

#include "engine/scene/Transform.h"

namespace game {

void BezierSplineTransform::SetSpace(Vec3 start, Vec3 end, Vec3 up) {
  const Vec3 way = end - start;
  const Vec3 forward = way.Normalized();
  const Vec3 right = Cross(up.Normalized(), forward);
  m_space = {right, Cross(forward, right), forward, start};
  const float chord = Distance(m_spline->Point(0), m_spline->Point(1));
  // A way of 10 over a chord of 4 gives 2.5. A closed spline has no chord, so the factor stays 1
  // instead of dividing by zero.
  m_scaleFactor = chord == 0 ? 1 : way.Length() / chord;
}

Vec3 BezierSplineTransform::GetPoint(float t) const {
  return m_space.origin + m_scaleFactor * Turn(m_spline->Point(t));
}

Vec3 BezierSplineTransform::GetTangent(float t) const { return Turn(m_spline->Tangent(t)); }

Vec3 BezierSplineTransform::Turn(Vec3 v) const {
  const Vec3 forward = (m_spline->Point(1) - m_spline->Point(0)).Normalized();
  const Vec3 right = Cross(m_spline->GetTransform().Up(), forward);
  const auto along = [v](Vec3 axis) {
    // Divided by the squared length because the axes needn't have length 1: along (0, 0, 2) the
    // vector (0, 0, 6) has a share of 12 / 4 = 3.
    const float length = axis.LengthSquared();
    return length == 0 ? 0 : Dot(v, axis) / length;
  };
  return m_space.Vector({along(right), along(Cross(forward, right)), along(forward)});
}

}  // namespace game
