// What nearly every skill needs: its unit, the map, the queries, effects and sounds, and a few shorthands for
// them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Chance.h"
#include "core/GameFunction.h"
#include "core/MathExt.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "enemies/skills/EnemySkillBase.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"
#include "levelmap/TerrainManager.h"

namespace game {

enum class AchievementType;

// For skills that hurt or push.
class SkillAttacker : public IAttacker {
 public:
  AttackObjectType attackObject() const override { return AttackObjectType::EnemySkill; }
};

namespace skill {

// Units

// Upright, at once.
void Face(Transform& body, Vec3 point);
void TurnTowards(Transform& body, Vec3 direction, float share);
// This step of a straight run, at the unit's own speed. For goals that no path leads to, such as walls.
void RunAt(EnemyController& unit, Vec3 point, float deltaTime);
// A part of a figure by its name or its path; where the figure has no such part, the unit itself.
Transform& PartOf(EnemyController& unit, std::string_view nameOrPath);
// The thief that may pick up what it touches with this collider, or none.
EnemyController* FinderOf(Collider& other);

// The map

inline Vec3 PlaceOf(Int2 cell) { return TerrainManager::Instance().GridIndex2Position(cell); }
bool IsWallTagged(Int2 cell, std::string_view tag);
// The cells of the map that are from low to high rows and columns away, row by row, without the middle one.
std::vector<Int2> CellsAround(Int2 middle, int low, int high);
// Looks along the four axes from the unit's cell, ahead first and then to the right, for the first cell that
// is wanted.
enum class Sight { Wanted, Clear, Blocked };
std::optional<Int2> ScanLines(EnemyController& unit, int range, const std::function<Sight(Int2)>& look);
// A component of what stands on the cell, or none.
template <class T>
T* StandingOn(Int2 cell) {
  const EditorTile* tile = TerrainManager::Instance().GetEditorTile(cell);
  return tile && tile->UpperTile ? tile->UpperTile->Get<T>() : nullptr;
}
TrapBase* GroundTrapOn(Int2 cell);

// Bringing things into the level

// A copy of the template among the level's leftovers. None, with an error in the log, when it isn't a T.
SceneObject* Drop(const std::string& address, Vec3 position, bool (*isRight)(const SceneObject&));
template <class T>
T* Drop(const std::string& address, Vec3 position) {
  SceneObject* object =
      Drop(address, position, [](const SceneObject& root) { return root.Get<T>() != nullptr; });
  return object ? object->Get<T>() : nullptr;
}
// A thief that comes out of the ground on that cell, and heads for any of the goals.
void SummonAt(int enemyID, Int2 cell);
// The same for one who sets off now, as a soul or a sweet, and is there when the result is called. The level
// counts him from now on, and isn't won before he has come and gone.
std::function<void()> SummonLater(int enemyID, Int2 cell);
// Holds a new unit back while it flies to a place along the setting's spline.
void FlyOut(EnemyController& unit, const BezierMoveSetting& flight, Vec3 target, bool isFollowDirection,
            std::function<void(EnemyController&)> onLanded);

// What is seen and heard

inline EffectHandle Effect(int effectID, EffectPlace place) {
  return EffectManager::Instance().Play(effectID, std::move(place));
}
// One that moves and turns with its carrier.
EffectHandle CarriedEffect(int effectID, Transform& carrier, std::optional<Vec3> scale = {});
inline PlayingAudio Sound(AudioType sound, AudioOptions options = {}) {
  return AudioManager::Instance().PlayAudio(sound, std::move(options));
}
void Unlock(AchievementType achievement);

}  // namespace skill

}  // namespace game
