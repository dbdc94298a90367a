#pragma once

#include "engine/animation/Animator.h"
#include "ui/UIView.h"
#include "ui/binding/BindableProperty.h"

namespace game {

struct NewPlayerRewardsItemParams {
  int day = 0;  // from 1 on
  int itemID = 0;
  int itemCount = 0;
  bool isGet = false;  // it has been taken
  bool isToday = false;
  bool specailBg = false;
  bool isHightLight = false;  // the card has effects
};

// The gift of one day. Today's can be taken; the others tell what they are while they are pressed.
class NewPlayerRewardsItem : public UIView<NewPlayerRewardsItemParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  bool IsReady() const { return UIParameters().isToday && !UIParameters().isGet; }
  void SetEffects();
  void SetPicture();
  void GetReward();
  void OnPressDown();

  Widget<Text> day{this, "DayTile"}, itemCount{this, "Item/Count"};
  Widget<Image> itemImg{this, "Item/Img"}, breakTool{this, "Item/BreakTool"};
  Widget<SceneObject> trap{this, "Item/Trap"};
  Widget<Button> Btn{this, "Btn", {this, &NewPlayerRewardsItem::GetReward}};
  Widget<Animator> m_breathAnim{this, ""};
  Widget<SceneObject> m_isGet{this, "IsGet"}, m_take{this, "Take"};
  Widget<Image> m_plainBg{this, "Bg/Bg1"}, m_specialBg{this, "Bg/Bg2"};
  TBindableValue<bool> HasGet, IsSpecialBg, BtnAva;
};

}  // namespace game
