/*
 * Turns the pointer's cell into changes of the grid, which TerrainEditManager carries out. The
 * tools' Update methods look up the cell, move a marker and act on clicks; the brush instead acts
 * for as long as the button is held and remembers its stroke. While the brush is in use, dragging
 * the view is locked, as both use the left button.
 */
#include "editor/terrain/GridTools.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/terrain/EditInputManager.h"
#include "editor/terrain/Editor_CameraController.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"

namespace game {

void NormalTool::Update() {
  if (!EditInputManager::Instance().CheckClick(0)) return;
  auto& editor = TerrainEditManager::Instance();
  const Int2 cell = editor.getClickIndex();
  if (cell == editor.kNoCell) return;
  if (editor.currentTileID == -1) return TipManager::Tell("Editor_NoTile");
  if (!editor.isValid(cell)) return TipManager::Tell("Editor_DoesntFit");
  editor.AddTile(cell);
}

void BrushTool::Use() {
  Editor_CameraController::Instance().isLockTranslate = true;
  TipManager::Tell("Editor_ViewLocked");
}

void BrushTool::EndUse() {
  Editor_CameraController::Instance().isLockTranslate = false;
  TipManager::Tell("Editor_ViewFree");
  m_SelectSign.Hide();
}

bool BrushTool::IsOpen(Int2 cell) {
  auto& editor = TerrainEditManager::Instance();
  if (!editor.Tiles.Contains(cell)) return false;
  const EditorTile& tile = *editor.Tiles[cell];
  const bool isUpper = TileModeTranslation::Mode2Layer(editor.currentTileMode) == TileLayer::Upper;
  // An upper tile closes the cell to base tiles. To another upper tile it is closed only if a
  // moving wall is there.
  return !(tile.UpperTile && (!isUpper || tile.moveTile));
}

void BrushTool::Update() {
  // Must come before the lookup, which is given this stroke's tiles.
  if (!Input::IsHeld(0)) m_drawn.clear();
  auto& editor = TerrainEditManager::Instance();
  const Int2 index = editor.getClickIndex(m_drawn);
  const bool isUpper = TileModeTranslation::Mode2Layer(editor.currentTileMode) == TileLayer::Upper;
  m_SelectSign.Hide();
  if (IsOpen(index))
    m_SelectSign.Show(editor.Tiles[index]->TilePosition + Vec3::Up() * (isUpper ? editor.Size : 0));

  if (Input::IsHeld(0) && !EditorWidgets::IsPointerOverUI()) {
    if (editor.currentTileID == -1) return TipManager::Tell("Editor_NoTileChosen");
    if (index != editor.kNoCell) return DrawTo(index);
  }
  // Reached when the button is up or the pointer is over the UI or off the grid. The next floor
  // cell then starts a new line instead of being joined to the old one.
  m_lastFloor.reset();
}

void BrushTool::DrawTo(Int2 index) {
  auto& editor = TerrainEditManager::Instance();
  // A wall that was there before isn't on the line that the hand draws on the floor.
  if (editor.HasWall(index) && !m_drawn.contains(editor.TopTile(index))) return Draw(index);
  // A quick hand passes several cells in a frame. From one to the next it crosses an edge, or thieves
  // couldn't.
  constexpr int kQuick = 3;  // frames: who takes longer has been elsewhere
  // Last on the floor in frame 100: frame 103 still joins the line, frame 104 starts anew at
  // index.
  const bool isQuick = Time::FrameCount() - std::exchange(m_floorFrame, Time::FrameCount()) <= kQuick;
  // The first cell of a stroke has no predecessor and stands for itself, so the loop below doesn't
  // run.
  const Int2 last = std::exchange(m_lastFloor, index).value_or(index);
  Int2 cell = isQuick ? last : index;
  Draw(cell);
  while (cell != index) {
    const Int2 way = index - cell;
    // Goes one cell along the longer way, or along y when both are equal. From (0, 0) to (3, 1) it
    // passes (1, 0), (2, 0) and (2, 1).
    if (std::abs(way.x) > std::abs(way.y))
      cell.x += way.x > 0 ? 1 : -1;
    else
      cell.y += way.y > 0 ? 1 : -1;
    Draw(cell);
  }
}

void BrushTool::Draw(Int2 cell) {
  auto& editor = TerrainEditManager::Instance();
  // A cell that doesn't fit is left out, but DrawTo walks on past it.
  if (!IsOpen(cell) || !editor.isValid(cell)) return;
  editor.AddTile(cell);
  // Has to follow AddTile, so that the top tile is the one just placed.
  m_drawn.insert(editor.TopTile(cell));
}

void EraserTool::Update() {
  // Asked before the return below, so that a press or release over an empty cell isn't missed.
  const bool isClicked = EditInputManager::Instance().CheckClick(0);
  auto& editor = TerrainEditManager::Instance();
  const Int2 index = editor.getClickIndex();
  m_SelectSign.Hide();
  const SceneObject* top = editor.TopTile(index);
  if (!top) return;
  m_SelectSign.Show(top->GetTransform().Position());
  if (isClicked)
    editor.DeleteTile(index, top == editor.Tiles[index]->BaseTile.Get() ? TileLayer::Base : TileLayer::Upper);
}

void LineTool::Update() {
  m_SelectSign.Hide();
  auto& editor = TerrainEditManager::Instance();
  const Int2 cell = editor.getClickIndex(), size = editor.currentSize();
  if (cell == editor.kNoCell) return;
  // With m_isCol the line keeps y and runs along x. On an 8 by 5 grid, cell (3, 2) gives (0, 2) to
  // (7, 2) with length 8, otherwise (3, 0) to (3, 4) with length 5.
  const Int2 first = m_isCol ? Int2{0, cell.y} : Int2{cell.x, 0};
  const Int2 last = m_isCol ? Int2{size.x - 1, cell.y} : Int2{cell.x, size.y - 1};
  ShowSign((editor.Tiles[first]->TilePosition + editor.Tiles[last]->TilePosition) / 2,
           static_cast<float>(m_isCol ? size.x : size.y));
  auto& input = EditInputManager::Instance();
  // The switch comes first, so Apply gets the index that belongs to the new direction.
  if (input.CheckClick(1)) m_isCol = !m_isCol;
  if (input.CheckClick(0)) Apply(m_isCol ? cell.y : cell.x);
}

void DeleteLineTool::ShowSign(Vec3 middle, float length) {
  m_SelectSign.Show(middle + Vec3::Up() * 1.6f, m_isCol ? Vec3(1, length, 1) : Vec3(length, 1, 1));
}

void DeleteLineTool::Apply(int index) { TerrainEditManager::Instance().DeleteLine(m_isCol, index); }

void AddLineTool::ShowSign(Vec3 middle, float length) {
  // Read here because LineTool calls this in every frame in which the pointer is over the grid,
  // and before Apply.
  if (Input::WentDown(Key::Q)) m_isFont = !m_isFont;
  // Half a unit from the line's middle, to the side on which AddLine will be asked to insert.
  const Vec3 toEdge = (m_isCol ? -Vec3::Right() : Vec3::Forward()) * (m_isFont ? 0.5f : -0.5f);
  m_SelectSign.Show(middle + toEdge + Vec3::Up() * 1.52f,
                    m_isCol ? Vec3(0.2f, length, 1) : Vec3(length, 0.2f, 1));
}

void AddLineTool::Apply(int index) { TerrainEditManager::Instance().AddLine(m_isCol, index, m_isFont); }

}  // namespace game
