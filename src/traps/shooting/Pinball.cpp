/*
 * Keeps one marble, turns towards a target and rolls the marble at it. FillBullet puts a marble on
 * ballPivot, FindTarget updates m_target, and Aim turns that into a level direction for both the
 * turning and the shot. Shoot hands the marble over and sets m_isShootedBullet, which blocks
 * loading and triggering until the marble reports back through OnPinballBulletClear.
 */
#include "traps/shooting/Pinball.h"

#include "core/Walls.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapTools.h"
#include "traps/projectiles/PinballBullet.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(Pinball)
REGISTER_ASSET(TrapInfo_Pinball)

void Pinball::Place_() {
  TrapBase::Place_();
  FillBullet();
}

void Pinball::ShowAttackArea(bool enable) { ShowCircleArea(*this, trigger->radius, enable); }

// By itself it shoots where it has turned to last.
TrapPlaceInfo Pinball::PlaceInfo() const {
  TrapPlaceInfo info = TrapBase::PlaceInfo();
  const int degrees = RoundToInt(GetTransform().LocalEulerAngles().y) % 360;
  // Brings the angle into 0 to 359: -90 becomes 270, and 359.7 rounds to 360 and becomes 0.
  if (!IsMoving) info.RotateY = static_cast<float>((degrees + 360) % 360);
  return info;
}

void Pinball::ShowOverviewAttack() {
  if (m_isShootedBullet) return;
  TrapBase::ShowOverviewAttack();
  FillBullet();
}

void Pinball::FillBullet() {
  // Safe to call repeatedly: it does nothing while a marble lies ready or is still rolling.
  if (m_bullet || m_isShootedBullet) return;
  const std::string key = m_isInOverview
                              ? "Traps/Widget/PinballBullet_View.prefab"
                              : Format("Traps/Widget/PinballBullet_Lv{0}.prefab", Info->BaseInfo.Level);
  m_bullet = PopWidget<PinballBullet>(key);
  if (!m_bullet) return;
  m_bullet->PoolKey = key;
  Transform& ball = m_bullet->GetTransform();
  ball.SetParent(ballPivot, false);
  ball.SetLocalPosition({});
  ball.SetLocalRotation({});
  ball.SetLocalScale(Vec3::One());
  if (m_isInOverview) ShowInLab(ball.Owner());
  ball.Owner().SetActive(true);
}

bool Pinball::IsWallWithin(Vec3 way) const {
  // The ray is as long as the way itself, so walls beyond the target don't count. A zero way has
  // no direction to cast along and counts as free.
  return way != Vec3() &&
         Physics::Raycast(GetTransform().Position() + Vec3(0, 0.5f, 0), way, way.Length(), WallMask());
}

bool Pinball::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  return !IsWallWithin(other.GetTransform().Position() - GetTransform().Position()) &&
         TrapBase::OnTrapTrigger(other, triggerObject, isEnter);
}

void Pinball::FindTarget() {
  const Transform& place = GetTransform();
  if (SceneObject* nearest = NearestDamageable(m_inTrapTriggerGameObjects, place.Position()))
    m_target = nearest->GetTransform().Position();
  if (m_target) return;
  // Reached just when there has never been a target. It takes the first side without a wall within
  // one unit, in the order ahead, right, back, left; if all four are walled in, m_target stays
  // empty and TriggerCondition fails.
  for (const Vec3 way : {place.Forward(), place.Right(), -place.Forward(), -place.Right()}) {
    if (IsWallWithin(way)) continue;
    m_target = place.Position() + way;
    return;
  }
}

// Straight ahead too when its target stands right on it.
Vec3 Pinball::Aim() const {
  const Vec3 ahead = Flat(GetTransform().Forward()).Normalized();
  if (!m_target || IsAutoAttack()) return ahead;
  const Vec3 way = LevelWay(GetTransform().Position(), *m_target).Normalized();
  return way == Vec3() ? ahead : way;
}

bool Pinball::TriggerCondition() {
  FindTarget();
  return m_target && !m_isShootedBullet;
}

void Pinball::OnFixedUpdate() {
  // It turns by itself only while waiting; during an attack the tween from AttackDelay has the
  // rotation.
  if ((!m_isWaiting && !m_isWaitTrigger) || IsAutoAttack() || m_isInOverview) return;
  FindTarget();
  GetTransform().SetRotation(
      RotateTowards(GetTransform().Rotation(), Quat::LookRotation(Aim()), MaxRotateDeltaDegree));
}

bool Pinball::AttackDelay() {
  if (IsAutoAttack()) return false;
  // Within 5 degrees there is nothing worth turning for, and true skips the delay. Otherwise the
  // tween takes nine tenths of it, 0.9 seconds of 1, so the turn is over before the shot.
  if (Angle(GetTransform().Forward(), Aim()) < 5) return true;
  DoRotation(GetTransform(), Quat::LookRotation(Aim()), Info->DelayTime * 0.9f, TweenMode::Parabola);
  return false;
}

void Pinball::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  PlaySound(AudioType::trap_effect_stonelaunch);
}

void Pinball::BackStateEnter() {
  if (m_bullet) Shoot();
  TrapBase::BackStateEnter();
}

void Pinball::Shoot() {
  m_isShootedBullet = true;
  PinballBullet& ball = *std::exchange(m_bullet, nullptr);
  if (m_isInOverview) return ball.InitOverview(*this, Aim() * 5);
  // Under the map root the marble no longer follows ballPivot when the trap turns.
  ball.GetTransform().SetParent(MapRoot());
  ball.GetTransform().SetPosition(GetTransform().Position());
  ball.Init(*this, Aim() * Values().ShootVlocity);
}

void Pinball::OnPinballBulletClear() {
  m_isShootedBullet = false;
  // Cooldown and marble may end in either order. If the cooldown ends first, its FillBullet does
  // nothing and this one loads; if the marble goes first, OnCDFinish does it.
  if (!IsDestroy() && IsActiveAndEnabled() && m_isWaitTrigger) FillBullet();
}

}  // namespace game
