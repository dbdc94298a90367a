// The agents of the chemistry. Each fills the collider of its ElementContainer and acts on the materials and
// other elements in it.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"
#include "traps/chemistry/ChemicalElementBase.h"
#include "traps/chemistry/ElementBuffData.h"

namespace game {

class ElementContainer;

class ElementBase : public ChemicalElementBase {
 public:
  Ref<ElementContainer> Container;
  Ref<Collider> collider;
  Vec3 velocity;  // of a wind
  float intensity = 1;
  std::vector<const ChemicalElementBase*> ReactMask;  // those it leaves alone
  std::shared_ptr<const IElementBuffData> BuffDataPack;
  bool IsConstant = false;  // it can't be destroyed
  bool IsCarried = false;   // by a material that such an element has reached
  Event<> OnDestroy;
  Event<TriggerState, Wind&> OnWind;  // of fire and poison

  // When an overlap begins, in every frame of it, and when it ends.
  virtual void React(TriggerState /*triggerState*/, ChemicalElementBase& /*other*/) {}

  bool destroyFlag() const { return m_destroy && !IsConstant; }
  // For good: it reacts no more, and its container goes unless that is an area.
  void SetDestroyFlag();
  // From now on; 0 and less are ignored.
  void SetLifeTime(float time);
  // Seconds; endless unless it has a time.
  float LifeLeft() const;
  void Update();

  // What it carries, if that is a T.
  template <class T>
  const T* BuffData() const {
    return dynamic_cast<const T*>(BuffDataPack.get());
  }
  // For keeping it beyond its container.
  std::shared_ptr<ElementBase> Shared() { return std::static_pointer_cast<ElementBase>(shared_from_this()); }

 private:
  bool m_destroy = false;
  float m_lifeTime = -1;
  float m_lifeTimeTimer = 0;
};

// Sets burning, and heats.
class Fire : public ElementBase, public IMovable {
 public:
  void React(TriggerState triggerState, ChemicalElementBase& other) override;
  void Move(TriggerState triggerState, Wind& wind) override { OnWind(triggerState, wind); }
};

// Warms, and carries electricity.
class Water : public ElementBase, public IConductive {
 public:
  void React(TriggerState triggerState, ChemicalElementBase& other) override;
  bool IsElectrical() const override { return m_electricity && !m_electricity->destroyFlag(); }
  void Conduct(Electricity& electricity) override;

 private:
  std::shared_ptr<ElementBase> m_electricity;
};

// Cools down to its own temperature.
class Ice : public ElementBase {
 public:
  Ice();
  void React(TriggerState triggerState, ChemicalElementBase& other) override;
  float Temperature() const { return m_temperature; }
  // Held between the coldest there is and 0.
  void SetTemperature(float temperature);

 private:
  float m_temperature;
};

// Moves materials, fire and poison.
class Wind : public ElementBase {
 public:
  void React(TriggerState triggerState, ChemicalElementBase& other) override;

  Event<> OnWindZoneChanged;
};

// Poisons bodies, and explodes in fire.
class Poison : public ElementBase, public IMovable {
 public:
  void React(TriggerState triggerState, ChemicalElementBase& other) override;
  void Move(TriggerState triggerState, Wind& wind) override { OnWind(triggerState, wind); }
};

// Runs through metal, bodies and water.
class Electricity : public ElementBase {
 public:
  // Who carries it does so for this moment longer than his shock lasts: going first, it would break that off.
  static constexpr float kAfterglow = 0.2f;

  void React(TriggerState triggerState, ChemicalElementBase& other) override;
  // What it does to a body. A shock that is handed on ends with the giver's own, or two who touch would keep
  // each other live for ever.
  ElectricBuffData Shock() const;
  // Seconds for which it hands anything on.
  float TimeLeft() const;
};

}  // namespace game
