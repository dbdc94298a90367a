/*
 * Hosts the wheel: it loads the table if needed, opens the TableView and moves its own buttons
 * aside during a turn. The wheel calls ShowAnim and HideAnim on this screen, and the screen asks
 * the wheel whether it is busy before it closes.
 */
#include "shop/wheel/TurnTableView.h"

#include "core/UIViewName.h"
#include "engine/interface/UIRect.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TweenMode.h"
#include "shop/counters/CoinView.h"
#include "shop/wheel/TurnTableManager.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TurnTableView)

void TurnTableView::InitOnce() {
  originCloseBtnPos = m_closeRect->AnchoredPosition();
  originCoinRootPos = m_coinRoot->AnchoredPosition();
}

void TurnTableView::Init() {
  m_Mask->SetActive(false);
  ShowAnim();
  coinview.Open(UIViewName::CoinView, m_coinRoot, CoinView::Params{});
  m_loading = UIManager::Instance().StartRoutine(LoadItemData());
}

// Keeps the routine from opening a wheel on a closed screen.
void TurnTableView::Clear() { m_loading.Stop(); }

// Without an answer it waits until the player leaves.
Routine TurnTableView::LoadItemData() {
  TurnTableManager& wheel = TurnTableManager::Instance();
  const auto isSound = [&wheel] {
    return wheel.GetItemCount() >= 1 && wheel.GetItemCount() <= TurnTableManager::kSlots;
  };
  // A table kept from an earlier visit is used without a new request.
  if (!isSound()) {
    m_Loading->SetActive(true);
    const Task<bool> load = wheel.LoadItemData();
    while (!load.IsDone() || !load.Result()) co_await NextFrame();
  }
  m_Loading->SetActive(false);
  if (isSound()) {
    m_tableView.Open(UIViewName::TableView, m_tableRoot, TableView::Params{m_Mask.Get()});
    co_return;
  }
  // Reached when the answer has no sections, or more than the eight that fit.
  UIUtilities::ShowTip("TurnTable_NoData");
  CloseSelf();
}

void TurnTableView::MoveButtons(float height) {
  // The touch area that ends a turn is on only while the buttons are moved away.
  m_Touch->Owner().SetActive(height != 0);
  for (const auto& [rect, rest] :
       {std::pair{m_coinRoot.Get(), originCoinRootPos}, std::pair{m_closeRect.Get(), originCloseBtnPos}})
    DoAnchoredTranslate(*rect, {rest.x, rest.y + height, 0}, 0.25f, TweenMode::Smooth).SetIsUnscaleTime(true);
}

void TurnTableView::StopRotating() {
  if (TableView* wheel = m_tableView.At(0)) wheel->StopRotatingAnim();
}

void TurnTableView::Cancel() {
  // There is no wheel until the table has loaded, and then leaving is allowed. A busy wheel makes
  // this do nothing, whereas OnClose ends the turn instead.
  if (const TableView* wheel = m_tableView.At(0); !wheel || !wheel->IsBusy()) CloseSelf();
}

void TurnTableView::OnClose() {
  if (const TableView* wheel = m_tableView.At(0); wheel && wheel->IsBusy()) return StopRotating();
  CloseSelf();
}

}  // namespace game
