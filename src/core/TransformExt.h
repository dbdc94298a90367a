// Changes of one coordinate, and components made when they are missing.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

namespace TransformExt {

// The vector comes by value, so the caller's own stays as it was, and the pointer to member picks
// the coordinate: With({1, 2, 3}, &Vec3::y, 5) gives {1, 5, 3}.
inline Vec3 With(Vec3 v, float Vec3::*axis, float value) {
  v.*axis = value;
  return v;
}
inline void SetPositionX(Transform& t, float value) { t.SetPosition(With(t.Position(), &Vec3::x, value)); }
inline void SetPositionY(Transform& t, float value) { t.SetPosition(With(t.Position(), &Vec3::y, value)); }
inline void SetPositionZ(Transform& t, float value) { t.SetPosition(With(t.Position(), &Vec3::z, value)); }
// Reads the whole local position and writes it back, so the other two coordinates keep their
// values.
inline void SetLocalPositionX(Transform& t, float value) {
  t.SetLocalPosition(With(t.LocalPosition(), &Vec3::x, value));
}
inline void SetLocalPositionY(Transform& t, float value) {
  t.SetLocalPosition(With(t.LocalPosition(), &Vec3::y, value));
}
inline void SetLocalPositionZ(Transform& t, float value) {
  t.SetLocalPosition(With(t.LocalPosition(), &Vec3::z, value));
}

}  // namespace TransformExt

// Looks before it adds, so a second call gives the component that the first one made instead of
// another.
template <class T>
T& GetOrAddComponent(SceneObject& object) {
  T* component = object.Get<T>();
  return component ? *component : object.Add<T>();
}

}  // namespace game
