/*
 * Shows one offer of tools for a trap and sells it for money through Store. The offer comes in the
 * parameters, while the held count and the bought mark are read from GameDataTool. After a
 * purchase the goods are granted, the mark is set and the card is drawn again from that data.
 */
#include "shop/daily/BreakToolItemV2.h"

#include "engine/interface/UIRect.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/dialogs/BuyCheckView.h"
#include "traplab/GrowthRules.h"
#include "ui/UISpriteResources.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(BreakToolItemV2)

void BreakToolItemV2::InitOnce() {
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &BreakToolItemV2::OnPressDown});
}

void BreakToolItemV2::Init() {
  // Starts without an offset; BreakToolsPack shifts its upper row after opening the items.
  MoveBg(0, 0);
  m_buy->Offer(Store::kBreakTools, false);
  m_icon->SetSprite(UISpriteResources::TrapIcon(ShopHelper::TrapOfTool(UIParameters().toolsID)));
  ResfreshCount();
}

void BreakToolItemV2::MoveBg(float x, float y) { m_bg->SetAnchoredPosition({x, y}); }

void BreakToolItemV2::ResfreshCount() {
  const int tool = UIParameters().toolsID;
  const int trap = ShopHelper::TrapOfTool(tool), held = GameDataTool::GetTrapBreakUpToolCount(trap);
  // The smaller number is shown: room for 3 and an offer of 5 give "+3".
  m_gain->SetText(
      Format("+{0}", std::min(GameDataTool::GetTrapBreakUpToolRoom(tool), UIParameters().ItemCount)));
  m_hasCount->SetText(GrowthRules::TextOfTools(trap, held));
  m_fill->SetFillAmount(GrowthRules::ShareOfTools(trap, held));
  const bool isBought = GameDataTool::GetBreakToolIsBought(tool);
  m_mask->SetActive(isBought);
  m_gain->Owner().SetActive(!isBought);
  m_tipArea->Owner().SetActive(!isBought);
}

void BreakToolItemV2::OnPressDown() {
  LongPressTipHelper::Open(*m_tipArea, BuyCheckViewBreakTool::Describe(UIParameters().toolsID));
}

void BreakToolItemV2::OnBuyBtnClick() {
  // The mask doesn't decide this: the saved mark is checked before Store is asked.
  if (GameDataTool::GetBreakToolIsBought(UIParameters().toolsID))
    return UIUtilities::ShowTip("BreakTools_IsBought");
  // What was offered, though the day's offers may have changed when the player has decided.
  Store::Buy(Store::kBreakTools, [this, offer = UIParameters()] { OnBuySuccess(offer); });
}

void BreakToolItemV2::OnBuySuccess(const Params& offer) {
  // No coins are set, because Store has dealt with the payment. The mark is set for the tool of
  // the captured offer.
  const Purchase purchase{.goods = {{offer.toolsID, offer.ItemCount}},
                          .settle = [tool = offer.toolsID] { GameDataTool::SetBreakToolBought(tool); }};
  purchase.Do();
  // Has to follow Do, which changes what is read here.
  ResfreshCount();
}

}  // namespace game
