/*
 * Gives the rectangles below layout groups their sizes and places. A change marks the topmost
 * rectangle of the layouts it touches as due, and Flush rebuilds the due ones. A rebuild takes the
 * width first and then the height, each time measuring wishes from the children upwards and then
 * handing out room from the root downwards. Lines and grids differ only in how they measure and
 * arrange; Layouts does the walking, and each group keeps the children it found in m_placed for
 * all the later steps.
 */
#include "engine/interface/Layout.h"

#include "engine/interface/Layouts.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(LayoutElement);
REGISTER_CLASS(HorizontalLayout);
REGISTER_CLASS(VerticalLayout);
REGISTER_CLASS(GridLayout);
REGISTER_CLASS(SizeFitter);

namespace {

std::vector<Ref<UIRect>> g_due;
// While it is set, a nested Flush returns at once, and what was marked meanwhile waits for the
// next round.
bool g_working = false;

AT_START(World::OnReset([] {
  g_due.clear();
  g_working = false;
}));

void MarkLayoutOf(Component& component) {
  if (UIRect* rect = component.GetTransform().As<UIRect>()) rect->MarkLayout();
}

// Where children begin, from the left or from the top, when some room is left over.
float StartOf(const Padding& padding, Alignment alignment, int axis, float unused) {
  // With 10 of padding, 60 left over and a share of 0.5, the children begin at 40. A negative rest
  // moves them out the other way.
  return axis == 0 ? padding.left + unused * ShareFromLeft(alignment)
                   : padding.top + unused * ShareFromTop(alignment);
}

}  // namespace

// The turns of a frame

void Layouts::MarkDue(UIRect& rect) {
  // Climbs as long as each parent has a group, because a child's new wish can change the size of
  // them all. For a text in a row in a column the column becomes the root. A rectangle without any
  // layout around it is not marked.
  UIRect* root = rect.m_groups + rect.m_fitters > 0 ? &rect : nullptr;
  for (UIRect* above = rect.m_parentRect; above && above->m_groups > 0; above = above->m_parentRect)
    root = above;
  if (!root || root->m_isDue) return;
  root->m_isDue = true;
  g_due.push_back(root);
}

void Layouts::Flush() {
  if (g_due.empty() || g_working) return;
  g_working = true;
  // One layout may make another due. Two that never agree are left for the next frame.
  for (int round = 0; round < 10 && !g_due.empty(); ++round) {
    // The list is taken out first, as a rebuild may add to g_due while this loop runs. The due
    // flag falls only after the rebuild, so a root that marks itself on the way is not queued
    // again.
    for (const auto& rect : std::exchange(g_due, {})) {
      if (!rect) continue;
      Rebuild(*rect);
      rect->m_isDue = false;
    }
  }
  g_working = false;
}

void Layouts::RebuildBelow(UIRect& rect) {
  const auto mark = [](auto& self, UIRect& at) -> void {
    MarkDue(at);
    for (Transform* child : at.Children())
      if (UIRect* below = child->As<UIRect>()) self(self, *below);
  };
  mark(mark, rect);
  Flush();
}

void Layouts::Rebuild(UIRect& root) {
  // The width has to be final before heights are measured: a grid, for one, counts its rows from
  // the columns that fit.
  for (const int axis : {0, 1}) {
    Measure(root, axis);
    Arrange(root, axis);
  }
}

LayoutGroup* Layouts::GroupOf(const UIRect& rect) {
  if (rect.m_groups == 0) return nullptr;
  for (Component* component : rect.Owner().Components())
    if (LayoutGroup* group = component->As<LayoutGroup>(); group && group->IsEnabled()) return group;
  return nullptr;
}

void Layouts::Measure(UIRect& rect, int axis) {
  LayoutGroup* group = GroupOf(rect);
  if (!group) return;
  if (axis == 0) {
    // Gathered once, in the pass for the width; the pass for the height and both of Arrange rely
    // on this list. Inactive children take no room.
    group->m_placed.clear();
    for (Transform* child : rect.Children())
      if (UIRect* below = child->As<UIRect>(); below && below->Owner().IsActiveSelf())
        group->m_placed.push_back(below);
  }
  for (UIRect* child : group->m_placed) Measure(*child, axis);
  group->m_wishes[axis] = group->Measure(axis);
}

void Layouts::Arrange(UIRect& rect, int axis) {
  // The fitter comes before the group, which shares out the size that the fitter has set.
  if (rect.m_fitters > 0) {
    const SizeFitter& fitter = *rect.Owner().Get<SizeFitter>();
    const auto fit = axis == 0 ? fitter.m_horizontalFit : fitter.m_verticalFit;
    const LayoutWish wish = fit == SizeFitter::Fit::None ? LayoutWish() : WishOf(rect, axis);
    const float size = fit == SizeFitter::Fit::Min ? wish.min : std::max(wish.min, wish.preferred);
    if (size >= 0) {
      Vec2 delta = rect.m_size;
      // Only the difference is added, since the size delta need not be the full size. A rectangle
      // 120 wide with a delta of 20 that should become 150 gets a delta of 50.
      Along(delta, axis) += size - Along(rect.m_fullSize, axis);
      rect.SetSizeDelta(delta);
    }
  }
  LayoutGroup* group = GroupOf(rect);
  if (!group) return;
  group->Arrange(axis);
  for (UIRect* child : group->m_placed) Arrange(*child, axis);
}

void Layouts::Count(Component& layout, int change) {
  // The counts let MarkDue and GroupOf pass over rectangles without layouts, so enabling and
  // disabling have to come in pairs. When the last group goes, a group above can still become due.
  UIRect* rect = layout.GetTransform().As<UIRect>();
  if (!rect) return;
  (layout.As<SizeFitter>() ? rect->m_fitters : rect->m_groups) += change;
  MarkDue(*rect);
}

LayoutWish Layouts::WishOf(const UIRect& rect, int axis) {
  LayoutWish wish;
  const LayoutElement* element = nullptr;
  for (Component* component : rect.Owner().Components()) {
    if (!component->IsEnabled()) continue;
    if (const auto* found = component->As<LayoutElement>()) element = found;
    LayoutItem* item = component->As<LayoutItem>();
    if (!item) continue;
    const LayoutWish own = item->Wish(axis);
    wish = {std::max(wish.min, own.min), std::max(wish.preferred, own.preferred)};
  }
  // Applied after the loop, so the element overrules the other components wherever it stands among
  // them, also with a smaller value. A negative value leaves their wish alone.
  if (element && axis == 0 && element->m_minWidth >= 0) wish.min = element->m_minWidth;
  if (element && axis == 1 && element->m_preferredHeight >= 0) wish.preferred = element->m_preferredHeight;
  return wish;
}

// Layout elements

void LayoutElement::SetPreferredHeight(float height) {
  if (std::exchange(m_preferredHeight, height) != height) MarkLayoutOf(*this);
}

void LayoutElement::OnEnable() { MarkLayoutOf(*this); }
void LayoutElement::OnDisable() { MarkLayoutOf(*this); }

// Groups

void LayoutGroup::OnEnable() { Layouts::Count(*this, 1); }
void LayoutGroup::OnDisable() { Layouts::Count(*this, -1); }

void LayoutGroup::SetPadding(Padding padding) {
  m_padding = padding;
  Changed();
}

void LayoutGroup::SetChildAlignment(Alignment alignment) {
  m_childAlignment = alignment;
  Changed();
}

UIRect& LayoutGroup::OwnRect() const { return static_cast<UIRect&>(GetTransform()); }

float LayoutGroup::PaddingAlong(int axis) const {
  return axis == 0 ? m_padding.left + m_padding.right : m_padding.top + m_padding.bottom;
}

void LayoutGroup::Changed() { MarkLayoutOf(*this); }

// Lines

void LinearLayout::SetSpacing(float spacing) {
  m_spacing = spacing;
  Changed();
}

// A child without a wish keeps the size it has, or is as wide as the others.
LayoutWish LinearLayout::WishOf(UIRect& child, int axis) const {
  LayoutWish wish = Layouts::WishOf(child, axis);
  // With m_expandsWidth the present width must not count as a wish: it was stretched by the last
  // arrangement, and a group that fits its children could never become narrower again.
  const float usual = axis == 0 && m_expandsWidth ? 0 : Along(child.Size(), axis);
  if (wish.preferred < 0) wish.preferred = wish.min >= 0 ? wish.min : usual;
  if (wish.min < 0) wish.min = wish.preferred;
  wish.preferred = std::max(wish.preferred, wish.min);
  return wish;
}

LayoutWish LinearLayout::Measure(int axis) {
  LayoutWish all{0, 0};
  for (UIRect* child : m_placed) {
    const LayoutWish wish = WishOf(*child, axis);
    if (axis == m_axis) {
      all.min += wish.min;
      all.preferred += wish.preferred;
    } else {
      all.min = std::max(all.min, wish.min);
      all.preferred = std::max(all.preferred, wish.preferred);
    }
  }
  // Wishes add up along the line, while across it the largest counts. Three children of 10, 20 and
  // 30 with a spacing of 5 and a padding of 4 on both sides ask for 60 + 10 + 8 = 78.
  float around = PaddingAlong(axis);
  if (axis == m_axis && !m_placed.empty()) around += m_spacing * static_cast<float>(m_placed.size() - 1);
  return {all.min + around, all.preferred + around};
}

void LinearLayout::Arrange(int axis) {
  if (axis == m_axis)
    ArrangeInLine();
  else
    ArrangeAcross();
}

void LinearLayout::ArrangeInLine() {
  std::vector<LayoutWish> wishes;
  float min = 0, preferred = 0;
  for (UIRect* child : m_placed) {
    const LayoutWish& wish = wishes.emplace_back(WishOf(*child, m_axis));
    min += wish.min;
    preferred += wish.preferred;
  }
  // Below, the size less one would wrap around for an empty list.
  if (m_placed.empty()) return;
  const float room = Along(OwnRect().Size(), m_axis) - PaddingAlong(m_axis) -
                     m_spacing * static_cast<float>(m_placed.size() - 1);
  // Smallest sizes of 20 and 40 and preferred ones of 60 and 80 make 60 and 140. Room for 100 lies
  // halfway, which gives 40 and 60. Room for 200 leaves 60 unused for the alignment, and room for
  // 40 gives -20, an overflow.
  const float given = InverseLerp(min, preferred, room);  // of what is wished beyond the smallest sizes
  const float unused = room - std::max(min, std::min(room, preferred));
  float inset = StartOf(m_padding, m_childAlignment, m_axis, unused);
  for (size_t i = 0; i < m_placed.size(); ++i) {
    const float size = Lerp(wishes[i].min, wishes[i].preferred, given);
    m_placed[i]->PlaceAlong(m_axis, inset, size);
    inset += size + m_spacing;
  }
}

void LinearLayout::ArrangeAcross() {
  const int axis = 1 - m_axis;
  const float room = Along(OwnRect().Size(), axis) - PaddingAlong(axis);
  for (UIRect* child : m_placed) {
    const LayoutWish wish = WishOf(*child, axis);
    // Each child is sized and aligned by itself. The smallest size wins even over the room, so
    // such a child sticks out.
    const float size = std::max(wish.min, m_expandsWidth ? room : std::min(room, wish.preferred));
    child->PlaceAlong(axis, StartOf(m_padding, m_childAlignment, axis, room - size), size);
  }
}

// Grids

void GridLayout::SetSpacing(Vec2 spacing) {
  m_spacing = spacing;
  Changed();
}

void GridLayout::SetConstraint(Constraint constraint, int count) {
  m_constraint = constraint;
  m_constraintCount = std::max(1, count);
  Changed();
}

int GridLayout::Columns(float width) const {
  const int count = static_cast<int>(m_placed.size());
  const int limit = std::max(1, m_constraintCount);
  if (m_constraint == Constraint::Columns) return limit;
  if (m_constraint == Constraint::Rows) return std::max(1, (count + limit - 1) / limit);
  const float step = m_cellSize.x + m_spacing.x;
  if (step <= 0) return std::max(1, count);
  // One spacing is added because the last column has none after it: cells of 50 with a spacing of
  // 10 fit three times into 170, as 180 / 60. The small extra keeps a rounding error from losing a
  // column. The result is at least 1, as callers divide by it.
  return std::max(1, static_cast<int>((width - PaddingAlong(0) + m_spacing.x + 0.001f) / step));
}

LayoutWish GridLayout::Measure(int axis) {
  const int count = static_cast<int>(m_placed.size());
  int cells = Columns(OwnRect().Size().x);
  float min = -1;
  if (axis == 1) {
    cells = (count + cells - 1) / cells;
  } else if (m_constraint == Constraint::None) {
    // Without a constraint the grid asks for about a square, so 7 children wish for 3 columns, but
    // it can do with one.
    cells = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    min = Along(m_cellSize, axis) + PaddingAlong(axis);
  }
  const float size = PaddingAlong(axis) + static_cast<float>(cells) * Along(m_cellSize, axis) +
                     static_cast<float>(std::max(0, cells - 1)) * Along(m_spacing, axis);
  return {min < 0 ? size : std::min(min, size), size};
}

void GridLayout::Arrange(int axis) {
  const Vec2 room = OwnRect().Size();
  const int count = static_cast<int>(m_placed.size());
  const int columns = Columns(room.x), rows = (count + columns - 1) / columns;
  // A first row that is not full counts only its children, so the alignment moves what is really
  // there.
  const int cells = axis == 0 ? std::min(columns, std::max(1, count)) : rows;
  const float cell = Along(m_cellSize, axis), step = cell + Along(m_spacing, axis);
  const float used = static_cast<float>(cells) * step - Along(m_spacing, axis);
  const float unused = Along(room, axis) - PaddingAlong(axis) - used;
  const float start = StartOf(m_padding, m_childAlignment, axis, unused);
  for (int i = 0; i < count; ++i) {
    const bool inRows = m_startAxis == Axis::Horizontal;
    // With 7 children in 3 columns and 3 rows, number 4 goes to column 1 and row 1 either way, but
    // number 5 goes to column 2, row 1 along rows and to column 1, row 2 along columns.
    const int column = inRows ? i % columns : i / rows, row = inRows ? i / columns : i % rows;
    m_placed[i]->PlaceAlong(axis, start + static_cast<float>(axis == 0 ? column : row) * step, cell);
  }
}

// Fitters

void SizeFitter::OnEnable() { Layouts::Count(*this, 1); }
void SizeFitter::OnDisable() { Layouts::Count(*this, -1); }

void SizeFitter::SetVerticalFit(Fit fit) {
  // Marks only for a real change, so setting the same fit again costs no rebuild.
  if (std::exchange(m_verticalFit, fit) != fit) MarkLayoutOf(*this);
}

}  // namespace engine
