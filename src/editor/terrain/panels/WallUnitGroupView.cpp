/*
 * Builds the palette's buttons from the tile loader's dictionaries for a mode, and turns a click
 * into the id that TerrainEditManager keeps in currentTileID. The id travels in the click handler
 * of its button, so nothing is looked up or parsed at the click.
 */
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
    // A tile without a thumbnail keeps the picture its button was made with.
    if (thumbnails.contains(id))
      EditorWidgets::Part<Image>(button.GetTransform(), "Picture").SetSprite(thumbnails.at(id));
    // The button's name is the key of the table too, and serves as the label when there is no row.
    const TileInfo* row = CfgManager::GetTable<TileInfoTable>().GetRecord(button.Name());
    EditorWidgets::SetLabel(button, row ? row->Note : button.Name());
    button.Get<Button>()->Clicked().Add([this, &button, id] { Btn_TileClick(button, id); });
  }
}

void WallUnitGroupView::Btn_TileClick(SceneObject& button, int id) {
  // Unmarking comes first, so a second click on the chosen button leaves it marked.
  if (currentSelect) Mark(*currentSelect, false);
  currentSelect = &button;
  Mark(button, true);
  TerrainEditManager::Instance().currentTileID = id;
}

// A grey picture alone would look switched off.
void WallUnitGroupView::Mark(const SceneObject& button, bool isChosen) const {
  button.Get<Image>()->SetColor(isChosen ? selectColor : Color());
  EditorWidgets::Part<Image>(button.GetTransform(), "Picture")
      .SetColor(isChosen ? Color(0.72f, 0.7f, 0.76f) : Color());
}

}  // namespace game
