// A click on the object's collider changes its place among its siblings.
#pragma once

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Makes it the first.
class ClickItem : public Component {
 public:
  virtual void Display2Top() { GetTransform().SetAsFirstSibling(); }
  void OnFrame() override;

 private:
  bool IsPointedAt() const;
  bool m_isPressed = false;
};

// Makes it the last.
class ClickableItem : public ClickItem {
 public:
  void Display2Top() override { GetTransform().SetAsLastSibling(); }
};

}  // namespace game
