/*
 * Keeps the listeners of a change in the order they came, and drops those whose owner is gone
 * whenever another is added.
 */
#include "ui/binding/Listeners.h"

namespace game {

void ListenerList::Add(AnyDelegate call, Object* owner) {
  // Texts live for ever and are shown by widgets that don't.
  std::erase_if(m_listeners, [](const auto& listener) { return listener->IsGone(); });
  m_listeners.push_back(std::make_shared<Listener>(Listener{std::move(call), owner, owner != nullptr}));
}

void ListenerList::Remove(const AnyDelegate& call) {
  std::erase_if(m_listeners, [&](const auto& listener) {
    const bool isEqual = listener->call == call;
    // A round of calls under way holds this same listener in its snapshot; the mark makes it skip
    // it.
    if (isEqual) listener->isRemoved = true;
    return isEqual;
  });
}

void ListenerList::Clear() {
  for (const auto& listener : m_listeners) listener->isRemoved = true;
  m_listeners.clear();
}

}  // namespace game
