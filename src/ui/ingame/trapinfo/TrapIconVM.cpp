#include "ui/ingame/trapinfo/TrapIconVM.h"

#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(TrapIconVM)

void TrapIconVM::UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) {
  if (!trapInfo) return;
  TrapBaseInfoVM::UpdateInfo(trapInfo);
  constexpr const char* kSites[] = {"Choose_icon_ground", "Choose_icon_wall", "Choose_icon_replace",
                                    "Choose_icon_sky"};
  ID = trapInfo->BaseInfo.ID;
  TypeIcon =
      UISpriteResources::LoadSprite("TrapType", kSites[static_cast<int>(SiteOf(trapInfo->BaseInfo.Type))]);
  SetLock(false);
}

void TrapIconVM::SetLock(bool isLocked) {
  Icon =
      isLocked ? UISpriteResources::LoadSprite("TrapIcons", "trap-locked") : UISpriteResources::TrapIcon(ID);
}

}  // namespace game
