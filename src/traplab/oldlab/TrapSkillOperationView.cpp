/*
 * Shows a trap's skills, the details of the selected one and the progress towards the next
 * break-up. Init sets what stays fixed while the tab is open and leaves the rest to ShowSkills,
 * which runs again after a recast. Names, descriptions and the count of tools come through two
 * view models, so updating those is enough to change the texts bound to them. The skills' border
 * effects are hidden while another view lies over the tab and shown again by that view's callback.
 */
#include "traplab/oldlab/TrapSkillOperationView.h"

#include "config/TrapGrowthTables.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/AdditionalConfigManager.h"
#include "savedata/GameDataTool.h"
#include "traplab/GrowthRules.h"
#include "traplab/TrapSkillItemView.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/RuleNotice.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapSkillOperationView)

void TrapSkillOperationView::InitOnce() {
  BindSpriteFrom(m_levelBg, _trapEnhanceInfoVM->LvBg);
  BindValueFrom(m_name, _selectSkillVM->SkillName);
  BindValueFrom(m_description, _selectSkillVM->SkillContent);
  // This follows only the number held. A change in the number needed is shown by ShowSkills, which
  // calls ShowTools itself.
  _trapEnhanceInfoVM->HoldingBreakupTool.OnValueChanged(this, &TrapSkillOperationView::ShowTools);
  OnClick(m_recast, [this] { OpenOver(UIViewName::TrapSkillResetPanel, UIParameters()); });
  OnClick(m_rule, [this] {
    OpenOver(UIViewName::RuleNotice, RuleNotice::Params{"Common_Explain", "EnhanceBreakup_Rule_Content"});
  });
}

void TrapSkillOperationView::Init() {
  m_trap->SetSprite(UISpriteResources::TrapIcon(TrapID()));
  m_grownTrap->SetSprite(m_trap->GetSprite());
  m_level->SetText(Format("LV.{0}", GameDataTool::GetTrapLevel(TrapID())));
  m_level->SetColor(LabParts::ByQuality(_qualityColors, GameDataTool::GetTrapQuality(TrapID())));
  SetUsingFont(m_name);
  SetUsingFont(m_description);
  ShowSkills(false);
  _skillViews.FollowShop(m_subscriptions);
}

// The first slot selects itself.
void TrapSkillOperationView::ShowSkills(bool pops) {
  // Two separate choices: skills or the note that there are none, and the break-up area or the one
  // for a trap at its highest break level. A trap at that level may still have skills to show.
  const bool hasSkills = GameDataTool::GetTrapSkillCount(TrapID()) > 0,
             isGrown = GameDataTool::CheckIsMaxBreakLevel(TrapID());
  m_noSkill->SetActive(!hasSkills);
  m_skillInfo->SetActive(hasSkills);
  m_grown->SetActive(isGrown);
  m_breakArea->SetActive(!isGrown);
  _skillViews.ShowSkillsOf(
      TrapID(), _skillSlots, "Skill{0}",
      {.clickAction = {this, &TrapSkillOperationView::OnSelect}, .isShowSkillByTween = pops});
  // The view model must be updated before ShowTools reads the held and needed numbers from it.
  _trapEnhanceInfoVM->UpdateInfo(UIParameters().trapInfo);
  ShowTools();
}

void TrapSkillOperationView::OnSelect(int skillID) {
  for (TrapSkillItemView* slot : _skillViews.All()) slot->CancelSelect(skillID);
  _selectSkillVM->UpdateInfo(*AdditionalConfigManager::Instance().GetConfig(skillID));
}

void TrapSkillOperationView::ShowTools() {
  // With 3 held and 5 needed this shows "3/5", a bar filled to 0.6 and the text for getting more;
  // from 5 held on the button offers the break-up. The divisor is at least 1, so a need of 0
  // doesn't divide by zero.
  const int held = _trapEnhanceInfoVM->HoldingBreakupTool.Value(),
            needed = _trapEnhanceInfoVM->RequireBreakupTool.Value();
  MatNum->SetText(Format("{0}/{1}", held, needed));
  SetTextAndFont(m_breakText, held < needed ? "Common_GetMore" : "EnhanceBtnA_Break");
  m_bar->SetFillAmount(static_cast<float>(held) / static_cast<float>(std::max(1, needed)));
}

void TrapSkillOperationView::OpenOver(const char* viewName, std::any parameters) {
  UIManager::OpenView(viewName, std::move(parameters),
                      {.closed = [this] { _skillViews.ShowBorderEffects(); }});
  _skillViews.HideBorderEffects();
}

void TrapSkillOperationView::OnClickBreakUp() {
  using enum LabParts::BreakUpResult;
  const auto result = LabParts::BreakUp(TrapID(), [this] { _skillViews.ShowBorderEffects(); });
  // With NothingToOffer the effects stay as they are. For the other results they are hidden until
  // the callback given to BreakUp shows them again.
  if (result != NothingToOffer) _skillViews.HideBorderEffects();
  if (result == Choosing)
    UIUtilities::ShowTipText(Format("{0}+{1}", I18NVM::TextOf("EnhanceTipA_ExtractCount"),
                                    TrapEnhanceGlobalSetting::Get().BreakUpExtractPoint));
}

void TrapSkillOperationView::ConfirmRefresh(const std::vector<int>& toRemoveSkill) {
  // Slots are matched by skill ID, so the list must hold the replaced skills, which the slots
  // still show at this point.
  for (TrapSkillItemView* slot : _skillViews.All())
    if (std::ranges::count(toRemoveSkill, slot->SkillID()) > 0) slot->DoHideSkill();
  // The mask lies over the screen for the half second in which the old skills go, until ShowSkills
  // fills the slots anew.
  const OpenedView mask = UIManager::OpenView(UIViewName::NoClickMaskView);
  // The tab may close during the wait, so it is held by a Ref and checked. The mask is closed
  // before that check, as it has to go in either case.
  Operation::StartChain(RepeatType::Fixed).Wait(0.5f).Append([self = Ref(this), mask] {
    UIManager::CloseView(mask);
    if (self && !self->IsClosed()) self->ShowSkills(true);
  });
}

}  // namespace game
