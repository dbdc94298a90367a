/*
 * Checks that bindable values, objects, lists and texts tell their listeners of the right changes,
 * as often as they should and in the right order. A test changes a property, then compares what
 * the Ear heard with the lines it expects; taking the lines empties the Ear, so a check covers
 * just the changes since the last one. View models hear of changes by frames instead, so the last
 * test steps a TestHost and counts the notices.
 */
#include "engine/testing/TestHost.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"
#include "ui/binding/ViewModelBase.h"
#include "ui/binding/ViewModelManager.h"

using namespace game;

namespace {

using Lines = std::vector<std::string>;

struct Ear {
  Lines heard;
  template <class T>
  void Hear(const T& old, const T& now) {
    heard.push_back(ToText(old) + ">" + ToText(now));
  }
  void HearObject(const std::shared_ptr<AI18NBO>& old, const std::shared_ptr<AI18NBO>& now) {
    // Null is written as "none", so setting and clearing an object can be compared like other
    // changes.
    const auto text = [](const auto& object) { return object ? object->GetText() : "none"; };
    heard.push_back(text(old) + ">" + text(now));
  }
  void Nod() { heard.emplace_back("!"); }
  Lines Take() { return std::exchange(heard, {}); }
};

}  // namespace

TEST(BindableValue, TellsOnlyOfChanges) {
  Ear ear;
  TBindableValue<int> number(3);
  number.OnValueChanged(&ear, &Ear::Hear<int>);
  number = 3;
  number = 5;
  EXPECT_EQ(ear.Take(), Lines{"3>5"});
  // The same method added again counts as a second listener, so the step to 6 is heard twice as
  // "5>6". Calls come in the order of adding.
  number.OnValueChanged(&ear, &Ear::Hear<int>);
  number.OnValueChanged(&ear, &Ear::Nod);
  number.OnValueChanged(&ear, [&](int, int now) { ear.heard.push_back(ToText(now)); });
  number = 6;
  EXPECT_EQ(ear.Take(), (Lines{"5>6", "5>6", "!", "6"}));
  // One removal takes out both entries of Hear; Nod and the lambda stay.
  number.RemoveListener(&ear, &Ear::Hear<int>);
  number = 7;
  EXPECT_EQ(ear.Take(), (Lines{"!", "7"}));

  // Any rise is a change, a tiny fall isn't.
  TBindableValue<float> share(1.0f);
  share.OnValueChanged(&ear, &Ear::Nod);
  // This falls by 0.000005. The next value lies above 1, so it is a rise whether or not this one
  // was kept.
  share = 0.999995f;
  EXPECT_EQ(ear.Take(), Lines());
  share = 1.000001f;
  EXPECT_EQ(ear.Take(), Lines{"!"});
}

TEST(BindableValue, ListenersGoWithTheirOwner) {
  TestHost host;
  Ear ear;
  TBindableValue<int> number;
  SceneObject& owner = SceneObject::Create("owner");
  number.OnValueChanged(&owner, [&](int, int) { ear.Nod(); });
  number = 1;
  Destroy(&owner);
  // The owner is gone after this frame, so the step to 2 finds no listener and the single nod is
  // from the step to 1.
  host.Step();
  number = 2;
  EXPECT_EQ(ear.Take(), Lines{"!"});
}

TEST(BindableObject, TellsOnWhatItsObjectTells) {
  Ear ear;
  const auto a = std::make_shared<I18NBO_PlainText>("a"), b = std::make_shared<I18NBO_PlainText>("b");
  {
    TBindableObject<AI18NBO> text(a);
    text.OnValueChanged(&ear, &Ear::HearObject);
    // The object stays the same while its text changes, so old and new are one object and both
    // read "A".
    a->SetText("A");
    text = b;
    // The property holds b by now, so a is no longer followed and this goes unheard.
    a->SetText("a");
    b->SetText("B");
    text = nullptr;
    b->SetText("b");
    EXPECT_EQ(ear.Take(), (Lines{"A>A", "A>b", "B>B", "B>none"}));
    // A listener that sets another object in turn.
    text.OnValueChanged(&ear, [&](const auto&, const auto& now) {
      if (now == a) text = b;
    });
    // The listener puts b in while the change to a is still being told. Afterwards the property
    // has to follow b alone, and only once: "A" on a is silent and "B" on b gives one line.
    text = a;
    ear.Take();
    a->SetText("A");
    b->SetText("B");
    EXPECT_EQ(ear.Take(), Lines{"B>B"});
  }
  // b outlives the property and must not call back into it.
  b->SetText("the property has gone");
}

TEST(BindableArray, TellsOnceOfABatch) {
  Ear ear;
  ArrayBindableObject<int> list;
  list.SetArray({1, 2, 3});
  list.OnValueChanged(&ear, &Ear::Nod);
  const auto tells = [&](auto change) {
    change();
    return ear.Take().size();
  };
  EXPECT_EQ(tells([&] { list.SetArray({1, 2, 3}); }), 0);
  EXPECT_EQ(tells([&] { list.SetArray({1, 2}); }), 1);
  EXPECT_EQ(tells([&] { list.SetAt(1, 2); }), 0);
  // Removing a value that isn't in the list tells all the same, unlike setting equal content.
  EXPECT_EQ(tells([&] { list.Remove(9); }), 1);
  // The list holds two items, so index 2 is one past its end.
  EXPECT_THROW(list.SetAt(2, 5), std::out_of_range);
  // Changes are held back until EndModify, which tells once for all three: 1, 2 becomes 1, 2, 7, 8
  // and then 2, 7, 8.
  list.StartModify();
  EXPECT_EQ(tells([&] {
              list.Add(7);
              list.Add(8);
              list.RemoveAt(0);
            }),
            0);
  EXPECT_EQ(tells([&] { list.EndModify(); }), 1);
  EXPECT_EQ(std::vector(list.begin(), list.end()), (std::vector{2, 7, 8}));
  EXPECT_EQ(tells([&] { list.Clear(); }), 1);
  EXPECT_EQ(tells([&] { list.Clear(); }), 0);
}

TEST(ParamsText, FollowsItsBase) {
  Ear ear;
  const auto base = std::make_shared<I18NBO_PlainText>("{0}%"),
             other = std::make_shared<I18NBO_PlainText>("{0}!");
  I18NBO_ParamsText text;
  EXPECT_EQ(text.GetText(), "");
  text.SetBase(base);
  // Without arguments the placeholder is shown as it is.
  EXPECT_EQ(text.GetText(), "{0}%");
  text.SetArgs(42);
  EXPECT_EQ(text.GetText(), "42%");
  text.OnValueChanged(&ear, &Ear::Nod);
  text.SetArgs(42);
  EXPECT_EQ(ear.Take(), Lines());
  text.SetArgs(43);
  base->SetText("{0} %");
  EXPECT_EQ(ear.Take(), (Lines{"!", "!"}));
  // A group changes both at once, but goes on following the old base.
  text.SetGroup(other, 1);
  EXPECT_EQ(ear.Take(), Lines{"!"});
  EXPECT_EQ(text.GetText(), "1!");
  other->SetText("{0}?");
  EXPECT_EQ(ear.Take(), Lines());
}

namespace {

class Purse : public ViewModelBase {
 public:
  Purse() { Watch(Coins, Energy); }
  TBindableValue<int> Coins, Energy;
  int changes = 0;
  void OnValueChanged() override {
    ++changes;
    // Changes a watched value from within the notice. That must not lead to another notice, or the
    // view model would be told without end.
    Coins = Coins.Value() + 1;
  }
  void UpdateProperties() override { Energy = source; }
  int source = 0;
};

}  // namespace

TEST(ViewModel, HearsOnceAFrameOfChanges) {
  TestHost host;
  EXPECT_THROW(ViewModelManager::GetViewModel<Purse>(), std::out_of_range);
  EXPECT_TRUE(host.Logged("View model 'Purse' is not exist, please register first."));
  Purse& purse = ViewModelManager::RegisterViewModel<Purse>();
  EXPECT_EQ(&ViewModelManager::RegisterViewModel<Purse>(), &purse);
  // Changes made before the first frame count as the starting state and bring no notice.
  purse.Coins = 1;  // before it starts
  host.Step();
  host.Step();
  EXPECT_EQ(purse.changes, 0);
  purse.Coins = 2;
  purse.Energy = 3;
  // Matches the Energy just set. Otherwise UpdateProperties would put Energy back to 0, a further
  // change.
  purse.source = 3;
  host.Step();
  EXPECT_EQ(purse.changes, 1);
  host.Step();
  EXPECT_EQ(purse.changes, 1);
  purse.source = 4;  // seen in this frame, told in the next
  host.Step();
  EXPECT_EQ(purse.changes, 1);
  host.Step();
  EXPECT_EQ(purse.changes, 2);
}
