/*
 * Connects rows of buttons with the modes kept in TerrainEditManager. ModeBar makes the buttons
 * from the enumeration that a subclass supplies, and after a click it calls Switch and then
 * colours the row by what Current returns. The bars hold no mode of their own. PreRotateView turns
 * the editor's shared angle in the same way.
 */
#include "editor/terrain/panels/ModeBars.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/terrain/ToolManager.h"
#include "editor/terrain/panels/WallUnitGroupView.h"

namespace game {

REGISTER_CLASS(ToolBarView)
REGISTER_CLASS(TileSelectBarView)
REGISTER_CLASS(PreRotateView)

void ModeBar::OnStart() {
  for (const auto& [name, value] : Modes().values)
    EditorWidgets::OnClick(*this, name, [this, mode = static_cast<int>(value)] {
      Switch(mode);
      UpdateDisplay();
    });
  UpdateDisplay();
}

void ModeBar::UpdateDisplay() const {
  for (const auto& [name, mode] : Modes().values)
    EditorWidgets::Part<Image>(*this, name).SetColor(mode == Current() ? selectColor : Color());
}

const EnumInfo& ToolBarView::Modes() const { return *TypeOf<ToolMode>().enumeration; }
int ToolBarView::Current() const { return static_cast<int>(TerrainEditManager::Instance().currentToolMode); }
void ToolBarView::Switch(int mode) { ToolManager::Instance().Switch(static_cast<ToolMode>(mode)); }

const EnumInfo& TileSelectBarView::Modes() const { return *TypeOf<TileMode>().enumeration; }
int TileSelectBarView::Current() const {
  return static_cast<int>(TerrainEditManager::Instance().currentTileMode);
}

void TileSelectBarView::Switch(int mode) {
  auto& editor = TerrainEditManager::Instance();
  editor.currentTileMode = static_cast<TileMode>(mode);
  // An ID belongs to the palette of its mode, so the chosen tile is dropped before the other
  // palette is shown.
  editor.currentTileID = -1;
  WallUnitGroupView::Instance().UpdateDisplay(editor.currentTileMode);
}

void PreRotateView::OnCreate() { EditorWidgets::OnClick(*this, "", {this, &PreRotateView::Btn_PreRotate}); }

void PreRotateView::Btn_PreRotate() {
  int& angle = TerrainEditManager::Instance().PreRotateAngle;
  // Stays below a full turn: 270 + 90 = 360 becomes 0.
  angle = (angle + 90) % 360;
  // Clockwise, as the tiles turn.
  EditorWidgets::Node(*this, "Sign").GetTransform().SetLocalEulerAngles({0, 0, static_cast<float>(-angle)});
}

}  // namespace game
