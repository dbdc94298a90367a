#pragma once

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

// On or off, with a knob that slides.
class SwitchItem : public Component {
 public:
  static constexpr float TweenTime = 0.2f;
  Ref<Button> SwitchButton;
  Ref<Transform> SelectButton;  // the knob, where it lies while it is off
  Ref<SceneObject> OnMark;
  FIELDS(SwitchItem, SwitchButton, SelectButton, OnMark)

  bool IsOn() const { return m_isOn; }
  // Tells of a change.
  void SetToggle(bool isOn, bool animate);
  // Only shows it.
  void Show(bool isOn, bool animate);
  void OnSwitch(Delegate<void(bool isOn)> callback) { m_callback = std::move(callback); }
  void SetEnable(bool isEnabled);

  void OnCreate() override;

 private:
  bool m_isOn = false;
  float m_originSelectPos = 0;
  Delegate<void(bool)> m_callback;
};

}  // namespace game
