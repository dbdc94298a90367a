// The level editor's first form, in a scene of its own: ./play --scene Prototype. It has a map and rounds of
// its own kind, which can be tried out but not stored. This owns its tools and drives those that are active.
#pragma once

#include <memory>
#include <vector>

#include "core/TMonoSingleton.h"
#include "editor/prototype/tools/GridTipsTool.h"

namespace game::prototype {

enum class EditorMode { Edit, Test };

class LevelEditor : public TMonoSingleton<LevelEditor> {
 public:
  GridTipsArgs gridTipsArgs;
  FIELDS(LevelEditor, gridTipsArgs)

  int LevelID = -1;

  // Begins to edit an empty map of so many rows and columns.
  void Init(int width, int length);
  // A test switches all tools off; editing brings back those that were on.
  void SwitchEditorMode(EditorMode mode);
  void Clear();

  template <class T>
  T& Tool() const {
    for (const auto& tool : tools)
      if (T* found = dynamic_cast<T*>(tool.get())) return *found;
    throw std::logic_error("The editor has no such tool.");
  }
  template <class T>
  void SetToolActive(bool isOn) {
    Tool<T>().SetActive(isOn);
  }

  void OnCreate() override;
  void OnFrame() override;

 private:
  std::vector<std::unique_ptr<ATool>> tools;
  std::vector<ATool*> activeToolsRec;
  bool isActive = false;
};

}  // namespace game::prototype
