#pragma once

#include <optional>
#include <vector>

#include "fx/tweens/Tween.h"
#include "shop/PriceButton.h"
#include "shop/wheel/TurnTableManager.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

enum class PointerDir { up, down, right, left };
ENUM_NAMES(PointerDir, up, down, right, left)

struct TableParams {
  Ref<SceneObject> mask;  // is switched on while the wheel turns
};

// The wheel with the three ways to pay for a turn.
class TableView : public UIView<TableParams> {
 public:
  int MinTurn = 2, MaxTurn = 5;   // whole turns before it stops
  float turnAngleAreaOffset = 1;  // degrees that the pointer keeps from the edges of a section
  PointerDir pointDir = PointerDir::up;
  FIELDS_EXTENDING(TableView, IUIView, MinTurn, MaxTurn, turnAngleAreaOffset, pointDir)

  // From the payment, or the request for an ad, until the reward.
  bool IsBusy() const;
  // Ends the turn at once, if the wheel has begun to move.
  void StopRotatingAnim() { rotateTween.Stop(true); }

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  enum class CostType { Ad, Coins, TenDraws };
  struct Turn {
    int slot = 0;  // at which it stops
    Action showRewards;
  };

  static int RestNum();
  void SetItems();
  // The tap that sends a reward away often comes twice, and lies where the next turn would be paid.
  bool IsReady() const;
  void Pay(CostType costType, int price, int draws);
  void OnAdBtnClick();
  bool StartTurn(CostType costType, int price, int draws);
  Routine Rotate();
  void FinishTurn();
  void ShowButtons(bool areShown);
  void ShowTurning(bool isTurning);

  Widget<Transform> m_dir{this, "Root/Pointer/Dir"}, m_shaft{this, "Root/Shaft"},
      m_container{this, "Root/Shaft/Container"};
  Widget<SceneObject> m_effect{this, "UI_dail"};
  Widget<UIRect> m_bottom{this, "BottomPart"};
  Widget<PriceButton> m_adBtn{this, "BottomPart/ADBtn", {this, &TableView::OnAdBtnClick}},
      m_coinBtn{this, "BottomPart/CoinBtn"}, m_tenBtn{this, "BottomPart/MutipleCoinBtn"};
  Widget<Button> m_tipBtn{this, "TipBtn"};
  ChildViews<> TableItemList{this};
  Vec2 originBottomPos;
  std::optional<Turn> m_turn;  // that has been paid and granted, and isn't shown yet
  float m_rewardsSeenAt = -1;
  RoutineHandle m_rotating;
  Tween rotateTween;
};

}  // namespace game
