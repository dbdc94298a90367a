/*
 * Walks from an object up to the root and answers false at the first enabled group whose flag is
 * off; disabled groups don't count.
 */
#include "engine/interface/WidgetGroup.h"

#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(WidgetGroup);

bool WidgetGroup::AllAbove(const SceneObject& object, bool WidgetGroup::*allows) {
  for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) {
    const WidgetGroup* group = at->Owner().Get<WidgetGroup>();
    if (group && group->IsEnabled() && !(group->*allows)) return false;
  }
  return true;
}

}  // namespace engine
