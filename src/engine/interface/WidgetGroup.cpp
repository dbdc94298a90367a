#include "engine/interface/WidgetGroup.h"

#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(WidgetGroup);

bool WidgetGroup::AllowInteraction(const SceneObject& object) {
  for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) {
    const WidgetGroup* group = at->Owner().Get<WidgetGroup>();
    if (group && group->IsEnabled() && !group->m_interactable) return false;
  }
  return true;
}

bool WidgetGroup::AllowHearing(const SceneObject& object) {
  for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) {
    const WidgetGroup* group = at->Owner().Get<WidgetGroup>();
    if (group && group->IsEnabled() && !group->m_hearsPointer) return false;
  }
  return true;
}

}  // namespace engine
