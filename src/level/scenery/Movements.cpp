/*
 * Runs the kinds of movement behind one pair of calls. StartMove and StopMove flip a flag, tell
 * the listeners and then run the hook of the kind. Each kind calls StopMove at its natural end
 * too, so listeners hear one stop for each start, whether the movement ran out or was cut short.
 */
#include "level/scenery/Movements.h"

#include "fx/tweens/BezierTween.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(JumpMovement)
REGISTER_CLASS(BounceMovement)
REGISTER_CLASS(ShakeMovement)
REGISTER_CLASS(BezierMovement)

void AMovement::StartMove() {
  // The flag is set before the hook runs, because a hook may call StopMove straight away, as
  // BezierMovement does without a track.
  if (std::exchange(m_isMoving, true)) return;
  OnStartMove();
  onStartMove();
}

void AMovement::StopMove() {
  if (!std::exchange(m_isMoving, false)) return;
  OnStopMove();
  onStopMove();
}

void JumpMovement::onStartMove() {
  Transform& body = GetTransform();
  m_tween = DoLocalTranslateY(body, body.LocalPosition().y + jumpHeight, singleJumpDuration,
                              TweenMode::CompleteParabola)
                .SetLoopTimes(jumpTimes)
                .OnCompleted({this, &AMovement::StopMove});
}

// With times = 2 this runs for 2, then 1, and the call with 0 ends the movement.
void BounceMovement::Repeat(int left) {
  if (left <= 0) return StopMove();
  m_sequence =
      EasyTween::Sequence(this)
          .Append(DoScale(GetTransform(), extrusionScale, extrusionDuration, TweenMode::CompleteParabola))
          .Append(DoScale(GetTransform(), stretchScale, stretchDuration, TweenMode::CompleteParabola))
          .Wait(restDuration)
          .OnCompleted([this, left] { Repeat(left - 1); })
          .Play();
}

void ShakeMovement::onStartMove() {
  m_random = Random::Value();
  m_timer = duration;
}

void ShakeMovement::OnFrame() {
  // Also reached in every idle frame, where StopMove returns at once.
  if (m_timer <= 0) return StopMove();
  m_timer -= Time::Delta();
  m_timer2 += Time::Delta() * speedFactor;
  // With the default values, 0.25 s left of 0.5 gives a curve value of 0.5 and a tilt of 5
  // degrees. At the end the clamp gives 0 and the curve 1, so the last step lands on the original
  // angles.
  const float tilt = (1 - curve.Evaluate(1 - Clamp01(m_timer / duration))) * shakeIntensity;
  const Vec3 sway{2 * PerlinNoise(m_timer2, 0) - 1, 0, 2 * PerlinNoise(m_random, m_timer2) - 1};
  GetTransform().SetLocalEulerAngles(m_originEuler + sway * tilt);
}

void BezierMovement::onStartMove() {
  if (!DropTrack) return StopMove();
  m_forward = DoBezierDirection(*DropTrack, GetTransform(), Duration);
  m_pos = DoBezierTranslate(*DropTrack, GetTransform(), Duration).OnCompleted({this, &AMovement::StopMove});
}

void BezierMovement::onStopMove() {
  m_pos.StopImmediately();
  m_forward.StopImmediately();
}

}  // namespace game
