/*
 * Picks a target for the bomber, keeps its goal on that target's cell and sets off the blast. The
 * nodes work together through the blackboard: FindTarget writes Target and the goal, FollowTarget
 * moves the goal along, and GiveUpTarget clears Target so that the next search starts afresh.
 * Explode needs no target, since it also serves when the spring has run down.
 */
#include "enemies/allies/BombNodes.h"

#include "core/MathExt.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/allies/FighterNodes.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/MapPlaces.h"
#include "traps/TrapBase.h"

namespace game::Enemy::BombMan {

bool IsCloseToTarget::Condition() {
  const EnemyController* target = Own().Target;
  if (!target) return false;
  const Vec3 way = LevelWay(Body().Position(), target->GetTransform().Position());
  // Measured to the edge of the body: with a trigger range of 0.3 and a body radius of 0.2, it
  // goes off when the centres are less than 0.5 apart.
  return way.Length() - target->GetBodyRadius() < Own().ExplodeTriggerRange;
}

BT::Status FindTarget::Execute() {
  BombManBbData& bomb = Own();
  if (bomb.Target && !bomb.Target->IsDead()) return SUCCESS;
  bomb.Target = nullptr;
  // This is a square, like the distances below. With 5, a thief 2 away counts as 4 and is taken;
  // one 3 away counts as 9 and is not.
  float nearest = bomb.FindRange;
  for (const auto& unit : EnemyGenerator::Instance().EnemyList()) {
    if (!unit || !unit->IsEnemyCamp()) continue;
    const Vec3 place = unit->GetTransform().Position();
    const float distance = (place - Body().Position()).LengthSquared();
    const Int2 cell = MapCellAt(place);
    // The nearest distance shrinks only after the road check, so a close thief without a road
    // doesn't hide a farther one who can be reached.
    if (distance > nearest || !Fighter::IsRoadTo(cell, Data().CurrPos)) continue;
    nearest = distance;
    bomb.Target = unit;
    Data().TargetPos = Data().GoalPos = cell;
  }
  if (bomb.Target) return SUCCESS;
  Data().Animator->Play("Idle", true, false);
  return FAILURE;
}

BT::Status FollowTarget::Execute() {
  if (!Own().Target) return SUCCESS;
  const Int2 cell = MapCellAt(Own().Target->GetTransform().Position());
  // The goal is written again only when the target has changed its cell.
  if (cell == Data().GoalPos) return SUCCESS;
  if (!IsRoadCell(cell)) {
    Own().Target = nullptr;
    return FAILURE;
  }
  Data().TargetPos = Data().GoalPos = cell;
  return SUCCESS;
}

BT::Status GiveUpTarget::Execute() {
  Own().Target = nullptr;
  Data().Velocity = {};
  return SUCCESS;
}

BT::Status Explode::Execute() {
  // Its tree runs once more after its end.
  if (Data().IsDead) return SUCCESS;
  const BombManBbData& bomb = Own();
  const Vec3 here = Body().Position();
  // First, so that its own blast doesn't count as a kill of the player's.
  Unit().Kill(false);
  for (IDamageable* victim : CircleCollection::CollectDamageable(here, bomb.ExplodeRange)) {
    auto* unit = dynamic_cast<EnemyController*>(victim);
    // The blast hurts whoever is in the circle, but the workshop's powers are meant for the enemy
    // camp alone. They are applied before the damage.
    if (bomb.Workshop && unit && unit->IsEnemyCamp()) bomb.Workshop->OnAttackEnemy(unit->Owner());
    victim->GetDamage(bomb.ExplodeDamage, &Unit());
  }
  UnitEffects::PlayAt(SharedEffect::kShellExplosion, here + Vec3::Up() * 0.5f, 2 * bomb.ExplodeRange);
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_fort_boom);
  return SUCCESS;
}

BT::Status LifecycleTimer::Execute() {
  BombManBbData& bomb = Own();
  if (bomb.Lifecycle == -1) return SUCCESS;
  // Time adds up only in ticks that reach this node, so a chase stops the clock without setting it
  // back.
  return (bomb.LifecycleTimer += Time::Delta()) > bomb.Lifecycle ? FAILURE : SUCCESS;
}

}  // namespace game::Enemy::BombMan
