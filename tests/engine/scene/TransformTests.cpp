/*
 * Checks the arithmetic of nested transforms with a turned, mirrored and flattened parent, then
 * the search for nodes by path and by name. Expected values are exact, so the numbers are chosen
 * to come out even.
 */
#include "engine/scene/Transform.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

TEST(Transform, KeepsItsPoseInTheWorldOrItsOwnValuesUnderANewParent) {
  TestHost host;
  Transform& shelf = SceneObject::Create("shelf").GetTransform();
  shelf.SetPositionAndRotation({1, 2, 3}, Quat::Euler(0, 90, 0));
  shelf.SetLocalScale({2, -2, 2});
  Transform& jar = SceneObject::Create("jar").GetTransform();
  jar.SetPosition({5, 0, 0});
  jar.SetParent(&shelf);
  EXPECT_EQ(jar.Position(), Vec3(5, 0, 0));
  EXPECT_EQ(jar.Rotation(), Quat());
  EXPECT_EQ(jar.WorldScale(), Vec3::One());
  // The offset (4, -2, -3), turned back by 90 degrees, is (3, -2, 4); divided by the scale (2, -2,
  // 2) it is (1.5, 1, 2).
  EXPECT_EQ(jar.LocalPosition(), Vec3(1.5f, 1, 2));
  jar.SetParent(nullptr, false);
  EXPECT_EQ(jar.Position(), Vec3(1.5f, 1, 2));

  // Nothing becomes "not a number" below something flat.
  shelf.SetLocalScale({0, 1, 0});
  jar.SetParent(&shelf);
  jar.SetPosition({7, 8, 9});
  // With a scale of 0 in x and z the jar can't leave the shelf's x = 1 and z = 3; just y is
  // reached.
  EXPECT_EQ(jar.Position(), Vec3(1, 8, 3));
  EXPECT_EQ(shelf.InverseTransformPoint({7, 8, 9}), Vec3(0, 6, 0));

  shelf.SetParent(&jar);
  EXPECT_EQ(shelf.Parent(), nullptr);  // not below itself
}

TEST(Transform, FindsNodesByPathAndOrdersThem) {
  TestHost host;
  Transform& root = SceneObject::Create("root").GetTransform();
  Transform& first = SceneObject::Create("a b", &root).GetTransform();
  Transform& second = SceneObject::Create("a b (1)", &root).GetTransform();
  Transform& deep = SceneObject::Create("x", &second).GetTransform();
  Transform& last = SceneObject::Create("x", &root).GetTransform();
  second.Owner().SetActive(false);
  EXPECT_EQ(root.Find(""), &root);
  EXPECT_EQ(root.Find("a b (1)/x"), &deep);
  EXPECT_EQ(root.Find("a b/x"), nullptr);
  // The search goes depth first: the x below the second child comes before the later direct child,
  // even though its parent is switched off.
  EXPECT_EQ(root.FindDeep("x"), &deep);
  last.SetSiblingIndex(1);
  EXPECT_EQ(root.Children(), (std::vector<Transform*>{&first, &last, &second}));
  first.SetAsLastSibling();
  EXPECT_EQ(first.SiblingIndex(), 2u);
  EXPECT_EQ(root.FindDeep("x"), &last);
}
