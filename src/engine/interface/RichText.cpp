/*
 * Turns tagged text into a run of letters, each with the number of its style. A text without a "<"
 * takes the short way through Plain; otherwise Parser walks from tag to tag, keeps the style of
 * the moment in m_style and the open tags in m_open, and m_isChanged tells the next letter to
 * store a new style. What isn't a valid tag comes out as letters.
 */
#include "engine/interface/RichText.h"

#include <optional>

#include "engine/base/Text.h"

namespace engine {

namespace {

// Texts come from players and servers too: none may ask for letters as large as a house.
constexpr float kLargest = 500;

struct Tag {
  std::string_view name, value;
  bool isClosing = false;
};

// What stands between "<" and ">", or none when it can't be a tag.
std::optional<Tag> ReadTag(std::string_view inside) {
  Tag tag;
  if (inside.starts_with('/')) {
    tag.isClosing = true;
    inside.remove_prefix(1);
  }
  // The short form has no name: the whole "#ff8800" becomes the value of a color tag, which a
  // closing color tag ends.
  if (inside.starts_with('#')) return Tag{"color", inside, false};
  const size_t end = inside.find_first_of("= ");
  tag.name = inside.substr(0, end);
  if (end != std::string_view::npos) tag.value = Trim(inside.substr(end + 1));
  if (tag.value.size() >= 2 && tag.value.front() == '"' && tag.value.back() == '"')
    tag.value = tag.value.substr(1, tag.value.size() - 2);
  // So "a < 3 > b" stays text: the name ends at the first space, here at once.
  if (tag.name.empty()) return std::nullopt;
  return tag;
}

// "32", "32px" and "+4" are lengths, "120%" and "1.2em" shares of the usual size.
bool ReadLength(std::string_view text, float usual, float& length) {
  // With a usual size of 36, "120%" and "1.2em" give 43.2, "+4" gives 40 and "-4" gives 32; a
  // signed share such as "+50%" isn't added and gives 18. A failed read leaves length as it was.
  float factor = 1;
  bool isMore = text.starts_with('+') || text.starts_with('-');
  const auto endsWith = [&](std::string_view unit) {
    if (!text.ends_with(unit)) return false;
    text.remove_suffix(unit.size());
    return true;
  };
  if (endsWith("%")) {
    factor = usual / 100;
    isMore = false;
  } else if (endsWith("em")) {
    factor = usual;
    isMore = false;
  } else {
    endsWith("px");
  }
  if (text.starts_with('+')) text.remove_prefix(1);
  float number = 0;
  if (!ParseFloat(text, number) || !std::isfinite(number)) return false;
  length = number * factor + (isMore ? usual : 0);
  return true;
}

class Parser {
 public:
  Parser(RichText& out, const LetterStyle& first) : m_out(out), m_first(first), m_style(first) {
    // Style 0 is there from the start, for letters before the first tag.
    m_out.styles.push_back(first);
  }

  void Read(std::string_view text) {
    while (!text.empty()) {
      const size_t open = text.find('<');
      Write(text.substr(0, open));
      if (open == std::string_view::npos) return;
      text.remove_prefix(open);
      const size_t close = text.find('>');
      const auto tag = close == std::string_view::npos ? std::nullopt : ReadTag(text.substr(1, close - 1));
      if (tag && Apply(*tag)) {
        text.remove_prefix(close + 1);
      } else {
        Write("<");
        // Just the "<" is passed over, since the text up to the ">" may hold a real tag further
        // on, which the next turn finds.
        text.remove_prefix(1);
      }
    }
  }

 private:
  struct Open {
    std::string name;
    LetterStyle before;
  };

  void Write(std::string_view text) {
    if (text.empty()) return;
    for (const char32_t code : ToCodePoints(text)) m_out.letters.push_back({code, StyleNumber()});
  }
  uint32_t StyleNumber() {
    // Stored with the first letter that needs it, so several tags in a row add one style, and tags
    // around nothing add none.
    if (m_isChanged) m_out.styles.push_back(m_style);
    m_isChanged = false;
    return static_cast<uint32_t>(m_out.styles.size() - 1);
  }

  // False when there is no such tag.
  bool Apply(const Tag& tag) {
    if (tag.name == "br") return Write("\n"), true;
    if (tag.name == "sprite") return WriteSprite(tag.value);
    if (tag.isClosing) return Close(tag.name);
    const LetterStyle before = m_style;
    if (!Change(tag)) return false;
    m_open.push_back({std::string(tag.name), before});
    m_isChanged = true;
    return true;
  }

  bool Change(const Tag& tag) {
    LetterStyle& style = m_style;
    const std::string_view name = tag.name, value = tag.value;
    if (name == "b") return style.isBold = true;
    if (name == "i") return style.isItalic = true;
    if (name == "s") return style.isStruck = true;
    if (name == "color") return ParseColor(value, style.color) && (style.hasColor = true);
    if (name == "size") {
      // A share counts from the first style, not the one around it: 50% within 50% of 36 is still
      // 18.
      if (!ReadLength(value, m_first.size, style.size)) return false;
      style.size = Clamp(style.size, 1, kLargest);
      return true;
    }
    if (name == "indent") return ReadLength(value, 0, style.indent);
    return false;
  }

  // Gives back what the tag had changed; what others have changed since then stays.
  bool Close(std::string_view name) {
    const auto isIt = [&](const Open& open) { return open.name == name; };
    // The innermost open tag of that name. A stray closing tag vanishes when its name is known and
    // stays as text when it isn't.
    const auto open = std::find_if(m_open.rbegin(), m_open.rend(), isIt);
    if (open == m_open.rend()) return IsKnown(name);
    const LetterStyle before = open->before;
    m_open.erase(std::next(open).base());
    m_isChanged = true;
    LetterStyle& style = m_style;
    // Closing bold while italic is open leaves italic, and closing the inner of two bolds leaves
    // bold, since it was bold before.
    if (name == "b") style.isBold = before.isBold;
    if (name == "i") style.isItalic = before.isItalic;
    if (name == "s") style.isStruck = before.isStruck;
    if (name == "indent") style.indent = before.indent;
    if (name == "size") style.size = before.size;
    if (name == "color") {
      style.color = before.color;
      style.hasColor = before.hasColor;
    }
    return true;
  }

  // A new tag of this kind has to be known here, in Change and in Close.
  static bool IsKnown(std::string_view name) {
    static constexpr std::string_view kNames[] = {"b", "i", "s", "color", "size", "indent"};
    return std::find(std::begin(kNames), std::end(kNames), name) != std::end(kNames);
  }

  bool WriteSprite(std::string_view number) {
    if (!ParseInt(number, m_style.sprite)) return false;
    // Without this the letter would take the last stored style, with another picture's number.
    m_isChanged = true;
    m_out.letters.push_back({kSpriteLetter, StyleNumber()});
    return true;
  }

  RichText& m_out;
  const LetterStyle m_first;
  LetterStyle m_style;
  std::vector<Open> m_open;
  bool m_isChanged = false;
};

}  // namespace

RichText RichText::Parse(std::string_view text, const LetterStyle& first) {
  if (text.find('<') == std::string_view::npos) return Plain(text, first);
  RichText rich;
  Parser(rich, first).Read(text);
  return rich;
}

RichText RichText::Plain(std::string_view text, const LetterStyle& first) {
  RichText plain;
  plain.styles.push_back(first);
  const std::u32string codes = ToCodePoints(text);
  plain.letters.reserve(codes.size());
  for (const char32_t code : codes) plain.letters.push_back({code, 0});
  return plain;
}

}  // namespace engine
