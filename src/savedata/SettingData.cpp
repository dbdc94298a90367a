/*
 * Takes the starting language from the device and puts the settings back to their defaults.
 */
#include "savedata/SettingData.h"

#include "engine/device/Device.h"

namespace game {

namespace {
game::Language DefaultLanguage() {
  const std::string device = Device::Language();
  if (device == "zh") return Language::Chinese;
  if (device == "es") return Language::Spanish;
  if (device == "ru") return Language::Russian;
  return Language::English;
}
}  // namespace

SettingData_v1::SettingData_v1() : Language(DefaultLanguage()) {}

void SettingData_v1::Reset() {
  // A new record takes over the two values to keep, then each field that FIELDS lists is copied
  // back from it.
  SettingData_v1 fresh;
  fresh.IsRemapGraphics_0 = IsRemapGraphics_0;
  fresh.OpenVibration = OpenVibration;
  const TypeInfo& type = TypeOf<SettingData_v1>();
  for (const FieldInfo& field : type.fields) field.type().copy(field.In(this), field.In(&fresh));
}

}  // namespace game
