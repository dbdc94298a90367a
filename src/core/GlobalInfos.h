// Values of the game's state by number (core/Attributes.h), without knowing who owns them:
//
//   const int coins = GlobalInfos::Get(LevelLogicAttribute::Coins);
//
// Whoever owns them answers through EventManager: the saved game, the running level, the tile map. While it
// isn't there, reads give defaults and writes do nothing.
#pragma once

#include <any>
#include <type_traits>

#include "core/Attributes.h"
#include "core/EventManager.h"

namespace game {

class GlobalInfos {
  template <class T>
  static constexpr bool kIsPlain =
      std::is_same_v<T, int> || std::is_same_v<T, float> || std::is_same_v<T, bool>;

 public:
  template <class T>
  static T Get(Attribute<T> attribute) {
    const Routes routes = RoutesOf(attribute.number);
    if constexpr (kIsPlain<T>) {
      return Ask<T>(routes.read.For<T>(), attribute.number);
    } else {
      std::any value = Ask<std::any>(routes.readObject, attribute.number);
      return value.has_value() ? std::any_cast<T>(std::move(value)) : T();
    }
  }

  // Only values of the saved game can be written, as int, float or bool, and reset.
  template <class T>
  requires kIsPlain<T>
  static void Set(Attribute<T> attribute, std::type_identity_t<T> value) {
    if (const int route = RoutesOf(attribute.number).write.template For<T>())
      EventManager::Instance().DispatchUniqueEvent(route, attribute.number, value);
  }
  static void Reset(int attribute) {
    if (const int route = RoutesOf(attribute).reset)
      EventManager::Instance().DispatchUniqueEvent(route, attribute);
  }

 private:
  // The events that lead to the owner of a block; 0 for none.
  struct TypedRoutes {
    int asInt = 0, asFloat = 0, asBool = 0;
    template <class T>
    int For() const {
      return std::is_same_v<T, int> ? asInt : std::is_same_v<T, float> ? asFloat : asBool;
    }
  };
  struct Routes {
    int readObject = 0;
    TypedRoutes read, write;
    int reset = 0;
  };
  static Routes RoutesOf(int attribute);

  template <class T>
  static T Ask(int route, int attribute) {
    if (!route) return T();
    return EventManager::Instance().DispatchUniqueEvent<T>(route, attribute).value_or(T());
  }
};

}  // namespace game
