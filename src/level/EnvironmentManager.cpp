#include "level/EnvironmentManager.h"

#include "core/roles/IClickable.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "story/cameras/CameraController.h"
#include "ui/UIUtilities.h"

namespace game {

REGISTER_CLASS(EnvironmentManager)

void EnvironmentManager::UpdateClick() {
  const Camera* camera = CameraController::Instance().MainCamera();
  if (!camera || !UIUtilities::CheckClick()) return;
  const Ray ray = camera->ScreenRay(Input::PointerPosition());
  const RayHit hit =
      Physics::Raycast(ray.origin, ray.direction, Physics::kEndless, Layers::Mask({"Interactive"}));
  IClickable* clicked = hit ? hit.collider->GetComponent<IClickable>() : nullptr;
  if (clicked) clicked->Click();
}

}  // namespace game
