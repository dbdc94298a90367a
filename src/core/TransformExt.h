// Changes of one coordinate, and components made when they are missing.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

namespace TransformExt {

inline void SetPositionX(Transform& transform, float value) {
  const Vec3 old = transform.Position();
  transform.SetPosition({value, old.y, old.z});
}
inline void SetPositionY(Transform& transform, float value) {
  const Vec3 old = transform.Position();
  transform.SetPosition({old.x, value, old.z});
}
inline void SetPositionZ(Transform& transform, float value) {
  const Vec3 old = transform.Position();
  transform.SetPosition({old.x, old.y, value});
}
inline void SetLocalPositionX(Transform& transform, float value) {
  const Vec3 old = transform.LocalPosition();
  transform.SetLocalPosition({value, old.y, old.z});
}
inline void SetLocalPositionY(Transform& transform, float value) {
  const Vec3 old = transform.LocalPosition();
  transform.SetLocalPosition({old.x, value, old.z});
}
inline void SetLocalPositionZ(Transform& transform, float value) {
  const Vec3 old = transform.LocalPosition();
  transform.SetLocalPosition({old.x, old.y, value});
}

}  // namespace TransformExt

template <class T>
T& GetOrAddComponent(SceneObject& object) {
  T* component = object.Get<T>();
  return component ? *component : object.Add<T>();
}

}  // namespace game
