/*
 * At its start, searches below its parent for "Body" and hands that renderer's material to its own
 * particles. Without such a renderer they keep the material they have.
 */
#include "fx/effects/FragmentationController.h"

#include "core/GameFunction.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(FragmentationController)

void FragmentationController::OnStart() {
  const SceneObject* body =
      GameFunction::GetGameObjectInChildrenByName(&GetTransform().Parent()->Owner(), "Body");
  if (auto* look = body ? body->Get<Renderer>() : nullptr)
    GetComponent<ParticleSystem>()->SetSharedMaterial(look->OwnMaterial());
}

}  // namespace game
