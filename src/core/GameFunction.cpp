/*
 * Helpers for the scene tree, vectors, texts, the device and dates. They keep no state but the
 * clock shift, which AddToFakeStamp adds to and FakeStamp reads. The tree functions call
 * themselves for the children, so a search finishes one branch before it tries the next.
 */
#include "core/GameFunction.h"

#include <chrono>
#include <filesystem>
#include <fstream>

#include "engine/net/Crypto.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace game::GameFunction {

SceneObject* GetGameObjectInChildrenByName(SceneObject* object, std::string_view name, bool isFuzzy) {
  if (!object || !object->IsAlive()) return nullptr;
  for (const Transform* child : object->GetTransform().Children()) {
    SceneObject& owner = child->Owner();
    // With isFuzzy an empty name matches the first child, since find gives 0 for it.
    if (isFuzzy ? owner.Name().find(name) != std::string::npos : owner.Name() == name) return &owner;
    if (SceneObject* found = GetGameObjectInChildrenByName(&owner, name, isFuzzy)) return found;
  }
  return nullptr;
}

SceneObject* GetGameObjectInChildrenByLayer(SceneObject* object, int layer) {
  if (!object || !object->IsAlive()) return nullptr;
  if (object->Layer() == layer) return object;
  for (const Transform* child : object->GetTransform().Children())
    if (SceneObject* found = GetGameObjectInChildrenByLayer(&child->Owner(), layer)) return found;
  return nullptr;
}

void SetGameObjectChildrenLayer(SceneObject& object, int layer) {
  object.SetLayer(layer);
  for (const Transform* child : object.GetTransform().Children())
    SetGameObjectChildrenLayer(child->Owner(), layer);
}

bool IsContainObject(const SceneObject& parent, const SceneObject& child) {
  return child.GetTransform().IsChildOf(parent.GetTransform());
}

Vec3 BezierLine(Vec3 from, Vec3 to, Vec3 p1, Vec3 p2, float t) {
  // Interpolates three times, then twice, then once. On one axis, with from 0, p1 0, p2 10, to 10
  // and t 0.5: a, b, c are 0, 5, 10, then come 2.5 and 7.5, then 5.
  const Vec3 a = Lerp(from, p1, t);
  const Vec3 b = Lerp(p1, p2, t);
  const Vec3 c = Lerp(p2, to, t);
  return Lerp(Lerp(a, b, t), Lerp(b, c, t), t);
}

Vec3 NearestDir(Vec3 dir, const Transform* parent, bool returnWorldSpace) {
  if (dir == Vec3()) return dir;
  if (parent) dir = parent->InverseTransformDirection(dir);
  Vec3 nearest = Vec3::Forward();
  // A tie keeps the earlier direction: straight up scores 0 for all four and gives forward.
  for (const Vec3 other : {-Vec3::Forward(), -Vec3::Right(), Vec3::Right()})
    if (Dot(other, dir) > Dot(nearest, dir)) nearest = other;
  return parent && returnWorldSpace ? parent->TransformDirection(nearest) : nearest;
}

bool IsInRect(Vec2 point, Vec2 rectCenter, Vec2 rectSize) {
  return point.x <= rectCenter.x + rectSize.x / 2 && point.x >= rectCenter.x - rectSize.x / 2 &&
         point.y <= rectCenter.y + rectSize.y / 2 && point.y >= rectCenter.y - rectSize.y / 2;
}

namespace {
// Whether the line from a to b crosses the endless line through c and d.
bool CrossesLine(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& intersection) {
  intersection = {};
  // At right angles to the line through c and d. For a (0,0), b (2,2), c (0,2), d (2,0) it is
  // (-2,-2); share is -4 / -8 = 0.5 and the intersection (1,1).
  const Vec2 normal{d.y - c.y, c.x - d.x};
  const float denominator = Dot(b - a, normal);
  if (denominator == 0) return false;
  const float share = Dot(c - a, normal) / denominator;
  intersection = a + (b - a) * share;
  return share > 0 && share < 1;
}
}  // namespace

bool LineIntersection2D(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& intersection) {
  // Each segment has to cross the endless line of the other. The second call overwrites the point
  // of the first, so it is meaningful only when the result is true.
  return CrossesLine(c, d, a, b, intersection) && CrossesLine(a, b, c, d, intersection);
}

Vec3 DecomposeVector3(Vec3 vector, Vec3 forward, Vec3 up) { return GetDirLength(vector, Cross(forward, up)); }

Vec3 GetDirLength(Vec3 vector, Vec3 dir) {
  const Vec3 normal = dir.Normalized();
  // The normal enters twice, so its sign cancels out: dir and -dir give the same part, and
  // DecomposeVector3 may cross its vectors in either order.
  return normal * Dot(vector, normal);
}

Vec3 Angle2Direction(Vec3 vector, Vec3 angle) { return Quat::AngleAxis(angle.Length(), angle) * vector; }

Vec3 RaycastXOZPanel(const Ray& ray, float y) {
  if (ray.direction.y == 0) return {};
  // Height divided by the slope: from 10 down to 0 with direction.y -0.5 gives 20.
  return ray.At(std::abs(y - ray.origin.y) / std::abs(ray.direction.y));
}

std::string ReplaceOnce(std::string mainString, std::string_view oldStr, std::string_view newStr) {
  // find would report an empty text at 0, and newStr would land in front; so it counts as not
  // found.
  const size_t place = oldStr.empty() ? std::string::npos : mainString.find(oldStr);
  return place == std::string::npos ? mainString : mainString.replace(place, oldStr.size(), newStr);
}

std::string GetMD5(std::string_view bytes) { return bytes.empty() ? "" : Md5(bytes); }

bool VerifyIDCard(std::string_view text) {
  constexpr int kWeights[17] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
  if (text.size() != 18) return false;
  int sum = 0;
  for (size_t i = 0; i < 17; ++i) {
    if (text[i] < '0' || text[i] > '9') return false;
    sum += (text[i] - '0') * kWeights[i];
  }
  // A remainder of 0 gives 12 % 11 = 1; a remainder of 2 gives 10, which is written as X to fit
  // one character.
  const int check = (12 - sum % 11) % 11;
  return check == 10 ? text[17] == 'x' || text[17] == 'X' : text[17] == '0' + check;
}

std::string GetMacAddress() {
  std::error_code error;
  for (const auto& device : std::filesystem::directory_iterator("/sys/class/net", error)) {
    std::string address;
    std::ifstream(device.path() / "address") >> address;
    std::erase(address, ':');
    // Passes over addresses of zeros, such as the loopback device has, and empty ones that
    // couldn't be read.
    if (address.find_first_not_of('0') != std::string::npos) return address;
  }
  return "";
}

int64_t GetTimeStamp() { return Time::UnixSeconds(); }

namespace {
int64_t g_fakeStamp = 0;
}
void AddToFakeStamp(int64_t sec) { g_fakeStamp += sec; }
int64_t FakeStamp() { return g_fakeStamp; }

LocalTime GetDateByTimeStamp(int64_t seconds) { return LocalTime::Utc(seconds); }
LocalTime ToLocalDate(int64_t seconds) { return LocalTime::Of(seconds); }

bool IsSameWeek(const LocalTime& d1, const LocalTime& d2, int start) {
  const auto firstDay = [start](const LocalTime& date) {
    using namespace std::chrono;
    const year_month_day day{year(date.year), month(static_cast<unsigned>(date.month)),
                             std::chrono::day(static_cast<unsigned>(date.day))};
    // Goes back to the first day of the week: with start 1, a Sunday (weekday 0) goes back (0 - 1
    // + 7) % 7 = 6 days. Full dates are compared, so a week may span the end of a month or year.
    return sys_days(day) - days((date.weekday - start + 7) % 7);
  };
  return firstDay(d1) == firstDay(d2);
}

}  // namespace game::GameFunction
