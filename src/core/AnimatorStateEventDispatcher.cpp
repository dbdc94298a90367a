/*
 * Passes the configured Name on to the receiver found through the animator, which is looked up
 * anew at each event; without a receiver the event is dropped.
 */
#include "core/AnimatorStateEventDispatcher.h"

#include "engine/animation/Animator.h"

namespace game {

REGISTER_VARIANT(StateCallback, AnimatorStateEventDispatcher)

void AnimatorStateEventDispatcher::OnEnter(Animator& animator, const AnimatorStateInfo&) {
  if (auto* receiver = animator.GetComponent<IAnimatorStateEventReceiver>()) receiver->OnEnter(Name);
}

void AnimatorStateEventDispatcher::OnExit(Animator& animator, const AnimatorStateInfo&) {
  if (auto* receiver = animator.GetComponent<IAnimatorStateEventReceiver>()) receiver->OnExit(Name);
}

}  // namespace game
