#pragma once

#include "engine/interface/Sprite.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class TrapinfoConfigBase;

// What recasting a trap's skills and its next break-up take, and what the player has of that.
class TrapSkillOperationInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> Level, HoldingLowRecast, RequireLowRecast, HoldingHighRecast, RequireHighRecast;
  TBindableValue<std::shared_ptr<Sprite>> LvBg, MatIcon;
  TBindableValue<int> HoldingBreakupTool, RequireBreakupTool;
  int LMatID = 0, RMatID = 0, LockItemID = 0;  // the low and the high stone, and what keeps a skill

  virtual void UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo);
  void UpdateProperties() override;

 private:
  int m_trapID = 0;
};

}  // namespace game
