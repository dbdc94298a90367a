// An abstract service that is bound once, at start-up, to the class that does the work:
//
//   class Leaderboard : public TDerivableSingleton<Leaderboard> { ... };
//   Leaderboard::UseImplementation<ServerLeaderboard>();
//
// The implementation's constructor is private, with TDerivableSingleton<Leaderboard> as a friend.
#pragma once

#include <stdexcept>
#include <type_traits>

#include "core/Game.h"
#include "engine/base/Text.h"
#include "engine/scene/ClassInfo.h"
#include "engine/scene/World.h"

namespace game {

template <class T>
class TDerivableSingleton {
 public:
  TDerivableSingleton(const TDerivableSingleton&) = delete;
  TDerivableSingleton& operator=(const TDerivableSingleton&) = delete;
  virtual ~TDerivableSingleton() = default;

  // The first binding stays, whatever later calls name.
  template <class TClass>
  static T& UseImplementation() {
    static_assert(!std::is_default_constructible_v<TClass>, "a singleton's constructor is not public");
    [[maybe_unused]] static const bool resets = World::OnReset(&Reset);
    if (!s_instance) s_instance = new TClass();
    return *s_instance;
  }

  static bool Exists() { return s_instance != nullptr; }
  static T& Instance() {
    if (!s_instance)
      throw std::logic_error(Format("[TDerivableSingleton]: Instance is null in {0}", ClassOf<T>().fullName));
    return *s_instance;
  }

 protected:
  TDerivableSingleton() = default;

 private:
  static void Reset() { delete std::exchange(s_instance, nullptr); }

  static inline T* s_instance = nullptr;
};

}  // namespace game
