/*
 * Draws one skill slot of a trap and reports presses on it. InitOnce wires the icon, the lock and
 * the two long-press tips; Init then clears what an earlier use may have left and takes one of two
 * paths, for an empty or a filled slot. Afterwards the owner moves the slot between states:
 * selectable or explained by a press, covered or open. The methods read the owner's parameters
 * afresh when they run, and _skillID tells the slot apart from its neighbours.
 */
#include "traplab/TrapSkillItemView.h"

#include "engine/animation/Animator.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "savedata/AdditionalConfigManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(TrapSkillItemView)

void ShowQualityEffect(const std::vector<Ref<SceneObject>>& effectList, int quality) {
  // The counter starts at 1, so with three effects and quality 2 they are set off, on, off. A
  // quality beyond the list leaves them off.
  for (int shown = 1; SceneObject * effect : effectList) effect->SetActive(shown++ == quality);
}

void TrapSkillItemView::InitOnce() {
  BindSpriteFrom(m_icon, _vm->SkillIcon);
  OnClick(*m_lock->GetComponent<Button>(), {this, &TrapSkillItemView::OnClickLock});
  LongPressTipHelper::ExplainOnPress(m_longPress, {this, &TrapSkillItemView::OnPressDown});
  LongPressTipHelper::ExplainOnPress(m_breakTip, {this, &TrapSkillItemView::OnPressDownBreakTip});
}

void TrapSkillItemView::Init() {
  const Params& slot = UIParameters();
  m_lock->SetHitTarget(static_cast<bool>(slot.ClickLock));
  _skillID = slot.skill ? slot.skill->BaseInfo.ID : 0;
  ShowQualityEffect(effectList, 0);
  m_bg->SetActive(slot.showBg);
  if (auto* rect = GetComponent<UIRect>(); slot.useResetPos) {
    rect->SetAnchors({0.5f, 0.5f});
    rect->SetAnchoredPosition({});
  }
  // Undoes an earlier BanSelect, so an owner that wants the ban has to ask for it again after
  // Init.
  RecoverSelect();
  // A fade from DoLock or DoUnlock may still run; it has to stop before the alpha is set, or it
  // would overwrite it.
  for (Image* cover : {m_lock.Get(), m_frozen.Get()}) {
    StopAllTween(*cover, false);
    cover->SetAlpha(1);
  }
  if (!slot.skill) {
    NoSkillState();
    // Comes after NoSkillState, which shows the lock: with too few tools this hides it again and
    // shows the still one.
    return LockShake(slot.isToolEnough);
  }
  _vm->UpdateInfo(*slot.skill);
  // Reads the quality from the view model, so UpdateInfo has to come first.
  SetEffect();
  NormalState();
  // NormalState drops the selection, so this must follow it. The owner's clickAction is told as if
  // the player had pressed.
  if (slot.skillRank == 0 && !slot.isSkipInitSelect) OnSelect();
  StopAllTweenImmediately(m_icon->GetTransform());
  m_icon->GetTransform().SetLocalScale(Vec3::One());
  if (slot.isShowSkillByTween) DoShowSkill();
  if (slot.isInitInLock) LockSkill();
}

void TrapSkillItemView::OnSelect() {
  m_select->SetActive(true);
  if (const auto selected = UIParameters().clickAction) selected(_skillID);
}

void TrapSkillItemView::CancelSelect() { m_select->SetActive(false); }

void TrapSkillItemView::CancelSelect(int skillID) {
  // An owner can send the chosen ID to its slots, and those with another skill let go.
  if (skillID != _skillID) CancelSelect();
}

void TrapSkillItemView::BanSelect() {
  CancelSelect();
  m_button->SetInteractable(false);
  m_longPress->Owner().SetActive(true);
}

void TrapSkillItemView::RecoverSelect() {
  m_button->SetInteractable(true);
  m_longPress->Owner().SetActive(false);
}

void TrapSkillItemView::NoSkillState() {
  m_icon->Owner().SetActive(false);
  m_lock->Owner().SetActive(true);
  m_frozen->Owner().SetActive(false);
}

void TrapSkillItemView::LockShake(bool isEnough) {
  m_lock->Owner().SetActive(isEnough);
  m_lock->GetComponent<Animator>()->SetEnabled(isEnough);
  m_stillLock->SetActive(!isEnough);
}

void TrapSkillItemView::NormalState() {
  m_icon->Owner().SetActive(true);
  // The animator stops before the rotation is reset, so that it can't turn the lock again.
  m_lock->GetComponent<Animator>()->SetEnabled(false);
  m_lock->GetTransform().SetLocalRotation({});
  CancelSelect();
  UnlockSkill();
}

void TrapSkillItemView::LockSkill() {
  m_frozen->Owner().SetActive(true);
  m_lock->Owner().SetActive(true);
}

void TrapSkillItemView::UnlockSkill() {
  m_frozen->Owner().SetActive(false);
  m_lock->Owner().SetActive(false);
  m_stillLock->SetActive(false);
}

// Changes only the alpha. The covers must already be active to be seen, and after a fade to 0 they
// stay active.
void TrapSkillItemView::FadeCovers(float from, float to) {
  for (Image* cover : {m_lock.Get(), m_frozen.Get()}) {
    cover->SetAlpha(from);
    DoAlpha(*cover, to, 0.2f);
  }
}

void TrapSkillItemView::OnClickLock() {
  if (const Action clicked = UIParameters().ClickLock) clicked();
}

void TrapSkillItemView::DoShowSkill() {
  const Ref<Transform> icon = &m_icon->GetTransform();
  icon->SetLocalScale({});
  DoScale(*icon, Vec3::One() * 1.1f, 0.15f, TweenMode::Smooth).SetIsUnscaleTime(true).OnCompleted([icon] {
    DoScale(*icon, Vec3::One(), 0.1f, TweenMode::Smooth).SetIsUnscaleTime(true);
  });
}

void TrapSkillItemView::DoHideSkill() {
  m_icon->GetTransform().SetLocalScale(Vec3::One());
  DoScale(m_icon->GetTransform(), {}, 0.3f, TweenMode::Smooth);
}

void TrapSkillItemView::SetEffect() {
  ShowBorderEffect();
  ShowQualityEffect(effectList, _vm->SkillQuality.Value());
}

void TrapSkillItemView::PlayRefreshEffect() {
  if (Transform* effect = GetTransform().Find("UI_change"))
    effect->GetComponentInChildren<ParticleSystem>()->Play();
}

void TrapSkillItemView::OnPressDown() {
  // An empty slot never updated the view model, which may still hold another skill's text.
  if (!UIParameters().skill) return;
  LongPressTipHelper::Open(*m_longPress, _vm->SkillContent.Value(), _vm->SkillName.Value());
}

void TrapSkillItemView::OnPressDownBreakTip() {
  LongPressTipHelper::Open(*m_breakTip, I18NVM::TextOf("EnhanceTipA_NotEnough"),
                           I18NVM::TextOf("TrapLab_SlotTip"));
}

}  // namespace game
