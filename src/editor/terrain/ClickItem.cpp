/*
 * Reorders an object among its siblings when it is clicked: the press must begin on its collider
 * and the release must find the pointer there again.
 */
#include "editor/terrain/ClickItem.h"

#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"

namespace game {

REGISTER_CLASS(ClickItem)
REGISTER_CLASS(ClickableItem)

void ClickItem::OnFrame() {
  if (Input::WentDown(0)) m_isPressed = IsPointedAt();
  // Any release resets the flag, wherever the pointer is.
  if (Input::WentUp(0) && std::exchange(m_isPressed, false) && IsPointedAt() && GetTransform().Parent())
    Display2Top();
}

bool ClickItem::IsPointedAt() const {
  if (!Camera::Main()) return false;
  const Ray ray = Camera::Main()->ScreenRay(Input::PointerPosition());
  const RayHit hit = Physics::Raycast(ray.origin, ray.direction);
  return hit && &hit.collider->Owner() == &Owner();
}

}  // namespace game
