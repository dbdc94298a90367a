// Callables that can be compared: two delegates are equal when they call the same function on the same
// object.
#pragma once

#include <cstring>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

template <class Signature>
class Delegate;

// A delegate whose form, R(Args...), is known only at run time.
class AnyDelegate {
 public:
  AnyDelegate() = default;
  explicit operator bool() const { return m_kind != nullptr; }
  template <class Signature>
  bool Is() const {
    return m_kind && *m_kind->form == typeid(Signature);
  }
  // The object a member function is called on; for logs and weak lists.
  const void* Target() const { return m_target; }
  // The called function's type, for logs.
  std::string Description() const;

  friend bool operator==(const AnyDelegate& a, const AnyDelegate& b) {
    return a.m_target == b.m_target && a.m_kind == b.m_kind &&
           std::memcmp(a.m_function, b.m_function, sizeof m_function) == 0;
  }

 private:
  template <class Signature>
  friend class Delegate;

  struct Kind {
    const std::type_info* form;
    const std::type_info* function;
    void (*call)();  // in truth R (*)(const AnyDelegate&, Args...)
  };

  const Kind* m_kind = nullptr;
  void* m_target = nullptr;
  unsigned char m_function[16] = {};  // a pointer to a function or to a member function
  std::shared_ptr<void> m_callable;   // anything else, which then is the target too
};

template <class R, class... Args>
class Delegate<R(Args...)> : public AnyDelegate {
 public:
  Delegate() = default;
  Delegate(std::nullptr_t) {}

  // A member function on an object. The object must outlive the delegate's last call.
  template <class C, class Function>
  requires std::is_invocable_r_v<R, Function C::*, C*, Args...> Delegate(std::type_identity_t<C>* object,
                                                                         Function C::*function) {
    Set<Function C::*, &CallMember<C, Function>>(object);
    SetFunction(function);
  }

  // A free function.
  Delegate(R (*function)(Args...)) {
    Set<R (*)(Args...), &CallFree>(nullptr);
    SetFunction(function);
  }

  // Any other callable is equal only to copies of the same delegate.
  template <class F>
  requires(!std::is_base_of_v<AnyDelegate, F> && std::is_invocable_r_v<R, F&, Args...> &&
           !std::is_convertible_v<F, R (*)(Args...)>) Delegate(F callable) {
    m_callable = std::make_shared<F>(std::move(callable));
    Set<F, &CallObject<F>>(m_callable.get());
  }
  template <class F>
  requires(std::is_class_v<F>&& std::is_convertible_v<F, R (*)(Args...)>) Delegate(F callable)
      : Delegate(static_cast<R (*)(Args...)>(callable)) {}

  // None when the other has another form.
  explicit Delegate(const AnyDelegate& other) {
    if (other.Is<R(Args...)>()) AnyDelegate::operator=(other);
  }

  R operator()(Args... args) const {
    return reinterpret_cast<Call*>(m_kind->call)(*this, std::forward<Args>(args)...);
  }

 private:
  using Call = R(const AnyDelegate& self, Args...);

  // What is called may reassign the delegate: these read all they need first.
  template <class C, class Function>
  static R CallMember(const AnyDelegate& self, Args... args) {
    Function C::*function;
    std::memcpy(&function, self.m_function, sizeof function);
    return static_cast<R>((static_cast<C*>(self.m_target)->*function)(std::forward<Args>(args)...));
  }
  static R CallFree(const AnyDelegate& self, Args... args) {
    R (*function)(Args...);
    std::memcpy(&function, self.m_function, sizeof function);
    return function(std::forward<Args>(args)...);
  }
  template <class F>
  static R CallObject(const AnyDelegate& self, Args... args) {
    const std::shared_ptr<void> callable = self.m_callable;
    return static_cast<R>((*static_cast<F*>(callable.get()))(std::forward<Args>(args)...));
  }

  template <class Function, Call* call>
  void Set(void* target) {
    static const Kind kind{&typeid(R(Args...)), &typeid(Function), reinterpret_cast<void (*)()>(call)};
    m_kind = &kind;
    m_target = target;
  }
  template <class Function>
  void SetFunction(Function function) {
    static_assert(sizeof function <= sizeof m_function);
    std::memcpy(m_function, &function, sizeof function);
  }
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
