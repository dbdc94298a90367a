/*
 * Finds a power's value by its field name and returns it as text, trying float fields first, then
 * int fields.
 */
#include "config/AdditionalPowerConfigBase.h"

#include "engine/base/Text.h"

namespace game {

REGISTER_ASSET(AdditionalPowerConfigBase)

std::string AdditionalPowerConfigBase::GetProperty(std::string_view property) const {
  if (const float* number = FindField<float>(property)) return ToText(*number);
  if (const int* whole = FindField<int>(property)) return ToText(*whole);
  return "";
}

}  // namespace game
