/*
 * Shows a flag by its name from the atlas. When bound to the account, Refresh sets the sprite
 * again if the account's flag differs from the last one set.
 */
#include "online/profile/FlagView.h"

#include "engine/interface/Image.h"
#include "online/AccountManager.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(FlagView)

std::shared_ptr<Sprite> FlagView::SpriteOf(const std::string& flag) {
  constexpr const char* kAtlas = "Flags";
  // An empty name isn't looked up; like a name without a sprite it ends at the default flag.
  const auto sprite = flag.empty() ? nullptr : UISpriteResources::LoadSprite(kAtlas, flag);
  return sprite ? sprite : UISpriteResources::LoadSprite(kAtlas, "flagdefault");
}

void FlagView::Init() {
  SetSprite(UIParameters().isBindAccountFlag ? AccountManager::Instance().Flag : UIParameters().FlagName);
}

void FlagView::Refresh() {
  const std::string& flag = AccountManager::Instance().Flag;
  if (UIParameters().isBindAccountFlag && flag != m_FlagName) SetSprite(flag);
}

void FlagView::Clear() { m_Img->SetSprite(nullptr); }

void FlagView::SetSprite(const std::string& flag) {
  m_FlagName = flag;
  m_Img->SetSprite(SpriteOf(flag));
}

}  // namespace game
