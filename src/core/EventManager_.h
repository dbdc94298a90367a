// The typed event bus. The type of a record names the event and holds what its sender tells:
//
//   auto& bus = EventManager_::Instance();
//   bus.AddEventListener<LevelLogicEvent::CoinChanged>({this, &CoinView::OnCoinChanged});
//   bus.DispatchEvent(LevelLogicEvent::CoinChanged{.currCoin = 50});
//   bus.RemoveEventListener<LevelLogicEvent::CoinChanged>({this, &CoinView::OnCoinChanged});
//
// Handlers take the record: void OnCoinChanged(const LevelLogicEvent::CoinChanged& event). An event derived
// from Signal is sent without it, DispatchEvent<LevelLogicEvent::StartLevel>(), and its handlers take
// nothing. Handlers of an event with a type Result return one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/HandlerTable.h"
#include "core/Signal.h"
#include "core/TSingleton.h"
#include "engine/scene/ClassInfo.h"

namespace game {

template <class TEvent>
struct EventResult {
  using Type = void;
};
template <class TEvent>
requires requires { typename TEvent::Result; }
struct EventResult<TEvent> {
  using Type = typename TEvent::Result;
};

template <class TEvent>
using EventHandler =
    Delegate<std::conditional_t<std::is_base_of_v<Signal, TEvent>, typename EventResult<TEvent>::Type(),
                                typename EventResult<TEvent>::Type(const TEvent&)>>;

// A handler with its event, for removing many at once. Tests as none when it was refused.
struct RegisteredHandler {
  const std::type_info* event = nullptr;
  AnyDelegate handler;
  explicit operator bool() const { return static_cast<bool>(handler); }
};

class EventManager_ : public TSingleton<EventManager_> {
 public:
  CLASS_NAME(EventManager_, "Tarnwick.Core._EventManager")

  // A handler is registered once; again is refused. A disposable one goes after the next dispatch.
  template <class TEvent>
  RegisteredHandler AddEventListener(EventHandler<TEvent> handler, bool isDisposable = false) {
    return AddEventListenerImpl(typeid(TEvent), std::move(handler), isDisposable, false);
  }
  // For an event that only one answers. A second one is refused.
  template <class TEvent>
  RegisteredHandler AddUniqueEventListener(EventHandler<TEvent> handler, bool isDisposable = false) {
    return AddEventListenerImpl(typeid(TEvent), std::move(handler), isDisposable, true);
  }

  // False when it wasn't registered.
  template <class TEvent>
  bool RemoveEventListener(const EventHandler<TEvent>& handler) {
    return RemoveEventListenerImpl(typeid(TEvent), handler);
  }
  // All are tried; true when all were found.
  bool RemoveEventListenerGroup(const std::vector<RegisteredHandler>& handlers);
  // Drops all handlers of the event.
  template <class TEvent>
  bool RemoveEvent() {
    return m_table.RemoveKey(KeyOf(typeid(TEvent)));
  }
  template <class TEvent>
  bool RemoveUniqueEvent() {
    return m_table.RemoveKey(KeyOf(typeid(TEvent)));
  }

  // Calls all handlers. Of an event with a Result it returns a list of what they answered.
  template <class TEvent>
  auto DispatchEvent(const TEvent& event, DispatchOrder order = DispatchOrder::Forward) {
    return CallAll<TEvent>(order, event);
  }
  template <class TEvent>
  auto DispatchEvent(DispatchOrder order = DispatchOrder::Forward) {
    return CallAll<TEvent>(order);
  }

  // Asks the one who answers. Of an event with a Result it returns an optional one: none, with a warning,
  // when nobody did.
  template <class TEvent>
  auto DispatchUniqueEvent(const TEvent& event) {
    return CallUnique<TEvent>(event);
  }
  template <class TEvent>
  auto DispatchUniqueEvent() {
    return CallUnique<TEvent>();
  }

  // Forgets the records of handlers that are gone.
  void RefreshEventList() { m_table.Refresh(); }
  bool IsEmpty() { return GetEventCount() == 0; }
  int GetEventCount() { return m_table.CountLive(); }
  // All handlers by event, for diagnosis.
  std::string ToString();

 private:
  friend class TSingleton<EventManager_>;
  EventManager_() = default;

  static HandlerTable::Key KeyOf(const std::type_info& event) {
    return reinterpret_cast<HandlerTable::Key>(&event);
  }
  RegisteredHandler AddEventListenerImpl(const std::type_info& event, AnyDelegate handler, bool isDisposable,
                                         bool isUnique);
  bool RemoveEventListenerImpl(const std::type_info& event, const AnyDelegate& handler);
  void WarnUnanswered(const std::type_info& event);
  void ReportCrowd(const std::type_info& event);

  template <class TEvent, class... Payload>
  auto CallAll(DispatchOrder order, const Payload&... payload) {
    using Result = typename EventResult<TEvent>::Type;
    if constexpr (std::is_void_v<Result>) {
      Walk<TEvent>(order, [&](const auto& handler) { handler(payload...); });
    } else {
      std::vector<Result> results;
      Walk<TEvent>(order, [&](const auto& handler) { results.push_back(handler(payload...)); });
      return results;
    }
  }

  // Should several answer after all, the first wins without payload, the last with one.
  template <class TEvent, class... Payload>
  auto CallUnique(const Payload&... payload) {
    using Result = typename EventResult<TEvent>::Type;
    if constexpr (std::is_void_v<Result>) {
      CallAll<TEvent>(DispatchOrder::Forward, payload...);
    } else {
      std::optional<Result> answer;
      Walk<TEvent>(DispatchOrder::Forward, [&](const auto& handler) {
        Result result = handler(payload...);
        if (!answer || sizeof...(Payload) > 0) answer = std::move(result);
      });
      if (!answer) WarnUnanswered(typeid(TEvent));
      return answer;
    }
  }

  template <class TEvent, class Visit>
  void Walk(DispatchOrder order, const Visit& visit) {
    const bool sound = m_table.Walk(KeyOf(typeid(TEvent)), order, [&](const AnyDelegate& handler) {
      visit(EventHandler<TEvent>(handler));
    });
    if (!sound) ReportCrowd(typeid(TEvent));
  }

  HandlerTable m_table;
};

}  // namespace game
