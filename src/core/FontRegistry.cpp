/*
 * Finds a font by a linear search, in which the first of duplicate names wins.
 */
#include "core/FontRegistry.h"

namespace game {

REGISTER_ASSET(FontRegistry)

std::shared_ptr<Font> FontRegistry::GetFontAsset(std::string_view fontID) const {
  for (const FontInfo& info : fontInfos)
    if (info.name == fontID) return info.asset;
  return defaultFontAsset;
}

}  // namespace game
