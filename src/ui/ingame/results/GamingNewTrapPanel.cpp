/*
 * Plays the presentation of a trap in fixed steps: a dark picture in the middle, its reveal, then
 * the move aside to make room for the description. InitOnce binds the view model and notes the
 * laid-out positions, Init fills in the trap, and ShowAnimation runs the steps. A flag set in Init
 * keeps Cancel shut until AfterAnimationInit clears it.
 */
#include "ui/ingame/results/GamingNewTrapPanel.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(GamingNewTrapPanel)

namespace {

constexpr Color kDark{0.3f, 0.26f, 0.42f, 1};

Tween Tint(Image& image, Color color, float seconds) {
  return DoColor(image, color, seconds, TweenMode::Smooth).SetIsUnscaleTime(true);
}

}  // namespace

void GamingNewTrapPanel::InitOnce() {
  BindValueFrom(m_name, m_vm->TrapName);
  BindValueFrom(m_detail, m_vm->TrapDescription);
  BindValueFrom(m_story, m_vm->TrapStory);
  BindSpriteFrom(m_typeImg, m_vm->TypeIcon);
  BindSpriteFrom(m_iconImg, m_vm->Icon);
  BindSpriteFrom(m_iconSubImg, m_vm->Icon);
  // Measured once, before ShowOutline moves the left part to 0; later there would be no home to
  // slide back to.
  m_leftRootOriginPosX = m_leftRoot->LocalPosition().x;
  m_rightRootOriginPosX = m_rightCG->GetTransform().LocalPosition().x;
}

void GamingNewTrapPanel::Init() {
  if (const auto trap = TrapInfoConfigManager::Instance().GetBaseConfig(UIParameters().ID)) {
    m_vm->UpdateInfo(trap);
    TrapInfoDetailView::OpenRows(m_trapPropertyView, *trap, {}, m_trapPropertyRoot,
                                 UIViewName::TrapInfoDetailView_L);
  }
  // Without property rows the whole block is hidden.
  m_trapPropertyRoot->Owner().SetActive(m_trapPropertyView.Count() > 0);
  m_continue->SetActive(false);
  m_isInAnimation = true;
  AudioManager::Instance().PlayAudio(AudioType::ui_settlement_newtrap);
}

Routine GamingNewTrapPanel::ShowAnimation() {
  co_await ShowOutline();
  co_await RealSeconds(animationParam.TrapDisplatWaitTime);
  co_await Reveal();
  // Not awaited, so both halves move together; the wait on the left one covers both, as they take
  // the same time.
  ViewMotions::SlideIn(m_rightCG, m_rightRootOriginPosX, -m_rightRootOriginPosX, animationParam.MoveDuration);
  co_await ViewMotions::SlideTo(m_leftRoot, m_leftRootOriginPosX, animationParam.MoveDuration);
  co_await ViewMotions::Fade(m_new, 1, animationParam.ShowNewDuration);
  co_await RealSeconds(0.8);
}

// Alone in the middle, and so dark that one can only guess.
Tween GamingNewTrapPanel::ShowOutline() {
  for (WidgetGroup* part : {m_new.Get(), m_nameCG.Get(), m_rightCG.Get()}) part->SetAlpha(0);
  m_iconSubImg->SetAlpha(0);
  m_shineImg->SetAlpha(0);
  m_iconSubImg->GetTransform().SetLocalScale(Vec3::One());
  TransformExt::SetLocalPositionX(m_leftRoot, 0);
  m_iconImg->SetColor({0, 0, 0, 0});
  m_iconImg->GetTransform().SetLocalScale(Vec3::One() * 1.5f);
  ViewMotions::ScaleTo(m_iconImg->GetTransform(), 1, animationParam.ShowTrapDuration);
  // The scaling above runs for as long, so awaiting this tween waits for both.
  return Tint(m_iconImg, kDark, animationParam.ShowTrapDuration);
}

Tween GamingNewTrapPanel::Reveal() {
  const float seconds = animationParam.TrapDisplayTime;
  Tint(m_iconImg, {}, seconds);
  Tint(m_shineImg, {}, seconds);
  ViewMotions::Fade(m_nameCG, 1, seconds);
  m_iconSubImg->SetAlpha(1);
  // A second copy of the picture starts opaque, then swells to 1.5 while it fades out.
  Tint(m_iconSubImg, {1, 1, 1, 0}, seconds);
  return ViewMotions::ScaleTo(m_iconSubImg->GetTransform(), 1.5f, seconds);
}

void GamingNewTrapPanel::AfterAnimationInit() {
  m_continue->SetActive(true);
  m_isInAnimation = false;
}

void GamingNewTrapPanel::Cancel() {
  // A closed panel ignores further presses, so OnCompleted isn't run again by a second one.
  if (m_isInAnimation || IsClosed()) return;
  if (const Action next = UIParameters().OnCompleted) next();
  CloseSelf();
}

}  // namespace game
