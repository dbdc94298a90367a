/*
 * Checks and measures what players type: the width of a text, gift codes and e-mail addresses.
 * Texts are taken apart into code points, so a character of several bytes counts as one. An
 * address is cut at its first "@", and each side has rules of its own.
 */
#include "online/TextRules.h"

#include <algorithm>
#include <locale>

#include "engine/base/Text.h"

namespace game {

namespace {

bool IsAsciiLetterOrDigit(char32_t c) { return c < 0x80 && std::isalnum(static_cast<int>(c)); }

// Of letters of any script, digits and underscores.
bool IsWord(std::string_view text) {
  static const std::locale anyScript("C.UTF-8");
  return !text.empty() && std::ranges::all_of(ToCodePoints(text), [](char32_t c) {
    return c == '_' || std::isalnum(static_cast<wchar_t>(c), anyScript);
  });
}

bool IsMailbox(std::string_view text) {
  const auto parts = Split(text, '.');
  const auto isPlain = [](char c) {
    return IsAsciiLetterOrDigit(static_cast<unsigned char>(c)) || c == '_' || c == '-';
  };
  if (parts.empty() || parts[0].empty() || !std::ranges::all_of(parts[0], isPlain)) return false;
  // Hyphens are allowed in the first part only, other scripts only in later ones: "a-b.c" passes
  // and "a.b-c" doesn't.
  return std::all_of(parts.begin() + 1, parts.end(), IsWord);
}

bool IsDomain(std::string_view text) {
  const auto parts = Split(text, '.');
  if (parts.size() < 2 || !std::ranges::all_of(parts, IsWord)) return false;
  const int ending = Utf16Length(parts.back());
  // "com" passes with 3 units, "museum" fails with 6.
  return ending >= 2 && ending <= 5;
}

}  // namespace

int TextRules::GetStrLength(std::string_view text) {
  int length = 0;
  // "aé" gives 1 + 2 = 3; a character beyond 0xFFFF adds 4.
  for (const char32_t c : ToCodePoints(text)) length += c < 0x80 ? 1 : c < 0x10000 ? 2 : 4;
  return length;
}

bool TextRules::IsGiftCode(std::string_view text) {
  return !text.empty() && std::ranges::all_of(ToCodePoints(text), IsAsciiLetterOrDigit);
}

bool TextRules::IsEmailAddress(std::string_view text) {
  text = Trim(text);
  const size_t at = text.find('@');
  // A second "@" ends up in the domain, where IsWord refuses it.
  return at != std::string_view::npos && IsMailbox(text.substr(0, at)) && IsDomain(text.substr(at + 1));
}

}  // namespace game
