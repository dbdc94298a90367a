/*
 * Declares the mobile settlement panel, with its widgets bound by their paths in the scene and the
 * timings of its ending. The reveal overrides the routine of ResultView, while the ending is a
 * private routine that ShowFinalUI starts and m_ending keeps hold of.
 */
#pragma once

#include "level/LevelViews.h"
#include "ui/UIView.h"
#include "ui/ingame/results/ResultView.h"
#include "ui/ingame/results/SettlementVM.h"

namespace game {

// The result of a level that was won. It leads on to the level's chest.
class SettlementPanel_Mobile : public UIView<SettlementParams, ResultView> {
 public:
  using Param = Params;

  // In seconds, for the flight of the energy and for its shrinking alike.
  float mHealthFlyTime = 0.25f;
  // The offset is added to the position of m_healthRoot to give the point where the flight ends.
  Vec3 mTargetScale{0.5f, 0.5f, 0.5f}, mFlyOffset{-20, -10, 0};
  // Counted from the energy's arrival to the moment when the player may continue.
  float ShowContinueDelayTime = 1.5f;
  FIELDS_EXTENDING(SettlementPanel_Mobile, ResultView, mHealthFlyTime, mTargetScale, mFlyOffset,
                   ShowContinueDelayTime)

  void BackLevelSelect();
  void OpenPiggyBankPanel();
  // Keeps the pointer off while the piggy bank is open.
  void ShowBlockBoard() { m_blockBoard->SetActive(true); }
  void HideBlockBoard() { m_blockBoard->SetActive(false); }
  void ShowFinalUI() { m_ending = StartRoutine(ShowOther()); }

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void Clear() override;

 private:
  void GoOn() override;
  Routine CountIn(WidgetGroup& part, int from, int to);
  Routine ShowOther();

  Widget<SettlementVM> m_vm{this, ""};
  Widget<Text> m_level{this, "Root/LevelRoot/Level"}, m_mode{this, "Root/LevelRoot/Level/Mode"};
  Widget<SceneObject> m_helpMode{this, "Root/LevelRoot/Level/Mode/HelpMode"};
  Widget<Text> m_earlier{this, "Root/LeftRoot/ScoreRoot/Earlier"};
  Widget<WidgetGroup> m_factor{this, "Root/LeftRoot/ScoreRoot/LevelMode"};
  Widget<Text> m_factorText{this, "Root/LeftRoot/ScoreRoot/LevelMode/Score"};
  Widget<Transform> m_healthRoot{this, "Root/HealthRoot"}, m_healthItemRoot{this, "Root/HealthItemRoot"};
  Widget<SceneObject> m_arrival{this, "Root/HealthRoot/UI_CoinGet"}, m_blockBoard{this, "Root/BlockBoard"};

  // The running ShowOther, kept so that Clear can stop it.
  RoutineHandle m_ending;
  ChildViews<> m_energy{this}, m_energyItem{this};
};

}  // namespace game
