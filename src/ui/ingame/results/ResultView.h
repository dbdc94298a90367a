#pragma once

#include "engine/interface/WidgetGroup.h"
#include "engine/scene/Task.h"
#include "fx/tweens/Tween.h"
#include "ui/ChildViews.h"
#include "ui/ingame/results/RankItem.h"
#include "ui/ingame/results/ResultVM.h"

namespace game {

// The results of a level and of the challenge: the score is counted up and graded, and the leaderboard comes
// beside it. Their templates extend Views/Result.
class ResultView : public IUIView {
 public:
  struct AnimationParam {
    float ShowLeftTime = 0.2f, ShowScoreTime = 0.3f, ShowSubInfoTime = 0.15f, MoveTime = 0.3f;
    float GradeShowTime = 0.2f, GradeFallTime = 0.3f, ScoreWaitTime = 0.5f, CoinWaitTime = 0.3f;
    float ShowCupTime = 0.2f;
    FIELDS(AnimationParam, ShowLeftTime, ShowScoreTime, ShowSubInfoTime, MoveTime, GradeShowTime,
           GradeFallTime, ScoreWaitTime, CoinWaitTime, ShowCupTime)
  };
  AnimationParam animationParam;
  float m_subInfoOriginX = 0;
  FIELDS_EXTENDING(ResultView, IUIView, animationParam, m_subInfoOriginX)

  void Continue();

  void InitOnce() override;
  void PreInit() override;
  void AfterAnimationInit() override { UploadArchive(this); }
  void Clear() override;
  void Cancel() override {}

 protected:
  // Where the player goes from here.
  virtual void GoOn() = 0;

  // The reveal, in this order.
  Routine ShowScore(int from, std::vector<WidgetGroup*> rows);
  // The row swells while it is counted in.
  Routine RollScore(WidgetGroup& row, int from, int to);
  Routine StampGrade();
  Routine ShowBoard();
  void ShowCommunity();
  void LetContinue();

  Widget<WidgetGroup> m_title{this, "Root/LevelRoot"};
  Widget<Text> m_score{this, "Root/LeftRoot/ScoreRoot/Score"};
  Widget<WidgetGroup> m_coin{this, "Root/LeftRoot/ScoreRoot/Coin"};
  Widget<WidgetGroup> m_candy{this, "Root/LeftRoot/ScoreRoot/LeftCandy"};

 private:
  // A conflict with the cloud's save is put to the player, as long as the view is open.
  static Task<> UploadArchive(OpenedView view);
  void StampCupOnceKnown();
  Routine StampCup();
  void ShowRows();
  void ShowOwnRow();

  Widget<ResultVM> m_result{this, ""};
  Widget<WidgetGroup> m_left{this, "Root/LeftRoot"}, m_right{this, "Root/RightRoot"};
  Widget<WidgetGroup> m_grade{this, "Root/LeftRoot/ScoreRoot/Grade"};
  Widget<Image> m_gradeImage{this, "Root/LeftRoot/ScoreRoot/Grade/Content"};
  Widget<Text> m_coinText{this, "Root/LeftRoot/ScoreRoot/Coin/Score"};
  Widget<Text> m_candyText{this, "Root/LeftRoot/ScoreRoot/LeftCandy/Score"};
  Widget<Image> m_cup{this, "Root/LeftRoot/ScoreRoot/Cup"};
  Widget<WidgetGroup> m_cupGroup{this, "Root/LeftRoot/ScoreRoot/Cup"};
  Widget<WidgetGroup> m_cupNew{this, "Root/LeftRoot/ScoreRoot/Cup/new"};
  Widget<SceneObject> m_wait{this, "Root/RightRoot/Wait"}, m_board{this, "Root/RightRoot/Root"};
  Widget<Transform> m_list{this, "Root/RightRoot/Root/List"};
  Widget<Transform> m_selfRoot{this, "Root/RightRoot/Root/SelfRank"};
  Widget<WidgetGroup> m_leftDown{this, "Root/LeftDown"}, m_continue{this, "Root/Continue"};
  Widget<Button> m_community{this, "Root/LeftDown/DiscordRoot"},
      m_continueBtn{this, "Root/Continue/Button", {this, &ResultView::Continue}};

  ChildViews<RankItem> m_rows{this}, m_ownRow{this};
  float m_leftHomeX = 0, m_rightHomeX = 0;
  bool canContinue = false, m_isCupsPlaceShown = false;
};

}  // namespace game
