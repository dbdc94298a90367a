// What several kinds of trap need.
#pragma once

#include <string>
#include <vector>

#include "core/MathExt.h"
#include "engine/scene/SceneObject.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"

namespace game {

inline namespace TrapTools {

// What those hang below that stay on the map when their trap goes.
Transform* MapRoot();
bool HasLevelStarted();

// On the next cell that it faces.
bool IsWallAhead(const Transform& trap);
void ShowCircleArea(const Component& trap, float radius, bool enable);
// Of those that can be hurt; the first of equals.
SceneObject* NearestDamageable(const std::vector<Ref<SceneObject>>& objects, Vec3 place);

// From the trap manager's pool of that template, still switched off. None when there is no such template.
SceneObject* PopWidget(const std::string& key);
template <class T>
T* PopWidget(const std::string& key) {
  SceneObject* object = PopWidget(key);
  return object ? object->Get<T>() : nullptr;
}
// It belongs to a trap that is only shown.
void ShowInLab(SceneObject& widget);

}  // namespace TrapTools

}  // namespace game
