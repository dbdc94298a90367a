/*
 * Sets up one tab of the trap groups. The tab with key 0 begins switched on, and a tab that is
 * switched on later sends its key as an event.
 */
#include "shop/trapshop/TrapTypeLab.h"

#include "core/EventManager_.h"
#include "core/events/ui/TrapShop.h"
#include "engine/interface/Toggle.h"
#include "shop/ShopHelper.h"
#include "traplab/TrapLabManager.h"

namespace game {

REGISTER_CLASS(TrapTypeLab)

void TrapTypeLab::InitOnce() {
  m_toggle->Changed().Add([this](bool isOn) {
    if (isOn) EventManager_::Instance().DispatchEvent(UIEvent::ChangeTrapLabTrapType{UIParameters().TypeKey});
  });
}

void TrapTypeLab::Init() {
  m_toggle->SetIsOn(UIParameters().TypeKey == 0, false);
  m_toggle->SetGroup(UIParameters().group);
  ShopHelper::Write(m_label, TrapLabManager::GetTypeNameByKey(UIParameters().TypeKey));
}

// Takes the toggle out of the group it shares with the other tabs.
void TrapTypeLab::Clear() { m_toggle->SetGroup(nullptr); }

}  // namespace game
