// The typefaces that texts are written in.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

// A font is a list of typefaces: each character comes from the first that has it. A typeface is the name of a
// font file without its ending; of a collection, the number after a colon tells which
// ("NotoSansCJK-Regular:2").
class Font : public DataAsset {
 public:
  std::vector<std::string> faces, boldFaces;
  float scale = 1;  // how large letters are beside those of other fonts
  FIELDS(Font, faces, boldFaces, scale)

  // What texts without a font are written in. It knows all languages.
  static const std::shared_ptr<Font>& Default();
  // Forgets the pixels of all glyphs; they are drawn again when needed.
  static void ClearGlyphs();
};

}  // namespace engine
