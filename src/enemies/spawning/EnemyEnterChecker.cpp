/*
 * Sends TutorialEvent::EnemyEnter when an object touches the area while Active is set; its tag
 * must match, and its layer's mask must equal triggerCheckLayer, not merely overlap it.
 */
#include "enemies/spawning/EnemyEnterChecker.h"

#include "core/EventManager_.h"
#include "core/events/TutorialEvent.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(EnemyEnterChecker)

void EnemyEnterChecker::OnContactEnter(Collider&, Collider& other) {
  const SceneObject& object = other.Owner();
  if (Active && triggerCheckLayer == Layers::Mask(object.Layer()) && object.Tag() == triggerCheckTag)
    EventManager_::Instance().DispatchEvent(TutorialEvent::EnemyEnter{});
}

}  // namespace game
