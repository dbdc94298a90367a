/*
 * Runs the card grid of both labs' first screens: Begin selects the first tab and fills the grid,
 * a tab shows or hides cards, and an event scrolls to one. _trapIndex2ID and _trapCards run in
 * parallel, so OpenCard must add exactly one card per call, in order.
 */
#include "traplab/LabOverview.h"

#include "engine/interface/Layout.h"
#include "engine/interface/ScrollView.h"
#include "fx/sound/AudioManager.h"
#include "shop/ShopPanelV2.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

void LabOverview::InitOnce() {
  OnClick(m_shop, [] { UIUtilities::OpenShop("LabOverview", ShopPage::TrapPack); });
  for (int group = 0; Toggle * tab : m_tabs)
    tab->Changed().Add([this, group = static_cast<LabCatalogue::Group>(group++)](bool isOn) {
      AudioManager::Instance().PlayClickCommonAudio();
      if (isOn && group != _typeComparer) TabChange(group);
    });
}

void LabOverview::Show() {
  UIView::Show();
  // The base's Show may leave the view closed, and then it must not listen.
  if (!IsClosed()) m_whileSeen.Add<UIEvent::LocateTrapOverviewTrap>({this, &LabOverview::OnLocateTrap});
}

void LabOverview::Hide() {
  UIView::Hide();
  m_whileSeen.Clear();
}

void LabOverview::Begin() {
  _typeComparer = LabCatalogue::Group::Total;
  m_tabs[0]->SetIsOn(true, false);
  LabParts::OpenCounters(m_counters, m_counterRoots, ShopPage::DailyPack);
  RefreshCardsArrange();
  m_scroll->SetVerticalPosition(1);
}

void LabOverview::Clear() { _trapIndex2ID.clear(); }

void LabOverview::RefreshCardsArrange() {
  if (IsClosed()) return;
  _trapCards.Close();
  _trapIndex2ID = ListTraps();
  _currentSelTrapIndex = 0;
  for (size_t i = 0; i < _trapIndex2ID.size(); ++i) OpenCard(_trapIndex2ID[i], i);
  ApplyFilter();
}

void LabOverview::TabChange(LabCatalogue::Group group) {
  _typeComparer = group;
  m_scroll->StopMovement();
  m_scroll->SetVerticalPosition(1);  // first: a grid that fits its window can't be scrolled back
  ApplyFilter();
  OnTabChanged();
}

void LabOverview::ApplyFilter() {
  // Cards are hidden rather than closed, so that their places still match the ids when the tab
  // changes.
  for (size_t i = 0; i < _trapIndex2ID.size(); ++i)
    _trapCards.At(i)->Owner().SetActive(LabCatalogue::IsIn(_typeComparer, _trapIndex2ID[i]));
}

bool LabOverview::Locate(int trapID) {
  const auto found = std::ranges::find(_trapIndex2ID, trapID);
  if (found == _trapIndex2ID.end()) return false;
  _currentSelTrapIndex = static_cast<size_t>(found - _trapIndex2ID.begin());
  // ScrollPosition divides by this, so the grid must have a fixed count of at least 1.
  const auto columns = static_cast<size_t>(_cardsContent->GetComponent<GridLayout>()->ConstraintCount());
  m_scroll->SetVerticalPosition(
      LabCatalogue::ScrollPosition(_currentSelTrapIndex, _trapIndex2ID.size(), columns));
  return true;
}

}  // namespace game
