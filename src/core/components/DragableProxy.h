// Hands drags of its object on to another one.
#pragma once

#include "core/roles/IDragable.h"
#include "engine/scene/SceneObject.h"

namespace game {

class DragableProxy : public Component, public IDragable {
 public:
  void OnCreate() override;
  bool IsDragable() override;
  void Drag() override;
  void EndDrag() override;

  Ref<SceneObject> Target;
  FIELDS(DragableProxy, Target)

 private:
  Ref<IDragable> m_dragable;
};

}  // namespace game
