/*
 * Fetches pictures from atlases by way of LoadSprite; TrapIcon builds the picture's name from a
 * number, and ItemIcon takes atlas and name from the item's record.
 */
#include "ui/UISpriteResources.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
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

std::shared_ptr<Sprite> UISpriteResources::TrapIcon(int trapID) {
  return LoadSprite("TrapIcons", Format("trap-{0}", trapID));
}

std::shared_ptr<Sprite> UISpriteResources::ItemIcon(int itemID) {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(itemID);
  // An unknown item, or an Icon without exactly two entries, gives null without a line in the log,
  // since LoadSprite isn't reached.
  return item && item->Icon.size() == 2 ? LoadSprite(item->Icon[0], item->Icon[1]) : nullptr;
}

}  // namespace game
