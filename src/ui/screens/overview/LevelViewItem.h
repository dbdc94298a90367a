/*
 * Declares the card that stands for a level in the overview. The level's id and the flag for the
 * hard mode come in as parameters, so the same level can have two cards, and the button's press is
 * tied to Go in its declaration.
 */
#pragma once

#include "ui/UIView.h"
#include "ui/screens/levels/LevelBadges.h"

namespace game {

struct LevelViewItemParams {
  int levelID = 0;
  bool isSmash = false;
};

// A level's card in the overview.
class LevelViewItem : public UIView<LevelViewItemParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  void ShowRewardedTrap();
  void Go();

  Widget<Button> _goLevelBtn{this, "GoBg/GoLevel", {this, &LevelViewItem::Go}};
  Widget<SceneObject> _goAndRank{this, "GoBg"}, _levelMapLock{this, "LevelMapBg/Lock"};
  Widget<Image> _levelMapImg{this, "LevelMapBg/Map"}, _toGetTrapImg{this, "TrapRewardBg/TrapRewardIcon"};
  Widget<Text> _levelName{this, "LevelName"}, _rankText{this, "GoBg/Rank"};
  Widget<LevelBadges> m_badges{this, "Badges"};
  Widget<SceneObject> _trapReward{this, "TrapRewardBg"}, _trapLock{this, "TrapRewardBg/Img"};
};

}  // namespace game
