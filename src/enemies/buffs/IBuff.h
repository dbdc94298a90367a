// Something that traps and skills attach to a unit, and the roles in which the unit asks its buffs.
#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

class BuffController;
class EnemyController;

class IBuff {
 public:
  virtual ~IBuff() = default;
  // It is refused by a unit that has one of its kind.
  virtual bool IsUnique() const = 0;
  // It is used up the first time that the unit asks it.
  virtual bool IsDisposable() const { return false; }
  // With the same settings, and not yet begun.
  virtual std::shared_ptr<IBuff> Clone() const = 0;

  virtual void OnGetBuff() {}
  virtual void OnClearBuff() {}
  virtual void Update() {}  // in each of the unit's steps

  BuffController* buffController = nullptr;  // from when it is added

 protected:
  EnemyController& Unit() const;
  void RemoveSelf();
};

class IDamageBuff {
 public:
  virtual ~IDamageBuff() = default;
  // What remains of the damage; below 0 cancels the hit.
  virtual float OnDamage(float damage) = 0;
};

class IPropertyBuff {
 public:
  virtual ~IPropertyBuff() = default;
  virtual void ModifyProperty(EnemyController& enemy) = 0;
};

class IContinuousSpeedBuff {
 public:
  virtual ~IContinuousSpeedBuff() = default;
  // The share of its speed that the unit gains.
  virtual float SpeedFactor() = 0;
};

class ICoinRewardBuff {
 public:
  virtual ~ICoinRewardBuff() = default;
  virtual int OnGetReward() = 0;
};

// In these three, false from any buff refuses.
class ITrapTargetBuff {
 public:
  virtual ~ITrapTargetBuff() = default;
  virtual bool OnTrapTarget(int trapID, bool isDamage) = 0;
};

class IPortalBuff {
 public:
  virtual ~IPortalBuff() = default;
  virtual bool IsTransfer() = 0;
};

class IDrownBuff {
 public:
  virtual ~IDrownBuff() = default;
  virtual bool OnDrown() = 0;
};

// Tries to give a unit a buff, and tells whether it has taken it.
using BuffCallback = Delegate<bool(EnemyController&)>;

}  // namespace game
