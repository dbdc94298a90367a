/*
 * Lets the player lock the skills to keep and recasts the others for stones, with a coin price for
 * the locks. The skill views and the lock views share their slot index, and Skills splits the IDs
 * by the state of the locks. That split gives the price, decides which locks may still be closed
 * and is what Recast hands on. Skills have to be opened before locks, because each lock is tied to
 * the view of its slot.
 */
#include "traplab/oldlab/TrapSkillResetPanel.h"

#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "traplab/oldlab/TrapSkillOperationView.h"
#include "traps/TrapinfoConfigBase.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapSkillResetPanel)

int TrapSkillResetPanel::TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }

void TrapSkillResetPanel::Init() {
  OpenSkills();
  const bool hasLow = GrowthRules::StonesFor(ResetState::LowReset).AreEnough();
  // Low stones are used first, high ones only when the low ones don't suffice.
  SetStone(hasLow                             ? ResetState::LowReset
           : HasStones(ResetState::HighReset) ? ResetState::HighReset
                                              : ResetState::None);
  m_price->SetText("0");
  // Without enough stones of either kind the skills are still shown, but no locks are opened and
  // the price stays 0.
  if (resetState == ResetState::None) return AudioManager::Instance().PlayClickCloseAudio();
  AudioManager::Instance().PlayClickCommonAudio();
  OpenLocks();
}

void TrapSkillResetPanel::RefreshTrapAndSkill() {
  std::vector<SkillLockParams> before;
  // The state of each lock is read before the views close, since it is kept nowhere else. The
  // list's order is the slot order, so each state returns to its own slot.
  for (const SkillLockItem* lock : _skillLockViews.All())
    before.push_back({.isInitInLock = !lock->IsUnlock(), .isInitInHide = !lock->IsShowing()});
  _skillLockViews.Close();
  OpenSkills();
  OpenLocks(before);
  m_price->SetText(ToText(GrowthRules::LockPrice(Skills(true))));
}

void TrapSkillResetPanel::OpenSkills() {
  const auto select = [this](int skillID) {
    for (TrapSkillItemView* slot : _skillViews.All()) slot->CancelSelect(skillID);
  };
  _skillViews.ShowSkillsOf(TrapID(), m_slots, "Skill{0}", {.clickAction = select});
}

void TrapSkillResetPanel::OpenLocks(std::vector<SkillLockParams> locks) {
  // Slots without a given state get a default one, which on the first opening is each of them.
  locks.resize(GrowthRules::SKILL_SLOT_NUM);
  // Stops at the first slot without a skill, so the skills must fill the slots from the front: the
  // IDs 12, 15, 0 give two locks.
  for (size_t i = 0; i < locks.size() && _skillViews.At(i)->SkillID() != 0; ++i) {
    locks[i].trapSkillItemView = _skillViews.At(i);
    locks[i].onLockStateChange = {this, &TrapSkillResetPanel::OnClickLock};
    _skillLockViews.Open(UIViewName::SkillLockItem, Get<Transform>(m_locks, Format("Lock{0}", i + 1)),
                         locks[i]);
    if (locks[i].isInitInLock) _skillViews.At(i)->LockSkill();
  }
  // A trap with a single skill has nothing to choose: that skill must be the one recast.
  if (_skillLockViews.Count() == 1) _skillLockViews.At(0)->HideSkillLockDirect();
}

std::vector<int> TrapSkillResetPanel::Skills(bool areLocked) const {
  std::vector<int> skills;
  for (size_t slot = 0; slot < _skillViews.Count(); ++slot) {
    const SkillLockItem* lock = _skillLockViews.At(slot);
    const int id = _skillViews.At(slot)->SkillID();
    // A slot without a lock counts as open, and an empty slot is in neither list.
    if (id != 0 && (lock && !lock->IsUnlock()) == areLocked) skills.push_back(id);
  }
  return skills;
}

// One skill is always recast: the last open lock can't be closed.
void TrapSkillResetPanel::OnClickLock(bool) {
  m_price->SetText(ToText(GrowthRules::LockPrice(Skills(true))));
  // With three skills and two of them locked, one is left open and its lock is hidden. When one of
  // the two is opened again, two are open and the locks all come back.
  const bool isOneLeft = Skills(false).size() <= 1;
  for (SkillLockItem* lock : _skillLockViews.All())
    isOneLeft && lock->IsUnlock() ? lock->HideSkillLock() : lock->RecoverSkillLock();
}

void TrapSkillResetPanel::Recast() {
  if (!HasStones(resetState)) return;
  // Both lists are taken before anything changes: the price, the effects, the recast and the tab
  // below all work with these old IDs.
  const std::vector<int> replaced = Skills(false), kept = Skills(true);
  if (GameDataTool::GetCoin() < GrowthRules::LockPrice(kept)) return AskForCoins();
  for (TrapSkillItemView* slot : _skillViews.All())
    if (std::ranges::count(replaced, slot->SkillID()) > 0) slot->PlayRefreshEffect();
  GrowthRules::Recast(TrapID(), resetState, replaced, kept);
  // This comes after the recast, because the tab reads the trap's skills anew once its short wait
  // is over.
  if (auto* tab = UIManager::FindOpen<TrapSkillOperationView>(UIViewName::TrapSkillOperationView))
    tab->ConfirmRefresh(replaced);
  CloseSelf();
}

void TrapSkillResetPanel::AskForCoins() {
  const Action uncover = [this] { _skillViews.ShowBorderEffects(); };
  UIUtilities::AskForCoins(
      [uncover] { UIUtilities::OpenShop("TrapSkillRefresh", ShopPage::SalePack, uncover); }, uncover);
  // The effects stay hidden until the question or the shop opened from it calls uncover.
  _skillViews.HideBorderEffects();
}

}  // namespace game
