/*
 * Binds the image to the view model's icon, so updating the model in Init changes the picture; the
 * name is looked up when the press comes.
 */
#include "ui/screens/levels/EnemyIconInLevelInfo.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(EnemyIconInLevelInfo)

void EnemyIconInLevelInfo::InitOnce() {
  BindSpriteFrom(m_image, enemyIconVM->Icon);
  LongPressTipHelper::ExplainOnPress(m_image, {this, &EnemyIconInLevelInfo::TellName});
}

void EnemyIconInLevelInfo::TellName() {
  LongPressTipHelper::Open(*m_image, I18NVM::TextOf(enemyIconVM->NameID));
}

}  // namespace game
