/*
 * Keeps the states of materials and ends them. Burning, conducting and being poisoned each last as
 * long as an attached element: Carry stores it in a member, and its OnDestroy empties that member
 * and tells the listeners. So a state is ended by removing its element, not by clearing the
 * pointer. Temperature runs beside this, and Update uses it to cool, light and freeze.
 */
#include "traps/chemistry/Materials.h"

#include "config/EffectTables.h"
#include "engine/scene/Time.h"
#include "traps/chemistry/ChemicalSystem.h"
#include "traps/chemistry/Elements.h"

namespace game {

namespace {
float Hottest() { return static_cast<float>(ChemicalSystemConfig::Get().TemperatureRange.y); }
}  // namespace

// Looks up once which abilities the material has; those it lacks stay null and Update skips them.
// Wood has no ITemperature, so it doesn't cool.
void MaterialBase::Init() {
  m_temperature = As<ITemperature>();
  m_combustible = As<ICombustible>();
  m_frozen = As<IFrozen>();
}

void MaterialBase::Update() {
  if (!m_temperature || m_degrees == 0) return;  // at 0 degrees it stays as it is
  const ChemicalSystemConfig& config = ChemicalSystemConfig::Get();
  const auto degrees = [&] { return m_temperature->Temperature(); };
  const float step = config.TemperatureDownFactor * Time::Delta();
  // The clamp keeps it from passing 0. With a step of 0.5, 5 degrees become 4.5, -5 become -4.5,
  // and 0.3 become 0.
  if (degrees() != 0) m_temperature->Conduct(-Clamp(degrees(), -step, step));

  if (m_combustible && !m_combustible->IsBurned() && degrees() > config.BurnThreshold)
    m_combustible->Burn(nullptr);
  if (m_frozen && degrees() < config.FrozenThreshold) m_frozen->Frozen();

  // The temperature is read afresh, since burning and freezing above have changed it. Conduct
  // takes differences: at 120 with a limit of 100 it gets -20.
  const float held = Clamp(degrees(), static_cast<float>(config.TemperatureRange.x), Hottest());
  if (held != degrees()) m_temperature->Conduct(held - degrees());
  OnTemperature(degrees());
}

void MaterialBase::Move(TriggerState triggerState, Wind& wind) {
  if (IsMovable) OnMove(triggerState, wind);
}

void MaterialBase::AddAttachElement(ElementBase& element) {
  if (std::ranges::count(AttachElements, element.Shared())) return;
  AttachElements.push_back(element.Shared());
  OnAttachElement(element);
}

void MaterialBase::RemoveAttachElement(ElementBase* element) {
  if (!element) return;
  const auto kept = element->Shared();
  // Destroying the element calls the listener from Carry, which comes back here. The element is
  // out of the list by then, so the second call does nothing.
  if (std::erase(AttachElements, kept)) kept->SetDestroyFlag();
}

void MaterialBase::RemoveAllAttachElement() {
  // The list is emptied first, because the listeners of these elements call RemoveAttachElement
  // while the loop runs.
  for (const auto& element : std::exchange(AttachElements, {})) element->SetDestroyFlag();
}

void MaterialBase::Reset() {
  RemoveAllAttachElement();
  if (m_temperature) m_temperature->Conduct(-m_temperature->Temperature());
}

void MaterialBase::Carry(ElementBase*& place, ElementType type, float intensity, Delegate<void()> onEnd) {
  // A listener to what brought it about may have ended the material's life.
  if (place || !Container) return;
  place = &ChemicalSystem::AttachElement(type, *this);
  place->intensity = intensity;
  place->OnDestroy.Add([this, self = weak_from_this(), &place, onEnd] {
    // Both `this` and `place` belong to the material, so nothing may be touched once it is gone.
    if (self.expired()) return;
    RemoveAttachElement(std::exchange(place, nullptr));
    onEnd();
  });
}

void MaterialBase::SetTemperature(float temperature) {
  m_degrees = temperature;
  OnTemperature(temperature);
}

void MaterialBase::Electrify(Electricity& electricity, float duration) {
  if (duration <= 0) return;
  OnConductElectricity(electricity);
  if (m_electricity) return;
  Carry(m_electricity, ElementType::Electricity, electricity.intensity, [this] { OnElectricityStop(); });
  // Only ever shortens the life. A new element without a time gets the whole sum: 2 seconds of
  // shock make 2.2.
  if (m_electricity)
    m_electricity->SetLifeTime(std::min(m_electricity->LifeLeft(), duration + Electricity::kAfterglow));
}

void MaterialBase::CatchFire(Fire* fire) {
  // Without a fire, as when its own heat lit it, the intensity is 1. Going out sets 0 degrees, or
  // the heat left over could light it again in the next Update.
  Carry(m_fire, ElementType::Fire, fire ? fire->intensity : 1, [this] {
    OnExtinguish();
    SetTemperature(0);
  });
}

void Metal::Conduct(Electricity& electricity) { Electrify(electricity, electricity.TimeLeft()); }

void Wood::Burn(Fire* fire) {
  OnBurn(fire);
  if (IsBurned()) return;
  CatchFire(fire);
  SetTemperature(Hottest());
}

void Biological::Conduct(float deltaTemperature) {
  SetTemperature(m_degrees + deltaTemperature);
  if (m_degrees < ChemicalSystemConfig::Get().BurnThreshold) Extinguish();
}

// It is live for as long as the shock lasts.
void Biological::Conduct(Electricity& electricity) {
  const float duration = electricity.Shock().Duration;
  const float life = duration + Electricity::kAfterglow;
  // A longer shock prolongs the one it has: with 1 second left, a shock of 3 seconds sets 3.2.
  // Electrify then only raises the event.
  if (m_electricity && m_electricity->LifeLeft() < life) m_electricity->SetLifeTime(life);
  Electrify(electricity, duration);
}

void Biological::GetPoison(Poison& poison) {
  if (IsBurned()) return;
  OnPoison(poison);
  Carry(m_poison, ElementType::Poison, poison.intensity, [this] { OnEndPoison(); });
}

void Biological::Burn(Fire* fire) {
  // Melting sets 0 degrees, so it has to come before the heat. Burning again heats it anew, which
  // puts off the moment when cooling puts it out.
  Melt();
  SetTemperature(Hottest());
  OnBurn(fire);
  CatchFire(fire);
}

void Biological::Frozen() {
  if (m_isFrozen) return;
  // Putting out the fire sets 0 degrees, so the coldest temperature is set after it.
  Extinguish();
  m_isFrozen = true;
  OnFrozen();
  SetTemperature(static_cast<float>(ChemicalSystemConfig::Get().TemperatureRange.x));
}

void Biological::Melt() {
  if (!m_isFrozen) return;
  m_isFrozen = false;
  OnMelt();
  SetTemperature(0);
}

}  // namespace game
