// Players that move, turn, scale and shake their object.
#pragma once

#include "engine/base/Math.h"
#include "fx/tweens/ATweenPlayer.h"

namespace game {

// Self is relative to the parent and picks the Local getters and setters.
enum class Space { World, Self };
ENUM_NAMES(Space, World, Self)

class PositionTweenPlayer : public ATweenPlayer {
 public:
  void OnCreate() override;

  // Also decides in OnCreate how m_originPos is measured, so a change after that would mix the two
  // spaces.
  Space spaceMode = Space::World;
  Vec3 targetPos;
  bool isOverrideStartPos = false;  // otherwise from where the object was created
  Vec3 overrideStartPos;
  FIELDS_EXTENDING(PositionTweenPlayer, ATweenPlayer, spaceMode, targetPos, isOverrideStartPos,
                   overrideStartPos)

 protected:
  Tween CreateTween() override;
  Tween Revert(float revertDuration) override;

 private:
  // Where CreateTween begins and Revert ends, in the space of spaceMode.
  Vec3 StartPos() const { return isOverrideStartPos ? overrideStartPos : m_originPos; }
  Tween Move(Vec3 target, float seconds);
  Vec3 m_originPos;
};

// An angle is added to the start, a rotation is where to end: from 30 degrees about one axis, 90
// ends at 120 with TargetAngle and at 90 with TargetRotation.
enum class RotationMode { TargetAngle, TargetRotation };
ENUM_NAMES(RotationMode, TargetAngle, TargetRotation)

class RotationTweenPlayer : public ATweenPlayer {
 public:
  void OnCreate() override;

  Space spaceMode = Space::World;
  RotationMode rotationMode = RotationMode::TargetAngle;
  Vec3 rotationAxis;  // with TargetAngle: turns by so many degrees about it
  float targetAngle = 0;
  // Euler angles, read only with TargetRotation.
  Vec3 targetRotation;
  bool isOverrideStartRotation = false;  // otherwise from how the object was created
  Space overrideStartSpaceMode = Space::World;
  Vec3 overrideStartRotation;
  FIELDS_EXTENDING(RotationTweenPlayer, ATweenPlayer, spaceMode, rotationMode, rotationAxis, targetAngle,
                   targetRotation, isOverrideStartRotation, overrideStartSpaceMode, overrideStartRotation)

 protected:
  Tween CreateTween() override;
  Tween Revert(float revertDuration) override;

 private:
  Quat StartRotation() const {
    return isOverrideStartRotation ? Quat::Euler(overrideStartRotation) : m_originRotation;
  }
  Tween TurnTo(Quat target, float seconds);
  Quat m_originRotation;
};

// Scales relative to the parent only. It doesn't remember the scale at creation: playing sets
// startScale, whatever the object had before.
class ScaleTweenPlayer : public ATweenPlayer {
 public:
  float GetDuration() const { return duration; }

  Vec3 startScale, targetScale;
  FIELDS_EXTENDING(ScaleTweenPlayer, ATweenPlayer, startScale, targetScale)

 protected:
  Tween CreateTween() override;
  Tween Revert(float revertDuration) override;
};

// Trembles, always evenly.
class UIShakeTweenPlayer : public ATweenPlayer {
 public:
  void OnCreate() override;

  float intensity = 0, interval = 0;
  FIELDS_EXTENDING(UIShakeTweenPlayer, ATweenPlayer, intensity, interval)

 protected:
  Tween CreateTween() override;
  Tween Revert(float revertDuration) override;

 private:
  // Only x and y are used; z may change between shakes and is kept.
  Vec3 m_originPos;
};

}  // namespace game
