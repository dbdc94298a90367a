// The handlers of a bus by event, whatever their form. The buses put their own face on it.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

enum class DispatchOrder { Forward, Reverse };

class HandlerTable {
 public:
  // The number of an event; buses whose events are types use the address of the type's description.
  using Key = int64_t;
  struct Listener {
    AnyDelegate handler;
    bool isDisposable = false;
    bool isUnique = false;
    bool isRemoved = false;
  };

  // The handler that stands in the way, or none when the new one is in. Each is registered once, and a unique
  // one wants to be the first. One that a walk has used up doesn't count.
  AnyDelegate Add(Key key, Listener listener);
  bool Remove(Key key, const AnyDelegate& handler);
  // Drops all handlers of an event. A walk that is under way still calls them.
  bool RemoveKey(Key key);
  // Forgets what walks have used up.
  void Refresh();

  bool Contains(Key key);
  int Count(Key key);
  // None unless the event has exactly one handler.
  AnyDelegate FindOnly(Key key);
  int CountLive();
  std::string ToString(const std::function<std::string(Key)>& name);

  // Shows visit all handlers of the event that are registered now, but not those that are removed before
  // their turn. No lock is held while it does. False when a unique one isn't alone: the walk ends there.
  template <class Visit>
  bool Walk(Key key, DispatchOrder order, const Visit& visit) {
    return Walk(key, order, &visit, [](const void* context, const AnyDelegate& handler) {
      (*static_cast<const Visit*>(context))(handler);
    });
  }

 private:
  using Listeners = std::vector<std::shared_ptr<Listener>>;
  bool Walk(Key key, DispatchOrder order, const void* context,
            void (*visit)(const void* context, const AnyDelegate& handler));

  std::mutex m_lock;
  std::unordered_map<Key, Listeners> m_events;
  std::vector<Listeners> m_spareLists;  // for walks, so that they don't allocate
};

}  // namespace game
