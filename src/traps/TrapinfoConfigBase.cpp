/*
 * Reads and writes a trap's numbers by field name, and turns them into text for the detail view.
 */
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
  // The cast cuts towards zero: 2.9 becomes 2, and -2.9 becomes -2.
  if (int* whole = FindField<int>(name)) *whole = static_cast<int>(value);
  const bool isCommon = TypeOf<TrapinfoConfigBase>().FindField(name);
  // A field known to the base class is rounded: 0.126 gives 12.6, plus 0.5 is 13.1, floored 13,
  // stored as 0.13.
  if (float* number = FindField<float>(name))
    *number = isCommon ? std::floor(value * 100 + 0.5f) / 100 : value;
}

std::string TrapinfoConfigBase::GetText(const TrapDetailInfoData& line) const {
  if (line.IsRest()) return ToText(1 - Get<float>(line.Field()));
  const Value value = GetProperty(line.Field());
  if (const int* whole = std::get_if<int>(&value)) return ToText(*whole);
  if (const float* number = std::get_if<float>(&value)) return ToText(*number);
  return "";
}

}  // namespace game
