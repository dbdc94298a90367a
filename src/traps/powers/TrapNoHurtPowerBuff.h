// Shields that rise at the first hit, take it and all that follow for a while, and then have to rest. How
// long, the power says that gives them.
#pragma once

#include <vector>

#include "core/Subscriptions.h"
#include "core/events/TrapEvent.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/EffectHandle.h"

namespace game {

// On a trap's object.
class TrapNoHurtPowerBuff : public Component {
 public:
  void SetTrap(TrapBase& trap);

  void OnCreate() override;
  void OnFixedStep() override;
  void OnDestroy() override;

 protected:
  virtual void SetShielded(bool isShielded);
  // Unless it is up or resting.
  void Raise(const std::vector<Ref<Renderer>>& renderers);

  Subscriptions m_hits{this};

 private:
  void EndWork();

  Ref<TrapBase> m_trap;
  float m_timer = 0;
  float m_coldDownTime = 0;
  float m_workingTime = 0;
  bool m_isWorking = false;
  bool m_isWaitingForCD = false;
  EffectHandle m_effect;
};

// On the object of a trap's soldier.
class TrapNoDamageBuffHuman : public TrapNoHurtPowerBuff {
 public:
  void SetHumanoid(AHumanoidTrapController& unit);

 private:
  void SetShielded(bool isShielded) override;

  Ref<AHumanoidTrapController> m_humanoid;
};

}  // namespace game
