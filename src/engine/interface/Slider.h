#pragma once

#include "engine/base/Delegate.h"
#include "engine/interface/Control.h"

namespace engine {

// A value that the player drags from the left, its least, to the right.
class Slider : public Control, public DragHandler {
 public:
  float Value() const { return m_value; }
  // Held between the ends. Tells of it only when the value has changed.
  void SetValue(float value, bool notify = true);
  float MinValue() const { return m_minValue; }
  float MaxValue() const { return m_maxValue; }
  void SetMinValue(float value);
  void SetMaxValue(float value);
  bool WholeNumbers() const { return m_wholeNumbers; }
  void SetWholeNumbers(bool whole);
  // The value as a share of the way, 0..1.
  float Share() const { return InverseLerp(m_minValue, m_maxValue, m_value); }
  Event<float>& Changed() { return m_changed; }

  void OnPointerPress(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEnable() override;
  void OnFieldsWritten() override { ShowValue(); }

  FIELDS_EXTENDING(Slider, Control, m_minValue, m_maxValue, m_value, m_wholeNumbers, m_fill, m_handle)

 protected:
  void MakeParts() override;

 private:
  void Follow(const PointerEvent& event);
  void ShowValue();
  float m_minValue = 0, m_maxValue = 1, m_value = 0;
  bool m_wholeNumbers = false;
  Ref<UIRect> m_fill, m_handle;  // both are tied by their anchors to the way within their parents
  float m_grip = 0;              // where on the handle the pointer holds it
  Event<float> m_changed;
};

}  // namespace engine
