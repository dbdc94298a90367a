#pragma once

#include <string>

#include "core/GameTypes.h"
#include "engine/base/Math.h"
#include "level/LevelViews.h"
#include "ui/UIView.h"

namespace game {

// The level's name rises from a line while the camera flies over the map.
class LevelTitleView : public UIView<LevelTitleParams> {
 public:
  using Param = Params;

  Color SmashColor{1, 0.4f, 0.3f, 1};
  FIELDS_EXTENDING(LevelTitleView, IUIView, SmashColor)

  // The key of its name; empty for a level that has none.
  static std::string TitleKeyOf(int level, LevelMode mode);

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<Text> m_title{this, "Root/Mask/Title"};
  Widget<Image> m_underLine{this, "Root/UnderLine"};
  float m_titleHomeY = 0;
};

}  // namespace game
