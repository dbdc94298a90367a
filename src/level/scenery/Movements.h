// How scenery moves when it is tapped.
#pragma once

#include "engine/base/Curve.h"
#include "engine/scene/BezierSpline.h"
#include "engine/scene/SceneObject.h"
#include "fx/tweens/TweenSequence.h"

namespace game {

class AMovement : public Component {
 public:
  Event<> OnStartMove, OnStopMove;

  bool IsMoving() const { return m_isMoving; }
  // They do nothing when it is so already. Each kind stops by itself, too.
  void StartMove();
  void StopMove();

 protected:
  virtual void onStartMove() = 0;
  virtual void onStopMove() = 0;

 private:
  bool m_isMoving = false;
};

class JumpMovement : public AMovement {
 public:
  int jumpTimes = 1;
  float jumpHeight = 1, singleJumpDuration = 0.3f;
  FIELDS(JumpMovement, jumpTimes, jumpHeight, singleJumpDuration)

 private:
  void onStartMove() override;
  void onStopMove() override { m_tween.Stop(false); }
  Tween m_tween;
};

// Is squashed, stretched, and rests.
class BounceMovement : public AMovement {
 public:
  Vec3 extrusionScale = Vec3::One(), stretchScale = Vec3::One();
  float extrusionDuration = 0, stretchDuration = 0, restDuration = 0;
  int times = 0;
  FIELDS(BounceMovement, extrusionScale, stretchScale, extrusionDuration, stretchDuration, restDuration,
         times)

 private:
  void onStartMove() override { Repeat(times); }
  void onStopMove() override { m_sequence.StopImmediately(); }
  void Repeat(int left);
  TweenSequence m_sequence;
};

// Sways, less and less.
class ShakeMovement : public AMovement {
 public:
  float shakeIntensity = 10;  // degrees
  float duration = 0.5f;
  float speedFactor = 0.01f;
  Curve curve = Curve::Linear(0, 0, 1, 1);  // how calm it has become
  FIELDS(ShakeMovement, shakeIntensity, duration, speedFactor, curve)

  void OnCreate() override { m_originEuler = GetTransform().LocalEulerAngles(); }
  void OnFrame() override;

 private:
  void onStartMove() override;
  void onStopMove() override { m_timer = 0; }

  float m_timer = 0;                 // what is left
  float m_timer2 = 0, m_random = 0;  // where it reads the noise
  Vec3 m_originEuler;
};

// Follows a line.
class BezierMovement : public AMovement {
 public:
  Ref<BezierSpline> DropTrack;
  float Duration = 0;
  FIELDS(BezierMovement, DropTrack, Duration)

 private:
  void onStartMove() override;
  void onStopMove() override;
  Tween m_pos, m_forward;
};

}  // namespace game
