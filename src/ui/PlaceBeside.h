// Where something stands that explains a target: a tip, a hand, the words of a lesson.
#pragma once

#include <vector>

#include "engine/interface/UIRect.h"

namespace game {

// The middle of a box of that size: as near to its target as it can be on the screen without hiding the
// target or what else must be seen. Where there is no such place, it hides as little as possible,
// and of the target least of all.
Vec2 PlaceBeside(const Rect& target, Vec2 size, const Rect& screen, std::vector<Rect> mustBeSeen = {});

// What a widget covers, seen from the lower left corner of another one, such as a whole view.
Rect RectWithin(const UIRect& view, const UIRect& widget);

}  // namespace game
