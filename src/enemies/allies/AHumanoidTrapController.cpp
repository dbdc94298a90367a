/*
 * Runs a soldier who belongs to a trap: his health, damage and other values come from that trap's
 * config, and from a default config before SetTrap. The tree tries three things in order, the
 * rebirth branch, dragging and then free action, so a later one gets its turn when those before it
 * fail. Free action runs hurt handling, the fighter's activity and wall collisions side by side.
 * When he is beaten, Rebirth reports his death but keeps him for the rebirth branch.
 */
#include "enemies/allies/AHumanoidTrapController.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/events/TrapEvent.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/allies/SoldierNodes.h"
#include "enemies/behaviour/Nodes.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

namespace Do = Enemy::Behaviors;
namespace Soldier = Enemy::EnemyTrap;

void AHumanoidTrapController::OnInitBlackboard() {
  TrapEnemyBbData& soldier = blackboard().Get<TrapEnemyBbData>();
  soldier.AttackDistance = AttackDistance;
  soldier.Adopt(TrapInfoConfigManager::Instance().GetConfig(DefualtConfigID, true));
}

void AHumanoidTrapController::SetTrap(TrapBase& humanoidTrap, float HPScale) {
  TrapEnemyBbData& soldier = blackboard().Get<TrapEnemyBbData>();
  soldier.Parent = &humanoidTrap;
  soldier.Adopt(humanoidTrap.Info);
  // Comes after Adopt, because it reads Config. Full and current health are set together, so he
  // starts unhurt: an HP of 20 with a scale of 1.5 gives him 30 of 30.
  Info().Health = soldier.Config->HP * HPScale;
  SetCurrHP(Info().Health);
}

void AHumanoidTrapController::OverviewAttack() { animator().Play("Overview_Attack", true, true); }

// The event goes out before IsNoHurt is looked at, so listeners also hear of hits that take no
// health.
bool AHumanoidTrapController::GetDamage(float damage, IAttacker* attacker) {
  EventManager_::Instance().DispatchEvent(TrapEvent::OnHumanoidGetAttack{this});
  return !IsNoHurt && EnemyController::GetDamage(damage, attacker);
}

void AHumanoidTrapController::ReturnHome() {
  const TrapBase* trap = blackboard().Get<TrapEnemyBbData>().Parent;
  InternalBlackboardData& data = InternalData();
  GetTransform().SetPosition(trap ? trap->GetTransform().Position()
                                  : TerrainManager::Instance().GridIndex2Position(startPos));
  // Without this he would go on with the speed and the fall that he had where he was picked up.
  data.Velocity = data.VelocityExtra = {};
  data.IsFallDown = false;
  data.IsOnGround = true;
}

// Begins his time on the ground and doesn't end it: he is marked as rebirthing, lets go of his
// target and loses his effects. Listeners are told of a death in the friendly camp, although he
// stays on the map.
bool AHumanoidTrapController::Rebirth() {
  // He may have been carried over the abyss while he fell.
  if (InternalData().IsFallDown || !CanStandAt(GetTransform().Position())) ReturnHome();
  TrapEnemyBbData& soldier = blackboard().Get<TrapEnemyBbData>();
  soldier.IsRebirthing = true;
  Enemy::Fighter::GiveUpTarget(soldier);
  InternalData().StopEffects();
  SetAsUncontrollable();
  EventManager::Instance().DispatchEvent(EnemyEvent::FriendCampEnemyDeath,
                                         static_cast<EnemyController*>(this), InternalData().DeathStyle);
  return true;
}

void AHumanoidTrapController::ReturnHomeIfStranded() {
  const Vec3 place = GetTransform().Position();
  const Tile* tile = TerrainManager::Instance().GetTileAt(place);
  // CanStandAt turns down walls, sky and places off the map but accepts water, so water is asked
  // for here as well.
  if (!CanStandAt(place) || tile->IsWater()) ReturnHome();
}

// Asks EnemyController directly, because AllyController's answer is always no. With an empty
// TrapID no trap acts on him.
bool AHumanoidTrapController::IsTarget(int trapID, bool isDamage) {
  return EnemyController::IsTarget(trapID, isDamage) && std::ranges::count(TrapID, trapID) > 0;
}

BT::NodePtr AHumanoidTrapController::CreateBehaviorTree() {
  using namespace BT;
  NodePtr free =
      New<Parallel>(Parallel::kAll, Parallel::kAll, CreateHurtTree(),
                    CreateActivityTree(New<Soldier::FindNextTarget>()), New<Do::CollideWithWall>());
  return New<Selector>(CreateRebirthTree(), New<Enemy::Fighter::Draging>(),
                       New<AlwaysSuccess>(std::move(free)));
}

BT::NodePtr AHumanoidTrapController::CreateRebirthTree() {
  using namespace BT;
  return New<Sequence>(New<Soldier::RebirthTimer>(), New<Soldier::Rebirth>(), New<Do::VerticalMove>(),
                       New<Do::HorizontalMove>());
}

BT::NodePtr AHumanoidTrapController::CreateHurtTree() {
  using namespace BT;
  // Falling down ends the sequence through the Inverter, so health isn't checked in that tick.
  // Hurt is wrapped so that its failure can't keep the health check from running.
  return New<Sequence>(New<Inverter>(New<Do::FallDown>()), New<AlwaysSuccess>(New<Do::Hurt>()),
                       New<Inverter>(New<Do::IsHPEmpty>(New<Soldier::Death>())));
}

}  // namespace game
