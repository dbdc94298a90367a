#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/interface/Pointer.h"

namespace game {

// What the pointer does, as flags.
enum class PointerEvents { Click = 1, Down = 2, Enter = 4, Exit = 8, Up = 16 };
ENUM_NAMES(PointerEvents, Click, Down, Enter, Exit, Up)
inline PointerEvents operator|(PointerEvents a, PointerEvents b) {
  return static_cast<PointerEvents>(static_cast<int>(a) | static_cast<int>(b));
}

// On an overlay that covers the screen: hands what the pointer does to one widget below it. Without a target
// the overlay keeps it.
class PenetrateEvent : public Component,
                       public PointerClickHandler,
                       public PointerEnterHandler,
                       public PointerExitHandler,
                       public PointerPressHandler,
                       public PointerReleaseHandler {
 public:
  Ref<SceneObject> Target;
  PointerEvents CallbackEvent{};  // those that are told here too
  Delegate<void()> OnPenetrated;
  FIELDS(PenetrateEvent, Target, CallbackEvent)

  void OnPointerClick(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerPress(PointerEvent& event) override;
  void OnPointerRelease(PointerEvent& event) override;

 private:
  template <class Handler>
  void Pass(PointerEvents kind, PointerEvent& event, void (Handler::*handle)(PointerEvent&));
};

}  // namespace game
