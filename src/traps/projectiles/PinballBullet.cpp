/*
 * Takes a marble through one run, from its launch to its return to the pool. Init and InitOverview
 * both end in Begin, which resets the state of the run. In play the physics drive then moves the
 * marble and reports falls and rebounds, while contacts of hitArea deal the damage; in the
 * overview the drive stays off and OnFixedStep moves it. Carriers, throwers and pushers act on it
 * through the drive, by switching it or by setting its velocity. A run ends in clear, which
 * m_isActive lets through once.
 */
#include "traps/projectiles/PinballBullet.h"

#include "core/Walls.h"
#include "core/roles/IShifted.h"
#include "enemies/AreaQueries.h"
#include "enemies/skills/moving/EnemySkill_BullDash.h"
#include "engine/base/Random.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/PhysicsDrive.h"
#include "savedata/AchievementManager.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/building/MachineIceWall.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/shooting/Pinball.h"
#include "traps/tiles/IceWall.h"

namespace game {

REGISTER_CLASS(PinballBullet)

namespace {

bool IsBlockOfIce(IDamageable& victim) {
  return dynamic_cast<IceWall*>(&victim) || dynamic_cast<MachineIceWall*>(&victim);
}

}  // namespace

void PinballBullet::OnCreate() {
  m_physicsDrive = GetComponent<PhysicsDrive>();
  m_physicsDrive->OnFallDown.Add({this, &PinballBullet::onFall});
  m_physicsDrive->OnGroundRebound.Add({this, &PinballBullet::onGroundRebound});
  m_physicsDrive->OnWallRebound.Add({this, &PinballBullet::onWallRebound});
  SetSolid(false);
}

// Drive, body, hit area and material are switched together, so that a marble in the pool neither
// moves nor touches anything.
void PinballBullet::SetSolid(bool isSolid) {
  m_physicsDrive->SetEnabled(isSolid);
  GetComponent<CapsuleCollider>()->SetEnabled(isSolid);
  hitArea->SetEnabled(isSolid);
  material->SetActive(isSolid);
}

Vec3 PinballBullet::Velocity() const { return m_physicsDrive->Velocity(); }

// Objects are reused, so each value that a run changes has to be set back here. The run's id mixes
// the instance with the step of its launch: instance 5 in step 3 gets -(1 + 5 + 3 * 1024) = -3078.
// The step is cut to 20 bits, which keeps the product within an int.
void PinballBullet::Begin(Pinball& pinball, Vec3 velocity, float lifeTime) {
  m_parent = &pinball;
  m_isActive = true;
  m_isCarried = m_isThrown = m_isSpeedUp = false;
  m_damageRate = m_curDamageRate = 1;
  m_killCount = 0;
  m_lifeTime = lifeTime;
  // Below 0, where no object has its id, and another one for each run.
  m_runID = -(1 + InstanceId() % 1024 + Time::FixedStepCount() % (1 << 20) * 1024);
  m_physicsDrive->SetVelocity(velocity);
  m_moveSfx = LastingSound(AudioType::trap_effect_stoneroll);
}

void PinballBullet::Init(Pinball& pinball, Vec3 velocity) {
  const TrapInfo_Pinball& values = pinball.Values();
  m_isInOverview = false;
  m_damage = pinball.GetFinalDamage(values.Damage);
  m_hitGroundDamage = pinball.GetFinalDamage(values.HitGroundDamage);
  m_iceWallDamage = pinball.GetFinalDamage(values.IceWallDamage);
  SetSolid(true);
  // The reset comes before Begin, which sets the launch velocity, so it can't undo that velocity.
  m_physicsDrive->ResetDrive();
  // One that sets off within a wall has to get out of it first.
  Collider* wall[1];
  m_physicsDrive->IsTriggerWall =
      Physics::Overlaps(GetComponent<CapsuleCollider>()->GetShape(), wall, WallMask()) == 0;
  Begin(pinball, velocity, values.LifeTime);
}

void PinballBullet::InitOverview(Pinball& pinball, Vec3 velocity) {
  m_isInOverview = true;
  Begin(pinball, velocity, 1);
}

void PinballBullet::OnFrame() {
  const Vec3 axis = m_isActive ? Cross(Vec3::Up(), Velocity()).Normalized() : Vec3();
  // The axis lies level and square to the way, so the model rolls forwards. At rest, or straight
  // up or down, there is no such axis, and the model keeps its rotation.
  if (axis != Vec3())
    model->SetRotation(Quat::AngleAxis(RotateSpeed * Time::Delta(), axis) * model->Rotation());
}

void PinballBullet::OnFixedStep() {
  if (!m_isActive) return;
  if (m_isInOverview) GetTransform().Translate(Velocity() * Time::Delta(), false);
  // The time runs on while the marble is carried. If it runs out then, the marble ends in the
  // first step after it is set down.
  m_lifeTime -= Time::Delta();
  // Who carries it would hand out a marble that is back in its pool.
  if (m_lifeTime >= 0 || m_isCarried) return;
  if (!m_isInOverview) PlayEffect();
  clear(false);
}

void PinballBullet::PlayEffect() { EffectManager::Instance().Play(EffectID, {.pos = model->Position()}); }

void PinballBullet::OnContactEnter(Collider& own, Collider& other) {
  SceneObject& target = other.Owner();
  if (!m_isActive || &own != hitArea || !m_parent->IsTarget(target, true)) return;
  auto* victim = target.Get<IDamageable>();
  if (!victim) return;
  m_parent->OnAttackEnemy(target);
  // The hit uses the rate as it was before this contact, so the first target of a run takes the
  // full damage. The cap below keeps the attenuation from ever raising the rate above 1.
  Hurt(*victim, m_damage * m_curDamageRate);
  const TrapInfo_Pinball& values = m_parent->Values();
  if (values.DamageAttenuation.Rate > 0)
    m_curDamageRate = std::min(values.DamageAttenuation.After(m_curDamageRate), 1.0f);
  PlayEffect();
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_stonebump);
  if (auto* body = target.Get<IShifted>())
    body->Shifted(Velocity().Normalized(), values.Offset, false, &*m_parent);
}

// The push bonus counts for all victims, but ice takes its own damage value in place of the one
// passed in, so earlier contacts don't weaken the blow against it. Ice also never counts as a
// kill; for others, a true result from GetDamage does.
void PinballBullet::Hurt(IDamageable& victim, float damage) {
  if (IsBlockOfIce(victim))
    victim.GetDamage(m_damageRate * m_iceWallDamage, &*m_parent);
  else if (victim.GetDamage(m_damageRate * damage, &*m_parent) && ++m_killCount >= 5)
    AchievementManager::Instance().UnlockAchivement(AchievementType::FIVE_STAR);
}

void PinballBullet::OnContactExit(Collider& own, Collider& other) {
  // This is the other half of the check in Init: a marble launched within a wall gets its wall
  // collisions back when its body leaves one. The hit area is left out because it is larger than
  // the body and has contacts of its own.
  if (m_isActive && &own != hitArea && other.IsAlive() && IsWall(other)) m_physicsDrive->IsTriggerWall = true;
}

void PinballBullet::onGroundRebound() {
  // Dropping the vertical part keeps the marble rolling on the ground instead of hopping. The
  // exchange below makes a throw smash once, at its first landing.
  m_physicsDrive->SetVelocity(Flat(Velocity()));
  if (std::exchange(m_isThrown, false)) hitGround();
}

// Along an axis it would go to and fro between two walls for ever.
void PinballBullet::onWallRebound() {
  // With the default offsets, (5, 0, 0.01) is turned by 10 to 30 degrees to either side, while (5,
  // 0, 1) is left as it is.
  const Vec3 velocity = Velocity();
  if (std::abs(velocity.x) >= 0.02f && std::abs(velocity.z) >= 0.02f) return;
  const float angle = Random::Range(RandomOffset.x, RandomOffset.y);
  m_physicsDrive->SetVelocity(Quat::Euler(0, Random::Value() < 0.5f ? -angle : angle, 0) * velocity);
}

void PinballBullet::hitGround() {
  const Vec3 place = GetTransform().Position();
  const float range = m_parent->Values().HitGroundRange;
  CameraController::Instance().Shake(0.15f, 0.03f, 0.1f, true);
  EffectManager::Instance().Play(SharedEffect::kHeavyImpact, {.pos = place, .scale = Vec3::One() * range});
  // Contacts made earlier in the run don't lower this damage, though a push has raised it.
  for (IDamageable* victim : CircleCollection::CollectDamageable(place, range)) {
    Hurt(*victim, m_hitGroundDamage);
    if (auto* body = dynamic_cast<IShifted*>(victim)) body->Shifted(Vec3::Up(), 0.5f, false, &*m_parent);
  }
}

// The exchange makes a second call do nothing, so one run can't put the object into the pool
// twice. The trap is told last, when the marble is already switched off and recycled.
void PinballBullet::clear(bool isDestroy) {
  if (!std::exchange(m_isActive, false)) return;
  m_moveSfx.Stop();
  if (!isDestroy) {
    StopAllTweenImmediately(GetTransform());
    material->ResetMaterial();
    SetSolid(false);
    TrapManager::Recycle(PoolKey, Owner());
  }
  // Not while the level is cleared away: it would load a new one.
  if (m_parent && !isDestroy) m_parent->OnPinballBulletClear();
}

void PinballBullet::SetCarried(bool isCarried) {
  m_isCarried = isCarried;
  m_physicsDrive->SetEnabled(!isCarried);
}

bool PinballBullet::Enter() {
  // The drive is off while the marble is carried, pooled or only shown. Refusing it then keeps a
  // second carrier from taking it.
  if (!m_physicsDrive->IsEnabled()) return false;
  SetCarried(true);
  return true;
}

void PinballBullet::Exit(Vec3 forwardDir, Quat) {
  SetCarried(false);
  // The marble keeps its speed and takes only the new direction, so forwardDir has to be of length
  // 1. This relies on the drive keeping its velocity while it was off.
  m_physicsDrive->SetVelocity(forwardDir * Velocity().Length());
}

// Only direction and distance count here; the thrower's damage, range and speed are not used.
void PinballBullet::Throw(Vec3 dir, float distance, float, float, float, IAttacker* attacker) {
  SetCarried(false);
  Thrown(GetTransform().Position(), dir * distance, 45, attacker);
}

// Finds the velocity that lands the marble at the displacement from origin, measured from where it
// is now. For 5 ahead on the same level at 45 degrees, rise is 5 and time is sqrt(5 * 2 / 10) = 1,
// so it leaves at 5 forwards and 5 upwards. The constant has to match the pull that acts on the
// marble in flight. A time of 0 would divide by zero, so it gives no velocity.
void PinballBullet::Thrown(Vec3 origin, Vec3 displacement, float angle, IAttacker*) {
  constexpr float kGravity = 10;
  const Vec3 way = origin + displacement - GetTransform().Position(), level = Flat(way);
  const float rise = std::tan(angle * kDegreesToRadians) * level.Length();
  const float time = std::sqrt(std::abs(rise - way.y) * 2 / kGravity);
  m_physicsDrive->SetVelocity(time > 0 ? (level + Vec3::Up() * rise) / time : Vec3());
  m_isThrown = true;
}

void PinballBullet::Pushed(Vec3 direction, float, IAttacker*) {
  if (!m_isActive) return;
  float speed = Velocity().Length();
  // Only the first push of a run adds speed and damage; later ones just turn the marble. With a
  // velocity rate of 0.5, a speed of 8 becomes 12 and stays 12 at the next push.
  if (!std::exchange(m_isSpeedUp, true)) {
    m_damageRate = 1 + m_parent->Values().DamageIncreaseRate;
    speed *= 1 + m_parent->Values().VelocityIncreaseRate;
  }
  m_physicsDrive->SetVelocity(direction * speed);
}

bool PinballBullet::GetDamage(float, IAttacker* attacker) {
  if (!m_isActive || !dynamic_cast<EnemySkill_BullDash*>(attacker)) return false;
  PlayEffect();
  clear(false);
  return true;
}

}  // namespace game
