/*
 * Binds the current and the total candy of a view model to two texts, the total with a slash
 * before it, as in "/120", and gives the tip area an explanation on a press.
 */
#include "ui/screens/levels/MenuCandyCountView.h"

#include "ui/binding/Bindings.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(MenuCandyCountView)

void MenuCandyCountView::InitOnce() {
  BindValueFrom(m_current, m_vm->CurrentCandy);
  BindValueFrom(m_total, m_vm->TotalCandy, [](const int& total) { return Format("/{0}", total); });
  LongPressTipHelper::ExplainOnPress(m_tipArea, "LongPressTip_Menu_Candy");
}

void MenuCandyCountView::RefreshData() { m_vm->InitProperties(); }

}  // namespace game
