// The callbacks on the states of data/Traps/Trap.animator.yaml. They tell the trap how far it has come, and
// skip the states for which its kind has no clip. Only the first layer speaks for the trap's round.
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "traps/TrapBase.h"

namespace game {

namespace {

using TrapState = const AnimatorStateInfo&;

// Turns animator state changes into calls of the trap's hooks and chooses the state that follows.
// Each callback looks up the trap among the animator's parents and stays silent when there is none
// or it is being destroyed. A round runs from the forward clip to the way back and then to the
// cooldown pose. Animator parameters such as IsLoop, Back and BackSpeed steer it, and other layers
// have their own "-Child" versions of some.
void TellTrap(Animator& animator, void (TrapBase::*hook)()) {
  TrapBase* trap = animator.GetComponentInParents<TrapBase>();
  if (trap && !trap->IsDestroy()) (trap->*hook)();
}

bool IsMainLayer(TrapState state) { return state.layer == 0; }

// Where a clip for the way back begins.
float StartOfBack(Animator& animator) { return animator.GetFloat("BackSpeed") > 0 ? 0 : 1; }

bool HasGoneBack(Animator& animator, TrapState state) {
  // The sign of the speed tells which end to wait for: a clip played forwards is done at 1, one
  // played in reverse at 0. At speed 0 it never finishes.
  const float speed = animator.GetFloat(IsMainLayer(state) ? "BackSpeed" : "BackSpeed-Child");
  return speed > 0 ? state.normalizedTime >= 1 : speed < 0 && state.normalizedTime <= 0;
}

}  // namespace

class EnterState : public StateCallback {
  void OnEnter(Animator& animator, TrapState state) override {
    // Without a clip the trap doesn't hear EnterStateEnter, but leaving the state still calls
    // EnterStateExit.
    if (state.IsEmpty())
      animator.Play("Wait", state.layer);
    else
      TellTrap(animator, &TrapBase::EnterStateEnter);
  }
  void OnExit(Animator& animator, TrapState) override { TellTrap(animator, &TrapBase::EnterStateExit); }
};

class WaitState : public StateCallback {
  void OnEnter(Animator& animator, TrapState) override { TellTrap(animator, &TrapBase::WaitStateEnter); }
};

class PreForward : public StateCallback {
  void OnEnter(Animator& animator, TrapState state) override {
    if (state.IsEmpty())
      animator.Play("Forward", state.layer);
    else
      TellTrap(animator, &TrapBase::PreForwardStateEnter);
  }
  void OnStep(Animator& animator, TrapState) override {
    TellTrap(animator, &TrapBase::PreForwardStateUpdate);
  }
};

class ForwardState : public StateCallback {
  void OnEnter(Animator& animator, TrapState state) override {
    if (IsMainLayer(state)) TellTrap(animator, &TrapBase::ForwardStateEnter);
  }

  void OnStep(Animator& animator, TrapState state) override {
    const bool isMain = IsMainLayer(state);
    // While the loop flag is set, neither a request to go back nor the end of the clip leaves this
    // state.
    if (animator.GetBool(isMain ? "IsLoop" : "IsLoop-Child")) return;
    if (isMain && animator.GetBool("Back")) {
      animator.Play("Back", state.layer, animator.GetBool("InitBack") ? 1 : SamePoseInBack(animator, state));
      // The request is used up here, so it can't cut short the next attack as well.
      animator.SetBool("Back", false);
    } else if (state.normalizedTime >= 1 && (isMain || animator.GetBool("Back-Child"))) {
      // The main layer goes back by itself when its clip ends. Another layer does so only if
      // Back-Child is set, and otherwise stays here.
      animator.Play("Back", state.layer, StartOfBack(animator));
    }
  }

  // An attack that is cut short goes back from where it has got to.
  static float SamePoseInBack(Animator& animator, TrapState state) {
    // The time counts whole runs, so its fraction is the place within the current one. Exactly 1
    // is kept as the end, since its fraction would be 0.
    const float time = state.normalizedTime, share = time == 1 ? 1 : time - std::floor(time);
    // Cut short at 0.3, a back clip that plays forwards starts at 0.7, and one that plays in
    // reverse starts at 0.3.
    const float start = animator.GetFloat("BackSpeed") > 0 ? 1 - share : share;
    if (time <= 1) return start;
    return state.loop ? start + 1 : 1;
  }
};

class BackState : public StateCallback {
  void OnEnter(Animator& animator, TrapState state) override {
    // Even without a clip the main layer goes on below, so the trap still hears that its way back
    // has begun.
    if (state.IsEmpty()) End(animator, state);
    if (!IsMainLayer(state)) return;
    TellTrap(animator, &TrapBase::BackStateEnter);
    // A request that came too late for ForwardState would otherwise end the next attack at its
    // start.
    animator.SetBool("Back", false);
  }
  void OnStep(Animator& animator, TrapState state) override {
    if (HasGoneBack(animator, state)) End(animator, state);
  }
  void OnExit(Animator& animator, TrapState state) override {
    if (IsMainLayer(state)) TellTrap(animator, &TrapBase::BackStateExit);
  }

  // One that is only shown would never finish cooling down, and takes its pose at once.
  static void End(Animator& animator, TrapState state) {
    const TrapBase* trap = animator.GetComponentInParents<TrapBase>();
    // Without a trap above the animator, the main layer also goes to CDWait. Other layers have no
    // cooldown and return to Wait.
    const char* rest = trap && trap->IsInOverview() ? "Overview" : "CDWait";
    animator.Play(IsMainLayer(state) ? rest : "Wait", state.layer, 0);
  }
};

class FinishWaitState : public StateCallback {
  void OnEnter(Animator& animator, TrapState state) override {
    if (state.IsEmpty()) animator.Play("Wait", state.layer);
  }
};

class PreviewState : public StateCallback {
  void OnEnter(Animator& animator, TrapState) override { TellTrap(animator, &TrapBase::PreviewStateEnter); }
  void OnStep(Animator& animator, TrapState state) override {
    // The preview holds until Active is set, then plays its way back from the end that suits the
    // direction.
    if (animator.GetBool("Active")) animator.Play("PreviewTrapBack", state.layer, StartOfBack(animator));
  }
};

class PreviewTrapBackState : public StateCallback {
  void OnStep(Animator& animator, TrapState state) override {
    if (HasGoneBack(animator, state)) animator.Play("Wait", state.layer);
  }
  void OnExit(Animator& animator, TrapState) override { TellTrap(animator, &TrapBase::PreviewBackStateExit); }
};

// The hook runs when the state is left, not when it begins, so the clip can be seen before the
// trap reacts.
class DestroyState : public StateCallback {
  void OnExit(Animator& animator, TrapState) override { TellTrap(animator, &TrapBase::DestroyStateExit); }
};

REGISTER_VARIANT(StateCallback, EnterState)
REGISTER_VARIANT(StateCallback, WaitState)
REGISTER_VARIANT(StateCallback, PreForward)
REGISTER_VARIANT(StateCallback, ForwardState)
REGISTER_VARIANT(StateCallback, BackState)
REGISTER_VARIANT(StateCallback, FinishWaitState)
REGISTER_VARIANT(StateCallback, PreviewState)
REGISTER_VARIANT(StateCallback, PreviewTrapBackState)
REGISTER_VARIANT(StateCallback, DestroyState)

}  // namespace game
