/*
 * Sets a named cooldown scale on all traps, which lasts until Withdraw cancels it by that name.
 */
#include "level/props/CDProp.h"

#include "config/ItemTables.h"
#include "core/UIViewName.h"
#include "level/props/PropProcessorFactory.h"
#include "traps/TrapManager.h"

namespace game {

REGISTER_PROP(CDProp)

void CDProp::Use() {
  // A Param of 20 gives 1 / 0.8 = 1.25; it must stay below 100. Without the cast, 20 / 100 would
  // be 0.
  TrapManager::Instance().SetCDScale(1 / (1 - static_cast<float>(Config->Param) / 100), "CDProp", -1);
  IsCompleted = true;
}

void CDProp::Withdraw() { TrapManager::Instance().CancelCDScale("CDProp"); }

IPropEffect* CDProp::GetEffect() { return OpenEffect(UIViewName::ApplyPropItem_ReduceCDBuff); }

}  // namespace game
