/*
 * Tests the Animator on small graphs, most of them for a trap whose blade shows by its height how
 * far a clip has come. Triggers, transitions and state callbacks lead from state to state, while
 * clips write to transforms and fields and call operations. Play only notes the wish, and the next
 * step or Advance carries it out. Host steps move the whole scene; Advance moves one animator by
 * an exact time.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/animation/AnimatorGraph.h"
#include "engine/base/Yaml.h"
#include "engine/interface/UIRect.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/scene/Operations.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

// Shared by all relays and tests. Heard() empties it, so each comparison sees only what came since
// the last call, and a test first drops the leftovers of earlier ones.
std::vector<std::string> g_heard;
std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }
using Lines = std::vector<std::string>;

// Tells what it hears, and plays another state when it should.
class Relay : public StateCallback {
 public:
  std::string onEnter, atEnd;  // the states that it plays
  FIELDS(Relay, onEnter, atEnd)
  void OnEnter(Animator& animator, const AnimatorStateInfo& state) override {
    g_heard.push_back("enter " + std::string(state.name));
    if (!onEnter.empty()) animator.Play(onEnter);
  }
  void OnStep(Animator& animator, const AnimatorStateInfo& state) override {
    // A step can jump past the end, so the time is not compared for equality. The next state
    // starts from 0 in the same layer.
    if (!atEnd.empty() && state.normalizedTime >= 1) animator.Play(atEnd, state.layer, 0);
  }
  void OnExit(Animator&, const AnimatorStateInfo& state) override {
    g_heard.push_back("exit " + std::string(state.name));
  }
};
REGISTER_VARIANT(StateCallback, Relay)

// A trap's blade: it waits, hesitates, strikes and goes back.
constexpr const char* kTrap = R"(
numbers: {Speed: 1}
triggers: [Attack, Alarm]
clips:
  Rise: {channels: [{node: Blade, property: position, ease: Linear, keys: [[0, 0, 0, 0], [0.5, 0, 1, 0]]}]}
  Sink: {channels: [{node: Blade, property: position, ease: Linear, keys: [[0, 0, 1, 0], [1, 0, 0, 0]]}]}
  Hum: {loop: true, channels: [{node: Blade, property: position, ease: Linear, keys: [[0, 0, 0, 0], [1, 0, 0.2, 0]]}]}
layers:
  Base:
    fromAny: [{to: Hum, when: Alarm}]
    states:
      Wait: {transitions: [{to: Delay, when: Attack}], callbacks: [Relay]}
      Delay: {transitions: [{to: Strike, exitTime: 0.2}], callbacks: [Relay]}
      Strike: {clip: Rise, speedParameter: Speed, callbacks: [{class: Relay, atEnd: Return}]}
      Return: {clip: Sink, callbacks: [{class: Relay, atEnd: Wait}]}
      Hum: {clip: Hum}
)";

// onEnter: states, and what they play as soon as they are entered.
std::shared_ptr<AnimatorGraph> TrapGraph(const OrderedMap<std::string, std::string>& onEnter = {}) {
  // Built anew for each call, so a test may change its graph. The new relay replaces a state's
  // callbacks instead of joining them: Strike, for one, loses its atEnd.
  auto graph = std::make_shared<AnimatorGraph>();
  YamlReader("Trap").Read(Yaml::Parse(kTrap, "Trap"), *graph);
  for (const auto& [state, next] : onEnter) {
    auto relay = std::make_shared<Relay>();
    relay->onEnter = next;
    graph->layers["Base"].states[state].callbacks = {relay};
  }
  return graph;
}

struct Trap {
  SceneObject& object = SceneObject::Create("Trap");
  // Clips find the blade by this name, below the animator's object.
  Transform& blade = SceneObject::Create("Blade", &object.GetTransform()).GetTransform();
  Animator& animator = object.Add<Animator>();
  explicit Trap(std::shared_ptr<AnimatorGraph> graph = TrapGraph()) { animator.graph = std::move(graph); }
  float Height() const { return blade.LocalPosition().y; }
};

// OPERATIONS makes Ring and Stop callable by name from clip events, which pass the number as text.
class Bell : public Component {
 public:
  void Ring(int times) { rung += times; }
  void Stop() { stopped = true; }
  int rung = 0;
  bool stopped = false;
  OPERATIONS(Bell, Ring, Stop)
};

}  // namespace

TEST(Animator, RunsAnAttackCycle) {
  TestHost host;
  Heard();
  Trap trap;
  host.Run(1);
  EXPECT_EQ(Heard(), (Lines{"enter Wait"}));
  trap.animator.SetTrigger("Attack");
  trap.animator.SetFloat("Speed", 2);
  host.Step();
  EXPECT_TRUE(trap.animator.IsPlaying("Delay"));
  EXPECT_FALSE(trap.animator.GetBool("Attack"));  // used up
  ASSERT_TRUE(host.RunUntil([&] { return trap.animator.IsPlaying("Strike"); }));
  // Rise takes 0.5 s, so after 0.12 s at speed 2 the blade is at 0.12 * 2 / 0.5 = 0.48.
  host.Run(0.12);
  EXPECT_NEAR(trap.Height(), 0.48, 0.01);  // 0.5 s at double speed
  ASSERT_TRUE(host.RunUntil([&] { return trap.animator.IsPlaying("Return"); }));
  host.Run(0.5);
  EXPECT_NEAR(trap.Height(), 0.5, 0.01);
  host.Run(0.6);
  EXPECT_FLOAT_EQ(trap.Height(), 0);
  EXPECT_EQ(Heard(), (Lines{"exit Wait", "enter Delay", "exit Delay", "enter Strike", "exit Strike",
                            "enter Return", "exit Return", "enter Wait"}));
}

TEST(Animator, TriggersWaitForTheirTransition) {
  TestHost host;
  Trap trap;
  trap.animator.Play("Hum");
  // Hum has no transition for Attack, so the trigger stays set until Wait is played and uses it.
  trap.animator.SetTrigger("Attack");
  host.Run(0.5);
  trap.animator.Play("Wait");
  host.Step();
  EXPECT_TRUE(trap.animator.IsPlaying("Delay"));
  trap.animator.Play("Wait");
  trap.animator.SetTrigger("Attack");
  trap.animator.ResetTrigger("Attack");
  host.Run(0.1);
  EXPECT_TRUE(trap.animator.IsPlaying("Wait"));
  trap.animator.SetTrigger("Alarm");  // leads there from any state
  host.Step();
  EXPECT_TRUE(trap.animator.IsPlaying("Hum"));
}

TEST(Animator, SkippedStatesAreLeftToo) {
  TestHost host;
  Trap trap(TrapGraph({{"Strike", "Return"}}));
  host.Step();
  Heard();
  trap.animator.Play("Strike");
  EXPECT_TRUE(trap.animator.IsPlaying("Strike"));  // from the call on
  // Callbacks wait for the next step. There Strike is left as soon as it is entered, and still
  // gets both calls.
  EXPECT_EQ(Heard(), Lines());
  host.Step();
  EXPECT_TRUE(trap.animator.IsPlaying("Return"));
  EXPECT_EQ(Heard(), (Lines{"exit Wait", "enter Strike", "exit Strike", "enter Return"}));

  // Two that play each other don't hang the game.
  trap.animator.graph = TrapGraph({{"Strike", "Return"}, {"Return", "Strike"}});
  trap.animator.Play("Strike");
  host.Step();
}

TEST(Animator, PlaysFromAnyPlaceAndBackwards) {
  TestHost host;
  Trap trap;
  auto& animator = trap.animator;
  animator.Play("Hum", 0, 0.5f);
  // Zero time moves nothing but writes the pose: half of Hum, which climbs to 0.2, is 0.1.
  animator.Advance(0);
  EXPECT_FLOAT_EQ(trap.Height(), 0.1f);
  animator.Play("Hum");  // goes on where it is
  animator.Advance(0.75f);
  // The time isn't wrapped in a loop: 0.5 + 0.75 = 1.25, shown as 0.25 of the clip, so 0.05. Going
  // back by 0.5 gives 0.75 and 0.15.
  EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 1.25f);
  EXPECT_FLOAT_EQ(trap.Height(), 0.05f);
  animator.speed = -1;
  animator.Advance(0.5f);
  EXPECT_FLOAT_EQ(trap.Height(), 0.15f);
  animator.speed = 0;  // stands still, but can be put elsewhere
  animator.Play("Hum", 0, 0.5f);
  host.Run(1);
  EXPECT_FLOAT_EQ(trap.Height(), 0.1f);

  animator.speed = 1;
  // The state's own speed turns it round: 0.125 s is a quarter of Rise, from 1 down to 0.75. One
  // more second leads to -1.25, and since Rise doesn't loop, its first key holds.
  animator.SetFloat("Speed", -1);
  animator.Play("Strike", 0, 1);
  animator.Advance(0.125f);
  EXPECT_FLOAT_EQ(trap.Height(), 0.75f);
  animator.Advance(1);
  EXPECT_LT(animator.CurrentState().normalizedTime, 0);
  EXPECT_FLOAT_EQ(trap.Height(), 0);
}

TEST(Animator, IgnoresWhatItDoesNotKnow) {
  TestHost host;
  Trap trap;
  trap.animator.Play("Dance");
  trap.animator.Play("Strike", 7);
  trap.animator.CrossFade("Dance", 1);
  trap.animator.SetFloat("Mood", 1);
  EXPECT_TRUE(trap.animator.IsPlaying("Wait"));
  EXPECT_EQ(trap.animator.GetFloat("Mood"), 0);
  EXPECT_EQ(trap.animator.CurrentState(7).name, "");
  EXPECT_EQ(trap.animator.FindState("Strike").length, 0.5f);
  EXPECT_EQ(trap.animator.FindLayer("Top"), -1);
  trap.animator.graph = nullptr;
  trap.animator.Play("Wait");
  host.Step();
  EXPECT_FALSE(trap.animator.IsPlaying("Wait"));

  auto graph = std::make_shared<AnimatorGraph>();
  graph->layers["Base"].states["Wait"].transitions = {{"Gone"}, {"Wait", "Fly > 2"}};
  trap.animator.graph = graph;
  host.Step();
  EXPECT_TRUE(host.Logged("unknown state Gone"));
  EXPECT_TRUE(host.Logged("\"Fly > 2\" can't be understood"));
}

TEST(Animator, FadesFromOneStateToTheNext) {
  TestHost host;
  // The bare relay takes the place of Strike's atEnd, which would lead on to Return, as Strike
  // starts at its end here.
  Trap trap(TrapGraph({{"Strike", ""}}));
  auto& animator = trap.animator;
  animator.Play("Strike", 0, 1);
  host.Step();
  Heard();
  animator.CrossFade("Wait", 0.5f);
  // During a fade IsPlaying already means the target, while CurrentState stays with the old state
  // until the fade is over.
  EXPECT_TRUE(animator.IsPlaying("Wait"));
  animator.CrossFade("Wait", 0.5f);  // once more changes nothing
  EXPECT_EQ(animator.CurrentState().name, "Strike");
  EXPECT_EQ(animator.NextState().name, "Wait");
  // 0.24 of 0.5 s is 0.48 of the fade. Wait has no clip, so the blade heads for 0 and 0.52 is
  // left.
  host.Run(0.24);
  EXPECT_NEAR(trap.Height(), 0.52, 0.01);  // half the way back to its first look
  host.Run(0.3);
  EXPECT_EQ(animator.CurrentState().name, "Wait");
  EXPECT_FALSE(animator.IsInTransition());
  // Unlike with Play, the new state is entered before the old one is left.
  EXPECT_EQ(Heard(), (Lines{"enter Wait", "exit Strike"}));
}

TEST(Animator, LayersPlaySideBySideOnTheirClock) {
  TestHost host;
  auto graph = TrapGraph();
  // A scale key with one number holds for all axes, so 1 to 3 gives 2 at half time. The channel
  // without keys must change nothing.
  graph->clips["Grow"] = {
      1, false, {{"Blade", "scale", Ease::Linear, {{0, 1}, {1, 3}}}, {"", "active", Ease::Step, {}}}};
  graph->layers["Size"].states["Still"];
  graph->layers["Size"].states["Grow"].clip = "Grow";
  Trap trap(graph);
  trap.animator.unscaled = true;
  Time::SetScale(0);
  // Without a layer Play finds the one that has the state, so these two run side by side.
  trap.animator.Play("Grow");
  trap.animator.Play("Hum");
  EXPECT_TRUE(trap.animator.IsPlaying("Grow", trap.animator.FindLayer("Size")));
  host.Run(0.5);
  EXPECT_EQ(trap.blade.LocalScale(), Vec3(2, 2, 2));
  EXPECT_FLOAT_EQ(trap.Height(), 0.1f);

  // Disabling the component keeps its states. Switching the object off and on starts over with
  // Wait, and the step puts the scale back.
  trap.animator.SetEnabled(false);
  host.Step();
  trap.animator.SetEnabled(true);
  EXPECT_TRUE(trap.animator.IsPlaying("Hum"));
  trap.object.SetActive(false);
  trap.object.SetActive(true);
  EXPECT_TRUE(trap.animator.IsPlaying("Wait"));
  host.Step();
  EXPECT_EQ(trap.blade.LocalScale(), Vec3::One());
  EXPECT_FLOAT_EQ(trap.Height(), 0);
}

TEST(Animator, TurnsEvenlyFromKeyToKey) {
  TestHost host;
  const Vec3 from{170, -90, 20}, to{-30, 100, 5};
  auto graph = TrapGraph();
  graph->clips["Turn"] = {
      1,
      false,
      {{"Blade", "rotation", Ease::Linear, {{0, from.x, from.y, from.z}, {0.8f, to.x, to.y, to.z}}}}};
  graph->layers["Base"].states["Turn"].clip = "Turn";
  Trap trap(graph);
  trap.animator.Play("Turn");
  for (int i = 0; i <= 50; ++i) {
    trap.animator.Advance(i == 0 ? 0 : 0.02f);
    // The last key is at 0.8 s, or step 40. Angles are blended as plain numbers: x is at 70 half
    // way from 170 to -30, where the shorter way round would lead through 180.
    const Quat expected = Quat::Euler(Lerp(from, to, static_cast<float>(i) / 40));
    EXPECT_LT(Distance(trap.blade.Forward(), expected * Vec3::Forward()), 3e-4f) << i;
    EXPECT_LT(Distance(trap.blade.Up(), expected * Vec3::Up()), 3e-4f) << i;
  }
}

TEST(Animator, EventsCallOperations) {
  TestHost host;
  auto graph = TrapGraph();
  graph->clips["Hum"].events = {
      {0, "Bell.Ring", "2"}, {0.5f, "Ring", "10"}, {0.9f, "Stop"}, {0.9f, "Whistle"}};
  graph->clips["Sink"].events = {{1, "Ring", "100"}};
  Trap trap(graph);
  auto& bell = trap.object.Add<Bell>();
  trap.animator.Play("Hum");
  trap.animator.Advance(0.5f);
  // An event at exactly the time reached waits for the next step: at 0.5 only the 2 has rung, at
  // 0.75 the 10 as well. Past the end the first rings again, 12 + 2 = 14.
  EXPECT_EQ(bell.rung, 2);
  trap.animator.Advance(0.25f);
  EXPECT_EQ(bell.rung, 12);
  trap.animator.Advance(0.5f);  // round the end
  EXPECT_EQ(bell.rung, 14);
  EXPECT_TRUE(bell.stopped);
  EXPECT_TRUE(host.Logged("Whistle"));

  // The state is left exactly at its clip's end.
  trap.animator.Play("Return", Animator::kAnyLayer, 0);
  // The relay plays Wait once Return reaches 1, but the event at exactly 1 must still ring: 14 +
  // 100.
  for (int i = 0; i < 4; ++i) trap.animator.Advance(0.5f);
  EXPECT_TRUE(trap.animator.IsPlaying("Wait"));
  EXPECT_EQ(bell.rung, 114);
}

TEST(Animator, ReplacesClipsOfASharedGraph) {
  TestHost host;
  Trap trap;
  auto overrides = std::make_shared<AnimatorOverrides>();
  overrides->graph = std::exchange(trap.animator.graph, nullptr);
  overrides->clips["Jump"] = {1, false, {{"Blade", "position", Ease::Linear, {{0, 0, 0, 0}, {1, 0, 8, 0}}}}};
  overrides->replace["Rise"] = "Jump";
  trap.animator.overrides = overrides;
  trap.animator.Play("Strike");
  trap.animator.Advance(0.5f);
  // Half of Jump's climb to 8; the replaced Rise would end at 1.
  EXPECT_FLOAT_EQ(trap.Height(), 4);
  EXPECT_EQ(overrides->ClipFor("Sink"), "Sink");
}

TEST(Animator, MovesDeclaredFieldsOfAnyComponent) {
  TestHost host;
  auto graph = std::make_shared<AnimatorGraph>();
  // A key is its time followed by one value for each component. The two channels that name a
  // missing field or node are reported and must not stop the others.
  YamlReader("Glow").Read(Yaml::Parse(R"(
layers: {Base: {states: {Glow: {clip: Glow}, Rest: {}}}}
clips:
  Glow:
    channels:
      - {property: ShapeRenderer.color, ease: Linear, keys: [[0, 0, 0, 0, 1], [1, 1, 0.5, 0, 1]]}
      - {property: ShapeRenderer.glow.r, ease: Linear, keys: [[0, 0], [1, 8]]}
      - {property: ShapeRenderer.castsShadows, ease: Step, keys: [[0, 1], [0.4, 0]]}
      - {property: ShapeRenderer.flavour, keys: [[0, 1]]}
      - {property: UIRect.size, ease: Linear, keys: [[0, 0, 0], [1, 40, 60]]}
      - {property: BoxCollider.size, ease: Linear, keys: [[0, 1, 1, 1], [1, 3, 1, 1]]}
      - {node: Nowhere, property: scale, keys: [[0, 1]]}
)",
                                      "Glow"),
                          *graph);
  auto& object = SceneObject::Create<UIRect>("Lamp");
  auto& shape = object.Add<ShapeRenderer>();
  auto& box = object.Add<BoxCollider>();
  EXPECT_EQ(box.Bounds().Size(), Vec3(1, 1, 1));
  auto& animator = object.Add<Animator>();
  animator.graph = graph;
  animator.Advance(0.5f);
  EXPECT_TRUE(host.Logged("'Lamp' has no 'ShapeRenderer.flavour'"));
  EXPECT_TRUE(host.Logged("'Lamp/Nowhere' has no 'scale'"));
  EXPECT_EQ(box.Bounds().Size(), Vec3(2, 1, 1));
  // At 0.5 the linear channels are half way, while the Step one has switched at 0.4. The channel
  // for glow.r leaves the other components alone.
  EXPECT_EQ(shape.color, (Color{0.5f, 0.25f, 0, 1}));
  EXPECT_EQ(shape.glow, (Color{4, 0, 0, 1}));
  EXPECT_FALSE(shape.castsShadows);
  EXPECT_EQ(static_cast<UIRect&>(object.GetTransform()).Size(), Vec2(20, 30));
  // Rest has no clip, so the fields return to their values from before Glow.
  animator.Play("Rest");
  animator.Advance(0);
  EXPECT_EQ(shape.color, Color());
  EXPECT_TRUE(shape.castsShadows);
}
