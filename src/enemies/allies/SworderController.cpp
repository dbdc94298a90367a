/*
 * Builds the sworder's attack tree and the attack at its end. The tree picks a target, waits for
 * the cooldown, makes the target's cell the goal, and runs Attack once it has been started. Attack
 * turns him towards the target and strikes at two moments of the swing; each stroke hits the
 * target first, then others in a sector before him, who may also be pushed aside. Damage is worked
 * out by the parent trap when there is one, and is the config's bare value otherwise.
 */
#include "enemies/allies/SworderController.h"

#include "enemies/AreaQueries.h"
#include "enemies/UnitEffects.h"
#include "enemies/allies/SoldierNodes.h"
#include "fx/effects/SharedEffects.h"

namespace game {

REGISTER_CLASS(SworderController)

namespace Enemy::EnemyTrap::Sworder {

class Attack : public SoldierAttack {
 public:
  explicit Attack(const SworderController* knight) : m_knight(*knight) {}

 private:
  static constexpr float DURATION = 1.3f;

  void Initialize() override {
    if (Begin(DURATION, AudioType::swordsman_hit_slash)) m_isLockRotate = false;
  }

  Status Execute() override {
    if (!m_attackFlag) return FAILURE;
    Advance();
    if (Fighter::IsTargetWithin(m_knight.AttackAreaRadius, Own(), Body())) {
      if (!m_isLockRotate) TurnToTarget(m_timer / DURATION);
      // The strokes fall at 0.39 and 0.845 seconds. Passes holds only in the step that crosses the
      // moment, as from 0.38 to 0.40, so a target out of the radius just then is spared that
      // stroke.
      if (Passes(0.3f * DURATION) || Passes(0.65f * DURATION)) Strike(*Own().AttackTarget);
    }
    return m_timer < DURATION ? RUNNING : SUCCESS;
  }

  void Strike(EnemyController& target) {
    m_isLockRotate = true;
    const auto others =
        SectorCollection::Collect(m_knight.Center(), Body().Forward(), m_knight.AttackAreaAngle,
                                  m_knight.AttackAreaRadius, 0.4f, 0.5f, 2);
    Hit(target, target.Owner());
    UnitEffects::PlayAt(SharedEffect::kSmallImpact, target.Center());
    for (IDamageable* other : others)
      if (other != &target) Graze(*other);
  }

  void Hit(IDamageable& victim, SceneObject& target) {
    TrapBase* trap = Own().Parent;
    if (trap) trap->OnAttackEnemy(target);
    victim.GetDamage(trap ? trap->GetFinalDamage(Own().Config->Damage) : Own().Config->Damage, trap);
  }

  void Graze(IDamageable& victim) {
    auto* thing = dynamic_cast<Component*>(&victim);
    TrapBase* trap = Own().Parent;
    // The sector yields whatever can be damaged, not just units. A thing without an
    // EnemyController skips the camp test below and is hit if the trap allows it.
    if (!thing || (trap && !trap->IsTarget(thing->Owner(), true))) return;
    const auto* unit = thing->As<EnemyController>();
    if (unit && unit->IsEnemyCamp() == m_knight.IsEnemyCamp()) return;
    Hit(victim, thing->Owner());
    if (auto* loose = thing->As<IShifted>())
      loose->Shifted(Fighter::LevelDirection(Body(), thing->GetTransform().Position()),
                     m_knight.AttackDisplacement, false, trap);
  }

  const SworderController& m_knight;
  bool m_isLockRotate = false;  // from his first stroke on
};

}  // namespace Enemy::EnemyTrap::Sworder

// While his target is out of reach this fails, and he walks towards it.
BT::NodePtr SworderController::CreateAttackTree() {
  using namespace BT;
  // While the attack runs, the Sequence resumes at the Selector: no new target is sought and the
  // cooldown isn't counted until it ends.
  return New<Sequence>(
      New<Enemy::EnemyTrap::FindAttackTarget>(), New<Enemy::Fighter::AttackCDTimer>(),
      New<Enemy::Fighter::FollowAttackTarget>(),
      New<Selector>(WhileAttacking(New<Enemy::EnemyTrap::Sworder::Attack>(this)), StartWithinReach()));
}

}  // namespace game
