// What the game adds to vectors, numbers and flags. Some values stand for "not given"; IsValid tells.
#pragma once

#include <climits>
#include <cmath>
#include <limits>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

namespace Vector2Ext {
constexpr Vec2 left_up{-1, 1}, right_up{1, 1}, left_down{-1, -1}, right_down{1, -1};

// Not given: both negative infinity.
inline bool IsValid(Vec2 v) {
  constexpr float kNone = -std::numeric_limits<float>::infinity();
  return v.x != kNone || v.y != kNone;
}
constexpr Vec2 Divide(Vec2 l, Vec2 r) { return {l.x / r.x, l.y / r.y}; }
constexpr Vec3 ToVector3_XY(Vec2 v) { return v; }
inline Int2 RoundIntToZero(Vec2 v) {
  return {static_cast<int>(std::trunc(v.x)), static_cast<int>(std::trunc(v.y))};
}
inline Int2 RoundIntToInfinity(Vec2 v) {
  const auto away = [](float f) { return static_cast<int>(f > 0 ? std::ceil(f) : std::floor(f)); };
  return {away(v.x), away(v.y)};
}
}  // namespace Vector2Ext

namespace Vector2IntExt {
constexpr Int2 Null{INT_MIN, INT_MIN};  // not given
constexpr bool IsValid(Int2 v) { return v != Null; }
constexpr Int2 Abs(Int2 v) { return {v.x < 0 ? -v.x : v.x, v.y < 0 ? -v.y : v.y}; }
constexpr Int2 Exchange(Int2 v) { return {v.y, v.x}; }
}  // namespace Vector2IntExt

namespace Vector3Ext {
constexpr Vec3 forward_left{-1, 0, 1}, forward_right{1, 0, 1}, back_left{-1, 0, -1}, back_right{1, 0, -1};

constexpr Vec2 XZ(Vec3 v) { return {v.x, v.z}; }
constexpr Vec3 Divide(Vec3 l, Vec3 r) { return {l.x / r.x, l.y / r.y, l.z / r.z}; }
constexpr Vec3 Multiply(Vec3 l, Vec3 r) { return l * r; }
inline float MinVector(Vec3 v) { return std::fmin(v.x, std::fmin(v.y, v.z)); }
inline float MaxVector(Vec3 v) { return std::fmax(v.x, std::fmax(v.y, v.z)); }
// Not given: all negative infinity.
inline bool IsValid(Vec3 v) {
  return Vector2Ext::IsValid({v.x, v.y}) || v.z != -std::numeric_limits<float>::infinity();
}
}  // namespace Vector3Ext

// Without its height.
constexpr Vec3 Flat(Vec3 v) { return {v.x, 0, v.z}; }
// From one place to another, whatever their heights.
constexpr Vec3 LevelWay(Vec3 from, Vec3 to) { return Flat(to - from); }

namespace QuaternionExt {
// A rotation that isn't given.
constexpr bool IsEqualZero(Quat q) { return q.x == 0 && q.y == 0 && q.z == 0 && q.w == 0; }
}  // namespace QuaternionExt

namespace NumberExt {
constexpr bool IsInRange(float v, float min, float max) { return min <= v && v <= max; }
}  // namespace NumberExt

namespace EnumExt {
// Whether the flags share one.
template <class E>
constexpr bool Contains(E source, E value) {
  return (static_cast<int>(source) & static_cast<int>(value)) != 0;
}
// Whether source shares one with any of the values.
template <class... Values>
constexpr bool ContainsAny(int source, Values... values) {
  return (source & (values | ...)) != 0;
}
}  // namespace EnumExt

}  // namespace game
