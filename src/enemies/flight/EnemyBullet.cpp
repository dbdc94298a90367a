/*
 * Carries a unit through a timed flight and puts it back on its feet at the end. Init stores the
 * shot and opens the flight; from then until Finish, IsEnable holds and lets OnFixedStep and the
 * contacts act. Wind replaces m_velocity and starts a turn, during which the unit stays in place
 * while its time runs on. Time, death, a wall or a second quick reversal lead to Finish, which
 * restores pose and scale before it calls the action.
 */
#include "enemies/flight/EnemyBullet.h"

#include "config/GlobalSetting.h"
#include "core/MathExt.h"
#include "core/Walls.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/MoveNodes.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystemUtility.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

REGISTER_CLASS(EnemyBullet)

void EnemyBullet::OnCreate() {
  m_controller = GetComponent<EnemyController>();
  m_materialContainer = GetComponentInChildren<MaterialContainer>();
}

void EnemyBullet::Init(TrapBase* trap, Vec3 dir, float offset, float damage, float distance, float velocity,
                       Delegate<void()> action) {
  m_trap = trap;
  m_dir = dir;
  m_offset = offset;
  m_damage = damage;
  m_action = std::move(action);
  m_isInit = true;
  m_isFinish = m_isRotating = false;
  m_originIntensity = velocity;
  m_velocity = dir * velocity;
  // Range is kept as time: a distance of 12 at velocity 8 gives 1.5 seconds. Velocity 0 gives 0,
  // so the first step ends the flight.
  m_duration = velocity > 0 ? distance / velocity : 0;
  m_timer = m_reverseTimeStamp = 0;
  m_reverseTime = 0;
  m_dmgRate = 1;
  if (const auto* config = trap ? dynamic_cast<const IDamageAttenuation*>(trap->Info.get()) : nullptr)
    m_attenuation = config->GetAttenuation();

  ListenToWind(true);
  GetTransform().SetUp(dir);
  m_effect = UnitEffects::Attach(*m_controller, TrailEffectID, m_controller->Center());
  Shrink();
}

// Until it fits the barrel.
void EnemyBullet::Shrink() {
  constexpr float maxSize = 0.6f, maxHeight = 0.9f;
  const Vec3 scale = m_controller->NormalScale();
  // A body of radius 0.9 and height 1.2 gets min(1, 0.67, 0.75) = 0.67. The 1 keeps a small unit
  // from being enlarged.
  const float factor = std::min(
      {1.0f, maxSize / m_controller->GetBodyRadius(scale), maxHeight / m_controller->GetBodyHeight(scale)});
  m_scaleTween = DoScale(GetTransform(), scale * factor, 0.3f, TweenMode::Parabola);
}

void EnemyBullet::OnFixedStep() {
  constexpr float RotateSpeed = 450;
  if (!IsEnable()) return;
  m_timer += Time::Delta();
  if (m_isRotating) Turn();
  GetTransform().Rotate(Vec3::Up() * (RotateSpeed * Time::Delta()));
  // This comes before the return for a turning unit, so a turn uses up range: 0.2 seconds at
  // velocity 8 cost 1.6.
  if (m_timer >= m_duration || m_controller->IsDead()) return Finish();
  if (m_isRotating) return;
  GetTransform().Translate(m_velocity * Time::Delta(), false);
  StopAtWall();
}

void EnemyBullet::StopAtWall() {
  using Enemy::Behaviors::kAnkle;
  const int walls = WallMask();
  const Vec3 direction = m_velocity.Normalized();
  // The unit's up axis lies along the flight, so its body height is the length to look ahead.
  const RayHit wall =
      Physics::Raycast(m_controller->Bottom() + kAnkle, direction, m_controller->GetBodyHeight(), walls);
  if (!wall) return;
  // Finish moves the unit and sets it upright, so the distance to the wall has to be measured
  // again from the new place.
  Finish();
  const RayHit face =
      Physics::Raycast(GetTransform().Position() + kAnkle, direction, Physics::kEndless, walls);
  const float halfWidth = m_controller->BodyBoundsSize.x * m_controller->BodySize() / 2;
  // With the wall 1.5 away and a half width of 0.4 the unit moves on by 1.1 and touches it. If the
  // second ray meets another collider, it stays where Finish put it.
  if (face.collider == wall.collider)
    GetTransform().Translate(direction * (face.distance - halfWidth), false);
}

void EnemyBullet::OnContactStay(Collider&, Collider& other) {
  static const int units = Layers::Find("Player");
  if (IsEnable() && other.Owner().Layer() == units) Hurt(other.Owner());
}

void EnemyBullet::Hurt(SceneObject& other) {
  IDamageable* victim = other.Get<IDamageable>();
  // A contact is reported step after step while it lasts; an id in the list ends the damage.
  if (!victim || std::ranges::count(HurtList, other.InstanceId()) > 0) return;
  victim->GetDamage(m_dmgRate * m_damage, m_trap.Get());
  // This victim has taken the old rate; the lowered one applies from the next hit.
  m_dmgRate = m_attenuation.After(m_dmgRate);
  IShifted* shoved = other.Get<IShifted>();
  if (!shoved) return;
  HurtList.push_back(other.InstanceId());
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_dash);
  const Vec3 towards = other.GetTransform().Position() - GetTransform().Position();
  // The shove goes square to the flight, towards the side on which the victim stands. Flying along
  // (0,0,1) with the victim at (2,0,3) from here, the inner product gives (0,1,0) and the outer
  // one (1,0,0).
  const Vec3 aside = Cross(Cross(m_dir, Flat(towards)).Normalized(), m_dir).Normalized();
  shoved->Shifted(aside, m_offset, false, m_trap.Get());
}

// Marked first: its own damage may kill the unit, which ends the flight again.
void EnemyBullet::Finish() {
  if (!IsEnable()) return;
  m_isFinish = true;
  GetTransform().SetPosition(m_controller->Center());
  GetTransform().SetUp(Vec3::Up());
  m_scaleTween.StopImmediately();
  GetTransform().SetLocalScale(m_controller->NormalScale());
  ListenToWind(false);
  if (IsGetSelfDamage) m_controller->GetDamage(m_damage, m_trap.Get());
  m_effect.Stop();
  TrailEffectID = ORIGIN_EFFECT_ID;
  // Called last, so the action finds the unit upright, at normal scale and with its own damage
  // taken.
  if (m_action) m_action();
}

// Nobody is left to stand up, or to be hurt.
void EnemyBullet::OnDestroy() {
  if (IsEnable()) ListenToWind(false);
  m_isFinish = true;
  m_effect.Stop();
}

// Takes effect at once and drops a turn in progress. The direction should have length 1, since it
// is multiplied by the speed; the time already flown still counts.
void EnemyBullet::ChangeDirection(Vec3 direction) {
  GetTransform().SetUp(direction);
  m_isRotating = false;
  m_velocity = direction * m_originIntensity;
}

void EnemyBullet::ListenToWind(bool isListening) {
  if (!m_materialContainer) return;
  auto& onMove = m_materialContainer->Material().OnMove;
  // Removing first keeps a repeated Init from subscribing twice, which would handle one wind event
  // two times.
  onMove.Remove({this, &EnemyBullet::OnWind});
  if (isListening) onMove.Add({this, &EnemyBullet::OnWind});
}

void EnemyBullet::OnWind(TriggerState state, Wind& wind) {
  const auto turn = [this](Vec3 direction, Vec3 position) {
    m_velocity = direction * m_originIntensity;
    StartTurn(direction);
    GetTransform().SetPosition(position);
  };
  WindCalculate::Calculate(
      wind, state, m_velocity, m_controller->Center(), [this] { Reverse(); }, turn);
}

// Between two winds it would never get anywhere.
void EnemyBullet::Reverse() {
  m_velocity = -m_velocity;
  StartTurn(m_velocity.Normalized());
  const bool isSoon = Time::Now() - m_reverseTimeStamp <= GlobalSetting::Get().ReverseDuration;
  // The first reversal counts 1 and the unit flies back. Another within ReverseDuration counts 2
  // and ends the flight; a later one starts again at 1.
  m_reverseTime = isSoon ? m_reverseTime + 1 : 1;
  m_reverseTimeStamp = Time::Now();
  if (m_reverseTime > 1) Finish();
}

void EnemyBullet::StartTurn(Vec3 direction) {
  m_startDir = GetTransform().Forward();
  m_targetDir = direction;
  m_turnDirTimer = 0;
  m_isRotating = true;
}

void EnemyBullet::Turn() {
  constexpr float kTurnTime = 0.2f;
  m_turnDirTimer += Time::Delta();
  // At 0.1 seconds the blend is 0.5. The step that passes 0.2 sets the exact target direction
  // instead, so the factor doesn't exceed 1.
  m_isRotating = m_turnDirTimer <= kTurnTime;
  GetTransform().SetUp(m_isRotating ? Slerp(m_startDir, m_targetDir, m_turnDirTimer / kTurnTime)
                                    : m_targetDir);
}

}  // namespace game
