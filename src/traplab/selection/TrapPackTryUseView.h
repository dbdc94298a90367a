#pragma once

#include "level/LevelViews.h"
#include "shop/traps/TrapPackItem.h"
#include "ui/UIView.h"

namespace game {

// Offers a pack of traps to a player who is stuck: an advert lends them for the level.
class TrapPackTryUseView : public UIView<TrapPackTryUseParams> {
 public:
  // Of the packs that the player lacks a trap of and that the level allows; -1 when there is none.
  static int DrawNotHoldingPackByWeight(int levelID);

  void InitOnce() override;
  void Init() override;
  void Refresh() override { packItem->OnUpdate(); }
  void Clear() override { packItem->Clear(); }

 private:
  void Lend();
  void Report(int payType) const;

  Widget<TrapPackItem> packItem{this, "Content/TrapPackItem"};
  Widget<Button> m_try{this, "FreeTry"}, m_mask{this, "Mask", {this, &TrapPackTryUseView::CloseSelf}};
  int packID = -1;  // stays from one opening to the next
};

}  // namespace game
