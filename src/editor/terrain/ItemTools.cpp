/*
 * Connects the selection of a cell with a bar that lists its items of one kind. Selecting fills
 * the bar, and the bar's callbacks come back to Place and Remove, which change both the cell's
 * records and the objects shown for them.
 */
#include "editor/terrain/ItemTools.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/terrain/panels/ItemInfoBars.h"

namespace game {

void ItemTool::OnUse() {
  m_infoBar = EditorWidgets::Open(m_barPath).Get<ItemInfoBar>();
  m_infoBar->Bind(nullptr);
  m_infoBar->OnPlace = {this, &ItemTool::Place};
  m_infoBar->OnRemove = {this, &ItemTool::Remove};
}

void ItemTool::OnEndUse() {
  if (m_infoBar) Destroy(&m_infoBar->Owner());
}

void ItemTool::OnSelect(Int2 index) {
  std::vector<Record> records = TerrainEditManager::Instance().Tiles[index]->AdditionalItem;
  // Works on a copy, so the cell keeps its records of other kinds. The type must match exactly.
  std::erase_if(records, [this](const Record& record) { return &record->getType() != &m_kind; });
  m_infoBar->Fill(records);
}

void ItemTool::OnUnSelect() { m_infoBar->Fill({}); }

void ItemTool::Place(Record data) {
  auto& editor = TerrainEditManager::Instance();
  if (!editor.SelectTile) return TipManager::Tell("Editor_NoCell");
  editor.AddAdditionalItem(data, editor.SelectTilePos);
  editor.Tiles[editor.SelectTilePos]->AdditionalItem.push_back(data);
  m_infoBar->Append(data);
}

void ItemTool::Remove(Record data) {
  auto& editor = TerrainEditManager::Instance();
  if (!data || !editor.SelectTile) return TipManager::Tell("Editor_NoItem");
  // Compares pointers, not contents: an equal record elsewhere stays, and the object goes only if
  // this very record was on the cell.
  if (std::erase(editor.Tiles[editor.SelectTilePos]->AdditionalItem, data) > 0)
    editor.RemoveAdditionalItem(data.get());
}

}  // namespace game
