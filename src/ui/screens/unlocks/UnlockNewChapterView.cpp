/*
 * Fills the popup with the title, text and picture that the table holds for the chapter.
 */
#include "ui/screens/unlocks/UnlockNewChapterView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(UnlockNewChapterView)

void UnlockNewChapterView::Init() {
  // This override replaces the base's Init, so the popup's sound would be missing without this
  // call.
  UnlockPopup::Init();
  const ModeMapUnlock* map = CfgManager::GetTable<ModeMapUnlockTable>().GetRecord(UIParameters().Chapter);
  if (!map) return;
  SetTextAndFont(MapTitle, map->MapTitle);
  SetTextAndFont(MapContent, map->MapContent);
  MapSprite->SetSprite(UISpriteResources::LoadSprite("ModeMapUnlock", map->MapSprite));
}

}  // namespace game
