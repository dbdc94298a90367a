/*
 * Creates the tools once and hands control from one to the next.
 */
#include "editor/terrain/ToolManager.h"

#include "editor/TerrainEditManager.h"
#include "editor/terrain/GridTools.h"
#include "editor/terrain/ItemTools.h"

namespace game {

ToolManager::ToolManager() {
  Dic_Tool[ToolMode::Normal] = std::make_unique<NormalTool>();
  Dic_Tool[ToolMode::Brush] = std::make_unique<BrushTool>();
  Dic_Tool[ToolMode::Eraser] = std::make_unique<EraserTool>();
  Dic_Tool[ToolMode::Select] = std::make_unique<SelectTool>();
  Dic_Tool[ToolMode::DeleteLine] = std::make_unique<DeleteLineTool>();
  Dic_Tool[ToolMode::AddLine] = std::make_unique<AddLineTool>();
  Dic_Tool[ToolMode::SceneTrap] = std::make_unique<SceneTrapTool>();
  Dic_Tool[ToolMode::Terminal] = std::make_unique<TerminalTool>();
  Dic_Tool[ToolMode::Spawn] = std::make_unique<SpawnTool>();
}

// The old tool ends before the new one starts, so their work doesn't overlap. The current mode is
// changed last: a tool that reads it during EndUse or Use still finds the old one.
void ToolManager::Switch(ToolMode mode) const {
  ToolMode& current = TerrainEditManager::Instance().currentToolMode;
  Tool(current).EndUse();
  Tool(mode).Use();
  current = mode;
}

}  // namespace game
