/*
 * Shows a long list through a few cell objects, which wander between m_cells, those in sight, and
 * m_spare, those waiting for reuse. SetCells has to come first, as it makes the group and measures
 * the cell size that the rest is computed from; a count set earlier is kept until then. SetCount
 * sizes the group and the content, and ShowCells works out the lines in sight and hands entries to
 * cells. It runs again in every late frame, once the scroll view has moved the content.
 */
#include "engine/interface/RecyclingList.h"

#include "engine/interface/Layouts.h"
#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(RecyclingList);

// The objects are let go, not destroyed: whoever calls this has to take care of them.
void RecyclingList::ForgetCells() {
  m_cells.clear();
  m_spare.clear();
}

void RecyclingList::SetCells(Make make, Fill fill) {
  for (const Cell& cell : std::exchange(m_cells, {})) Destroy(cell.object.Get());
  for (const auto& cell : std::exchange(m_spare, {})) Destroy(cell.Get());
  m_make = std::move(make);
  m_fill = std::move(fill);
  if (!m_make) return;
  MakeContent();  // a view sets its list up before the list's own creation hook has run
  // Measured once, before SetCount gives the content a size of its own; a later call would take
  // that size for the template's.
  if (!m_group) {
    const Vec2 beyond = Content()->Size() - Viewport().Size();
    m_beyond = {std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
    m_group = &Theme::AddRect(*Content(), "ItemGroup");
    const Vec2 place{ShareFromLeft(m_alignment), 1 - ShareFromTop(m_alignment)};
    m_group->SetAnchors(place);
    m_group->SetPivot(place);
    m_group->SetAnchoredPosition({});
  }
  SceneObject& first = m_make(*m_group);
  m_cellSize = static_cast<UIRect&>(first.GetTransform()).Size();
  first.SetActive(false);
  m_spare.emplace_back(&first);
  SetCount(m_count);
}

Int2 RecyclingList::CountLines() const {
  const int count = static_cast<int>(m_count);
  if (count == 0) return {};
  if (m_layout == Kind::Horizontal) return {count, 1};
  if (m_layout == Kind::Vertical) return {1, count};
  const auto linesOf = [count](int length) { return (count + length - 1) / length; };
  const auto [columns, rows] = m_constraint;
  if (columns > 0) return {columns, rows > 0 ? rows : linesOf(columns)};
  if (rows > 0) return {linesOf(rows), rows};
  // As many as fit into a line.
  const bool inRows = m_startAxis == GridLayout::Axis::Horizontal;
  const int axis = inRows ? 0 : 1;
  const float padding = inRows ? m_padding.left + m_padding.right : m_padding.top + m_padding.bottom;
  // One cell is taken off first, as the last needs no spacing after it: with 500 of room, cells of
  // 100 and spacing 10, 400 / 110 gives 3, plus 1 makes 4.
  const float free = Along(Room() - m_cellSize, axis) - padding;
  const int length = free > 0 ? static_cast<int>(free / Along(m_cellSize + m_spacing, axis)) + 1 : 1;
  return inRows ? Int2{length, linesOf(length)} : Int2{linesOf(length), length};
}

void RecyclingList::SetCount(size_t count, bool keepsPosition) {
  m_count = count;
  UIRect* content = Content();
  if (!content || !m_group) return;
  // Read before the content is resized. The vertical position is 1 at the top: at 0.75 with 600
  // hidden, 150 have been scrolled, and that distance is kept rather than the share.
  const Vec2 place = NormalizedPosition(), wasHidden = content->Size() - Viewport().Size();
  const Vec2 scrolled = keepsPosition ? Vec2{place.x * wasHidden.x, (1 - place.y) * wasHidden.y} : Vec2{};
  m_lines = CountLines();
  const auto sizeOf = [](int lines, float cell, float spacing) {
    return static_cast<float>(lines) * cell + static_cast<float>(std::max(0, lines - 1)) * spacing;
  };
  const Vec2 size{
      sizeOf(m_lines.x, m_cellSize.x, m_spacing.x) + m_padding.left + m_padding.right,
      sizeOf(m_lines.y, m_cellSize.y, m_spacing.y) + m_padding.top + m_padding.bottom,
  };
  m_group->SetSize(size);
  StopMovement();
  for (const int axis : {0, 1}) {
    // The content fills its room even with few entries; a scroll of 500 in a content that now
    // hides 300 ends at 300.
    const float length = std::max(Along(size, axis), Along(Room(), axis));
    const float reach = std::max(0.0f, length - Along(Viewport().Size(), axis));
    content->PlaceAlong(axis, -Clamp(Along(scrolled, axis), 0, reach), length);
  }
  const Vec2 hidden = content->Size() - Viewport().Size();
  SetDirections(m_layout != Kind::Vertical && hidden.x > 0, m_layout != Kind::Horizontal && hidden.y > 0);
  Refresh();
}

// With all cells among the spares, ShowCells has to fill the entries anew, perhaps in other
// objects. It also leaves LinesOf no old index to divide when m_lines is 0.
void RecyclingList::Refresh() {
  for (const Cell& cell : std::exchange(m_cells, {})) m_spare.push_back(cell.object);
  ShowCells();
}

void RecyclingList::ScrollTo(size_t index) {
  if (!m_group || index >= m_count) return;
  const Vec2 hidden = Content()->Size() - Viewport().Size();
  StopMovement();
  SetNormalizedPosition({Clamp01(InsetOf(index, 0) / std::max(1.0f, hidden.x)),
                         1 - Clamp01(InsetOf(index, 1) / std::max(1.0f, hidden.y))});
  // At once, so that CellOf finds the entry before the next late frame.
  ShowCells();
}

SceneObject* RecyclingList::CellOf(size_t index) const {
  for (const Cell& cell : m_cells)
    if (cell.index == index) return cell.object;
  return nullptr;
}

std::vector<size_t> RecyclingList::Shown() const {
  std::vector<size_t> entries;
  for (const Cell& cell : m_cells) entries.push_back(cell.index);
  std::sort(entries.begin(), entries.end());
  return entries;
}

void RecyclingList::OnLateFrame() {
  ScrollView::OnLateFrame();
  ShowCells();
}

// Turns a distance from the group's left or upper edge into one from the edge where the cells start, and
// back.
float RecyclingList::FromStart(int axis, float inset, float size) const {
  using enum Corner;
  const bool isTurned = axis == 0 ? m_startCorner == UpperRight || m_startCorner == LowerRight
                                  : m_startCorner == LowerLeft || m_startCorner == LowerRight;
  // Mirroring undoes itself, so one formula serves both ways: in a group of 1000, a cell of 100 at
  // 0 from the right lies at 900 from the left.
  return isTurned ? Along(m_group->Size(), axis) - inset - size : inset;
}

float RecyclingList::StartPadding(int axis) const {
  using enum Corner;
  if (axis == 0)
    return m_startCorner == UpperLeft || m_startCorner == LowerLeft ? m_padding.left : m_padding.right;
  return m_startCorner == UpperLeft || m_startCorner == UpperRight ? m_padding.top : m_padding.bottom;
}

// Needs a count above 0. With 3 columns filled row by row, entry 7 is in column 1, row 2.
Int2 RecyclingList::LinesOf(size_t index) const {
  const int entry = static_cast<int>(index);
  return m_startAxis == GridLayout::Axis::Horizontal ? Int2{entry % m_lines.x, entry / m_lines.x}
                                                     : Int2{entry / m_lines.y, entry % m_lines.y};
}

// From the group's left or upper edge.
float RecyclingList::InsetOf(size_t index, int axis) const {
  const Int2 lines = LinesOf(index);
  const float step = Along(m_cellSize + m_spacing, axis);
  const float fromStart = StartPadding(axis) + static_cast<float>(axis == 0 ? lines.x : lines.y) * step;
  return FromStart(axis, fromStart, Along(m_cellSize, axis));
}

RecyclingList::Span RecyclingList::InSight(int axis, const Rect& view) const {
  const Rect all = m_group->LocalRect();
  const float inset = axis == 0 ? view.x - all.x : all.Max().y - view.Max().y;
  const float size = Along(view.Size(), axis);
  const float from = FromStart(axis, inset, size) - StartPadding(axis);
  const float step = Along(m_cellSize + m_spacing, axis);
  const float count = static_cast<float>(axis == 0 ? m_lines.x : m_lines.y);
  return {static_cast<int>(Clamp(std::floor(from / step), 0, count)),
          static_cast<int>(Clamp(std::ceil((from + size) / step), 0, count))};
}

void RecyclingList::ShowCells() {
  const Vec2 step = m_cellSize + m_spacing;
  if (!m_group || step.x <= 0 || step.y <= 0) return;
  const Rect viewport = Viewport().LocalRect();
  const Vec2 low = m_group->InverseTransformPoint(Viewport().TransformPoint(viewport.Min())).XY();
  const Vec2 high = m_group->InverseTransformPoint(Viewport().TransformPoint(viewport.Max())).XY();
  const Rect view{low.x, low.y, high.x - low.x, high.y - low.y};
  const Span columns = InSight(0, view), rows = InSight(1, view);

  // What has left goes first, so its objects serve the entries that come in; cells that stay
  // aren't filled again.
  std::erase_if(m_cells, [&](const Cell& cell) {
    const Int2 lines = LinesOf(cell.index);
    if (columns.Contains(lines.x) && rows.Contains(lines.y)) return false;
    m_spare.push_back(cell.object);
    return true;
  });
  const bool inRows = m_startAxis == GridLayout::Axis::Horizontal;
  for (int row = rows.first; row < rows.end; ++row) {
    for (int column = columns.first; column < columns.end; ++column) {
      const auto index = static_cast<size_t>(inRows ? row * m_lines.x + column : column * m_lines.y + row);
      // The last line may have gaps: of 10 entries in 3 columns, places 10 and 11 stay empty.
      if (index < m_count && !CellOf(index)) ShowCell(index);
    }
  }
  // Last, so that a cell reused in this pass isn't switched off and on.
  for (const auto& cell : m_spare)
    if (cell) cell->SetActive(false);
}

void RecyclingList::ShowCell(size_t index) {
  Ref<SceneObject> cell;
  if (!m_spare.empty()) {
    cell = m_spare.back();
    m_spare.pop_back();
  }
  if (!cell) cell = &m_make(*m_group);
  m_cells.push_back({cell, index});
  UIRect& rect = static_cast<UIRect&>(cell->GetTransform());
  for (const int axis : {0, 1}) rect.PlaceAlong(axis, InsetOf(index, axis), Along(m_cellSize, axis));
  // Before the fill, which may switch the cell off again for a gap.
  cell->SetActive(true);
  m_fill(index, *cell);
}

}  // namespace engine
