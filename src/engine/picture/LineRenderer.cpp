/*
 * Turns a list of points into a ribbon for the draw list and works out the box around it. Both
 * place a point the same way, as it stands when inWorld is set and through the object's transform
 * otherwise, so the box and the drawn ribbon agree.
 */
#include "engine/picture/LineRenderer.h"

#include "engine/picture/DrawList.h"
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

void LineRenderer::AddTo(DrawList& list) const {
  std::vector<DrawList::RibbonPoint> ribbon;
  for (size_t i = 0; i < points.size(); ++i) {
    // Of 5 points the one at index 2 gets 2 / 4 = 0.5, halfway between start and end; a lone point
    // gets 0 instead of dividing by zero.
    const float along = points.size() > 1 ? static_cast<float>(i) / static_cast<float>(points.size() - 1) : 0;
    ribbon.push_back({inWorld ? points[i] : GetTransform().TransformPoint(points[i]),
                      Lerp(startWidth, endWidth, along), Lerp(startColor, endColor, along)});
  }
  list.AddRibbon(*this, ribbon, loop, lying);
}

}  // namespace engine
