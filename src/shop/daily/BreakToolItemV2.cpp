#include "shop/daily/BreakToolItemV2.h"

#include "config/TrapGrowthTables.h"
#include "engine/interface/UIRect.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "shop/dialogs/BuyCheckView.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(BreakToolItemV2)

void BreakToolItemV2::InitOnce() {
  m_buy->OnPress({this, &BreakToolItemV2::OnBuyBtnClick});
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &BreakToolItemV2::OnPressDown});
}

void BreakToolItemV2::Init() {
  MoveBg(0, 0);
  m_buy->Offer(Store::kBreakTools, false);
  m_icon->SetSprite(UISpriteResources::TrapIcon(ShopHelper::TrapOfTool(UIParameters().toolsID)));
  ResfreshCount();
}

void BreakToolItemV2::Clear() { UIManager::CloseView(m_tip); }
void BreakToolItemV2::MoveBg(float x, float y) { m_bg->SetAnchoredPosition({x, y}); }

void BreakToolItemV2::ResfreshCount() {
  const int tool = UIParameters().toolsID;
  const int gained = GameDataTool::GetTrapBreakUpToolCountByToolID(tool);
  const int room = TrapEnhanceGlobalSetting::Get().BreakToolTotalLimit - gained;
  m_gain->SetText(Format("+{0}", std::max(0, std::min(room, UIParameters().ItemCount))));
  m_hasCount->SetText(ToText(gained));
  m_fill->SetFillAmount(static_cast<float>(gained) / 10);
  const bool isBought = GameDataTool::GetBreakToolIsBought(tool);
  m_mask->SetActive(isBought);
  m_gain->Owner().SetActive(!isBought);
  m_tipArea->Owner().SetActive(!isBought);
}

void BreakToolItemV2::OnPressDown() {
  m_tip = LongPressTipHelper::Open({.content = BuyCheckViewBreakTool::Describe(UIParameters().toolsID),
                                    .useWorldPos = true,
                                    .worldPos = GetTransform().Position()});
}

void BreakToolItemV2::OnBuyBtnClick() {
  if (GameDataTool::GetBreakToolIsBought(UIParameters().toolsID))
    return UIUtilities::ShowTip("BreakTools_IsBought");
  Store::Buy(Store::kBreakTools, {this, &BreakToolItemV2::OnBuySuccess});
}

void BreakToolItemV2::OnBuySuccess() {
  const auto [tool, count] = UIParameters();
  GameDataTool::SetBreakToolBought(tool);
  UIUtilities::GetItemAndShow({{tool, count}}, PropComeFromType::Shop);
  ResfreshCount();
}

}  // namespace game
