#pragma once

#include "challenge/ranks/RankWidget.h"

namespace game {

struct DareRankOnLevelInfoParams {
  bool isEndlessMode = false;
};

// The best players of the challenge, and the chest that waits for the next day.
class DareRankOnLevelInfo : public UIView<DareRankOnLevelInfoParams, RankWidget> {
 public:
  void InitOnce() override;
  void Init() override;
  void RefreshRewardUI();

 private:
  static Task<> Load(OpenedView opening, bool isEndless);

  Widget<SceneObject> m_reward{this, "Bg/Root/SelfScoreRoot"};
  Widget<Image> _rewardChest{this, "Bg/Root/SelfScoreRoot/Box"};
  Widget<Text> _rewardName{this, "Bg/Root/SelfScoreRoot/Name"};
};

}  // namespace game
