/*
 * Carries out the states that a unit is in for a while. The nodes read records on the blackboard,
 * such as BurnData or FrozenData, take the step's time off them and apply what follows: damage, a
 * named entry in VelocityFactor, a stilled animator or an effect. What a node has shown or held it
 * remembers itself, so that it can undo it when the record runs out or is cleared early. Time
 * passes only in Execute, so a state doesn't run down while its node isn't ticked.
 */
#include "enemies/behaviour/StatusNodes.h"

#include "config/EffectTables.h"
#include "core/TransformExt.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/behaviour/DeathNodes.h"
#include "enemies/buffs/BuffController.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/effects/ParticleEffect.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/Tile.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystem.h"

namespace game::Enemy::Behaviors {

BT::Status Hurt::Execute() {
  constexpr int kHurt = 1004;
  constexpr float hurtEffectDuration = 1;
  // Reading the flag also clears it, so hits since the last tick give one success together.
  if (!std::exchange(Data().IsHurt, false)) return FAILURE;
  Data().Animator->SetFloatParam("Hurt", 1);
  const auto prolong = [](EnemyController&, EffectBase& effect) { effect.SetDuration(hurtEffectDuration); };
  // If the sparks are still there, a new hit sets their duration anew instead of adding a second
  // effect.
  if (EffectBase* effect = m_effect.Effect())
    prolong(Unit(), *effect);
  else
    m_effect = UnitEffects::Attach(Unit(), kHurt, Data().Collider->GetShape().center, {}, prolong);
  return SUCCESS;
}

BT::Status Burning::Execute() {
  constexpr int kBurning = 1111, kBurningCoat = 1066;
  BurnData& burn = Data().BurnData;
  // Taken before the countdown, so the step in which the fire ends still does damage and succeeds.
  const bool isBurning = burn.Flag;
  if (isBurning) {
    burn.Duration -= Time::Delta();
    // Damage is per second: 10 at a step of 0.02 s takes 0.2.
    Unit().GetDamage(burn.Damage * Time::Delta(), burn.Source.Get());
    if (burn.Duration < 0) {
      // This clears Flag too, so the look is hidden in the same tick.
      burn = {};
      Unit().OnBurnBuffEnd();
    }
  }
  burn.Flag ? m_look.Show(Unit(), kBurning, kBurningCoat) : m_look.Hide(Unit());
  return isBurning ? SUCCESS : FAILURE;
}

BT::Status Poisoning::Execute() {
  InternalBlackboardData& data = Data();
  if (data.PoisonData.empty()) {
    if (!m_effect) return FAILURE;
    // It may have been cured before its time.
    data.VelocityFactor.RemoveBuff("Poison");
    std::exchange(m_effect, {})->Stop();
    return FAILURE;
  }
  float speed = 1, damage = 0;
  // Damages add up, while only the lowest speed factor counts: poisons with 0.8 and 0.5 that do 3
  // and 2 give a factor of 0.5 and 5 damage per second. One that runs out in this step still
  // counts, as it is erased after the loop.
  for (PoisonData& poison : data.PoisonData) {
    poison.Time -= Time::Delta();
    speed = std::min(speed, poison.DecelerationRate);
    damage += poison.Damage;
  }
  std::erase_if(data.PoisonData, [](const PoisonData& poison) { return poison.Time <= 0; });
  Unit().GetDamage(damage * Time::Delta(), &ElementAttacker::Default());
  // When the last poison runs out, the factor goes to 1 at once. If there is a cloud, the next
  // tick finds the list empty and removes both the entry and the cloud.
  data.VelocityFactor.Set(data.PoisonData.empty() ? 1 : speed, -1, "Poison");
  if (data.PoisonData.empty())
    Unit().OnPoisonBuffEnd();
  else if (!m_effect)
    ShowCloud();
  return SUCCESS;
}

void Poisoning::ShowCloud() {
  const auto fit = [](EnemyController& unit, EffectBase& effect) {
    const float width = 2 * unit.GetBodyRadius();
    effect.isFollowRotation = true;
    if (auto* cloud = effect.As<ParticleEffect>())
      cloud->ChangeShapeScale({width, unit.GetBodyHeight(), width});
  };
  m_effect = UnitEffects::Attach(Unit(), SharedEffect::kPoisoned, Unit().Center(), {}, fit);
}

BT::Status Freeze::Execute() {
  FrozenData& frozen = Data().FrozenData;
  if (!frozen.FrozenFlag) return FAILURE;
  // The request to thaw comes before the countdown, and is the only way out here for ice with a
  // Duration of -1. The tick of thawing still succeeds, so the unit is held until the next one.
  if (std::exchange(frozen.UnFrozenFlag, false)) {
    UnFrozen();
    return SUCCESS;
  }
  Data().Animator->SetActive(false);
  const bool isTimed = frozen.Duration != -1;
  if (isTimed) frozen.Duration -= Time::Delta();
  if (isTimed && frozen.Duration < 0)
    UnFrozen();
  else
    m_look.Show(Unit(), SharedEffect::kFrozen);
  return SUCCESS;
}

// Its body warms up also when the ice was crushed: staying cold, it would stand before a cold jet for good.
void Freeze::UnFrozen() {
  Data().FrozenData.FrozenFlag = false;
  Data().Animator->SetActive(true);
  m_look.Hide(Unit());
  Unit().OnFrozenBuffEnd();
}

BT::Status Dizzy::Execute() {
  float& left = Data().StunData.Duration;
  // Zero still counts as stunned for one tick, though it doesn't pause the animator. With 0.03 s
  // left and steps of 0.02 s, the first tick leaves 0.01 and the second goes below zero and lets
  // go of the pause.
  const bool isStunned = left >= 0;
  if (left > 0 && !m_still) m_still = Data().Animator->Pause();
  if (isStunned) left -= Time::Delta();
  if (left < 0) m_still.Release();
  return isStunned ? SUCCESS : FAILURE;
}

// Between stuns this fails although the current is on, so the unit can walk. Duration also runs
// during a stun, and its end cuts the stun short.
BT::Status Electric::Execute() {
  ElectricData& shock = Data().ElectricData;
  if (shock.Duration <= 0) {
    if (m_isRunning) End();
    return FAILURE;
  }
  if (!m_isRunning) Begin();
  if (!shock.Flag) {
    End();
    return SUCCESS;
  }
  if ((shock.Duration -= Time::Delta()) < 0) {
    End();
    return FAILURE;
  }
  if (m_stun) {
    (m_stunTimer += Time::Delta()) > shock.StunDuration ? SetStunned(false) : Twitch();
    return SUCCESS;
  }
  if ((m_timerJudge += Time::Delta()) <= ChemicalSystemConfig::Get().ElectricJudgeInterval) return FAILURE;
  m_timerJudge = 0;
  // The chance is drawn once per interval: with a Probability of 0.3, a draw of 0.25 stuns and one
  // of 0.3 doesn't.
  if (Random::Value() >= shock.Probability) return FAILURE;
  SetStunned(true);
  return SUCCESS;
}

void Electric::Begin() {
  constexpr int kElectrified = 1021;
  m_isRunning = true;
  m_timerJudge = m_frameTimer = 0;
  m_effect = UnitEffects::Attach(Unit(), kElectrified, Unit().Center(), Unit().BodySize());
}

void Electric::End() {
  m_isRunning = false;
  // With Duration at 0 the next tick leaves at the first test, also when it was Flag that ended
  // the current.
  Data().ElectricData.Duration = 0;
  m_effect.Stop();
  if (m_stun) SetStunned(false);
}

void Electric::SetStunned(bool isStunned) {
  // An empty Hold takes the place of the pause, so m_stun also tells whether the unit is stunned.
  m_stun = isStunned ? Data().Animator->Pause() : Hold();
  m_stunTimer = 0;
  Unit().OnElectric(isStunned);
  if (isStunned) AudioManager::Instance().PlayAudio(AudioType::trap_effect_elc);
}

void Electric::Twitch() {
  constexpr float kInterval = 0.12f;
  if ((m_frameTimer += Time::Delta()) <= kInterval) return;
  m_frameTimer = 0;
  // The animator is paused, so jumping to a random point of the animation is what makes the unit
  // jerk.
  Data().Animator->SetAnimationPrograss(Random::Value());
}

BT::Status Decelerate::Execute() {
  DecelerateData& slow = Data().DecelerateData;
  const bool isSlowed = slow.DecelerateDuration > 0;
  if (isSlowed) {
    m_isWorking = true;
    Data().VelocityFactor.Set(slow.DecelerateRate, -1, "Decelerate");
    slow.DecelerateDuration -= Time::Delta();
  }
  // Not an else: the step that uses up the time must also remove the factor. m_isWorking makes
  // that happen once, even if the duration was cleared from outside.
  if (slow.DecelerateDuration <= 0 && std::exchange(m_isWorking, false)) {
    Data().VelocityFactor.RemoveBuff("Decelerate");
    slow.DecelerateDuration = 0;
  }
  return isSlowed ? SUCCESS : FAILURE;
}

BT::Status Fearing::Execute() {
  InternalBlackboardData& data = Data();
  FearData& fear = data.FearData;
  // A fear whose time was cleared early still has a refuge set, and must go on to the clean-up
  // below.
  if (fear.Time <= 0 && !m_goalTarget) return FAILURE;
  fear.Time -= Time::Delta();
  // The rate is what is taken off, so 0.3 leaves a factor of 0.7. Poison's DecelerationRate, by
  // contrast, is the factor itself.
  data.VelocityFactor.Set(1 - fear.DecelerationRate, -1, "Fear");
  if (!m_goalTarget) Unit().ChangeTarget(m_goalTarget.emplace(Unit().SetTargetPoint()));
  if (data.CurrPos == m_goalTarget) Unit().ChangeTarget(m_goalTarget.emplace(AnotherRefuge()));
  if (fear.Time > 0) return FAILURE;
  data.VelocityFactor.RemoveBuff("Fear");
  data.TargetPos = data.GoalPos;
  // Everything but Target goes back to its default.
  fear = {.Target = fear.Target};
  m_goalTarget.reset();
  return SUCCESS;
}

Int2 Fearing::AnotherRefuge() {
  // The draw may give the cell it already stands on. After three such draws it makes do with its
  // goal.
  for (int tries = 0; tries < 3; ++tries)
    if (const Int2 cell = Unit().SetTargetPoint(); cell != m_goalTarget) return cell;
  return Data().GoalPos;
}

bool StayAtWater::IsAfloat() {
  const Tile* tile = TileUnderfoot(Data());
  if (Data().IsDrown || !tile || !tile->IsWater()) return false;
  bool drowns = true;
  // Every buff is asked, and one that answers false keeps the unit afloat. Without any such buff,
  // drowns stays true and the node fails.
  for (IDrownBuff& buff : Unit().buffController().ApplyBuff<IDrownBuff>()) drowns &= buff.OnDrown();
  return !drowns;
}

BT::Status StayAtWater::Execute() {
  constexpr float kSplashTime = 0.2f;
  if (!IsAfloat()) {
    m_timer = 0;
    return FAILURE;
  }
  InternalBlackboardData& data = Data();
  const float bottom = TileUnderfoot(data)->BottomHeight();
  // Only on entering the water; in later ticks the last status is SUCCESS.
  if (CurrStatus != SUCCESS) data.Velocity = {};
  Unit().OnStayAtWater();
  // The extra speed grows with the square of the time in water: after 0.2 s it is 0.04 * 10 = 0.4
  // times Gravity. At the bottom the timer stops, and the speed with it.
  data.VelocityExtra = Vec3::Up() * (m_timer * m_timer * data.Gravity * 10);
  const float before = m_timer;
  if (Body().Position().y > bottom)
    m_timer += Time::Delta();
  else
    TransformExt::SetPositionY(Body(), bottom);
  // True only in the step that crosses the limit, as from 0.19 to 0.21, so there is one splash per
  // stay. A unit that reaches the bottom sooner makes none.
  if (before <= kSplashTime && m_timer > kSplashTime) UnitEffects::Splash(Body().Position());
  return SUCCESS;
}

}  // namespace game::Enemy::Behaviors
