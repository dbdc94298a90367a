/*
 * Shows a trap's growth and opens the views that change it. Init fills the skill slots, the two
 * view models and the property bars; ShowState then derives the slots' progress and the buttons
 * from saved data, and runs again when the holdings change. Actions pass through Cover or a
 * similar closure, which hides the skill effects while another view is up and afterwards asks the
 * page to refresh.
 */
#include "traplab/lab/TrapDetailPanel.h"

#include "core/UIViewName.h"
#include "fx/VibrationManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/TrapGrowth.h"
#include "shop/ShopPanelV2.h"
#include "traplab/GrowthRules.h"
#include "traplab/TrapSkillItemView.h"
#include "traplab/lab/ResetEnhancePanel.h"
#include "traplab/lab/TrapLevelUpView.h"
#include "traplab/lab/TrapSkillResetPanelNew.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(TrapDetailPanel)

Transform* TrapDetailPanel::Slot(int slot) const {
  return Get<Transform>(m_skills, Format("Skill{0}", slot + 1));
}

void TrapDetailPanel::InitOnce() {
  BindValueFrom(m_cost, m_enhanceVM->RequireMat);
  BindValueFrom(m_unaffordableCost, m_enhanceVM->RequireMat);
  // A change in either holding can alter both the slots and the buttons, so both lead to the same
  // method.
  m_enhanceVM->HoldingMat.OnValueChanged(this, &TrapDetailPanel::ShowState);
  m_skillVM->HoldingBreakupTool.OnValueChanged(this, &TrapDetailPanel::ShowState);
  for (int slot = 0; slot < GrowthRules::SKILL_SLOT_NUM; ++slot)
    OnClick(*Get<Button>(Slot(slot), "Recast"), [this, slot] { OnRecast(slot); });
}

void TrapDetailPanel::Init() {
  const LabTrap& trap = UIParameters().trapInfo;
  isHold = GameDataTool::HasTrap(TrapID());
  // The slots and isHold come before the view models: updating those can set off ShowState, which
  // reads both.
  OpenSkills();
  m_enhanceVM->UpdateInfo(trap);
  m_enhanceVM->RefreshProperties();
  m_skillVM->UpdateInfo(trap);
  m_level->SetText(TrapGrowth::LevelText(GameDataTool::GetTrapLevel(TrapID()), ""));
  m_breakIcon->SetSprite(UISpriteResources::TrapIcon(TrapID()));
  TrapEnhanceBarItem::OpenBars(_enhanceBarViews, UIViewName::TrapEnhanceBarItem, m_bars,
                               {.trapInfo = trap, .selectedCb = {this, &TrapDetailPanel::OnReset}});
  // Needed even after the updates above, since a holding that stays the same may not announce
  // itself.
  ShowState();
  _skillViews.FollowShop(m_subscriptions);
}

void TrapDetailPanel::OpenSkills() {
  _skillViews.ShowSkillsOf(TrapID(), m_skills, "Skill{0}/Root", {.isSkipInitSelect = true});
  // Init of a slot makes it selectable again, so the ban follows the opening. Here a press only
  // explains the skill.
  for (TrapSkillItemView* slot : _skillViews.All()) slot->BanSelect();
}

void TrapDetailPanel::ShowState() {
  // A change of the holdings can arrive after the panel has closed.
  if (IsClosed()) return;
  SetSkillStatus();
  SetButton();
}

void TrapDetailPanel::SetSkillStatus() {
  const int skills = GameDataTool::GetTrapSkillCount(TrapID()),
            tools = GameDataTool::GetTrapBreakUpToolCount(TrapID());
  for (int slot = 0; slot < GrowthRules::SKILL_SLOT_NUM; ++slot) {
    const int needed = GrowthRules::ToolsForSlot(slot);
    Get<SceneObject>(Slot(slot), "Recast")->SetActive(slot < skills);
    Text& progress = *Get<Text>(Slot(slot), "Progress");
    progress.Owner().SetActive(slot >= skills);
    progress.SetText(Format("{0}/{1}", tools, needed));
    // Only slots without a skill have a lock to set.
    if (slot >= skills) _skillViews.At(static_cast<size_t>(slot))->LockShake(tools >= needed);
    if (slot == 0) continue;
    // The way to the next slot fills with the tools, those before it are full and those after it
    // empty. With 1 skill, 3 tools and 4 needed, way 1 is at 0.75 and way 2 at 0. The max keeps a
    // need of 0 from dividing by zero.
    const float share = skills == slot
                            ? Clamp01(static_cast<float>(tools) / static_cast<float>(std::max(1, needed)))
                            : skills > slot;
    Get<Transform>(m_skills, Format("Way{0}/Fill", slot))->SetLocalScale({share, 1, 1});
  }
}

// The break-up takes the level-up's place whenever it is possible.
void TrapDetailPanel::SetButton() {
  // The three cases exclude one another: a possible break-up, a stage limit that still lacks it,
  // or an ordinary level-up below the highest level. A trap that isn't held shows none.
  const bool canBreak = isHold && GameDataTool::IsTrapCanBreak(TrapID());
  const bool isDue = m_enhanceVM->IsInStageLimit.Value();
  m_break->Owner().SetActive(canBreak);
  m_breakHint->SetActive(isHold && !canBreak && isDue);
  m_levelUp->Owner().SetActive(isHold && !canBreak && !isDue &&
                               m_enhanceVM->Level.Value() < GrowthRules::MAX_LEVEL);
  m_unaffordable->SetActive(m_enhanceVM->HoldingMat.Value() < m_enhanceVM->RequireMat.Value());
}

// The effects are hidden by the call itself, so call it just when a view is about to open. The
// refresh comes last in the closure because it may close this panel.
Action TrapDetailPanel::Cover() {
  _skillViews.HideBorderEffects();
  return [this, refresh = UIParameters().refreshTrapCb] {
    _skillViews.ShowBorderEffects();
    if (refresh) refresh();
  };
}

void TrapDetailPanel::OnLevelUp() {
  if (m_unaffordable->IsActiveSelf()) return LabParts::OfferShop(ShopPage::breakTool);
  VibrationManager::Vibrate(VibrateType::Medium);
  // Keeps a second press from opening another level-up; ShowState can bring the button back.
  m_levelUp->Owner().SetActive(false);
  // Cover runs while the closure is being built, so the effects are gone before the view opens.
  const Action closed = [uncover = Cover(), levelupCb = UIParameters().levelupCb] {
    uncover();
    if (levelupCb) levelupCb();
  };
  UIManager::OpenView<TrapLevelUpView>({UIParameters().trapInfo, m_enhanceVM->Level.Value()},
                                       {.closed = closed});
}

void TrapDetailPanel::OnBreakUp() {
  const auto result = LabParts::BreakUp(
      TrapID(), [this] { _skillViews.ShowBorderEffects(); }, UIParameters().refreshTrapCb);
  // With nothing to offer no closing callback can be counted on, so the effects stay visible.
  if (result != LabParts::BreakUpResult::NothingToOffer) _skillViews.HideBorderEffects();
}

void TrapDetailPanel::OnRecast(int slot) {
  if (!isHold) return;
  UIManager::OpenView<TrapSkillResetPanelNew>({UIParameters().trapInfo, slot}, {.closed = Cover()});
}

void TrapDetailPanel::OnReset() {
  if (!isHold) return;
  // One closure serves both outcomes, since the reset panel calls just one of them when it closes.
  const Action uncover = Cover();
  UIManager::OpenView<ResetEnhancePanel>({UIParameters().trapInfo, uncover, uncover});
}

}  // namespace game
