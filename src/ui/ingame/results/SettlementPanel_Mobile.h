// The result of a level that was won: the score is counted up and graded, and the leaderboard comes beside
// it. It leads on to the level's chest.
#pragma once

#include <vector>

#include "engine/scene/Task.h"
#include "fx/tweens/Tween.h"
#include "level/LevelViews.h"
#include "level/SettlementResult.h"
#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

class SettlementVM;

class SettlementPanel_Mobile : public UIView<SettlementParams> {
 public:
  using Param = Params;

  struct AnimationParam {
    float ShowLeftTime = 0.2f, ShowScoreTime = 0.3f, ShowSubInfoTime = 0.15f, MoveTime = 0.3f;
    float GradeShowTime = 0.2f, GradeFallTime = 0.3f, ScoreWaitTime = 0.5f, CoinWaitTime = 0.3f;
    float ShowCupTime = 0.2f;
    FIELDS(AnimationParam, ShowLeftTime, ShowScoreTime, ShowSubInfoTime, MoveTime, GradeShowTime,
           GradeFallTime, ScoreWaitTime, CoinWaitTime, ShowCupTime)
  };
  AnimationParam animationParam;
  float m_subInfoOriginX = -60;
  float mHealthFlyTime = 0.25f;
  Vec3 mTargetScale{0.5f, 0.5f, 0.5f}, mFlyOffset{-20, -10, 0};
  float ShowContinueDelayTime = 1.5f;
  FIELDS_EXTENDING(SettlementPanel_Mobile, IUIView, animationParam, m_subInfoOriginX, mHealthFlyTime,
                   mTargetScale, mFlyOffset, ShowContinueDelayTime)

  SettlementPanel_Mobile();

  void Continue();
  void BackLevelSelect();
  void OpenPiggyBankPanel();
  // Keeps the pointer off while the piggy bank is open.
  void ShowBlockBoard() { m_blockBoard->SetActive(true); }
  void HideBlockBoard() { m_blockBoard->SetActive(false); }
  void ShowFinalUI() { m_ending = StartRoutine(ShowOther()); }

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;
  void Clear() override;
  void Cancel() override {}

 private:
  Routine ShowScoreBlock();
  Routine RollScore(WidgetGroup* part, int from, int to);
  Routine StampGrade();
  Tween ShowBoard();
  void StampCupOnceKnown();
  Routine ShowOther();
  void onRankBoardChanged();
  void onSelfRankChanged();

  Widget<SettlementVM> m_vm;
  Widget<WidgetGroup> m_left{this, "Root/LeftRoot"}, m_right{this, "Root/RightRoot"};
  Widget<WidgetGroup> m_levelRoot{this, "Root/LevelRoot"};
  Widget<Text> m_level{this, "Root/LevelRoot/Level"}, m_mode{this, "Root/LevelRoot/Level/Mode"};
  Widget<SceneObject> m_helpMode{this, "Root/LevelRoot/Level/Mode/HelpMode"};
  Widget<Image> m_grade{this, "Root/LeftRoot/ScoreRoot/Grade/Content"};
  Widget<Text> m_score{this, "Root/LeftRoot/ScoreRoot/Score"};
  Widget<Text> m_earlier{this, "Root/LeftRoot/ScoreRoot/Earlier"};
  Widget<WidgetGroup> m_coin{this, "Root/LeftRoot/ScoreRoot/Coin"};
  Widget<WidgetGroup> m_factor{this, "Root/LeftRoot/ScoreRoot/LevelMode"};
  Widget<WidgetGroup> m_candy{this, "Root/LeftRoot/ScoreRoot/LeftCandy"};
  Widget<Text> m_coinText{this, "Root/LeftRoot/ScoreRoot/Coin/Score"};
  Widget<Text> m_factorText{this, "Root/LeftRoot/ScoreRoot/LevelMode/Score"};
  Widget<Text> m_candyText{this, "Root/LeftRoot/ScoreRoot/LeftCandy/Score"};
  Widget<WidgetGroup> m_cup{this, "Root/LeftRoot/ScoreRoot/Cup"},
      m_cupNew{this, "Root/LeftRoot/ScoreRoot/Cup/new"};
  Widget<Image> m_cupImage{this, "Root/LeftRoot/ScoreRoot/Cup"};
  Widget<SceneObject> m_wait{this, "Root/RightRoot/Wait"}, m_board{this, "Root/RightRoot/Root"};
  Widget<Transform> m_list{this, "Root/RightRoot/Root/List"},
      m_selfRoot{this, "Root/RightRoot/Root/SelfRank"};
  Widget<Transform> m_healthRoot{this, "Root/HealthRoot"}, m_healthItemRoot{this, "Root/HealthItemRoot"};
  Widget<SceneObject> m_arrival{this, "Root/HealthRoot/UI_CoinGet"}, m_blockBoard{this, "Root/BlockBoard"};
  Widget<WidgetGroup> m_leftDown{this, "Root/LeftDown"}, m_continue{this, "Root/Continue"};
  Widget<Button> m_community{this, "Root/LeftDown/DiscordRoot"}, m_continueBtn{this, "Root/Continue/Button"};

  RoutineHandle m_ending;
  ChildViews<> m_rankItems{this}, m_selfRankItem{this}, m_energy{this}, m_energyItem{this};
  float m_leftHomeX = 0, m_rightHomeX = 0;
  bool canContinue = false, m_isCupsPlaceShown = false;
};

}  // namespace game
