/*
 * Whenever the component is enabled, it makes the renderer on the same object cast and receive
 * shadows.
 */
#include "fx/effects/EnableSpriteShadow.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER_CLASS(EnableSpriteShadow)

void EnableSpriteShadow::OnEnable() {
  auto* picture = GetComponent<Renderer>();
  picture->castsShadows = picture->receivesShadows = true;
}

}  // namespace game
