/*
 * Checks how EnemyAnimator drives the engine's Animator on a copy of the thief's front: the
 * walking speed, fading into a state, and pauses that overlap.
 */
#include <gtest/gtest.h>

#include "enemies/EnemyAnimator.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/testing/TestHost.h"
#include "tests/data/GameTables.h"

namespace game {
namespace {

TEST(EnemyAnimator, FadesToStatesAndStretchesThem) {
  TestHost host;
  UseGameTables();
  EnemyAnimator& front = *Assets::Load<ObjectTemplate>("Enemies/Parts/Thief")->Copy().Get<EnemyAnimator>();
  const Animator& figure = *front.animator;
  front.SetBaseMoveSpeed(2, 1.5f);
  front.SetMoveSpeedRate(0.5f);
  EXPECT_EQ(figure.GetFloat("MoveSpeed"), 1.5f);

  front.Play("Attack", 2, true, false);
  EXPECT_TRUE(figure.IsInTransition() && front.IsPlaying("Attack"));
  host.Run(1);
  front.Play("Attack", true, false);
  {
    // Each Hold stops the animation by itself. Releasing the stun leaves the cage in force until
    // the block ends, so these five seconds do not count.
    Hold cage = front.Pause(), stun = front.Pause();
    host.Run(2);
    stun.Release();
    host.Run(3);
  }
  host.Run(1);
  EXPECT_NEAR(figure.CurrentState().normalizedTime, 0.85, 0.01);

  // The first flag asks for a fade, the second for a start from the beginning.
  front.Play("Attack", false, true);
  EXPECT_FALSE(figure.IsInTransition());
  EXPECT_EQ(figure.CurrentState().normalizedTime, 0);
}

}  // namespace
}  // namespace game
