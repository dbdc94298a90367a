/*
 * Works the widgets by pointer, keys and direct calls, and checks what they tell their listeners,
 * what they show and which cells or focus they hold. Listeners write into local vectors or
 * counters, which the tests compare after each step, so a step builds on the state left by the one
 * before. A place of {0, 0} is the middle of the canvas, where widgets lie that were given no
 * other. Run lets time pass for fades and glides, while Step lets a single frame take up the
 * input.
 */
#include "tests/engine/interface/Stage.h"

#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/device/Device.h"
#include "engine/interface/Button.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/RecyclingList.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/picture/Picture.h"

using namespace engine;

namespace {
using Lines = std::vector<std::string>;
}

TEST(Button, IsClickedOnlyWhileItWorks) {
  Stage stage;
  auto& button = stage.Add<Button>("button", {100, 100});
  int clicks = 0;
  button.Clicked().Add([&] { ++clicks; });
  stage.Click({0, 0});
  EXPECT_EQ(clicks, 1);
  button.SetInteractable(false);
  stage.Click({0, 0});
  // The button works again before its group is switched off, so the click that is missing next can
  // only be the group's doing.
  button.SetInteractable(true);
  auto& group = stage.canvas->Owner().Add<WidgetGroup>();
  group.SetInteractable(false);
  stage.Click({0, 0});
  EXPECT_EQ(clicks, 1);
  group.SetInteractable(true);
  stage.Click({0, 0});
  EXPECT_EQ(clicks, 2);
}

TEST(Button, ShowsThePointerEvenIfItIsWhite) {
  Stage stage;
  const auto& face = stage.Add<Image>("button", {100, 100});
  face.Owner().Add<Button>();
  const auto colorWith = [&](Vec2 pointer) {
    stage.MoveTo(pointer);
    // The tint may take a moment to change, so it is read only after 0.2 seconds.
    stage.Run(0.2);
    return PackColor(Color{1, 1, 1, 1} * face.Tint());
  };
  EXPECT_NE(colorWith({0, 0}), colorWith({300, 0}));
}

TEST(Image, ShowsNothingOfABarWithoutLength) {
  Stage stage;
  SpriteLook look;
  // Without any length, the shadow is what could still be seen.
  look.shadow = 6;
  auto& bar = stage.Add<Image>("bar", {0, 36});
  bar.SetSprite(std::make_shared<Sprite>(look));
  bar.SetKind(ImageKind::Sliced);
  stage.Run(0.1);
  const Bitmap shown = Picture::Draw();
  bar.SetEnabled(false);
  stage.Run(0.1);
  // The picture with the bar must equal the one without it. Comparing inside EXPECT_TRUE keeps a
  // failure from printing all the pixels.
  EXPECT_TRUE(shown.pixels == Picture::Draw().pixels);
}

TEST(Graphic, FadingItsAlphaLeavesTheColourOnItsWay) {
  Stage stage;
  auto& picture = stage.Add<Image>("picture", {100, 100});
  picture.FadeTint({1, 0, 0, 1}, 0.5f);
  stage.Run(0.1);
  picture.FadeAlpha(0, 0.5f);
  stage.Run(0.6);
  // The fades end 0.5 and 0.6 seconds after the start, and 0.7 have passed. Red has arrived
  // although the second fade began on its way, and the alpha is that of the second fade, not the 1
  // of the first.
  EXPECT_EQ(picture.Tint(), (Color{1, 0, 0, 0}));
}

// A screen's background would take long to paint as large as it is shown.
TEST(Sprite, PaintsAPlainGradientOnceForAllSizes) {
  TestHost host;
  SpriteLook look;
  look.radius = 0;
  const Sprite sky(look);
  // The same corner in the atlas for two sizes so far apart means that both use one painting.
  EXPECT_EQ(sky.Pixels(0.7f).uv.Min(), sky.Pixels(20).uv.Min());
}

TEST(Toggle, GroupsTellInOrder) {
  Stage stage;
  auto& group = stage.canvas->Owner().Add<ToggleGroup>();
  Lines heard;
  std::vector<Toggle*> toggles;
  for (int i = 0; i < 3; ++i) {
    // They lie at 0, 100 and 200, so the click at {200, 0} below meets the third.
    Toggle& toggle = stage.Add<Toggle>(std::to_string(i), {50, 50}, {i * 100.0f, 0});
    toggle.SetGroup(&group);
    toggle.Changed().Add(
        [&heard, i](bool isOn) { heard.push_back(std::to_string(i) + (isOn ? " on" : " off")); });
    toggles.push_back(&toggle);
  }
  // Hands over what was heard and leaves the list empty, so each check sees only the news since
  // the last one.
  const auto take = [&] { return std::exchange(heard, {}); };
  stage.Click({0, 0});
  EXPECT_EQ(take(), (Lines{"0 on"}));
  toggles[2]->SetIsOn(true);
  // The one that goes off tells it before the one that comes on.
  EXPECT_EQ(take(), (Lines{"0 off", "2 on"}));
  toggles[2]->SetIsOn(true);
  // Setting what is already set tells nothing.
  EXPECT_EQ(take(), Lines());
  // The last one can't be switched off: it stays on and says so once.
  stage.Click({200, 0});
  EXPECT_EQ(take(), (Lines{"2 on"}));
  EXPECT_TRUE(toggles[2]->IsOn());
  // The second argument keeps both toggles silent, the one coming on and the one going off, but
  // the group still changes over.
  toggles[1]->SetIsOn(true, false);
  EXPECT_EQ(take(), Lines());
  EXPECT_EQ(group.FirstOn(), toggles[1]);
  group.SetAllowsAllOff(true);
  toggles[1]->SetIsOn(false);
  EXPECT_EQ(take(), (Lines{"1 off"}));
  EXPECT_FALSE(group.IsAnyOn());
}

TEST(Slider, TellsOnlyOfChanges) {
  Stage stage;
  auto& slider = stage.Add<Slider>("slider", {400, 50});
  std::vector<float> heard;
  slider.Changed().Add([&](float value) { heard.push_back(value); });
  const auto take = [&] { return std::exchange(heard, {}); };
  using Values = std::vector<float>;
  slider.SetMaxValue(10);
  slider.SetValue(0);
  EXPECT_EQ(take(), Values());
  // 12 is cut down to the maximum of 10 and told as 10. The 10 after it is no change, so one value
  // is heard, not two.
  slider.SetValue(12);
  slider.SetValue(10);
  EXPECT_EQ(take(), (Values{10}));
  // The value lies above the new maximum, is pulled down to 8 and tells it.
  slider.SetMaxValue(8);
  EXPECT_EQ(take(), (Values{8}));
  slider.SetValue(3, false);
  EXPECT_EQ(take(), Values());
  slider.SetWholeNumbers(true);
  // Halves go to the even neighbour: 4.5 becomes 4 and 5.5 becomes 6.
  slider.SetValue(4.5f);
  slider.SetValue(5.5f);
  EXPECT_EQ(take(), (Values{4, 6}));

  // The slider reaches from -200 to 200 and its values from 0 to 8, so -100 stands for 2, and 100
  // further down for 6.
  stage.Press({-100, 0});  // a quarter of the way
  EXPECT_EQ(take(), (Values{2}));
  stage.MoveTo({100, 0});
  stage.Release();
  EXPECT_EQ(take(), (Values{6}));
}

TEST(Dropdown, ChoosesFromItsList) {
  Stage stage;
  auto& dropdown = stage.Add<Dropdown>("dropdown", {300, 60}, {0, 200});
  dropdown.SetOptions({"one", "two", "three"});
  std::vector<int> heard;
  dropdown.Changed().Add([&](int value) { heard.push_back(value); });
  stage.Click({0, 200});
  ASSERT_TRUE(dropdown.IsOpen());
  // 200 is the middle of the dropdown, 30 half its height, and one and a half entries of 60 lead
  // to the middle of the second entry. The click lands at y = 64.
  stage.Click({0, 200 - 30 - 16 - 60 * 1.5f});
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_EQ(heard, std::vector{1});
  EXPECT_EQ(dropdown.GetTransform().Find("Label")->Owner().Get<Text>()->GetText(), "two");
  stage.Click({0, 200});
  stage.Click({-800, -400});  // beside it
  EXPECT_FALSE(dropdown.IsOpen());
  stage.Click({0, 200});
  stage.PressKey(Key::Escape);
  EXPECT_FALSE(dropdown.IsOpen());
  // There is no option 9, so the last one, 2, is chosen and told. Choosing 2 again tells nothing.
  dropdown.SetValue(9);
  dropdown.SetValue(2);
  EXPECT_EQ(heard, (std::vector{1, 2}));
}

TEST(RecyclingList, HasOnlyTheCellsInSight) {
  Stage stage;
  auto& list = stage.Add<RecyclingList>("list", {300, 400});
  int made = 0;
  list.SetCells(
      [&](UIRect& content) -> SceneObject& {
        ++made;
        SceneObject& cell = SceneObject::Create<UIRect>("cell", &content);
        static_cast<UIRect&>(cell.GetTransform()).SetSizeDelta({280, 92});
        return cell;
      },
      [](size_t index, SceneObject& cell) { cell.SetName(std::to_string(index)); });
  list.SetCount(1000);
  EXPECT_NE(list.CellOf(0), nullptr);
  list.ScrollTo(500);
  EXPECT_EQ(list.CellOf(0), nullptr);
  ASSERT_NE(list.CellOf(500), nullptr);
  EXPECT_EQ(list.CellOf(500)->Name(), "500");
  // Cells are 92 high and the view is 400, so six at most can be touched by it, the cut ones at
  // both ends included. More would mean that scrolling made new cells instead of reusing the old.
  EXPECT_LE(made, 6);

  // A drag takes the content along, a fling lets it glide, and it swings back from beyond its end.
  list.SetVerticalPosition(0);
  const float before = list.Content()->AnchoredPosition().y;
  stage.Press({0, 0});
  stage.MoveTo({0, -100});
  EXPECT_NEAR(list.Content()->AnchoredPosition().y, before - 100, 0.1f);
  stage.Release();
  stage.Run(0.1);
  // The drag made 100, so at least 20 more come from the glide.
  EXPECT_LT(list.Content()->AnchoredPosition().y, before - 120);
  // A glide still going on would carry the list away from the place set next.
  list.StopMovement();
  list.SetVerticalPosition(0);
  stage.Press({0, 0});
  stage.MoveTo({0, 100});
  // Dragged up from its lower end, the list goes beyond it, which shows as a position below 0.
  EXPECT_LT(list.VerticalPosition(), 0);
  stage.Release();
  stage.Run(2);
  EXPECT_NEAR(list.VerticalPosition(), 0, 1e-4f);
}

TEST(RecyclingList, LaysItsCellsOutAsItsTemplateSays) {
  // Cells of 80 by 40 with a spacing of 10 begin 90 apart across and 50 apart down. In the middle
  // of a view of 300 by 200, two cells take 90 of the height: the first begins at (200 - 90) / 2 =
  // 55, the second at 105, both at (300 - 80) / 2 = 110 across. A grid without a constraint takes
  // as many columns as fit: three need 260, but a left padding of 50 leaves 250, so two remain and
  // entry 3 comes to 50 + 90 = 140.
  const struct {
    const char* values;
    size_t count, index;
    Vec2 place;  // of that entry's cell, from the view's upper left corner
  } cases[] = {
      {"layout: Horizontal", 100, 2, {180, 0}},
      {"layout: Horizontal, startCorner: UpperRight, padding: {right: 5}", 100, 99, {0, 0}},
      {"alignment: MiddleCenter", 2, 1, {110, 105}},
      {"layout: Grid, constraint: [3, 0]", 7, 3, {0, 50}},
      {"layout: Grid, constraint: [0, 2], startAxis: Vertical", 7, 3, {90, 50}},
      {"layout: Grid", 100, 3, {0, 50}},
      {"layout: Grid, padding: {left: 50}", 100, 3, {140, 50}},
      {"layout: Grid, constraint: [2, 0], startCorner: LowerRight, padding: {right: 20, bottom: 10}",
       3,
       2,
       {90, 0}},
  };
  Stage stage;
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.values);
    Assets::Write("List", std::string("class: ObjectTemplate\nUIRect:\nsize: [500, 600]\nRecyclingList: {") +
                              expected.values + ", spacing: [10, 10]}");
    SceneObject& object = Assets::Load<ObjectTemplate>("List")->Copy(&stage.canvas->GetTransform());
    auto& list = *object.Get<RecyclingList>();
    int made = 0;
    list.SetCells(
        [&](UIRect& group) -> SceneObject& {
          ++made;
          SceneObject& cell = SceneObject::Create<UIRect>("cell", &group);
          static_cast<UIRect&>(cell.GetTransform()).SetSizeDelta({80, 40});
          return cell;
        },
        [](size_t, SceneObject&) {});
    // Views set their lists up before they get their own place.
    static_cast<UIRect&>(object.GetTransform()).SetSize({300, 200});
    list.SetCount(expected.count);
    ASSERT_TRUE(list.CellOf(expected.index));
    const Vec3 corner = static_cast<UIRect&>(list.CellOf(expected.index)->GetTransform()).Corners()[1];
    const Vec2 place = object.GetTransform().InverseTransformPoint(corner).XY();
    // The local place counts from the middle of the view with y upwards, the table from the upper
    // left corner with y downwards. A corner at {-40, -5} becomes {110, 105}.
    EXPECT_EQ(Vec2(place.x + 150, 100 - place.y), expected.place);
    // Going to the last entry and back to the first shows that both ends can be reached in each
    // layout.
    for (const size_t end : {expected.count - 1, size_t{0}}) {
      list.ScrollTo(end);
      EXPECT_TRUE(list.CellOf(end));
    }
    // At steps of 90 and 50 the view touches five columns and five rows at most.
    EXPECT_LE(made, 5 * 5);
    DestroyNow(&object);
  }
}

// Otherwise an input method, as for Chinese, keeps them for itself.
TEST(InputField, LeavesTheKeysToTheGameWhenNobodyWrites) {
  // Ways in which writing can end, from a plain call to the loss of the field or its whole scene.
  // None captures anything, so they fit into plain function pointers.
  void (*const kEnds[])(InputField&) = {
      [](InputField& field) { field.EndEdit(); },
      [](InputField& field) { field.SetInteractable(false); },
      [](InputField& field) { field.SetEnabled(false); },
      [](InputField& field) { field.Owner().SetActive(false); },
      [](InputField& field) { Destroy(&field.Owner()); },
      [](InputField& field) { DestroyNow(&field.Owner()); },
      [](InputField&) { World::Get().ChangeScene("next", [] {}); },
  };
  // Some of these ends destroy the field or change the scene, so each gets a stage of its own.
  for (const auto& end : kEnds) {
    Stage stage;
    auto& other = stage.Add<InputField>("other", {300, 60}, {0, 200});
    auto& field = stage.Add<InputField>("field", {300, 60});
    EXPECT_FALSE(Device::Requests().expectsText);
    // The second click moves the focus from one field to the other, and text must still be
    // expected after that.
    for (const Vec2 place : {Vec2{0, 200}, Vec2{0, 0}}) {
      stage.Click(place);
      EXPECT_TRUE(Device::Requests().expectsText);
    }
    EXPECT_FALSE(other.IsFocused());
    end(field);
    stage.Step();
    // The difference of the addresses is the index in kEnds, which tells the failing end.
    EXPECT_FALSE(Device::Requests().expectsText) << "after end " << &end - kEnds;
  }
}

TEST(InputField, IsWrittenLikeAnyOther) {
  Stage stage;
  auto& field = stage.Add<InputField>("field", {300, 60});
  Lines changes, ends;
  field.Changed().Add([&](std::string text) { changes.push_back(text); });
  field.EditEnded().Add([&](std::string text) { ends.push_back(text); });
  const auto type = [&](const char* text) {
    Input::Type(text);
    stage.Step();
  };
  // Nobody has clicked the field yet, so the letter must not arrive.
  type("x");
  EXPECT_EQ(changes, Lines());
  stage.Click({0, 0});
  type("añ");
  // The caret goes back over ñ, which is two bytes long, so it has to move by letters and not by
  // bytes.
  stage.PressKey(Key::Left);
  type("b");
  EXPECT_EQ(changes, (Lines{"añ", "abñ"}));
  // The caret stands behind b: Delete takes the ñ after it, Backspace the b before it.
  stage.PressKey(Key::Delete);
  stage.PressKey(Key::Backspace);
  EXPECT_EQ(field.GetText(), "a");
  // Escape brings back the text from before the edit, here none, and still tells the end.
  stage.PressKey(Key::Escape);
  EXPECT_EQ(field.GetText(), "");
  EXPECT_EQ(ends, (Lines{""}));

  field.SetContent(FieldContent::WholeNumbers);
  field.SetLongest(3);
  stage.Click({0, 0});
  // Letters are dropped without using up the length, so 1, 2 and 3 get in and 4 and 5 find no
  // room.
  type("1a2b345");
  EXPECT_EQ(field.GetText(), "123");
  Input::SetKey(Key::LeftControl, true);
  stage.PressKey(Key::A);
  stage.PressKey(Key::X);
  EXPECT_EQ(field.GetText(), "");
  // Pasted twice, "123" fits only once into a length of 3.
  stage.PressKey(Key::V);
  stage.PressKey(Key::V);
  Input::SetKey(Key::LeftControl, false);
  EXPECT_EQ(field.GetText(), "123");
  stage.Click({400, 0});  // elsewhere
  EXPECT_EQ(ends, (Lines{"", "123"}));
  EXPECT_FALSE(field.IsFocused());

  // A handler may correct what was written.
  field.Changed().Add([&](std::string text) { field.SetText(text.substr(0, 1)); });
  field.SetText("77");
  EXPECT_EQ(field.GetText(), "7");
}

TEST(RecyclingList, CanKeepItsPlaceWhenTheCountChanges) {
  Stage stage;
  auto& list = stage.Add<RecyclingList>("List", {200, 200});
  list.SetContent(SceneObject::Create<UIRect>("Content", &list.GetTransform()).Get<UIRect>());
  list.SetCells([](UIRect& content) -> SceneObject& { return SceneObject::Create<UIRect>("cell", &content); },
                [](size_t, SceneObject&) {});
  list.SetCount(50);
  list.ScrollTo(20);
  const std::vector<size_t> shown = list.Shown();
  EXPECT_EQ(shown.back(), 21u);
  // With true the list stays where it is as long as the entries in sight still exist. Of 40 they
  // do; of 10 they don't, so it ends at the last one, 9. Without it the list begins at the top
  // again.
  list.SetCount(40, true);
  EXPECT_EQ(list.Shown(), shown);
  list.SetCount(10, true);
  EXPECT_EQ(list.Shown().back(), 9u);
  list.SetCount(10);
  EXPECT_EQ(list.Shown().front(), 0u);
}

TEST(Button, ThatIsFoldedFlatCatchesNoPointer) {
  Stage stage;
  auto& button = stage.Add<Button>("Folded", {200, 80});
  int clicks = 0;
  button.Clicked().Add([&] { ++clicks; });
  // A scale of 0 can't be turned back, so a place on the screen has no proper counterpart on the
  // button. The click at 500 is far beyond its edge at 100 and must not count as inside.
  button.GetTransform().SetLocalScale({0, 1, 1});
  stage.Click({500, 0});
  EXPECT_EQ(clicks, 0);
}
