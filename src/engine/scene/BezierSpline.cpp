/*
 * Evaluates a line in its object's space and brings the results into the world.
 */
#include "engine/scene/BezierSpline.h"

#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(BezierSpline)

Vec3 BezierSpline::Point(float t) const { return GetTransform().TransformPoint(line.Point(t)); }

Vec3 BezierSpline::Tangent(float t) const {
  return GetTransform().TransformVector(line.Tangent(t)).Normalized();
}

float BezierSpline::Length() const {
  const Transform& place = GetTransform();
  // A finished length can't be converted, since uneven scaling stretches each part differently. So
  // a copy is moved first; its handles turn and scale as vectors, without the object's position.
  Spline inWorld = line;
  for (SplinePoint& point : inWorld.points)
    point = {place.TransformPoint(point.position), place.TransformVector(point.before),
             place.TransformVector(point.after)};
  return inWorld.Length();
}

}  // namespace engine
