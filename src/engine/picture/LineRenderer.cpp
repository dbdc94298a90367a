#include "engine/picture/LineRenderer.h"

#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(LineRenderer)

void LineRenderer::SetPointCount(size_t count) {
  points.resize(count, points.empty() ? Vec3() : points.back());
}

void LineRenderer::SetPoint(size_t index, Vec3 point) {
  if (index < points.size()) points[index] = point;
}

Bounds LineRenderer::WorldBounds() const {
  if (points.empty()) return {GetTransform().Position(), {}};
  const auto place = [this](Vec3 point) { return inWorld ? point : GetTransform().TransformPoint(point); };
  Bounds bounds{place(points[0]), {}};
  for (const Vec3 point : points) bounds.Include(place(point));
  bounds.extents += Vec3::One() * (std::max(startWidth, endWidth) / 2);
  return bounds;
}

}  // namespace engine
