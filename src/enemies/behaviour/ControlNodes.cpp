/*
 * Stops a unit, works or interrupts its skill and reports the end of its walk, by way of flags in
 * the common data: StopWalking raises the one that IsNotStopWalk reads, InterruptSkill the one
 * that holds UpdateSkill back.
 */
#include "enemies/behaviour/ControlNodes.h"

#include "enemies/EnemyController.h"
#include "enemies/skills/EnemySkillController.h"

namespace game::Enemy::Behaviors {

bool IsNotStopWalk::Condition() {
  if (!Data().StopWalkFlag.Get()) return true;
  Data().Velocity = {};
  return false;
}

BT::Status StopWalking::Execute() {
  Data().StopWalkFlag.Set(true);
  return SUCCESS;
}

BT::Status UpdateSkill::Execute() {
  if (Data().SkillInterrupt.Get() || !Data().SkillController->Tick(Time::Delta())) return FAILURE;
  Data().Velocity = {};
  return SUCCESS;
}

BT::Status InterruptSkill::Execute() {
  Data().SkillInterrupt.Set(true);
  Data().SkillController->Interrupt();
  return SUCCESS;
}

BT::Status ProcessAbnormalState::Execute() {
  // Clears the flag while reading it, so one walk is reported once.
  if (std::exchange(Unit().IsWalking, false)) Unit().OnEndWalking();
  return SUCCESS;
}

}  // namespace game::Enemy::Behaviors
