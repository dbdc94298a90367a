// What elements and materials have in common, and the roles in which elements meet them.
#pragma once

#include <memory>

#include "core/ChemistryTypes.h"

namespace game {

class Electricity;
class Fire;
class Poison;
class Wind;

class ChemicalElementBase : public std::enable_shared_from_this<ChemicalElementBase> {
 public:
  virtual ~ChemicalElementBase() = default;

  // Itself in a role or as a class; none when it isn't one.
  template <class T>
  T* As() {
    return dynamic_cast<T*>(this);
  }

  bool IsActive = true;  // elements let go of one that isn't
};

class IMovable {
 public:
  virtual ~IMovable() = default;
  virtual void Move(TriggerState triggerState, Wind& wind) = 0;
};

class IConductive {
 public:
  virtual ~IConductive() = default;
  virtual bool IsElectrical() const = 0;
  virtual void Conduct(Electricity& electricity) = 0;
};

class ITemperature {
 public:
  virtual ~ITemperature() = default;
  virtual float Temperature() const = 0;
  virtual void Conduct(float deltaTemperature) = 0;
};

class ICombustible {
 public:
  virtual ~ICombustible() = default;
  virtual bool IsBurned() const = 0;
  // Without a fire: by its own heat.
  virtual void Burn(Fire* fire) = 0;
  virtual void Extinguish() = 0;
};

class IFrozen {
 public:
  virtual ~IFrozen() = default;
  virtual bool IsFrozen() const = 0;
  virtual void Frozen() = 0;
  virtual void Melt() = 0;
};

class IPoisonable {
 public:
  virtual ~IPoisonable() = default;
  virtual bool IsPoison() const = 0;
  virtual void GetPoison(Poison& poison) = 0;
  virtual void EndPoison() = 0;
};

}  // namespace game
