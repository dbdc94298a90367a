/*
 * Checks timers, the chains of steps built on Operation, and a small level in which both work
 * together with pausing and speeding up. Time moves just when the host is told to: Step makes one
 * frame, and Run makes frames of 0.02 seconds until the given time is over. Callbacks write down
 * what they hear, so order and number can be compared. The speed is the base scale times a factor,
 * and both timers and waits can go by real time instead.
 */
#include "core/EventIds.h"
#include "core/EventManager_.h"
#include "core/GlobalInfos.h"
#include "core/Operation.h"
#include "core/TimeManager.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/ui/Pause.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {
using Lines = std::vector<std::string>;
}

TEST(TimeManager, TimersFireByScaledOrRealTime) {
  TestHost host;
  auto& time = TimeManager::Instance();
  std::vector<float> scaled, real;
  time.AddTimer(
      1, [&](float elapsed) { scaled.push_back(elapsed); }, 3, false);
  time.AddTimer(
      1, [&](float elapsed) { real.push_back(elapsed); }, -1, true);
  for (int i = 0; i < 5; ++i) host.Step(0.25);
  // Five frames of 0.25 make 1.25 seconds; the timer fired at 1.0 and has begun anew.
  EXPECT_EQ(scaled, (std::vector{1.0f}));

  time.SetBaseTimeScale(0);
  host.Step(0.25);  // the new scale acts from the next frame on
  for (int i = 0; i < 6; ++i) host.Step(0.25);
  EXPECT_EQ(scaled.size(), 1u);
  // Twelve frames of 0.25 are 3 real seconds, which the standstill doesn't touch.
  EXPECT_EQ(real.size(), 3u);

  time.SetBaseTimeScale(0.5f);
  time.SetTimeScaleFactor(4);
  // An empty frame lets the new scale of 0.5 * 4 = 2 take hold before time is measured with it.
  host.Step(0);
  host.Step(2.5);
  for (int i = 0; i < 9; ++i) host.Step(0.5);
  // The timer had 0.5 left from before the standstill, and 2.5 seconds at double speed add 5. It
  // fires once with 5.5, not five times, and starts from 0 again. The third call is its last,
  // though 8 more frames follow.
  EXPECT_EQ(scaled, (std::vector{1.0f, 5.5f, 1.0f}));
  // Real time: 1.25 + 0.25 + 1.5 + 2.5 + 4.5.
  EXPECT_FLOAT_EQ(time.TotalTime(), 10);
}

TEST(TimeManager, TimersMayDeleteEachOther) {
  TestHost host;
  auto& time = TimeManager::Instance();
  std::string heard;
  std::shared_ptr<Timer> a, b, c;
  a = time.AddTimer(
      0, [&](float) { heard += 'a'; }, 0, true);
  b = time.AddTimer(
      0, [&](float) { heard += 'b'; }, -1, true);
  c = time.AddTimer(
      0,
      [&](float) {
        heard += 'c';
        time.DeleteTimer(b);
        // The test gives up its own handle while the callback is still running, so keeping the
        // callback until it returns is left to the manager.
        time.DeleteTimer(std::exchange(c, nullptr));
        time.AddTimer(
            0, [&](float) { heard += 'd'; }, -1, true);
      },
      -1, true);
  host.Step();
  // The newest timer runs first, so `b` is deleted before its turn. The timer for 'd' was added
  // during this step and has to wait for the next.
  EXPECT_EQ(heard, "ca");
  host.Step();
  // `a` was added with 0 repeats and so ran just once.
  EXPECT_EQ(heard, "cad");
}

TEST(TimeManager, AFailingTimerIsLoggedAndGoesOn) {
  TestHost host;
  int calls = 0;
  TimeManager::Instance().AddTimer(
      0,
      [&](float) {
        ++calls;
        throw std::runtime_error("rusty spring");
      },
      -1, true);
  // Two frames of 0.02: the timer is called again after its first failure.
  host.Run(0.04);
  EXPECT_EQ(calls, 2);
  EXPECT_TRUE(host.Logged("rusty spring\n"));
  EXPECT_TRUE(host.Logged("rusty spring\n"));
}

TEST(FrameFlag, HoldsUntilTheNextFixedStep) {
  TestHost host;
  FrameFlag flag(true);
  EXPECT_TRUE(flag.Get());
  host.Step(0.02);
  EXPECT_FALSE(flag.Get());
}

TEST(Chain, RunsItsStepsInOrder) {
  TestHost host;
  Lines heard;
  const auto say = [&](std::string what) { return [&heard, what] { heard.push_back(what); }; };
  std::vector<float> progress;
  int repeats = 0;
  // Steps that need no time run within one frame. The false Check near the end skips what follows
  // it except the final step.
  Operation::StartChain(RepeatType::Fixed)
      .Append(say("a"))
      .Check([] { return true; })
      .Append(say("b"))
      .Wait(0.05f)
      .Append(say("waited"))
      .Repeat([&](float p) { progress.push_back(p); }, 0.07f)
      .Repeat([&] { ++repeats; })
      .Condition([&] { return repeats < 3; })
      .WaitFrame(2)
      .Check([] { return false; })
      .Append(say("never"))
      .Final(say("final"));
  // Building a chain runs nothing; it begins with the next step of the host. Callbacks may
  // therefore use variables that are set after the chain is built.
  EXPECT_TRUE(heard.empty());
  host.Step();
  EXPECT_EQ(heard, (Lines{"a", "b"}));
  host.Run(0.06);
  EXPECT_EQ(heard, (Lines{"a", "b", "waited"}));
  host.Run(0.4);
  EXPECT_EQ(heard, (Lines{"a", "b", "waited", "final"}));
  ASSERT_EQ(progress.size(), 3u);
  // The calls come at 0.02, 0.04 and 0.06 of 0.07 seconds. The frame after that is at 0.08, past
  // the end, so there is no call with a full 1.
  EXPECT_FLOAT_EQ(progress[2], 6.0f / 7);
  EXPECT_EQ(repeats, 3);
}

TEST(Chain, EndsOnceWhateverEndsIt) {
  TestHost host;
  int finals = 0;
  const auto start = [&] { return Operation::StartChain(RepeatType::Frame); };
  const auto final = [&] { ++finals; };
  // An exception ends the chain, but its final step is still run.
  start().Append([] { throw std::runtime_error("no news"); }).Final(final);
  host.Step();
  EXPECT_EQ(finals, 1);

  auto& object = SceneObject::Create("short-lived");
  start().BindTo(&object).Wait(100).Final(final);
  host.Step();
  // A bound chain ends with its object, long before the 100 seconds are over.
  Destroy(&object);
  host.Step();
  host.Step();
  EXPECT_EQ(finals, 2);

  IChainOperation stopped = start().Wait(100).Final(final);
  host.Step();
  stopped.Stop();
  // A second Stop does nothing, so the final step counts once.
  stopped.Stop();
  EXPECT_EQ(finals, 3);

  IChainOperation other = start().Wait(100).Final(final);
  IChainOperation self;
  // The lambda takes `self` by reference, as the handle isn't there until the whole chain is
  // built. Stopping from inside lets the current step finish and skips the next; both chains then
  // run their final steps.
  self = start()
             .Append([&] {
               other.Stop();
               self.Stop();
             })
             .Append([] { FAIL(); })
             .Final(final);
  host.Step();
  host.Step();
  EXPECT_EQ(finals, 5);
}

TEST(Chain, AFailingFinalStepStopsNoOther) {
  TestHost host;
  int steps = 0;
  Operation::StartChain(RepeatType::Frame).Repeat([&] { ++steps; }).Condition([] { return true; });
  Operation::StartChain(RepeatType::Frame).Check([] { return false; }).WaitFrame(1).Final([] {
    throw std::runtime_error("broken end");
  });
  host.Run(0.06);
  EXPECT_EQ(steps, 3);
  // A single line shows that the failed final step isn't tried again.
  EXPECT_EQ(host.TakeLog(LogLevel::Error), (Lines{"ChainScheduler.OnFrame failed: broken end"}));
}

namespace {

// A small level: it earns a coin each second, and the player pauses it and speeds it up.
class Level : public Component {
 public:
  void OnCreate() override {
    auto& bus = EventManager_::Instance();
    m_handlers = {bus.AddEventListener<UIEvent::OnPauseOperation>({this, &Level::Pause}),
                  bus.AddUniqueEventListener<UIEvent::Resume>({this, &Level::Resume}),
                  bus.AddEventListener<UIEvent::OnAccelerateOperation>({this, &Level::Accelerate})};
    EventManager::Instance().AddEventListener(LevelLogicEvent_::GetValue_int, {this, &Level::GetValue});
    m_timer = TimeManager::Instance().AddTimer(1, {this, &Level::Earn}, -1, false);
  }
  // The handlers and the timer call into this component, so they are taken back before it goes.
  void OnDestroy() override {
    EventManager_::Instance().RemoveEventListenerGroup(m_handlers);
    EventManager::Instance().RemoveEvent(LevelLogicEvent_::GetValue_int);
    TimeManager::Instance().DeleteTimer(m_timer);
  }

 private:
  // Pausing changes the base scale and leaves the factor alone, so a speed chosen during the pause
  // holds after Resume.
  void Pause() { TimeManager::Instance().SetBaseTimeScale(0); }
  void Resume() { TimeManager::Instance().SetBaseTimeScale(1); }
  void Accelerate(const UIEvent::OnAccelerateOperation& event) {
    TimeManager::Instance().SetTimeScaleFactor(event.TimeFactor);
  }
  void Earn(float) { EventManager_::Instance().DispatchEvent(LevelLogicEvent::CoinChanged{++m_coins}); }
  int GetValue(int attribute) { return attribute == LevelLogicAttribute::Coins ? m_coins : 0; }

  std::vector<RegisteredHandler> m_handlers;
  std::shared_ptr<Timer> m_timer;
  int m_coins = 0;
};

}  // namespace

TEST(Core, PauseSpeedUpAndResume) {
  TestHost host;
  auto& level = SceneObject::Create("level").Add<Level>();
  auto& bus = EventManager_::Instance();
  Lines heard;
  const auto say = [&](std::string what) { return [&heard, what] { heard.push_back(what); }; };
  bus.AddEventListener<LevelLogicEvent::CoinChanged>(
      [&](const LevelLogicEvent::CoinChanged& event) { heard.push_back(std::to_string(event.currCoin)); });
  Operation::StartChain(RepeatType::Fixed)
      .BindTo(&level.Owner())
      .Wait(2.5f)
      .Append(say("wave"))
      .Wait(9)
      .Final(say("end"));
  host.Run(2.1);
  EXPECT_EQ(std::exchange(heard, {}), (Lines{"1", "2"}));

  bus.DispatchEvent<UIEvent::OnPauseOperation>();
  // The pause takes hold after this frame.
  host.Step();
  // The second argument makes the wait go by real time, without which the menu would stand still
  // too.
  Operation::StartChain(RepeatType::Fixed).Wait(0.3f, true).Append(say("menu"));
  host.Run(3);
  EXPECT_EQ(std::exchange(heard, {}), Lines{"menu"});
  EXPECT_EQ(GlobalInfos::Get(LevelLogicAttribute::Coins), 2);

  bus.DispatchEvent(UIEvent::OnAccelerateOperation{4});
  bus.DispatchUniqueEvent<UIEvent::Resume>();
  host.Run(0.54);
  // The first of the 27 frames still stands still; the other 26 bring 0.08 each, about 2.1
  // seconds. That leads from 2.1 to 4.2, past the wave at 2.5 and the coins at 3 and 4.
  EXPECT_EQ(std::exchange(heard, {}), (Lines{"wave", "3", "4"}));

  Destroy(&level.Owner());
  host.Run(1);
  // At fourfold speed this second leads to about 8.2, while the wait would end at 11.5. So "end"
  // comes from the level's destruction, and no coin is earned after it.
  EXPECT_EQ(heard, Lines{"end"});
  EXPECT_EQ(GlobalInfos::Get(LevelLogicAttribute::Coins), 0);
}

TEST(Chain, AHeldChainGoesOnWhereItWas) {
  TestHost host;
  bool done = false;
  IChainOperation held = Operation::StartChain(RepeatType::Fixed).Wait(0.1f).Append([&] { done = true; });
  host.Run(0.06);
  held.Pause();
  host.Run(1);
  EXPECT_FALSE(done);
  held.Resume();
  // 0.06 seconds suffice only because the 0.06 before the pause still count towards the 0.1.
  host.Run(0.06);
  EXPECT_TRUE(done);
}
