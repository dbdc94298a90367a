/*
 * Works out the position and size of a rectangle from its anchors, pivot, offset and size delta.
 * The setters change these fields and call Place, which computes the result against the parent's
 * full size and passes a change of size on to the children. The getters below first flush the
 * layouts that are due, whereas Place reads the fields directly.
 */
#include "engine/interface/UIRect.h"

#include "engine/base/Yaml.h"
#include "engine/interface/Layouts.h"

namespace engine {

REGISTER_CLASS(UIRect);

namespace {
// Exact, unlike the comparison of vectors: a small change is one too.
bool IsSame(Vec2 a, Vec2 b) { return a.x == b.x && a.y == b.y; }
}  // namespace

void UIRect::SetAnchors(Vec2 min, Vec2 max) {
  m_anchorMin = min;
  m_anchorMax = max;
  Place();
}

void UIRect::SetPivot(Vec2 pivot) {
  if (IsSame(pivot, m_pivot)) return;
  m_pivot = pivot;
  Place();
  // The children are placed from the corners, which have moved against the pivot.
  PlaceChildren();
}

Vec2 UIRect::AnchoredPosition() const {
  Layouts::Flush();
  return m_anchoredPosition;
}

void UIRect::SetAnchoredPosition(Vec2 position) {
  m_anchoredPosition = position;
  Place();
}

Vec2 UIRect::SizeDelta() const {
  Layouts::Flush();
  return m_size;
}

void UIRect::SetSizeDelta(Vec2 delta) {
  m_size = delta;
  Place();
}

Vec2 UIRect::Size() const {
  Layouts::Flush();
  return m_fullSize;
}

Rect UIRect::LocalRect() const {
  const Vec2 size = Size();
  return {-size.x * m_pivot.x, -size.y * m_pivot.y, size.x, size.y};
}

// What the anchors add stays as it is: with a delta of -20 and a size of 180, asking for 150 sets
// -50.
void UIRect::SetSize(Vec2 size) { SetSizeDelta(m_size + size - m_fullSize); }

void UIRect::Stretch(float left, float bottom, float right, float top) {
  FillParent(left, bottom, right, top);
  Place();
}

void UIRect::FillParent(float left, float bottom, float right, float top) {
  m_anchorMin = {0, 0};
  m_anchorMax = {1, 1};
  m_size = {-left - right, -bottom - top};
  // The pivot's distance from the same point of the parent: margins of 10 left and 30 right with
  // the pivot at 0.5 give -10, beside a size delta of -40.
  m_anchoredPosition = {left * (1 - m_pivot.x) - right * m_pivot.x,
                        bottom * (1 - m_pivot.y) - top * m_pivot.y};
}

// Only the fields: a template's rectangles aren't placed.
bool UIRect::ReadPlace(std::string_view name, YamlReader& reader, const Yaml& value) {
  if (name == "size") {
    reader.Read(value, m_size);
  } else if (name == "offset") {
    reader.Read(value, m_anchoredPosition);
  } else if (name == "at") {
    Alignment corner = Alignment::MiddleCenter;
    reader.Read(value, corner);
    m_anchorMin = m_anchorMax = m_pivot = {ShareFromLeft(corner), 1 - ShareFromTop(corner)};
  } else if (name == "fill") {
    Padding margins;
    reader.Read(value, margins);
    FillParent(margins.left, margins.bottom, margins.right, margins.top);
  } else {
    return false;
  }
  return true;
}

void UIRect::PlaceAlong(int axis, float inset, float size) {
  if (axis == 0) {
    m_anchorMin.x = m_anchorMax.x = 0;
    // With inset 10, size 50 and pivot 0.5 the pivot lies 35 from the edge; on y that is -35,
    // since y grows upwards.
    m_anchoredPosition.x = inset + size * m_pivot.x;
  } else {
    m_anchorMin.y = m_anchorMax.y = 1;
    m_anchoredPosition.y = -inset - size * (1 - m_pivot.y);
  }
  Along(m_size, axis) = size;
  Place();
}

std::array<Vec3, 4> UIRect::Corners() const {
  const Rect rect = LocalRect();
  const Affine& world = ToWorld();
  return {world.Point(rect.Min()), world.Point({rect.x, rect.y + rect.height}), world.Point(rect.Max()),
          world.Point({rect.x + rect.width, rect.y})};
}

void UIRect::RebuildLayout() { Layouts::RebuildBelow(*this); }
void UIRect::MarkLayout() { Layouts::MarkDue(*this); }

void UIRect::SetLocalPosition(Vec3 position) {
  // The reverse of what Place adds up, so that the next Place keeps this position.
  m_anchoredPosition = position.XY() - m_anchorPoint;
  Transform::SetLocalPosition(position);
}

void UIRect::OnParentChanged() {
  m_parentRect = Parent() ? Parent()->As<UIRect>() : nullptr;
  Place();
}

void UIRect::Place() {
  Vec2 size = m_size;
  m_anchorPoint = {};
  if (m_parentRect) {
    const Vec2 frame = m_parentRect->m_fullSize;
    const Vec2 span = frame * (m_anchorMax - m_anchorMin);
    // Seen from the parent's pivot: a parent 200 wide, with both pivots at 0.5 and anchors 0 and
    // 1, gives 0 and a span of 200. A delta of -40 then makes the width 160.
    m_anchorPoint = frame * (m_anchorMin - m_parentRect->m_pivot) + span * m_pivot;
    size += span;
  }
  const Vec2 place = m_anchorPoint + m_anchoredPosition;
  if (!IsSame(place, m_position.XY())) Transform::SetLocalPosition({place.x, place.y, m_position.z});
  // Of this rectangle the children need only size and pivot, so an unchanged size ends the walk
  // here; SetPivot goes on to them itself.
  if (IsSame(size, m_fullSize)) return;
  m_fullSize = size;
  if (m_groups + m_fitters > 0) MarkLayout();
  PlaceChildren();
}

void UIRect::PlaceChildren() {
  for (Transform* child : Children())
    if (UIRect* rect = child->As<UIRect>()) rect->Place();
}

}  // namespace engine
