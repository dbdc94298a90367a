/*
 * Turns the pointer's place along a track into a value between two ends, and shows that value
 * through the anchors of a fill and a handle. A press or a drag goes through Follow to SetValue,
 * which limits and stores the value, has ShowValue move the parts and then tells the listeners.
 * Either part may be missing.
 */
#include "engine/interface/Slider.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Theme.h"

namespace engine {

REGISTER_CLASS(Slider);

void Slider::MakeParts() {
  const auto find = [this](Ref<UIRect>& part, const char* name) {
    Transform* found = part ? nullptr : GetTransform().FindDeep(name);
    if (found) part = found->As<UIRect>();
  };
  find(m_fill, "Fill");
  find(m_handle, "Handle");
  if (m_fill || m_handle || HasPicture()) return;
  constexpr float kGroove = 16, kKnob = 48;
  Image& groove = Theme::AddImage(GetTransform(), "Background", Theme::Pill(), Theme::kGroove);
  UIRect& way = Theme::AddRect(groove.GetTransform(), "Way");
  // A strip along the middle.
  UIRect& strip = groove.GetRect();
  strip.SetAnchors({0, 0.5f}, {1, 0.5f});
  strip.SetSizeDelta({0, kGroove});
  m_fill = &Theme::AddImage(way, "Fill", Theme::Pill(), Theme::kAccent).GetRect();
  Image& knob = Theme::AddImage(way, "Handle", Theme::Knob(), {1, 1, 1, 1});
  knob.SetKind(ImageKind::Simple);
  m_handle = &knob.GetRect();
  m_handle->SetSizeDelta({kKnob, kKnob - kGroove});
  m_targetGraphic = &knob;
}

void Slider::OnEnable() {
  Control::OnEnable();
  // Brings a value that was written as a field into its range, without telling anyone. SetValue
  // leaves early when nothing changes, hence the ShowValue after it.
  SetValue(m_value, false);
  ShowValue();
}

void Slider::SetValue(float value, bool notify) {
  // With the ends the wrong way round, say 5 and 3, both limits are 5 and the value is held there.
  value = Clamp(value, m_minValue, std::max(m_minValue, m_maxValue));
  if (m_wholeNumbers) value = std::nearbyint(value);
  if (value == m_value) return;
  m_value = value;
  ShowValue();
  if (notify) m_changed(m_value);
}

void Slider::SetMinValue(float value) {
  m_minValue = value;
  SetValue(m_value);
  ShowValue();
}

void Slider::SetMaxValue(float value) {
  m_maxValue = value;
  SetValue(m_value);
  ShowValue();
}

void Slider::SetWholeNumbers(bool whole) {
  m_wholeNumbers = whole;
  SetValue(m_value);
}

void Slider::ShowValue() {
  // For the value 4 between 0 and 10 the fill spans 0 to 0.4, and both anchors of the handle sit
  // at 0.4.
  const auto tie = [to = Share()](UIRect* part, float from) {
    if (part) part->SetAnchors({from, part->AnchorMin().y}, {to, part->AnchorMax().y});
  };
  tie(m_fill, 0);
  tie(m_handle, Share());
}

void Slider::OnPointerPress(PointerEvent& event) {
  Control::OnPointerPress(event);
  m_grip = 0;
  if (!IsWorking()) return;
  Vec2 point;
  if (m_handle && Canvas::ScreenToLocal(*m_handle, event.position, point) &&
      m_handle->LocalRect().Contains(point))
    m_grip = point.x;  // the handle doesn't jump to the pointer
  else
    Follow(event);
}

void Slider::OnDrag(PointerEvent& event) {
  if (IsWorking()) Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
  const UIRect* part = m_handle ? m_handle : m_fill;
  const UIRect* way = part && part->ParentRect() ? part->ParentRect() : &GetRect();
  Vec2 point;
  if (!Canvas::ScreenToLocal(*way, event.position, point)) return;
  const Rect rect = way->LocalRect();
  if (rect.width <= 0) return;
  // On a way that starts at -100 and is 200 wide, a pointer at 30 with a grip of 10 gives (30 - 10
  // + 100) / 200 = 0.6.
  const float share = Clamp01((point.x - m_grip - rect.x) / rect.width);
  SetValue(m_minValue + (m_maxValue - m_minValue) * share);
}

}  // namespace engine
