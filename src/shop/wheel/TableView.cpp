/*
 * Lays out the wheel, takes the payment and turns the shaft to the slot that was drawn. Pay and
 * the ad button both lead to StartTurn, which draws and grants first; Rotate then only acts out a
 * result that is already settled, and FinishTurn shows the rewards. m_turn ties these together: it
 * is filled in StartTurn, emptied in FinishTurn, and keeps the view busy in between.
 */
#include "shop/wheel/TableView.h"

#include "config/AudioType.h"
#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/LuckySpinnerEvent.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/interface/UIRect.h"
#include "engine/scene/Time.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/TweenMode.h"
#include "savedata/GameDataTool.h"
#include "shop/ADManager.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "shop/wheel/TableItem.h"
#include "shop/wheel/TurnTableManager.h"
#include "shop/wheel/TurnTableView.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/RuleNotice.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TableView)

void TableView::InitOnce() {
  // Read once, before a tween has moved the part, because Init and ShowButtons both measure from
  // it.
  originBottomPos = m_bottom->AnchoredPosition();
  m_coinBtn->OnPress([this] { Pay(CostType::Coins, TurnTableManager::Instance().Price(), 1); });
  m_tenBtn->OnPress([this] { Pay(CostType::TenDraws, TurnTableManager::Instance().TenDrawPrice(), 10); });
  OnClick(m_tipBtn, [] { UIManager::OpenView<RuleNotice>({"IAP_Tip_Title", "IAP_Tip_Content"}); });
}

void TableView::Init() {
  constexpr float kPointerAngles[] = {0, -180, -90, -270};
  // The angles stand in the order of PointerDir, so right gives -90 and left -270.
  m_dir->SetLocalEulerAngles({0, 0, kPointerAngles[static_cast<int>(pointDir)]});
  m_bottom->SetAnchoredPosition(originBottomPos);
  ShowTurning(false);
  SetItems();
  Refresh();
}

void TableView::SetItems() {
  for (int slot = 0; slot < TurnTableManager::kSlots; ++slot) {
    // This is the middle of the section: slot 0 lies at -22.5 degrees, slot 2 at -112.5.
    const float angle =
        TurnTableManager::startAngle - TurnTableManager::kSlotAngle * static_cast<float>(slot);
    TableItemList.Open(UIViewName::TableItem, m_container, TableItem::Params{angle, slot});
  }
}

void TableView::Refresh() {
  const TurnTableManager& wheel = TurnTableManager::Instance();
  m_coinBtn->SetLabel(I18NVM::TextOf("TurnTable_StartByCoin", wheel.Price()));
  m_tenBtn->SetLabel(I18NVM::TextOf("TurnTable_StartByCoin_10", wheel.TenDrawPrice()));
  m_adBtn->SetLabel(I18NVM::TextOf("TurnTable_AdsLeft", RestNum(), ROIGlobalConfig::Get().TurnTableAdLimit));
  m_coinBtn->SetAvailable(!IsBusy());
  m_tenBtn->SetAvailable(!IsBusy());
  m_adBtn->SetAvailable(!IsBusy() && RestNum() >= 1);
}

// What a turn has brought is told, whatever closes the wheel.
void TableView::Clear() {
  // The routine goes first, so that it can't start a new tween after the old one has been stopped.
  m_rotating.Stop();
  rotateTween.StopImmediately();
  // FinishTurn empties m_turn itself. Without save data the reset below drops the turn unshown.
  if (GameDataTool::HasData()) FinishTurn();
  m_turn.reset();
}

// Paying

bool TableView::IsBusy() const { return m_turn || ADManager::Instance().WatingAd_; }

int TableView::RestNum() {
  const ROIGlobalConfig& economy = ROIGlobalConfig::Get();
  return economy.TurnTableAdLimit -
         GameDataTool::GetROIItemBuyTimes(economy.TurnTableAdID, ShopHelper::Now(), RefreshType::Day);
}

// m_rewardsSeenAt begins at -1, so the first turn isn't held up by the half second.
bool TableView::IsReady() const { return !IsBusy() && Time::UnscaledNow() > m_rewardsSeenAt + 0.5f; }

void TableView::Pay(CostType costType, int price, int draws) {
  if (!IsReady()) return;
  if (GameDataTool::GetCoin() < price) return UIUtilities::CoinNotEnoughTip("gallery");
  if (StartTurn(costType, price, draws)) ShopHelper::Play(AudioType::ui_pay_diamond);
}

void TableView::OnAdBtnClick() {
  if (!IsReady()) return;
  ADManager::Instance().ShowRewardADFor(*this, [this] { StartTurn(CostType::Ad, 0, 1); });
}

// A turn

// All that it brings is the player's before the wheel moves.
bool TableView::StartTurn(CostType costType, int price, int draws) {
  std::vector<TableItemConfig> drawn;
  for (int i = 0; i < draws; ++i) drawn.push_back(TurnTableManager::Instance().TakeoutOne());
  // Nothing has been charged or counted yet, so the turn can still be given up here.
  if (drawn[0].item_Reward.empty()) {
    Log::Error("TurnTable ItemConfig is Default");
    return false;
  }
  Purchase purchase{.source = PropComeFromType::LuckySpinner};
  for (const TableItemConfig& draw : drawn)
    for (const auto& [id, count] : draw.item_Reward) purchase.goods.push_back({id, count});
  purchase.settle = [=] {
    // For an ad the price is 0, and it is the count for the day that goes up.
    GameDataTool::CostCoin(price, PropCostForType::LuckySpinner);
    if (costType == CostType::Ad)
      GameDataTool::SetBuyTimes(ROIGlobalConfig::Get().TurnTableAdID, 1, ShopHelper::Now(), RefreshType::Day);
  };
  // The view may be gone when this is called, so it holds a Ref and tests it.
  const auto seen = [self = Ref(this)] {
    if (self) self->m_rewardsSeenAt = Time::UnscaledNow();
  };
  // With ten draws the wheel stops at the slot of the first, while the purchase holds the goods of
  // them all. This must be set before Rotate starts, which reads the slot.
  m_turn = Turn{drawn[0].item_Index, purchase.Make({.areToolsApart = true, .cb = seen})};
  m_rotating = UIManager::Instance().StartRoutine(Rotate());
  for (const TableItemConfig& draw : drawn)
    EventManager_::Instance().DispatchEvent(
        LuckySpinnerEvent::GetReward{static_cast<int>(costType), draw.item_Reward});
  return true;
}

Routine TableView::Rotate() {
  ShopHelper::Play(AudioType::turntable_BGM);
  ShowButtons(false);
  // Waits out the 0.25 seconds in which the buttons slide away.
  co_await RealSeconds(0.3);
  ShowTurning(true);
  const float edge = -TurnTableManager::kSlotAngle * static_cast<float>(m_turn->slot);
  // Picks a point inside the section. For slot 2 the edge is -90, and an offset of 1 leaves -134
  // to -91.
  const float landing =
      Random::Range(edge - TurnTableManager::kSlotAngle + turnAngleAreaOffset, edge - turnAngleAreaOffset);
  const auto wholeTurns = static_cast<float>(Random::Range(MinTurn, MaxTurn + 1));
  // Adding the present angle cancels the tilt left by the last turn, since the axis is -z. From 30
  // degrees, with a landing of -112 and two whole turns, the shaft turns by 638 and ends at -608,
  // which is 112, and so brings slot 2 to the top.
  rotateTween =
      DoLocalRotation(m_shaft, landing + 360 * wholeTurns + m_shaft->LocalEulerAngles().z, {0, 0, -1}, 5)
          .SetCustomCurve("TurnTable")
          .SetIsUnscaleTime(true)
          .OnCompleted({this, &TableView::FinishTurn});
}

void TableView::FinishTurn() {
  // Emptied before anything else happens, so a second call finds no turn and the rewards are shown
  // once.
  const std::optional<Turn> turn = std::exchange(m_turn, std::nullopt);
  if (!turn) return;
  ShowButtons(true);
  ShowTurning(false);
  if (turn->showRewards) turn->showRewards();
}

void TableView::ShowButtons(bool areShown) {
  DoAnchoredTranslate(m_bottom, {originBottomPos.x, originBottomPos.y - (areShown ? 0 : 1000), 0}, 0.25f,
                      TweenMode::Smooth)
      .SetIsUnscaleTime(true);
  if (auto* screen = Owner().GetInParents<TurnTableView>())
    areShown ? screen->ShowAnim() : screen->HideAnim();
}

void TableView::ShowTurning(bool isTurning) {
  m_effect->SetActive(isTurning);
  if (SceneObject* mask = UIParameters().mask) mask->SetActive(isTurning);
}

}  // namespace game
