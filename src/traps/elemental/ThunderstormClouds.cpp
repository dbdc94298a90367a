/*
 * OnFixedStep moves the model round the four corners and bobs it up and down while m_isMove is
 * set. An attack goes through AttackDelay, which fixes the target point, PreForwardStateEnter,
 * which halts the cloud and grows the bolt in its hand, and ForwardStateEnter, which lets the bolt
 * go. BackStateExit sets the cloud moving again. One Thunder object, taken in Place_, serves for
 * all these throws.
 */
#include "traps/elemental/ThunderstormClouds.h"

#include "core/Chance.h"
#include "core/TransformExt.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/projectiles/Thunder.h"

namespace game {

REGISTER_CLASS(ThunderstormClouds)
REGISTER_ASSET(TrapInfo_ThunderstormClouds)

namespace {
// From the middle of its cell, in cells.
constexpr float kCloudCorner = 0.35f;
// The corners must stay in order around the cell: updateTranslate takes the one before the target
// as its start, and rotateDirLerp relies on quarter turns between neighbours.
constexpr std::array<Vec3, 4> kCloudCorners{{{-kCloudCorner, 0, -kCloudCorner},
                                             {-kCloudCorner, 0, kCloudCorner},
                                             {kCloudCorner, 0, kCloudCorner},
                                             {kCloudCorner, 0, -kCloudCorner}}};
}  // namespace

void ThunderstormClouds::Place_() {
  TrapBase::Place_();
  m_thunder = PopWidget<Thunder>("Traps/Widget/Thunder.prefab");
  if (m_thunder) m_thunder->GetTransform().SetParent(m_handRoot, false);
  m_originYPos = m_model->LocalPosition().y;
  m_isMove = true;
}

void ThunderstormClouds::ShowOverviewAttack() { ShowOverviewPose(); }

void ThunderstormClouds::OnFixedStep() {
  TrapBase::OnFixedStep();
  if (!m_isMove || IsMoving) return;
  updateTranslate();
  updateFloat();
}

void ThunderstormClouds::updateTranslate() {
  m_timer += Time::Delta();
  const float t = m_timer / m_moveDuration;
  const Vec3 from = kCloudCorners[(m_targetIndex + 3) % 4];
  // m_floatTimer is not reset at corners, so this widens the path once and then stays 1. After 0.8
  // of 1.6 seconds the cloud is halfway along its first side, but at 0.175 cells from the middle
  // instead of 0.35.
  const float spread = Clamp01(m_floatTimer / m_moveDuration);  // it sets out from the middle
  const Vec3 place = Lerp(from, kCloudCorners[m_targetIndex], t) * (CellSize() * spread);
  m_model->SetLocalPosition({place.x, m_model->LocalPosition().y, place.z});
  m_model->SetLocalRotation(Quat::LookRotation(rotateDirLerp(t, 0.2f, from)));
  if (t <= 1) return;
  m_timer = 0;
  m_targetIndex = (m_targetIndex + 1) % 4;
}

// Along the side, with half of each corner's turn within the radius of either end.
Vec3 ThunderstormClouds::rotateDirLerp(float t, float radius, Vec3 startPos) {
  // With a radius of 0.2, blend is 0 at the start, 0.25 at t = 0.1, 0.5 along the middle and 1 at
  // the end. That turns the corner's direction by 0, 22.5, 45 and 90 degrees; 45 faces along the
  // side, and 90 is where the next side begins, so the heading doesn't jump.
  const float blend = (InverseLerp(0, radius, t) + InverseLerp(1 - radius, 1, t)) / 2;
  const Vec3 down = -Vec3::Up();
  return Cross(Slerp(startPos, Cross(startPos, down), blend), down).Normalized();
}

void ThunderstormClouds::updateFloat() {
  m_floatTimer += Time::Delta();
  TransformExt::SetLocalPositionY(*m_model, m_originYPos + 0.1f * std::sin(8 * m_floatTimer));
}

bool ThunderstormClouds::AttackDelay() {
  const Targets& targets = m_inTrapTriggerGameObjects;
  // With nobody in the trigger the bolt is aimed below the cloud itself. The point is fixed now,
  // so a thief who walks on is not followed.
  const Transform& target = targets.empty() ? *m_model : AnyOf(targets)->GetTransform();
  m_attackTarget = OnWalkingHeight(target.Position());
  PlaySound(AudioType::trap_hit_thunder_ready);
  return false;
}

void ThunderstormClouds::PreForwardStateEnter() {
  m_isMove = false;
  if (const Vec3 way = LevelWay(m_model->Position(), m_attackTarget); way != Vec3())
    DoForwardAxis(*m_model, way.Normalized(), 0.3f);
  if (!m_thunder) return;
  m_thunder->Clear();  // its last flight may never have met the ground
  Transform& bolt = m_thunder->GetTransform();
  // The last throw left the bolt under the trap root, so it is put back in the hand and its pose
  // cleared before it grows from nothing.
  bolt.SetParent(m_handRoot, false);
  bolt.SetLocalPosition({});
  bolt.SetLocalRotation({});
  bolt.SetLocalScale({});
  bolt.Owner().SetActive(true);
  DoScale(bolt, Vec3::One(), 0.15f);
}

void ThunderstormClouds::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  if (!m_thunder) return;
  const auto& config = Config<TrapInfo_ThunderstormClouds>();
  // Out of the hand, the bolt no longer follows the cloud's movements while it flies.
  m_thunder->GetTransform().SetParent(&TrapManager::Instance().GetTrapRoot());
  m_thunder->Init(*this, m_attackTarget, config.ThunderVelocity, GetFinalDamage(config.Damage),
                  config.ThunderExplodeRange);
}

void ThunderstormClouds::BackStateExit() {
  TrapBase::BackStateExit();
  // m_timer and m_targetIndex were kept through the attack, so the circling resumes at the same
  // point of the side.
  m_isMove = true;
}

}  // namespace game
