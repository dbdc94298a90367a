// A bus whose events are numbers. An id that says the form of its handlers (core/EventId.h) takes and sends
// only that:
//
//   dispatcher.AddEventListener(kJumpEnd, {this, &Skill::OnJumpEnd});   // EventId<void(int height)>
//   dispatcher.DispatchEvent(kJumpEnd, 5);
//   const std::optional<bool> ready = dispatcher.DispatchUniqueEvent(kIsReady);
//
// Behind a bare number handlers may have any form, and a dispatch calls only those that have its own. const
// and & don't count, everything else does: an int isn't a float, and a derived class isn't its base.
#pragma once

#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/EventId.h"
#include "core/HandlerTable.h"

namespace game {

namespace detail {
void ReportUnheard(HandlerTable& table, HandlerTable::Key key);
void ReportForm(HandlerTable::Key key);
}  // namespace detail

// {object, &Class::Function} or any callable, with the form R(Args...) that its declaration says.
class NumberedHandler : public AnyDelegate {
 public:
  explicit NumberedHandler(AnyDelegate handler) : AnyDelegate(std::move(handler)) {}
  template <class C, class Function>
  NumberedHandler(std::type_identity_t<C>* object, Function C::*function)
      : AnyDelegate(Delegate<Form<Function C::*>>(object, function)) {}
  template <class Function>
  requires(!std::is_base_of_v<AnyDelegate, Function>) NumberedHandler(Function callable)
      : AnyDelegate(Delegate<Form<Function>>(std::move(callable))) {}

 private:
  template <class Function>
  struct FormOf : FormOf<decltype(&Function::operator())> {};
  template <class Function>
  using Form = typename FormOf<Function>::Type;
};

template <class R, class... Args>
struct NumberedHandler::FormOf<R (*)(Args...)> {
  using Type = R(std::decay_t<Args>...);
};
template <class C, class R, class... Args>
struct NumberedHandler::FormOf<R (C::*)(Args...)> : FormOf<R (*)(Args...)> {};
template <class C, class R, class... Args>
struct NumberedHandler::FormOf<R (C::*)(Args...) const> : FormOf<R (*)(Args...)> {};

// An object's own bus. Handlers are called in the order they were added.
template <class TKey>
class EventDispatcher {
 public:
  using Group = std::vector<std::pair<TKey, NumberedHandler>>;
  template <class R, class... Args>
  using HandlerOf = std::type_identity_t<Delegate<R(std::decay_t<Args>...)>>;

  EventDispatcher() = default;

  // A handler is registered once.
  void AddEventListener(TKey key, NumberedHandler handler) { m_table.Add(Number(key), {std::move(handler)}); }
  void AddEventListenerGroup(const Group& group) {
    for (const auto& [key, handler] : group) AddEventListener(key, handler);
  }
  void RemoveEventListener(TKey key, const NumberedHandler& handler) { m_table.Remove(Number(key), handler); }
  void RemoveEventListenerGroup(const Group& group) {
    for (const auto& [key, handler] : group) RemoveEventListener(key, handler);
  }
  // Drops all handlers of the event.
  void RemoveEvent(TKey key) { m_table.RemoveKey(Number(key)); }
  int GetEventListenerCount(TKey key) { return m_table.Count(Number(key)); }

  // Calls all handlers of the form R(Args...). With a result, it is that of the last one called.
  template <class R = void, class... Args>
  auto DispatchEvent(TKey key, Args... args) {
    if constexpr (std::is_void_v<R>) {
      bool heard = false;
      Walk<R(Args...)>(key, [&](const auto& handler) {
        if (!handler) return;
        handler(args...);
        heard = true;
      });
      if (!heard && m_order == DispatchOrder::Forward) detail::ReportUnheard(m_table, Number(key));
    } else {
      std::optional<R> answer;
      Walk<R(Args...)>(key, [&](const auto& handler) {
        if (handler) answer = handler(args...);
      });
      if (!answer) detail::ReportUnheard(m_table, Number(key));
      return answer;
    }
  }
  // The results of all handlers, in the order they were added; a default one for a handler of another form.
  template <class R, class... Args>
  std::vector<R> DispatchEventToAll(TKey key, Args... args) {
    std::vector<R> results;
    Walk<R(Args...)>(key, [&](const auto& handler) {
      if (!handler) detail::ReportForm(Number(key));
      results.push_back(handler ? handler(args...) : R());
    });
    if (m_order == DispatchOrder::Reverse) std::reverse(results.begin(), results.end());
    return results;
  }

  // Calls the only handler. Nobody is called when there are several, or when it has another form. Without R
  // it tells whether it was called, else what it answered.
  template <class R = void, class... Args>
  auto DispatchUniqueEvent(TKey key, Args... args) {
    const AnyDelegate only = m_table.FindOnly(Number(key));
    const Delegate<R(Args...)> handler(only);
    if (only && !handler) detail::ReportForm(Number(key));
    if constexpr (std::is_void_v<R>) {
      if (handler) handler(std::move(args)...);
      return static_cast<bool>(handler);
    } else {
      return handler ? std::optional<R>(handler(std::move(args)...)) : std::nullopt;
    }
  }

  template <class R, class... Args>
  void AddEventListener(EventId<R(Args...)> id, HandlerOf<R, Args...> handler) {
    m_table.Add(id.number, {std::move(handler)});
  }
  template <class R, class... Args>
  void RemoveEventListener(EventId<R(Args...)> id, const HandlerOf<R, Args...>& handler) {
    m_table.Remove(id.number, handler);
  }
  template <class Form>
  void RemoveEvent(EventId<Form> id) {
    m_table.RemoveKey(id.number);
  }
  template <class R, class... Args>
  auto DispatchEvent(EventId<R(Args...)> id, std::type_identity_t<std::decay_t<Args>>... args) {
    return DispatchEvent<R>(TKey(id.number), std::move(args)...);
  }
  template <class R, class... Args>
  auto DispatchEventToAll(EventId<R(Args...)> id, std::type_identity_t<std::decay_t<Args>>... args) {
    return DispatchEventToAll<R>(TKey(id.number), std::move(args)...);
  }
  template <class R, class... Args>
  auto DispatchUniqueEvent(EventId<R(Args...)> id, std::type_identity_t<std::decay_t<Args>>... args) {
    return DispatchUniqueEvent<R>(TKey(id.number), std::move(args)...);
  }

  // All handlers by event, for diagnosis.
  std::string ToString() {
    return m_table.ToString([](HandlerTable::Key key) { return std::to_string(key); });
  }

 protected:
  explicit EventDispatcher(DispatchOrder order) : m_order(order) {}

 private:
  static HandlerTable::Key Number(TKey key) { return static_cast<HandlerTable::Key>(key); }
  template <class Form, class Visit>
  void Walk(TKey key, const Visit& visit) {
    m_table.Walk(Number(key), m_order, [&](const AnyDelegate& handler) { visit(Delegate<Form>(handler)); });
  }

  HandlerTable m_table;
  DispatchOrder m_order = DispatchOrder::Forward;
};

}  // namespace game
