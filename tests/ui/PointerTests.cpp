/*
 * Checks how the interface reads the pointer: quick taps against long presses, clicks handed on by
 * an overlay, taps beside the widgets, and a tip that goes away with the thing it explains. These
 * tests put bare widgets on the popup canvas of a Desk and then press, wait, move and release,
 * with places measured from the middle of a 1920 by 1080 screen. Two further tests cover where a
 * box is put beside its target and how an image turns gray.
 */
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "tests/ui/ViewStage.h"
#include "ui/PlaceBeside.h"
#include "ui/UIUtilities.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/widgets/PenetrateEvent.h"
#include "ui/widgets/PointerEventTrigger.h"

using namespace game;

namespace {

struct Desk : ViewStage {
  // On the canvas of the popups.
  template <class T>
  T& Add(float size, Vec2 place = {}) {
    SceneObject& object = SceneObject::Create<UIRect>("widget", &FindObject("PopupWndRoot")->GetTransform());
    UIRect& rect = *object.GetTransform().As<UIRect>();
    rect.SetSizeDelta({size, size});
    rect.SetAnchoredPosition(place);
    return object.Add<T>();
  }
};

}  // namespace

TEST(PointerTriggers, TellQuickTapsFromLongPresses) {
  Desk desk;
  Image& icon = desk.Add<Image>(100);
  int downs = 0, ups = 0, clicks = 0;
  LongPressToUpTrigger::Of(icon).OnPointerDown([&] { ++downs; }).OnPointerUp([&] { ++ups; });
  PointerEventTrigger::Of(icon).ClearEvents().OnClick([&] { ++clicks; });
  desk.Click({});
  // Packs three counters into one number, which works while each stays below 10: 101 is one down,
  // no up and one click. After the long press 212 adds one of each, so the up is told for long
  // presses and not for quick taps.
  EXPECT_EQ(downs * 100 + ups * 10 + clicks, 101);
  desk.Press({});
  desk.Run(0.3);
  desk.Release();
  EXPECT_EQ(downs * 100 + ups * 10 + clicks, 212);
}

TEST(PenetrateEvent, HandsThePointerToItsTarget) {
  Desk desk;
  Button& button = desk.Add<Button>(100);
  int clicks = 0, told = 0;
  button.Clicked().Add([&] { ++clicks; });
  PenetrateEvent& overlay = desk.Add<Image>(1000).Owner().Add<PenetrateEvent>();
  overlay.OnPenetrated = [&] { ++told; };
  overlay.CallbackEvent = PointerEvents::Click;
  desk.Click({});
  // The overlay covers the button, and without a target it swallows the click and tells nobody.
  EXPECT_EQ(clicks + told, 0);
  overlay.Target = &button.Owner();
  desk.Click({});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(told, 1);
}

TEST(UIUtilities, TapsAreShortAndOffTheInterface) {
  Desk desk;
  desk.Add<Image>(100);
  // Gives whether the tap was reported in any frame from the press to three frames after the
  // release.
  const auto tap = [&](Vec2 from, Vec2 to, double seconds) {
    desk.Press(from);
    bool heard = UIUtilities::CheckClick();
    desk.Run(seconds);
    Input::MovePointer(to + Vec2{960, 540});
    Input::SetButton(0, false);
    for (int frame = 0; frame < 3; ++frame) {
      desk.Step();
      heard |= UIUtilities::CheckClick();
      // Asking twice within a frame must give the same answer, because a tap isn't used up by the
      // first who asks.
      EXPECT_EQ(UIUtilities::CheckClick(), UIUtilities::CheckClick());
    }
    return heard;
  };
  EXPECT_TRUE(tap({300, 0}, {300, 0}, 0.2));
  EXPECT_FALSE(tap({300, 0}, {300, 0}, 0.3));
  EXPECT_FALSE(tap({300, 0}, {397, 0}, 0.1));
  EXPECT_TRUE(tap({300, 0}, {395, 0}, 0.1));
  // Released beside the image, which reaches 50 from the middle, but pressed on it. The start
  // alone makes it a touch of the interface. The lines above put the limits between 0.2 and 0.3
  // seconds and between 95 and 97 pixels.
  EXPECT_FALSE(tap({0, 0}, {60, 0}, 0.1));
}

TEST(LongPressTip, ExplainsOneThingAtATimeAndGoesWithIt) {
  Desk desk;
  const auto text = [](const char* path) {
    return UIManager::GetUniqueOpeningView("LongPressTipView")->Get<Text>(path);
  };
  Image& thing = desk.Add<Image>(100);
  LongPressTipHelper::Open(thing, "first", "more");
  desk.Run(0.3);
  IUIView* view = UIManager::GetUniqueOpeningView("LongPressTipView");
  EXPECT_EQ(text("Tip/TextLabel/Addition")->GetText(), "more");
  // Opened again without an addition while the first is showing, so the old "more" has to
  // disappear as well.
  LongPressTipHelper::Open(thing, "second");
  EXPECT_EQ(text("Tip/TextLabel/Text (TMP)")->GetText(), "second");
  EXPECT_FALSE(text("Tip/TextLabel/Addition")->Owner().IsActive());
  // A finger lifted beside it closes it, and so does the way back.
  desk.Click({300, 300});
  desk.Run(0.3);
  EXPECT_FALSE(view->Owner().IsActive());
  LongPressTipHelper::Open(thing, "third");
  desk.PressKey(Key::Escape);
  EXPECT_TRUE(view->IsClosed());
  LongPressTipHelper::Open(thing, "fourth");
  // Hiding the explained thing is enough; the tip notices in the next frame.
  thing.Owner().SetActive(false);
  desk.Step();
  EXPECT_TRUE(view->IsClosed());
}

TEST(PlaceBeside, HidesNothingThatMustBeSeenAndStaysOnTheScreen) {
  const Rect screen{0, 0, 1920, 1080};
  const std::vector<Rect> things{{900, 500, 100, 100}, {900, 380, 120, 110}, {200, 0, 1500, 340}};
  const std::vector<Rect> targets{
      {900, 500, 100, 100}, {0, 0, 200, 80}, {1850, 1000, 200, 200}, {0, 1040, 1920, 40}, {960, 0, 10, 1080}};
  for (const Rect& target : targets) {
    SCOPED_TRACE(target.x);
    // PlaceBeside gives the middle of the box, so half the size is taken off: a middle of (950,
    // 300) has its corner at (650, 205).
    const Vec2 size{600, 190}, middle = PlaceBeside(target, size, screen, things), corner = middle - size / 2;
    const Rect box{corner.x, corner.y, size.x, size.y};
    // The far corner is drawn in by 1, so that a box flush with the screen's edge still passes.
    EXPECT_TRUE(screen.Contains(box.Min()) && screen.Contains(box.Max() - Vec2{1, 1}));
    EXPECT_FALSE(box.Overlaps(target));
    for (const Rect& thing : things) EXPECT_FALSE(box.Overlaps(thing));
  }
  // It is as near as it can be, and lower rather than higher.
  EXPECT_EQ(PlaceBeside({900, 500, 100, 100}, {100, 100}, screen).x, 950);
  EXPECT_LT(PlaceBeside({900, 500, 100, 100}, {100, 100}, screen).y, 500);
}

TEST(UIUtilities, GrayImagesLoseTheirColour) {
  Desk desk;
  Image& image = desk.Add<Image>(100);
  image.SetColor({1, 0, 0, 1});
  // Runs a frame before reading the pixel, so that a colour changed just now is already drawn.
  const auto middle = [&] {
    desk.Step();
    return Picture::Draw().At(960, 540);
  };
  EXPECT_EQ(middle().g, 0);
  UIUtilities::SetImageGray(image, true);
  // Pure red weighs about 0.3 in the usual sum for brightness, so red and green both end there.
  EXPECT_NEAR(middle().g, 0.3f, 0.01f);
  EXPECT_NEAR(middle().r, 0.3f, 0.01f);
  UIUtilities::SetImageGray(image, false);
  EXPECT_EQ(middle().g, 0);
}
