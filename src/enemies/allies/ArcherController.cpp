/*
 * Gives the archer his attack: find a target, let the cooldown run, then carry on a volley, start
 * one within reach, or else just watch the target. During a volley Shoot repeats a timed swing,
 * and lets go of an arrow from the pool near the end of it. The aim follows the target while it is
 * in sight and stays at its last place afterwards.
 */
#include "enemies/allies/ArcherController.h"

#include "enemies/EnemyAnimator.h"
#include "enemies/allies/SoldierNodes.h"
#include "enemies/flight/Arrow.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(ArcherController)

namespace Enemy::EnemyTrap::Archer {

// One arrow a second. When the target is gone, the rest go to where it was.
class Shoot : public SoldierAttack {
 public:
  explicit Shoot(const char* arrowPool) : ArrowPool(arrowPool) {}

 private:
  static constexpr float DURATION = 1, kRelease = 0.8f;

  void Initialize() override {
    // The count starts again only when Begin agrees to an attack; Execute fails as long as the
    // attack flag isn't set.
    if (Begin(DURATION, AudioType::archer_hit_shoot)) m_shootTimes = 0;
  }

  Status Execute() override {
    if (!m_attackFlag) return FAILURE;
    // The last swing is over but arrows are left, so another swing begins before the time moves
    // on.
    if (m_timer >= DURATION) Swing(DURATION);
    Advance();
    if (Fighter::IsTargetWithin(Own().Sight(), Own(), Body())) {
      m_targetPos = Own().AttackTarget->GetTransform().Position();
      TurnToTarget(m_timer);
    }
    if (Passes(kRelease)) Release();
    // The count goes up only at the end of a swing. With AttackTimes at 3, the first two ends
    // leave it at 1 and 2 and the node keeps running; the third makes it succeed.
    return m_timer >= DURATION && ++m_shootTimes >= Own().Config->AttackTimes ? SUCCESS : RUNNING;
  }

  void Release() {
    auto* arrow = PopWidget<Arrow>(ArrowPool);
    if (!arrow) return;
    m_targetPos.y = WalkingHeight();
    arrow->Owner().SetActive(true);
    arrow->GetTransform().SetPosition(Unit().Center());
    // The callback holds its own copy of the key, so it doesn't need this node when the arrow
    // lands.
    arrow->OnCompleted.Add([key = ArrowPool](Arrow& landed) { TrapManager::Recycle(key, landed.Owner()); });
    const ATrapInfo_EnemyTrap& config = *Own().Config;
    TrapBase* trap = Own().Parent;
    arrow->Init(m_targetPos, config.Get<float>("ArrowSpeed"),
                trap ? trap->GetFinalDamage(config.Damage) : config.Damage, config.Get<float>("DamageRange"),
                config.Get<float>("DecelerateRate"), Unit().IsEnemyCamp(), trap);
  }

  std::string ArrowPool;  // its key: the pool itself goes with the stage
  Vec3 m_targetPos;
  int m_shootTimes = 0;
};

// He keeps an eye on a target that is too far away.
class Watch : public Fighter::FollowAttackTarget {
  Status Execute() override {
    Data().Animator->Play("Idle", true, false);
    return FollowAttackTarget::Execute();
  }
};

}  // namespace Enemy::EnemyTrap::Archer

BT::NodePtr ArcherController::CreateAttackTree() {
  using namespace BT;
  namespace Archer = Enemy::EnemyTrap::Archer;
  NodePtr volley = New<Archer::Shoot>(IceType ? "Enemies/IceArrow.prefab" : "Enemies/StoneArrow.prefab");
  return New<Sequence>(
      New<Enemy::EnemyTrap::FindAttackTarget>(), New<Enemy::Fighter::AttackCDTimer>(),
      New<Selector>(WhileAttacking(std::move(volley)), StartWithinReach(), New<Archer::Watch>()));
}

}  // namespace game
