#include "ui/ingame/props/PropInfoView.h"

#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(PropInfoView)

void PropInfoView::InitOnce() {
  BindValueFrom(*m_name, m_vm->Name);
  BindValueFrom(*m_description, m_vm->Description);
}

void PropInfoView::Init() {
  m_vm->UpdateInfo(UIParameters().ID);
  // Clear of its slot, and of the next ones, which would cover it.
  const bool isInBar = UIParameters().IsBelongToRightBar;
  background->SetPivot(isInBar ? Vec2{1, 1} : Vec2{0, 0});
  background->SetAnchoredPosition(isInBar ? Vec2{-80, 68} : Vec2{-68, 80});
}

void PropInfoView::Refresh() {
  if (!IsAnimating()) ViewMotions::KeepOnScreen(*background);
}

}  // namespace game
