// Follows the mouse and the fingers over all canvases and tells the widgets below them. There is one, on an
// object of its own; disabled, it makes the whole interface deaf.
#pragma once

#include "engine/interface/Pointer.h"

namespace engine {

class Graphic;

class PointerModule : public Component {
 public:
  // The one that is enabled, or none.
  static PointerModule* Current();

  // What lies below a point of the screen and takes the pointer, the topmost first.
  static std::vector<Graphic*> HitTest(Vec2 screenPoint);
  // Whether the interface lies there, or has just lain there for the press that is being made; false while it
  // is deaf.
  static bool IsOverInterface(Vec2 screenPoint);

  // How far the pointer has to go before a press becomes a drag, in pixels.
  float dragThreshold = 10;
  FIELDS(PointerModule, dragThreshold)

  // The pointers run with the frame's input, before all steps.
  void Step();
  void OnEnable() override;
  // What was pressed, dragged or lain over hears the end of it, without a click.
  void OnDisable() override;

 private:
  PointerEvent& EventOf(int finger);
  void Move(PointerEvent& event);
  void Press(PointerEvent& event);
  void Drag(PointerEvent& event);
  void Release(PointerEvent& event, bool mayClick);
  void Enter(PointerEvent& event, SceneObject* object);

  std::vector<std::unique_ptr<PointerEvent>> m_events;
};

}  // namespace engine
