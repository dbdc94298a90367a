// What a unit answers to traps, elements and skills: it notes the request for its tree.
#include "config/GlobalSetting.h"
#include "core/FrameMovement.h"
#include "core/MathExt.h"
#include "core/TransformExt.h"
#include "enemies/ComboCalculator.h"
#include "enemies/DeformController.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/BehaviorTree.h"
#include "enemies/buffs/BuffController.h"
#include "enemies/flight/EnemyBullet.h"
#include "enemies/skills/EnemySkillController.h"
#include "engine/base/Random.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/Elements.h"

namespace game {

namespace {

// With which something that leaves at the angle comes down at the end of the way. Zero when there is no such
// flight.
Vec3 LaunchVelocity(Vec3 way, float angle, float gravity) {
  // The rise is the height the straight line at the launch angle has at the target's distance;
  // gravity must pull the body from there down to way.y, which gives the time. A level way of 10
  // at 45 degrees under a gravity of 10 has a rise of 10 and takes sqrt(20 / 10) = 1.41, so it
  // starts with about 7.07 forward and 7.07 up.
  const Vec3 level = Flat(way);
  const float rise = std::tan(angle * kDegreesToRadians) * level.Length();
  const float time = std::sqrt(std::abs((rise - way.y) * (-2 / gravity)));
  const Vec3 velocity = (level + Vec3::Up() * rise) / time;
  // A flight time of zero, as for an empty way, makes the division infinite or NaN. The zero
  // vector replaces that, and ThrowHeadFirst tests for it.
  return std::isfinite(velocity.LengthSquared()) ? velocity : Vec3();
}

}  // namespace

void EnemyController::Decelerate(float rate, float duration, std::string_view layer) {
  // Only this layer is softened by toughness: a rate of 0.5 at a toughness of 0.4 becomes -0.5 *
  // 0.4 + 1 = 0.8, and a toughness of 0 leaves the speed alone. Other layers take the rate as
  // given.
  if (layer == "Default")
    m_data->DecelerateData = {(rate - 1) * m_info.Toughness + 1, duration};
  else
    m_data->VelocityFactor.Set(rate, duration, std::string(layer));
}

void EnemyController::Frozen(float duration, bool isIgnoreToughness) {
  // -1 means without end. It must not be scaled, or the comparison below would no longer recognise
  // it.
  const bool isScaled = duration != -1 && !isIgnoreToughness;
  FrozenData& frozen = m_data->FrozenData;
  // A freeze that is already being lifted counts as none, so the new one does not inherit its
  // duration.
  const float before = frozen.FrozenFlag && !frozen.UnFrozenFlag ? frozen.Duration : 0;
  if (isScaled) duration *= m_info.Toughness;
  // Freezes do not add up: endless beats any number, otherwise the longer stays. With a duration
  // of 3 running, a new one of 4 at a toughness of 0.5 is worth 2, so 3 remains.
  frozen = {.FrozenFlag = true, .Duration = before == -1 || duration == -1 ? -1 : std::max(before, duration)};
}

// Only asks for the thaw. FrozenFlag stays set here, and Frozen reads the two flags together as a
// freeze that is ending.
void EnemyController::UnFrozen() {
  if (m_data->FrozenData.FrozenFlag) m_data->FrozenData.UnFrozenFlag = true;
}

void EnemyController::CrushIce() {
  constexpr int kIceShatters = 1096;
  // Burn and Deform call this for any unit, so one that is not frozen must get away without
  // damage, effects or sound.
  if (!m_data->FrozenData.FrozenFlag) return;
  UnFrozen();
  // Without an attacker the last attack type becomes None, and the damage is credited to no trap.
  // The hit can kill like any other.
  GetDamage(static_cast<float>(GlobalSetting::Get().EnemyCurshFrozenDamage), nullptr);
  UnitEffects::PlayAt(kIceShatters, Center());
  UnitEffects::PlayAt(SharedEffect::kSmallImpact, Center());
  AudioManager::Instance().PlayAudio(AudioType::ice_effect_destroy1);
}

void EnemyController::Stun(float duration) {
  float& left = m_data->StunData.Duration;
  // The longer stun wins instead of adding up: with 2 left, a new 3 at a toughness of 0.5 is worth
  // 1.5 and changes nothing.
  left = std::max(left, duration * m_info.Toughness);
}

void EnemyController::UnStun() { m_data->StunData.Duration = 0; }

void EnemyController::Swallow() { m_data->Swallow = true; }

bool EnemyController::SwallowState() { return m_data->Swallow; }

// One lock at a time: while one holds, a new request is refused and its callback is dropped.
bool EnemyController::Locked(float duration, Delegate<void()> onLockCompleted) {
  if (IsLocked()) return false;
  LockData& lock = m_data->LockData;
  // The flag has to carry the meaning of -1, because the duration is multiplied by the toughness
  // below and need not stay -1.
  if (duration == -1) lock.NonTimeLocked = true;
  lock.Flag = true;
  lock.Duration = duration * m_info.Toughness;
  lock.LockCompletedCallback = std::move(onLockCompleted);
  return true;
}

// Does not call LockCompletedCallback.
void EnemyController::Unlocked() {
  LockData& lock = m_data->LockData;
  lock.NonTimeLocked = lock.Flag = false;
  lock.Duration = 0;
}

// A refused grab has still set the last attack type, but it leaves the grab data and the combo as
// they were.
bool EnemyController::Grabbed(Transform* grappleTransform, IAttacker* attacker) {
  TrapBase* trap = NoteAttacker(attacker);
  if (IsLocked()) return false;
  m_data->GrabData = {trap, grappleTransform};
  m_comboCalc->TrapCalculate(trap);
  return true;
}

void EnemyController::Released() { m_data->GrabData = {}; }

void EnemyController::Shifted(Vec3 direction, float offset, bool isIgnoreMass, IAttacker* attacker) {
  TrapBase* trap = NoteAttacker(attacker);
  if (IsLocked()) return;
  // Mass is capped at 1 so that no unit is shifted further than asked: an offset of 2 moves one of
  // mass 0.5 by 1, and one of mass 3 by 2. A shift still waiting is replaced.
  m_data->ShiftedOffset = direction * offset * (isIgnoreMass ? 1 : std::min(m_info.Mass(), 1.0f));
  m_comboCalc->TrapCalculate(trap);
}

// Goes straight to the frame movement, with no lock check, attacker or combo.
void EnemyController::Shifted(Vec3 offset) {
  m_frameMovement->SetMovement(offset * std::min(m_info.Mass(), 1.0f), MovementType::Offset);
}

void EnemyController::Thrown(Vec3 origin, Vec3 displacement, float angle, IAttacker* attacker) {
  TrapBase* trap = NoteAttacker(attacker);
  if (IsLocked() || IsShooting()) return;
  // Measured from the origin, not from the unit, so units standing apart are sent to the same
  // point if their mass is equal. Mass is not capped here as it is in Shifted.
  const Vec3 target = origin + displacement * m_info.Mass();
  // Tells this throw from those of ThrowHeadFirst, which set the flag and bring landing data.
  m_data->HeadThrown = false;
  m_data->ThrownVelocity = LaunchVelocity(target - GetTransform().Position(), angle, gravity);
  m_comboCalc->TrapCalculate(trap);
}

// As fast as it takes for friction to stop it at the end of the way.
void EnemyController::Pushed(Vec3 direction, float offset, IAttacker* attacker) {
  TrapBase* trap = NoteAttacker(attacker);
  if (IsLocked()) return;
  const Vec3 way = Flat(direction) * offset * m_info.Mass();
  // From v * v = 2 * a * s: a way of 2 with a friction of 4 needs sqrt(16) = 4. The sign of the
  // friction does not matter.
  m_data->PushedVelocity = way.Normalized() * std::sqrt(std::abs(2 * friction * way.Length()));
  m_comboCalc->TrapCalculate(trap);
}

// Replaces a running burn even with a weaker one; ChangeBurnTime is the call that only raises
// values. Fire also breaks the ice on a frozen unit, with the damage that brings.
void EnemyController::Burn(float damage, float duration, TrapBase* trap) {
  m_data->BurnData = {true, damage, duration, trap};
  m_comboCalc->TrapCalculate(trap);
  CrushIce();
}

bool EnemyController::IfBeInBurning() { return m_data->BurnData.Flag; }

// Leaves the flag alone, so it cannot set a unit on fire.
void EnemyController::ChangeBurnTime(float damage, float duration) {
  BurnData& burn = m_data->BurnData;
  burn.Damage = std::max(burn.Damage, damage);
  burn.Duration = std::max(burn.Duration, duration);
}

void EnemyController::StopBurn() {
  // The sound must be heard only when a fire really goes out, not on every call.
  if (!std::exchange(m_data->BurnData.Flag, false)) return;
  m_data->BurnData.Source = nullptr;
  AudioManager::Instance().PlayAudio(AudioType::trap_effect_fire_out);
}

void EnemyController::Addled() { ChangeTarget(startPos); }

void EnemyController::Fear(int duration, float buffTime, float decelerationRate, Int2 pose) {
  // SetTargetPoint takes this scaled duration as its range in cells, so a small toughness also
  // keeps the unit closer.
  m_data->FearData = {static_cast<float>(duration) * m_info.Toughness, buffTime, decelerationRate, pose};
}

Int2 EnemyController::SetTargetPoint() {
  const int range = static_cast<int>(m_data->FearData.Duration);
  const Int2 here = m_data->CurrPos;
  const Int2 away = here - m_data->FearData.Target;
  for (int tries = 0; tries < 3; ++tries) {
    // The distance from the feared cell moves the upper bound on each axis, so the choice leans
    // away from it. With a range of 3, the bounds are -3 and 6 when away.x is 2, and -3 and 2 when
    // it is -2.
    const Int2 cell{here.x + Random::Range(-range, range + 1 + away.x),
                    here.y + Random::Range(-range, range + 1 + away.y)};
    const Tile* tile = TerrainManager::Instance().GetTile(cell);
    if (tile && !tile->IsWall()) return cell;
  }
  // Three misses, on walls or where there is no tile, and it heads for its goal instead.
  return m_data->GoalPos;
}

void EnemyController::Poison(float BuffDamage, float BuffDeceleration, float BuffTime, IAttacker* attacker) {
  // Doses pile up as separate entries instead of replacing each other. The third value is a speed
  // factor: a deceleration of 0.4 at a toughness of 0.5 gives 1 - 0.2 = 0.8.
  m_data->PoisonData.push_back({BuffDamage, BuffTime, 1 - m_info.Toughness * BuffDeceleration, 0, attacker});
  m_comboCalc->TrapCalculate(dynamic_cast<TrapBase*>(attacker));
}

void EnemyController::StopPoison() { m_data->PoisonData.clear(); }

bool EnemyController::PoisonState() { return !m_data->PoisonData.empty(); }

void EnemyController::BackPoint(Int2 Target, float BackTime) { m_data->BackPointData = {Target, BackTime}; }

bool EnemyController::CheckShootValidity() { return !IsShooting() && !IsLocked(); }

void EnemyController::Shoot(IAttacker* attacker, Vec3 dir, float offset, float damage, float distance,
                            float velocity) {
  TrapBase* trap = NoteAttacker(attacker);
  if (IsShooting() || IsLocked()) return;
  // Whatever moved the unit before is wiped, so that it does not mix with the flight of the
  // bullet.
  m_data->ControlType = ControlType::None;
  m_data->ShootData.Flag = true;
  m_data->IsOnGround = false;
  m_data->Velocity = m_data->VelocityExtra = {};
  // The component stays on the unit and is used again for the next shot.
  m_enemyBullet = &GetOrAddComponent<EnemyBullet>(Owner());
  m_enemyBullet->Init(trap, dir, offset, damage, distance, velocity, [this] {
    m_data->ShootData.Flag = false;
    AudioManager::Instance().PlayAudio(AudioType::trap_hit_dash);
  });
  m_enemyBullet->IsGetSelfDamage = true;
  m_comboCalc->TrapCalculate(trap);
}

void EnemyController::Shoot(Vec3 target, float, float angle, bool IsIgnoreWall, float damage,
                            float damageRadius, IAttacker* attacker) {
  // Without a possible flight nothing is changed: walls still count, control stays and the combo
  // gets no hit.
  if (!ThrowHeadFirst(target, angle,
                      {.Damage = damage, .Range = damageRadius, .IsSuperThrow = true, .Source = attacker}))
    return;
  m_data->IsIgnoreWall = IsIgnoreWall;
  SetAsUncontrollable();
  m_comboCalc->TrapCalculate(dynamic_cast<TrapBase*>(attacker));
}

void EnemyController::Throw(Vec3 dir, float distance, float damage, float damageRange, float,
                            IAttacker* attacker) {
  constexpr float kAngle = 30;
  ThrowHeadFirst(GetTransform().Position() + dir * distance, kAngle,
                 {.Damage = damage, .Range = damageRange, .IsPlayEffect = true, .Source = attacker});
  // Done even if no flight was possible, since Inhale switched the unit off and it must come back
  // either way.
  SetActive(true);
}

// All or nothing: the velocity is tested before the first field is written, so a refused throw
// leaves the earlier state whole.
bool EnemyController::ThrowHeadFirst(Vec3 target, float angle, const HeadThrownData& landing) {
  const Vec3 velocity = LaunchVelocity(target - GetTransform().Position(), angle, gravity);
  if (velocity == Vec3()) return false;
  m_data->ThrownVelocity = velocity;
  m_data->HeadThrownData = landing;
  m_data->HeadThrown = true;
  m_data->IsOnGround = false;
  return true;
}

// Overlapping winds add up. Exit subtracts the velocity the wind has at that moment, so it has to
// match the one added on entering or a remainder keeps blowing.
void EnemyController::Move(TriggerState triggerState, Wind& wind) {
  if (triggerState == TriggerState::Enter) m_data->WindVelocity += wind.velocity;
  if (triggerState == TriggerState::Exit) m_data->WindVelocity -= wind.velocity;
}

void EnemyController::Deform(Vec3 scale, float duration) {
  AudioManager::Instance().PlayAudio(AudioType::monster_effect_crush);
  m_deformController->Deform(scale, duration);
  CrushIce();
}

void EnemyController::Electric(float duration, float stunDuration, float probability) {
  // StopElectric leaves the duration behind, so the flag must be tested too, or a shock already
  // stopped would be merged into the new one.
  const bool isShocked = m_data->ElectricData.Flag && m_data->ElectricData.Duration > 0;
  const ElectricData before = isShocked ? m_data->ElectricData : ElectricData();
  // Each value takes its own maximum: 5 seconds at 0.2 met by 3 seconds at 0.6 become 5 seconds at
  // 0.6. Toughness shortens only the stun.
  m_data->ElectricData = {true, std::max(before.Duration, duration),
                          std::max(before.StunDuration, stunDuration * m_info.Toughness),
                          std::max(before.Probability, probability)};
}

void EnemyController::StopElectric() { m_data->ElectricData = {.Duration = m_data->ElectricData.Duration}; }

void EnemyController::ApplyGravity(float extra) { m_data->ExtraGravity = extra; }

void EnemyController::Extruding(Vec3 direction, float damage, float duration, IAttacker* attacker) {
  GetTransform().SetForward(-direction);
  Deform({1, 1, 0.2f}, duration);
  Stun(duration);
  // Damage comes last because a deadly hit tears the unit down and clears its deformation; before
  // that, the squeeze would be put on a unit already cleaned up.
  GetDamage(damage, attacker);
}

// A single objecting buff is enough to refuse. Without such buffs the unit is a target.
bool EnemyController::IsTarget(int trapID, bool isDamage) {
  for (ITrapTargetBuff& buff : m_buffController->ApplyBuff<ITrapTargetBuff>())
    if (!buff.OnTrapTarget(trapID, isDamage)) return false;
  return true;
}

Transform* EnemyController::InhalableTransform() { return PortableTransform(); }

bool EnemyController::Inhale() {
  if (!IsEnabled() || IsLocked()) return false;
  // Control, skill and shape are ended while the unit is still active, so it does not come back in
  // the middle of them.
  breakControl();
  m_skillController->Interrupt();
  TakeNormalShape();
  SetActive(false);
  return true;
}

// The tick out of turn lets the nodes of pushes and throws see that they are over.
void EnemyController::breakControl() {
  // The type is already None when the tree ticks, which is what those nodes have to see. Without
  // any control there is no extra tick.
  if (std::exchange(m_data->ControlType, ControlType::None) != ControlType::None) m_behaviorTree->Update();
  if (!m_enemyBullet) return;
  m_data->ShootData.Flag = false;
  m_enemyBullet->Finish();
}

Transform* EnemyController::PortableTransform() { return IsAlive() ? &GetTransform() : nullptr; }

bool EnemyController::Enter() {
  if (!IsEnabled() || IsLocked()) return false;
  bool isTaken = true;
  // &= does not stop at the first refusal, so each portal buff gets asked.
  for (IPortalBuff& buff : m_buffController->ApplyBuff<IPortalBuff>()) isTaken &= buff.IsTransfer();
  if (isTaken) SetActive(false);
  return isTaken;
}

// The counterpart of Enter. Turning both velocities keeps the speed and changes only the heading;
// a running bullet is redirected separately.
void EnemyController::Exit(Vec3 forwardDir, Quat rotation) {
  if (m_enemyBullet && m_enemyBullet->IsEnable()) m_enemyBullet->ChangeDirection(forwardDir);
  m_data->Velocity = rotation * m_data->Velocity;
  m_data->VelocityExtra = rotation * m_data->VelocityExtra;
  SetActive(true);
}

}  // namespace game
