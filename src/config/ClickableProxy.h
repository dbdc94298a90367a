// Hands taps on its object on to another one.
#pragma once

#include "engine/scene/SceneObject.h"
#include "level/IClickable.h"

namespace game {

class ClickableProxy : public Component, public IClickable {
 public:
  void OnCreate() override;
  void Click() override;

  Ref<SceneObject> Target;
  FIELDS(ClickableProxy, Target)

 private:
  Ref<IClickable> m_clickable;
};

}  // namespace game
