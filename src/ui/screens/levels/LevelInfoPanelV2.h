#pragma once

#include "ui/UIView.h"

namespace game {

struct LevelInfoPanelParams {
  int levelIndex = 0;
};

// What the player reads of a level before playing it.
class LevelInfoPanelV2 : public UIView<LevelInfoPanelParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  void PlayLevel();
  Widget<Transform> m_panel{this, "Panel"};
  Widget<Text> m_name{this, "Panel/Title/Text"}, m_number{this, "Panel/Number"};
  Widget<Button> m_play{this, "Panel/PlayBtn"}, m_back{this, "Panel/BackBtn"}, m_outside{this, "Outside"};
};

}  // namespace game
