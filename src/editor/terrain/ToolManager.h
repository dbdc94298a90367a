// Has one tool of each mode.
#pragma once

#include <map>
#include <memory>

#include "core/TSingleton.h"
#include "editor/terrain/EditToolBase.h"

namespace game {

class ToolManager : public TSingleton<ToolManager> {
 public:
  EditToolBase& Tool(ToolMode mode) const { return *Dic_Tool.at(mode); }
  // Also to the one in use, which then begins anew.
  void Switch(ToolMode mode) const;

 private:
  friend class TSingleton<ToolManager>;
  ToolManager();

  std::map<ToolMode, std::unique_ptr<EditToolBase>> Dic_Tool;
};

}  // namespace game
