/*
 * Finds a spot for a box by trying a small grid of candidate centres and keeping the cheapest.
 * Each thing to be seen adds a column and a row on either side of it, and Within pulls the
 * candidates onto the screen before HiddenArea measures what they cover. RectWithin gives a
 * widget's bounds in a view's coordinates.
 */
#include "ui/PlaceBeside.h"

namespace game {

namespace {

constexpr float kGap = 14;

float HiddenArea(const Rect& box, const Rect& thing) {
  const Vec2 low = box.Min(), high = box.Max(), from = thing.Min(), to = thing.Max();
  // Each side is cut off at 0 by itself, since two negative overlaps would multiply to a positive
  // area.
  return std::max(0.0f, std::min(high.x, to.x) - std::max(low.x, from.x)) *
         std::max(0.0f, std::min(high.y, to.y) - std::max(low.y, from.y));
}

// The nearest place to the wanted one between two edges, or between both if it is too long for them.
float Within(float wanted, float size, float from, float to) {
  // Between 0 and 100, a size of 40 wanted at 10 lands at 20.
  return size > to - from ? (from + to) / 2 : Clamp(wanted, from + size / 2, to - size / 2);
}

}  // namespace

Vec2 PlaceBeside(const Rect& target, Vec2 size, const Rect& screen, std::vector<Rect> mustBeSeen) {
  // The best place is in line with the target, or touches something. Of two that are as good, the lower one.
  std::vector<float> columns{target.Center().x}, rows;
  // The target goes first, so its rows are tried first and it counts in the hidden sum too.
  mustBeSeen.insert(mustBeSeen.begin(), target);
  for (const Rect& thing : mustBeSeen) {
    // These are centres, not edges: for a target from 80 to 120 and a box 20 high, below is 80 -
    // (10 + 14) = 56, so the box ends at 66.
    const Vec2 room = size / 2 + Vec2{kGap, kGap}, below = thing.Min() - room, above = thing.Max() + room;
    columns.insert(columns.end(), {above.x, below.x});
    rows.insert(rows.end(), {below.y, above.y});
  }
  rows.push_back(target.Center().y);

  Vec2 best;
  std::tuple<float, float, float> least{std::numeric_limits<float>::max(), 0, 0};
  for (const float row : rows) {
    for (const float column : columns) {
      const Vec2 place{Within(column, size.x, screen.Min().x, screen.Max().x),
                       Within(row, size.y, screen.Min().y, screen.Max().y)};
      const Vec2 corner = place - size / 2;
      const Rect box{corner.x, corner.y, size.x, size.y};
      float hidden = 0;
      for (const Rect& thing : mustBeSeen) hidden += HiddenArea(box, thing);
      // Compared in this order, so distance decides only between places that hide equally much.
      const std::tuple cost{HiddenArea(box, target), hidden, (place - target.Center()).Length()};
      // On a tie the earlier candidate stays, which is why the lower row goes in before the upper
      // one.
      if (cost >= least) continue;
      least = cost;
      best = place;
    }
  }
  return best;
}

Rect RectWithin(const UIRect& view, const UIRect& widget) {
  const Vec2 origin = view.LocalRect().Min();
  // Starts inside out, so that the first corner sets both ends.
  Vec2 low{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()}, high = low * -1;
  for (const Vec3 corner : widget.Corners()) {
    // Taking off the corner of the view's own rectangle makes the result independent of its pivot.
    const Vec2 place = view.InverseTransformPoint(corner).XY() - origin;
    low = {std::min(low.x, place.x), std::min(low.y, place.y)};
    high = {std::max(high.x, place.x), std::max(high.y, place.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace game
