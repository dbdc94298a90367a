// Callables that can be compared: two delegates are equal when they call the same function on the same
// object.
#pragma once

#include <cstring>
#include <functional>
#include <memory>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

template <class Signature>
class Delegate;

template <class R, class... Args>
class Delegate<R(Args...)> {
 public:
  Delegate() = default;
  Delegate(std::nullptr_t) {}

  // A member function on an object. The object must outlive the delegate's last call.
  template <class T, class C>
  Delegate(T* object, R (C::*function)(Args...))
      : Delegate(object, function, [object, function](Args... args) -> R {
          return (object->*function)(std::forward<Args>(args)...);
        }) {}

  // A free function.
  Delegate(R (*function)(Args...)) : Delegate(static_cast<void*>(nullptr), function, function) {}

  // Any other callable is equal only to copies of the same delegate.
  template <class F>
  requires(!std::is_same_v<std::decay_t<F>, Delegate> && std::is_invocable_r_v<R, F&, Args...> &&
           !std::is_convertible_v<F, R (*)(Args...)>) Delegate(F callable)
      : m_call(std::make_shared<Call>(std::move(callable))) {
    m_target = m_call.get();
  }
  template <class F>
  requires(!std::is_same_v<std::decay_t<F>, Delegate> && std::is_class_v<F> &&
           std::is_convertible_v<F, R (*)(Args...)>) Delegate(F callable)
      : Delegate(static_cast<R (*)(Args...)>(callable)) {}

  explicit operator bool() const { return m_call != nullptr; }
  R operator()(Args... args) const {
    auto call = m_call;  // the delegate may be reassigned by its own callee
    return (*call)(std::forward<Args>(args)...);
  }
  // The object a member function is called on; for logs and weak lists.
  const void* Target() const { return m_target; }

  friend bool operator==(const Delegate& a, const Delegate& b) {
    return a.m_target == b.m_target && a.m_type == b.m_type &&
           std::memcmp(a.m_function, b.m_function, sizeof m_function) == 0;
  }

 private:
  using Call = std::function<R(Args...)>;

  template <class Function>
  Delegate(const void* target, Function function, Call call)
      : m_call(std::make_shared<Call>(std::move(call))), m_target(target), m_type(&typeid(Function)) {
    static_assert(sizeof function <= sizeof m_function);
    std::memcpy(m_function, &function, sizeof function);
  }

  std::shared_ptr<Call> m_call;
  const void* m_target = nullptr;
  const std::type_info* m_type = nullptr;
  unsigned char m_function[16] = {};
};

// A list of delegates that are called in the order they were added. Adding and removing during a call is
// safe: a removed one is not called any more, an added one from the next call on.
template <class... Args>
class Event {
 public:
  using Handler = Delegate<void(Args...)>;

  void Add(Handler handler) {
    if (handler) m_handlers.push_back(std::make_shared<Entry>(std::move(handler)));
  }
  // Removes the last equal handler.
  bool Remove(const Handler& handler) {
    for (size_t i = m_handlers.size(); i-- > 0;) {
      if (!(m_handlers[i]->handler == handler)) continue;
      m_handlers[i]->removed = true;
      m_handlers.erase(m_handlers.begin() + static_cast<ptrdiff_t>(i));
      return true;
    }
    return false;
  }
  void Clear() {
    for (auto& entry : m_handlers) entry->removed = true;
    m_handlers.clear();
  }
  bool Empty() const { return m_handlers.empty(); }
  size_t Count() const { return m_handlers.size(); }
  void operator()(Args... args) const {
    if (m_handlers.empty()) return;
    const auto snapshot = m_handlers;
    for (const auto& entry : snapshot)
      if (!entry->removed) entry->handler(args...);
  }

 private:
  struct Entry {
    explicit Entry(Handler handler) : handler(std::move(handler)) {}
    Handler handler;
    bool removed = false;
  };
  std::vector<std::shared_ptr<Entry>> m_handlers;
};

}  // namespace engine
