/*
 * Fills one warning icon from the table row of its type; bindings carry the picture and text to
 * the widgets.
 */
#include "ui/ingame/hud/NextWaveTipIcon.h"

#include "config/CfgManager.h"
#include "config/WaveTables.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(NextWaveTipIconVM)
REGISTER_CLASS(NextWaveTipIcon)

void NextWaveTipIconVM::UpdateInfo(int type) {
  const NextWaveTip* row = CfgManager::GetTable<NextWaveTipTable>().GetRecord(type);
  // An unknown type leaves the previous picture and text in place.
  if (!row) return;
  // The path needs two entries, both of which go to LoadSprite.
  Icon = UISpriteResources::LoadSprite(row->IconPath.at(0), row->IconPath.at(1));
  Tip = I18NVM::GetPlainText(row->I18NKey);
}

void NextWaveTipIcon::InitOnce() {
  BindSpriteFrom(m_icon, m_vm->Icon);
  BindValueFrom(m_tip, m_vm->Tip);
}

}  // namespace game
