// What bodies are made of. A material keeps what elements have done to it and tells of it. While it burns, is
// poisoned or conducts, it carries such an element itself, and so passes it on.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"
#include "traps/chemistry/ChemicalElementBase.h"

namespace game {

class ElementBase;
class MaterialContainer;

class MaterialBase : public ChemicalElementBase, public IMovable {
 public:
  Ref<Collider> collider;
  Ref<MaterialContainer> Container;
  bool IsGenerateElement = true;  // otherwise what it carries is empty
  bool IsMovable = false;         // winds move it
  std::vector<std::shared_ptr<ElementBase>> AttachElements;

  Event<ElementBase&> OnAttachElement;
  Event<TriggerState, Wind&> OnMove;
  Event<Fire*> OnBurn;  // also when it burns already; none when its own heat did it
  Event<> OnExtinguish;
  Event<Electricity&> OnConductElectricity;  // also when it conducts already
  Event<> OnElectricityStop;
  Event<float> OnTemperature;  // several times in a frame
  Event<Poison&> OnPoison;     // also when it is poisoned already
  Event<> OnEndPoison;
  Event<> OnFrozen;
  Event<> OnMelt;

  void Init();
  // Each frame: its temperature goes back towards 0, and may light or freeze it.
  void Update();
  void Move(TriggerState triggerState, Wind& wind) override;

  void AddAttachElement(ElementBase& element);
  // These destroy what they remove, which ends the state that it stood for.
  void RemoveAttachElement(ElementBase* element);
  void RemoveAllAttachElement();
  // Without elements, and at 0 degrees.
  void Reset();

 protected:
  // Attaches an element, which is in `place` until it is destroyed; then onEnd is called.
  void Carry(ElementBase*& place, ElementType type, float intensity, Delegate<void()> onEnd);
  void SetTemperature(float temperature);
  // For so many seconds, unless it conducts already.
  void Electrify(Electricity& electricity, float duration);
  void CatchFire(Fire* fire);

  float m_degrees = 0;
  ElementBase* m_fire = nullptr;
  ElementBase* m_electricity = nullptr;

 private:
  ITemperature* m_temperature = nullptr;
  ICombustible* m_combustible = nullptr;
  IFrozen* m_frozen = nullptr;
};

class Metal : public MaterialBase, public IConductive, public ITemperature {
 public:
  bool IsElectrical() const override { return m_electricity; }
  void Conduct(Electricity& electricity) override;
  float Temperature() const override { return m_degrees; }
  void Conduct(float deltaTemperature) override { SetTemperature(m_degrees + deltaTemperature); }
};

class Wood : public MaterialBase, public ICombustible {
 public:
  bool IsBurned() const override { return m_fire; }
  void Burn(Fire* fire) override;
  void Extinguish() override { RemoveAttachElement(m_fire); }
};

class Biological : public MaterialBase,
                   public ITemperature,
                   public IConductive,
                   public IPoisonable,
                   public ICombustible,
                   public IFrozen {
 public:
  float Temperature() const override { return m_degrees; }
  void Conduct(float deltaTemperature) override;
  bool IsElectrical() const override { return m_electricity; }
  void Conduct(Electricity& electricity) override;
  bool IsPoison() const override { return m_poison; }
  void GetPoison(Poison& poison) override;
  void EndPoison() override { RemoveAttachElement(m_poison); }
  bool IsBurned() const override { return m_fire; }
  void Burn(Fire* fire) override;
  void Extinguish() override { RemoveAttachElement(m_fire); }
  bool IsFrozen() const override { return m_isFrozen; }
  void Frozen() override;
  void Melt() override;

 private:
  ElementBase* m_poison = nullptr;
  bool m_isFrozen = false;
};

// It stays at 0 degrees. OnTemperature tells each change that it is given.
class IceBlock : public MaterialBase, public ITemperature {
 public:
  float Temperature() const override { return 0; }
  void Conduct(float deltaTemperature) override { OnTemperature(deltaTemperature); }
};

// Only winds act on it.
class EmptyMaterial : public MaterialBase {};

}  // namespace game
