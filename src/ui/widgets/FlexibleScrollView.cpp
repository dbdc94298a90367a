/*
 * Swaps the kind of view that serves as a cell: the old cells go, and new makers and fillers are
 * set.
 */
#include "ui/widgets/FlexibleScrollView.h"

namespace game {

REGISTER_CLASS(FlexibleScrollView)

void FlexibleScrollView::SetItemViewName(std::string viewName) {
  SetCount(0);
  // The list has to let go of its cells before their views are closed below.
  ForgetCells();
  for (const OpenedView& item : std::exchange(m_items, {})) UIManager::CloseView(item);
  const auto make = [this, viewName](UIRect& content) -> SceneObject& {
    return m_items.emplace_back(UIManager::OpenView(viewName, {.parent = &content}))->Owner();
  };
  const auto fill = [this](size_t index, SceneObject& cell) {
    cell.Get<IUIView>()->ResetView(m_parametersOf(index));
  };
  SetCells(make, fill);
}

}  // namespace game
