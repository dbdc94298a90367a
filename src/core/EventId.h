// The number of an event together with the form of its handlers, so that nothing else compiles:
//
//   constexpr EventId<void(int coins)> Cost{30010};
//   EventManager::Instance().DispatchEvent(Cost, 50);
#pragma once

namespace game {

template <class Form>
struct EventId {
  int number;
};

}  // namespace game
