// Who hears of a change. A listener that belongs to an object of the scene ends with it.
#pragma once

#include <memory>
#include <type_traits>
#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

namespace game {

// Those of any form, in the order they came.
class ListenerList {
 public:
  ~ListenerList() { Clear(); }
  // Without an owner it stays until it is removed.
  void Add(AnyDelegate call, Object* owner);
  // Every equal one.
  void Remove(const AnyDelegate& call);
  void Clear();

  struct Listener {
    AnyDelegate call;
    Ref<Object> owner;
    bool hasOwner = false;
    bool isRemoved = false;
    bool IsGone() const { return isRemoved || (hasOwner && !owner); }
  };
  // As they are now, so that they may come and go while they are called.
  std::vector<std::shared_ptr<Listener>> Snapshot() const { return m_listeners; }

 private:
  std::vector<std::shared_ptr<Listener>> m_listeners;
};

// A listener is a member function of its owner, or something that can be called. It takes all arguments or
// none.
template <class... Args>
class Listeners {
 public:
  template <class C, class F>
  void Add(C* owner, F listener) {
    Object* object = nullptr;
    if constexpr (std::is_base_of_v<Object, C>) object = owner;
    m_list.Add(DelegateOf(owner, std::move(listener)), object);
  }
  template <class C, class F>
  void Remove(C* owner, F member) {
    m_list.Remove(DelegateOf(owner, member));
  }
  void Clear() { m_list.Clear(); }

  // What a listener throws comes through, and those after it aren't called.
  void operator()(const Args&... args) {
    for (const auto& listener : m_list.Snapshot()) {
      if (listener->IsGone()) continue;
      if (const Full full(listener->call); full)
        full(args...);
      else
        Short(listener->call)();
    }
  }

 private:
  using Full = Delegate<void(const Args&...)>;
  using Short = Delegate<void()>;

  template <class C, class F>
  static AnyDelegate DelegateOf([[maybe_unused]] C* owner, F listener) {
    if constexpr (std::is_member_function_pointer_v<F>) {
      if constexpr (std::is_invocable_v<F, C*, const Args&...>)
        return Full(owner, listener);
      else
        return Short(owner, listener);
    } else if constexpr (std::is_invocable_v<F&, const Args&...>) {
      return Full(std::move(listener));
    } else {
      return Short(std::move(listener));
    }
  }

  ListenerList m_list;
};

}  // namespace game
