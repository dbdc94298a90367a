#include "engine/interface/Slider.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Layouts.h"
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
  const bool isLevel = Axis() == 0;
  constexpr float kGroove = 16, kKnob = 48;
  Image& groove = Theme::AddImage(GetTransform(), "Background", Theme::Pill(), Theme::kGroove);
  UIRect& way = Theme::AddRect(groove.GetTransform(), "Way");
  // A strip along the middle.
  UIRect& strip = groove.GetRect();
  strip.SetAnchors(isLevel ? Vec2{0, 0.5f} : Vec2{0.5f, 0}, isLevel ? Vec2{1, 0.5f} : Vec2{0.5f, 1});
  strip.SetSizeDelta(isLevel ? Vec2{0, kGroove} : Vec2{kGroove, 0});
  m_fill = &Theme::AddImage(way, "Fill", Theme::Pill(), Theme::kAccent).GetRect();
  Image& knob = Theme::AddImage(way, "Handle", Theme::Knob(), {1, 1, 1, 1});
  knob.SetKind(ImageKind::Simple);
  m_handle = &knob.GetRect();
  m_handle->SetSizeDelta(isLevel ? Vec2{kKnob, kKnob - kGroove} : Vec2{kKnob - kGroove, kKnob});
  m_targetGraphic = &knob;
}

int Slider::Axis() const {
  return m_direction == Direction::LeftToRight || m_direction == Direction::RightToLeft ? 0 : 1;
}

bool Slider::IsReverse() const {
  return m_direction == Direction::RightToLeft || m_direction == Direction::TopToBottom;
}

void Slider::OnEnable() {
  Control::OnEnable();
  SetValue(m_value, false);
  ShowValue();
}

void Slider::SetValue(float value, bool notify) {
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
  const int axis = Axis();
  const bool isReverse = IsReverse();
  const float place = isReverse ? 1 - Share() : Share();
  const auto tie = [&](UIRect* part, float from, float to) {
    if (!part) return;
    Vec2 low = part->AnchorMin(), high = part->AnchorMax();
    Along(low, axis) = from;
    Along(high, axis) = to;
    part->SetAnchors(low, high);
  };
  tie(m_fill, isReverse ? place : 0, isReverse ? 1 : place);
  tie(m_handle, place, place);
}

void Slider::OnPointerPress(PointerEvent& event) {
  Control::OnPointerPress(event);
  m_grip = 0;
  if (!IsWorking()) return;
  Vec2 point;
  const int axis = Axis();
  if (m_handle && Canvas::ScreenToLocal(*m_handle, event.position, point) &&
      m_handle->LocalRect().Contains(point))
    m_grip = Along(point, axis);  // the handle doesn't jump to the pointer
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
  const int axis = Axis();
  const Rect rect = way->LocalRect();
  const float length = Along(rect.Size(), axis);
  if (length <= 0) return;
  float share = Clamp01((Along(point, axis) - m_grip - Along(rect.Min(), axis)) / length);
  if (IsReverse()) share = 1 - share;
  SetValue(m_minValue + (m_maxValue - m_minValue) * share);
}

}  // namespace engine
