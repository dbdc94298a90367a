/*
 * Defines how the elements act on a partner and how they end. React asks the partner for a role,
 * such as ICombustible or IMovable, and passes over one that lacks it. Update counts the life
 * time, and SetDestroyFlag ends an element by marking it and telling its listeners through
 * OnDestroy.
 */
#include "traps/chemistry/Elements.h"

#include "config/EffectTables.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "traps/chemistry/ChemicalSystem.h"

namespace game {

namespace {

void Heat(ChemicalElementBase& other, float intensity) {
  // Scaled by the frame time, so the heat passed on in a second doesn't depend on the frame rate.
  if (auto* body = other.As<ITemperature>())
    body->Conduct(ChemicalSystemConfig::Get().TemperatureConductFactor * Time::Delta() * intensity);
}

float Coldest() { return static_cast<float>(ChemicalSystemConfig::Get().TemperatureRange.x); }

}  // namespace

void ElementBase::SetDestroyFlag() {
  if (IsConstant || m_destroy) return;
  // A listener may let go of the last other reference. The mark is set before the listeners run,
  // because the container checks it, and it also makes a second call do nothing.
  const auto keep = shared_from_this();
  m_destroy = true;
  OnDestroy();
}

void ElementBase::SetLifeTime(float time) {
  // Zero or less changes nothing, so -1, which LifeLeft and Update take as no limit, can't be set
  // here.
  if (time <= 0) return;
  m_lifeTime = time;
  m_lifeTimeTimer = 0;
}

float ElementBase::LifeLeft() const {
  return m_lifeTime == -1 ? std::numeric_limits<float>::infinity() : m_lifeTime - m_lifeTimeTimer;
}

void ElementBase::Update() {
  m_lifeTimeTimer += Time::Delta();
  if (m_lifeTime != -1 && m_lifeTimeTimer > m_lifeTime) SetDestroyFlag();
}

void Fire::React(TriggerState triggerState, ChemicalElementBase& other) {
  // Leaving doesn't kindle anything, but the heat below is passed on in that state too.
  if (auto* fuel = other.As<ICombustible>(); fuel && triggerState != TriggerState::Exit) fuel->Burn(this);
  Heat(other, intensity);
}

void Water::React(TriggerState, ChemicalElementBase& other) { Heat(other, intensity); }

void Water::Conduct(Electricity&) {
  // Water that is already electrical doesn't get a second electricity.
  if (IsElectrical() || !collider) return;
  m_electricity =
      ChemicalSystem::CreateElement(ElementType::Electricity, collider->Bounds(), &collider->GetTransform())
          .Shared();
}

Ice::Ice() : m_temperature(Coldest()) {}

void Ice::SetTemperature(float temperature) { m_temperature = Clamp(temperature, Coldest(), 0); }

void Ice::React(TriggerState, ChemicalElementBase& other) {
  auto* body = other.As<ITemperature>();
  if (!body || body->Temperature() <= m_temperature) return;
  const float step = ChemicalSystemConfig::Get().IceTemperature * Time::Delta() * intensity;
  // Both values are negative, and the one nearer zero wins, so a step can't cool the body below
  // the ice: at -10 against ice at -12, a step of 5 becomes -2.
  body->Conduct(std::max(-step, m_temperature - body->Temperature()));
}

void Wind::React(TriggerState triggerState, ChemicalElementBase& other) {
  if (auto* movable = other.As<IMovable>()) movable->Move(triggerState, *this);
}

void Poison::React(TriggerState triggerState, ChemicalElementBase& other) {
  if (auto* body = other.As<IPoisonable>(); body && triggerState == TriggerState::Enter)
    body->GetPoison(*this);
  if (IsConstant || !other.As<Fire>()) return;
  // The blast reads the poison's collider, so it comes before the flag, on which the container may
  // destroy the object.
  ChemicalSystem::CreateExplosion(*this);
  SetDestroyFlag();
}

void Electricity::React(TriggerState triggerState, ChemicalElementBase& other) {
  if (auto* conductor = other.As<IConductive>(); conductor && triggerState != TriggerState::Exit)
    conductor->Conduct(*this);
}

ElectricBuffData Electricity::Shock() const {
  const auto* own = BuffData<ElectricBuffData>();
  ElectricBuffData shock = own ? *own : ElectricBuffData::Default();
  // A carried electricity with 1.5 seconds left before its afterglow cuts a shock of 3 seconds to
  // 1.5; one that isn't carried has no such limit.
  shock.Duration = std::min(shock.Duration, TimeLeft());
  return shock;
}

float Electricity::TimeLeft() const {
  return IsCarried ? LifeLeft() - kAfterglow : std::numeric_limits<float>::infinity();
}

}  // namespace game
