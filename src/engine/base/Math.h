// Vectors, rotations and colours. Left-handed, y up, angles in degrees.
#pragma once

#include <cmath>
#include <compare>
#include <cstdint>
#include <string_view>

namespace engine {

constexpr float kPi = 3.14159265358979f;
constexpr float kDegreesToRadians = kPi / 180.0f;
constexpr float kRadiansToDegrees = 180.0f / kPi;

constexpr float kShortest = 1e-5f;  // vectors below this length have no direction

inline float Clamp(float value, float low, float high) {
  return value < low ? low : value > high ? high : value;
}
inline float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }
// Between a and b; t is held to 0..1.
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
// Where value lies between a and b, held to 0..1; 0 when a equals b.
inline float InverseLerp(float a, float b, float value) {
  return a == b ? 0.0f : Clamp01((value - a) / (b - a));
}
// Halves go to the even neighbour.
inline int RoundToInt(float value) { return static_cast<int>(std::nearbyint(value)); }
// -1 below zero, else 1: zero counts as positive.
inline float Sign(float value) { return value < 0 ? -1.0f : 1.0f; }
// Smooth noise, about 0 to 1, with hills about one unit apart; the same for the same place.
float PerlinNoise(float x, float y);
// value modulo length, never negative.
float Repeat(float value, float length);
// Moves value towards target by at most step.
float MoveTowards(float value, float target, float step);
// The shortest way from one angle to another, -180..180.
float DeltaAngle(float from, float to);

struct Int2 {
  int x = 0, y = 0;
  friend constexpr auto operator<=>(Int2, Int2) = default;
  friend constexpr Int2 operator+(Int2 a, Int2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Int2 operator-(Int2 a, Int2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Int2 operator*(Int2 a, int b) { return {a.x * b, a.y * b}; }
};

struct Vec2 {
  float x = 0, y = 0;
  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float b) { return {a.x * b, a.y * b}; }
  friend constexpr Vec2 operator*(float a, Vec2 b) { return b * a; }
  friend constexpr Vec2 operator/(Vec2 a, float b) { return {a.x / b, a.y / b}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float b) { return *this = *this * b; }
  float LengthSquared() const { return x * x + y * y; }
  float Length() const { return std::sqrt(LengthSquared()); }
  // The direction of length 1; zero for a vector too short to have one.
  Vec2 Normalized() const {
    const float length = Length();
    return length > kShortest ? *this / length : Vec2();
  }
  // Nearly equal: the squared distance is below 1e-10.
  friend bool operator==(Vec2 a, Vec2 b) { return (a - b).LengthSquared() < 1e-10f; }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v) : x(v.x), y(v.y) {}
  static constexpr Vec3 One() { return {1, 1, 1}; }
  static constexpr Vec3 Up() { return {0, 1, 0}; }
  static constexpr Vec3 Right() { return {1, 0, 0}; }
  static constexpr Vec3 Forward() { return {0, 0, 1}; }
  constexpr Vec2 XY() const { return {x, y}; }
  friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  friend constexpr Vec3 operator*(Vec3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
  friend constexpr Vec3 operator*(float a, Vec3 b) { return b * a; }
  friend constexpr Vec3 operator/(Vec3 a, float b) { return {a.x / b, a.y / b, a.z / b}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  Vec3& operator*=(float b) { return *this = *this * b; }
  float LengthSquared() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(LengthSquared()); }
  // The direction of length 1; zero for a vector too short to have one.
  Vec3 Normalized() const {
    const float length = Length();
    return length > kShortest ? *this / length : Vec3();
  }
  // Nearly equal: the squared distance is below 1e-10.
  friend bool operator==(Vec3 a, Vec3 b) { return (a - b).LengthSquared() < 1e-10f; }
};

// Four numbers that belong together, such as a shader takes.
struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;
  friend constexpr bool operator==(Vec4, Vec4) = default;
  friend constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
  friend constexpr Vec4 operator*(Vec4 a, float b) { return {a.x * b, a.y * b, a.z * b, a.w * b}; }
};

inline float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * Clamp01(t); }
Vec3 MoveTowards(Vec3 value, Vec3 target, float step);
inline Vec4 Lerp(Vec4 a, Vec4 b, float t) { return a * (1 - Clamp01(t)) + b * Clamp01(t); }
// The angle between two directions, 0..180; 0 when one has no length.
float Angle(Vec3 from, Vec3 to);
// The angle from one direction to another, seen along the axis, -180..180.
float SignedAngle(Vec3 from, Vec3 to, Vec3 axis);
// Between two vectors along an arc: the direction turns evenly, the length changes evenly; t is held to 0..1.
// Opposite ones that lie flat turn about the vertical.
Vec3 Slerp(Vec3 a, Vec3 b, float t);
Vec3 SlerpUnclamped(Vec3 a, Vec3 b, float t);
// Turns a vector towards another by at most an angle, and changes its length by at most lengthStep.
Vec3 RotateTowards(Vec3 from, Vec3 to, float maxDegrees, float lengthStep = 0);
// value without its part along the normal.
Vec3 ProjectOnPlane(Vec3 value, Vec3 normal);

// A rotation. Euler angles turn about z first, then x, then y.
struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  static Quat Euler(Vec3 degrees);
  static Quat Euler(float x, float y, float z) { return Euler({x, y, z}); }
  static Quat AngleAxis(float degrees, Vec3 axis);
  // Looks along forward; no rotation for a zero vector.
  static Quat LookRotation(Vec3 forward, Vec3 up = Vec3::Up());
  static Quat FromTo(Vec3 from, Vec3 to);
  // Each in 0..360; quarter turns read back exactly.
  Vec3 EulerAngles() const;
  Quat Inverse() const { return {-x, -y, -z, w}; }
  // Where its axes point.
  Vec3 Right() const { return {1 - 2 * (y * y + z * z), 2 * (x * y + z * w), 2 * (x * z - y * w)}; }
  Vec3 Up() const { return {2 * (x * y - z * w), 1 - 2 * (x * x + z * z), 2 * (y * z + x * w)}; }
  Vec3 Forward() const { return {2 * (x * z + y * w), 2 * (y * z - x * w), 1 - 2 * (x * x + y * y)}; }
  Quat Normalized() const;
  friend Quat operator*(Quat a, Quat b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }
  friend Vec3 operator*(Quat rotation, Vec3 v) {
    const Vec3 axis{rotation.x, rotation.y, rotation.z};
    const Vec3 t = Cross(axis, v) * 2.0f;
    return v + t * rotation.w + Cross(axis, t);
  }
  // The same rotation, within rounding.
  friend bool operator==(Quat a, Quat b);
};

Quat Slerp(Quat a, Quat b, float t);
Quat RotateTowards(Quat from, Quat to, float maxDegrees);
float Angle(Quat a, Quat b);

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend constexpr bool operator==(Color, Color) = default;
  friend constexpr Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  friend constexpr Color operator*(Color x, float f) { return {x.r * f, x.g * f, x.b * f, x.a * f}; }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
Color Lerp(Color a, Color b, float t);
// "#RGB", "#RRGGBB", "#RRGGBBAA" or a name such as "red". False, and color unchanged, when it is none.
bool ParseColor(std::string_view text, Color& color);

// An axis-parallel rectangle; min is its lower left corner.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  Vec2 Min() const { return {x, y}; }
  Vec2 Max() const { return {x + width, y + height}; }
  Vec2 Size() const { return {width, height}; }
  Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  bool Overlaps(const Rect& other) const {
    return x < other.x + other.width && other.x < x + width && y < other.y + other.height &&
           other.y < y + height;
  }
};

// An axis-parallel box in space.
struct Bounds {
  Vec3 center, extents;  // extents: half the size
  Vec3 Min() const { return center - extents; }
  Vec3 Max() const { return center + extents; }
  Vec3 Size() const { return extents * 2.0f; }
  bool Contains(Vec3 p) const {
    const Vec3 d = p - center;
    return std::abs(d.x) <= extents.x && std::abs(d.y) <= extents.y && std::abs(d.z) <= extents.z;
  }
  bool Contains(const Bounds& other) const { return Contains(other.Min()) && Contains(other.Max()); }
  bool Intersects(const Bounds& other) const {
    const Vec3 d = center - other.center, reach = extents + other.extents;
    return std::abs(d.x) <= reach.x && std::abs(d.y) <= reach.y && std::abs(d.z) <= reach.z;
  }
  void Include(Vec3 p);
};

// A half line; the direction has length 1.
struct Ray {
  Vec3 origin, direction{0, 0, 1};
  Vec3 At(float distance) const { return origin + direction * distance; }
};

// An affine map: three axes and an origin. Scales of 0 and below are fine.
struct Affine {
  Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin;
  static Affine Of(Vec3 position, Quat rotation, Vec3 scale) {
    return {rotation.Right() * scale.x, rotation.Up() * scale.y, rotation.Forward() * scale.z, position};
  }
  Vec3 Point(Vec3 p) const { return right * p.x + up * p.y + forward * p.z + origin; }
  Vec3 Vector(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
  friend Affine operator*(const Affine& a, const Affine& b) {
    return {a.Vector(b.right), a.Vector(b.up), a.Vector(b.forward), a.Point(b.origin)};
  }
};

}  // namespace engine

template <>
struct std::hash<engine::Int2> {
  size_t operator()(engine::Int2 v) const { return size_t(uint32_t(v.x)) << 32 | uint32_t(v.y); }
};
