#include "ui/UISpriteResources.h"

#include "core/assets/AssetsManager.h"
#include "engine/base/Log.h"
#include "engine/interface/Sprite.h"

namespace game {

std::shared_ptr<Sprite> UISpriteResources::LoadSprite(const std::string& atlasPath,
                                                      std::string_view spriteName) {
  const auto atlas = AssetsManager::Instance().GetAsset<SpriteAtlas>(atlasPath);
  const std::shared_ptr<Sprite> sprite = atlas ? atlas->Find(spriteName) : nullptr;
  if (!sprite) Log::Info("There is no picture {0}|{1}", atlasPath, spriteName);
  return sprite;
}

}  // namespace game
