// What the pointer does on the editor's grid. One tool is in use at a time.
#pragma once

#include "core/Game.h"
#include "engine/base/Reflection.h"
#include "engine/scene/Transform.h"

namespace game {

enum class ToolMode { Normal, Brush, Eraser, Select, DeleteLine, AddLine, SceneTrap, Terminal, Spawn };
ENUM_NAMES(ToolMode, Normal, Brush, Eraser, Select, DeleteLine, AddLine, SceneTrap, Terminal, Spawn)

class EditToolBase {
 public:
  virtual ~EditToolBase() = default;
  virtual void Use() {}
  virtual void Update() = 0;
  virtual void EndUse() {}
};

// Shows what a tool would act on. Its object is made when it is first needed.
class ToolMarker {
 public:
  explicit ToolMarker(const char* path) : m_path(path) {}
  void Show(Vec3 position, Vec3 scale = Vec3::One());
  void Hide();

 private:
  const char* m_path;
  Ref<Transform> m_sign;
};

}  // namespace game
