/*
 * Checks the two ways in which parts of the game call each other without knowing each other: a bus
 * keyed by event type and one keyed by number. Handlers are added, called by a dispatch and
 * removed again, and queries bring their answers back to the caller. Much of it is about order,
 * about changes made during a dispatch, and about what happens when no handler, or more than one,
 * can answer. The attribute access of GlobalInfos is tested on top of the numbered bus.
 */
#include "core/EventIds.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

// A Signal carries no data, so its handlers take no argument and it is dispatched by type alone.
struct Rang : Signal {};
struct Moved {
  int by = 0;
};
// The nested Result makes this a query: a dispatch returns what the handlers answer.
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

// Its id marks each entry and answer, so the results tell who was called. The list must be set
// before OnMoved runs, as it is used without a check.
struct Listener {
  explicit Listener(int id) : id(id) {}
  int id;
  std::vector<int>* heard = nullptr;
  // Listener 1 hearing a move by 3 writes 13.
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
  // Object and method together identify a handler, so the same pair is refused the second time.
  EXPECT_FALSE(bus.AddEventListener<Moved>({&a, &Listener::OnMoved}));
  // Changes the list while it is being called: b is removed before its turn and must not be
  // called, and late must wait for the next dispatch. That leaves 11 alone in the list.
  const auto meddler = bus.AddEventListener<Moved>([&](const Moved&) {
    bus.RemoveEventListener<Moved>({&b, &Listener::OnMoved});
    bus.AddEventListener<Moved>({&late, &Listener::OnMoved});
  });
  bus.AddEventListener<Moved>({&b, &Listener::OnMoved});
  bus.DispatchEvent(Moved{1});
  EXPECT_EQ(heard, (std::vector{11}));
  // A lambda has no object and method to name it by, so the value returned on adding is needed to
  // remove it.
  EXPECT_TRUE(bus.RemoveEventListenerGroup({meddler}));
  heard.clear();
  bus.DispatchEvent(Moved{2});
  bus.DispatchEvent(Moved{3}, DispatchOrder::Reverse);
  EXPECT_EQ(heard, (std::vector{12, 32, 33, 13}));
  // One event type with two handlers is left, so handlers are counted and not types.
  EXPECT_EQ(bus.GetEventCount(), 2);
}

TEST(TypedBus, DisposableHandlersAreCalledOnceAndCanComeAgain) {
  TestHost host;
  auto& bus = EventManager_::Instance();
  int calls = 0;
  // Kept in a variable so that both rounds add the very same handler. The second adding can
  // succeed only if the first call has removed it.
  const EventHandler<Rang> handler = [&] { ++calls; };
  for (int round = 1; round <= 2; ++round) {
    EXPECT_TRUE(bus.AddEventListener<Rang>(handler, true));
    bus.DispatchEvent<Rang>();
    bus.DispatchEvent<Rang>();
    EXPECT_EQ(calls, round);
  }
  // The bus counts as empty without handlers, but the event itself is still known and can be
  // removed once.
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
  // Both queries have two handlers. With data the answer is that of b, added last: 5 * 2 = 10.
  // Without data it is that of a, added first.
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

  // Ordinary adding is still allowed after a unique handler, but then a unique dispatch gives no
  // value and logs the reason.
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
  // The exception reaches the caller, and handlers further back are skipped. The later dispatch
  // shows that the bus still works after being interrupted.
  EXPECT_THROW(bus.DispatchEvent<Rang>(), std::runtime_error);
  EXPECT_EQ(calls, 0);
  bus.RemoveEventListenerGroup({failing});
  bus.DispatchEvent<Rang>();
  EXPECT_EQ(calls, 1);
}

TEST(NumberedBus, CallsOnlyHandlersOfTheSameForm) {
  TestHost host;
  auto& bus = EventManager::Instance();
  std::vector<std::string> heard;
  const NumberedHandler first = [&](int by) { heard.push_back("first " + std::to_string(by)); };
  // Adding the same handler twice keeps one, which is why the count below is 3.
  bus.AddEventListener(1, first);
  bus.AddEventListener(1, first);
  bus.AddEventListener(1, [&](const int& by, bool) { heard.push_back("two " + std::to_string(by)); });
  bus.AddEventListener(1, [&](int) { heard.push_back("last"); });
  bus.DispatchEvent(1, 5);
  bus.DispatchEvent(1, 6, true);
  // Arguments are not converted: a float reaches none of the handlers, although one of them takes
  // an int.
  bus.DispatchEvent(1, 7.0f);
  // For the 5, the handler added last comes first; this bus calls from the newest to the oldest.
  EXPECT_EQ(heard, (std::vector<std::string>{"last", "first 5", "two 6"}));
  EXPECT_EQ(bus.GetEventListenerCount(1), 3);
}

TEST(NumberedBus, Queries) {
  TestHost host;
  auto& bus = EventManager::Instance();
  // A query on a number without handlers gives no value and logs nothing.
  EXPECT_FALSE(bus.DispatchEvent<int>(1));
  EXPECT_TRUE(host.TakeLog().empty());

  const EventManager::Group group = {{1, [] { return 10; }}, {1, [] { return 20; }}};
  bus.AddEventListenerGroup(group);
  // A single answer comes from the handler added first, while asking everyone lists the answers in
  // the order of adding.
  EXPECT_EQ(bus.DispatchEvent<int>(1), 10);
  EXPECT_EQ(bus.DispatchEventToAll<int>(1), (std::vector{10, 20}));
  // With two handlers a unique query gives no value, here without a log entry.
  EXPECT_FALSE(bus.DispatchUniqueEvent<int>(1));
  EXPECT_TRUE(host.TakeLog().empty());

  bus.RemoveEventListener(1, group[0].second);
  EXPECT_EQ(bus.DispatchUniqueEvent<int>(1), 20);
  // The remaining handler returns an int, so asking for a bool fails and logs one error with the
  // event's number.
  EXPECT_FALSE(bus.DispatchUniqueEvent<bool>(1));
  EXPECT_EQ(host.TakeLog(LogLevel::Error), (std::vector<std::string>{"执行出错: 1"}));
  // The first handler of the group is already gone, so removal has to bear a missing one.
  bus.RemoveEventListenerGroup(group);
  EXPECT_FALSE(bus.DispatchEvent<int>(1));
  EXPECT_TRUE(host.Logged("执行出错: 1"));
}

TEST(NumberedBus, AnObjectsOwnBusCallsFirstToLast) {
  TestHost host;
  EventDispatcher<int64_t> bus;
  std::vector<int> heard;
  // This id needs more than 32 bits; cut to an int it would be 0. The error text further down
  // shows it whole.
  bus.AddEventListener(int64_t{1} << 40, [&] { heard.push_back(1); });
  bus.AddEventListener(int64_t{1} << 40, [&] { heard.push_back(2); });
  bus.DispatchEvent(int64_t{1} << 40);
  // Handlers here run in the order of adding, the reverse of the shared EventManager.
  EXPECT_EQ(heard, (std::vector{1, 2}));
  bus.DispatchEvent(int64_t{1} << 40, 3);
  EXPECT_TRUE(host.Logged("执行出错: 1099511627776"));
}

TEST(GlobalInfos, AsksTheOwnerOfTheAttribute) {
  TestHost host;
  auto& bus = EventManager::Instance();
  // Nobody owns the attributes yet, so the default of their type is returned.
  EXPECT_EQ(GlobalInfos::Get(LevelLogicAttribute::Coins), 0);
  EXPECT_EQ(GlobalInfos::Get(Attribute<int>{5}), 0);

  std::map<int, float> settings;
  // Floats have their own pair of events, while a list travels in a std::any through the general
  // one.
  bus.AddEventListener(GameDataEvent::SetAttribute_float, [&](int id, float value) { settings[id] = value; });
  bus.AddEventListener(GameDataEvent::GetAttribute_float, [&](int id) { return settings[id]; });
  bus.AddEventListener(GameDataEvent::GetAttribute, [&](int) { return std::any(std::vector{1, 2}); });
  bus.AddEventListener(GameDataEvent::ResetAttribute, [&](int id) { settings.erase(id); });
  GlobalInfos::Set(GameDataAttribute::Setting_MasterVolume, 0.5f);
  GlobalInfos::Set(LevelLogicAttribute::Coins, 5);
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::Setting_MasterVolume), 0.5f);
  EXPECT_EQ(GlobalInfos::Get(GameDataAttribute::EnemyRecord), (std::vector{1, 2}));
  // Same number, wrong type: the std::any holds a list of ints, so this must throw and not give an
  // empty text.
  constexpr Attribute<std::string> wrong{GameDataAttribute::EnemyRecord.number};
  EXPECT_THROW(GlobalInfos::Get(wrong), std::bad_any_cast);
  GlobalInfos::Reset(GameDataAttribute::Setting_MasterVolume);
  EXPECT_TRUE(settings.empty());
}

TEST(EventIds, BlockOfAnId) {
  // Blocks start at multiples of 10000, and that start is not itself a member: 10001 belongs to
  // 10000, but 10000 to none.
  const std::map<int, int> expected = {
      {-5, -1}, {10000, -1}, {10001, 10000}, {20008, 20000}, {120013, 120000}};
  for (const auto& [id, block] : expected) EXPECT_EQ(EventIndex::GetLevel(id), block) << id;
}
