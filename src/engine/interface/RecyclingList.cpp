#include "engine/interface/RecyclingList.h"

namespace engine {

REGISTER_CLASS(RecyclingList);

void RecyclingList::OnCreate() {
  SetDirections(false, true);
  ScrollView::OnCreate();
}

void RecyclingList::SetCells(Make make, Fill fill) {
  for (const Cell& cell : std::exchange(m_cells, {})) Destroy(cell.object.Get());
  for (const auto& cell : std::exchange(m_spare, {})) Destroy(cell.Get());
  m_make = std::move(make);
  m_fill = std::move(fill);
  if (!m_make || !Content()) return;
  SceneObject& first = m_make(*Content());
  m_cellSize = static_cast<UIRect&>(first.GetTransform()).Size();
  first.SetActive(false);
  m_spare.emplace_back(&first);
  SetCount(m_count);
}

size_t RecyclingList::Rows() const {
  const size_t columns = static_cast<size_t>(std::max(1, m_columns));
  return (m_count + columns - 1) / columns;
}

void RecyclingList::SetCount(size_t count) {
  m_count = count;
  UIRect* content = Content();
  if (!content || !m_make) return;
  const float rows = static_cast<float>(Rows());
  content->SetSize({content->Size().x, std::max(0.0f, rows * (m_cellSize.y + m_spacing.y) - m_spacing.y)});
  Refresh();
}

void RecyclingList::Refresh() {
  for (const Cell& cell : std::exchange(m_cells, {})) m_spare.push_back(cell.object);
  ShowCells();
}

void RecyclingList::ScrollTo(size_t index) {
  const float hidden = Content()->Size().y - Viewport().Size().y;
  if (hidden <= 0) return;
  const float row = static_cast<float>(index / static_cast<size_t>(std::max(1, m_columns)));
  StopMovement();
  SetVerticalPosition(1 - Clamp01(row * (m_cellSize.y + m_spacing.y) / hidden));
  ShowCells();
}

SceneObject* RecyclingList::CellOf(size_t index) const {
  for (const Cell& cell : m_cells)
    if (cell.index == index) return cell.object;
  return nullptr;
}

void RecyclingList::OnLateFrame() {
  ScrollView::OnLateFrame();
  ShowCells();
}

void RecyclingList::ShowCells() {
  UIRect* content = Content();
  if (!content || !m_make) return;
  const Vec2 step = m_cellSize + m_spacing;
  if (step.y <= 0) return;
  // From the content's upper edge down.
  const Rect view = Viewport().LocalRect();
  const Vec3 corner =
      content->InverseTransformPoint(Viewport().TransformPoint({view.x, view.y + view.height}));
  const Rect all = content->LocalRect();
  const float top = all.y + all.height - corner.y;
  const size_t columns = static_cast<size_t>(std::max(1, m_columns));
  const size_t firstRow = static_cast<size_t>(std::max(0.0f, std::floor(top / step.y)));
  const size_t rowEnd = static_cast<size_t>(std::max(0.0f, std::ceil((top + view.height) / step.y)));
  const size_t first = firstRow * columns, end = std::min(rowEnd * columns, m_count);

  std::erase_if(m_cells, [&](const Cell& cell) {
    if (cell.index >= first && cell.index < end) return false;
    m_spare.push_back(cell.object);
    return true;
  });
  for (size_t index = first; index < end; ++index) {
    if (CellOf(index)) continue;
    Ref<SceneObject> cell;
    if (!m_spare.empty()) {
      cell = m_spare.back();
      m_spare.pop_back();
    }
    if (!cell) cell = &m_make(*content);
    m_cells.push_back({cell, index});
    UIRect& rect = static_cast<UIRect&>(cell->GetTransform());
    rect.PlaceAlong(0, static_cast<float>(index % columns) * step.x, m_cellSize.x);
    rect.PlaceAlong(1, static_cast<float>(index / columns) * step.y, m_cellSize.y);
    cell->SetActive(true);
    m_fill(index, *cell);
  }
  for (const auto& cell : m_spare)
    if (cell) cell->SetActive(false);
}

}  // namespace engine
