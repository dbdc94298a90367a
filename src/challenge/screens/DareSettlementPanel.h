#pragma once

#include "challenge/screens/DareSettlementVM.h"
#include "engine/interface/WidgetGroup.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct DareSettlementParams {
  bool isEndless = false;
  Action callBack;  // when the player goes on
  DareSettlementResult settlementResult;
};

// Counts up the score of a run, and shows its chest and the board.
class DareSettlementPanel : public UIView<DareSettlementParams> {
 public:
  using Param = Params;
  // Seconds.
  struct AnimationParam {
    static constexpr float ShowLeftTime = 0.2f, ShowScoreTime = 0.3f, ShowSubInfoTime = 0.15f,
                           MoveTime = 0.3f;
    static constexpr float GradeShowTime = 0.2f, GradeFallTime = 0.3f, ScoreWaitTime = 0.5f,
                           CoinWaitTime = 0.3f;
    static constexpr float ShowCupTime = 0.2f;
  };

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  void Clear() override;
  void Cancel() override {}

 private:
  static constexpr float m_subInfoOriginX = 0;

  Routine ShowScoreBlock();
  Routine RollScore(WidgetGroup* row, int from, int to);
  Routine ShowChest();
  Routine ShowBoard();
  void StampCupOnceKnown();
  void ShowRows();
  void ShowOwnRow();
  void Continue();

  Widget<DareSettlementVM> m_vm{this, ""};
  Widget<WidgetGroup> m_left{this, "Left"}, m_right{this, "Right"}, m_title{this, "Title"},
      m_leftDown{this, "LeftDown"};
  Widget<WidgetGroup> m_round{this, "Left/Round"}, m_coin{this, "Left/Coin"}, m_candy{this, "Left/Candy"};
  Widget<WidgetGroup> m_chest{this, "Left/Chest"}, m_cup{this, "Left/Cup"}, m_cupNew{this, "Left/Cup/new"};
  Widget<WidgetGroup> m_continue{this, "Continue"};
  Widget<Image> m_chestImage{this, "Left/Chest/Box"}, m_cupImage{this, "Left/Cup"};
  Widget<Text> m_titleText{this, "Title"}, m_score{this, "Left/Score"}, m_roundText{this, "Left/Round/Score"};
  Widget<Text> m_coinText{this, "Left/Coin/Score"}, m_candyText{this, "Left/Candy/Score"};
  Widget<SceneObject> m_wait{this, "Right/Wait"}, m_board{this, "Right/Root"};
  Widget<Transform> m_list{this, "Right/Root/List"}, m_selfRoot{this, "Right/Root/SelfRank"};
  Widget<Button> m_continueBtn{this, "Continue/Button"}, m_community{this, "LeftDown/DiscordRoot"};

  float m_leftHomeX = 0, m_rightHomeX = 0;
  bool canContinue = false, m_isCupsPlaceShown = false;
  ChildViews<> m_rows{this}, m_ownRow{this};
};

}  // namespace game
