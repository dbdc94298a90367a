#pragma once

#include "ui/UIView.h"

namespace game {

struct LevelSelectorTagParams {
  int levelID = 0;
  Ref<Transform> preset;
};

// The number of a level, below its place on the globe.
class LevelSelectorTag : public UIView<LevelSelectorTagParams> {
 public:
  void Init() override;
  void Refresh() override;

 private:
  Widget<SceneObject> m_root{this, "Root"};
  Widget<Text> m_number{this, "Root/Number"};
};

}  // namespace game
