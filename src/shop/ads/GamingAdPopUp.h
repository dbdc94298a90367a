#pragma once

#include "core/Hold.h"
#include "level/LevelViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Holds the level, and offers coins for it: for an ad, or for nothing to a VIP.
class GamingAdPopUp : public BlurBackgroundViewBase<GamingAdParams> {
 public:
  void Init() override;
  void Cancel() override { Leave(); }
  void Clear() override;

 private:
  void Leave();
  void OnAdWatchBtnClick();
  void WatchSuccessCallBack();
  void GiveCoins();

  PoppingPart m_root{this, "Bg", 0.2f, 0.15f, TweenMode::Smooth, TweenMode::Smooth};
  Widget<Button> m_adBtn{this, "Bg/WatchAdBtn", {this, &GamingAdPopUp::OnAdWatchBtnClick}},
      m_vipBtn{this, "Bg/VipBtn", {this, &GamingAdPopUp::GiveCoins}};
  Widget<Text> m_coinNumText{this, "Bg/RewardItem/Num"};
  int m_coinNum = 0;
  bool m_isWatched = false;
  Hold m_pause;
};

}  // namespace game
