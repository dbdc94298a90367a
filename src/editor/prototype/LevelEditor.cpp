/*
 * Builds the prototype's tools once and passes each frame on to them while editing is on. The
 * tools work together through events, which Init sends to set up a new map. Switching to a test
 * remembers the active tools and turns all off, and switching back restores exactly those.
 */
#include "editor/prototype/LevelEditor.h"

#include <ranges>

#include "editor/prototype/tools/CameraTool.h"
#include "editor/prototype/tools/CursorTool.h"
#include "editor/prototype/tools/EnemyTool.h"
#include "editor/prototype/tools/MapTool.h"
#include "editor/prototype/tools/TileBrushTool.h"

namespace game::prototype {

REGISTER_CLASS(LevelEditor)

void LevelEditor::OnCreate() {
  TMonoSingleton<LevelEditor>::OnCreate();
  // A second instance gets no tools.
  if (&Instance() != this) return;
  tools.push_back(std::make_unique<MapTool>());
  tools.push_back(std::make_unique<CursorTool>());
  tools.push_back(std::make_unique<TileBrushTool>());
  tools.push_back(std::make_unique<GridTipsTool>(gridTipsArgs));
  tools.push_back(std::make_unique<CameraTool>());
  tools.push_back(std::make_unique<EnemyTool>());
  // The bus calls the last one first, and the map's text comes before the rounds'.
  for (const auto& tool : tools | std::views::reverse) tool->InitOnce();
}

void LevelEditor::Init(int width, int length) {
  SetToolActive<MapTool>(true);
  SetToolActive<CursorTool>(true);
  SetToolActive<GridTipsTool>(true);
  SetToolActive<CameraTool>(true);
  // The size goes out first, since the grids and the camera come after it and belong to a map of
  // that size.
  ATool::DispatchEvent(ToolEvent::MapTool_SetMapSize, width, length);
  ATool::DispatchEvent(ToolEvent::GridTipsTool_DrawGrids);
  ATool::DispatchEvent(ToolEvent::CameraTool_InitCamera);
  isActive = true;
}

void LevelEditor::SwitchEditorMode(EditorMode mode) {
  if (mode == EditorMode::Edit) {
    // Taking the list out leaves it empty for the next test.
    for (ATool* tool : std::exchange(activeToolsRec, {})) tool->SetActive(true);
    isActive = true;
    return;
  }
  // Must be noted before Clear switches the tools off.
  for (const auto& tool : tools)
    if (tool->IsActive()) activeToolsRec.push_back(tool.get());
  Clear();
}

void LevelEditor::Clear() {
  isActive = false;
  for (const auto& tool : tools) tool->SetActive(false);
}

void LevelEditor::OnFrame() {
  if (!isActive) return;
  // In two passes, so that all tools have prepared before the first one refreshes.
  for (const auto& tool : tools) tool->BeforeRefresh();
  for (const auto& tool : tools) tool->Refresh();
}

}  // namespace game::prototype
