/*
 * Drives a trap's animator by named parameters, with a second set of names for the child layer.
 * Calls go through animator(), which finds one on first use and keeps it. Pauses are counted, so
 * that several holders can stop the same trap.
 */
#include "traps/TrapAnimatorController.h"

#include "engine/animation/AnimatorGraph.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(TrapAnimatorController)

Animator& TrapAnimatorController::animator() {
  if (!m_animator) {
    Animator* found = GetComponentInChildren<Animator>();
    if (!found) found = GetComponentInChildren<Animator>(true);  // it hasn't woken up yet
    ChangeAnimator(found ? *found : Owner().Add<Animator>());
  }
  return *m_animator;
}

void TrapAnimatorController::ChangeAnimator(Animator& animator) {
  m_animator = &animator;
  // A pause outlives the change of model.
  animator.speed = IsPause() ? 0 : 1;
  // True when ClipFor gives back the slot's own name, so no other clip fills it.
  if (animator.overrides)
    animator.SetBool("IsJumpFinishWait", animator.overrides->ClipFor("FinishWaitEmpty") == "FinishWaitEmpty");
}

void TrapAnimatorController::HasPreview(bool isChild) {
  animator().SetBool(isChild ? "HasPreview-Child" : "HasPreview", true);
}

void TrapAnimatorController::SetBack(bool isBack, bool isChild) {
  animator().SetBool(isChild ? "Back-Child" : "Back", isBack);
}

// The clip of the delay is a second long, and stretched to fit.
void TrapAnimatorController::SetDelayDuration(float seconds) {
  animator().SetFloat("DelayDuration", seconds);
  // 4 seconds give a speed of 0.25; 0 or less falls back to 1 and avoids the division.
  animator().SetFloat("DelaySpeed", seconds > 0 ? 1 / seconds : 1);
}

void TrapAnimatorController::SetSpeed(float speed, bool isChild) {
  // SetWaitSpeed multiplies by this, so the child layer must not change it.
  if (!isChild) m_baseSpeed = speed;
  animator().SetFloat(isChild ? "Speed-Child" : "Speed", speed);
}

void TrapAnimatorController::SetBackSpeed(float speed, bool isChild) {
  animator().SetFloat(isChild ? "BackSpeed-Child" : "BackSpeed", speed);
}

void TrapAnimatorController::Stop() {
  ++m_pauseLockCount;
  animator().speed = 0;
}

void TrapAnimatorController::Continue() {
  // A Continue without a Stop is ignored, and the count can't fall below 0.
  if (m_pauseLockCount > 0 && --m_pauseLockCount == 0) animator().speed = 1;
}

bool TrapAnimatorController::IsSameForwardAndBack() {
  const auto& clips = animator().overrides;
  if (!clips) return false;
  const std::string back = clips->ClipFor("BackEmpty");
  return back == clips->ClipFor("ForwardEmpty") || back == clips->ClipFor("PreForwardEmpty");
}

}  // namespace game
