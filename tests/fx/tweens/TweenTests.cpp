/*
 * Drives tweens and sequences through a test host and checks values, callbacks and the frame in
 * which things happen. A tween made by one of the Do functions or by ValueTween runs by itself as
 * the host steps, whereas one that is handed to a sequence waits for its turn and the sequence for
 * its Play. Most expectations count frames of 1/32 second, so the order of steps and the extra
 * frame before a completion are part of what is tested. Scene objects, widgets and plain functions
 * all serve as targets.
 */
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/TweenSequence.h"
#include "fx/tweens/UITweenExtension.h"
#include "fx/tweens/ValueTween.h"

using namespace game;

namespace {

class Clicker : public Component {
 public:
  // Awaits a tween and then a sequence directly, noting each return, so the text tells how far the
  // routine has come.
  Routine Run() {
    co_await DoTranslateX(GetTransform(), 1, 0.1f).SetIsUnscaleTime(true);
    heard += "moved ";
    co_await EasyTween::Sequence(this).Wait(0.1f).Play();
    heard += "waited";
  }
  std::string heard;
};

// Times are told in frames of a length that floats can add up exactly.
constexpr float kFrame = 1.0f / 32;

Transform& Box() { return SceneObject::Create("Box").GetTransform(); }

}  // namespace

TEST(TweenMode, EasesTheProgress) {
  // Halfway the modes differ: Accelerated gives 0.5 * 0.5 = 0.25 and Parabola 1 - 0.5 * 0.5 =
  // 0.75. CompleteParabola has its peak there and is back at 0 in the end.
  const std::pair<TweenMode, float> halfway[] = {
      {TweenMode::Custom, 0.5f},       {TweenMode::Normal, 0.5f},       {TweenMode::Smooth, 0.5f},
      {TweenMode::Parabola, 0.75f},    {TweenMode::Accelerated, 0.25f}, {TweenMode::Constant, 1},
      {TweenMode::Resilience, 0.975f}, {TweenMode::CompleteParabola, 1}};
  for (const auto& [mode, value] : halfway) {
    EXPECT_FLOAT_EQ(TweenModeLerp::Lerp(mode, 0.5f), value) << ToText(mode);
    // Progress beyond 1 counts as 1, so 7 gives the end value of each mode.
    EXPECT_NEAR(TweenModeLerp::Lerp(mode, 7), mode == TweenMode::CompleteParabola ? 0 : 1, 1e-6)
        << ToText(mode);
  }
  // Resilience swings past the target before it settles, so results above 1 have to be passed on
  // uncut.
  EXPECT_NEAR(TweenModeLerp::Lerp(TweenMode::Resilience, 0.763f), 1.1066f, 1e-4);
}

TEST(Tween, MovesFromWhatItFindsToTheTarget) {
  TestHost host;
  Transform& box = Box();
  int ends = 0;
  const Tween tween = DoTranslate(box, {1, 2, 0}, 4 * kFrame).OnCompleted([&] { ++ends; });
  // The box is moved after the tween was made but before its first frame. The start is read in
  // that frame, so a quarter of the way from (0, 1, 0) to (1, 2, 0) is (0.25, 1.25, 0).
  box.SetPosition({0, 1, 0});
  EXPECT_TRUE(tween.IsRunning());
  host.Step(kFrame);
  EXPECT_EQ(box.Position(), Vec3(0.25f, 1.25f, 0));
  for (int i = 0; i < 3; ++i) host.Step(kFrame);
  EXPECT_EQ(box.Position(), Vec3(1, 2, 0));
  EXPECT_EQ(ends, 0);  // the end can be seen for a frame
  host.Step(kFrame);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(tween.IsRunning());
}

TEST(Tween, ANewOneOfAKindReplacesTheOld) {
  TestHost host;
  Transform& box = Box();
  std::string ended;
  const auto say = [&](const char* what) { return [&ended, what] { ended += what; }; };
  Tween old = DoTranslate(box, {10, 0, 0}, 1).OnCompleted(say("old "));
  // Scaling is another kind than moving, so the two run side by side.
  DoScale(box, {3, 3, 3}, 0.5f).OnCompleted(say("scale "));
  host.Run(0.5);
  // World and local movement count as the same kind, so this one ends the old one without its
  // callback.
  Tween next = DoLocalTranslate(box, {5, 1, 0}, 0.1f).OnCompleted(say("new "));
  EXPECT_FALSE(old.IsRunning());
  old.Stop(true);  // says nothing to the new one
  EXPECT_TRUE(next.IsRunning());
  host.Run(0.2);
  EXPECT_EQ(box.Position(), Vec3(5, 1, 0));
  EXPECT_EQ(ended, "scale new ");

  // Single axes are kinds of their own: both of these finish, and neither resets the other's
  // coordinate.
  DoLocalTranslateX(box, 1, 0.1f);
  DoLocalTranslateY(box, 2, 0.1f);
  host.Run(0.2);
  EXPECT_EQ(box.Position(), Vec3(1, 2, 0));
}

TEST(Tween, StopsAtTheEndOrWhereItIs) {
  TestHost host;
  int ends = 0;
  // Leaves a fresh box halfway, at x 0.5, with its tween still running.
  const auto start = [&] {
    Transform& box = Box();
    DoTranslateX(box, 1, 1).OnCompleted([&] { ++ends; });
    host.Run(0.5);
    return &box;
  };
  Transform* box = start();
  // With true the target is reached and the callback called; with false the target is reached in
  // silence.
  StopAllTween(*box, true);
  EXPECT_FLOAT_EQ(box->Position().x, 1);
  EXPECT_EQ(ends, 1);
  box = start();
  StopAllTween(*box, false);
  EXPECT_FLOAT_EQ(box->Position().x, 1);
  box = start();
  // This way of stopping leaves the box where it is and calls nothing, so the count of ends stays
  // at the 1 from the first box.
  StopAllTweenImmediately(*box);
  EXPECT_NEAR(box->Position().x, 0.5f, 1e-4);
  host.Run(1);
  EXPECT_NEAR(box->Position().x, 0.5f, 1e-4);
  EXPECT_EQ(ends, 1);
}

TEST(Tween, RepeatsFromTheSameStart) {
  TestHost host;
  Transform& box = Box();
  // A loop count of 0 changes nothing here: the 3 set before it still holds.
  const Tween tween = DoTranslateX(box, 4, 4 * kFrame).SetLoopTimes(3).SetLoopTimes(0);
  std::string seen;
  while (tween.IsRunning()) {
    host.Step(kFrame);
    seen += ToText(box.Position().x);
  }
  // A new round follows the old one without a gap, starting from 0 again. The second 4 at the end
  // is the frame in which the finished tween is taken away.
  EXPECT_EQ(seen, "1234123412344");
  // A count of -1 repeats without end; stopping such a tween with true still puts it on its
  // target.
  Tween endless = DoTranslateX(box, 2, 0.1f).SetLoopTimes(-1);
  host.Run(10);
  EXPECT_TRUE(endless.IsRunning());
  endless.Pause();
  const float place = box.Position().x;
  host.Run(0.5);
  EXPECT_EQ(box.Position().x, place);
  endless.Stop(true);
  EXPECT_FLOAT_EQ(box.Position().x, 2);
}

TEST(Tween, KeepsItsOwnTime) {
  TestHost host;
  Transform &scaled = Box(), &real = Box(), &fixed = Box();
  DoTranslateX(scaled, 1, 0.1f);
  DoTranslateX(real, 1, 0.1f).SetIsUnscaleTime(true);
  DoTranslateX(fixed, 1, 0.1f).SetIsFixedUpdate(true);
  // At scale 0 the tween on unscaled time finishes its 0.1 seconds, while the scaled and the fixed
  // one stand still.
  Time::SetScale(0);
  host.Step(0);
  host.Run(0.2);
  EXPECT_EQ(scaled.Position().x, 0);
  EXPECT_EQ(real.Position().x, 1);
  EXPECT_EQ(fixed.Position().x, 0);
  Time::SetScale(1);
  host.Step(0);
  host.Step(0.04);  // two fixed steps
  // Two fixed steps of 0.02 make 0.04 of 0.1 seconds, hence 0.4.
  EXPECT_FLOAT_EQ(fixed.Position().x, 0.4f);
}

TEST(Tween, EndsWithItsObject) {
  TestHost host;
  auto& clicker = SceneObject::Create("Clicker").Add<Clicker>();
  std::string heard;
  // The callback may still use the component, whose memory is kept for it.
  const auto onEnd = [&] { heard = clicker.heard + "ended"; };
  // Being paused with most of its 5 seconds left doesn't keep a tween from calling back when its
  // object goes.
  DoScale(clicker.GetTransform(), {2, 2, 2}, 5).OnCompleted(onEnd).Pause();
  ValueTween::To(
      &clicker, [&] { return 0.0f; }, [&](float) { clicker.heard += "."; }, 1, 5);
  // One frame runs before the scene changes, which writes the single dot in the expected text.
  host.Step();
  World::Get().ChangeScene("next", [] {});
  host.Step();
  host.Step();
  EXPECT_EQ(heard, ".ended");
}

TEST(Tween, CallbacksMayStartAndStopOthers) {
  TestHost host;
  Transform& box = Box();
  Tween second;
  int swings = 0;
  // This is called again from inside itself: stopping the second tween completes it, and its
  // callback is this same function. The counter ends the chain, since the fifth call starts no new
  // tween.
  std::function<void()> swing = [&] {
    if (++swings < 5) DoTranslateX(box, static_cast<float>(swings % 2), 0.1f).OnCompleted(swing);
    second.Stop(true);
  };
  // Its setter stops the box's tweens from within a running update, so the list of tweens changes
  // while it is being walked.
  second = ValueTween::To(
               nullptr, [] { return 0.0f; }, [&](float) { StopAllTweenImmediately(box); }, 1, 0.3f)
               .OnCompleted(swing);
  swing();
  host.Run(2);
  EXPECT_EQ(swings, 5);
  Tween self;
  // A tween may also end itself from its own setter, in its first frame.
  self = ValueTween::To(
      nullptr, [] { return 0.0f; }, [&](float) { self.StopImmediately(); }, 1, 1);
  host.Step();
  EXPECT_FALSE(self.IsRunning());
  float last = 0;
  int ends = 0;
  // Stopping with true calls this setter once more with the end value 1, and so asks to stop again
  // from inside the stop. The completion must still come just once.
  const auto stopHalfway = [&](float value) {
    last = value;
    if (value >= 0.5f) self.Stop(true);
  };
  self = ValueTween::To(
             nullptr, [] { return 0.0f; }, stopHalfway, 1, 1)
             .OnCompleted([&] { ++ends; });
  host.Run(2);
  EXPECT_EQ(last, 1);
  EXPECT_EQ(ends, 1);
}

TEST(Tween, CallbacksThatStartTheSameAgainLetTheFrameEnd) {
  TestHost host;
  Transform& box = Box();
  int turns = 0;
  float duration = 0;
  std::function<void()> turn = [&] {
    // Guards against an endless loop: with a duration of 0, a tween begun in a callback would
    // complete and call back within the same frame if it were updated at once.
    ASSERT_LT(++turns, 100);
    DoTranslateX(box, 1, duration).OnCompleted(turn);
  };
  turn();
  for (int i = 0; i < 3; ++i) host.Step();
  // One turn came from the direct call and one from each of the three frames.
  EXPECT_EQ(turns, 4);
  // The last tween of an object still calls, but there is nothing any more that the next one could move.
  duration = 10;
  host.Step();
  EXPECT_EQ(turns, 5);
  Destroy(&box.Owner());
  for (int i = 0; i < 5; ++i) host.Step();
  EXPECT_EQ(turns, 6);
}

TEST(Tween, RoutinesWaitForIt) {
  TestHost host;
  auto& clicker = SceneObject::Create("Clicker").Add<Clicker>();
  clicker.StartRoutine(clicker.Run());
  // The tween needs 0.1 seconds, so nothing is heard at 0.08 and "moved" at 0.14. The wait of
  // another 0.1 is over by 0.3.
  host.Run(0.08);
  EXPECT_EQ(clicker.heard, "");
  host.Run(0.06);
  EXPECT_EQ(clicker.heard, "moved ");
  host.Run(0.16);
  EXPECT_EQ(clicker.heard, "moved waited");
}

TEST(Tween, TurnsShakesAndFollowsCurves) {
  TestHost host;
  Transform& box = Box();
  // More than half a turn: a shortest way between the two rotations would go backwards, but half
  // the time has to show 135.
  DoLocalRotation(box, 270, {0, 1, 0}, 1);
  host.Run(0.5);
  EXPECT_NEAR(box.LocalEulerAngles().y, 135, 0.01f);
  host.Run(0.6);
  EXPECT_NEAR(box.LocalEulerAngles().y, 270, 0.01f);
  // An empty direction names no axis; the box must keep its upright one.
  DoUpAxis(box, {}, 0.1f);
  host.Run(0.2);
  EXPECT_EQ(box.Up(), Vec3::Up());
  DoForwardAxis(box, {-2, 0, 0}, 0.1f);
  host.Run(0.2);
  // The direction counts, not its length: (-2, 0, 0) gives a forward of length 1.
  EXPECT_EQ(box.Forward(), Vec3(-1, 0, 0));

  // Both inner points lie at x 0, so x lags behind: a quarter of the way at half time, while y is
  // lifted off the line.
  DoBezierTranslate(box, {10, 0, 0}, {0, 5, 0}, {0, 5, 0}, 1);
  host.Run(0.5);
  EXPECT_NEAR(box.Position().x, 2.5f, 0.01f);
  EXPECT_GT(box.Position().y, 1);
  host.Run(0.6);
  EXPECT_EQ(box.Position(), Vec3(10, 0, 0));

  DoShakeLocalXOY(box, 1, 0.1f, 1);
  float farthest = 0;
  for (int i = 0; i < 32; ++i) {
    host.Step(kFrame);
    // The distance from the resting place is what the shake may change; z stays as it is, and the
    // box comes home exactly.
    farthest = std::max(farthest, (box.Position() - Vec3(10, 0, 0)).Length());
    EXPECT_EQ(box.Position().z, 0);
  }
  EXPECT_GT(farthest, 0.2f);
  EXPECT_LE(farthest, 1.5f);
  EXPECT_EQ(box.Position(), Vec3(10, 0, 0));
}

TEST(Tween, FollowsNamedCurves) {
  TestHost host;
  // These curves end at 1, which is the target. A name that isn't known does so as well and
  // therefore loses no movement.
  const char* there[] = {
      "Bounce",           "CorpseFade",       "Countdown",  "CoverBgm",       "DropDown",
      "EnemyDeform",      "EnemyImageAppear", "FinalKill",  "FingerClick",    "IceWallBorn",
      "MainMenuOption",   "Parabola",         "Resilience", "ResilienceLite", "Roll",
      "SettingPanelShow", "Splash",           "Swallow",    "TipsFallDown",   "TrapPlace",
      "TurnTable",        "no such curve"};
  // These lead back to where they began, so a finished tween leaves x at 0.
  const char* thereAndBack[] = {"AvatarShake", "BornPointPingpong",  "Bounce3",      "HeadShake",
                                "Pingpong2",   "ShopPanel_PingPong", "SwitchCamera", "UI_Pingpong"};
  // Stopping with true at once reads the curve's end value without playing the second through.
  const auto end = [&](const char* curve) {
    Transform& box = Box();
    DoTranslateX(box, 1, 1).SetCustomCurve(curve);
    StopAllTween(box, true);
    return box.Position().x;
  };
  for (const char* name : there) EXPECT_FLOAT_EQ(end(name), 1) << name;
  for (const char* name : thereAndBack) EXPECT_FLOAT_EQ(end(name), 0) << name;
}

TEST(Tween, DrivesWidgets) {
  TestHost host;
  auto& text = SceneObject::Create<UIRect>("Text").Add<Text>();
  // The start value is written right away. The end value has more digits than a float can hold
  // exactly, so the roll has to end on the whole number itself.
  DoNumberRoll(text, 0, 123456789, 0.1f);
  EXPECT_EQ(text.GetText(), "0");
  auto& image = SceneObject::Create<UIRect>("Image").Add<Image>();
  image.SetColor({1, 0.5f, 0, 1});
  DoAlpha(image, 0, 0.1f);
  // A given start takes effect before the first frame, as it does for the number.
  DoFillAmount(image, 0.2f, 0.8f, 0.1f);
  EXPECT_FLOAT_EQ(image.FillAmount(), 0.2f);
  image.GetRect().SetSizeDelta({10, 20});
  // Width and height are changed by two tweens at once, each of which must leave the other's side
  // alone; the same goes for alpha and the three colours.
  DoWidth(image.GetRect(), 100, 0.1f);
  DoHeight(image.GetRect(), 40, 0.1f);
  DoAnchoredTranslate(image.GetRect(), {5, 6, 7}, 0.1f);
  host.Run(0.2);
  EXPECT_EQ(text.GetText(), "123456789");
  EXPECT_EQ(image.GetColor(), (Color{1, 0.5f, 0, 0}));
  EXPECT_FLOAT_EQ(image.FillAmount(), 0.8f);
  EXPECT_EQ(image.GetRect().SizeDelta(), Vec2(10, 40));
  EXPECT_EQ(image.GetRect().AnchoredPosition(), Vec2(5, 6));
}

namespace {

// Tweens and callbacks that write down when they happen, in frames.
class Score {
 public:
  explicit Score(TestHost& host) : m_host(host) {}
  TweenCallback Say(std::string what) {
    // The time is read when the callback runs, not when it is made. It holds a plain pointer to
    // the score, which must stay in place as long as such callbacks can be called.
    return [this, what] { m_notes += what + std::to_string(m_time) + " "; };
  }
  Tween Play(std::string what, int frames) {
    // The setter is called in each frame, and the flag lets the first call alone write a note.
    const auto set = [this, what, begun = false](float) mutable {
      if (!std::exchange(begun, true)) Say(what)();
    };
    return ValueTween::To(
        nullptr, [] { return 0.0f; }, set, 1, static_cast<float>(frames) * kFrame);
  }
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) {
      // Counted before the step, so the first frame is 1 and whatever is called before running
      // bears a 0.
      ++m_time;
      m_host.Step(kFrame);
    }
  }
  std::string Take() {
    m_time = 0;
    return std::exchange(m_notes, {});
  }

 private:
  TestHost& m_host;
  int m_time = 0;
  std::string m_notes;
};

}  // namespace

TEST(TweenSequence, PlaysOneAfterTheOther) {
  TestHost host;
  Score score(host);
  const TweenSequence sequence = EasyTween::Sequence(nullptr)
                                     .AddCallback(score.Say("first"))
                                     .Append(score.Play("A", 4))
                                     .Append({})
                                     .Wait(0)
                                     .Wait(4 * kFrame)
                                     .AddCallback(score.Say("K"))
                                     .Append(score.Play("B", 4))
                                     .AddPreCallback(score.Say("pre"))
                                     .OnCompleted(score.Say("end"))
                                     .Play();
  score.Run(100);
  // A fills frames 1 to 4 and the wait 5 to 8, so K, the callback put before B and B itself all
  // fall on 9. B lasts until 12, and the end follows on 13. The empty tween and the wait of 0 take
  // no frame.
  EXPECT_EQ(score.Take(), "first0 A1 K9 pre9 B9 end13 ");
  EXPECT_FALSE(sequence.IsPlaying());
}

TEST(TweenSequence, InsertsBesideTheChain) {
  TestHost host;
  Score score(host);
  EasyTween::Sequence(nullptr)
      .Insert(14 * kFrame, score.Play("C", 4))
      .Insert(10 * kFrame, score.Play("A", 16))
      .Insert(10.5f * kFrame, score.Play("B", 4))
      .Append(score.Play("X", 8))
      .OnCompleted(score.Say("end"))
      .Play();
  score.Run(100);
  // Inserted tweens start at their own time whatever their order in the code: 10 and 10.5 frames
  // both show in frame 11. The end waits for the longest, A, which fills 11 to 26, and not for the
  // appended X.
  EXPECT_EQ(score.Take(), "X1 A11 B11 C15 end27 ");
}

TEST(TweenSequence, PausesAndStops) {
  TestHost host;
  Score score(host);
  Transform &a = Box(), &b = Box(), &c = Box();
  // Unscaled time, set on the sequence, holds for the tweens in it, so they move although the
  // scale is 0.
  TweenSequence sequence = EasyTween::Sequence(nullptr)
                               .Append(DoTranslateX(a, 1, 0.1f))
                               .Append(DoTranslateX(b, 1, 0.1f))
                               .Insert(5, DoTranslateX(c, 1, 0.1f))
                               .SetIsUnscaleMode(true)
                               .OnCompleted(score.Say("end"))
                               .Play();
  Time::SetScale(0);
  DoTranslateX(a, 7, 0.1f);  // sequences keep their tweens; this one stands still
  host.Run(0.16);
  const float place = b.Position().x;
  // The first tween took 0.1 of the 0.16 seconds, so the second is about 0.6 of its way.
  EXPECT_GT(place, 0.1f);
  sequence.Pause();
  host.Run(1);
  EXPECT_EQ(b.Position().x, place);
  sequence.Continue();
  host.Step();
  EXPECT_GT(b.Position().x, place);
  // Stopping completes what is running and also what hasn't begun, such as the tween inserted at 5
  // seconds. The callback comes with it, and a second stop says nothing more.
  sequence.Stop();
  EXPECT_EQ(score.Take(), "end0 ");
  EXPECT_EQ(b.Position().x, 1);
  EXPECT_EQ(c.Position().x, 1);
  sequence.Stop();
  EXPECT_EQ(score.Take(), "");
}

TEST(TweenSequence, GoesOnWithoutTweensThatWereStopped) {
  TestHost host;
  Score score(host);
  Tween a = score.Play("A", 4), b = score.Play("B", 4);
  EasyTween::Sequence(nullptr)
      .Append(a)
      .Append(b)
      .Append(score.Play("C", 4))
      .OnCompleted(score.Say("end"))
      .Play();
  // One tween is stopped before its turn and one during it. C then starts in the very next frame,
  // 3, fills 3 to 6 and is followed by the end on 7.
  b.StopImmediately();
  score.Run(2);
  a.Stop(false);
  score.Run(30);
  EXPECT_EQ(score.Take(), "A1 C3 end7 ");
}

TEST(TweenSequence, GoesOnWhenACallbackFails) {
  TestHost host;
  Score score(host);
  const auto fail = [] { throw std::runtime_error("oh"); };
  EasyTween::Sequence(nullptr)
      .AddCallback(fail)
      .Append(score.Play("A", 4).OnCompleted(fail))
      .Append(score.Play("B", 4))
      .OnCompleted(score.Say("end"))
      .Play();
  score.Run(30);
  // The frames are the same as without the exceptions: a callback that throws is logged and costs
  // no time.
  EXPECT_EQ(score.Take(), "A1 B5 end9 ");
  EXPECT_TRUE(host.Logged("Sequence failed: oh"));
  EXPECT_TRUE(host.Logged("tween failed: oh"));
}

TEST(TweenSequence, EndsWithItsOwner) {
  TestHost host;
  Score score(host);
  auto& clicker = SceneObject::Create("Clicker").Add<Clicker>();
  EasyTween::Sequence(&clicker)
      .Wait(4 * kFrame)
      .AddCallback(score.Say("K"))
      .OnCompleted(score.Say("end"))
      .Play();
  // When the owner goes, the sequence goes in silence: neither the callback after the wait nor the
  // completion is called.
  Destroy(&clicker.Owner());
  score.Run(50);
  EXPECT_EQ(score.Take(), "");
  // A sequence that is built but not played must go away quietly too, along with the tween it was
  // given.
  EasyTween::Sequence(nullptr).Append(score.Play("never played", 1));
}
