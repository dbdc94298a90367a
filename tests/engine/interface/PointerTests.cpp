/*
 * Moves and clicks a pointer over widgets on a Stage and checks who hears of it, and in which
 * order. Ears and DragEars write what reaches them into the shared list g_heard, and Heard takes
 * it out again for the comparison. Other tests ask PointerModule directly what lies under a place.
 * Places given to the stage count from the middle of the screen, those given to PointerModule from
 * its corner, so {0, 0} and {960, 540} are the same spot.
 */
#include "tests/engine/interface/Stage.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Mask.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Camera.h"

using namespace engine;

namespace {

using Lines = std::vector<std::string>;
Lines g_heard;
// Empties the list as well, so a comparison covers what came since the last call.
Lines Heard() { return std::exchange(g_heard, {}); }

class Ears : public Image,
             public PointerEnterHandler,
             public PointerExitHandler,
             public PointerPressHandler,
             public PointerReleaseHandler,
             public PointerClickHandler {
 public:
  void Hear(const char* what) const { g_heard.push_back(Owner().Name() + " " + what); }
  void OnPointerEnter(PointerEvent&) override { Hear("enter"); }
  void OnPointerExit(PointerEvent&) override { Hear("exit"); }
  void OnPointerPress(PointerEvent&) override { Hear("press"); }
  void OnPointerRelease(PointerEvent&) override { Hear("release"); }
  void OnPointerClick(PointerEvent&) override {
    // Noted before the callback runs, so that "click" stands before anything the callback causes.
    Hear("click");
    if (onClick) onClick();
  }
  std::function<void()> onClick;
};

class DragEars : public Ears, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  void OnBeginDrag(PointerEvent&) override { Hear("begin"); }
  // Silent, so that the lists don't depend on how many frames a drag takes.
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent&) override { Hear("end"); }
};

}  // namespace

TEST(Pointer, GoesToTheNearestObjectThatHandlesItAndCrossesEachEdge) {
  Stage stage;
  auto& outer = stage.Add<Ears>("outer", {400, 400});
  auto& inner = stage.Add<Ears>("inner", {100, 100}, {}, &outer.GetTransform());
  stage.Add<Image>("picture", {50, 50}, {}, &inner.GetTransform());
  Heard();
  stage.MoveTo({150, 0});
  EXPECT_EQ(Heard(), (Lines{"outer enter"}));
  stage.MoveTo({0, 0});
  // The picture lies on top here but handles nothing, so the pointer goes to inner, its parent.
  // outer hears no exit, since inner lies within it.
  EXPECT_EQ(Heard(), (Lines{"inner enter"}));
  stage.Click({0, 0});
  EXPECT_EQ(Heard(), (Lines{"inner press", "inner release", "inner click"}));
  stage.Press({0, 0});
  stage.MoveTo({150, 0});
  stage.Release();
  // The release goes to the widget that was pressed, wherever the pointer is by then, but there is
  // no click once it has left.
  EXPECT_EQ(Heard(), (Lines{"inner press", "inner exit", "inner release"}));
  stage.MoveTo({500, 0});
  EXPECT_EQ(Heard(), (Lines{"outer exit"}));

  stage.MoveTo({0, 0});
  // inner goes while the pointer is on it, so leaving afterwards must reach outer alone.
  Destroy(&inner.Owner());
  stage.Step();
  Heard();
  stage.MoveTo({500, 0});
  EXPECT_EQ(Heard(), (Lines{"outer exit"}));
}

TEST(Pointer, WheelAndRightButtonPressNothing) {
  Stage stage;
  stage.Add<DragEars>("widget", {400, 400});
  stage.MoveTo({0, 0});
  Heard();
  Input::Scroll({0, -1});
  // The wheel passes as two touches for a few frames, and these must not press anything.
  for (int frame = 0; frame < 5; ++frame) stage.Step();
  Input::SetButton(1, true);
  stage.Step();
  stage.MoveTo({50, 0});
  Input::SetButton(1, false);
  for (int frame = 0; frame < 3; ++frame) stage.Step();
  EXPECT_EQ(Heard(), Lines{});
  stage.Click({0, 0});
  EXPECT_EQ(Heard(), (Lines{"widget press", "widget release", "widget click"}));
}

TEST(Pointer, ClickComesBeforeTheEndOfADrag) {
  Stage stage;
  auto& card = stage.Add<DragEars>("card", {400, 400});
  stage.Press({0, 0});
  stage.MoveTo({50, 0});
  stage.Release();
  EXPECT_EQ(Heard(),
            (Lines{"card enter", "card press", "card begin", "card release", "card click", "card end"}));

  // Dragging what a button lies in takes the click from the button.
  stage.Add<Ears>("button", {100, 100}, {}, &card.GetTransform());
  stage.Press({0, 0});
  stage.MoveTo({20, 0});
  stage.Release();
  EXPECT_EQ(Heard(), (Lines{"button enter", "button press", "card begin", "button release", "card end"}));
}

// A popup lies over a button.
TEST(Pointer, ASecondClickIsForWhatTheFirstOneWasFor) {
  enum { Goes, ComesBack, GoesToAnotherView, Stays };
  // The second click lands at way, and pause is added to the 0.02 seconds between the two.
  struct Case {
    const char* what;
    int popup;
    float pause;
    Vec2 way;
    Lines heard;
  };
  const Lines once{"popup"}, popupTwice{"popup", "popup"}, both{"popup", "button"};
  // A quick second click close to the first doesn't fall through to the button: 0.02 seconds
  // later, even (15, 15) away, the button hears nothing. After 0.52 seconds, or 80 to the side, it
  // does. A popup that comes back after 0.12 seconds or has moved to another view doesn't hear the
  // second click either, while one that stays as it was hears both.
  for (const Case& test :
       {Case{"a double click", Goes, 0, {}, once}, Case{"two quick taps", Goes, 0, {15, 15}, once},
        Case{"two clicks", Goes, 0.5f, {}, both}, Case{"a click elsewhere", Goes, 0, {80, 0}, both},
        Case{"it asks something else", ComesBack, 0.1f, {}, once},
        Case{"another one uses its button", GoesToAnotherView, 0, {}, once},
        Case{"quick hands", Stays, 0, {}, popupTwice}}) {
    Stage stage;
    Lines heard;
    stage.Add<Button>("button", {400, 400}).Clicked().Add([&] { heard.emplace_back("button"); });
    auto& popup = stage.Add<Button>("popup", {400, 400});
    popup.Clicked().Add([&] { heard.emplace_back("popup"); });
    stage.Click({0, 0});
    if (test.popup == GoesToAnotherView)
      popup.GetTransform().SetParent(&stage.Add<Image>("view", {400, 400}).GetTransform());
    popup.Owner().SetActive(test.popup == Stays || test.popup == GoesToAnotherView);
    stage.Step(0.02 + test.pause);
    if (test.popup == ComesBack) popup.Owner().SetActive(true);
    stage.Click(test.way);
    EXPECT_EQ(heard, test.heard) << test.what;
  }
}

// Whoever looks at the buttons himself, as the world below does, takes it for one on the interface.
TEST(Pointer, ASecondClickOnWhatHasGoneIsNoneOnTheWorld) {
  Stage stage;
  auto& popup = stage.Add<Button>("popup", {400, 400});
  popup.Clicked().Add([&] { popup.Owner().SetActive(false); });
  stage.Click({0, 0});
  EXPECT_FALSE(PointerModule::IsOverInterface({960, 540}));
  stage.Press({0, 0});
  // The popup is gone, yet a press so soon after its click counts as one on the interface until it
  // is let go.
  EXPECT_TRUE(PointerModule::IsOverInterface({960, 540}));
  stage.Release();
  EXPECT_FALSE(PointerModule::IsOverInterface({960, 540}));
}

TEST(Pointer, AListIsPushedOnAndOn) {
  Stage stage;
  auto& list = stage.Add<DragEars>("list", {400, 400});
  auto& row = stage.Add<Ears>("row", {100, 100}, {}, &list.GetTransform());
  auto& next = stage.Add<Ears>("next", {100, 100}, {0, -100}, &list.GetTransform());
  for (int push = 0; push < 2; ++push) {
    stage.Press({0, 0});
    stage.MoveTo({0, 100});
    // The rows go along with the pointer, so next lies at (0, 0) when the second push begins.
    // Pressing another widget so soon must not cost the list its drag.
    for (Ears* each : {&row, &next})
      each->GetTransform().SetLocalPosition(each->GetTransform().LocalPosition() + Vec3{0, 100, 0});
    stage.Release();
  }
  EXPECT_EQ(std::ranges::count(Heard(), "list begin"), 2);
}

TEST(Pointer, FindsTheTopmostOverAllCanvases) {
  Stage stage;
  stage.Add<Ears>("low", {100, 100});
  Canvas& popup = Stage::AddCanvas("Popup");
  popup.SetSortingLayer("Popups");
  auto& high = stage.Add<Ears>("high", {100, 100}, {}, &popup.GetTransform());
  const auto top = [&] {
    // The topmost hit comes first; no hit gives an empty name.
    const auto hits = PointerModule::HitTest({960, 540});
    return hits.empty() ? "" : hits[0]->Owner().Name();
  };
  EXPECT_EQ(top(), "high");
  stage.canvas->SetSortingLayer("Mask");  // named later, so above
  EXPECT_EQ(top(), "low");
  stage.canvas->SetSortingLayer("Popups");
  EXPECT_EQ(top(), "high");  // made later
  stage.canvas->SetSortingOrder(1);
  EXPECT_EQ(top(), "low");
  // Now high is on top again. Each of the three switches below lets the pointer through to low by
  // itself, and each is undone before the next.
  stage.canvas->SetSortingOrder(0);

  auto& group = high.Owner().Add<WidgetGroup>();
  group.SetBlocksPointer(false);
  EXPECT_EQ(top(), "low");
  group.SetBlocksPointer(true);
  high.SetHitTarget(false);
  EXPECT_EQ(top(), "low");
  high.SetHitTarget(true);
  auto& hole = high.Owner().Add<Mask>();
  hole.SetKind(Mask::Kind::Hole);
  EXPECT_EQ(top(), "low");
  hole.SetEnabled(false);

  // A canvas of its own lifts a widget, but only with a tester does the pointer reach it there.
  Canvas* lifted = Canvas::AddTo(high.Owner());
  // The object has a canvas already, so a second one is refused with null.
  EXPECT_EQ(Canvas::AddTo(high.Owner()), nullptr);
  lifted->SetOverridesSorting(true);
  lifted->SetSortingLayer("Popups");
  lifted->SetSortingOrder(5);
  EXPECT_EQ(top(), "low");
  high.Owner().Add<HitTester>();
  EXPECT_EQ(top(), "high");
}

TEST(Pointer, OneSwitchMakesTheInterfaceDeaf) {
  Stage stage;
  auto& button = stage.Add<Ears>("button", {100, 100});
  stage.Press({0, 0});
  Heard();
  stage.module->SetEnabled(false);
  // Switching off during a press lets go of the widget without a click, and the button's real
  // release afterwards isn't heard.
  EXPECT_EQ(Heard(), (Lines{"button release", "button exit"}));
  stage.Release();
  stage.Click({0, 0});
  EXPECT_EQ(Heard(), Lines());
  EXPECT_FALSE(PointerModule::IsOverInterface({960, 540}));
  stage.module->SetEnabled(true);
  EXPECT_TRUE(PointerModule::IsOverInterface({960, 540}));
  button.onClick = [&] { stage.module->SetEnabled(false); };
  stage.Click({0, 0});
  // The click's own handler switches the module off. The release came before it, so the exit is
  // all that is left to tell.
  EXPECT_EQ(Heard(),
            (Lines{"button enter", "button press", "button release", "button click", "button exit"}));
}

TEST(Pointer, ACanvasFillsItsCamerasView) {
  Stage stage;
  auto& eye = SceneObject::Create("Camera").Add<Camera>();
  eye.GetTransform().SetPositionAndRotation({10, 5, -3}, Quat::Euler(0, 90, 0));
  eye.orthographic = true;
  eye.orthographicSize = 2;
  stage.canvas->SetCamera(&eye, 4);
  auto& ears = stage.Add<Ears>("button", {100, 100}, {480, 0});
  EXPECT_EQ(stage.canvas->GetRect().Size(), Vec2(1920, 1080));
  // Turned by 90 degrees, the camera looks along x, so the canvas lies at 10 + 4 = 14 and its
  // right side points to -z. Half the view is 540 on the canvas and 2 in the world, so 480 becomes
  // about 1.78.
  EXPECT_EQ(ears.GetTransform().Position(), Vec3(14, 5, -3 - 480.0f / 540 * 2));
  EXPECT_EQ(eye.WorldToScreen(ears.GetTransform().Position()).XY(), Vec2(960 + 480, 540));
  EXPECT_EQ(Canvas::LocalToScreen(ears.GetRect(), {0, 0}), Vec2(960 + 480, 540));
  stage.Click({480, 20});
  // These are enter, press, release and click.
  EXPECT_EQ(Heard().size(), 4u);
}

TEST(Pointer, AHandlerThatThrowsEndsAlone) {
  Stage stage;
  auto& button = stage.Add<Button>("button", {100, 100});
  button.Clicked().Add([] { throw std::runtime_error("no candy"); });
  stage.Click({0, 0});
  // The exception ends at the handler: Click returns as usual, and the message is in the log.
  EXPECT_TRUE(stage.Logged("no candy"));
}
