// Works out the layouts that are due. For the sources of this folder only.
#pragma once

#include "engine/interface/Layout.h"

namespace engine {

class Layouts {
 public:
  static void MarkDue(UIRect& rect);
  // Until none is due any more.
  static void Flush();
  static void RebuildBelow(UIRect& rect);

  // One component more or less that places the children of a rectangle, or fits its size.
  static void Count(Component& layout, int change);
  // The rectangle's own wish: the components' largest, unless a layout element says otherwise.
  static LayoutWish WishOf(const UIRect& rect, int axis);

 private:
  static void Rebuild(UIRect& root);
  static void Measure(UIRect& rect, int axis);
  static void Arrange(UIRect& rect, int axis);
  static LayoutGroup* GroupOf(const UIRect& rect);
};

inline float& Along(Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }
inline float Along(const Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }

}  // namespace engine
