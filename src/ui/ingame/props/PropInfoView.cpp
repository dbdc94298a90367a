#include "ui/ingame/props/PropInfoView.h"

#include "ui/UIAnimation.h"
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
  background->SetPivot(UIParameters().IsBelongToRightBar ? Vec2{1, 1} : Vec2{0, 0});
  background->SetAnchoredPosition({});
}

void PropInfoView::Refresh() {
  if (!IsAnimating()) ViewMotions::KeepOnScreen(*background);
}

Routine PropInfoView::ShowAnimation() {
  co_await UIAnimation::PopIn(GetTransform(), 0.15f, TweenMode::Parabola);
}
Routine PropInfoView::HideAnimation() {
  co_await UIAnimation::PopOut(GetTransform(), 0.1f, TweenMode::Accelerated);
}

}  // namespace game
