/*
 * Draws one trap icon and reports a tap as an event; the tap doesn't mark the icon, as that is
 * left to a listener that calls SetSelect.
 */
#include "shop/traps/PackTrapItem.h"

#include "core/EventManager_.h"
#include "core/events/ui/TrapShop.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(PackTrapItem)

void PackTrapItem::Init() {
  SetSelect(false);
  m_icon->SetSprite(UISpriteResources::TrapIcon(UIParameters().iconID));
}

void PackTrapItem::OnBtnClick() {
  EventManager_::Instance().DispatchEvent(UIEvent::OnTrapLabPackItemClick{
      .trapIndex = UIParameters().ItemIndex, .packIndex = UIParameters().PackIndex});
}

}  // namespace game
