/*
 * Switches the figure's animation states by name, fits clips to a wanted duration and sets the
 * pace of the walk. Both Play methods check whether the state is running already and leave the
 * change to SwitchTo. The speed setters all end in SetPace, which passes on a value only when it
 * differs from the last.
 */
#include "enemies/EnemyAnimator.h"

namespace game {

REGISTER_CLASS(EnemyAnimator)

namespace {
constexpr float kFadeShare = 0.15f;  // of the clip that is faded to
}

void EnemyAnimator::OnCreate() { animator = GetComponentInChildren<Animator>(true); }

void EnemyAnimator::SetActive(bool isActive) {
  if (animator) animator->SetEnabled(isActive);
}

// With baseSpeed 2 and speed 1.5 the normal pace is 3. SetMoveSpeed(1) then gives 2, and
// SetMoveSpeedRate(0.5) gives 1.5.
void EnemyAnimator::SetBaseMoveSpeed(float baseSpeed, float speed) {
  m_baseMoveSpeed = baseSpeed;
  m_originSpeed = baseSpeed * speed;
  SetPace(m_originSpeed);
}

void EnemyAnimator::SetMoveSpeed(float speed) { SetPace(m_baseMoveSpeed * speed); }

void EnemyAnimator::SetMoveSpeedRate(float rate) { SetPace(m_originSpeed * rate); }

// The walk sets it in every step, mostly to what it is.
void EnemyAnimator::SetPace(float pace) {
  if (pace != m_pace) SetFloatParam("MoveSpeed", pace);
}

void EnemyAnimator::SetFloatParam(std::string_view name, float value) {
  // "MoveSpeed" can also be set from outside through this method, and SetPace would otherwise
  // compare with an outdated value.
  if (name == "MoveSpeed") m_pace = value;
  if (animator) animator->SetFloat(name, value);
}

void EnemyAnimator::SetWalkOffset(float offset) {
  m_walkOffset = offset;
  SetFloatParam("MoveOffset", offset);
}

std::optional<float> EnemyAnimator::WalkPhase() const {
  if (!animator) return {};
  // During a cross-fade to the walk it is the next state, so that one is asked first.
  AnimatorStateInfo state = animator->NextState();
  if (state.name != "Move") state = animator->CurrentState();
  if (state.name != "Move") return {};
  // The time runs on over the loops: offset 0.25 and time 2.5 make 2.75, which wraps to 0.75.
  return Repeat(m_walkOffset + state.normalizedTime, 1);
}

bool EnemyAnimator::IsInState(std::string_view name) const {
  // If the state being faded to didn't count, a call repeated during the fade would start it anew.
  return animator && (animator->CurrentState().name == name || animator->NextState().name == name);
}

void EnemyAnimator::Play(std::string_view name, bool isTranslate, bool isIgnoreSameAnimation) {
  if (isIgnoreSameAnimation || !IsInState(name)) SwitchTo(name, isTranslate);
}

void EnemyAnimator::Play(std::string_view name, float duration, bool isTranslate,
                         bool isIgnoreSameAnimation) {
  if (isIgnoreSameAnimation || !IsInState(name))
    SwitchTo(name, std::string(name) + "Speed", duration, isTranslate);
}

void EnemyAnimator::SwitchTo(std::string_view name, bool isTranslate) {
  if (!animator) return;
  // A clip of length 2 gets a fade of 2 x 0.15 = 0.3.
  if (isTranslate)
    animator->CrossFade(name, animator->FindState(name).length * kFadeShare, 0);
  else
    animator->Play(name, 0, 0);
}

void EnemyAnimator::SwitchTo(std::string_view name, std::string_view speedParamName, float duration,
                             bool isTranslate) {
  if (!animator) return;
  SwitchTo(name, isTranslate);
  const AnimatorStateInfo state = animator->FindState(name);
  // The share of the fade is taken off the length: a clip of 2 seconds that should last 1 gets 2 x
  // 0.85 / 1 = 1.7. A looping clip has no end to fit, and a duration of 0 would divide by zero, so
  // both leave the parameter alone.
  if (!state.loop && duration > 0) SetFloatParam(speedParamName, state.length * (1 - kFadeShare) / duration);
}

void EnemyAnimator::SetAnimationPrograss(float normalizedTime) {
  // Playing the current state again from a given point makes the jump; 0.5 lands halfway through.
  if (animator) animator->Play(animator->CurrentState().name, 0, normalizedTime);
}

bool EnemyAnimator::IsPlaying(std::string_view name) const { return animator && animator->IsPlaying(name); }

float EnemyAnimator::GetCurrentClipLength() const {
  const AnimatorStateInfo state = animator ? animator->CurrentState() : AnimatorStateInfo();
  return state.clip ? state.length : 0;
}

bool EnemyAnimator::getCurrentClipIsLoop() const { return animator && animator->CurrentState().loop; }

}  // namespace game
