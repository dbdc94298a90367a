// The fonts by the ids that the table of texts uses.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/TSingletonScriptableObject.h"
#include "engine/interface/Font.h"

namespace game {

struct FontInfo {
  std::string name;
  std::shared_ptr<Font> asset;
  FIELDS(FontInfo, name, asset)
};

class FontRegistry : public TSingletonScriptableObject<FontRegistry> {
 public:
  std::vector<FontInfo> fontInfos;
  std::shared_ptr<Font> defaultFontAsset;
  FIELDS(FontRegistry, fontInfos, defaultFontAsset)

  // The default font for an id that isn't listed.
  std::shared_ptr<Font> GetFontAsset(std::string_view fontID) const;
};

// Materials for texts, under one name.
struct MaterialSet {
  std::string name;
  std::vector<std::shared_ptr<Material>> fontMaterials;
};

}  // namespace game
