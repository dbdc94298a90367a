/*
 * Keeps track of whether the pointer is over a control or presses it, and shows that as a tint on
 * the target graphic. Pointer events, the control's own switch and the groups above all end in
 * ShowState, which picks one look and fades to its tint. OnFrame asks again each frame and moves
 * the drawn scale, which CanvasPainter reads for the control and all below it.
 */
#include "engine/interface/Control.h"

#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Time.h"

namespace engine {

void Control::OnCreate() {
  if (!GetTransform().As<UIRect>())
    throw std::logic_error(Class().shortName + " needs a UIRect, on '" + Owner().Name() + "'");
  // Comes before the search for a graphic, as the parts may bring the one to be tinted.
  MakeParts();
  if (!m_targetGraphic) m_targetGraphic = GetComponent<Graphic>();
}

bool Control::HasPicture() const {
  if (GetComponent<Graphic>()) return true;
  const auto graphics = Owner().GetAllInChildren<Graphic>(true);
  return std::any_of(graphics.begin(), graphics.end(), [](Graphic* graphic) { return !graphic->As<Text>(); });
}

void Control::OnEnable() { ShowState(true); }

void Control::OnDisable() {
  // Forgets the pointer, so that the control doesn't look pressed when it is enabled again.
  m_isOver = m_isPressed = false;
  m_drawnScale = 1;
  ShowState(true);
}

void Control::OnFrame() {
  ShowState(false);  // groups above may have changed
  const float wanted = m_look == Look::Pressed ? PressedScale() : 1;
  // Moves by no more than the frame's time, so a way from 1 to 0.95 takes 0.05 seconds.
  if (m_drawnScale != wanted) m_drawnScale = MoveTowards(m_drawnScale, wanted, Time::UnscaledDelta());
}

bool Control::IsWorking() const {
  return m_interactable && IsActiveAndEnabled() && WidgetGroup::AllowInteraction(Owner());
}

void Control::SetInteractable(bool interactable) {
  m_interactable = interactable;
  ShowState(false);
}

void Control::SetTargetGraphic(Graphic* graphic) {
  m_targetGraphic = graphic;
  ShowState(true);
}

void Control::OnPointerEnter(PointerEvent&) {
  m_isOver = true;
  ShowState(false);
}

void Control::OnPointerExit(PointerEvent&) {
  m_isOver = false;
  ShowState(false);
}

void Control::OnPointerPress(PointerEvent&) {
  m_isPressed = true;
  ShowState(false);
}

void Control::OnPointerRelease(PointerEvent&) {
  m_isPressed = false;
  ShowState(false);
}

void Control::ShowState(bool atOnce) {
  if (!m_targetGraphic || !IsAlive()) return;
  // A disabled control counts as working here, unlike in IsWorking, so switching the component off
  // leaves it with the normal tint and not the one for Off.
  const bool isWorking = !IsEnabled() || (m_interactable && WidgetGroup::AllowInteraction(Owner()));
  const Look look = !isWorking    ? Look::Off
                    : m_isPressed ? Look::Pressed
                    : m_isOver    ? Look::Over
                                  : Look::Normal;
  // At once goes on even with the same look, since a graphic that was just set hasn't got the tint
  // yet.
  if (look == m_look && !atOnce) return;
  m_look = look;
  const Color tint = look == Look::Off       ? m_tints.off
                     : look == Look::Pressed ? m_tints.pressed
                     : look == Look::Over    ? m_tints.over
                                             : m_tints.normal;
  m_targetGraphic->FadeTint(tint, atOnce ? 0 : m_tints.seconds);
}

}  // namespace engine
