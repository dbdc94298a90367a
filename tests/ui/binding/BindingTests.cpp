/*
 * Checks the functions that tie widgets to bindable values, in one direction or both. A test binds
 * a widget, changes the value or works the widget, and looks at the other side. Several bindings
 * are also tried at their edges: a widget that is destroyed before its value, a value that isn't
 * whole, a text that isn't a number.
 */
#include "engine/testing/TestHost.h"
#include "ui/binding/Bindings.h"

using namespace game;

namespace {

struct Form : TestHost {
  // Gives the widget a scene object of its own, so that a test can destroy one without touching
  // the others.
  template <class T>
  T& Add() {
    return SceneObject::Create<UIRect>("widget").Add<T>();
  }
};

}  // namespace

TEST(Bindings, ShowValuesOnTexts) {
  Form form;
  TBindableValue<int> price(5);
  Text& text = BindValueFrom(form.Add<Text>(), price);
  Text& other = BindValueFrom(form.Add<Text>(), price, [](int now) { return "x" + ToText(now); });
  EXPECT_EQ(text.GetText() + other.GetText(), "5x5");
  price = 6;
  EXPECT_EQ(text.GetText() + other.GetText(), "6x6");
  // The widget may go first.
  Destroy(&text.Owner());
  form.Step();
  // The binding of the destroyed text must have gone with it; the change may reach only the other
  // one.
  price = 7;
  EXPECT_EQ(other.GetText(), "x7");

  // What the template says isn't seen while there is nothing to show.
  other.SetText("New text");
  TBindableObject<AI18NBO> title;
  // The binding to price stays on this text too, but price doesn't change again, so the title has
  // the last word.
  BindValueFrom(other, title);
  EXPECT_EQ(other.GetText(), "");
  title = std::make_shared<I18NBO_PlainText>("Shop");
  EXPECT_EQ(other.GetText(), "Shop");
}

TEST(Bindings, SlidersSnapToWholeNumbers) {
  Form form;
  Slider& slider = form.Add<Slider>();
  slider.SetMaxValue(10);
  TBindableValue<int> value(3);
  TwoWayBinding(slider, value);
  EXPECT_EQ(slider.Value(), 3);
  // Halves go to the even neighbour: 4.5 gives 4 and 5.5 gives 6. The rounded number is also
  // written back to the slider, so both sides agree.
  slider.SetValue(4.5f);
  EXPECT_EQ(value.Value(), 4);
  EXPECT_EQ(slider.Value(), 4);
  slider.SetValue(5.5f);
  EXPECT_EQ(value.Value(), 6);

  TBindableValue<int> most;
  // Binding alone leaves the range as it is: most is 0 here, yet the maximum stays at 10 until
  // most changes.
  BindMaxValueFrom(slider, most);
  EXPECT_EQ(slider.MaxValue(), 10);
  most = 20;
  EXPECT_EQ(slider.MinValue(), 1);
  EXPECT_EQ(slider.MaxValue(), 20);
  // The minimum, 1 for a maximum of 20, has to come down as well; if it stayed, the sum would be
  // 1.
  most = 0;
  EXPECT_EQ(slider.MinValue() + slider.MaxValue(), 0);
}

TEST(Bindings, TogglesAndActiveObjects) {
  Form form;
  TBindableValue<bool> first, second;
  Toggle& toggle = TwoWayBinding(form.Add<Toggle>(), first);
  SceneObject& inverse = BindActiveFrom(SceneObject::Create("inverse"), first, true);
  SceneObject& either = BindActiveFrom(SceneObject::Create("either"), first, second, false);
  // Shows with first on and second off. It hides with both off, and also with only second on.
  SceneObject& both = BindActiveFrom(SceneObject::Create("both"), first, second, true, false, true);
  const auto seen = [&] {
    return std::string(inverse.IsActive() ? "inverse " : "") + (either.IsActive() ? "either " : "") +
           (both.IsActive() ? "both" : "");
  };
  EXPECT_EQ(seen(), "inverse ");
  first = true;
  EXPECT_TRUE(toggle.IsOn());
  EXPECT_EQ(seen(), "either both");
  second = true;
  toggle.SetIsOn(false);
  EXPECT_FALSE(first.Value());
  EXPECT_EQ(seen(), "inverse either ");

  // One that can't be switched off by hand.
  Toggle& tab = form.Add<Toggle>();
  std::vector<bool> heard;
  BindEvent(tab, false, [&](bool isOn, Toggle&) { heard.push_back(isOn); });
  tab.SetIsOn(true);
  EXPECT_FALSE(tab.Interactable());
  // Code can still switch it off, and then it takes input again. Both switches reach the listener.
  tab.SetIsOn(false);
  EXPECT_TRUE(tab.Interactable());
  EXPECT_EQ(heard, (std::vector{true, false}));

  // Its background is hidden while it is on, also below the pointer.
  Toggle& bare = form.Add<Toggle>();
  BindEvent(
      bare, true, [](bool, Toggle&) {}, true);
  // Multiplies the graphic's own alpha by its tint's, since either can hide it or bring it back.
  const auto alpha = [&] { return bare.TargetGraphic()->Alpha() * bare.TargetGraphic()->Tint().a; };
  bare.SetIsOn(true);
  PointerEvent pointer;
  bare.OnPointerEnter(pointer);
  // Gives a change of tint time to finish before the alpha is read.
  form.Run(0.5);
  EXPECT_EQ(alpha(), 0);
  bare.SetIsOn(false);
  EXPECT_EQ(alpha(), 1);
}

TEST(Bindings, FieldsTakeOnlyWhatIsValid) {
  Form form;
  InputField& field = form.Add<InputField>();
  TBindableValue<int> age(7);
  TwoWayBinding(field, age);
  EXPECT_EQ(field.GetText(), "7");
  Validate(field, [](const std::string& text) { return text.substr(0, 2); });
  // The validator cuts the text to two characters before it is parsed, so the value becomes 12 and
  // not 123.
  field.SetText("123");
  EXPECT_EQ(field.GetText(), "12");
  EXPECT_EQ(age.Value(), 12);
  // Text that isn't a number sets the value to 0 instead of keeping the 12.
  field.SetText("?");
  EXPECT_EQ(age.Value(), 0);
}

TEST(Bindings, OnlyFilledImagesFill) {
  Form form;
  TBindableValue<float> share(0.9f);
  // The last argument is added to the share and the sum stops at 1: 0.9 + 0.2 fills the bar, 0.3 +
  // 0.2 fills half. An image of another kind keeps its fill of 1.
  Image& plain = BindFilledFrom(form.Add<Image>(), share, 0.2f);
  Image& bar = form.Add<Image>();
  bar.SetKind(ImageKind::Filled);
  BindFilledFrom(bar, share, 0.2f);
  EXPECT_EQ(bar.FillAmount(), 1);
  share = 0.3f;
  EXPECT_EQ(bar.FillAmount(), 0.5f);
  EXPECT_EQ(plain.FillAmount(), 1);
  TBindableValue<Color> color(Color{1, 0, 0, 1});
  // As with the slider's maximum, the bound colour is taken over at its first change, not at once.
  BindColorFrom(bar, color);
  EXPECT_EQ(bar.GetColor(), Color());
  color = Color{0, 1, 0, 1};
  EXPECT_EQ(bar.GetColor(), (Color{0, 1, 0, 1}));
}
