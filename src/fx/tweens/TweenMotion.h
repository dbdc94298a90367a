// What tweens write, step by step. For the operations that start tweens.
#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "fx/tweens/EasyTween.h"

namespace game {

// Between two values, and beyond them.
template <class T>
T Between(T a, T b, float t) {
  return a + (b - a) * t;
}
inline Color Between(Color a, Color b, float t) {
  return {Between(a.r, b.r, t), Between(a.g, b.g, t), Between(a.b, b.b, t), Between(a.a, b.a, t)};
}
Quat Between(Quat a, Quat b, float t);
struct Direction {
  Vec3 vector;  // of length 1
};
Direction Between(Direction a, Direction b, float t);

// A property of a component, read and written for as long as the component lives.
template <class T, class Owner, class Value>
auto Getter(T& component, Value (Owner::*get)() const) {
  return [ref = Ref<T>(&component), get] { return ((*ref).*get)(); };
}
template <class T, class Owner, class Value>
auto Setter(T& component, void (Owner::*set)(Value)) {
  return [ref = Ref<T>(&component), set](Value value) { ((*ref).*set)(value); };
}

// From the value that the first step finds to the target.
template <class T, class Get, class Set>
TweenMotion MoveTo(Get get, Set set, T target) {
  return [=, start = std::optional<T>()](float progress) mutable {
    if (!start) start = get();
    set(Between(*start, target, progress));
  };
}

template <class T, class Owner, class Value>
Tween TweenProperty(T& component, TweenValue kind, Value (Owner::*get)() const, void (Owner::*set)(Value),
                    Value target, float duration, TweenMode mode) {
  return EasyTween::StartTween(
      &component, kind, MoveTo(Getter(component, get), Setter(component, set), target), duration, mode);
}

// Along a path from 0 to 1, which it leaves slowly.
TweenMotion FollowPath(std::function<Vec3(float)> path, std::function<void(Vec3)> set);

}  // namespace game
