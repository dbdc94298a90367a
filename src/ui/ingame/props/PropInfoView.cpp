#include "ui/ingame/props/PropInfoView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "ui/UIAnimation.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(PropInfoView)

void PropInfoView::Init() {
  const ROIItemConfig* prop = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().ID);
  if (!prop) return CloseSelf();
  SetTextAndFont(*m_name, prop->NameKey);
  SetUsingFont(*m_description).SetText(I18NVM::TextOf(prop->DescriptionKey, prop->Param));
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
