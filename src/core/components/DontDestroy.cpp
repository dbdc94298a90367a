/*
 * Marks the owner as soon as this component is created, so adding it to an object is enough.
 */
#include "core/components/DontDestroy.h"

#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(DontDestroy)

void DontDestroy::OnCreate() { Owner().KeepAcrossScenes(); }

}  // namespace game
