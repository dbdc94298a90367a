// A service that is a plain object, made on first use:
//
//   class CfgManager : public TSingleton<CfgManager> {
//     friend class TSingleton<CfgManager>;
//     CfgManager() = default;
//   };
#pragma once

#include <type_traits>
#include <vector>

#include "core/Game.h"
#include "engine/scene/World.h"

namespace game {

template <class T>
class TSingleton {
 public:
  TSingleton(const TSingleton&) = delete;
  TSingleton& operator=(const TSingleton&) = delete;

  static T& Instance() {
    if (!s_instance) SetNewInstance();
    return *s_instance;
  }

  // Whoever still holds the old instance can go on using it.
  static void SetNewInstance() {
    static_assert(!std::is_default_constructible_v<T>, "a singleton's constructor is not public");
    [[maybe_unused]] static const bool resets = World::OnReset(&Reset);
    s_instance = new T();
    s_all.push_back(s_instance);
  }

 protected:
  TSingleton() = default;
  ~TSingleton() = default;

 private:
  static void Reset() {
    s_instance = nullptr;
    for (T* instance : std::exchange(s_all, {})) delete instance;
  }

  // Not deleted when the program ends, since other static objects may still call it.
  static inline T* s_instance = nullptr;
  static inline std::vector<T*> s_all;
};

}  // namespace game
