#pragma once

#include "engine/interface/Sprite.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

namespace game {

// A trap's texts with its pictures.
class TrapIconVM : public TrapBaseInfoVM {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Icon, TypeIcon;
  int ID = 0;

  void UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) override;
  void SetLock(bool isLocked);
};

}  // namespace game
