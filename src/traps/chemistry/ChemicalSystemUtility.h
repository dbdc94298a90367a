// Switches for the chemistry of a whole object, and the geometry of winds.
#pragma once

#include <functional>

#include "core/ChemistryTypes.h"
#include "engine/base/Math.h"

namespace game {

class Wind;

namespace ChemicalSystemUtility {

// All containers below the root.
void ActiveAllElementWithFlag(const Transform& root, bool active);
void ActiveAllMaterialWithFlag(const Transform& root, bool active);
// Gives a container's object what it needs to have contacts: a trigger, and a body that doesn't fall.
Collider& MakeTriggerBody(SceneObject& object);

// A wind's zone is its collider.
float GetWindZoneLength(const Wind& wind);
// The end of its centre line that the wind comes from.
Vec3 GetWindZoneStartPosition(const Wind& wind);
// The level way from the position to its centre line.
Vec3 WindCenterAxisDistance(Vec3 Pos, const Wind& wind);
// Gives a box another length along the wind; its start stays.
void SetWindZoneDistance(Wind& wind, float distance, bool isNotify);

}  // namespace ChemicalSystemUtility

namespace WindCalculate {

// What a wind does to something that flies along the direction and is at the pivot: it sends back what comes
// against it, and takes along on its centre line what comes across.
void Calculate(const Wind& wind, TriggerState triggerState, Vec3 direction, Vec3 pivot,
               const std::function<void()>& OnReverseDirection,
               const std::function<void(Vec3 newDirection, Vec3 newPosition)>& OnTurnDirection);

}  // namespace WindCalculate

}  // namespace game
