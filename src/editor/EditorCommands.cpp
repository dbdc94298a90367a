// What a play script does on the terrain editor's grid, with the pointer. Cells are row and column.
//
//   edit-cell 3 4 [BUTTON]     clicks it; 1 is the right button
//   paint 3 0 3 13             holds the button over all cells from one corner to the other
//   expect cell 3 4 "3_0_0"    its text as it would be saved
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/script/PlayScript.h"

namespace game {

namespace {

Int2 EditorCellOf(const ScriptArguments& arguments, size_t first) {
  const Int2 cell{RoundToInt(arguments.Number(first)), RoundToInt(arguments.Number(first + 1))};
  if (!TerrainEditManager::Exists() || !TerrainEditManager::Instance().Tiles.Contains(cell))
    throw ScriptError(Format("the editor has no cell {0} {1}", cell.x, cell.y));
  return cell;
}

// Holds the button while the pointer goes over the cells.
Task<> PressOverCells(Int2 from, Int2 to, int button) {
  for (const Int2 offset : CellRange(to - from + Int2{1, 1})) {
    const Vec3 ground = TerrainEditManager::Instance().Tiles[from + offset]->TilePosition + Vec3::Up() / 2;
    Input::MovePointer(Camera::Main()->WorldToScreen(ground).XY());
    Input::SetButton(button, true);
    co_await NextFrame();
    if (EditorWidgets::IsPointerOverUI()) throw ScriptError("the interface covers a cell");
  }
  Input::SetButton(button, false);
  co_await NextFrame();
  co_await NextFrame();
}

Task<> EditCellCommand(ScriptArguments arguments) {
  return PressOverCells(EditorCellOf(arguments, 0), EditorCellOf(arguments, 0),
                        RoundToInt(arguments.Number(2, 0)));
}

Task<> PaintCommand(ScriptArguments arguments) {
  return PressOverCells(EditorCellOf(arguments, 0), EditorCellOf(arguments, 2), 0);
}

Task<> ExpectCellCommand(ScriptArguments arguments) {
  EditorTileGrid one({1, 1});
  one[{0, 0}] = TerrainEditManager::Instance().Tiles[EditorCellOf(arguments, 0)];
  const std::string text = TerrainDataSaver::Write(one, TerrainText::Form::LevelFile);
  if (text != arguments.Text(2)) throw ScriptError("it is '" + text + "'");
  co_return;
}

AT_START(PlayScript::AddCommand("edit-cell", EditCellCommand) &&
         PlayScript::AddCommand("paint", PaintCommand) &&
         PlayScript::AddCommand("expect cell", ExpectCellCommand));

}  // namespace

}  // namespace game
