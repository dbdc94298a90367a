/*
 * Builds the tweens of a transform: each function makes a motion that turns progress into a write,
 * and hands it to EasyTween::StartTween with a kind. The kind decides what gives way, since a new
 * tween stops the attached one of the same kind on that transform. World and local versions share
 * their kind and so replace each other. Single axes have kinds of their own: x and y can run side
 * by side, but a tween of the whole position does not stop them either. The stop functions at the
 * end find tweens by the same kinds.
 */
#include "fx/tweens/TransformTweenExtension.h"

#include "core/GameFunction.h"
#include "core/TransformExt.h"
#include "engine/base/Random.h"
#include "fx/tweens/TweenMotion.h"

namespace game {

namespace {

using Read3 = Vec3 (Transform::*)() const;
using Write3 = void (Transform::*)(Vec3);

// Where an object is, in the world or below its parent.
struct Place {
  // Both must belong to the same space, since MoveAxis writes back the coordinates it has just
  // read.
  Read3 read;
  Write3 write;
};
constexpr Place kWorld{&Transform::Position, &Transform::SetPosition};
constexpr Place kLocal{&Transform::LocalPosition, &Transform::SetLocalPosition};

// One coordinate; the others keep what they have at each step.
Tween MoveAxis(Transform& transform, Place place, float Vec3::*axis, TweenValue kind, float target,
               float duration, TweenMode mode) {
  const Ref<Transform> ref = &transform;
  const auto get = [=] { return (*ref.*place.read)().*axis; };
  // The whole place is read afresh before each write. If another tween has meanwhile moved y to 2,
  // this one changes x and writes the 2 back, where a place remembered from the start would undo
  // it.
  const auto set = [=](float value) {
    (*ref.*place.write)(TransformExt::With((*ref.*place.read)(), axis, value));
  };
  return EasyTween::StartTween(&transform, kind, MoveTo(get, set, target), duration, mode);
}

// -180 to 180.
float HalfTurn(float degrees) {
  // The remainder keeps the sign of the input, so both sides need a test: 550 leaves 190 and
  // becomes -170, while -190 becomes 170. Exactly 180 and -180 stay as they are.
  const float rest = std::fmod(degrees, 360.0f);
  return rest > 180 ? rest - 360 : rest < -180 ? rest + 360 : rest;
}

Tween TurnBy(Transform& transform, Read3 read, Write3 write, Vec3 angles, float duration, TweenMode mode) {
  const auto motion = [=, ref = Ref(&transform), start = std::optional<Vec3>()](float progress) mutable {
    // Taken at the first step, not at the call, so the turn begins from whatever rotation the
    // object has by then.
    if (!start) start = (*ref.*read)();
    // Counted from the start instead of added up, so no error gathers and turns beyond a full
    // circle work: from 30 with an angle of 720, progress 0.25 gives 210, written as -150.
    const Vec3 now = *start + angles * progress;
    (*ref.*write)({HalfTurn(now.x), HalfTurn(now.y), HalfTurn(now.z)});
  };
  return EasyTween::StartTween(&transform, TweenValue::Rotation, motion, duration, mode);
}

Vec3 DirectionOr(Vec3 direction, Vec3 otherwise) {
  // Where normalizing yields the zero vector there is nothing to turn towards, and the caller's
  // fallback is used.
  direction = direction.Normalized();
  return direction == Vec3() ? otherwise : direction;
}

// Where an object trembles to.
struct Shake {
  Ref<Transform> transform;
  float intensity;
  float interval;  // as a share of the whole
  std::optional<Vec3> origin = {};
  Vec3 goal = {};
  float since = 0;  // the progress at which it set out for the goal

  // Approaches one random goal after another and returns to the origin at progress 1. With an
  // interval of 0.25, progress 0.1 picks the first goal and goes 0.4 of the way; progress 0.3
  // picks the next one and goes 0.2 of the way. Each step starts from the present place, not from
  // where the leg began, so the pace depends on how often it is called.
  void operator()(float progress) {
    const Vec3 now = transform->LocalPosition();
    // Remembered once, because later steps find the object already displaced.
    if (!origin) origin = now;
    Vec3 place = *origin;
    if (progress < 1) {
      // A zero goal means that none has been chosen yet, which makes the first step pick one at
      // once.
      if (progress - since > interval || goal == Vec3()) {
        // Rounded down to a whole number of intervals, so that a long step skips legs and the
        // share below stays within 0 to 1: progress 0.8 with an interval of 0.25 gives 0.75, and a
        // share of 0.2.
        since = interval * std::floor(progress / interval);
        goal = Random::InsideUnitSphere() * intensity;
      }
      place = Between(now, *origin + goal, (progress - since) / interval);
    }
    // The depth is the present one, so the goal's z has no effect and something else may move the
    // object in depth meanwhile.
    transform->SetLocalPosition({place.x, place.y, now.z});
  }
};

}  // namespace

Tween TransformTweenExtension::DoTranslate(Transform& transform, Vec3 target, float duration,
                                           TweenMode mode) {
  return TweenProperty(transform, TweenValue::Position, &Transform::Position, &Transform::SetPosition, target,
                       duration, mode);
}

Tween TransformTweenExtension::DoLocalTranslate(Transform& transform, Vec3 target, float duration,
                                                TweenMode mode) {
  // Were the kind not that of DoTranslate, a world and a local tween could both write the same
  // place at each step.
  return TweenProperty(transform, TweenValue::Position, &Transform::LocalPosition,
                       &Transform::SetLocalPosition, target, duration, mode);
}

Tween TransformTweenExtension::DoScale(Transform& transform, Vec3 target, float duration, TweenMode mode) {
  return TweenProperty(transform, TweenValue::Scale, &Transform::LocalScale, &Transform::SetLocalScale,
                       target, duration, mode);
}

Tween TransformTweenExtension::DoTranslateX(Transform& transform, float target, float duration,
                                            TweenMode mode) {
  return MoveAxis(transform, kWorld, &Vec3::x, TweenValue::PositionX, target, duration, mode);
}

Tween TransformTweenExtension::DoTranslateY(Transform& transform, float target, float duration,
                                            TweenMode mode) {
  return MoveAxis(transform, kWorld, &Vec3::y, TweenValue::PositionY, target, duration, mode);
}

Tween TransformTweenExtension::DoTranslateZ(Transform& transform, float target, float duration,
                                            TweenMode mode) {
  return MoveAxis(transform, kWorld, &Vec3::z, TweenValue::PositionZ, target, duration, mode);
}

Tween TransformTweenExtension::DoLocalTranslateX(Transform& transform, float target, float duration,
                                                 TweenMode mode) {
  return MoveAxis(transform, kLocal, &Vec3::x, TweenValue::PositionX, target, duration, mode);
}

Tween TransformTweenExtension::DoLocalTranslateY(Transform& transform, float target, float duration,
                                                 TweenMode mode) {
  return MoveAxis(transform, kLocal, &Vec3::y, TweenValue::PositionY, target, duration, mode);
}

Tween TransformTweenExtension::DoLocalTranslateZ(Transform& transform, float target, float duration,
                                                 TweenMode mode) {
  return MoveAxis(transform, kLocal, &Vec3::z, TweenValue::PositionZ, target, duration, mode);
}

Tween TransformTweenExtension::DoRotation(Transform& transform, Quat target, float duration, TweenMode mode) {
  // The overloads that take an angle use this kind too, so a turn to a target and a turn by an
  // angle replace each other.
  return TweenProperty(transform, TweenValue::Rotation, &Transform::Rotation, &Transform::SetRotation, target,
                       duration, mode);
}

Tween TransformTweenExtension::DoLocalRotation(Transform& transform, Quat target, float duration,
                                               TweenMode mode) {
  return TweenProperty(transform, TweenValue::Rotation, &Transform::LocalRotation,
                       &Transform::SetLocalRotation, target, duration, mode);
}

Tween TransformTweenExtension::DoRotation(Transform& transform, float angle, Vec3 axis, float duration,
                                          TweenMode mode) {
  // The product is read as Euler angles, one for each coordinate: 90 with an axis of (0, 1, 0)
  // turns by 90 about y, and with (0, 2, 0) by 180. The axis is not normalized.
  return TurnBy(transform, &Transform::EulerAngles, &Transform::SetEulerAngles, axis * angle, duration, mode);
}

Tween TransformTweenExtension::DoLocalRotation(Transform& transform, float angle, Vec3 axis, float duration,
                                               TweenMode mode) {
  return TurnBy(transform, &Transform::LocalEulerAngles, &Transform::SetLocalEulerAngles, axis * angle,
                duration, mode);
}

Tween TransformTweenExtension::DoForwardAxis(Transform& transform, Vec3 target, float duration,
                                             TweenMode mode) {
  const auto get = [ref = Ref(&transform)] { return Direction{ref->Forward()}; };
  const auto set = [ref = Ref(&transform)](Direction now) { ref->SetForward(now.vector); };
  // A zero target leads to the fixed Vec3::Forward(), not to the direction the object has now.
  const Direction to{DirectionOr(target, Vec3::Forward())};
  return EasyTween::StartTween(&transform, TweenValue::ForwardAxis, MoveTo(get, set, to), duration, mode);
}

// Forward, up and rotation are three kinds, so none of these tweens stops another, although all of
// them turn the same object. Stop the others first when only one should steer.
Tween TransformTweenExtension::DoUpAxis(Transform& transform, Vec3 target, float duration, TweenMode mode) {
  const auto get = [ref = Ref(&transform)] { return Direction{ref->Up()}; };
  const auto set = [ref = Ref(&transform)](Direction now) { ref->SetUp(now.vector); };
  const Direction to{DirectionOr(target, Vec3::Up())};
  return EasyTween::StartTween(&transform, TweenValue::UpAxis, MoveTo(get, set, to), duration, mode);
}

Tween TransformTweenExtension::DoBezierTranslate(Transform& transform, Vec3 target, Vec3 startFactor,
                                                 Vec3 targetFactor, float duration, TweenMode mode) {
  // The start is taken at the call, unlike in TurnBy and Shake. If the object moves before the
  // first step, it jumps back to the path.
  const auto path = [=, start = transform.Position()](float t) {
    // The factors are offsets from the two ends, not multipliers: a target of (10, 0, 0) with a
    // targetFactor of (0, 2, 0) gives the control point (10, 2, 0).
    return GameFunction::BezierLine(start, target, start + startFactor, target + targetFactor, t);
  };
  const auto motion = FollowPath(path, Setter(transform, &Transform::SetPosition));
  return EasyTween::StartTween(&transform, TweenValue::Position, motion, duration, mode);
}

// The interval is in the unit of the duration and becomes a share of it: 0.1 in a shake of 0.5 is
// 0.2, or about five goals.
Tween TransformTweenExtension::DoShakeLocalXOY(Transform& transform, float intensity, float interval,
                                               float duration) {
  // Without an interval it jumps at each step.
  const Shake shake{&transform, intensity, std::max(interval / duration, 1e-4f)};
  return EasyTween::StartTween(&transform, TweenValue::Position, shake, duration, TweenMode::Normal);
}

void TransformTweenExtension::StopTween(Transform& transform, TweenValue tweenType) {
  // One lookup is enough, as StartTween lets no second attached tween of a kind run on the same
  // transform.
  EasyTween::Instance().GetAttachedTween(transform, tweenType).Stop(true);
}

void TransformTweenExtension::StopTweenImmediately(Transform& transform, TweenValue tweenType) {
  EasyTween::Instance().GetAttachedTween(transform, tweenType).StopImmediately();
}

void TransformTweenExtension::StopAllTween(Component& component, bool isInvokeCallback) {
  // The list is a separate one, so callbacks may start or end tweens during the loop; those they
  // start are not stopped here.
  for (Tween& tween : EasyTween::Instance().GetAttachedTweens(component)) tween.Stop(isInvokeCallback);
}

void TransformTweenExtension::StopAllTweenImmediately(Transform& transform) {
  // Tweens of kind Value and those with onEnded set are not in the list, and so they run on.
  for (Tween& tween : EasyTween::Instance().GetAttachedTweens(transform)) tween.StopImmediately();
}

}  // namespace game
