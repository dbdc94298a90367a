/*
 * Keeps one trap of the lab's list selected and offers the button that fits its state. Arrow
 * steps, card clicks, tab changes and rebuilds all end in Select, which sets the index, frames the
 * card, fills the sheet and chooses the button. Buying, the shop and the enhance panel get Rebuild
 * as their callback, which arranges the cards again and tries to keep the same trap. TrapID reads
 * the list at the current index, so the list must not be empty when it is called.
 */
#include "traplab/oldlab/TrapLabOverview.h"

#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "traplab/oldlab/TrapCard_Lab.h"
#include "traps/TrapManager.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapLabOverview)

void TrapLabOverview::InitOnce() {
  LabOverview::InitOnce();
  const Action rebuild = {this, &TrapLabOverview::Rebuild};
  m_sheet->OnStep([this](int direction) { Step(_currentSelTrapIndex, direction); });
  OnClick(_coinBtn, [this, rebuild] { LabCatalogue::Buy(TrapID(), rebuild); });
  OnClick(_packBtn, [rebuild] { UIUtilities::OpenShop("LabOverview", ShopPage::TrapPack, rebuild); });
  OnClick(_levelBtn, [this] { LabParts::TellUnlockLevel(TrapID()); });
  OnClick(_enhanceBtn, [this] { OpenEnhancePanel(false); });
  OnClick(_enhanceAbleBtn, [this] { OpenEnhancePanel(false); });
  OnClick(_breakAbleBtn, [this] { OpenEnhancePanel(true); });
}

void TrapLabOverview::Show() {
  LabOverview::Show();
  // Asked after the base has run: a view that is closed by then doesn't listen for card clicks.
  if (!IsClosed())
    m_whileSeen.Add<UIEvent::TrapSelectingView_ShowTrapInfo>({this, &TrapLabOverview::OnCardClicked});
}

void TrapLabOverview::Init() {
  Begin();
  // With an empty list TrapID would read past its end, so the view closes before anything is
  // selected.
  if (_trapIndex2ID.empty()) return CloseSelf();
  Select(0);
  LabParts::ResumeSkillChoice({this, &TrapLabOverview::Rebuild});
}

void TrapLabOverview::Refresh() {
  // _isHold is what the buttons were last set for. They are set again only when ownership has
  // changed since, while the price's colour follows the coins on each refresh.
  if (_isHold != GameDataTool::HasTrap(TrapID())) SetTrapBtnState();
  const bool isAffordable = GameDataTool::GetCoin() >= _coinPrice;
  _coinBtn->SetInteractable(isAffordable);
  _trapCoinPrice->SetColor(isAffordable ? _normalSourceTextColor : _disableTextColor);
}

void TrapLabOverview::Clear() {
  LabOverview::Clear();
  m_sheet->Clear();
}

void TrapLabOverview::OpenCard(int trapID, size_t) {
  _trapCards.Open(UIViewName::TrapCard_Lab, _cardsContent, TrapCard_Lab::Params{LabParts::ConfigOf(trapID)});
}

void TrapLabOverview::Select(size_t index) {
  _currentSelTrapIndex = index;
  // The same index serves the cards and _trapIndex2ID, so both must stay in the same order.
  for (size_t i = 0; i < _trapCards.Count(); ++i) _trapCards.At(i)->As<TrapCard_Lab>()->SetFrame(i == index);
  m_sheet->ShowTrapInfo(TrapID());
  SetTrapBtnState();
}

void TrapLabOverview::Step(size_t from, int direction) {
  Select(LabCatalogue::Step(_trapIndex2ID, from, direction,
                            [this](int id) { return LabCatalogue::IsIn(_typeComparer, id); }));
}

// The first of the tab follows the last of all.
void TrapLabOverview::OnTabChanged() { Step(_trapIndex2ID.size() - 1, 1); }

void TrapLabOverview::OnCardClicked(const UIEvent::TrapSelectingView_ShowTrapInfo& event) {
  const auto found = std::ranges::find(_trapIndex2ID, event.trapinfoConfig->BaseInfo.ID);
  if (found != _trapIndex2ID.end()) Select(static_cast<size_t>(found - _trapIndex2ID.begin()));
}

bool TrapLabOverview::Locate(int trapID) {
  if (!LabOverview::Locate(trapID)) return false;
  // The base only tells whether the trap was found; Select then brings the frame, the sheet and
  // the buttons in line with the index.
  Select(_currentSelTrapIndex);
  return true;
}

void TrapLabOverview::Rebuild() {
  // This runs as a callback of shops and panels, which may come after the view has closed.
  if (IsClosed()) return;
  // The ID is kept and not the index, because after the cards are arranged again the same index
  // may mean another trap. If the trap can't be found any more, the first one is selected.
  const int selected = TrapID();
  RefreshCardsArrange();
  if (!Locate(selected)) Select(0);
}

void TrapLabOverview::SetTrapBtnState() {
  using enum LabCatalogue::Source;
  using enum TrapCard_Lab::TrapEnhanceState;
  const int id = TrapID();
  _isHold = GameDataTool::HasTrap(id);
  // The growth state is read from the selected card, so the cards must have been opened before
  // this.
  const auto state = _trapCards.At(_currentSelTrapIndex)->As<TrapCard_Lab>()->GetState();
  _enhanceBtn->Owner().SetActive(_isHold && state == NoImprove);
  _enhanceAbleBtn->Owner().SetActive(_isHold && state == EnhanceAble);
  _breakAbleBtn->Owner().SetActive(_isHold && state == BreakAble);
  // An owned trap gets the source None, which hides the three ways to get it, and a trap not owned
  // hides the three growth buttons. So at most one of the six is active.
  const LabCatalogue::Source source = _isHold ? None : LabCatalogue::SourceOf(id);
  _coinBtn->Owner().SetActive(source == Coin);
  _packBtn->Owner().SetActive(source == Pack);
  _levelBtn->Owner().SetActive(source == Level);
  // Kept for Refresh, which compares it with the player's coins.
  _coinPrice = LabCatalogue::PriceOf(id);
  SetUsingFont(_trapCoinPrice).SetText(LabCatalogue::ListedPriceText(id));
  SetUsingFont(_trapPackSource).SetText(LabCatalogue::PackName(id));
  _trapLevelSource->SetText(TrapManager::CheckTrapSource(id));
}

void TrapLabOverview::OpenEnhancePanel(bool isGoBreak) {
  LabPageParams page = PageParams();
  page.isGoBreak = isGoBreak;
  UIManager::OpenView(UIViewName::TrapEnhancePanel, page, {.closed = {this, &TrapLabOverview::Rebuild}});
}

void TrapLabOverview::ClickBreakStoneAdd() {
  // The view is hidden, not closed. When the wheel closes, Show runs and adds the listener for
  // card clicks again.
  Hide();
  UIManager::OpenView(UIViewName::TurnTableView, ViewOptions{.closed = {this, &TrapLabOverview::Show}});
  AudioManager::Instance().PlaySuspendAudio();
}

}  // namespace game
