/*
 * Computes the larger operations on angles, vectors, rotations, noise and colours that the header
 * only declares. Rotations are built from an axis and an angle, and the vector turns and Euler
 * angles rest on that. Input without a direction gets a plain fallback, such as no rotation or a
 * straight mix, instead of a division by zero. Nothing here keeps state between calls.
 */
#include "engine/base/Math.h"

#include <algorithm>
#include <charconv>
#include <numbers>

namespace engine {

namespace {
// Within this much, an angle counts as the quarter turn it was made of.
constexpr double kQuarterTurnSlack = 1e-4;

// Adds at most one turn, so the input must lie above -360 degrees. Snapping can yield 360 itself,
// which the last line folds to 0: -0.00001 becomes 359.99999, then 360, then 0.
float TidyAngle(double radians) {
  double degrees = radians * 180.0 / std::numbers::pi;
  if (degrees < 0) degrees += 360.0;
  const double quarter = std::round(degrees / 90.0) * 90.0;
  if (std::abs(degrees - quarter) < kQuarterTurnSlack) degrees = quarter;
  return degrees >= 360.0 ? 0.0f : static_cast<float>(degrees);
}
}  // namespace

float Repeat(float value, float length) {
  if (length <= 0) return 0;
  // Rounding down, not towards zero, is what wraps negatives: for -30 and 360 the floor is -1,
  // which gives 330. A tiny negative value can round up to length itself, so callers must cope
  // with that result.
  return Clamp(value - std::floor(value / length) * length, 0.0f, length);
}

float MoveTowards(float value, float target, float step) {
  if (std::abs(target - value) <= step) return target;
  return value + (target > value ? step : -step);
}

float DeltaAngle(float from, float to) {
  // From 350 to 10 the difference of -340 wraps to 20; from 10 to 350 it wraps to 340 and comes
  // out as -20. An exact half turn gives 180.
  const float delta = Repeat(to - from, 360.0f);
  return delta > 180.0f ? delta - 360.0f : delta;
}

Vec3 MoveTowards(Vec3 value, Vec3 target, float step) {
  const Vec3 way = target - value;
  const float length = way.Length();
  // The test for 0 matters when step is negative, which moves away from the target: without it,
  // equal points would divide by zero.
  return length <= step || length == 0 ? target : value + way * (step / length);
}

float Angle(Vec3 from, Vec3 to) {
  const float lengths = std::sqrt(from.LengthSquared() * to.LengthSquared());
  if (lengths < 1e-15f) return 0;
  // Rounding can push the cosine of parallel vectors just past 1, where acos gives NaN, hence the
  // clamp.
  return std::acos(Clamp(Dot(from, to) / lengths, -1, 1)) * kRadiansToDegrees;
}

float SignedAngle(Vec3 from, Vec3 to, Vec3 axis) {
  const float angle = Angle(from, to);
  return Dot(axis, Cross(from, to)) < 0 ? -angle : angle;
}

namespace {
// A direction of length 1 turned towards another.
Vec3 Turned(Vec3 from, Vec3 to, float degrees) {
  // Parallel and opposite directions have no cross product. The vertical, less its part along
  // from, then serves as the axis; if from is itself vertical, that vanishes too and the x axis is
  // used.
  Vec3 axis = Cross(from, to).Normalized();
  if (axis == Vec3()) axis = ProjectOnPlane(Vec3::Up(), from).Normalized();
  if (axis == Vec3()) axis = Vec3::Right();
  return Quat::AngleAxis(degrees, axis) * from;
}

// The slope at a corner of the noise's grid, times the way from there.
float Slope(int cornerX, int cornerY, float x, float y) {
  uint32_t hash = static_cast<uint32_t>(cornerX) * 0x9E3779B1u ^ static_cast<uint32_t>(cornerY) * 0x85EBCA77u;
  hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
  // The top three bits of the hash pick one of eight directions, 45 degrees apart and starting at
  // 22.5, so a corner gets the same slope on every call.
  const float angle = (static_cast<float>(hash >> 29) + 0.5f) * kPi / 4;
  return std::cos(angle) * x + std::sin(angle) * y;
}
}  // namespace

Vec3 SlerpUnclamped(Vec3 a, Vec3 b, float t) {
  const Vec3 from = a.Normalized(), to = b.Normalized();
  if (from == Vec3() || to == Vec3()) return a + (b - a) * t;
  return Turned(from, to, Angle(from, to) * t) * LerpUnclamped(a.Length(), b.Length(), t);
}

Vec3 Slerp(Vec3 a, Vec3 b, float t) { return SlerpUnclamped(a, b, Clamp01(t)); }

Vec3 RotateTowards(Vec3 from, Vec3 to, float maxDegrees, float lengthStep) {
  const Vec3 start = from.Normalized(), end = to.Normalized();
  if (start == Vec3() || end == Vec3()) return MoveTowards(from, to, lengthStep);
  // Taking end itself once it is within reach keeps the turn from overshooting.
  const Vec3 direction = Angle(start, end) <= maxDegrees ? end : Turned(start, end, maxDegrees);
  return direction * MoveTowards(from.Length(), to.Length(), lengthStep);
}

float PerlinNoise(float x, float y) {
  constexpr float kPeriod = 4096;  // keeps the cells' numbers within an int
  if (!std::isfinite(x) || !std::isfinite(y)) return 0.5f;
  x = Repeat(x, kPeriod);
  y = Repeat(y, kPeriod);
  const int column = static_cast<int>(x), row = static_cast<int>(y);
  const float u = x - static_cast<float>(column), v = y - static_cast<float>(row);
  const auto ease = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
  const auto slope = [&](int right, int up) {
    // The mask wraps the neighbour of column 4095 to column 0, so the pattern repeats without a
    // seam, and also covers a coordinate that Repeat left at 4096. It must stay one less than
    // kPeriod, and that a power of two.
    return Slope((column + right) & 4095, (row + up) & 4095, u - static_cast<float>(right),
                 v - static_cast<float>(up));
  };
  const float low = Lerp(slope(0, 0), slope(1, 0), ease(u)), high = Lerp(slope(0, 1), slope(1, 1), ease(u));
  // Slopes of length 1 keep the mix within about 0.7071 either side of zero, so this factor brings
  // it to half a unit around 0.5. At whole coordinates the result is exactly 0.5.
  return 0.5f + Lerp(low, high, ease(v)) * 0.7071f;
}

Vec3 ProjectOnPlane(Vec3 value, Vec3 normal) {
  const float squared = normal.LengthSquared();
  // Dividing by the squared length lets the normal have any length; one too short to count leaves
  // the value as it is.
  return squared < 1e-15f ? value : value - normal * (Dot(value, normal) / squared);
}

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
  if (degrees == 0) return {};
  const Vec3 unit = axis.Normalized();
  if (unit.LengthSquared() == 0) return {};
  // A quaternion holds the sine and cosine of half the angle, hence 360 and not 180.
  const double half = static_cast<double>(degrees) * std::numbers::pi / 360.0;
  const float sine = static_cast<float>(std::sin(half));
  return {unit.x * sine, unit.y * sine, unit.z * sine, static_cast<float>(std::cos(half))};
}

Quat Quat::Euler(Vec3 degrees) {
  // Most turns are about one axis.
  Quat turn = AngleAxis(degrees.y, Vec3::Up());
  // The right-hand factor of a product acts first, so appending x and then z makes z turn first.
  // Skipped factors would be identities.
  if (degrees.x != 0) turn = turn * AngleAxis(degrees.x, Vec3::Right());
  if (degrees.z != 0) turn = turn * AngleAxis(degrees.z, Vec3::Forward());
  return turn;
}

Quat Quat::LookRotation(Vec3 forward, Vec3 up) {
  const Vec3 z = forward.Normalized();
  if (z.LengthSquared() == 0) return {};
  Vec3 x = Cross(up, z).Normalized();
  // With up along the view there is no sideways axis, so the shortest turn from the z axis is used
  // and up is ignored.
  if (x.LengthSquared() == 0) return FromTo(Vec3::Forward(), z);
  const Vec3 y = Cross(z, x);
  const float trace = x.x + y.y + z.z;
  Quat q;
  // Each branch first finds a component that is sure to be large and divides by it, which keeps
  // the rest accurate. A half turn about y has trace -1 and y.y as its largest entry: s is 4 and
  // q.y is 1, where the first branch would divide by zero.
  if (trace > 0) {
    const float s = std::sqrt(trace + 1.0f) * 2;
    q = {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
  } else if (x.x > y.y && x.x > z.z) {
    const float s = std::sqrt(1.0f + x.x - y.y - z.z) * 2;
    q = {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
  } else if (y.y > z.z) {
    const float s = std::sqrt(1.0f + y.y - x.x - z.z) * 2;
    q = {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
  } else {
    const float s = std::sqrt(1.0f + z.z - x.x - y.y) * 2;
    q = {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
  }
  return q.Normalized();
}

Quat Quat::FromTo(Vec3 from, Vec3 to) {
  const Vec3 a = from.Normalized(), b = to.Normalized();
  if (a.LengthSquared() == 0 || b.LengthSquared() == 0) return {};
  const float cosine = Dot(a, b);
  // For opposite directions the cross product and 1 + cosine both vanish, so a half turn about
  // some axis perpendicular to a stands in. The x axis supplies it unless a lies along x.
  if (cosine < -0.99999f) {
    Vec3 axis = Cross(Vec3::Right(), a);
    if (axis.LengthSquared() < 1e-6f) axis = Cross(Vec3::Up(), a);
    return AngleAxis(180, axis);
  }
  const Vec3 axis = Cross(a, b);
  // Normalizing this sum halves the angle without trigonometry: at 90 degrees the axis and w are
  // both 1 long, and each becomes 0.7071.
  return Quat{axis.x, axis.y, axis.z, 1 + cosine}.Normalized();
}

Vec3 Quat::EulerAngles() const {
  const double X = x, Y = y, Z = z, W = w;
  const double length = X * X + Y * Y + Z * Z + W * W;
  if (length < 1e-12) return {};
  const double sine = 2 * (W * X - Y * Z) / length;
  if (std::abs(sine) > 0.999999) {  // looking straight up or down: all the turn goes into y
    const double yaw = 2 * std::atan2(Y, W);
    // Twice atan2 spans two turns either way, and TidyAngle adds only one, so remainder first
    // brings it within half a turn.
    return {sine > 0 ? 90.0f : 270.0f, TidyAngle(std::remainder(yaw, 2 * std::numbers::pi)), 0};
  }
  const double pitch = std::asin(sine);
  const double yaw = std::atan2(2 * (W * Y + X * Z), length - 2 * (X * X + Y * Y));
  const double roll = std::atan2(2 * (W * Z + X * Y), length - 2 * (X * X + Z * Z));
  return {TidyAngle(pitch), TidyAngle(yaw), TidyAngle(roll)};
}

Quat Quat::Normalized() const {
  const float length = std::sqrt(x * x + y * y + z * z + w * w);
  return length < 1e-10f ? Quat() : Quat{x / length, y / length, z / length, w / length};
}

bool operator==(Quat a, Quat b) {
  // A quaternion and its negative are the same rotation, hence abs. Both sides must have length 1.
  // Turns less than about 0.16 degrees apart compare equal.
  return std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w) > 0.999999f;
}

Quat Slerp(Quat a, Quat b, float t) {
  t = Clamp01(t);
  float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
  // Of the two signs for b, the one nearer to a gives the shorter way round.
  if (cosine < 0) {
    b = {-b.x, -b.y, -b.z, -b.w};
    cosine = -cosine;
  }
  float fromShare = 1 - t, toShare = t;
  // Nearly equal rotations have a sine close to zero, so they keep the linear shares, and
  // normalizing makes up for the length.
  if (cosine < 0.9995f) {
    const float angle = std::acos(cosine), sine = std::sin(angle);
    fromShare = std::sin((1 - t) * angle) / sine;
    toShare = std::sin(t * angle) / sine;
  }
  return Quat{a.x * fromShare + b.x * toShare, a.y * fromShare + b.y * toShare,
              a.z * fromShare + b.z * toShare, a.w * fromShare + b.w * toShare}
      .Normalized();
}

float Angle(Quat a, Quat b) {
  const float cosine = std::min(std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w), 1.0f);
  return cosine > 0.999999f ? 0 : std::acos(cosine) * 2 * kRadiansToDegrees;
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees) {
  const float angle = Angle(from, to);
  // With 90 degrees to go and 30 allowed, this goes a third of the way.
  return angle <= maxDegrees || angle == 0 ? to : Slerp(from, to, maxDegrees / angle);
}

Color Lerp(Color a, Color b, float t) {
  t = Clamp01(t);
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

bool ParseColor(std::string_view text, Color& color) {
  static constexpr std::pair<std::string_view, uint32_t> kNames[] = {
      {"white", 0xFFFFFF},  {"black", 0x000000},  {"grey", 0x808080},     {"gray", 0x808080},
      {"red", 0xFF0000},    {"green", 0x008000},  {"blue", 0x0000FF},     {"yellow", 0xFFFF00},
      {"orange", 0xFF8000}, {"purple", 0xA020F0}, {"lightblue", 0xADD8E6}};
  uint32_t value = 0;
  size_t digits = 6;
  if (text.starts_with('#')) {
    text.remove_prefix(1);
    digits = text.size();
    const auto read = std::from_chars(text.data(), text.data() + digits, value, 16);
    if (read.ec != std::errc() || read.ptr != text.data() + digits) return false;
  } else {
    const auto name =
        std::find_if(std::begin(kNames), std::end(kNames), [&](auto& n) { return n.first == text; });
    if (name == std::end(kNames)) return false;
    value = name->second;
  }
  // Doubles each digit: F80 becomes FF0000 + 8800 + 00, which is FF8800.
  if (digits == 3) value = (value >> 8) * 0x110000 + (value >> 4 & 15) * 0x1100 + (value & 15) * 0x11;
  if (digits != 3 && digits != 6 && digits != 8) return false;
  // Six-digit values and names move up a byte and get full alpha, so the parts are always read as
  // RRGGBBAA.
  if (digits != 8) value = value << 8 | 0xFF;
  const auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xFF) / 255; };
  color = {part(24), part(16), part(8), part(0)};
  return true;
}

void Bounds::Include(Vec3 p) {
  // Both corners must be worked out before center and extents change, since Min and Max read them.
  // A default box already holds the origin, so start from a box at the first point if the origin
  // shouldn't count.
  const Vec3 low{std::min(Min().x, p.x), std::min(Min().y, p.y), std::min(Min().z, p.z)};
  const Vec3 high{std::max(Max().x, p.x), std::max(Max().y, p.y), std::max(Max().z, p.z)};
  center = (low + high) / 2.0f;
  extents = (high - low) / 2.0f;
}

}  // namespace engine
