#include "ui/widgets/FlexibleScrollView.h"

namespace game {

REGISTER_CLASS(FlexibleScrollView)

void FlexibleScrollView::SetItemViewName(std::string viewName) {
  const auto make = [viewName](UIRect& content) -> SceneObject& {
    return UIManager::OpenView(viewName, {.parent = &content})->Owner();
  };
  const auto fill = [this](size_t index, SceneObject& cell) {
    cell.Get<IUIView>()->ResetView(m_parametersOf(index));
  };
  SetCells(make, fill);
}

}  // namespace game
