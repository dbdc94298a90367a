#include "core/EventManager_.h"

#include "engine/base/Log.h"

namespace game {

namespace {

const std::string& BusName() { return ClassOf<EventManager_>().fullName; }

template <class Listeners>
auto FindHandler(Listeners& listeners, const AnyDelegate& handler) {
  return std::find_if(listeners.begin(), listeners.end(),
                      [&](const auto& listener) { return listener->handler == handler; });
}

}  // namespace

RegisteredHandler EventManager_::AddEventListenerImpl(const std::type_info& event, AnyDelegate handler,
                                                      bool isDisposable, bool isUnique) {
  if (!handler) {
    Log::Warning("[{0}] Handler registered for event '{1}' is null.", BusName(), detail::CppName(event));
    return {&event};
  }
  std::shared_ptr<EventListener> dropped;  // goes once the lock is free: its callable may own anything
  const std::lock_guard guard(m_lock);
  Listeners& listeners = m_events[&event];
  const auto old = isUnique ? listeners.begin() : FindHandler(listeners, handler);
  if (old != listeners.end()) {
    if ((*old)->isRemoved) {
      dropped = std::move(*old);
      listeners.erase(old);
    } else {
      if (isUnique)
        Log::Warning("[{0}] The unique event '{1}' already had handler '{2}'.", BusName(),
                     detail::CppName(event), (*old)->handler.Description());
      return {&event};
    }
  }
  listeners.push_back(std::make_shared<EventListener>(EventListener{handler, isDisposable, isUnique}));
  return {&event, std::move(handler)};
}

bool EventManager_::RemoveEventListenerImpl(const std::type_info& event, const AnyDelegate& handler) {
  if (!handler) {
    Log::Warning("[{0}] Remove handler for event '{1}' is null.", BusName(), detail::CppName(event));
    return false;
  }
  std::shared_ptr<EventListener> dropped;
  const std::lock_guard guard(m_lock);
  const auto listeners = m_events.find(&event);
  if (listeners == m_events.end()) return false;
  const auto found = FindHandler(listeners->second, handler);
  if (found == listeners->second.end()) return false;
  dropped = std::move(*found);
  dropped->isRemoved = true;
  listeners->second.erase(found);
  return true;
}

bool EventManager_::RemoveEventListenerGroup(const std::vector<RegisteredHandler>& handlers) {
  bool all = true;
  for (const auto& [event, handler] : handlers)
    if (event && !RemoveEventListenerImpl(*event, handler)) all = false;
  return all;
}

bool EventManager_::RemoveEventImpl(const std::type_info& event) {
  Listeners dropped;
  const std::lock_guard guard(m_lock);
  const auto listeners = m_events.find(&event);
  if (listeners == m_events.end()) return false;
  dropped = std::move(listeners->second);
  m_events.erase(listeners);
  return true;
}

void EventManager_::WarnUnanswered(const std::type_info& event) {
  Log::Warning("[{0}] There is no result for event '{1}'. Return default.", BusName(),
               detail::CppName(event));
}

void EventManager_::Walk(const std::type_info& event, DispatchOrder order, const void* context,
                         void (*visit)(const void* context, const AnyDelegate& handler)) {
  Listeners snapshot;
  {
    const std::lock_guard guard(m_lock);
    const auto listeners = m_events.find(&event);
    if (listeners == m_events.end() || listeners->second.empty()) return;
    if (!m_spareLists.empty()) {
      snapshot = std::move(m_spareLists.back());
      m_spareLists.pop_back();
    }
    snapshot = listeners->second;
  }
  if (order == DispatchOrder::Reverse) std::reverse(snapshot.begin(), snapshot.end());
  for (const auto& listener : snapshot) {
    if (listener->isRemoved) continue;
    if (listener->isUnique && snapshot.size() > 1) {
      Log::Error("[{0}] ERROR: There are more than 1 handlers registered for event '{1}'.", BusName(),
                 detail::CppName(event));
      break;
    }
    visit(context, listener->handler);
    if (listener->isDisposable) listener->isRemoved = true;
  }
  snapshot.clear();
  const std::lock_guard guard(m_lock);
  m_spareLists.push_back(std::move(snapshot));
}

void EventManager_::RefreshEventList() {
  Listeners dropped;
  const std::lock_guard guard(m_lock);
  for (auto& [event, listeners] : m_events) {
    const auto live = std::stable_partition(listeners.begin(), listeners.end(),
                                            [](const auto& listener) { return !listener->isRemoved; });
    dropped.insert(dropped.end(), live, listeners.end());
    listeners.erase(live, listeners.end());
  }
}

int EventManager_::GetEventCount() {
  const std::lock_guard guard(m_lock);
  int count = 0;
  for (const auto& [event, listeners] : m_events)
    for (const auto& listener : listeners) count += !listener->isRemoved;
  return count;
}

std::string EventManager_::ToString() {
  const std::lock_guard guard(m_lock);
  std::string text;
  for (const auto& [event, listeners] : m_events) {
    if (listeners.empty()) continue;
    text += Format("{0}: \n", detail::CppName(*event));
    for (const auto& listener : listeners)
      text += Format("    {0}: {1}\n", reinterpret_cast<uintptr_t>(listener->handler.Target()),
                     listener->handler.Description());
  }
  return text;
}

}  // namespace game
