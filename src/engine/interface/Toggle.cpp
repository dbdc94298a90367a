/*
 * Keeps a switch, its mark and its group in step. Enabling a toggle enters it in its group's list
 * and disabling takes it out, so a group deals only with enabled toggles. Clicks and the group's
 * own changes go through SetIsOn, which settles the group first, then fades the mark and last
 * tells the listeners.
 */
#include "engine/interface/Toggle.h"

#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(Toggle);
REGISTER_CLASS(ToggleGroup);

// Groups

Toggle* ToggleGroup::FirstOn() const {
  for (Toggle* toggle : m_toggles)
    if (toggle->IsOn()) return toggle;
  return nullptr;
}

// Toggles

void Toggle::MakeParts() {
  if (!m_mark)
    if (Transform* mark = GetTransform().FindDeep("Mark")) m_mark = mark->Owner().Get<Graphic>();
  // Only a toggle without a mark, a target graphic and a picture gets the built-in parts.
  if (m_mark || m_targetGraphic || HasPicture()) return;
  Image& box = Theme::AddImage(GetTransform(), "Background", Theme::Field(), {1, 1, 1, 1});
  Image& mark = Theme::AddImage(box.GetTransform(), "Mark", Theme::Check(), Theme::kInk);
  mark.SetKind(ImageKind::Simple);
  mark.SetHitTarget(false);
  m_targetGraphic = &box;
  m_mark = &mark;
}

void Toggle::OnEnable() {
  Control::OnEnable();
  Join(m_group);
  ShowMark(true);
}

void Toggle::OnDisable() {
  Join(nullptr);
  Control::OnDisable();
}

void Toggle::Join(ToggleGroup* group) {
  if (m_joined) std::erase(m_joined->m_toggles, this);
  m_joined = group;
  if (!group) return;
  group->m_toggles.push_back(this);
  if (!m_isOn) return;
  // Goes through a copy, since a listener may add or remove toggles meanwhile. This one is already
  // listed and on, so IsAnyOn holds and the others may go off.
  for (Toggle* other : std::vector(group->m_toggles))
    if (other != this) other->SetIsOn(false);
}

void Toggle::SetGroup(ToggleGroup* group) {
  m_group = group;
  if (IsActiveAndEnabled()) Join(group);
}

void Toggle::SetIsOn(bool isOn, bool notify) {
  if (m_isOn == isOn) return;
  m_isOn = isOn;
  ToggleGroup* group = IsActiveAndEnabled() ? m_joined : nullptr;
  if (group && isOn) {
    for (Toggle* other : std::vector(group->m_toggles))
      if (other != this) other->SetIsOn(false, notify);
  } else if (group && !group->AllowsAllOff() && !group->IsAnyOn()) {
    m_isOn = true;  // the last one stays on, and says so
  }
  ShowMark(false);
  if (notify) m_changed(m_isOn);
}

void Toggle::OnPointerClick(PointerEvent&) {
  if (IsWorking()) SetIsOn(!m_isOn);
}

void Toggle::ShowMark(bool atOnce) {
  if (m_mark) m_mark->FadeAlpha(m_isOn ? 1.0f : 0.0f, atOnce ? 0 : 0.1f);
}

}  // namespace engine
