// The few shapes that nodes have. A new node is a function that fills one of them.
#pragma once

#include "core/Subscriptions.h"
#include "tutorial/TutorialNodeChain.h"

namespace game {
class TrapBase;
}

namespace game::TarnwickTutorial {

using Poll = std::function<bool()>;

// An action that is done at once.
Node Do(std::function<void()> work);
// One that takes time: start runs at each entry, and gives what is asked until it is true. None: done.
Node Await(std::function<Poll()> start);
ConditionNode Test(Poll test);

template <class TEvent>
Node SendEvent(TEvent event = {}) {
  return Do([=] {
    if constexpr (std::is_base_of_v<Signal, TEvent>)
      EventManager_::Instance().DispatchEvent<TEvent>();
    else
      EventManager_::Instance().DispatchEvent(event);
  });
}

// Listens while its chain stands on it.
class Receiver : public IEventReceiver {
 public:
  using Self = std::shared_ptr<Receiver>;

  // accepts takes what a handler of the event would.
  template <class TEvent, class Filter>
  Self If(Filter accepts) {
    const EventHandler<TEvent> handler = [self = std::weak_ptr(Me()), accepts](const auto&... event) {
      if (const Self alive = self.lock(); alive && accepts(event...)) alive->Fire();
    };
    m_sources.push_back([this, handler] {
      m_isUnique ? m_subscriptions.AddUnique<TEvent>(handler) : m_subscriptions.Add<TEvent>(handler);
    });
    return Me();
  }
  template <class TEvent>
  Self Any() {
    return If<TEvent>([](const auto&...) { return true; });
  }
  Self Replacing();  // it keeps only the last callback
  Self Unique();     // of an event that only one may hear

  void OnEnter() override;
  void OnExit() override;
  void OnNext(std::function<void()> callback) override;

 private:
  Self Me() { return std::static_pointer_cast<Receiver>(shared_from_this()); }
  void Fire() const;

  std::vector<std::function<void()>> m_sources;  // each begins to listen
  Subscriptions m_subscriptions;
  std::vector<std::function<void()>> m_onNext;
  bool m_replaces = false, m_isUnique = false;
};

// The one being placed or moved, or none.
TrapBase* TrapInHand();
// Logs the error for a cell outside the map.
bool IsFreeTile(Int2 cell, const char* error);

}  // namespace game::TarnwickTutorial
