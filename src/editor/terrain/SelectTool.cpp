/*
 * Keeps the editor's selected cell and lets derived tools react to it. Update turns a click into
 * SelectTile and SelectTilePos and then calls OnSelect or OnUnSelect; by default, a panel shows
 * the data of the selected tile.
 */
#include "editor/terrain/SelectTool.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/terrain/EditInputManager.h"
#include "editor/terrain/panels/TileDataInput.h"
#include "editor/terrain/panels/TileOperationBarView.h"

namespace game {

void SelectTool::Update() {
  auto& editor = TerrainEditManager::Instance();
  if (EditInputManager::Instance().CheckClick(0)) {
    const Int2 index = editor.getClickIndex();
    editor.SelectTile = editor.TopTile(index);
    if (editor.SelectTile) editor.SelectTilePos = index;
    // A cell on the grid without a tile gets both calls, OnSelect first and then OnUnSelect.
    if (index != editor.kNoCell) {
      OnSelect(index);
      Log::Info("当前选取位置：({0}, {1})", index.x, index.y);
    }
    if (!editor.SelectTile) OnUnSelect();
  }
  m_SelectSign.Hide();
  if (editor.SelectTile) m_SelectSign.Show(editor.SelectTile->GetTransform().Position());
}

void SelectTool::EndUse() {
  // Cleared before OnEndUse, so overrides find no selection there.
  TerrainEditManager::Instance().SelectTile = nullptr;
  m_SelectSign.Hide();
  OnEndUse();
}

void SelectTool::OnUse() {
  TileOperationBarView::Instance().Owner().SetActive(true);
  // Made once and only hidden afterwards.
  if (!m_paramsPanel) m_paramsPanel = EditorWidgets::Open("TerrainEdit/UI/FieldInput").Get<TileDataInput>();
  m_paramsPanel->Owner().SetActive(false);
}

void SelectTool::OnEndUse() {
  TileOperationBarView::Instance().Btn_Rollback();
  TileOperationBarView::Instance().Owner().SetActive(false);
  if (m_paramsPanel) m_paramsPanel->Owner().SetActive(false);
}

void SelectTool::OnSelect(Int2 index) {
  const EditorTile& cell = *TerrainEditManager::Instance().Tiles[index];
  // A moving wall goes before a fixed upper tile, and that before the base.
  const auto& data = cell.moveTile ? cell.Data[EditorTile::kMoveWallData]
                                   : cell.Data[cell.UpperTile ? TileLayer::Upper : TileLayer::Base];
  m_paramsPanel->Owner().SetActive(data != nullptr);
  if (data) m_paramsPanel->SetTileData(data);
}

}  // namespace game
