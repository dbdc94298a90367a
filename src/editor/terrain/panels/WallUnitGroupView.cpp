#include "editor/terrain/panels/WallUnitGroupView.h"

#include "config/CfgManager.h"
#include "config/TileTables.h"
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "levelmap/files/TileLoader.h"

namespace game {

REGISTER_CLASS(WallUnitGroupView)

void WallUnitGroupView::UpdateDisplay(TileMode mode) {
  EditorWidgets::DestroyChildren(GetTransform());
  auto& loader = TileLoader::Instance();
  const auto& thumbnails = loader.GetTileThumbnailDic().at(mode);
  for (const auto& [id, source] : loader.GetTilesDic().at(mode)) {
    SceneObject& button = EditorWidgets::Make("TerrainEdit/UI/TileUnit", &GetTransform());
    button.SetName(TileModeTranslation::ModeIDKey(mode, id));
    if (thumbnails.contains(id))
      EditorWidgets::Part<Image>(button.GetTransform(), "Picture").SetSprite(thumbnails.at(id));
    const TileInfo* row = CfgManager::GetTable<TileInfoTable>().GetRecord(button.Name());
    EditorWidgets::SetLabel(button, row ? row->Note : button.Name());
    button.Get<Button>()->Clicked().Add([this, &button, id] { Btn_TileClick(button, id); });
  }
}

void WallUnitGroupView::Btn_TileClick(SceneObject& button, int id) {
  if (currentSelect) currentSelect->Get<Image>()->SetColor({});
  currentSelect = &button;
  button.Get<Image>()->SetColor({0.72f, 0.7f, 0.76f, 1});
  TerrainEditManager::Instance().currentTileID = id;
}

}  // namespace game
