/*
 * Checks which objects hear of a contact, in which step and in what order. A Stage sets up a ball
 * and a box from a text of kinds, its acts change the scene, and the ears append what they hear to
 * one shared text. The table test clears that text, performs an act, runs one step and compares,
 * so an expectation covers the messages of that step alone. The second test changes the scene, or
 * throws, from inside a handler while messages are still going out.
 */
#include <gtest/gtest.h>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

// Shared by all ears, so it keeps the order among objects too. It has to be cleared before a step
// whose messages are compared.
std::string g_heard;

// Writes what its object hears: the object's name, then + for enter, = for stay, - for exit.
class Ear : public Component {
 public:
  void OnContactEnter(Collider&, Collider& other) override {
    Hear('+');
    // Comes after the note is written, so a handler that throws or destroys things still leaves
    // its + behind.
    if (onEnter) onEnter(other);
  }
  void OnContactStay(Collider&, Collider&) override { Hear('='); }
  void OnContactExit(Collider&, Collider&) override { Hear('-'); }
  std::function<void(Collider&)> onEnter;

 private:
  void Hear(char what) { g_heard += (g_heard.empty() ? "" : " ") + Owner().Name() + what; }
};

// A ball "a" that moves, and a box "b" in its way. Each is a child of an object with an ear, "A" and "B",
// which holds its body if it has one.
struct Stage {
  explicit Stage(const std::string& kinds) {
    auto& holderA = SceneObject::Create("A");
    auto& holderB = SceneObject::Create("B");
    auto& objectA = SceneObject::Create("a", &holderA.GetTransform());
    auto& objectB = SceneObject::Create("b", &holderB.GetTransform());
    for (SceneObject* object : {&holderA, &holderB, &objectA, &objectB}) object->Add<Ear>();
    a = &objectA.Add<SphereCollider>();
    b = &objectB.Add<BoxCollider>();
    // The words are looked for anywhere in the text: "a body, b trigger" gives A a body and makes
    // the box a trigger.
    a->SetTrigger(kinds.find("a trigger") != std::string::npos);
    b->SetTrigger(kinds.find("b trigger") != std::string::npos);
    // Kinematic, so that neither gravity nor the contact moves the pair and the acts alone decide
    // where it is.
    if (kinds.find("a body") != std::string::npos) holderA.Add<RigidBody>().SetKinematic(true);
    if (kinds.find("b body") != std::string::npos) holderB.Add<RigidBody>().SetKinematic(true);
    // Both start at the origin, one inside the other; without this the first step would already
    // report a contact.
    MoveOut();
  }
  void Wait() {}
  // The ball's radius and half the box's width are 0.5 each, so they touch while their centres are
  // less than 1 apart: at 0.8 and 0.98 they do, at 1.06 and 5 they don't.
  void MoveIn() { a->Owner().GetTransform().Parent()->SetPosition({0.8f, 0, 0}); }
  void MoveOut() { a->Owner().GetTransform().Parent()->SetPosition({5, 0, 0}); }
  // By so little that it needn't look for new neighbours.
  void CreepIn() { a->Owner().GetTransform().Parent()->SetPosition({0.98f, 0, 0}); }
  void CreepOut() { a->Owner().GetTransform().Parent()->SetPosition({1.06f, 0, 0}); }
  // From -10 to 10, which reaches the ball waiting at 5: a contact can begin without the ball
  // moving.
  void BoxReachesOut() { b->SetSize({20, 1, 1}); }
  // Zero across x takes the wide box back to x = 0. After MoveIn the ball spans 0.3 to 1.3 and
  // still misses it.
  void BoxShrinks() { b->Owner().GetTransform().SetLocalScale({0, -1, 0}); }
  void SwitchOff() { b->SetEnabled(false); }
  void SwitchOn() { b->SetEnabled(true); }
  void SwitchOffAndOn() {
    SwitchOff();
    SwitchOn();
  }
  void Deactivate() { b->Owner().SetActive(false); }
  void Activate() { b->Owner().SetActive(true); }
  void DeactivateHolder() { a->Owner().GetTransform().Parent()->Owner().SetActive(false); }
  // Takes effect late: the next step still brings a stay, whereas after DestroyBoxNow that step is
  // already silent.
  void DestroyBox() { Destroy(&b->Owner()); }
  void DestroyBoxNow() { DestroyNow(&b->Owner()); }
  void DisableEars() {
    // Disabled ears aren't deaf: the table expects the same messages from them as from enabled
    // ones.
    for (Ear* ear : FindComponents<Ear>()) ear->SetEnabled(false);
  }
  void IgnoreLayers() {
    a->Owner().SetLayer(Layers::Find("Player"));
    b->Owner().SetLayer(Layers::Find("Prop"));
    Physics::IgnoreContacts(Layers::Find("Prop"), Layers::Find("Player"));
  }
  void LeaveLayer() { b->Owner().SetLayer(0); }
  // Filters only the stays on the ball's side. The box goes on hearing its own, and enters and
  // exits pass.
  void HearStaysOfPlayers() { a->HearStaysOf(Layers::Mask({"Player"})); }
  void BoxIsPlayer() { b->Owner().SetLayer(Layers::Find("Player")); }
  void DropBody() { Destroy(a->Body()); }
  // On the box's own object and not on its holder, so b is collider and body in one and hears
  // once, while B hears nothing.
  void AddBody() { b->Owner().Add<RigidBody>().SetKinematic(true); }

  Ref<SphereCollider> a;
  Ref<BoxCollider> b;
};

struct Scene {
  const char* kinds;
  struct Act {
    void (Stage::*what)();
    const char* heard;  // in the step after it
  };
  std::vector<Act> acts;
};

}  // namespace

TEST(Contacts, WhoHearsWhatInWhichStep) {
  using S = Stage;
  // The object of a collider hears, then the one that holds its body, the ball's side first: a
  // body on A gives "a+ A+ b+", one on B gives "a+ b+ B+". Without any body nobody hears.
  // Switching off, deactivating or destroying the box ends a contact without an exit, and
  // switching it on again brings a new enter, even if both happen between two steps.
  const Scene scenes[] = {
      {"a body",
       {{&S::Wait, ""},
        {&S::MoveIn, "a+ A+ b+"},
        {&S::Wait, "a= A= b="},
        {&S::MoveOut, "a- A- b-"},
        {&S::Wait, ""}}},
      {"b body", {{&S::MoveIn, "a+ b+ B+"}, {&S::Wait, "a= b= B="}, {&S::MoveOut, "a- b- B-"}}},
      {"a body, a trigger, b body, b trigger", {{&S::MoveIn, "a+ A+ b+ B+"}, {&S::MoveOut, "a- A- b- B-"}}},
      {"a trigger, b trigger", {{&S::MoveIn, ""}, {&S::Wait, ""}, {&S::AddBody, "a+ b+"}}},
      {"a body, b trigger",
       {{&S::BoxReachesOut, "a+ A+ b+"}, {&S::BoxShrinks, "a- A- b-"}, {&S::MoveIn, ""}}},
      {"a body",
       {{&S::SwitchOff, ""},
        {&S::MoveIn, ""},
        {&S::SwitchOn, "a+ A+ b+"},
        {&S::SwitchOff, ""},
        {&S::SwitchOn, "a+ A+ b+"},
        {&S::SwitchOffAndOn, "a+ A+ b+"},
        {&S::SwitchOff, ""},
        {&S::MoveOut, ""}}},
      {"a body",
       {{&S::MoveIn, "a+ A+ b+"},
        {&S::Deactivate, ""},
        {&S::Activate, "a+ A+ b+"},
        {&S::DeactivateHolder, ""}}},
      {"a body", {{&S::MoveIn, "a+ A+ b+"}, {&S::DestroyBox, "a= A= b="}, {&S::Wait, ""}}},
      {"a body", {{&S::MoveIn, "a+ A+ b+"}, {&S::DestroyBoxNow, ""}}},
      {"a body",
       {{&S::CreepOut, ""},
        {&S::CreepIn, "a+ A+ b+"},
        {&S::CreepOut, "a- A- b-"},
        {&S::CreepIn, "a+ A+ b+"}}},
      {"a body, b body", {{&S::IgnoreLayers, ""}, {&S::MoveIn, ""}}},
      {"a body", {{&S::MoveIn, "a+ A+ b+"}, {&S::IgnoreLayers, "a- A- b-"}, {&S::LeaveLayer, "a+ A+ b+"}}},
      {"a body",
       {{&S::HearStaysOfPlayers, ""},
        {&S::MoveIn, "a+ A+ b+"},
        {&S::Wait, "b="},
        {&S::BoxIsPlayer, "a= A= b="},
        {&S::MoveOut, "a- A- b-"}}},
      {"a body",
       {{&S::DisableEars, ""}, {&S::MoveIn, "a+ A+ b+"}, {&S::Wait, "a= A= b="}, {&S::MoveOut, "a- A- b-"}}},
      {"a body", {{&S::MoveIn, "a+ A+ b+"}, {&S::DropBody, "a= A= b="}, {&S::Wait, "a- b-"}, {&S::Wait, ""}}},
  };
  for (const Scene& scene : scenes) {
    TestHost host;
    Stage stage(scene.kinds);
    int number = 0;
    for (const auto& act : scene.acts) {
      g_heard.clear();
      (stage.*act.what)();
      host.Step();
      EXPECT_EQ(g_heard, act.heard) << scene.kinds << ", act " << ++number;
    }
  }
}

TEST(Contacts, HandlersMayChangeWhatTheyHearOf) {
  TestHost host;
  Stage stage("a body");
  auto& late = SceneObject::Create("late");
  late.Add<BoxCollider>();
  late.Add<Ear>();
  // The first contact takes the ball away: its partner still hears of it, but the next one in line doesn't.
  SceneObject& ball = stage.a->Owner();
  ball.Get<Ear>()->onEnter = [&](Collider&) {
    stage.a->SetEnabled(false);
    SceneObject::Create("new").Add<BoxCollider>();
    DestroyNow(&late);
  };
  g_heard.clear();
  stage.MoveIn();
  host.Step();
  // The ball touches "late" as well, but that is gone before its turn, and the new box came too
  // late for this step.
  EXPECT_EQ(g_heard, "a+ A+ b+");
  g_heard.clear();
  stage.a->SetEnabled(true);
  // An exception ends that one call only: the others in line still hear of the contact, and the
  // ball's next contact is reported too.
  ball.Get<Ear>()->onEnter = [](Collider&) { throw std::runtime_error("no luck"); };
  host.Step();
  EXPECT_EQ(g_heard, "a+ A+ b+ a+ A+");  // the box and the new one
  EXPECT_TRUE(host.Logged("Ear.OnContactEnter failed: no luck"));
  EXPECT_TRUE(host.Logged("Ear.OnContactEnter failed: no luck"));
}
