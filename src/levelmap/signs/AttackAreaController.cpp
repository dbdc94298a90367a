/*
 * Passes the unscaled time to the marker's renderer on every frame. SetLook changes one value in a
 * copy of the properties, so fade and time don't erase each other.
 */
#include "levelmap/signs/AttackAreaController.h"

#include "engine/picture/Renderer.h"
#include "engine/scene/Time.h"

namespace game {

REGISTER_CLASS(AttackAreaController)

void AttackAreaController::OnFrame() { SetLook("_USTime", Time::UnscaledNow()); }

void AttackAreaController::SetLook(std::string_view name, float value) {
  auto& renderer = *GetComponentInChildren<Renderer>(true);
  MaterialProperties look = renderer.Properties();
  look.SetFloat(name, value);
  renderer.SetProperties(std::move(look));
}

}  // namespace game
