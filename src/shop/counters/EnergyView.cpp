/*
 * Shows the account's energy beside its maximum and has the add button active while there is less
 * than 1. Changes of energy come from the view model, while Refresh copies the recovery time from
 * AccountManager. A change of that time rewrites the countdown in the tip, if it is open.
 */
#include "shop/counters/EnergyView.h"

#include "config/ROIGlobalConfig.h"
#include "config/StringUtils.h"
#include "core/UIViewName.h"
#include "online/AccountManager.h"
#include "shop/ShopHelper.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(EnergyView)

void EnergyView::InitOnce() {
  m_vm->UpdateProperties();
  m_vm->Energy.OnValueChanged(this, &EnergyView::OnEnergyChanged);
  // Sets the first state by hand. As the old value is 0, the icon also hops here if there is
  // energy.
  OnEnergyChanged(0, m_vm->Energy.Value());
  BindValueFrom(m_current, m_vm->Energy, [](int energy) { return StringUtils::FormatCurrency(energy, 0); });
  m_max->SetText(Format("/{0}", ROIGlobalConfig::Get().MaxEnergy));
  OnClick(m_add, [] { UIManager::OpenView(UIViewName::AddEnergyView); });
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &EnergyView::OpenTip});
  m_leftRecoveryTime.OnValueChanged(this, &EnergyView::OnLeftTimeChanged);
}

void EnergyView::Refresh() { m_leftRecoveryTime = AccountManager::Instance().EnergyRecoveryLeftTime; }

void EnergyView::OnEnergyChanged(int old, int now) {
  m_add->Owner().SetActive(now < 1);
  if (now > old) ShopHelper::Hop(m_icon, 0, 34, 0.25f);
}

void EnergyView::OpenTip() {
  m_tip = LongPressTipHelper::Open(*m_tipArea, I18NVM::TextOf("LongPressTip_Menu_Health"));
  OnLeftTimeChanged();
}

void EnergyView::OnLeftTimeChanged() {
  // At the maximum or above, the tip's addition is left as it is.
  if (!m_tip.IsOpen() || m_vm->Energy.Value() >= ROIGlobalConfig::Get().MaxEnergy) return;
  const int seconds = m_leftRecoveryTime.Value();
  // 125 seconds become 2 and "05".
  ShopHelper::Say(m_tip.As<LongPressTipView>()->UseAdditionContent(), "Energy_Recovery_Tip", seconds / 60,
                  Format("{0:00}", seconds % 60));
}

}  // namespace game
