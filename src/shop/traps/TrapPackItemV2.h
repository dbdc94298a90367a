#pragma once

#include "shop/traps/TrapPackCard.h"
#include "ui/UIView.h"

namespace game {

namespace UIEvent {
struct OnVIPSelectPackClick;
}

struct TrapPackChoiceParams {
  bool IsCoinPack = false;
  int PackID = 0;
  Delegate<void(int packID)> SelectCallback;  // -1 for the coins
};

// A pack of traps, or coins, that a VIP can choose.
class TrapPackItemV2 : public UIView<TrapPackChoiceParams, TrapPackCard> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void OnClickBg();
  void OnBgSelect(const UIEvent::OnVIPSelectPackClick& click);

  Widget<SceneObject> m_border{this, "Border"};
};

}  // namespace game
