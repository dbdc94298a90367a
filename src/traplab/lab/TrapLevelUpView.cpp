/*
 * Collects level steps for one trap and pays for them in one go. TakeStep and StartOver change
 * _newLv and _costNum, then ShowPending redraws the view from them and keeps in _levelUpState
 * whether another step is possible. Once it is not, the bars are masked, and a press on a mask
 * ends in TellWhyNot. Confirm passes the collected level and cost to GrowthRules::LevelUp.
 */
#include "traplab/lab/TrapLevelUpView.h"

#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/UIViewName.h"
#include "core/events/ui/TrapLab.h"
#include "savedata/TrapGrowth.h"
#include "shop/ShopPanelV2.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapLevelUpView)

void TrapLevelUpView::Init() {
  TrapEnhanceBarItem::OpenBars(_enhanceBarViews, UIViewName::TrapEnhanceBarItem2, m_bars,
                               {.trapInfo = UIParameters().trapInfo,
                                .selectedCb = {this, &TrapLevelUpView::TakeStep},
                                .clickMaskTip = [this] { TellWhyNot(); }});
  m_oldLevel->SetText(TrapGrowth::LevelText(UIParameters().oldLevel));
  // The bars have to be open by now: StartOver refreshes them and ShowPending may mask them.
  StartOver();
  LabParts::OpenCounters(m_counters, m_counterRoots, ShopPage::breakTool,
                         {this, &TrapLevelUpView::CloseSelf});
}

void TrapLevelUpView::StartOver() {
  _newLv = UIParameters().oldLevel;
  _costNum = 0;
  for (TrapEnhanceBarItem2* bar : _enhanceBarViews.All()) bar->RefreshBar();
  ShowPending();
}

void TrapLevelUpView::TakeStep() {
  // The level is raised before its cost is looked up: from level 3, two presses add the costs of
  // levels 4 and 5.
  _costNum += TrapGrowth::CostOfLevel(++_newLv);
  ShowPending();
}

void TrapLevelUpView::ShowPending() {
  const bool hasSteps = _newLv > UIParameters().oldLevel;
  m_newLevel->SetText(TrapGrowth::LevelText(_newLv));
  m_cost->SetText(ToText(_costNum));
  for (SceneObject* part :
       {m_arrow.Get(), &m_newLevel->Owner(), &m_cost->Owner(), &m_confirm->Owner(), &m_refresh->Owner()})
    part->SetActive(hasSteps);
  m_unavailable->SetActive(!hasSteps);
  _levelUpState = GrowthRules::StateAfter(TrapID(), _newLv, _costNum);
  if (_levelUpState == GrowthRules::LevelUpState::CanLevelUp) return;
  for (TrapEnhanceBarItem2* bar : _enhanceBarViews.All()) bar->OpenMask();
}

void TrapLevelUpView::TellWhyNot() const {
  using enum GrowthRules::LevelUpState;
  // A state that is neither a lack of material nor a needed break-up is told as the limit.
  UIUtilities::ShowTip(_levelUpState == NoEnhanceMat  ? "EnhanceTipA_NotEnough"
                       : _levelUpState == NeedBreakUp ? "Tutorial_Tip_BreakN_5"
                                                      : "EnhanceTipB_OnLimit");
}

void TrapLevelUpView::Confirm() {
  if (IsClosed()) return;  // it has paid, and is on its way out
  if (_newLv > GrowthRules::MAX_LEVEL) return Log::Error("Error Level in LevelUp");
  GrowthRules::LevelUp(TrapID(), _newLv, ROIGlobalConfig::Get().EnhanceCommonItem, _costNum);
  for (TrapEnhanceBarItem2* bar : _enhanceBarViews.All()) bar->LevelUpConfirm();
  UIUtilities::SaveAndTip();
  EventManager_::Instance().DispatchEvent<UIEvent::OnTrapPropertyChange>();
  CloseSelf();
}

}  // namespace game
