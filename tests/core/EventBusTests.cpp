#include "core/EventManager_.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

struct Rang : Signal {};
struct Moved {
  int by = 0;
};
struct WhereIs {
  int id = 0;
  struct Result {
    int place = 0;
  };
};
struct WhoIsThere : Signal {
  struct Result {
    int id = 0;
  };
};

struct Listener {
  explicit Listener(int id) : id(id) {}
  int id;
  std::vector<int>* heard = nullptr;
  void OnMoved(const Moved& event) { heard->push_back(id * 10 + event.by); }
  WhereIs::Result OnWhereIs(const WhereIs& event) { return {event.id * id}; }
  WhoIsThere::Result OnWhoIsThere() { return {id}; }
};

}  // namespace

TEST(TypedBus, CallsInOrderAndCopesWithChangesWhileItCalls) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  std::vector<int> heard;
  Listener a(1), b(2), late(3);
  a.heard = b.heard = late.heard = &heard;
  bus.DispatchEvent(Moved{1});  // to nobody

  EXPECT_TRUE(bus.AddEventListener<Moved>({&a, &Listener::OnMoved}));
  EXPECT_FALSE(bus.AddEventListener<Moved>({&a, &Listener::OnMoved}));
  const auto meddler = bus.AddEventListener<Moved>([&](const Moved&) {
    bus.RemoveEventListener<Moved>({&b, &Listener::OnMoved});
    bus.AddEventListener<Moved>({&late, &Listener::OnMoved});
  });
  bus.AddEventListener<Moved>({&b, &Listener::OnMoved});
  bus.DispatchEvent(Moved{1});
  EXPECT_EQ(heard, (std::vector{11}));
  EXPECT_TRUE(bus.RemoveEventListenerGroup({meddler}));
  heard.clear();
  bus.DispatchEvent(Moved{2});
  bus.DispatchEvent(Moved{3}, DispatchOrder::Reverse);
  EXPECT_EQ(heard, (std::vector{12, 32, 33, 13}));
  EXPECT_EQ(bus.GetEventCount(), 2);
}

TEST(TypedBus, DisposableHandlersAreCalledOnceAndCanComeAgain) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  int calls = 0;
  const EventHandler<Rang> handler = [&] { ++calls; };
  for (int round = 1; round <= 2; ++round) {
    EXPECT_TRUE(bus.AddEventListener<Rang>(handler, true));
    bus.DispatchEvent<Rang>();
    bus.DispatchEvent<Rang>();
    EXPECT_EQ(calls, round);
  }
  EXPECT_TRUE(bus.IsEmpty());
  EXPECT_TRUE(bus.RemoveEvent<Rang>());
  EXPECT_FALSE(bus.RemoveEvent<Rang>());
}

TEST(TypedBus, Queries) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  EXPECT_FALSE(bus.DispatchUniqueEvent(WhereIs{5}));
  EXPECT_TRUE(
      host.Logged("[Tarnwick.Core._EventManager] There is no result for event 'WhereIs'. Return default."));

  Listener a(1), b(2);
  for (Listener* listener : {&a, &b}) {
    bus.AddEventListener<WhereIs>({listener, &Listener::OnWhereIs});
    bus.AddEventListener<WhoIsThere>({listener, &Listener::OnWhoIsThere});
  }
  EXPECT_EQ(bus.DispatchUniqueEvent(WhereIs{5})->place, 10);
  EXPECT_EQ(bus.DispatchUniqueEvent<WhoIsThere>()->id, 1);
  EXPECT_EQ(bus.DispatchEvent(WhereIs{5}).at(0).place, 5);
  EXPECT_EQ(bus.DispatchEvent<WhoIsThere>().size(), 2u);
}

TEST(TypedBus, AUniqueEventHasOneHandler) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  Listener a(1), b(2);
  EXPECT_TRUE(bus.AddUniqueEventListener<WhereIs>({&a, &Listener::OnWhereIs}));
  EXPECT_FALSE(bus.AddUniqueEventListener<WhereIs>({&b, &Listener::OnWhereIs}));
  EXPECT_TRUE(host.Logged("The unique event 'WhereIs' already had handler"));
  EXPECT_EQ(bus.DispatchUniqueEvent(WhereIs{1})->place, 1);

  EXPECT_TRUE(bus.AddEventListener<WhereIs>({&b, &Listener::OnWhereIs}));
  EXPECT_FALSE(bus.DispatchUniqueEvent(WhereIs{1}));
  EXPECT_TRUE(host.Logged("There are more than 1 handlers registered for event 'WhereIs'."));
}

TEST(TypedBus, AFailingHandlerEndsItsDispatchOnly) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  int calls = 0;
  const auto failing = bus.AddEventListener<Rang>([]() { throw std::runtime_error("broken bell"); });
  bus.AddEventListener<Rang>([&] { ++calls; });
  EXPECT_THROW(bus.DispatchEvent<Rang>(), std::runtime_error);
  EXPECT_EQ(calls, 0);
  bus.RemoveEventListenerGroup({failing});
  bus.DispatchEvent<Rang>();
  EXPECT_EQ(calls, 1);
}
