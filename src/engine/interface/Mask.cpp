/*
 * Lets the pointer in where the mask shows things; a point that ScreenToLocal can't convert counts
 * as outside, so only a Hole lets it in.
 */
#include "engine/interface/Mask.h"

#include "engine/interface/Canvas.h"

namespace engine {

REGISTER_CLASS(Mask);

bool Mask::LetsPointerIn(Vec2 screenPoint) const {
  if (!IsActiveAndEnabled()) return true;
  const UIRect& rect = static_cast<UIRect&>(GetTransform());
  Vec2 point;
  const bool isInside = Canvas::ScreenToLocal(rect, screenPoint, point) && rect.LocalRect().Contains(point);
  return isInside == (m_kind == Kind::Window);
}

}  // namespace engine
