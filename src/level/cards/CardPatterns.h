// The two shapes that several kinds of card have.
#pragma once

#include "core/events/TrapEvent.h"
#include "engine/scene/Time.h"
#include "level/cards/ACardBase.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

// Does something to every trap: to those that stand, and to those that are placed while it is held.
template <class TConfig>
class ATrapCard : public ACardBase<TConfig> {
 protected:
  virtual void Equip(TrapBase& trap) = 0;

  // Overrides run these too.
  void Init() override {
    this->m_subscriptions.template Add<TrapEvent::OnTrapCreate>({this, &ATrapCard::OnTrapCreate});
    for (const Ref<TrapBase>& trap : TrapManager::Instance().GetInGameTraps())
      if (trap) Equip(*trap);
  }

 private:
  void OnTrapCreate(const TrapEvent::OnTrapCreate& event) { Equip(*event.Trap); }
};

// Does something whenever the IntervalTime of its record has passed in play.
template <class TConfig>
class APulseCard : public ACardBase<TConfig> {
 protected:
  virtual void Pulse() = 0;

 private:
  void Init() override {}
  void OnTick() override {
    m_timer += Time::Delta();
    if (m_timer <= this->config->IntervalTime) return;
    m_timer = 0;
    Pulse();
  }

  float m_timer = 0;
};

}  // namespace game
