/*
 * Opens the trap preview of the lab and checks the model it loads, the soldier's answer to a tap
 * and the turning by a drag. The stage supplies pointer moves around the middle of the screen and
 * runs the time that loading and animations need.
 */
#include "enemies/EnemyAnimator.h"
#include "engine/animation/Animator.h"
#include "tests/traplab/LabStage.h"
#include "traplab/preview/TrapModelShowInLab.h"
#include "traplab/preview/UIModuleDrag.h"
#include "traps/TrapBase.h"

using namespace game;

// No time runs between these openings, so earlier loads can still be under way when their view
// closes. Only the last may leave a model, and closing its view must remove that one too.
TEST(TrapPreview, ShowsOnlyTheLatestOfSeveralLoads) {
  LabStage lab;
  OpenedView preview;
  for (const int trap : {1, 6, 1}) {
    UIManager::CloseView(preview);
    preview = lab.Open("TrapModelShowInLab", TrapPreviewParams{LabParts::ConfigOf(trap)});
  }
  lab.Run(0.2);
  const std::vector<TrapBase*> models = FindComponents<TrapBase>();
  ASSERT_EQ(models.size(), 1u);
  EXPECT_EQ(models[0]->ID(), 1);
  UIManager::CloseView(preview);
  EXPECT_TRUE(FindComponents<TrapBase>().empty());
}

TEST(TrapPreview, ASoldierStrikesWhenHeIsTapped) {
  constexpr int kTinKnight = 36;
  LabStage lab;
  lab.Open("TrapModelShowInLab", TrapPreviewParams{LabParts::ConfigOf(kTinKnight)});
  lab.Run(4);
  Animator& soldier = *FindComponents<EnemyAnimator>().at(0)->animator;
  EXPECT_EQ(soldier.CurrentState().name, "Idle");
  lab.Click({0, 0});
  lab.Run(0.3);
  EXPECT_EQ(soldier.CurrentState().name, "Overview_Attack");
}

TEST(TrapPreview, TurnsWithADragWhichIsNoTap) {
  LabStage lab;
  const OpenedView preview = lab.Open("TrapModelShowInLab", TrapPreviewParams{LabParts::ConfigOf(1)});
  UIModuleDrag& drag = *preview->Get<UIModuleDrag>("Picture");
  int taps = 0;
  drag.OnClick([&] { ++taps; });
  lab.Run(0.2);
  lab.Press({0, 0});
  for (const float x : {50, 100}) lab.MoveTo({x, 0});
  lab.Release();
  // Right().x is the cosine of the turn, so a value below 0.95 means more than about 18 degrees.
  EXPECT_LT(drag._rotateObj->Right().x, 0.95f);
  EXPECT_GT(drag._rotateObj->Right().z, 0);  // the front has followed the finger
  EXPECT_EQ(taps, 0);
  lab.Click({0, 0});
  EXPECT_EQ(taps, 1);

  lab.Press({0, 0});
  lab.MoveTo({50, 0});
  // The page goes away in the middle of a drag. That drag must not linger, or the next click would
  // not count as the second tap.
  preview->Owner().SetActive(false);  // its page is left
  lab.Release();
  preview->Owner().SetActive(true);
  lab.Click({0, 0});
  EXPECT_EQ(taps, 2);
}
