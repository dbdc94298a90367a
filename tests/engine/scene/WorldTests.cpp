/*
 * Drives the world through TestHost and checks the life of objects: the order of hooks, routines
 * under scaled time, handles to destroyed objects, searches, scene changes and tasks. Small
 * components record what happens to them, some in a shared list that is emptied when read.
 * Destruction is put off until a step, so several tests look both before and after one.
 */
#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Task.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

std::vector<std::string> g_heard;
void Hear(const Component& component, const char* hook) {
  g_heard.push_back(component.Owner().Name() + "." + hook);
}
std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }
using Lines = std::vector<std::string>;

class Loud : public Component {
 public:
  void OnCreate() override { Hear(*this, "create"); }
  void OnEnable() override { Hear(*this, "enable"); }
  void OnStart() override { Hear(*this, "start"); }
  void OnFrame() override { Hear(*this, "frame"); }
  void OnDisable() override { Hear(*this, "disable"); }
  void OnDestroy() override { Hear(*this, "destroy"); }
};

struct Greeter {
  virtual ~Greeter() = default;
  virtual int Greet() = 0;
};
class Walker : public Component, public Greeter {
 public:
  int Greet() override { return 7; }
  int steps = 0, fixedSteps = 0;
  float seenDelta = 0;
  // Makes the next OnFrame destroy its own object. The destruction waits until the hook is over,
  // which is why the transform can still be moved after it.
  bool destroyInStep = false;
  void OnFrame() override {
    ++steps;
    if (!destroyInStep) return;
    Destroy(&Owner());
    GetTransform().SetLocalPosition({5, 0, 0});  // still usable
  }
  void OnFixedStep() override {
    ++fixedSteps;
    seenDelta = Time::UnscaledDelta();
  }
  // Moves by 1 at once and again after each of the first two waits, then rests and returns to the
  // origin. That takes 4 * 0.5 = 2 s of scaled time.
  Routine Walk() {
    for (int i = 0; i < 3; ++i) {
      GetTransform().Translate({1, 0, 0});
      co_await Seconds(0.5);
    }
    co_await Rest();
    GetTransform().SetPosition({});
  }
  Routine Rest() { co_await Seconds(0.5); }
};

}  // namespace

TEST(World, HooksComeInOrder) {
  TestHost host;
  Heard();
  // Holds the creation hooks back until EndCopy, which then calls them from the parent down,
  // although the child got its component first.
  World::Get().BeginCopy();
  auto& parent = SceneObject::Create("parent");
  auto& child = SceneObject::Create("child", &parent.GetTransform());
  child.Add<Loud>();
  parent.Add<Loud>();
  EXPECT_EQ(Heard(), Lines());
  World::Get().EndCopy({&parent});
  EXPECT_EQ(Heard(), (Lines{"parent.create", "parent.enable", "child.create", "child.enable"}));
  host.Step();
  // Start and frame hooks come in the order in which the components were added, unlike the
  // creation hooks above.
  EXPECT_EQ(Heard(), (Lines{"child.start", "parent.start", "child.frame", "parent.frame"}));
  child.SetActive(false);
  // Switching the component off below an inactive object is silent, and the object's return
  // doesn't enable it again. So there is one "disable" and no "enable".
  child.Get<Loud>()->SetEnabled(false);
  child.SetActive(true);
  EXPECT_EQ(Heard(), (Lines{"child.disable"}));
  Destroy(&parent);
  // Destroying twice counts once. The parent still gets the frame of the coming step, and the
  // child, already disabled, goes without a second "disable".
  Destroy(&parent);
  EXPECT_EQ(Heard(), Lines());
  host.Step();
  EXPECT_EQ(Heard(), (Lines{"parent.frame", "parent.disable", "parent.destroy", "child.destroy"}));
}

TEST(World, RoutinesFollowScaledTimeAndEndWithTheirObject) {
  TestHost host;
  auto& walker = SceneObject::Create("walker").Add<Walker>();
  const RoutineHandle walk = walker.StartRoutine(walker.Walk());
  EXPECT_FLOAT_EQ(walker.GetTransform().Position().x, 1);
  host.Run(0.5);
  EXPECT_FLOAT_EQ(walker.GetTransform().Position().x, 2);
  Time::SetScale(0);
  host.Run(3);
  EXPECT_FLOAT_EQ(walker.GetTransform().Position().x, 2);
  Time::SetScale(2);
  const int before = walker.fixedSteps;
  // At scale 2 this is 1 s of scaled time: the third move comes after half of it, then the last
  // wait of the loop ends and Rest begins. It also makes 50 fixed steps of 0.02 s, each 0.01 s
  // unscaled.
  host.Run(0.5);
  EXPECT_EQ(walker.fixedSteps - before, 50);
  EXPECT_FLOAT_EQ(walker.seenDelta, 0.01f);
  EXPECT_TRUE(walk.IsRunning());
  host.Run(0.5);
  EXPECT_FALSE(walk.IsRunning());
  EXPECT_FLOAT_EQ(walker.GetTransform().Position().x, 0);

  const RoutineHandle again = walker.StartRoutine(walker.Walk());
  // A disabled component keeps its routines; switching off its object ends them.
  walker.SetEnabled(false);
  host.Run(0.5);
  EXPECT_TRUE(again.IsRunning());
  walker.Owner().SetActive(false);
  EXPECT_FALSE(again.IsRunning());
}

TEST(World, HandlesKnowWhenTheirObjectIsGone) {
  TestHost host;
  // Gives the walker a scene of its own that can be left later on.
  World::Get().ChangeScene("first", [] {});
  host.Run(0.1);
  Ref<Walker> walker = &SceneObject::Create("walker").Add<Walker>();
  Ref<Greeter> greeter = walker->As<Greeter>();
  walker->destroyInStep = true;
  host.Step();
  // A handle tests false as soon as the object is destroyed, but the component's memory stays
  // until the scene changes. Until then plain fields can be read, while calls that need the object
  // throw.
  EXPECT_FALSE(walker);
  EXPECT_FALSE(greeter);
  host.Run(0.1);
  EXPECT_EQ(walker->steps, 1);  // its own fields stay
  EXPECT_EQ(greeter->Greet(), 7);
  EXPECT_THROW(walker->GetTransform(), DestroyedError);
  World::Get().ChangeScene("next", [] { SceneObject::Create("new"); });
  host.Step();
  host.Step();
  // The scene has changed, so even a plain field is out of reach now.
  EXPECT_THROW((void)walker->steps, DestroyedError);
  ASSERT_EQ(RootObjects().size(), 1u);
  EXPECT_EQ(RootObjects()[0]->Name(), "new");
}

TEST(World, ComponentsAreFoundByClassBaseAndInterface) {
  TestHost host;
  auto& root = SceneObject::Create("root");
  auto& inner = SceneObject::Create("in (1): a", &root.GetTransform());
  auto& walker = inner.Add<Walker>();
  // Greeter is no Component; the walker is found through its second base class.
  EXPECT_EQ(root.GetInChildren<Greeter>()->Greet(), 7);
  EXPECT_EQ(inner.GetInParents<Transform>(), &inner.GetTransform());
  EXPECT_EQ(root.Get<Greeter>(), nullptr);
  EXPECT_EQ(FindComponent<Walker>(), &walker);
  EXPECT_EQ(root.GetTransform().Find("in (1): a"), &inner.GetTransform());
  inner.SetActive(false);
  // Searches pass over inactive objects unless told otherwise by the argument true.
  EXPECT_EQ(FindComponent<Walker>(), nullptr);
  EXPECT_EQ(root.GetInChildren<Greeter>(), nullptr);
  EXPECT_NE(root.GetInChildren<Greeter>(true), nullptr);
}

namespace {
class Heir : public Component {
 public:
  // Creates an object while the old scene is being taken down. It has to go with that scene and
  // not turn up in the next one.
  void OnDestroy() override { SceneObject::Create("heir"); }
};
// Fails in two hooks. The error is logged with class and hook, and neither the object's other
// component nor Clumsy's own later hooks are held up by it.
class Clumsy : public Component {
 public:
  void OnCreate() override { throw std::runtime_error("oops"); }
  void OnFrame() override { throw std::runtime_error("again"); }
};
}  // namespace

TEST(World, WhatDestroyedHooksMakeStaysInTheOldScene) {
  TestHost host;
  SceneObject::Create("old").Add<Heir>();
  auto& kept = SceneObject::Create("kept");
  kept.KeepAcrossScenes();
  World::Get().ChangeScene("next", [] { SceneObject::Create("new"); });
  EXPECT_EQ(FindObject("heir"), nullptr);
  EXPECT_EQ(RootObjects(), (std::vector{FindObject("new"), &kept}));
}

TEST(World, AHookThatThrowsEndsAlone) {
  TestHost host;
  auto& object = SceneObject::Create("object");
  object.Add<Clumsy>();
  auto& walker = object.Add<Walker>();
  host.Step();
  EXPECT_EQ(walker.steps, 1);
  EXPECT_EQ(host.TakeLog(LogLevel::Error),
            (Lines{"Clumsy.OnCreate failed: oops", "Clumsy.OnFrame failed: again"}));
}

namespace {
Task<int> AddLater(int a, int b) {
  // The numbers are captured by value, as the lambda runs on a worker while this coroutine is
  // suspended.
  const int sum = co_await RunOnWorker<int>([a, b] { return a + b; });
  co_await NextFrame();
  co_return sum;
}
Task<int> Fail() {
  co_await NextFrame();
  throw std::runtime_error("no luck");
}
Task<> Collect(std::vector<int>* results) {
  const int sum = co_await AddLater(1, 2);
  results->push_back(sum);
  try {
    // The error comes out of the co_await, so the line after it is skipped and -1 is stored
    // instead.
    const int never = co_await Fail();
    results->push_back(never);
  } catch (const std::runtime_error&) {
    results->push_back(-1);
  }
}
}  // namespace

TEST(World, TasksOutliveTheirStarterAndKeepTheirErrors) {
  TestHost host;
  std::vector<int> results;
  Collect(&results);
  // The error of a task that is awaited goes to the one who waits; this one has nobody, so its
  // error ends up in the log.
  Fail();  // nobody looks at it
  host.Run(0.2);
  EXPECT_EQ(results, (std::vector<int>{3, -1}));
  EXPECT_TRUE(host.Logged("A task failed: no luck"));
  AddLater(1, 2);  // still waiting when the world ends: nothing leaks
}

TEST(World, KeysOutliveTheirObjects) {
  TestHost host;
  std::vector<Ref<SceneObject>> objects;
  std::map<Ref<SceneObject>, int> sorted;
  std::unordered_map<Ref<SceneObject>, int> hashed;
  for (int i = 0; i < 20; ++i) {
    objects.push_back(&SceneObject::Create("key"));
    sorted[objects.back()] = hashed[objects.back()] = i;
    // Destroys 13 of the 20 objects after their handles became keys. Order and hash must not
    // change with that, or the lookups below would miss.
    if (i % 3) Destroy(objects.back().Get());
  }
  host.Step();
  for (int i = 0; i < 20; ++i) {
    EXPECT_EQ(sorted.at(objects[static_cast<size_t>(i)]), i);
    EXPECT_EQ(hashed.at(objects[static_cast<size_t>(i)]), i);
  }
}

namespace {
struct Counter : Component {
  size_t found = 0;
  // Counts itself too. Inactive children are left out, as the search isn't asked to include them.
  void OnCreate() override { found = Owner().GetAllInChildren<Counter>().size(); }
};
}  // namespace

TEST(World, ACreationHookFindsTheChildrenThatWakeAfterIt) {
  TestHost host;
  auto& parent = SceneObject::Create("parent");
  // An inactive parent puts its creation hook off until it is switched on, and by then both
  // children exist. The hook finds itself and the active child, which makes 2, even though that
  // child's own hook is still to come.
  parent.SetActive(false);
  const auto& counter = parent.Add<Counter>();
  for (const bool isActive : {true, false}) {
    auto& child = SceneObject::Create("child", &parent.GetTransform());
    child.SetActive(isActive);
    child.Add<Counter>();
  }
  EXPECT_FALSE(parent.GetInChildren<Counter>());
  parent.SetActive(true);
  EXPECT_EQ(counter.found, 2u);
}
