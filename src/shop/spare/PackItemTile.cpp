#include "shop/spare/PackItemTile.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "shop/ShopHelper.h"
#include "ui/UIManager.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(PackItemTile)

void PackItemTile::InitOnce() {
  LongPressTipHelper::ExplainOnPress(m_tipArea, {this, &PackItemTile::OnPressDown});
}

void PackItemTile::Init() {
  m_icon->SetSprite(ItemLook::Of(UIParameters().ItemType).Icon());
  m_num->SetText(ToText(UIParameters().ItemCount));
}

void PackItemTile::Clear() { UIManager::CloseView(pressView); }

void PackItemTile::OnPressDown() {
  const ROIItemConfig* item = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(UIParameters().ItemType);
  if (!item) return;
  const Vec3 shift{offset.x, offset.y, 0};
  const Vec3 place =
      isDayTile
          ? UIManager::UICamera().ScreenToWorld({Input::PointerPosition().x, Input::PointerPosition().y, 0})
          : GetTransform().Position();
  pressView = LongPressTipHelper::OpenByWorldPos(
      item->DescriptionKey, item->NameKey, isDayTile ? item->Param : UIParameters().ItemCount, place + shift);
}

}  // namespace game
