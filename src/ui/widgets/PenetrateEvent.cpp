/*
 * Hands pointer events on to Target, so that an object lying above another does not keep them.
 * Each handler goes through Pass, which tells the target first and then calls OnPenetrated, if
 * CallbackEvent contains that kind.
 */
#include "ui/widgets/PenetrateEvent.h"

#include "core/MathExt.h"

namespace game {

REGISTER_CLASS(PenetrateEvent)

template <class Handler>
void PenetrateEvent::Pass(PointerEvents kind, PointerEvent& event, void (Handler::*handle)(PointerEvent&)) {
  if (!Target) return;
  Tell(Target.Get(), event, handle);
  if (EnumExt::Contains(CallbackEvent, kind) && OnPenetrated) OnPenetrated();
}

void PenetrateEvent::OnPointerClick(PointerEvent& event) {
  Pass(PointerEvents::Click, event, &PointerClickHandler::OnPointerClick);
}
void PenetrateEvent::OnPointerEnter(PointerEvent& event) {
  Pass(PointerEvents::Enter, event, &PointerEnterHandler::OnPointerEnter);
}
void PenetrateEvent::OnPointerPress(PointerEvent& event) {
  Pass(PointerEvents::Down, event, &PointerPressHandler::OnPointerPress);
}
void PenetrateEvent::OnPointerRelease(PointerEvent& event) {
  Pass(PointerEvents::Up, event, &PointerReleaseHandler::OnPointerRelease);
}
void PenetrateEvent::OnPointerExit(PointerEvent& event) {
  // Pass checks this too, but without a target the event's pressed objects must stay as they are.
  if (!Target) return;
  Pass(PointerEvents::Exit, event, &PointerExitHandler::OnPointerExit);
  // The release that follows is the target's.
  event.pressed = event.pressedFirst = Target;
}

}  // namespace game
