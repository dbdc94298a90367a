#include "online/cloud/FileSaveView.h"

#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(FileSaveView)

void FileSaveView::InitOnce() {
  OnClick(m_local, [this] { Choose(Local); });
  OnClick(m_cloud, [this] { Choose(Cloud); });
}

void FileSaveView::Choose(Choice choice) {
  const auto solve = UIParameters().OnSolveConflict;
  CloseSelf();
  if (solve) solve(choice);
}

}  // namespace game
