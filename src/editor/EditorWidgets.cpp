/*
 * Finds, labels, copies and clears the editors' interface objects, and tells what the pointer is
 * over. Node is the base of the lookups: Part and OnClick go through it, and Open uses it to find
 * the parent that it hands to Make.
 */
#include "editor/EditorWidgets.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Layers.h"
#include "ui/UIUtilities.h"

namespace game::EditorWidgets {

SceneObject& Node(const Component& root, std::string_view path) {
  Transform* node = root.GetTransform().Find(path);
  if (!node) throw std::runtime_error(Format("'{0}' has no '{1}'.", root.Owner().Name(), path));
  return node->Owner();
}

void OnClick(const Component& root, std::string_view path, Delegate<void()> handler) {
  Part<Button>(root, path).Clicked().Add(std::move(handler));
}

void SetLabel(const SceneObject& object, std::string text) {
  if (Text* label = object.GetInChildren<Text>(true)) label->SetText(std::move(text));
}

// Each child must go at once: the loop ends by the child count, which destruction put off until
// later would not lower.
void DestroyChildren(Transform& parent) {
  while (parent.ChildCount() > 0) DestroyNow(&parent.Children().back()->Owner());
}

Transform& CanvasRoot() {
  SceneObject* canvas = FindObject("Canvas");
  if (!canvas) throw std::runtime_error("The scene has no 'Canvas'.");
  return canvas->GetTransform();
}

SceneObject& Make(std::string_view path, Transform* parent) {
  const auto source = Assets::LoadBuiltIn<ObjectTemplate>(path);
  if (!source) throw std::runtime_error(Format("There is no built-in template '{0}'.", path));
  SceneObject& object = source->Copy(parent);
  // The copy takes the name of the template's root, so that it can be found by that name.
  object.SetName(source->Root().Name());
  return object;
}

SceneObject& Open(std::string_view path) {
  return Make(path, &Node(CanvasRoot(), "TerrainEdit").GetTransform());
}

bool IsPointerOverUI() { return UIUtilities::IsPointerOverUIObject(Input::PointerPosition()); }

// Without a main camera there is no ray to cast, and the hit stays empty.
RayHit PointedGround(float length) {
  const Camera* camera = Camera::Main();
  if (!camera) return {};
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  return Physics::Raycast(ray.origin, ray.direction, length, Layers::Mask({"Terrain"}));
}

}  // namespace game::EditorWidgets
