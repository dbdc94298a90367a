/*
 * Runs the old lab's panel for one trap: a sheet with its details, and three tabs of which one
 * page is open at a time. _currentSelTrapIndex and _tab hold what is shown; Init, Step and the
 * break-up event set them and call ShowCurrentelectTrap, which redraws the sheet and opens the
 * page through TabChange. A press on a tab goes to TabChange directly.
 */
#include "traplab/oldlab/TrapEnhancePanel.h"

#include "core/UIViewName.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapEnhancePanel)
REGISTER_CLASS(TrapStoryView)

void TrapStoryView::Init() { SetTextAndFont(SkillContent, UIParameters().trapInfo->BaseInfo.Story); }

void TrapEnhancePanel::InitOnce() {
  m_sheet->OnStep({this, &TrapEnhancePanel::Step});
  for (const Tab tab : {Enhance, Skill, Story})
    m_tabs[tab]->Changed().Add([this, tab](bool isOn) {
      AudioManager::Instance().PlayClickCommonAudio();
      // TabChange sets _tab before it touches the toggle, so a change that it causes itself cannot
      // open the page twice.
      if (isOn && tab != _tab) TabChange(tab);
    });
}

void TrapEnhancePanel::Init() {
  _currentSelTrapIndex = UIParameters().currentSelTrapIndex;
  // Leaves before any trap is looked up; with an empty list even index 0 is out of range.
  if (_currentSelTrapIndex >= UIParameters().trapIndex2ID.size()) return CloseSelf();
  _tab = UIParameters().isGoBreak ? Skill : Enhance;
  ShowCurrentelectTrap();
  LabParts::OpenCounters(m_counters, m_counterRoots, ShopPage::DailyPack);
  m_subscriptions.Add<UIEvent::OnTrapEnhanceLevelUp>({this, &TrapEnhancePanel::TrapLevelUpEffect});
  m_subscriptions.Add<UIEvent::OnTrapBreakFreshShow>({this, &TrapEnhancePanel::TrapBreakShowRefresh});
}

void TrapEnhancePanel::Clear() { m_sheet->Clear(); }

void TrapEnhancePanel::ShowCurrentelectTrap() {
  m_sheet->ShowTrapInfo(TrapID());
  TabChange(_tab);
}

void TrapEnhancePanel::TabChange(Tab tab) {
  // Indexed by Tab, so the order has to follow the enum's values.
  constexpr const char* kViews[] = {UIViewName::EnhanceOperationView, UIViewName::TrapSkillOperationView,
                                    UIViewName::TrapStoryView};
  _tab = tab;
  m_tabs[tab]->SetIsOn(true, false);
  _lineL->SetActive(tab == Story);
  _lineR->SetActive(tab == Enhance);
  // The page is closed and opened even if the tab stays the same, which is how a newly chosen trap
  // or level reaches it.
  _tabPanelView.Close();
  _tabPanelView.Open(kViews[tab], _panelContent, LabTrapParams{LabParts::ConfigOf(TrapID())});
}

void TrapEnhancePanel::Step(int direction) {
  // A trap passes only if the player owns it and it belongs to the typeComparer the panel was
  // opened with.
  const auto passes = [this](int id) {
    return GameDataTool::HasTrap(id) && LabCatalogue::IsIn(UIParameters().typeComparer, id);
  };
  _currentSelTrapIndex =
      LabCatalogue::Step(UIParameters().trapIndex2ID, _currentSelTrapIndex, direction, passes);
  ShowCurrentelectTrap();
}

void TrapEnhancePanel::TrapLevelUpEffect(const UIEvent::OnTrapEnhanceLevelUp& event) {
  (event.isBreakUp ? _trapBreakEffect : _levelUpEffect)->GetInChildren<ParticleSystem>()->Play();
  LabParts::PlayGrowthSound(event.isBreakUp);
  // A break-up gets only its effect and sound here: the page is not redrawn and no count is told.
  if (event.isBreakUp) return;
  ShowCurrentelectTrap();
  UIUtilities::ShowTipText(I18NVM::TextOf("EnhanceTipA_EnhanceCount") + "+1");
}

void TrapEnhancePanel::TrapBreakShowRefresh() {
  _tab = Skill;
  ShowCurrentelectTrap();
}

void TrapEnhancePanel::ClickBreakStoneAdd() {
  Hide();
  // The overview need not be open, so it is looked up here, and again in StoneCloseShow in case it
  // has closed in the meantime.
  if (IUIView* overview = UIManager::GetUniqueOpeningView(UIViewName::TrapLabOverview)) overview->Hide();
  UIManager::OpenView(UIViewName::TurnTableView,
                      ViewOptions{.closed = {this, &TrapEnhancePanel::StoneCloseShow}});
  AudioManager::Instance().PlaySuspendAudio();
}

void TrapEnhancePanel::StoneCloseShow() {
  Show();
  if (IUIView* overview = UIManager::GetUniqueOpeningView(UIViewName::TrapLabOverview)) overview->Show();
}

}  // namespace game
