/*
 * Plays an animator graph with two states and checks that entering and leaving them is told to a
 * component on the animated object. Each state in the YAML text carries a dispatcher with its own
 * Name, and Door joins what it hears into one string, which also records the order.
 */
#include "core/AnimatorStateEventDispatcher.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorGraph.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

class Door : public Component, public IAnimatorStateEventReceiver {
 public:
  void OnEnter(const std::string& name) override { heard += "+" + name; }
  void OnExit(const std::string& name) override { heard += "-" + name; }
  std::string heard;
};

}  // namespace

TEST(AnimatorStateEventDispatcher, TellsTheAnimatedObject) {
  TestHost host;
  const auto graph = std::make_shared<AnimatorGraph>();
  YamlReader("Door").Read(Yaml::Parse(R"(
layers:
  Base:
    states:
      Shut: {callbacks: [{class: AnimatorStateEventDispatcher, Name: shut}]}
      Open: {callbacks: [{class: AnimatorStateEventDispatcher, Name: open}]}
)",
                                      "Door"),
                          *graph);
  auto& object = SceneObject::Create("door");
  auto& door = object.Add<Door>();
  auto& animator = object.Add<Animator>();
  animator.graph = graph;
  // The first step enters Shut without a call to Play.
  host.Step();
  animator.Play("Open");
  host.Step();
  // The old state must be left before the new one is entered.
  EXPECT_EQ(door.heard, "+shut-shut+open");
}
