/*
 * Shows the picture and count of one enemy, and opens its name and description as a child view on
 * request.
 */
#include "ui/ingame/hud/EnemyIcon.h"

#include "core/UIViewName.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/TipsView.h"

namespace game {

REGISTER_CLASS(EnemyIcon)

void EnemyIcon::InitOnce() {
  BindSpriteFrom(m_image, enemyIconVM->Icon);
  BindValueFrom(m_count, enemyIconVM->Count);
}

void EnemyIcon::Init() {
  // This comes first, as it sets the EnemyType that is read below.
  enemyIconVM->UpdateIcon(UIParameters().enemyID);
  const bool isBoss = enemyIconVM->EnemyType == 3;
  brandIcon->SetActive(isBoss);
  numIcon->SetActive(!isBoss && !UIParameters().isPureIcon);
}

void EnemyIcon::ShowTips() {
  // An earlier tip is closed first, or its handle would be overwritten while it was still open.
  CloseTips();
  tipsView = UIManager::OpenView(
      UIViewName::Tips,
      TipsView::Params{.nameID = enemyIconVM->NameID, .detailID = enemyIconVM->DescriptionID},
      {.parent = &GetTransform()});
}

// The exchange empties the handle, so a repeated call doesn't pass on the old view.
void EnemyIcon::CloseTips() { UIManager::CloseView(std::exchange(tipsView, {})); }

}  // namespace game
