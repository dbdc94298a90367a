#include "ui/screens/levels/EnemyIconInLevelInfo.h"

#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/widgets/PointerEventTrigger.h"

namespace game {

REGISTER_CLASS(EnemyIconInLevelInfo)

void EnemyIconInLevelInfo::InitOnce() {
  BindSpriteFrom(m_image, enemyIconVM->Icon);
  LongPressToUpTrigger::Of(m_image)
      .OnPointerDown({this, &EnemyIconInLevelInfo::TellName})
      .OnPointerUp(&LongPressTipHelper::Close);
}

void EnemyIconInLevelInfo::TellName() {
  LongPressTipHelper::Open({.content = I18NVM::TextOf(enemyIconVM->NameID),
                            .useWorldPos = true,
                            .worldPos = GetTransform().Position()});
}

}  // namespace game
