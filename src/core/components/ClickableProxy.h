// Hands taps on its object on to another one.
#pragma once

#include "core/roles/IClickable.h"
#include "engine/scene/SceneObject.h"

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
