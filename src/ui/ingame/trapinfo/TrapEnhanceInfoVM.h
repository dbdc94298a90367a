#pragma once

#include <string>

#include "engine/interface/Sprite.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class TrapinfoConfigBase;

// How far a trap has grown in the lab, and what its next level takes.
class TrapEnhanceInfoVM : public ViewModelBase {
 public:
  TBindableValue<int> Level, ExtractPoint, EnhancePoint;
  TBindableValue<bool> IsMaxLevel, IsInStageLimit;
  TBindableValue<int> NextLevel, HoldingMat, RequireMat;
  TBindableValue<std::shared_ptr<Sprite>> LvBg, MatIcon;
  TBindableValue<std::string> UpRequire;
  int MatID = 0;

  // The plate behind a trap's level, by its quality.
  static std::shared_ptr<Sprite> LevelPlateOf(int trapID);

  virtual void UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo);
  void RefreshProperties() { UpdateProperties(); }
  void UpdateProperties() override;

 private:
  int m_trapID = 0;
};

}  // namespace game
