/*
 * Reads the two material counts from the save into watched values, whose change ends in
 * OnValueChanged and from there in one event without details. Listeners then ask for their text by
 * name.
 */
#include "shop/counters/AccountMatVM.h"

#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/events/ui/Shop.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(AccountMatVM)

void AccountMatVM::GetMatValue() {
  EnergyCrystal = GameDataTool::GetROIItemCount(ROIGlobalConfig::Get().EnergyCrystal);
  EnhanceCommonItem = GameDataTool::GetROIItemCount(ROIGlobalConfig::Get().EnhanceCommonItem);
}

std::string AccountMatVM::GetTargetValueText(std::string_view property) const {
  if (property == "EnergyCrystal") return ToText(EnergyCrystal.Value());
  return property == "EnhanceCommonItem" ? ToText(EnhanceCommonItem.Value()) : "";
}

void AccountMatVM::OnValueChanged() {
  EventManager_::Instance().DispatchEvent<UIEvent::OnEnhanceMatlNumChange>();
}

}  // namespace game
