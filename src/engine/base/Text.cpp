/*
 * Writes numbers as text and reads them back, fills placeholders in formats, and converts between
 * UTF-8 and code points. FormatTexts gets its values as text already, so a placeholder with a
 * format of its own makes ApplyFormat parse the number again and write it anew. The number parsers
 * share ParseWhole, which accepts the whole text or nothing.
 */
#include "engine/base/Text.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace engine {

namespace {

// printf's %g without its padding of the exponent's sign: 1e+10 becomes 1E+10.
std::string Tidy(double value, int digits) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  // Catches negative zero as well, which would otherwise be written as "-0".
  if (value == 0) return "0";
  char buffer[40];
  std::to_chars_result end =
      std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::general, digits);
  std::string text(buffer, end.ptr);
  const size_t exponent = text.find('e');
  if (exponent == std::string::npos) return text;
  const int power = std::atoi(text.c_str() + exponent + 1);
  // Small numbers keep their zeros down to 1E-05.
  text.resize(exponent);
  // The power was read as a plain number, so its leading zero is put back here: "1e+07" gives 7
  // and ends as 1E+07.
  return text + (power < 0 ? "E-" : "E+") + (std::abs(power) < 10 ? "0" : "") +
         std::to_string(std::abs(power));
}

// 1234567.5 becomes 1,234,567.5.
std::string GroupThousands(std::string text) {
  // The minus sign is no digit: without this, -123456 would become -,123,456.
  const size_t first = text.starts_with('-') ? 1 : 0;
  // Goes leftwards from the point, so a new comma never shifts the places still to come.
  for (size_t place = std::min(text.find('.'), text.size()); place > first + 3;)
    text.insert(place -= 3, 1, ',');
  return text;
}

// "00" or "0.00" or "P1" or "X4" or "F2" or "D3", on a number that stands as text.
std::string ApplyFormat(const std::string& value, std::string_view format) {
  double number = 0;
  // A value that isn't a number is given back unchanged, whatever the format.
  if (!ParseDouble(value, number)) return value;
  const char kind = format.empty() ? '0' : format[0];
  char buffer[512];
  if (kind == 'P' || kind == 'p' || kind == 'F' || kind == 'f' || kind == 'N' || kind == 'n') {
    const int digits = format.size() > 1 ? std::atoi(std::string(format.substr(1)).c_str()) : 2;
    const bool percent = kind == 'P' || kind == 'p', groups = kind == 'N' || kind == 'n';
    // The buffer has room for the largest double, with 309 digits before the point, and 20
    // decimals.
    std::snprintf(buffer, sizeof buffer, "%.*f", std::min(digits, 20), percent ? number * 100 : number);
    return groups ? GroupThousands(buffer) : std::string(buffer) + (percent ? "%" : "");
  }
  if (kind == 'X' || kind == 'x' || kind == 'D' || kind == 'd') {
    const int digits = format.size() > 1 ? std::atoi(std::string(format.substr(1)).c_str()) : 1;
    const char* pattern = kind == 'X' ? "%0*llX" : kind == 'x' ? "%0*llx" : "%0*lld";
    // The cast drops any fraction, and the star takes the width from the argument: "X4" turns 255
    // into 00FF.
    std::snprintf(buffer, sizeof buffer, pattern, std::min(digits, 40), static_cast<long long>(number));
    return buffer;
  }
  const size_t point = format.find('.');
  const std::string_view whole = format.substr(0, point);
  const std::string_view decimals = point == std::string_view::npos ? "" : format.substr(point + 1);
  // Zeros before the point give the least number of whole digits, zeros after it the decimals that
  // are shown in any case, and # those shown only when needed. Other characters count for nothing.
  // "0.0#" has 1, 1 and 2 for these, so 2.5 is first written as 2.50 and then loses its last zero.
  const int least = static_cast<int>(std::count(whole.begin(), whole.end(), '0'));
  const int fixed = static_cast<int>(std::count(decimals.begin(), decimals.end(), '0'));
  const int most = static_cast<int>(std::count(decimals.begin(), decimals.end(), '#')) + fixed;
  // Written without its sign, so that zeros can be put in front; the sign follows at the end.
  std::snprintf(buffer, sizeof buffer, "%.*f", std::min(most, 20), std::abs(number));
  std::string text = buffer;
  if (most > fixed) {
    size_t keep = text.size();
    const size_t shortest = text.find('.') + 1 + static_cast<size_t>(fixed);
    while (keep > shortest && text[keep - 1] == '0') --keep;
    // When all decimals are gone, the point goes too: "0.##" writes 3 as 3.00, then 3.
    text.resize(text[keep - 1] == '.' ? keep - 1 : keep);
  }
  const size_t digits = std::min(text.find('.'), text.size());
  if (static_cast<int>(digits) < least) text.insert(0, static_cast<size_t>(least) - digits, '0');
  // A negative number that rounds to zero gets no sign: -0.001 under "0.00" is 0.00.
  const bool isZero = text.find_first_not_of("0.") == std::string::npos;
  return number < 0 && !isZero ? "-" + text : text;
}

// std::from_chars takes neither leading blanks nor a plus sign, so both are removed first. Text
// left over, as in "12px", or a number too large for T makes it fail, and the caller's value then
// stays as it was.
template <class T>
bool ParseWhole(std::string_view text, T& value) {
  text = Trim(text);
  if (!text.empty() && text[0] == '+') text.remove_prefix(1);
  T parsed{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
  if (text.empty() || error != std::errc() || end != text.data() + text.size()) return false;
  value = parsed;
  return true;
}

}  // namespace

// Seven digits hide what widening to double brings to light: 0.1f is about 0.10000000149 and is
// written as 0.1.
std::string ToText(float value) { return Tidy(value, 7); }

std::string ToText(double value) {
  // Tries fewer digits first and keeps the first text that reads back as the same number. 0.1 is
  // done at 15 digits, while 0.1 + 0.2 needs all 17, which are enough for any double.
  for (int digits = 15; digits < 17; ++digits) {
    const std::string text = Tidy(value, digits);
    double back = 0;
    if (!ParseDouble(text, back) || back == value) return text;
  }
  return Tidy(value, 17);
}

std::string ToText(bool value) { return value ? "True" : "False"; }

std::string FormatTexts(std::string_view format, std::span<const std::string> values) {
  std::string result;
  result.reserve(format.size() + 32);
  for (size_t i = 0; i < format.size(); ++i) {
    const char c = format[i];
    // A doubled brace stands for a single one, so "{{0}}" is written as {0} and no value is put
    // in.
    if ((c == '{' || c == '}') && i + 1 < format.size() && format[i + 1] == c) {
      result += c;
      ++i;
      continue;
    }
    const size_t close = c == '{' ? format.find('}', i) : std::string_view::npos;
    if (close == std::string_view::npos) {
      result += c;
      continue;
    }
    const std::string_view place = format.substr(i + 1, close - i - 1);
    const size_t colon = place.find(':');
    int index = -1;
    // Only the brace is copied and the loop goes on behind it, so a placeholder such as "{name}"
    // appears in the result as it stands.
    if (!ParseInt(place.substr(0, colon), index) || index < 0 || index >= static_cast<int>(values.size())) {
      result += c;
      continue;
    }
    const std::string& value = values[static_cast<size_t>(index)];
    result += colon == std::string_view::npos ? value : ApplyFormat(value, place.substr(colon + 1));
    // The loop's own step then moves past the closing brace.
    i = close;
  }
  return result;
}

bool ParseInt(std::string_view text, int& value) { return ParseWhole(text, value); }
bool ParseInt64(std::string_view text, int64_t& value) { return ParseWhole(text, value); }
bool ParseFloat(std::string_view text, float& value) { return ParseWhole(text, value); }
bool ParseDouble(std::string_view text, double& value) { return ParseWhole(text, value); }

// The pieces are views into the text, which must outlive them. There is one more than there are
// separators: "a,,b" gives three with an empty one in the middle, and an empty text gives one
// empty piece.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1))
    pieces.push_back(text.substr(0, end));
  pieces.push_back(text);
  return pieces;
}

std::string ToLower(std::string text) {
  // Without the cast, bytes from 0x80 up could arrive as negative numbers, for which tolower is
  // undefined.
  for (char& c : text) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return text;
}

std::string ToUpper(std::string text) {
  for (char& c : text) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
  return text;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n\v\f";
  const size_t first = text.find_first_not_of(kBlanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
  // Given both ends, std::equal also finds texts of different length unequal.
  return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) {
    return std::tolower(static_cast<unsigned char>(x)) == std::tolower(static_cast<unsigned char>(y));
  });
}

std::u32string ToCodePoints(std::string_view utf8) {
  constexpr char32_t kBroken = 0xFFFD;
  std::u32string result;
  result.reserve(utf8.size());
  for (size_t i = 0; i < utf8.size();) {
    const auto first = static_cast<unsigned char>(utf8[i++]);
    if (first < 0x80) {
      result += first;
      continue;
    }
    // The first byte tells how many follow. Bytes 0x80 to 0xBF only continue a character, and 0xC0
    // and 0xC1 could only begin a needlessly long form, so these get 0 and count as broken.
    const int more = first >= 0xF0 && first < 0xF8 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first >= 0xF8) {
      result += kBroken;
      continue;
    }
    // Keeps the first byte's share of the number: 5, 4 or 3 bits for 1, 2 or 3 following bytes.
    // For C3 A9 that is 3, and the next byte makes it 3 * 64 + 41 = 0xE9.
    char32_t point = first & (0x3F >> more);
    int read = 0;
    // Stops in front of a byte that doesn't continue the character and leaves it for the next
    // round, so E2 41 gives one replacement character and then A.
    while (read < more && i < utf8.size() && (utf8[i] & 0xC0) == 0x80) {
      point = point << 6 | (utf8[i++] & 0x3F);
      ++read;
    }
    // The smallest number that needs so many following bytes. Anything below was written too long,
    // such as E0 80 80 for zero, and is refused, as are the surrogates.
    constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000};
    const bool valid =
        read == more && point >= kSmallest[more] && point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF);
    result += valid ? point : kBroken;
  }
  return result;
}

std::string ToUtf8(std::u32string_view codePoints) {
  std::string result;
  result.reserve(codePoints.size());
  for (const char32_t c : codePoints) {
    constexpr char32_t kFirst[] = {0, 0xC0, 0xE0, 0xF0};  // by how many bytes follow, with 6 bits each
    int left = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    // The first byte holds the length mark and the topmost bits; the loop adds the rest, six at a
    // time. 0x20AC has two bytes to follow and becomes E2 82 AC.
    result += static_cast<char>(kFirst[left] | c >> 6 * left);
    while (left-- > 0) result += static_cast<char>(0x80 | (c >> 6 * left & 0x3F));
  }
  return result;
}

int Utf16Length(std::string_view utf8) {
  int length = 0;
  // Code points above 0xFFFF take a surrogate pair in UTF-16.
  for (const char32_t c : ToCodePoints(utf8)) length += c > 0xFFFF ? 2 : 1;
  return length;
}

}  // namespace engine
