/*
 * Slides two pages and a tab marker sideways. A tab press or enabling leads to Select, which shows
 * one page, hides the other and moves the marker; OnClose hides both and returns the marker to the
 * left.
 */
#include "ui/screens/settings/TabsItem.h"

#include "engine/interface/Canvas.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(PageItem)
REGISTER_CLASS(TabsItem)

namespace {

void SlideTabPart(Transform& part, Vec2 to, const char* curve) {
  DoLocalTranslate(part, to, 0.5f).SetCustomCurve(curve).SetIsUnscaleTime(true);
}

}  // namespace

float PageItem::hidePosition() const {
  const Canvas* canvas = Canvas::Above(GetTransform());
  // A page 600 wide under a canvas 1000 wide hides at 1600, or at -1600 if Left is set. Without a
  // canvas, only its own width counts.
  const float way =
      GetComponent<UIRect>()->SizeDelta().x + (canvas ? canvas->GetComponent<UIRect>()->Size().x : 0);
  return Left ? -way : way;
}

// Put there without a slide, so the page starts out hidden.
void PageItem::OnCreate() { GetTransform().SetLocalPosition({hidePosition(), 0, 0}); }

void PageItem::SlideTo(float x) { SlideTabPart(GetTransform(), {x, -70}, "ResilienceLite"); }

void TabsItem::OnCreate() {
  for (Button* tab : {Left.Get(), Right.Get()})
    OnClick(*tab, [this, side = tab == Left ? -1.0f : 1.0f] {
      Select(side);
      AudioManager::Instance().PlayClickCommonAudio();
    });
}

void TabsItem::Select(float side) {
  (side < 0 ? Page1 : Page2)->Show();
  (side < 0 ? Page2 : Page1)->Hide();
  MoveMarker(side);
}

void TabsItem::OnClose() {
  Page1->Hide();
  Page2->Hide();
  MoveMarker(-1);
  AudioManager::Instance().PlayClickCloseAudio();
}

void TabsItem::MoveMarker(float side) {
  SlideTabPart(*SelectItem, {105 * side, -40.5f}, "Resilience");
  SlideTabPart(*MaskItem, {105 * side, -11}, "Resilience");
  // Cancels the window's movement: for the left side the offsets are -105 and 0, for the right 105
  // and -210, and both add up to -105. The sum holds during the slide only because all parts share
  // one curve and duration.
  SlideTabPart(*MoveRoot, {-105 * side - 105, 0}, "Resilience");
}

}  // namespace game
