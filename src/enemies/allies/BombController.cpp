/*
 * Sets up the bomber's numbers and the tree that leads it to its target. Hurt handling, its life
 * and wall collisions run side by side. Within its life, a target makes the waiting branch fail
 * and lets the walk begin, while no target makes it succeed and lets the lifecycle timer count.
 */
#include "enemies/allies/BombController.h"

#include "enemies/allies/BombNodes.h"
#include "enemies/allies/FighterNodes.h"
#include "enemies/behaviour/Nodes.h"
#include "traps/TrapBase.h"

namespace game {

REGISTER_CLASS(BombController)

namespace Do = Enemy::Behaviors;
namespace BombMan = Enemy::BombMan;

void BombController::OnInitBlackboard() {
  BombManBbData& bomb = blackboard().Get<BombManBbData>();
  bomb.ExplodeTriggerRange = m_triggerRange;
  bomb.ExplodeRange = m_explodeRange;
  bomb.ExplodeDamage = m_explodeDamage;
  bomb.Lifecycle = m_lifecycle;
  bomb.FindRange = m_alertRange;
}

// Has to come after OnInitBlackboard, which would put the damage back to m_explodeDamage.
void BombController::SetTrapProperty(float hp, float damage, TrapBase* trap) {
  Info().Health = hp;
  SetCurrHP(hp);
  auto& bomb = blackboard().Get<BombManBbData>();
  bomb.ExplodeDamage = damage;
  bomb.Workshop = trap;
}

// The activity fails while it walks, so its life only runs out while it has no target.
BT::NodePtr BombController::CreateBehaviorTree() {
  using namespace BT;
  NodePtr moved = New<Sequence>(CreateFixedDisplacementTree(), New<Do::ProcessAbnormalState>());
  NodePtr waiting = New<Inverter>(New<Sequence>(New<BombMan::FindTarget>(), New<BombMan::FollowTarget>()));
  NodePtr walking = New<Sequence>(New<Inverter>(CreateWalkingTree()), New<Do::ProcessAbnormalState>());
  NodePtr activity =
      New<Selector>(std::move(moved), CreateSkillTree(), std::move(waiting), std::move(walking));
  // The timer fails when the time is over, and the Inverter turns that into the success that lets
  // Explode run.
  NodePtr life = New<Sequence>(std::move(activity), New<Inverter>(New<BombMan::LifecycleTimer>()),
                               New<BombMan::Explode>());
  return New<AlwaysSuccess>(New<Parallel>(Parallel::kAll, Parallel::kAll, CreateHurtTree(), std::move(life),
                                          New<Do::CollideWithWall>()));
}

BT::NodePtr BombController::CreatePathfindingWalkingTree() {
  using namespace BT;
  // The blast is tried before the road: a bomber near enough goes off even if its way is barred.
  // If it is barred farther off, it drops the target and can choose another.
  return New<Selector>(New<BombMan::IsCloseToTarget>(New<BombMan::Explode>()),
                       New<Enemy::Fighter::IsBarred>(New<BombMan::GiveUpTarget>()), Do::StepAlongPath());
}

}  // namespace game
