/*
 * Shows the listed traps as pages of cards, with the details of the selected one beside them.
 * InitOnce collects the ids and binds the detail widgets to the view model, Init moves the held
 * traps to the front, and ShowPageTrap opens a card for each id of the page. A click on a card
 * comes back through the callback from OpenCard to OnSelectTrap, which updates the view model and
 * opens the rows of properties.
 */
#include "ui/screens/manuals/TrapManualPanel.h"

#include "config/CfgManager.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "savedata/GameDataTool.h"
#include "traplab/LabCatalogue.h"
#include "traplab/selection/TrapCard2.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapManualPanel)

void TrapManualPanel::InitOnce() {
  for (const TrapInfo& trap : CfgManager::GetTable<TrapInfoTable>())
    if (LabCatalogue::IsListed(trap)) m_trapIDs.push_back(trap.ID);
  m_pager->Turned = [this](int step) { ShowPageTrap(m_pager->CurrentPage() + step); };
  BindSpriteFrom(m_icon, m_trapvm->Icon);
  BindSpriteFrom(m_typeIcon, m_trapvm->TypeIcon);
  BindValueFrom(m_name, m_trapvm->TrapName);
  BindValueFrom(m_type, m_trapvm->Type);
  BindValueFrom(m_story, m_trapvm->TrapStory);
  BindValueFrom(m_info, m_trapvm->TrapDescription);
}

void TrapManualPanel::Init() {
  // Repeated on each Init, as traps may have been gained since. Stable, so both groups keep their
  // order: of 1 2 3 4 with 2 and 4 held comes 2 4 1 3, and once 3 is held too, 2 4 3 1.
  std::ranges::stable_partition(m_trapIDs, &GameDataTool::IsHoldTrap);
  ShowPageTrap(1);
  m_detailRoot->SetActive(false);
  m_hint->SetActive(true);
}

void TrapManualPanel::ShowPageTrap(int page) {
  m_pager->Show(page, Pager::PagesFor(m_trapIDs.size(), PER_PAGE_ITEM_COUNT));
  m_currentView.Close();
  // With 9 to a page and 20 ids, page 3 starts at 18 and the loop stops at 20, so it has two
  // cards.
  const size_t first = static_cast<size_t>(m_pager->CurrentPage() - 1) * PER_PAGE_ITEM_COUNT;
  for (size_t i = first; i < std::min(first + PER_PAGE_ITEM_COUNT, m_trapIDs.size()); ++i)
    OpenCard(m_trapIDs[i]);
}

// The card itself records that it has been seen, and pays its reward.
void TrapManualPanel::OpenCard(int trapID) {
  // The id is captured by value, because a click comes long after OpenCard has returned.
  const auto clicked = [this, trapID](bool isSelected) {
    if (isSelected) OnSelectTrap(trapID);
    return false;
  };
  TrapCard2& card =
      *m_currentView.Open(UIViewName::TrapCard2, m_trapListRoot,
                          TrapCard2::Params{.trapInfo = TrapInfoConfigManager::Instance().GetConfig(trapID),
                                            .btnClickCallback = clicked,
                                            .IsShowOpenAnimation = true});
  const bool isHold = GameDataTool::IsHoldTrap(trapID);
  card.SetLock(!isHold);
  card.SetFrame(false);
  if (!isHold) return;
  // The two lists work in opposite ways: a trap is new if it's missing from the viewed ones, but
  // has a reward if it's present among the unreceived ones.
  card.SetNew(std::ranges::count(GameDataTool::GetViewedTrapIDs(), trapID) == 0);
  card.SetManualRewardEnable(std::ranges::count(GameDataTool::GetUnreceiveManualRewardTrapIDs(), trapID) > 0);
}

void TrapManualPanel::OnSelectTrap(int trapID) {
  const auto trap = TrapInfoConfigManager::Instance().GetConfig(trapID);
  m_detailRoot->SetActive(true);
  m_hint->SetActive(false);
  // The widgets bound in InitOnce follow the view model, so icons, name, type, story and
  // description need no lines of their own here.
  m_trapvm->UpdateInfo(trap);
  // Goes through all cards of the page, so that the card selected before loses its frame.
  for (TrapCard2* card : m_currentView.All()) card->SetFrame(card->ID() == trapID);
  m_trapInfoRoot->Owner().SetActive(!trap->detailInfoDatas.empty());
  TrapInfoDetailView::OpenRows(m_trapDetailView, *trap, {.textColor = TrapDetailTextColor}, m_trapInfoRoot,
                               UIViewName::TrapInfoDetailView_L);
}

}  // namespace game
