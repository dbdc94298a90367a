/*
 * Runs routines and tasks one frame at a time and compares what they said, in order, with an
 * expected line. The coroutines write to one shared string, and reading it also empties it, so a
 * check sees just what came since the last one. Kitchen supplies the world and a component that
 * owns the routines.
 */
#include "engine/scene/Routine.h"

#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Task.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

std::string g_said;
void Say(const char* what) { g_said += (g_said.empty() ? "" : " ") + std::string(what); }
std::string Said() { return std::exchange(g_said, {}); }

class Cook : public Component {
 public:
  // Boils within the call and then for a frame. Something may happen in either part.
  Routine Boil(std::function<void()> atOnce, std::function<void()> later) {
    Say("boil");
    if (atOnce) atOnce();
    co_await NextFrame();
    Say("boiled");
    if (later) later();
    co_await NextFrame();
    Say("cooled");
  }
  Routine Serve(std::function<void()> atOnce = nullptr, std::function<void()> later = nullptr) {
    co_await NextFrame();
    co_await Boil(atOnce, later);
    Say("served");
  }
  Routine Wait(engine::Wait wait, const char* what) {
    co_await std::move(wait);
    Say(what);
  }
  Routine WaitFor(RoutineHandle other) {
    co_await other;
    Say("next");
  }
};

struct Kitchen : TestHost {
  // The string is global and outlives a test, so leftovers are dropped here. The TestHost base is
  // built before the cook member, which needs a world to be created in.
  Kitchen() { Said(); }
  Cook& cook = SceneObject::Create("cook").Add<Cook>();
};

}  // namespace

TEST(Routine, GoesOnInTheFrameInWhichTheInnerOneEnds) {
  Kitchen kitchen;
  // Serve runs up to its first wait within this call. Step 1 enters Boil, step 2 says "boiled",
  // and step 3 says "cooled" and, without another frame, "served".
  kitchen.cook.StartRoutine(kitchen.cook.Serve());
  kitchen.Step();
  EXPECT_EQ(Said(), "boil");
  kitchen.Step();
  kitchen.Step();
  EXPECT_EQ(Said(), "boiled cooled served");
}

TEST(Routine, StoppingItStopsWhatItWaitsForAlsoFromInside) {
  Kitchen kitchen;
  RoutineHandle meal;
  // Reads meal when it is called, not when it is made. Serve waits a frame before it enters Boil,
  // so meal is already assigned even in the atOnce cases.
  const auto stop = [&] { meal.Stop(); };
  const auto fail = [] { throw std::runtime_error("burnt"); };
  const auto rest = [&] { kitchen.cook.Owner().SetActive(false); };
  const struct {
    std::function<void()> atOnce, later;
    const char* said;
  } cases[] = {{stop, nullptr, "boil"},
               {nullptr, stop, "boil boiled"},
               {rest, nullptr, "boil"},
               {nullptr, rest, "boil boiled"},
               {fail, nullptr, "boil served next"},  // its waiters go on
               {nullptr, fail, "boil boiled served next"}};
  for (const auto& [atOnce, later, said] : cases) {
    // The cases with rest leave the owner switched off, and the next one needs it on.
    kitchen.cook.Owner().SetActive(true);
    meal = kitchen.cook.StartRoutine(kitchen.cook.Serve(atOnce, later));
    if (std::string(said).ends_with("next")) kitchen.cook.StartRoutine(kitchen.cook.WaitFor(meal));
    kitchen.Run(0.2);
    EXPECT_EQ(Said(), said);
    EXPECT_FALSE(meal.IsRunning());
  }
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(kitchen.Logged("A routine of 'cook' ended by an error: burnt"));
}

TEST(Routine, WaitsForClocksAndConditions) {
  Kitchen kitchen;
  bool isReady = false;
  const auto start = [&](Wait wait, const char* what) {
    kitchen.cook.StartRoutine(kitchen.cook.Wait(std::move(wait), what));
  };
  start(Seconds(0.1), "scaled");
  start(RealSeconds(0.1), "real");
  start(Until([&] { return isReady; }), "ready");
  start(Until([]() -> bool { throw std::runtime_error("no fire"); }), "never");
  start(EndOfFrame(), "end");
  start(NextFrame(), "frame");
  // At scale 0 the scaled wait stands still while the real one goes on. The end of the frame comes
  // after the routines that wait for the next frame, although it was asked for first.
  Time::SetScale(0);
  kitchen.Step();
  EXPECT_EQ(Said(), "frame end");
  EXPECT_TRUE(kitchen.Logged("no fire"));
  kitchen.Run(1);
  EXPECT_EQ(Said(), "real");
  Time::SetScale(1);
  isReady = true;
  kitchen.Run(0.2);
  EXPECT_EQ(Said(), "ready scaled");
}

namespace {
// Holds the slot across one frame, so those who come meanwhile have to queue.
Task<> Enter(OneSlotSemaphore* lock, const char* who) {
  co_await lock->Enter();
  Say(who);
  co_await NextFrame();
  lock->Leave();
}
}  // namespace

TEST(Task, ASemaphoreAdmitsOneAfterTheOther) {
  Kitchen kitchen;
  OneSlotSemaphore lock;
  for (const char* who : {"a", "b", "c"}) Enter(&lock, who);
  EXPECT_EQ(Said(), "a");
  // In this step "a" leaves, and "b" enters within the same frame.
  kitchen.Step();
  EXPECT_EQ(Said(), "b");
  kitchen.Run(0.1);
  EXPECT_EQ(Said(), "c");
  // By now the slot is free again, so "d" gets it within the call.
  Enter(&lock, "d");
  EXPECT_EQ(Said(), "d");
}
