// What several kinds of trap need.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "fx/sound/AudioManager.h"

namespace game {

class Tile;
class TrapBase;

inline namespace TrapTools {

// From one place to another, whatever their heights.
inline Vec3 LevelWay(Vec3 from, Vec3 to) { return {to.x - from.x, 0, to.z - from.z}; }
// The place at the height where thieves walk. Without a map it stays as it is.
Vec3 OnWalkingHeight(Vec3 place);
// Vector2IntExt::Null, and none, outside the map and without one.
Int2 MapCellAt(Vec3 place);
Tile* MapTile(Int2 cell);
// What those hang below that stay on the map when their trap goes.
Transform* MapRoot();
bool HasLevelStarted();
int WallMask();

void ShowCircleArea(const Component& trap, float radius, bool enable);
// Of those that can be hurt; the first of equals.
SceneObject* NearestDamageable(const std::vector<Ref<SceneObject>>& objects, Vec3 place);
bool IsBossUnit(const SceneObject& object);

// From the trap manager's pool of that template, still switched off. None when there is no such template.
SceneObject* PopWidget(const std::string& key);
template <class T>
T* PopWidget(const std::string& key) {
  SceneObject* object = PopWidget(key);
  return object ? object->Get<T>() : nullptr;
}
// It belongs to a trap that is only shown.
void ShowInLab(SceneObject& widget);
// In place of an attack that can't be shown in the lab: its pose, and the particles of its OverviewEffect.
void ShowOverviewPose(TrapBase& trap);

// Those of one name are a single sound, which goes on if it plays already.
PlayingAudio PlayLoop(AudioType sound, std::string name = "");
// These are safe while the game shuts down. The first one also forgets the sound.
void StopLoop(PlayingAudio& sound);
void StopLoop(const std::string& name);

}  // namespace TrapTools

}  // namespace game
