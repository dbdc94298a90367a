/*
 * Carries a see-through tile under the pointer and paints or erases with it. Refresh_ moves the
 * tile to the pointed cell, asks IsStroke whether this frame counts, and sends the map tool the
 * change. The flags in brushType decide how: Pen acts on a click, Brush on the press and along a
 * drag, and Eraser clears tiles instead of setting them. While Brush is on, the camera is asked to
 * stay frozen.
 */
#include "editor/prototype/tools/TileBrushTool.h"

#include "editor/prototype/model/Terrain.h"
#include "editor/prototype/model/TileManager.h"
#include "engine/input/Input.h"
#include "engine/picture/Material.h"
#include "engine/picture/Renderer.h"

namespace game::prototype {

namespace {

void MakeSeeThrough(const SceneObject& object) {
  for (Renderer* renderer : object.GetAllInChildren<Renderer>(true)) {
    renderer->castsShadows = false;
    for (size_t slot = 0; slot < renderer->SharedMaterials().size(); ++slot) {
      // Its own material, since a change to the shared one would show on other tiles too.
      Material& material = *renderer->OwnMaterial(slot);
      Color color = material.GetColor("_Color");
      color.a = 0.3f;
      material.SetColor("_Color", color);
      material.queue = 3000;
    }
  }
}

}  // namespace

void TileBrushTool::InitOnce_() {
  using namespace ToolEvent;
  Serve(GridTipsTool_CheckGridValid, {this, &TileBrushTool::CheckGridValid});
  Serve(TileBrushTool_GetCurrTileID, [this] { return currTile ? currTile->ID : -1; });
  Serve(TileBrushTool_RotateTile, {this, &TileBrushTool::RotateTile});
}

void TileBrushTool::OnEnable() {
  // These two are there only while the tool is active. Without Serve no Refresh() comes first, so
  // a change of tile or brush doesn't set off a stroke with the old one.
  RegisterEvent(ToolEvent::TileBrushTool_SetTileBrush, {this, &TileBrushTool::SetTileBrush});
  RegisterEvent(ToolEvent::TileBrushTool_SetBrushType, {this, &TileBrushTool::SetBrushType});
  // The flags outlast OnDisable, which has unfrozen the camera, so the freeze is asked for again.
  if (Has(TileBrushType::Brush)) DispatchEvent(ToolEvent::CameraTool_FreezeCamera);
}

void TileBrushTool::OnDisable() {
  RemoveEvent(ToolEvent::TileBrushTool_SetTileBrush.number);
  RemoveEvent(ToolEvent::TileBrushTool_SetBrushType.number);
  DispatchEvent(ToolEvent::CameraTool_UnfreezeCamera);
  ClearTileBrush();
}

// The tile in hand

void TileBrushTool::SetTileBrush(int id) {
  ClearTileBrush();
  rotateRec = 0;
  currTile = TileManager::Instance().GetTile(id);
  if (!currTile) return;
  currTile->Owner().SetName("Current Tile - " + currTile->Owner().Name());
  MakeSeeThrough(currTile->Owner());
  SetTileBrushActive(false);  // until it has a place
}

void TileBrushTool::ClearTileBrush() {
  if (currTile) Destroy(&currTile->Owner());
  currTile = nullptr;
}

void TileBrushTool::SetTileBrushActive(bool isShown) {
  if (currTile) currTile->Owner().SetActive(isShown);
}

void TileBrushTool::RotateTile(bool isForward) {
  if (!currTile) return;
  currTile->Turn(isForward ? 1 : -1);
  // Adding 3 steps back by one without going negative: from 0 it gives 3, and from 3 it gives 6 %
  // 4 = 2.
  rotateRec = (rotateRec + (isForward ? 1 : 3)) % 4;
}

bool TileBrushTool::CheckGridValid() const {
  // With no tile shown there is nothing to object to.
  return !IsBrushShown() || DispatchEvent(ToolEvent::MapTool_CheckTileValid, currTile.Get()).value_or(true);
}

// Strokes

void TileBrushTool::SetBrushType(TileBrushType type, bool isOn) {
  const int all = static_cast<int>(brushType), flag = static_cast<int>(type);
  // Sets or clears one bit and keeps the others: with all = 5 and flag = 4, switching off leaves
  // 1.
  brushType = static_cast<TileBrushType>(isOn ? all | flag : all & ~flag);
  if (type == TileBrushType::Brush)
    DispatchEvent(isOn ? ToolEvent::CameraTool_FreezeCamera : ToolEvent::CameraTool_UnfreezeCamera);
}

void TileBrushTool::Refresh_() {
  const bool isErasing = Has(TileBrushType::Eraser);
  // Erasing needs no tile in hand.
  if (!currTile && !isErasing) return;
  const Vec3 place = DispatchEvent(ToolEvent::CursorTool_GetCurrGridPosition).value_or(kNowhere);
  SetTileBrushActive(!isErasing && Vector3Ext::IsValid(place));
  // Comes before the stroke, because MapTool_SetTile takes the cell from the tile itself.
  if (IsBrushShown()) currTile->GetTransform().SetPosition(place);
  // This may empty the hand, so IsBrushShown() is asked again below.
  if (Input::WentDown(Key::Delete)) ClearTileBrush();
  if (!IsStroke()) return;
  if (isErasing)
    DispatchEvent(ToolEvent::MapTool_ClearTile, place);
  else if (IsBrushShown())
    DispatchEvent(ToolEvent::MapTool_SetTile, currTile.Get(), rotateRec);
}

bool TileBrushTool::IsStroke() const {
  if (DispatchEvent(ToolEvent::CursorTool_IsOverUI).value_or(true)) return false;
  const std::optional<MouseState> state = DispatchEvent(ToolEvent::CursorTool_GetMouseState, 0);
  // A brush without Pen ignores the click, having painted at ButtonDown already.
  if (state == MouseState::Click) return Has(TileBrushType::Pen);
  const bool isOnNewCell = DispatchEvent(ToolEvent::CursorTool_IsCursorMove_Index).value_or(false);
  // Paints once for each cell that is entered: ButtonDown on A, Drag on A, then Drag on B paints A
  // and B once each.
  return Has(TileBrushType::Brush) &&
         (state == MouseState::ButtonDown || (state == MouseState::Drag && isOnNewCell));
}

}  // namespace game::prototype
