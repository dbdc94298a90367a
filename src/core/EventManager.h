// The bus for numbered events (core/EventIds.h), which the whole game shares.
#pragma once

#include "core/EventDispatcher.h"
#include "core/TSingleton.h"

namespace game {

// Calls the handlers that were added last first.
class EventManager : public TSingleton<EventManager>, public EventDispatcher<int> {
  friend class TSingleton<EventManager>;
  EventManager() : EventDispatcher(DispatchOrder::Reverse) {}
};

}  // namespace game
