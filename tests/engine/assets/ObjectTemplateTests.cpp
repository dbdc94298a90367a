/*
 * Builds objects from YAML templates and follows the copies through hooks, frames, scene changes
 * and destruction. Door writes each hook it receives into a shared list, which the tests take out
 * with Heard to compare the order of events. The templates are written as assets, loaded, and then
 * copied into the scene with Copy. Further tests include one template in another with changes, and
 * check that mistakes in a template are logged while the remainder is still built.
 */
#include "engine/assets/ObjectTemplate.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

using Texts = std::vector<std::string>;
Texts g_heard;
// Takes the list and leaves it empty, so each check sees only the hooks since the call before. The
// list outlives a test, which is why tests also call this just to empty it.
Texts Heard() { return std::exchange(g_heard, {}); }

// Tells its hooks with a value from the template.
class Door : public Component {
 public:
  int width = 1;
  Ref<Transform> handle;
  std::vector<Ref<Door>> others;
  std::shared_ptr<ObjectTemplate> bell;
  FIELDS(Door, width, handle, others, bell)

  void OnCreate() override { Hear("create"); }
  void OnEnable() override { Hear("enable"); }
  void OnStart() override { Hear("start"); }
  void OnDestroy() override { Hear("destroy"); }
  void OnFrame() override {
    // Destroys the owner from within its own frame hook, the case in which objects vanish while
    // the engine is still stepping them.
    if (destroyInStep) Destroy(&Owner());
  }
  // Moves for 50 frames by the scaled time of each frame. Frames with no time still use up one of
  // the 50.
  Routine Slide() {
    for (int i = 0; i < 50; ++i) {
      co_await NextFrame();
      GetTransform().Translate({Time::Delta(), 0, 0});
    }
  }
  bool destroyInStep = false;

 private:
  // Includes the width, so an entry such as "Hall3 create" proves that the template's values were
  // set before the hook ran.
  void Hear(const char* hook) { g_heard.push_back(Owner().Name() + std::to_string(width) + " " + hook); }
};
REGISTER_CLASS(Door);

class Lamp : public Component {
 public:
  float power = 1;
  FIELDS(Lamp, power)
};
REGISTER_CLASS(Lamp);

// A reference path starts at the object that holds it, with a leading slash it starts at the root
// of the template, and "." is the object itself. A list under a component name, as for Lamp, adds
// one component per item.
const std::string kHouse = R"(class: ObjectTemplate
tag: Home
layer: Wall
position: [1, 2, 3]
Door: {width: 2, handle: Hall/Handle, others: [Hall, .]}
children:
  Hall:
    Door: {width: 3, handle: /Hall/Handle}
    Lamp: [{power: 5}, {power: 6}]
    children:
      Handle: {rotation: [0, 90, 0], scale: 2}
)";

}  // namespace

TEST(ObjectTemplate, ACopyLivesThroughAWholeScene) {
  TestHost host;
  Assets::Write("House", kHouse);
  const auto house = Assets::Load<ObjectTemplate>("House");
  Heard();
  EXPECT_TRUE(RootObjects().empty());  // the template itself isn't in the scene

  SceneObject& copy = house->Copy();
  // The parent is created and enabled before its child is created. Start is not among these hooks;
  // it is heard once frames have run.
  EXPECT_EQ(Heard(), (Texts{"House(Clone)2 create", "House(Clone)2 enable", "Hall3 create", "Hall3 enable"}));
  EXPECT_EQ(copy.Tag(), "Home");
  EXPECT_EQ(copy.Layer(), Layers::Find("Wall"));
  Ref<Door> door = copy.Get<Door>();
  Ref<Transform> handle = copy.GetTransform().Find("Hall/Handle");
  EXPECT_EQ(door->handle, handle);
  // Hall is the object with the lamps, so the path "Hall" in a list of doors must have led to the
  // Door on that object.
  EXPECT_EQ(door->others[0], copy.GetInChildren<Lamp>()->GetComponent<Door>());
  EXPECT_EQ(door->others[1], door);
  EXPECT_EQ(copy.GetInChildren<Lamp>()->Owner().GetAll<Lamp>()[1]->power, 6);
  EXPECT_EQ(handle->EulerAngles().y, 90);
  EXPECT_EQ(handle->WorldScale(), Vec3(2, 2, 2));

  const RoutineHandle slide = door->StartRoutine(door->Slide());
  // The position starts at x = 1. Half a second adds 0.5, the paused 0.2 s add nothing, and 0.3 s
  // at double speed add 0.6, which makes 2.1. With steps of 0.02 s this is 25 + 10 + 15 = 50
  // frames, so the routine has just ended.
  host.Run(0.5);
  EXPECT_NEAR(door->GetTransform().Position().x, 1.5f, 0.001f);
  Time::SetScale(0);
  host.Run(0.2);
  EXPECT_NEAR(door->GetTransform().Position().x, 1.5f, 0.001f);
  Time::SetScale(2);
  host.Run(0.3);
  EXPECT_NEAR(door->GetTransform().Position().x, 2.1f, 0.001f);
  EXPECT_FALSE(slide.IsRunning());
  EXPECT_EQ(Heard(), (Texts{"House(Clone)2 start", "Hall3 start"}));

  door->destroyInStep = true;
  host.Step();
  EXPECT_EQ(Heard(), (Texts{"House(Clone)2 destroy", "Hall3 destroy"}));
  // After destruction the references test as false. The fields of the component can still be read
  // through them, but asking for its owner throws.
  EXPECT_FALSE(door || handle);
  EXPECT_EQ(door->width, 2);
  EXPECT_THROW(door->Owner(), DestroyedError);

  // The position given here replaces the [1, 2, 3] of the template.
  SceneObject& last = house->Copy({0, 5, 0}, Quat::Euler(0, 180, 0));
  EXPECT_EQ(last.GetTransform().Position(), Vec3(0, 5, 0));
  // The change of scene takes the object made above with it, so the single root left is the copy
  // made in the callback.
  World::Get().ChangeScene("next", [&] { house->Copy(); });
  host.Step();
  EXPECT_EQ(RootObjects().size(), 1u);
  Heard();
}

TEST(ObjectTemplate, TemplatesIncludeAndChangeOthers) {
  TestHost host;
  Assets::Write("House", kHouse);
  // Bell refers to Street and Street to Bell. Such a circle is fine in a field that holds a
  // template, whereas a template that includes itself is an error.
  Assets::Write("Bell", "class: ObjectTemplate\nDoor: {bell: Street}");
  // The children form a list because Second occurs twice, and a YAML map can't hold the same key
  // twice. Under an included template, a path to an existing object changes it, and "Hall/Rug"
  // adds a new one.
  Assets::Write("Street", R"(class: ObjectTemplate
children:
- First: {template: House}
  Second:
    template: House
    active: false
    Door: {width: 20, bell: Bell}
    children:
      Hall:
        Lamp: [{}, {power: 7}, {power: 8, enabled: false}]
      Hall/Handle: {tag: Brass}
      Hall/Rug:
- Second: {position: [9, 9, 9]}
)");
  Heard();
  SceneObject& street = Assets::Load<ObjectTemplate>("Street")->Copy();
  const auto& houses = street.GetTransform().Children();
  ASSERT_EQ(houses.size(), 3u);
  // Create and enable for the two doors of First. The hooks of Second wait because it is inactive,
  // and the third house has no Door.
  EXPECT_EQ(Heard().size(), 4u);  // only the first one is active
  SceneObject& second = houses[1]->Owner();
  EXPECT_EQ(second.Tag(), "Home");
  EXPECT_EQ(second.Get<Door>()->width, 20);
  EXPECT_EQ(second.Get<Door>()->handle, houses[1]->Find("Hall/Handle"));
  EXPECT_EQ(second.Get<Door>()->bell->Name(), "Bell");
  EXPECT_EQ(second.Get<Door>()->handle->Owner().Tag(), "Brass");
  EXPECT_EQ(houses[1]->Find("Hall")->Children().back()->Owner().Name(), "Rug");
  // Lists of components are merged by position: the empty item keeps the power of 5, the second
  // turns 6 into 7, and the third adds a lamp.
  const auto lamps = houses[1]->Find("Hall")->Owner().GetAll<Lamp>();
  ASSERT_EQ(lamps.size(), 3u);
  EXPECT_EQ(lamps[0]->power, 5);
  EXPECT_EQ(lamps[1]->power, 7);
  EXPECT_FALSE(lamps[2]->IsEnabled());

  // A copy of what is in the scene: its references stay within it.
  SceneObject& third = Copy(second, &street.GetTransform());
  EXPECT_EQ(third.Name(), "Second(Clone)");
  EXPECT_EQ(third.Get<Door>()->handle, third.GetTransform().Find("Hall/Handle"));
}

TEST(ObjectTemplate, EachMistakeIsToldAndTheRestWorks) {
  TestHost host;
  Assets::Write("Bad", R"(class: ObjectTemplate
Doer: {width: 2}
Door: {widht: 2, handle: Away, others: [Hall]}
children:
  Hall:
    template: Gone
    Lamp: {power: much}
  Self: {template: Bad}
  Last: {position: [0, 1, 0]}
  Attic/Box:
)");
  SceneObject& copy = Assets::Load<ObjectTemplate>("Bad")->Copy();
  Texts errors = host.TakeLog(LogLevel::Error);
  // Messages begin with the full path of the file. Cutting after the last slash leaves
  // "Bad:line:column: ...", which works as long as no message contains a slash itself.
  for (std::string& error : errors) error.erase(0, error.rfind('/') + 1);
  // Not in the order of the lines: mistakes in the structure come first, those in field values
  // after them, when the objects that references name have been built.
  EXPECT_EQ(errors, (Texts{"Bad:2:1: there is no component 'Doer'", "Bad:6:5: there is no template 'Gone'",
                           "Bad:8:10: 'Bad' includes itself", "Bad:10:3: there is no object 'Attic' here",
                           "Bad:3:8: Door has no field 'widht'", "Bad:3:18: there is no object 'Away' here",
                           "Bad:3:41: 'Hall' has no Door", "Bad:7:12: expected a number, found 'much'"}));
  EXPECT_EQ(copy.GetTransform().Find("Last")->Position(), Vec3(0, 1, 0));
  // The unreadable power leaves the default of 1, and the missing template doesn't keep Hall from
  // being built.
  EXPECT_EQ(copy.GetTransform().Find("Hall")->GetComponent<Lamp>()->power, 1);
}
