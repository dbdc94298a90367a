#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/Game.h"

namespace game {

// Pictures by the names that tables use.
struct UISpriteResources {
  // None, with a line in the log, when there is no such picture.
  static std::shared_ptr<Sprite> LoadSprite(const std::string& atlasPath, std::string_view spriteName);
  static std::shared_ptr<Sprite> TrapIcon(int trapID);
  static std::shared_ptr<Sprite> ItemIcon(int itemID);
};

}  // namespace game
