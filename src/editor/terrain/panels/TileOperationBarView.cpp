/*
 * Turns the selected tile in quarter turns, then either applies the turn to the map or takes it
 * back. OnFixedStep polls the edit manager's selection, and when that changes it undoes the open
 * turn and remembers the new tile's rotation in originRotate. The Rotate button changes the scene
 * object alone; OK checks the fit, hands the tile to ModifyTile and makes its rotation the new one
 * to return to.
 */
#include "editor/terrain/panels/TileOperationBarView.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "levelmap/files/TerrainText.h"

namespace game {

REGISTER_CLASS(TileOperationBarView)

void TileOperationBarView::OnCreate() {
  TSceneSingleton<TileOperationBarView>::OnCreate();
  EditorWidgets::OnClick(*this, "Rotate", {this, &TileOperationBarView::Btn_Rotate});
  EditorWidgets::OnClick(*this, "OK", {this, &TileOperationBarView::Btn_OK});
  EditorWidgets::OnClick(*this, "Rollback", [this] {
    if (!currentTile) return TipManager::Tell("Editor_NoTileChosen");
    if (currentTile->GetTransform().Rotation() == originRotate) return TipManager::Tell("Editor_NotTurned");
    Btn_Rollback();
  });
  Owner().SetActive(false);
}

void TileOperationBarView::OnFixedStep() {
  SceneObject* selected = TerrainEditManager::Instance().SelectTile;
  if (currentTile.Get() == selected) return;
  // Comes before currentTile is replaced, since originRotate still belongs to the old tile here.
  Btn_Rollback();
  currentTile = selected;
  if (selected) originRotate = selected->GetTransform().Rotation();
}

void TileOperationBarView::Btn_Rotate() {
  if (currentTile) currentTile->GetTransform().Rotate({0, 90, 0}, false);
}

void TileOperationBarView::Btn_Rollback() {
  if (currentTile) currentTile->GetTransform().SetRotation(originRotate);
}

void TileOperationBarView::Btn_OK() {
  if (!currentTile) return TipManager::Tell("Editor_NoTileChosen");
  auto& editor = TerrainEditManager::Instance();
  const TileMode mode = TerrainText::ReadKindName(currentTile->Name()).value().mode;
  const Int2 pivot = editor.PivotOf(editor.SelectTilePos, TileModeTranslation::Mode2Layer(mode));
  if (!editor.isValid(*currentTile, pivot)) return TipManager::Tell("Editor_DoesntFit");
  editor.ModifyTile(pivot, pivot, mode);
  // Without this, choosing another tile would turn the applied one back to its earlier rotation.
  originRotate = currentTile->GetTransform().Rotation();
  TipManager::Tell("Editor_Applied");
}

}  // namespace game
