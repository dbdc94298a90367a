// The tools that draw, erase, and change the grid's size.
#pragma once

#include <optional>
#include <set>

#include "editor/terrain/EditToolBase.h"

namespace game {

// Places the chosen tile with a click.
class NormalTool : public EditToolBase {
 public:
  void Update() override;
};

// Places it wherever it fits while the button is held.
class BrushTool : public EditToolBase {
 public:
  void Use() override;
  void Update() override;
  void EndUse() override;

 private:
  static bool IsOpen(Int2 cell);
  void DrawTo(Int2 cell);
  void Draw(Int2 cell);

  ToolMarker m_SelectSign{"TerrainEdit/Sign/SelectSign_Brush"};
  // Of the stroke. Its own walls would hide the floor that the hand follows.
  std::set<const SceneObject*> m_drawn;
  std::optional<Int2> m_lastFloor;
  int m_floorFrame = 0;
};

// Deletes the topmost tile of a cell.
class EraserTool : public EditToolBase {
 public:
  void Update() override;
  void EndUse() override { m_SelectSign.Hide(); }

 private:
  ToolMarker m_SelectSign{"TerrainEdit/Sign/SelectSign_Eraser"};
};

// Acts on a row or, after a right click, on a column.
class LineTool : public EditToolBase {
 public:
  void Update() override;
  void EndUse() override { m_SelectSign.Hide(); }

 protected:
  // middle: of the line that the pointer is over.
  virtual void ShowSign(Vec3 middle, float length) = 0;
  virtual void Apply(int index) = 0;

  ToolMarker m_SelectSign{"TerrainEdit/Sign/LineSelector"};
  bool m_isCol = false;
};

class DeleteLineTool : public LineTool {
  void ShowSign(Vec3 middle, float length) override;
  void Apply(int index) override;
};

// The key Q switches between before and after the line.
class AddLineTool : public LineTool {
  void ShowSign(Vec3 middle, float length) override;
  void Apply(int index) override;

  bool m_isFont = false;
};

}  // namespace game
