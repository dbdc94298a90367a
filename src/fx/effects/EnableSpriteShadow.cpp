#include "fx/effects/EnableSpriteShadow.h"

#include "engine/picture/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace game {

REGISTER_CLASS(EnableSpriteShadow)

void EnableSpriteShadow::OnEnable() {
  auto* picture = GetComponent<Renderer>();
  picture->castsShadows = picture->receivesShadows = true;
}

}  // namespace game
