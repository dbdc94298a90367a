// What units, their nodes, buffs and skills tell the animator of their figure. All states lie in its first
// layer.
#pragma once

#include <string_view>

#include "core/Hold.h"
#include "engine/animation/Animator.h"

namespace game {

class EnemyAnimator : public Component {
 public:
  Ref<Animator> animator;  // the first on its object or below; without one, nothing here does anything

  void SetActive(bool isActive);
  // The figure stands still until this hold and those of others are let go.
  [[nodiscard]] Hold Pause() { return m_still.Take(); }

  // The walk's pace: baseSpeed x speed is the normal one.
  void SetBaseMoveSpeed(float baseSpeed, float speed);
  void SetMoveSpeed(float speed);
  void SetMoveSpeedRate(float rate);
  void ResetMoveSpeed() { SetMoveSpeedRate(1); }
  void SetFloatParam(std::string_view name, float value);
  // Where in its cycle the walk begins, so that a crowd doesn't march in step.
  void SetWalkOffset(float offset);
  float WalkOffset() const { return m_walkOffset; }
  // How far the cycle of "Move" has come, 0 to 1; none when it does not play.
  std::optional<float> WalkPhase() const;

  // isTranslate: with a cross-fade. A state that plays already goes on, unless isIgnoreSameAnimation.
  void Play(std::string_view name, bool isTranslate, bool isIgnoreSameAnimation);
  // So that it lasts about that long, by the parameter name + "Speed".
  void Play(std::string_view name, float duration, bool isTranslate, bool isIgnoreSameAnimation);
  void SwitchTo(std::string_view name, bool isTranslate);
  void SwitchTo(std::string_view name, std::string_view speedParamName, float duration, bool isTranslate);
  void SetAnimationPrograss(float normalizedTime);

  bool IsPlaying(std::string_view name) const;
  float GetCurrentClipLength() const;
  bool getCurrentClipIsLoop() const;

  void OnCreate() override;

 private:
  void SetPace(float pace);
  bool IsInState(std::string_view name) const;  // or being faded to it

  float m_walkOffset = 0;
  float m_baseMoveSpeed = 0;
  float m_originSpeed = 0;
  float m_pace = -1;  // the last value of "MoveSpeed"
  Holds m_still{[this](bool isStill) {
    if (animator) animator->speed = isStill ? 0 : 1;
  }};
};

}  // namespace game
