/*
 * Keeps the listeners of each event in order of registration and calls them from a copy of the
 * list. The lock guards the table but not the calls, so a handler may add, remove or dispatch
 * during a walk. The copy shares its listeners with the table, and isRemoved carries news between
 * them: Remove sets it to make a running walk skip the handler, and a walk sets it on a disposable
 * one after the call. Such used-up listeners stay until Refresh, a removal or an Add in their
 * place takes them out.
 */
#include "core/HandlerTable.h"

#include "engine/base/Text.h"

namespace game {

namespace {

template <class Listeners>
auto FindHandler(Listeners& listeners, const AnyDelegate& handler) {
  return std::find_if(listeners.begin(), listeners.end(),
                      [&](const auto& listener) { return listener->handler == handler; });
}

}  // namespace

// What leaves the table is freed after the lock, since a handler may own anything: hence the locals before
// the guards.

AnyDelegate HandlerTable::Add(Key key, Listener listener) {
  std::shared_ptr<Listener> dropped;
  const std::lock_guard guard(m_lock);
  Listeners& listeners = m_events[key];
  // For a unique listener whichever comes first is in the way, otherwise only one with the same
  // handler. In an empty list begin() equals end(), so nothing is.
  const auto old = listener.isUnique ? listeners.begin() : FindHandler(listeners, listener.handler);
  if (old != listeners.end()) {
    if (!(*old)->isRemoved) return (*old)->handler;
    dropped = std::move(*old);
    listeners.erase(old);
  }
  listeners.push_back(std::make_shared<Listener>(std::move(listener)));
  return {};
}

bool HandlerTable::Remove(Key key, const AnyDelegate& handler) {
  std::shared_ptr<Listener> dropped;
  const std::lock_guard guard(m_lock);
  const auto event = m_events.find(key);
  if (event == m_events.end()) return false;
  const auto found = FindHandler(event->second, handler);
  if (found == event->second.end()) return false;
  dropped = std::move(*found);
  dropped->isRemoved = true;
  event->second.erase(found);
  return true;
}

bool HandlerTable::RemoveKey(Key key) {
  Listeners dropped;
  const std::lock_guard guard(m_lock);
  const auto event = m_events.find(key);
  if (event == m_events.end()) return false;
  // The listeners aren't marked as removed, which is why a running walk still calls them.
  dropped = std::move(event->second);
  m_events.erase(event);
  return true;
}

void HandlerTable::Refresh() {
  Listeners dropped;
  const std::lock_guard guard(m_lock);
  for (auto& [key, listeners] : m_events) {
    // Stable, because the order of the listeners is the order of the calls.
    const auto used = std::stable_partition(listeners.begin(), listeners.end(),
                                            [](const auto& listener) { return !listener->isRemoved; });
    dropped.insert(dropped.end(), used, listeners.end());
    listeners.erase(used, listeners.end());
  }
}

bool HandlerTable::Contains(Key key) {
  const std::lock_guard guard(m_lock);
  // An entry outlives its listeners: only RemoveKey erases it.
  return m_events.contains(key);
}

int HandlerTable::Count(Key key) {
  const std::lock_guard guard(m_lock);
  const auto event = m_events.find(key);
  // Used-up listeners count here until they are taken out, unlike in CountLive.
  return event == m_events.end() ? 0 : static_cast<int>(event->second.size());
}

AnyDelegate HandlerTable::FindOnly(Key key) {
  const std::lock_guard guard(m_lock);
  const auto event = m_events.find(key);
  return event == m_events.end() || event->second.size() != 1 ? AnyDelegate() : event->second[0]->handler;
}

int HandlerTable::CountLive() {
  const std::lock_guard guard(m_lock);
  int count = 0;
  for (const auto& [key, listeners] : m_events)
    for (const auto& listener : listeners) count += !listener->isRemoved;
  return count;
}

std::string HandlerTable::ToString(const std::function<std::string(Key)>& name) {
  // name runs under this lock and must not call the table: one thread can't lock the mutex twice.
  const std::lock_guard guard(m_lock);
  std::string text;
  for (const auto& [key, listeners] : m_events) {
    if (listeners.empty()) continue;
    text += Format("{0}: \n", name(key));
    for (const auto& listener : listeners)
      text += Format("    {0}: {1}\n", reinterpret_cast<uintptr_t>(listener->handler.Target()),
                     listener->handler.Description());
  }
  return text;
}

bool HandlerTable::Walk(Key key, DispatchOrder order, const void* context,
                        void (*visit)(const void* context, const AnyDelegate& handler)) {
  Listeners snapshot;
  {
    const std::lock_guard guard(m_lock);
    const auto event = m_events.find(key);
    if (event == m_events.end() || event->second.empty()) return true;
    if (!m_spareLists.empty()) {
      // Brings its capacity along for the copy below. Nested walks each take a list of their own.
      snapshot = std::move(m_spareLists.back());
      m_spareLists.pop_back();
    }
    snapshot = event->second;
  }
  bool sound = true;
  const size_t count = snapshot.size();
  for (size_t i = 0; i < count && sound; ++i) {
    // In reverse, 3 listeners are visited as 2, 1, 0.
    Listener& listener = *snapshot[order == DispatchOrder::Forward ? i : count - 1 - i];
    if (listener.isRemoved) continue;
    // A unique listener among others ends the walk uncalled, though those before it have had their
    // turn.
    sound = !listener.isUnique || count == 1;
    if (!sound) continue;
    visit(context, listener.handler);
    if (listener.isDisposable) listener.isRemoved = true;
  }
  // Emptied before locking, since dropping a last reference may destroy a handler. The capacity
  // remains for the next walk.
  snapshot.clear();
  const std::lock_guard guard(m_lock);
  m_spareLists.push_back(std::move(snapshot));
  return sound;
}

}  // namespace game
