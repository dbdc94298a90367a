/*
 * Shows one of the counts in AccountMatVM, picked by the property name in its parameters. Init
 * fills the view; later the view model's event rewrites the text and makes the icon hop.
 */
#include "shop/counters/AccountMatCommonView.h"

#include "core/events/ui/Shop.h"
#include "shop/ShopHelper.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(AccountMatCommonView)

void AccountMatCommonView::InitOnce() {
  LongPressTipHelper::ExplainOnPress(m_tipArea, [this] {
    LongPressTipHelper::Open(*m_tipArea, I18NVM::TextOf(UIParameters().longPressTipKey));
  });
}

void AccountMatCommonView::Init() {
  m_addBtn->Owner().SetActive(!UIParameters().HideBtn);
  // The event doesn't name the material, so a change in either of the two makes the icon hop.
  m_subscriptions.Add<UIEvent::OnEnhanceMatlNumChange>({this, &AccountMatCommonView::OnNumChange});
  m_vm->GetMatValue();
  SetTextByShowType();
  m_icon->SetSprite(ItemLook{UIParameters().iconAtlas, UIParameters().iconName}.Icon());
}

void AccountMatCommonView::OnAddClick() {
  if (const Action onAdd = UIParameters().OnClickAdd) onAdd();
}

void AccountMatCommonView::OnNumChange() {
  SetTextByShowType();
  ShopHelper::Hop(m_icon->GetTransform(), 0, 10, 0.18f);
}

void AccountMatCommonView::SetTextByShowType() {
  m_value->SetText(m_vm->GetTargetValueText(UIParameters().property));
}

}  // namespace game
