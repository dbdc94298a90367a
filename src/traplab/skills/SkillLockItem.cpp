/*
 * Runs a two-position switch that locks or frees a skill slot. A click flips the state, slides the
 * block and tells both the slot and the listener, and the marks follow once the slide ends. Hiding
 * is a separate state that fades the group and turns the button off, and it outlasts a slide.
 */
#include "traplab/skills/SkillLockItem.h"

#include "core/TransformExt.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"

namespace game {

REGISTER_CLASS(SkillLockItem)

void SkillLockItem::Init() {
  _isUnlock = !UIParameters().isInitInLock;
  m_isHidden = UIParameters().isInitInHide;
  TransformExt::SetLocalPositionX(m_block, _isUnlock ? _blockUnlockPos : _blockLockPos);
  m_button->SetInteractable(!m_isHidden);
  m_group->SetAlpha(m_isHidden ? 0 : 1);
  ShowMarks();
}

void SkillLockItem::Clear() {
  StopAllTween(*m_block, true);
  StopAllTween(*m_group, false);
}

// Also false during the slide after a click, as it reads the button and not m_isHidden.
bool SkillLockItem::IsShowing() const { return m_button->Interactable(); }

void SkillLockItem::OnClickBlock() {
  StopAllTween(*m_block, true);
  _isUnlock = !_isUnlock;
  m_button->SetInteractable(false);
  const Params lock = UIParameters();
  _isUnlock ? lock.trapSkillItemView->DoUnlock() : lock.trapSkillItemView->DoLock();
  // Locking reaches the slot at once, unlocking only when the slide is over.
  if (!_isUnlock) lock.trapSkillItemView->LockSkill();
  DoLocalTranslateX(m_block, _isUnlock ? _blockUnlockPos : _blockLockPos, 0.2f)
      .OnCompleted([this, slot = lock.trapSkillItemView] {
        // The item may have been hidden during the slide, so the button must not simply come back
        // on.
        m_button->SetInteractable(!m_isHidden);
        ShowMarks();
        if (_isUnlock && slot) slot->UnlockSkill();
      });
  if (lock.onLockStateChange) lock.onLockStateChange(!_isUnlock);
  AudioManager::Instance().PlayAudio(_isUnlock ? AudioType::sys_unlock : AudioType::sys_lock);
}

void SkillLockItem::ShowMarks() {
  m_lockOn->SetActive(!_isUnlock);
  m_unlockOff->SetActive(!_isUnlock);
  m_lockOff->SetActive(_isUnlock);
  m_unlockOn->SetActive(_isUnlock);
}

void SkillLockItem::RecoverSkillLock() {
  if (!std::exchange(m_isHidden, false)) return;
  m_button->SetInteractable(true);
  DoAlpha(*m_group, 1, 0.2f);
}

void SkillLockItem::HideSkillLock() {
  m_isHidden = true;
  m_button->SetInteractable(false);
  DoAlpha(*m_group, 0, 0.2f);
}

void SkillLockItem::HideSkillLockDirect() {
  HideSkillLock();
  StopAllTween(*m_group, false);
}

}  // namespace game
