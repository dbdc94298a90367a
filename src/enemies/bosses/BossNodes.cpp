/*
 * Runs a boss's rest and leap as behaviour tree nodes that hand over to each other through flags
 * on the blackboard. RestTimer sets RandomJump when a rest is over, JumpToRandomPoint turns that
 * into a target and the PreJump flag, and PreJump, JumpUp and JumpDown then follow one another.
 * Each takes its flag with std::exchange, so one request starts one run. JumpTargetPos has to be
 * set before PreJump starts, as PreJump turns towards it and JumpDown lands on it.
 */
#include "enemies/bosses/BossNodes.h"

#include "config/EnemyTables.h"
#include "core/GlobalInfos.h"
#include "core/MathExt.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "levelmap/TerrainManager.h"

namespace game::Enemy::TreeMan {

namespace {

constexpr Vec3 kLeap{0, 15, 0};

// Both tests are needed: the count can also be 1 while more enemies are still to come.
bool IsLastEnemy() {
  return GlobalInfos::Get(LevelLogicAttribute::IsFinishEnemyGenerate) &&
         GlobalInfos::Get(LevelLogicAttribute::EnemyTotalCount) == 1;
}

}  // namespace

BT::Status PreJump::Execute() {
  if (!IsRunning()) {
    if (!std::exchange(Own().PreJump, false)) return FAILURE;
    Timer = 0;
    targetDir = LevelWay(Body().Position(), Own().JumpTargetPos).Normalized();
    Data().Animator->SwitchTo("PreJump", "PreJumpSpeed", duration, true);
  }
  if ((Timer += Time::Delta()) > duration) {
    Own().JumpUp = true;
    return SUCCESS;
  }
  // A zero targetDir gives no way to face, so the turn is left out.
  if (targetDir != Vec3()) Body().SetForward(Slerp(Body().Forward(), targetDir, Timer / duration));
  return RUNNING;
}

BT::Status JumpUp::Execute() {
  if (!IsRunning()) {
    if (!std::exchange(Own().JumpUp, false)) return FAILURE;
    Timer = 0;
    JumpPos = Body().Position();
    Data().Animator->SwitchTo("Jump_1", "Jump1Speed", duration, true);
  }
  const float share = (Timer += Time::Delta()) / duration;
  // Squaring the share makes the start slow: after 0.3 of the 0.6 seconds the share is 0.5, and
  // the boss is 0.25 * 15 = 3.75 up.
  Body().SetPosition(Lerp(JumpPos, JumpPos + kLeap, share * share));
  if (share <= 1) return RUNNING;
  Own().JumpDown = true;
  return SUCCESS;
}

BT::Status JumpDown::Execute() {
  constexpr int kBossLanding = 1001;
  // 1.2 * 0.8 = 0.96 seconds of falling, which leaves 0.24 for getting back to idle.
  constexpr float kFallTime = duration * rate;
  if (!IsRunning()) {
    if (!std::exchange(Own().JumpDown, false)) return FAILURE;
    Timer = 0;
    targetPos = Own().JumpTargetPos;
    Data().Animator->SwitchTo("Jump_2", "Jump2Speed", kFallTime, true);
  }
  const float before = std::exchange(Timer, Timer + Time::Delta());
  // True only in the step in which the timer passes kFallTime, say from 0.95 to 0.97, so the
  // landing effect plays once.
  if (before <= kFallTime && Timer > kFallTime) {
    UnitEffects::PlayAt(kBossLanding, targetPos);
    Data().Animator->SwitchTo("Jump2Idle", "Jump2Idle", duration - kFallTime, true);
  }
  const float share = Timer / kFallTime;
  Body().SetPosition(Lerp(targetPos + kLeap, targetPos, share * share));
  if (Timer <= duration) return RUNNING;
  Unit().SetAsControllable();
  return SUCCESS;
}

BT::Status JumpToRandomPoint::Execute() {
  BossBlackboardData& boss = Own();
  if (!std::exchange(boss.RandomJump, false)) return FAILURE;
  boss.PreJump = true;
  boss.JumpTargetPos = boss.JumpPos = Body().Position();
  // The target is already the boss's own position, so without jump points it leaps on the spot.
  if (!boss.BossConfig || boss.BossConfig->JumpPoints.empty()) return SUCCESS;
  const std::vector<Int2>& cells = boss.BossConfig->JumpPoints;
  // Lives beyond the list use its last cell: with 3 cells, DeadTimes 1 gives index 0 and 5 gives
  // 2.
  const int index = std::clamp(boss.DeadTimes - 1, 0, static_cast<int>(cells.size()) - 1);
  boss.JumpTargetPos = TerrainManager::Instance().GridIndex2Position(cells[static_cast<size_t>(index)]);
  return SUCCESS;
}

BT::Status RestTimer::Execute() {
  constexpr float kRestWhenAlone = 5;
  BossBlackboardData& boss = Own();
  Data().Animator->Play("Idle", true, false);
  boss.RestTimer += Time::Delta();
  // A RestTime of -1 means that the rest never ends here.
  if (boss.RestTime == -1) return SUCCESS;
  if (boss.RestTimer <= boss.RestTime && !(boss.RestTimer > kRestWhenAlone && IsLastEnemy())) return RUNNING;
  Data().Rest = false;
  boss.RandomJump = true;
  return FAILURE;
}

BT::Status Rest::Execute() {
  constexpr float rotateDuration = 1;
  if (const SceneObject* stage = Own().Stage)
    Body().SetForward(
        Slerp(Body().Forward(), stage->GetTransform().Forward(), Own().RestTimer / rotateDuration));
  return SUCCESS;
}

}  // namespace game::Enemy::TreeMan
