#include "traps/TrapinfoConfigBase.h"

#include "engine/base/Text.h"

namespace game {

REGISTER_ASSET(TrapinfoConfigBase)

TrapinfoConfigBase::Value TrapinfoConfigBase::GetProperty(std::string_view name) const {
  if (const float* number = FindField<float>(name)) return *number;
  if (const int* whole = FindField<int>(name)) return *whole;
  return {};
}

void TrapinfoConfigBase::SetProperty(std::string_view name, float value) {
  if (int* whole = FindField<int>(name)) *whole = static_cast<int>(value);
  const bool isCommon = TypeOf<TrapinfoConfigBase>().FindField(name);
  if (float* number = FindField<float>(name))
    *number = isCommon ? std::floor(value * 100 + 0.5f) / 100 : value;
}

std::string TrapinfoConfigBase::GetText(std::string_view name) const {
  // What a share leaves: who keeps 0.6 of his speed is slowed by 0.4.
  constexpr std::string_view kRestOf = "1-";
  if (name.starts_with(kRestOf)) return ToText(1 - Get<float>(name.substr(kRestOf.size())));
  const Value value = GetProperty(name);
  if (const int* whole = std::get_if<int>(&value)) return ToText(*whole);
  if (const float* number = std::get_if<float>(&value)) return ToText(*number);
  return "";
}

}  // namespace game
