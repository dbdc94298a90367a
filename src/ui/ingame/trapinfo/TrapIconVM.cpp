/*
 * Adds a trap's icon and the sign of its site to the texts of TrapBaseInfoVM.
 */
#include "ui/ingame/trapinfo/TrapIconVM.h"

#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(TrapIconVM)

void TrapIconVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  if (!trapInfo) return;
  TrapBaseInfoVM::UpdateInfo(trapInfo);
  ID = trapInfo->BaseInfo.ID;
  TypeIcon = SignOf(SiteOf(trapInfo->BaseInfo.Type));
  // Needs the ID set above to find the icon. Every update shows the trap unlocked, so
  // SetLock(true) has to come after it.
  SetLock(false);
}

void TrapIconVM::SetLock(bool isLocked) {
  Icon =
      isLocked ? UISpriteResources::LoadSprite("TrapIcons", "trap-locked") : UISpriteResources::TrapIcon(ID);
}

}  // namespace game
