/*
 * Runs the tabs of the manual: a toggle that goes on leads to OnSelected, which swaps the page and
 * recolours the captions. m_curTab keeps a repeated selection from opening the same page twice,
 * and Init resets it through Clear so that the first tab is opened anew.
 */
#include "ui/screens/manuals/ManualPanel.h"

#include "core/UIViewName.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"

namespace game {

REGISTER_CLASS(ManualPanel)

void ManualPanel::InitOnce() {
  for (const Tab tab : {Enemy, Trap, Achievement})
    m_toggles[tab]->Changed().Add([this, tab](bool isOn) {
      AudioManager::Instance().PlayAudio(AudioType::ui_click_common);
      if (isOn && !IsClosed()) OnSelected(tab);
    });
}

void ManualPanel::Init() {
  Clear();
  m_toggles[Enemy]->SetIsOn(true);
  // Covers the case that the toggle was on already and its listener wasn't called. If it was
  // called, the tab is current by now and OnSelected returns early.
  OnSelected(Enemy);
  coinview.Open(UIViewName::CoinView, _coinRoot);
  Refresh();
}

void ManualPanel::OnSelected(Tab tab) {
  // In the order of Tab, whose value is the index; None, being -1, must not be passed in.
  constexpr const char* kViews[] = {UIViewName::EnemyManualPanel, UIViewName::TrapManualPanel,
                                    UIViewName::AchievementManualPanel};
  if (std::exchange(m_curTab, tab) == tab) return;
  m_currentView.Close();
  m_currentView.Open(kViews[tab], m_pageRoot);
  m_bookCG->SetAlpha(tab == Achievement ? 0 : 1);
  for (const Tab other : {Enemy, Trap, Achievement})
    m_toggles[other]->GetComponentInChildren<Text>()->SetColor(other == tab ? SelectedTabTextColor
                                                                            : Color{1, 1, 1, 1});
}

void ManualPanel::Refresh() {
  m_redTips[Enemy]->SetActive(GameDataTool::HasUnviewedEnemy());
  m_redTips[Trap]->SetActive(GameDataTool::HasUnviewedTrap());
  m_redTips[Achievement]->SetActive(GameDataTool::HasUnviewedAchievement());
}

void ManualPanel::Clear() { m_curTab = None; }

}  // namespace game
