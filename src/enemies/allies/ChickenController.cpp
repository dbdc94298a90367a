/*
 * Builds the chick's tree, in which dragging comes before everything else. There is no hurt
 * branch, because GetDamage refuses all damage. An attack needs a target and a chase that doesn't
 * fail, then a finished cooldown; after that a running dash goes on, or a new one starts within
 * reach.
 */
#include "enemies/allies/ChickenController.h"

#include "enemies/allies/ChickenNodes.h"
#include "enemies/behaviour/MoveNodes.h"
#include "fx/sound/AudioManager.h"

namespace game {

REGISTER_CLASS(ChickenController)

void ChickenController::OnInit() {
  EnemyController::OnInit();
  CollisionPriority = -1;
  AudioManager::Instance().PlayAudio(AudioType::chick_effect_crow_1);
}

// The blackboard asks the chick itself for sight, reach, chase rate and cooldown, so this pointer
// must be set before any node reads them.
void ChickenController::OnInitBlackboard() { blackboard().Get<ChickenBbData>().Chicken = this; }

void ChickenController::Shifted(Vec3 direction, float offset, bool isIgnoreMass, IAttacker*) {
  EnemyController::Shifted(direction, offset, isIgnoreMass, nullptr);
}

BT::NodePtr ChickenController::CreateBehaviorTree() {
  using namespace BT;
  NodePtr free =
      New<Parallel>(Parallel::kAll, Parallel::kAll, CreateActivityTree(New<Enemy::Fighter::FindNextTarget>()),
                    New<Enemy::Behaviors::CollideWithWall>());
  return New<Selector>(New<Enemy::Chicken::Draging>(), New<AlwaysSuccess>(std::move(free)));
}

// It keeps after its target while it cools down.
BT::NodePtr ChickenController::CreateAttackTree() {
  using namespace BT;
  return New<Sequence>(New<Enemy::Fighter::FindAttackTarget>(), New<Enemy::Chicken::FollowAttackTarget>(),
                       New<Enemy::Fighter::AttackCDTimer>(),
                       New<Selector>(WhileAttacking(New<Enemy::Chicken::Attack>()), StartWithinReach()));
}

}  // namespace game
