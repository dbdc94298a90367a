#include <gtest/gtest.h>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {
template <class T>
T& Place(const char* name, Vec3 position) {
  auto& object = SceneObject::Create(name);
  object.GetTransform().SetPosition(position);
  return object.Add<T>();
}
}  // namespace

TEST(Physics, Basics) {
  TestHost host;
  auto& box = Place<BoxCollider>("box", {5, 0, 0});
  const RayHit hit = Physics::Raycast({}, Vec3::Right());
  ASSERT_EQ(hit.collider, &box);
  EXPECT_EQ(hit.point, Vec3(4.5f, 0, 0));
}
