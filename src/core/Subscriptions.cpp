/*
 * Records what was registered on both buses, so that Clear can take it all off again.
 */
#include "core/Subscriptions.h"

namespace game {

void Subscriptions::Add(int event, NumberedHandler handler) {
  EventManager::Instance().AddEventListener(event, handler);
  m_numbered.emplace_back(event, std::move(handler));
}

void Subscriptions::Clear() {
  // Emptied before the bus is called, so a repeated Clear finds nothing left to remove.
  if (!m_typed.empty()) EventManager_::Instance().RemoveEventListenerGroup(std::exchange(m_typed, {}));
  if (!m_numbered.empty()) EventManager::Instance().RemoveEventListenerGroup(std::exchange(m_numbered, {}));
}

}  // namespace game
