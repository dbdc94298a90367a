// What the editors' panels and tools share. Their panels are plain objects of the scene, not views.
#pragma once

#include <stdexcept>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace game::EditorWidgets {

// These throw when the template lacks the part.
SceneObject& Node(const Component& root, std::string_view path);
template <class T>
T& Part(const Component& root, std::string_view path) {
  T* part = Node(root, path).Get<T>();
  if (!part) throw std::runtime_error(Format("'{0}' is no {1}.", path, ClassOf<T>().shortName));
  return *part;
}
void OnClick(const Component& root, std::string_view path, Delegate<void()> handler);
// Of the first text on or below the object.
void SetLabel(const SceneObject& object, std::string text);
void DestroyChildren(Transform& parent);

// The root of the editor's interface.
Transform& CanvasRoot();
// A copy of a built-in template.
SceneObject& Make(std::string_view path, Transform* parent = nullptr);
// The same, among the terrain editor's panels.
SceneObject& Open(std::string_view path);

bool IsPointerOverUI();
// What the pointer points at on the layer "Terrain".
RayHit PointedGround(float length = Physics::kEndless);

}  // namespace game::EditorWidgets
