/*
 * Starts tweens on the object's own transform. OnCreate notes where the object stands, CreateTween
 * puts it at its start and then heads for the target, and Revert heads for the start from wherever
 * the object is by then. The scale player notes nothing, as its start is a field, and the shaking
 * one's Revert is just another shake.
 */
#include "fx/tweens/TransformTweenPlayers.h"

#include "engine/scene/Transform.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(PositionTweenPlayer)
REGISTER_CLASS(RotationTweenPlayer)
REGISTER_CLASS(ScaleTweenPlayer)
REGISTER_CLASS(UIShakeTweenPlayer)

void PositionTweenPlayer::OnCreate() {
  m_originPos = spaceMode == Space::Self ? GetTransform().LocalPosition() : GetTransform().Position();
}

Tween PositionTweenPlayer::CreateTween() {
  // The tween is given only its end and sets out from where the transform stands, so the jump to
  // the start must come first.
  if (spaceMode == Space::Self)
    GetTransform().SetLocalPosition(StartPos());
  else
    GetTransform().SetPosition(StartPos());
  return Move(targetPos, duration);
}

Tween PositionTweenPlayer::Revert(float revertDuration) { return Move(StartPos(), revertDuration); }

Tween PositionTweenPlayer::Move(Vec3 target, float seconds) {
  const auto move = spaceMode == Space::Self ? &DoLocalTranslate : &DoTranslate;
  // A call through a pointer gets no default arguments, so the mode has to be passed.
  return move(GetTransform(), target, seconds, tweenMode);
}

void RotationTweenPlayer::OnCreate() {
  m_originRotation = spaceMode == Space::Self ? GetTransform().LocalRotation() : GetTransform().Rotation();
}

Tween RotationTweenPlayer::CreateTween() {
  if (overrideStartSpaceMode == Space::Self)
    GetTransform().SetLocalRotation(StartRotation());
  else
    GetTransform().SetRotation(StartRotation());
  // A quaternion holds no whole turns: a targetRotation of 360 about one axis is the same as 0,
  // while a targetAngle of 360 goes once round.
  if (rotationMode == RotationMode::TargetRotation) return TurnTo(Quat::Euler(targetRotation), duration);
  if (spaceMode == Space::Self)
    return DoLocalRotation(GetTransform(), targetAngle, rotationAxis, duration, tweenMode);
  return DoRotation(GetTransform(), targetAngle, rotationAxis, duration, tweenMode);
}

// Goes by rotation in both modes, so the turns of a targetAngle of 720 aren't unwound.
Tween RotationTweenPlayer::Revert(float revertDuration) { return TurnTo(StartRotation(), revertDuration); }

Tween RotationTweenPlayer::TurnTo(Quat target, float seconds) {
  if (spaceMode == Space::Self) return DoLocalRotation(GetTransform(), target, seconds, tweenMode);
  return DoRotation(GetTransform(), target, seconds, tweenMode);
}

Tween ScaleTweenPlayer::CreateTween() {
  GetTransform().SetLocalScale(startScale);
  return DoScale(GetTransform(), targetScale, duration, tweenMode);
}

Tween ScaleTweenPlayer::Revert(float revertDuration) {
  return DoScale(GetTransform(), startScale, revertDuration, tweenMode);
}

void UIShakeTweenPlayer::OnCreate() { m_originPos = GetTransform().Position(); }

Tween UIShakeTweenPlayer::CreateTween() {
  // A shake ends where it began, so after one that was cut short the next would keep the object
  // off its place. Only x and y are put back; z stays as it is now.
  GetTransform().SetPosition({m_originPos.x, m_originPos.y, GetTransform().Position().z});
  return Revert(duration);
}

Tween UIShakeTweenPlayer::Revert(float revertDuration) {
  return DoShakeLocalXOY(GetTransform(), intensity, interval, revertDuration);
}

}  // namespace game
