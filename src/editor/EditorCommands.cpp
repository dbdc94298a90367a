// What a play script does on the grid of either editor, with the pointer. Cells are row and column.
//
//   edit-cell 3 4 [BUTTON]     clicks it; 1 is the right button
//   paint 3 0 3 13             holds the button over all cells from one corner to the other
//   expect cell 3 4 "3_0_0"    its text as it would be saved
//   wait-for arrivals 5 60     until so many thieves have reached their goal, for so many seconds at the most
#include "core/EventIds.h"
#include "core/Subscriptions.h"
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/tools/MapTool.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/script/PlayScript.h"

namespace game {

namespace {

// None in the terrain editor.
const prototype::Terrain* PrototypeMap() {
  if (!prototype::LevelEditor::Exists()) return nullptr;
  const auto& terrain = prototype::LevelEditor::Instance().Tool<prototype::MapTool>().terrain;
  return terrain ? &*terrain : nullptr;
}

Int2 EditorCellOf(const ScriptArguments& arguments, size_t first) {
  const Int2 cell{arguments.WholeNumber(first), arguments.WholeNumber(first + 1)};
  const bool exists =
      PrototypeMap() ? PrototypeMap()->VerifyGridIndex(cell)
                     : TerrainEditManager::Exists() && TerrainEditManager::Instance().Tiles.Contains(cell);
  if (!exists) throw ScriptError(Format("the editor has no cell {0} {1}", cell.x, cell.y));
  return cell;
}

Vec3 GroundOfEditorCell(Int2 cell) {
  if (const auto* map = PrototypeMap()) return map->GridIndex2Position(cell);
  // The far side of the cell, which no wall before it hides.
  const Vec3 away = ProjectOnPlane(Camera::Main()->GetTransform().Forward(), Vec3::Up()).Normalized();
  return TerrainEditManager::Instance().Tiles[cell]->TilePosition + Vec3::Up() / 2 + away * 0.4f;
}

std::string TextOfEditorCell(Int2 cell) {
  if (const auto* map = PrototypeMap()) return map->Grids[cell].ToString();
  EditorTileGrid one({1, 1});
  one[{0, 0}] = TerrainEditManager::Instance().Tiles[cell];
  return TerrainDataSaver::Write(one, TerrainText::Form::LevelFile);
}

// Holds the button while the pointer goes over the cells.
Task<> PressOverCells(Int2 from, Int2 to, int button) {
  for (const Int2 offset : CellRange(to - from + Int2{1, 1})) {
    Input::MovePointer(Camera::Main()->WorldToScreen(GroundOfEditorCell(from + offset)).XY());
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
  const std::string text = TextOfEditorCell(EditorCellOf(arguments, 0));
  if (text != arguments.Text(2)) throw ScriptError("it is '" + text + "'");
  co_return;
}

Task<> WaitForArrivalsCommand(ScriptArguments arguments) {
  const float wanted = arguments.Number(0), end = Time::UnscaledNow() + arguments.Number(1);
  float arrived = 0;
  Subscriptions arrivals;
  arrivals.Add(EnemyEvent::EnterTarget, [&arrived](int) { ++arrived; });
  while (arrived < wanted && Time::UnscaledNow() < end) co_await NextFrame();
  if (arrived < wanted) throw ScriptError(Format("only {0} have arrived", arrived));
}

AT_START(PlayScript::AddCommand("edit-cell", EditCellCommand) &&
         PlayScript::AddCommand("paint", PaintCommand) &&
         PlayScript::AddCommand("expect cell", ExpectCellCommand) &&
         PlayScript::AddCommand("wait-for arrivals", WaitForArrivalsCommand));

}  // namespace

}  // namespace game
