/*
 * Flies an arrow along a curve to a fixed point and deals damage in a circle there. OnCreate has
 * to run before Init, because Init hands the path, target and speed to the drive that OnCreate
 * sets up. When the drive completes, Arrive hurts what Spares lets through and ends in Clear,
 * which tells the listeners.
 */
#include "enemies/flight/Arrow.h"

#include "config/EffectTables.h"
#include "core/TransformExt.h"
#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "engine/picture/TrailRenderer.h"
#include "fx/drives/BezierLinePhysicsDrive.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ElementContainer.h"
#include "traps/chemistry/Elements.h"

namespace game {

REGISTER_CLASS(Arrow)

void Arrow::OnCreate() {
  m_trail = GetComponentInChildren<TrailRenderer>(true);
  m_ec = GetComponentInChildren<ElementContainer>(true);
  m_bezierDrive = &GetOrAddComponent<BezierLinePhysicsDrive>(Owner());
  m_bezierDrive->IsEnablePhysics = false;
  m_bezierDrive->IsFollowDirection = true;
  m_bezierDrive->OnCompleted.Add({this, &Arrow::Arrive});
}

Ice* Arrow::GetIce() const { return m_ec ? dynamic_cast<Ice*>(&m_ec->Element()) : nullptr; }

void Arrow::Init(Vec3 target, float speed, float damage, float damageRange, float decelerateRate,
                 bool isEnemyCamp, TrapBase* parent) {
  GetTransform().SetParent(TerrainManager::Instance().Root_Terrain);
  m_target = target;
  m_damage = damage;
  m_damageRange = damageRange;
  m_isEnemyCamp = isEnemyCamp;
  m_parent = parent;
  if (Ice* ice = GetIce()) {
    // A decelerateRate of 0.5 gives half of TemperatureRange.x, and 0 gives a temperature of 0.
    ice->SetTemperature(static_cast<float>(ChemicalSystemConfig::Get().TemperatureRange.x) * decelerateRate);
    ice->intensity = 1000;
  }
  m_bezierDrive->InitBySpeed(*Path, target, speed);
  // Trail points left from before would draw a streak to the new start.
  if (m_trail) m_trail->Clear();
}

bool Arrow::Spares(Component* victim) const {
  if (!victim) return false;
  if (const auto* unit = victim->As<EnemyController>(); unit && unit->IsEnemyCamp() == m_isEnemyCamp)
    return true;
  // The trap can still spare a unit of the other camp. Without a trap the camp alone decides.
  return m_parent && !m_parent->IsTarget(victim->Owner(), true);
}

void Arrow::Arrive() {
  constexpr int kArrowImpact = 1116, kIceArrowImpact = 1092;
  const Vec3 center = m_target + Vec3::Up() * 0.5f;
  for (IDamageable* victim : CircleCollection::CollectDamageable(center, m_damageRange)) {
    auto* target = dynamic_cast<Component*>(victim);
    if (Spares(target)) continue;
    if (m_parent && target) m_parent->OnAttackEnemy(target->Owner());
    victim->GetDamage(m_damage, m_parent.Get());
  }
  UnitEffects::PlayAt(GetIce() ? kIceArrowImpact : kArrowImpact, center, 2 * m_damageRange);
  Clear();
}

void Arrow::Clear() {
  m_bezierDrive->Clear();
  // The event is emptied before the old listeners are called, so one that subscribes again from
  // its callback stays for the next flight.
  std::exchange(OnCompleted, {})(*this);
}

}  // namespace game
