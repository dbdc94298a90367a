#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "tests/ui/ViewStage.h"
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
  EXPECT_EQ(clicks + told, 0);
  overlay.Target = &button.Owner();
  desk.Click({});
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(told, 1);
}

TEST(UIUtilities, TapsAreShortAndOffTheInterface) {
  Desk desk;
  desk.Add<Image>(100);
  const auto tap = [&](Vec2 from, Vec2 to, double seconds) {
    desk.Press(from);
    bool heard = UIUtilities::CheckClick();
    desk.Run(seconds);
    Input::MovePointer(to + Vec2{960, 540});
    Input::SetButton(0, false);
    for (int frame = 0; frame < 3; ++frame) {
      desk.Step();
      heard |= UIUtilities::CheckClick();
      EXPECT_EQ(UIUtilities::CheckClick(), UIUtilities::CheckClick());
    }
    return heard;
  };
  EXPECT_TRUE(tap({300, 0}, {300, 0}, 0.2));
  EXPECT_FALSE(tap({300, 0}, {300, 0}, 0.3));
  EXPECT_FALSE(tap({300, 0}, {397, 0}, 0.1));
  EXPECT_TRUE(tap({300, 0}, {395, 0}, 0.1));
  EXPECT_FALSE(tap({0, 0}, {60, 0}, 0.1));
}

TEST(LongPressTip, StandsWhereItIsAsked) {
  Desk desk;
  const auto text = [](const char* path) {
    return UIManager::GetUniqueOpeningView("LongPressTipView")->Get<Text>(path);
  };
  Screen::SetSize({2340, 1080});
  desk.Step();
  LongPressTipHelper::Open({.content = "first", .addition = "more", .offset = {960, 540}});
  desk.Run(0.3);
  IUIView* view = UIManager::GetUniqueOpeningView("LongPressTipView");
  EXPECT_EQ(view->Get<UIRect>("Tip")->Position().XY(), UIManager::UICamera().GetTransform().Position().XY());
  EXPECT_EQ(text("Tip/TextLabel/Addition")->GetText(), "more");
  LongPressTipHelper::Open({.content = "second", .tipShowPivot = Alignment::LowerRight});
  EXPECT_EQ(text("Tip/TextLabel/Text (TMP)")->GetText(), "second");
  EXPECT_FALSE(text("Tip/TextLabel/Addition")->Owner().IsActive());
  EXPECT_EQ(view->Get<UIRect>("Tip/TextLabel")->Pivot(), (Vec2{1, 1}));
  // A finger lifted beside it closes it, and so does the way back.
  desk.Click({300, 300});
  desk.Run(0.3);
  EXPECT_FALSE(view->Owner().IsActive());
  LongPressTipHelper::Open({.content = "third"});
  desk.PressKey(Key::Escape);
  EXPECT_TRUE(view->IsClosed());
}

TEST(UIUtilities, GrayImagesLoseTheirColour) {
  Desk desk;
  Image& image = desk.Add<Image>(100);
  image.SetColor({1, 0, 0, 1});
  const auto middle = [&] {
    desk.Step();
    return Picture::Draw().At(960, 540);
  };
  EXPECT_EQ(middle().g, 0);
  UIUtilities::SetImageGray(image, true);
  EXPECT_NEAR(middle().g, 0.3f, 0.01f);
  EXPECT_NEAR(middle().r, 0.3f, 0.01f);
  UIUtilities::SetImageGray(image, false);
  EXPECT_EQ(middle().g, 0);
}
