// What the cards of traps show.
#pragma once

#include "engine/base/Math.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"

namespace game {

class TrapCardVMBase : public TrapIconVM {
 public:
  const std::shared_ptr<const TrapinfoConfigBase>& TrapInfo() const { return m_trapInfo; }
};

// Of a card in a level.
class TrapCardVM : public TrapCardVMBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> TypeBackgroud;
  TBindableValue<std::string> LimitCount;
  TBindableValue<Color> CoinTextColor;
  TBindableValue<float> PlaceCDProgress;  // the share that is left
  TBindableValue<bool> IsIncreasedPrice;  // true for a moment at each rise
  bool HasLimited = false, IsWallType = false;
  bool Active = false;     // the trap can be placed now
  bool IsTooDear = false;  // for the coins that there are

  void UpdateInfo(std::shared_ptr<const TrapinfoConfigBase> trapInfo) override;
  void UpdateProperties() override;

 private:
  int total = -1;
  int m_curPrice = 0;
};

// Of a card of the selection or the manual.
class TrapCard2VM : public TrapCardVMBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> Background;

  void ChangeBackground(bool isActive);
};

}  // namespace game
