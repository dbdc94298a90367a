/*
 * Shows one trap of a group and reports a tap on it as an event.
 */
#include "shop/trapshop/TrapSellItem.h"

#include "core/EventManager_.h"
#include "core/events/ui/TrapShop.h"
#include "traplab/TrapLabManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapSellItem)

void TrapSellItem::InitOnce() {
  // Reads the members at the time of the tap, so this one handler follows whatever ShowTrap stored
  // last.
  OnClick(m_button, [this] {
    EventManager_::Instance().DispatchEvent(UIEvent::OnTrapLabTrapItemClick{itemIndex, tabIndex});
  });
}

void TrapSellItem::ShowTrap(int index, int key, bool isSelected) {
  itemIndex = index;
  tabIndex = key;
  m_icon->SetSprite(UISpriteResources::TrapIcon(TrapLabManager::Instance().GetTrapIDByIndex(index, key)));
  m_select->SetActive(isSelected);
}

}  // namespace game
