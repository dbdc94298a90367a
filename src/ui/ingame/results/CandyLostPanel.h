#pragma once

#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// The candy is gone: offers a second chance for coins, for an advert, or free for a VIP.
class CandyLostPanel : public BlurBackgroundViewBase<CandyLostParams> {
 public:
  using Param = Params;

  void UseCoin();
  void UseAd();
  void OnClickVipBtn() { Success(Revive::Vip); }
  // Gives up.
  void Close();

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  void Cancel() override { Close(); }

 private:
  enum class Revive { Ad, Coins, Vip };  // analytics keep the numbers
  void Success(Revive type);

  Widget<WidgetGroup> m_emoji{this, "Emoji"}, m_bgCG{this, "Root"};
  Widget<Transform> m_coinRoot{this, "CoinRoot"};
  Widget<Button> m_coinBtn{this, "Root/Coin", {this, &CandyLostPanel::UseCoin}};
  Widget<Button> m_adBtn{this, "Root/Ad", {this, &CandyLostPanel::UseAd}},
      m_vipBtn{this, "Root/VipBtn", {this, &CandyLostPanel::OnClickVipBtn}};
  Widget<Text> m_restartCost{this, "Root/Coin/num"}, m_content{this, "Root/Content"};
  Widget<Text> m_countTip{this, "Root/CountTip"}, m_title{this, "Root/Title/Text"};
  Widget<SceneObject> m_vipTip{this, "Root/VipTip"};
  float m_emojiOriginPosX = 0, m_bgOriginPosX = 0;
  float m_openedAt = 0;
  bool m_isDecided = false;
  ChildViews<> m_coins{this};
};

}  // namespace game
