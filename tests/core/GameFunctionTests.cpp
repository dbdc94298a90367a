/*
 * Checks a collection of free helpers for searching objects, plane and curve geometry, texts,
 * dates and rounding. Apart from the object search they are plain calculations, so the expected
 * values can be worked out by hand. Many cases fix what comes back when there is no proper answer,
 * such as a zero vector, an empty text or false.
 */
#include "core/GameFunction.h"

#include "core/CommonUtilities.h"
#include "core/GameTypes.h"
#include "core/MathExt.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace game;
using namespace game::GameFunction;

TEST(GameFunction, FindsObjects) {
  TestHost host;
  auto& root = SceneObject::Create("door");
  auto& frame = SceneObject::Create("frame", &root.GetTransform());
  auto& handle = SceneObject::Create("door handle", &frame.GetTransform());
  SceneObject::Create("door", &root.GetTransform());
  // The last argument allows part of a name. The search goes down into frame before it looks at
  // the next child, so the handle is found ahead of the second door.
  EXPECT_EQ(GetGameObjectInChildrenByName(&root, "door", true), &handle);
  // The search covers what lies below the root; the root doesn't count although its name fits.
  EXPECT_NE(GetGameObjectInChildrenByName(&root, "door"), &root);
  EXPECT_EQ(GetGameObjectInChildrenByName(&root, "frame door"), nullptr);
  SetGameObjectChildrenLayer(frame, 5);
  EXPECT_EQ(GetGameObjectInChildrenByLayer(&root, 5), &frame);
  EXPECT_EQ(handle.Layer(), 5);
  EXPECT_TRUE(IsContainObject(root, handle));
  EXPECT_FALSE(IsContainObject(handle, root));
}

TEST(GameFunction, Geometry) {
  // The order is start, end, then the two control points. Halfway, y is (3 * 8 + 3 * 8) / 8 = 6.
  EXPECT_EQ(BezierLine({0, 0, 0}, {8, 0, 0}, {0, 8, 0}, {8, 8, 0}, 0.5f), Vec3(4, 6, 0));
  // When x and z are equally large, z wins.
  EXPECT_EQ(NearestDir({1, 0, 1}), Vec3::Forward());
  EXPECT_EQ(NearestDir({-3, 0, 1}), Vec3(-1, 0, 0));
  EXPECT_EQ(NearestDir({}), Vec3());
  // The rectangle is given by its centre and size, so it reaches from -1 to 1 and from -2 to 2,
  // edges included.
  EXPECT_TRUE(IsInRect({1, 2}, {0, 0}, {2, 4}));
  EXPECT_FALSE(IsInRect({1.1f, 2}, {0, 0}, {2, 4}));

  Vec2 crossing;
  EXPECT_TRUE(LineIntersection2D({0, 0}, {2, 2}, {0, 2}, {2, 0}, crossing));
  EXPECT_EQ(crossing, Vec2(1, 1));
  // Segments that merely touch at their ends don't count as crossing, and neither do parallel
  // ones.
  EXPECT_FALSE(LineIntersection2D({0, 0}, {1, 1}, {1, 1}, {2, 0}, crossing));
  EXPECT_FALSE(LineIntersection2D({0, 0}, {1, 0}, {0, 1}, {1, 1}, crossing));

  // What remains once the parts along both directions are taken away: 5 forward and 4 up go, 3
  // stays.
  EXPECT_EQ(DecomposeVector3({3, 4, 5}, Vec3::Forward(), Vec3::Up()), Vec3(3, 0, 0));
  // The length of the direction has no influence: the part along y is 4, not 8.
  EXPECT_EQ(GetDirLength({3, 4, 5}, {0, 2, 0}), Vec3(0, 4, 0));
  EXPECT_EQ(Angle2Direction(Vec3::Forward(), {0, 90, 0}), Vec3(1, 0, 0));
  // The ray falls by 1 for each 1 along x, so from height 10 it meets height 2 at x = 8. A level
  // ray has no such point and gives zero.
  EXPECT_EQ(RaycastXOZPanel({{0, 10, 0}, {1, -1, 0}}, 2), Vec3(8, 2, 0));
  EXPECT_EQ(RaycastXOZPanel({{0, 10, 0}, {1, 0, 0}}, 2), Vec3());
}

TEST(GameFunction, TextsAndDates) {
  TestHost host;
  EXPECT_EQ(ReplaceOnce("a-b-c", "-", "+"), "a+b-c");
  EXPECT_EQ(GetMD5(""), "");
  EXPECT_EQ(GetMD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  // The last place is a check character computed from the 17 digits before it, with X standing for
  // ten, so the same digits ending in 1 fail. A number of 16 places is refused.
  EXPECT_TRUE(VerifyIDCard("11010519491231002X"));
  EXPECT_FALSE(VerifyIDCard("110105194912310021"));
  EXPECT_FALSE(VerifyIDCard("1101051949123100"));

  constexpr int64_t kSunday = 1704024000;  // 31 December 2023, noon
  constexpr int64_t kDay = 86400;
  const auto sameWeek = [](int64_t a, int64_t b, int start) {
    return IsSameWeek(GetDateByTimeStamp(a), GetDateByTimeStamp(b), start);
  };
  // The last argument is the first day of the week, 0 for Sunday and 1 for Monday. A Sunday and
  // the Monday after it share a week only when weeks begin on Sunday.
  EXPECT_FALSE(sameWeek(kSunday, kSunday + kDay, 1));
  EXPECT_TRUE(sameWeek(kSunday, kSunday + kDay, 0));
  EXPECT_TRUE(sameWeek(kSunday + kDay, kSunday + 7 * kDay, 1));
  EXPECT_FALSE(sameWeek(kSunday, kSunday + 7 * kDay, 0));

  EXPECT_EQ(CommonUtilities::ConvertStringTo<int>(" 12 "), 12);
  EXPECT_EQ(CommonUtilities::ConvertStringTo<float>("many"), 0);
  EXPECT_EQ(LanguageExt::Int2String(4), "TraditionalChinese");
  // Numbers without a language give an empty text.
  EXPECT_EQ(LanguageExt::Int2String(6) + LanguageExt::Int2String(-1), "");
}

TEST(MathExt, RoundsAndKnowsWhatIsNotGiven) {
  // Minus infinity marks a component as not given. A vector stays valid as long as one component
  // is given.
  constexpr float kNone = -std::numeric_limits<float>::infinity();
  EXPECT_EQ(Vector2Ext::RoundIntToZero({-1.5f, 2.7f}), (Int2{-1, 2}));
  EXPECT_EQ(Vector2Ext::RoundIntToInfinity({-1.5f, 2.7f}), (Int2{-2, 3}));
  EXPECT_TRUE(Vector2Ext::IsValid({kNone, 0}));
  EXPECT_FALSE(Vector2Ext::IsValid({kNone, kNone}));
  EXPECT_FALSE(Vector3Ext::IsValid({kNone, kNone, kNone}));
  EXPECT_TRUE(Vector2IntExt::IsValid({INT_MIN, 0}));
  EXPECT_TRUE(EnumExt::Contains(TrapType::Sky, TrapType::Sky));
  // 5 consists of the bits 4 and 1, so it shares nothing with 2 or 8.
  EXPECT_FALSE(EnumExt::ContainsAny(5, 2, 8));
}
