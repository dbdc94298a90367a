// Small functions that the whole game uses: objects and their children, geometry, texts, dates.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game::GameFunction {

// White, and not to be seen.
constexpr Color Transparent{1, 1, 1, 0};

// Depth first below the object; none when nothing matches. isFuzzy: the name only has to contain the text.
SceneObject* GetGameObjectInChildrenByName(SceneObject* object, std::string_view name, bool isFuzzy = false);
// The object itself first.
SceneObject* GetGameObjectInChildrenByLayer(SceneObject* object, int layer);
// Of the object and all below it.
void SetGameObjectChildrenLayer(SceneObject& object, int layer);
// Whether the child is the parent or lies below it.
bool IsContainObject(const SceneObject& parent, const SceneObject& child);

// The point at t, 0 to 1, of the curve that leaves from towards p1 and reaches to from p2.
Vec3 BezierLine(Vec3 from, Vec3 to, Vec3 p1, Vec3 p2, float t);
// Slow at both ends.
constexpr float smoothLerp(float t) { return 3 * t * t - 2 * t * t * t; }
// The nearest of forward, back, left and right; those of the parent if there is one.
Vec3 NearestDir(Vec3 dir, const Transform* parent = nullptr, bool returnWorldSpace = false);
// With its borders.
bool IsInRect(Vec2 point, Vec2 rectCenter, Vec2 rectSize);
// Whether the lines from a to b and from c to d cross, and where. Their ends don't count.
bool LineIntersection2D(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& intersection);
// The part of the vector that lies across forward and up.
Vec3 DecomposeVector3(Vec3 vector, Vec3 forward, Vec3 up);
// The part of the vector that lies along dir.
Vec3 GetDirLength(Vec3 vector, Vec3 dir);
// The vector turned about the axis of angle, by its length in degrees.
Vec3 Angle2Direction(Vec3 vector, Vec3 angle);
// Where a ray that points towards the plane at height y reaches it; zero when it runs along it.
Vec3 RaycastXOZPanel(const Ray& ray, float y);

// The first occurrence only.
std::string ReplaceOnce(std::string mainString, std::string_view oldStr, std::string_view newStr);
// 32 hexadecimal digits; empty for an empty text.
std::string GetMD5(std::string_view bytes);
// Whether the last of the 18 characters checks the others.
bool VerifyIDCard(std::string_view text);
// Of the first network device that has one, as hexadecimal digits; else empty.
std::string GetMacAddress();

int64_t GetTimeStamp();  // now, in Unix seconds
// Shifts the server's clock from its next answer on, for testing what depends on dates.
void AddToFakeStamp(int64_t sec);
int64_t FakeStamp();
LocalTime GetDateByTimeStamp(int64_t seconds);  // in UTC
LocalTime ToLocalDate(int64_t seconds);
// Whether both days lie in the same week; start: its first weekday, 0 for Sunday.
bool IsSameWeek(const LocalTime& d1, const LocalTime& d2, int start);

}  // namespace game::GameFunction
