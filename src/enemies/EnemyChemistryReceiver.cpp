/*
 * Links a unit with the chemical material of its body, in both directions. What happens to the
 * material, such as fire, frost, poison, current or wind, becomes a state of the unit, and when a
 * burn, frost or poison buff of the unit ends, the material is told to end it too. Bind connects
 * the two, and Clear resets the material, takes its handlers off and lets the container go. The
 * class also puts the ice and electric looks on the unit and takes them off again.
 */
#include "enemies/EnemyChemistryReceiver.h"

#include "config/EffectTables.h"
#include "config/GlobalSetting.h"
#include "enemies/EnemyController.h"
#include "enemies/corpses/Corpse.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/Elements.h"
#include "traps/chemistry/MaterialContainer.h"

namespace game {

namespace {
constexpr int kIceSkinEffect = 1112, kIceCoatEffect = 1067;
}

// The one list of material events and their handlers. Bind adds and Clear removes by it, so an
// event entered here is covered by both, while one connected elsewhere would stay connected after
// Clear.
template <class Connect>
void EnemyChemistryReceiver::ForMaterialEvents(const Connect& connect) {
  using Self = EnemyChemistryReceiver;
  MaterialBase& material = m_materialContainer->Material();
  connect(material.OnConductElectricity, &Self::OnConductElectricity);
  connect(material.OnElectricityStop, &Self::OnElectricityStop);
  connect(material.OnBurn, &Self::OnBurn);
  connect(material.OnExtinguish, &Self::OnExtinguish);
  connect(material.OnTemperature, &Self::OnTemperature);
  connect(material.OnPoison, &Self::OnPoison);
  connect(material.OnEndPoison, &Self::OnEndPoison);
  connect(material.OnFrozen, &Self::OnFrozen);
  connect(material.OnMelt, &Self::OnMelt);
  connect(material.OnMove, &Self::OnMove);
  connect(material.OnAttachElement, &Self::OnAttachElement);
}

void EnemyChemistryReceiver::Bind(EnemyController* controller, MaterialContainer* container) {
  // A second Bind while a container is held does nothing, or each handler would be added twice and
  // run twice for one event.
  if (!controller || !container || m_materialContainer) return;
  m_enemyController = controller;
  m_materialContainer = container;
  // Holds the renderers that the unit has at this moment; the electric look is put on these.
  for (const auto& renderer : controller->GetRenderers()) m_skins.push_back({renderer});
  ForMaterialEvents([this](auto& event, auto handler) { event.Add({this, handler}); });
  controller->OnBurnBuffEnd.Add({this, &EnemyChemistryReceiver::Extinguish});
  controller->OnFrozenBuffEnd.Add({this, &EnemyChemistryReceiver::Melt});
  controller->OnPoisonBuffEnd.Add({this, &EnemyChemistryReceiver::EndPoison});
  controller->OnElectric.Add({this, &EnemyChemistryReceiver::Electric});
}

void EnemyChemistryReceiver::SetActive(bool active) {
  if (m_materialContainer) m_materialContainer->SetActive(active);
}

void EnemyChemistryReceiver::ResetMaterialContainer() {
  if (m_materialContainer) m_materialContainer->ResetMaterial();
}

void EnemyChemistryReceiver::Clear() {
  // The container is null after the first Clear, so another one ends here.
  if (!m_materialContainer) return;
  SetActive(false);
  // Runs while the handlers are still connected, so whatever events the reset raises still reach
  // the unit.
  ResetMaterialContainer();
  ForMaterialEvents([this](auto& event, auto handler) { event.Remove({this, handler}); });
  // Has to come before m_skins is cleared, since it walks that list to put the former materials
  // back.
  RemoveElectricLook();
  m_iceSkin.Hide(*m_enemyController);
  m_skins.clear();
  m_materialContainer->Material().Container = nullptr;  // or the two would keep each other
  m_materialContainer = nullptr;
}

// From the material to the unit

void EnemyChemistryReceiver::OnConductElectricity(Electricity& electricity) {
  const ElectricBuffData shock = electricity.Shock();
  m_enemyController->Electric(shock.Duration, shock.ShockDuration, shock.Probability);
}

void EnemyChemistryReceiver::OnBurn(Fire* fire) {
  EnemyController& unit = *m_enemyController;
  // Fire on a poisoned unit sets off the poison and starts no burn.
  if (unit.PoisonState()) return Explode();
  // A fire without data of its own, or none at all, burns with the damage and duration of the
  // config.
  const auto* burn = fire ? fire->BuffData<BurnBuffData>() : nullptr;
  const float damage = burn ? burn->Damage : ChemicalSystemConfig::Get().BurnDamage;
  const float duration = burn ? burn->Duration : ChemicalSystemConfig::Get().BurnDuration;
  // A unit that burns already gets new damage and time instead of a second burn. The trap is
  // passed on just when a burn begins.
  if (unit.IfBeInBurning())
    unit.ChangeBurnTime(damage, duration);
  else
    unit.Burn(damage, duration, burn ? burn->Trap.Get() : nullptr);
}

// Only the unit itself is hurt.
void EnemyChemistryReceiver::Explode() {
  EnemyController& unit = *m_enemyController;
  // Worked out first, because OnEndPoison lets go of m_poison.
  const float damage = ExplodeCalculate::GetExplodeDamage(m_poison ? m_poison->As<Poison>() : nullptr);
  const float radius = unit.GetBodyRadius() * ChemicalSystemConfig::Get().PoisonExplodeRangeFactor;
  EffectManager::Instance().Play(ExplodeCalculate::kEffect,
                                 {.pos = unit.Center(), .scale = Vec3::One() * radius});
  unit.StopPoison();
  EndPoison();  // or the poison that it carries would go off in the same fire
  // Comes last, when the poison is over on both sides, in case the unit dies of it.
  unit.GetDamage(damage, &ElementAttacker::Default());
}

// The ice look changes only where the temperature crosses zero: from 5 to -10 shows it, from -10
// to -20 leaves it, and from -20 to 0 hides it.
void EnemyChemistryReceiver::OnTemperature(float temperature) {
  const bool wasCold = std::exchange(m_lastTemperature, temperature) < 0;
  if (temperature < 0 && !wasCold) m_iceSkin.Show(*m_enemyController, kIceSkinEffect, kIceCoatEffect);
  if (temperature >= 0 && wasCold) m_iceSkin.Hide(*m_enemyController);
  // At 0 degrees there is nothing to tell, but that the cold is over.
  if (temperature > 0 || (temperature == 0 && !wasCold)) return;
  // The rate is 0 at the threshold and 1 at 0 degrees. With a threshold of -50, a temperature of
  // -25 gives 0.5.
  const float rate = InverseLerp(ChemicalSystemConfig::Get().FrozenThreshold, 0, temperature);
  // Lasts for three frames' time, so it runs out by itself unless further temperature events renew
  // it.
  m_enemyController->Decelerate(rate, Time::Delta() * 3, "Default");
}

void EnemyChemistryReceiver::OnPoison(Poison& poison) {
  // Kept for Explode, which takes the damage from it.
  m_poison = poison.Shared();
  const ChemicalSystemConfig& config = ChemicalSystemConfig::Get();
  // Takes the attacker's place where the poison names no trap, so Poison is given an attacker in
  // every case.
  IAttacker* const nobody = &ElementAttacker::Default();
  if (const auto* dose = poison.BuffData<PoisonBuffData>())
    m_enemyController->Poison(dose->Damage, dose->DecelerateRate, dose->Duration,
                              dose->Trap ? dose->Trap.Get() : nobody);
  else
    m_enemyController->Poison(config.PoisonDamage, config.PoisonDecelerationRate, config.PoisonDuration,
                              nobody);
}

void EnemyChemistryReceiver::OnEndPoison() {
  // Dropped first, so a later explosion can't use a poison that has ended.
  m_poison = nullptr;
  m_enemyController->StopPoison();
}

void EnemyChemistryReceiver::OnElectricityStop() { m_enemyController->StopElectric(); }
void EnemyChemistryReceiver::OnExtinguish() { m_enemyController->StopBurn(); }
void EnemyChemistryReceiver::OnMelt() { m_enemyController->UnFrozen(); }

void EnemyChemistryReceiver::OnFrozen() {
  m_enemyController->Frozen(ChemicalSystemConfig::Get().FrozenDuration, false);
}

void EnemyChemistryReceiver::OnMove(TriggerState triggerState, Wind& wind) {
  m_enemyController->Move(triggerState, wind);
}

// Poison passes a soldier by, so no cure frees him of what he carries.
void EnemyChemistryReceiver::OnAttachElement(ElementBase& element) {
  if (!m_enemyController->IsEnemyCamp()) element.SetLifeTime(GlobalSetting::Get().AttachTrapElementDuration);
}

// From the unit to the material

template <class Role>
Role* EnemyChemistryReceiver::MaterialAs() const {
  // Null when no container is held or the material doesn't have this role, and the three callers
  // below then do nothing. The unit's own events stay connected after Clear, so such calls can
  // still arrive.
  return m_materialContainer ? m_materialContainer->Material().As<Role>() : nullptr;
}

void EnemyChemistryReceiver::Extinguish() {
  if (auto* body = MaterialAs<ICombustible>()) body->Extinguish();
}

void EnemyChemistryReceiver::Melt() {
  if (auto* body = MaterialAs<IFrozen>()) body->Melt();
}

void EnemyChemistryReceiver::EndPoison() {
  if (auto* body = MaterialAs<IPoisonable>()) body->EndPoison();
}

// Looks

void EnemyChemistryReceiver::Electric(bool isStart) {
  // Without a container a start counts as a stop, so a unit that has been cleared doesn't get the
  // look again.
  if (isStart && m_materialContainer)
    ShowElectricLook();
  else
    RemoveElectricLook();
}

void EnemyChemistryReceiver::ShowElectricLook() {
  // The running effect is the sign that the look is on. A second start must end here, or skin.base
  // would be read while the electric material is in place and the real one would be lost.
  if (m_electricBurstEffect) return;
  EnemyController& unit = *m_enemyController;
  Transform& place = unit.GetTransform();
  m_electricBurstEffect = EffectManager::Instance().Play(SharedEffect::kElectricSpark,
                                                         {.pos = unit.Center(),
                                                          .scale = Vec3::One() * unit.BodyBoundsSize.x,
                                                          .parent = &place,
                                                          .offset = unit.Center() - place.Position()});
  for (Skin& skin : m_skins) {
    if (!skin.renderer) continue;
    auto materials = skin.renderer->SharedMaterials();
    // Read anew at each start, since the renderer may have been given another material after the
    // last shock. The electric copy is made once, from the first base, and used again.
    skin.base = materials[0];
    if (!skin.electric) {
      skin.electric = skin.base->Copy();
      skin.electric->shader = "Self/NegativeEffect";
    }
    // The copy still holds the share from the last shock, so it is set each time.
    skin.electric->SetFloat("_PieceMask", BrokenShare());
    // Just the first material is exchanged; a renderer with three keeps its second and third.
    materials[0] = skin.electric;
    skin.renderer->SetSharedMaterials(std::move(materials));
  }
}

void EnemyChemistryReceiver::RemoveElectricLook() {
  // Clear and each stop come here, even when no look is on; then there is nothing to put back.
  if (!m_electricBurstEffect) return;
  m_electricBurstEffect->Stop();
  // Empties the sign that ShowElectricLook checks, so the next shock can show again.
  m_electricBurstEffect.reset();
  for (const Skin& skin : m_skins) {
    if (!skin.renderer) continue;
    auto materials = skin.renderer->SharedMaterials();
    // Looks for the electric material instead of writing to the first place, so a material that
    // was put there in the meantime stays.
    std::ranges::replace(materials, skin.electric, skin.base);
    skin.renderer->SetSharedMaterials(std::move(materials));
  }
}

float EnemyChemistryReceiver::BrokenShare() const { return m_enemyController->GetCorpse().PieceMask(); }

}  // namespace game
