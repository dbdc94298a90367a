/*
 * Declares the view in which a card is chosen, together with the widgets, child cards and holds
 * that last for one opening. The state of a choice is m_selCard and m_taking: the first says which
 * card is meant, the second that it is already on its way. Init fills the view and takes the
 * holds, and Clear gives them up.
 */
#pragma once

#include "core/Hold.h"
#include "fx/tweens/TweenSequence.h"
#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/cards/RogueCard.h"

namespace game {

// Holds the level while the player chooses one of a few cards.
class CardSelectingView : public UIView<CardSelectingParams> {
 public:
  // Refreshing a legend box is offered while refreshTime is below this, to VIPs and to those who
  // watch an ad alike.
  static constexpr int VIP_REFRESH_TIME = 1;

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void Clear() override;
  // Cancelling counts as a refusal and is ignored while a card is being taken.
  void Cancel() override { OnDirectClose(); }

  void OnSelectCard(int cardID);

 private:
  // How a card is paid for. Analytics keep the numbers.
  enum class GetType { Ad = 1, Pass, Trial, Vip, Legend };

  static int TrialsLeft();
  static bool CheckPermission();
  void SetTutorialContent();
  void SetActiveText();
  void SetBtnState(bool isShowBtn);
  void OnConfirm();
  void WatchAd(Action watched);
  void OnAdWatchBtnClick();
  void OnClickVipBtn();
  void OnRefreshCards();
  void OnDirectClose();
  void GetCard(GetType getType);
  void ApplyCard(int cardID, GetType getType);

  Widget<SceneObject> m_root{this, "Root"}, m_vipTip{this, "Root/VipTip"}, AdImg{this, "Root/Title/ADImg"};
  Widget<UIRect> m_cardContent{this, "Root/CardContent"};
  Widget<Text> m_toSelectText{this, "Root/ToSelectText"}, m_title{this, "Root/Title/Text"};
  Widget<Button> m_activeBtn{this, "Root/SelectBtn", {this, &CardSelectingView::OnConfirm}};
  // This button and m_vipBtn refresh the cards of a legend box and pay for a card in other offers.
  Widget<Button> m_adBtn{this, "Root/AdBtn", {this, &CardSelectingView::OnAdWatchBtnClick}},
      m_adBtn2{this, "Root/AdBtn2"};
  Widget<Button> m_vipBtn{this, "Root/VipBtn", {this, &CardSelectingView::OnClickVipBtn}},
      m_vipBtn2{this, "Root/VipBtn2"};
  Widget<Text> m_activeText{this, "Root/SelectBtn/Text"};
  Widget<Text> m_adBtnText{this, "Root/AdBtn/Text"}, m_vipBtnText{this, "Root/VipBtn/Text"};

  ChildViews<RogueCard> m_cards{this};
  // Null until a card is tapped and again after Clear; GetCard refuses to run without it.
  Ref<RogueCard> m_selCard;
  TweenSequence m_taking;
  // Both are released in Clear, whichever way the view was closed.
  Hold m_pause, m_hud;
};

}  // namespace game
