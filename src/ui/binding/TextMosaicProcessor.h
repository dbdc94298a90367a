// Hides the middle of a text, such as an account's id: "abcd****ghij". It can be given to BindValueFrom.
#pragma once

#include <string>

#include "core/Game.h"

namespace game {

class TextMosaicProcessor {
 public:
  static constexpr char32_t MOSAIC_SYMBOL = U'*';

  // How many characters are shown at the beginning and at the end, and how many stars stand for the rest.
  TextMosaicProcessor(int headDisplayCount, int tailDisplayCount, int mosaicCount)
      : m_headDisplayCount(headDisplayCount),
        m_tailDisplayCount(tailDisplayCount),
        m_mosaicCount(mosaicCount) {}
  static const TextMosaicProcessor Default;

  // At least one character is hidden. A text too short for that is shown.
  std::string Process(const std::string& text) const;
  std::string operator()(const std::string& text) const { return Process(text); }

 private:
  int m_headDisplayCount, m_tailDisplayCount, m_mosaicCount;
};

}  // namespace game
