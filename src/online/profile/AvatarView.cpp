/*
 * Finds the sprite of a portrait id through the config table and shows it. When bound to the
 * account, Refresh compares the account's id with m_id and loads a sprite on a difference.
 */
#include "online/profile/AvatarView.h"

#include "config/CfgManager.h"
#include "config/FeatureTables.h"
#include "engine/interface/Image.h"
#include "online/AccountManager.h"
#include "ui/UISpriteResources.h"

namespace game {

REGISTER_CLASS(AvatarView)

void AvatarView::Init() {
  SetSprite(UIParameters().IsBindAccountAvatar ? AccountManager::Instance().Avatar : UIParameters().AvatarID);
}

void AvatarView::Refresh() {
  const int id = AccountManager::Instance().Avatar;
  if (UIParameters().IsBindAccountAvatar && id != m_id) SetSprite(id);
}

void AvatarView::Clear() { m_avatar->SetSprite(nullptr); }

std::shared_ptr<Sprite> AvatarView::SpriteOf(int id) {
  const AvatarConfig* row = CfgManager::GetTable<AvatarConfigTable>().GetRecord(id);
  // A path that doesn't have exactly two parts is treated like an unknown id.
  return row && row->Path.size() == 2 ? UISpriteResources::LoadSprite(row->Path[0], row->Path[1]) : nullptr;
}

void AvatarView::SetSprite(int id) {
  m_id = id;
  const std::shared_ptr<Sprite> sprite = SpriteOf(id);
  m_avatar->SetSprite(sprite);
  // Alpha 0 hides an image without a sprite. Alpha 1 has to be set again, as the same image serves
  // the next id.
  m_avatar->SetColor(sprite ? Color{1, 1, 1, 1} : Color{1, 1, 1, 0});
}

}  // namespace game
