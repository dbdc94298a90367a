#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "core/Game.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"

namespace game::CommonUtilities {

// What the player typed, as a value; the default of its type when it is none.
template <class T>
T ConvertStringTo(std::string_view text) {
  T value{};
  if constexpr (std::is_same_v<T, std::string>)
    value = text;
  else if constexpr (std::is_same_v<T, bool>)
    value = EqualsIgnoringCase(Trim(text), "true");
  else if constexpr (std::is_same_v<T, int>)
    ParseInt(Trim(text), value);
  else if constexpr (std::is_same_v<T, int64_t>)
    ParseInt64(Trim(text), value);
  else if constexpr (std::is_same_v<T, float>)
    ParseFloat(Trim(text), value);
  else
    static_assert(std::is_void_v<T>, "texts can't be read as this type");
  return value;
}

inline void ExitGame() { Device::Quit(); }

}  // namespace game::CommonUtilities
