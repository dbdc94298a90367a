/*
 * Replaces the middle of a text with stars, counting code points so that no UTF-8 character is
 * cut.
 */
#include "ui/binding/TextMosaicProcessor.h"

#include "engine/base/Text.h"

namespace game {

const TextMosaicProcessor TextMosaicProcessor::Default{4, 4, 4};

std::string TextMosaicProcessor::Process(const std::string& text) const {
  const std::u32string characters = ToCodePoints(text);
  const int length = static_cast<int>(characters.size());
  // With 4 and 4, ten characters give 0 and both ends stay whole. Eight give 1, so each end shows
  // 3; two give 7, which leaves no head, and the text comes back unchanged.
  const int tooMany = std::max(0, m_headDisplayCount + m_tailDisplayCount - length + 1);
  const int shorter = (tooMany + 1) / 2;  // both ends give way alike
  const int head = m_headDisplayCount - shorter, tail = m_tailDisplayCount - shorter;
  if (head < 1 || tail < 1) return text;
  return ToUtf8(characters.substr(0, static_cast<size_t>(head)) +
                std::u32string(static_cast<size_t>(m_mosaicCount), MOSAIC_SYMBOL) +
                characters.substr(static_cast<size_t>(length - tail)));
}

}  // namespace game
