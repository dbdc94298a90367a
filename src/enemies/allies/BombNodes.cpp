#include "enemies/allies/BombNodes.h"

#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/allies/FighterNodes.h"
#include "enemies/skills/AreaQueries.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/TerrainManager.h"

namespace game::Enemy::BombMan {

bool IsCloseToTarget::Condition() {
  const EnemyController* target = Own().Target;
  if (!target) return false;
  const Vec3 way = target->GetTransform().Position() - Body().Position();
  return Vec2(way.x, way.z).Length() - target->GetBodyRadius() < Own().ExplodeTriggerRange;
}

BT::Status FindTarget::Execute() {
  BombManBbData& bomb = Own();
  if (bomb.Target && !bomb.Target->IsDead()) return SUCCESS;
  bomb.Target = nullptr;
  float nearest = bomb.FindRange;
  for (const auto& unit : EnemyGenerator::Instance().EnemyList()) {
    if (!unit || !unit->IsEnemyCamp()) continue;
    const Vec3 place = unit->GetTransform().Position();
    const float distance = (place - Body().Position()).LengthSquared();
    const Int2 cell = TerrainManager::Instance().Position2GridIndex(place);
    if (distance > nearest || !Fighter::IsRoadTo(cell, Data().CurrPos)) continue;
    nearest = distance;
    bomb.Target = unit;
    Data().TargetPos = Data().GoalPos = cell;
  }
  return bomb.Target ? SUCCESS : FAILURE;
}

BT::Status FollowTarget::Execute() {
  if (!Own().Target) return SUCCESS;
  const TerrainManager& terrain = TerrainManager::Instance();
  const Int2 cell = terrain.Position2GridIndex(Own().Target->GetTransform().Position());
  if (cell == Data().GoalPos) return SUCCESS;
  if (const Tile* tile = terrain.GetTile(cell); !tile || !tile->IsRoad()) {
    Own().Target = nullptr;
    return FAILURE;
  }
  Data().TargetPos = Data().GoalPos = cell;
  return SUCCESS;
}

BT::Status Explode::Execute() {
  // Its tree runs once more after its end.
  if (Data().IsDead) return SUCCESS;
  const BombManBbData& bomb = Own();
  const Vec3 here = Body().Position();
  // First, so that its own blast doesn't count as a kill of the player's.
  Unit().Kill(false);
  for (IDamageable* victim : CircleCollection::CollectDamageable(here, bomb.ExplodeRange))
    victim->GetDamage(bomb.ExplodeDamage, &Unit());
  UnitEffects::PlayAt(1093, here + Vec3::Up() * 0.5f, 2 * bomb.ExplodeRange);
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_fort_boom);
  return SUCCESS;
}

BT::Status LifecycleTimer::Execute() {
  BombManBbData& bomb = Own();
  if (bomb.Lifecycle == -1) return SUCCESS;
  return (bomb.LifecycleTimer += Time::Delta()) > bomb.Lifecycle ? FAILURE : SUCCESS;
}

}  // namespace game::Enemy::BombMan
