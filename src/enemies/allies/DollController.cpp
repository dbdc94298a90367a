/*
 * Puts a doll in a unit's place and ties their fates together. Replace hides the unit, shrunk and
 * inactive, as a child of the doll, so it is carried along. Then either the time runs out and
 * PlaceParent lets it out where the doll stands, or one of them dies and the other follows.
 */
#include "enemies/allies/DollController.h"

#include "core/assets/AssetsManager.h"
#include "enemies/UnitEffects.h"

namespace game {

REGISTER_CLASS(DollController)

namespace {

void PuffAround(const EnemyController& unit, float height) {
  constexpr int kDollPuff = 1119;
  UnitEffects::PlayAt(kDollPuff, unit.Center(), 1.2f * height);
}

}  // namespace

void DollController::Replace(EnemyController& parent, float duration) {
  if (!IsAlive() || !parent.IsAlive()) return;
  // Comes before the height is read, so the puff is sized for his normal shape.
  parent.TakeNormalShape();
  const float height = parent.GetBodyHeight();
  Transform& inside = parent.GetTransform();
  GetTransform().SetPosition(inside.Position());
  GetTransform().SetRotation(inside.Rotation());
  inside.SetParent(&GetTransform());
  inside.SetLocalScale({});
  parent.SetActive(false);
  m_parent = &parent;
  ResetTimer(duration);
  PuffAround(parent, height);
}

void DollController::ResetTimer(float duration) {
  m_duration = duration;
  m_timer = 0;
}

void DollController::OnFixedUpdate() {
  if (IsDead()) return;
  if (!m_parent || m_parent->IsDead()) return Kill(false);
  if ((m_timer += Time::Delta()) > m_duration && m_duration != -1) PlaceParent();
}

void DollController::PlaceParent() {
  // The flag lets this happen once, even if it is called again before the doll is gone.
  if (!m_parent || std::exchange(m_isShed, true)) return;
  Transform& inside = m_parent->GetTransform();
  inside.SetLocalPosition({});
  // He must leave the doll before it is destroyed, or he would go with it. His scale is set
  // afterwards, because it is relative to the new parent.
  inside.SetParent(GetTransform().Parent());
  inside.SetLocalScale(m_parent->NormalScale());
  m_parent->SetActive(true);
  PuffAround(*this, m_parent->GetBodyHeight());
  // Its object stays until the frame ends.
  SetActive(false);
  AssetsManager::Instance().DestroyGameobject(&Owner());
}

bool DollController::GetDamage(float damage, IAttacker* attacker) {
  // Once he is out, the doll can linger until the frame ends, and hits on it no longer count.
  return !m_isShed && EnemyController::GetDamage(damage, attacker);
}

bool DollController::ProcessDead() {
  if (!EnemyController::ProcessDead()) return false;
  if (!m_parent || m_isShed) return true;
  m_parent->GetTransform().SetLocalPosition({});
  // Passes on whether the player made the kill, so that his death counts as the doll's did.
  m_parent->Kill(m_isDeadByPlayer);
  // He takes no step in which he could do it himself.
  m_parent->ProcessDead();
  return true;
}

}  // namespace game
