#include "fx/VibrationManager.h"

#include "core/GlobalInfos.h"
#include "engine/device/Device.h"
#include "engine/interface/Pointer.h"

namespace game {

void VibrationManager::Vibrate(VibrateType type) {
  if (!GlobalInfos::Get<bool>(GameDataAttribute::Setting_Vibration)) return;
  Device::Vibrate(type == VibrateType::Heavy ? 40 : type == VibrateType::Medium ? 25 : 15);
}

// Lets the player feel a click on its button.
class ButtonVibration : public Component, public PointerClickHandler {
 public:
  VibrateType m_VibrateType{};
  FIELDS(ButtonVibration, m_VibrateType)

  void OnPointerClick(PointerEvent&) override { VibrationManager::Vibrate(m_VibrateType); }
};
REGISTER_CLASS(ButtonVibration)

}  // namespace game
