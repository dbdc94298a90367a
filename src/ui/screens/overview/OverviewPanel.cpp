/*
 * Runs the overview of the levels: counters, tabs and the page of the chosen chapter. InitOnce
 * turns the children of the tab list into m_tabs and takes the starting tab from the furthest
 * level passed, Init refreshes locks and captions, and SelectTab opens the page. A tab is known by
 * its index in m_tabs, from which both the chapter and the mode are worked out. Init switches the
 * globe's controller off and Clear wakes the globe, so the two belong together.
 */
#include "ui/screens/overview/OverviewPanel.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/ui/Menus.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/counters/CoinView.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/screens/globe/LevelSelector.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

REGISTER_CLASS(OverviewPanel)

std::string OverviewPanel::SmashLockText(int chapter) {
  // Two hurdles in turn: the hard mode has to be revealed, and then there has to be enough candy.
  // With a need of 30, a total of 29 gives the candy text and 30 gives the empty one.
  if (GameDataTool::GetSmashState(chapter) != LevelOverviewInfoVM::kRevealed)
    return I18NVM::TextOf(Format("SmashUnlockTip{0}", chapter));
  const int need = SmashCandyOf(chapter);
  return GameDataTool::GetTotalCandyCount() < need ? I18NVM::TextOf("SmashUnlockCandyNotEnough", need) : "";
}

void OverviewPanel::InitOnce() {
  OnClick(m_rank, &OverviewPanel::OpenRanks);
  for (Transform* tab : _tab->Children()) AddTab(*tab);
  if (const LevelInfo* passed =
          CfgManager::GetTable<LevelInfoTable>().GetRecord(GameDataTool::GetPassedLevelMaxTrueID())) {
    // Chapters count from 1 and tabs from 0: level 5 of chapter 3 selects tab 2 and scrolls
    // towards 5. Without a record both values stay 0, which is the top of the first tab.
    _curSelIndex = passed->ChapterAndLevel.x - 1;
    _firstInitLevel = passed->ChapterAndLevel.y;
  }
}

void OverviewPanel::AddTab(Transform& object) {
  const int index = static_cast<int>(m_tabs.size());
  const Tab& tab = m_tabs.emplace_back(object.GetComponent<Toggle>(), Get<Text>(&object, "Text (TMP)"),
                                       Get<Button>(&object, "Background/Lock"));
  // The toggle is copied into the listener, because tab refers into m_tabs, where the next
  // emplace_back may move the entries.
  tab.toggle->Changed().Add([this, index, toggle = tab.toggle](bool isOn) {
    if (isOn) return SelectTab(index, ChapterPage::EnterType::ByToggle);
    // Pressing the tab that is already open turns its toggle off, and this turns it on again. For
    // another tab the value stays off.
    toggle->SetIsOn(index == _curSelIndex, false);
  });
  OnClick(*tab.lock, [this, index] {
    UIUtilities::ShowTipText(SmashLockText(SmashChapterOf(index)));
    AudioManager::Instance().PlayAudio(AudioType::ui_click_close_1);
  });
}

void OverviewPanel::Init() {
  m_counters.Open(UIViewName::EnergyView, _energyRoot);
  m_counters.Open(UIViewName::CoinView, _coinRoot, CoinView::Params{.HideBtn = true});
  m_counters.Open(UIViewName::CandyView, _candyRoot);
  for (size_t i = 0; i < m_tabs.size(); ++i) {
    // With SmashStartIndexOneBase at 4, tabs 0 to 2 give -2 to 0 and belong to the story, which
    // has no lock; tab 3 gives 1, the first chapter of the hard mode.
    const int chapter = SmashChapterOf(static_cast<int>(i));
    const bool isLocked = chapter >= 1 && !SmashLockText(chapter).empty();
    m_tabs[i].lock->Owner().SetActive(isLocked);
    m_tabs[i].toggle->SetInteractable(!isLocked);
    // There may be fewer keys than tabs; the remaining tabs keep the captions they have.
    if (i < togNameKeys.size()) SetTextAndFont(*m_tabs[i].caption, togNameKeys[i]);
  }
  // exchange returns the old value: false on the first Init, which scrolls to the furthest level,
  // and true later, which keeps the place.
  SelectTab(_curSelIndex, std::exchange(_hasFirstInit, true) ? ChapterPage::EnterType::HoldLastPlace
                                                             : ChapterPage::EnterType::ByFirstInit);
  LevelSelector::Instance().Controller->SetEnabled(false);
}

void OverviewPanel::SelectTab(int index, ChapterPage::EnterType enterType) {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_common);
  _curSelIndex = index;
  for (int i = 0; const Tab& tab : m_tabs) {
    const bool isOn = i++ == index;
    // Set without a report, or the toggle's listener would call SelectTab again from within
    // itself.
    tab.toggle->SetIsOn(isOn, false);
    tab.caption->SetColor(isOn ? tabTextSelectColor : tabTextUnselectColor);
    tab.caption->GetRect().SetAnchoredPosition(isOn ? tabTextSelectPos : tabTextUnselectPos);
  }
  _currentPage.Close();
  // The chapter's number runs on through both modes: tab 3 opens chapter 4, with isSmash true if
  // the hard mode starts there.
  _currentPage.Open(UIViewName::ChapterPage, _pageRoot,
                    ChapterPageParams{index + 1, SmashChapterOf(index) >= 1, enterType, _firstInitLevel});
}

void OverviewPanel::OpenRanks() {
  UIManager::OpenView(UIViewName::RankPanel_Mobile);
  AudioManager::Instance().PlayAudio(AudioType::ui_suspend_common);
  EventManager_::Instance().DispatchEvent(UIEvent::ClickMainMenuFunctionButton{"ranking_2"});
}

void OverviewPanel::Clear() { LevelSelector::Wake(); }

}  // namespace game
