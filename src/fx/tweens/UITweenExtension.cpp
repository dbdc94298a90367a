/*
 * Builds the tweens that change what a widget shows. For a plain property, the widget's getter and
 * setter go to TweenProperty together with the TweenValue that the tween occupies. Rolling a
 * number needs conversion between text and number, so it gives MoveTo a getter and a setter of its
 * own and starts the motion through EasyTween.
 */
#include "fx/tweens/UITweenExtension.h"

#include "engine/base/Text.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/tweens/TweenMotion.h"

namespace game {

namespace {
// 0 for a text that is no number.
double ShownNumber(const Text& text) {
  int number = 0;
  ParseInt(text.GetText(), number);
  return number;
}
}  // namespace

Tween UITweenExtension::DoAlpha(Text& text, float to, float duration, TweenMode mode) {
  return TweenProperty(text, TweenValue::TMP_Alpha, &Text::Alpha, &Text::SetAlpha, to, duration, mode);
}

Tween UITweenExtension::DoAlpha(WidgetGroup& group, float to, float duration, TweenMode mode) {
  return TweenProperty(group, TweenValue::CanvasGroupAlpha, &WidgetGroup::Alpha, &WidgetGroup::SetAlpha, to,
                       duration, mode);
}

Tween UITweenExtension::DoAlpha(Image& image, float to, float duration, TweenMode mode) {
  return TweenProperty(image, TweenValue::ImageAlpha, &Image::Alpha, &Image::SetAlpha, to, duration, mode);
}

Tween UITweenExtension::DoColor(Image& image, Color to, float duration, TweenMode mode) {
  return TweenProperty(image, TweenValue::ImageColor, &Image::GetColor, &Image::SetColor, to, duration, mode);
}

Tween UITweenExtension::DoFillAmount(Image& image, float from, float to, float duration, TweenMode mode) {
  // Must come before the tween's first step, as a motion takes the value it finds then as its
  // start. With from 0.2 and to 1, an even progress of 0.5 shows 0.6.
  image.SetFillAmount(from);
  return TweenProperty(image, TweenValue::ImageFillAmount, &Image::FillAmount, &Image::SetFillAmount, to,
                       duration, mode);
}

Tween UITweenExtension::DoNumberRoll(Text& text, int from, int to, float duration, TweenMode mode) {
  // The text itself carries the start value: the getter below parses it back.
  text.SetText(ToText(from));
  // Both functions outlive this call within the motion, so they hold a Ref and not the parameter.
  const auto get = [ref = Ref(&text)] { return ShownNumber(*ref); };
  // Rounds to the nearest whole number, where a bare cast would cut off: 6.7 shows as 7, not 6.
  const auto set = [ref = Ref(&text)](double number) {
    ref->SetText(ToText(static_cast<int>(std::nearbyint(number))));
  };
  return EasyTween::StartTween(&text, TweenValue::NumberRoll, MoveTo(get, set, static_cast<double>(to)),
                               duration, mode);
}

}  // namespace game
