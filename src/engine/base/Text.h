// Formats with numbered places, and numbers as texts.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// At most 7 significant digits and no trailing zeros: 0.1, 1E+10, 3, NaN, Infinity.
std::string ToText(float value);
// The shortest text that reads back as the same number.
std::string ToText(double value);
std::string ToText(bool value);  // "True" or "False"
inline std::string ToText(std::integral auto value) { return std::to_string(value); }
inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const std::string& value) { return value; }
inline std::string ToText(const char* value) { return value ? value : ""; }

// Replaces {0}, {1}, ... by the given texts; "{{" is a brace. "{0:00}" and "{0:0.0}" give digits before and
// after the point, "{0:P0}" a percentage, "{0:N0}" 1,234, "{0:X}" hexadecimal. A place without a value stays.
std::string FormatTexts(std::string_view format, std::span<const std::string> values);
inline std::string FormatTexts(std::string_view format, std::initializer_list<std::string> values) {
  return FormatTexts(format, std::span(values.begin(), values.size()));
}

template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
  return FormatTexts(format, {ToText(args)...});
}

// Numbers from text, without regard to the system's language. False, and value unchanged, when it is none.
bool ParseInt(std::string_view text, int& value);
bool ParseInt64(std::string_view text, int64_t& value);
bool ParseFloat(std::string_view text, float& value);
bool ParseDouble(std::string_view text, double& value);

std::string_view Trim(std::string_view text);
// What lies between the separators, empty pieces too.
std::vector<std::string_view> Split(std::string_view text, char separator);
// Of ASCII letters.
std::string ToLower(std::string text);
std::string ToUpper(std::string text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// UTF-8 and code points. Broken bytes read as U+FFFD.
std::u32string ToCodePoints(std::string_view utf8);
std::string ToUtf8(std::u32string_view codePoints);
// The length in UTF-16 units, as stored limits count it.
int Utf16Length(std::string_view utf8);

}  // namespace engine
