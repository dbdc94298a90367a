/*
 * Turns three strengths into Device::Vibrate calls with 15, 25 or 40, and lets a button's click
 * ask for one of them through a component.
 */
#include "fx/VibrationManager.h"

#include "core/GlobalInfos.h"
#include "engine/device/Device.h"
#include "engine/interface/Button.h"

namespace game {

void VibrationManager::Vibrate(VibrateType type) {
  // Asked at each call, so a change of the setting counts from the next vibration on.
  if (!GlobalInfos::Get(GameDataAttribute::Setting_Vibration)) return;
  switch (type) {
    case VibrateType::Light:
      return Device::Vibrate(15);
    case VibrateType::Medium:
      return Device::Vibrate(25);
    case VibrateType::Heavy:
      return Device::Vibrate(40);
  }
}

// Lets the player feel a click on its button.
class ButtonVibration : public Component {
 public:
  VibrateType m_VibrateType{};
  FIELDS(ButtonVibration, m_VibrateType)

  void OnStart() override {
    if (Button* button = GetComponent<Button>()) button->Clicked().Add({this, &ButtonVibration::Vibrate});
  }

 private:
  void Vibrate() { VibrationManager::Vibrate(m_VibrateType); }
};
REGISTER_CLASS(ButtonVibration)

}  // namespace game
