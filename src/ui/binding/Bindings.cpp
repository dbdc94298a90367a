/*
 * Ties widgets and bindable values together by listeners on either side. Follow shows the present
 * value and then each new one, while FollowChanges waits for the next change. The functions ending
 * in To listen to the widget instead, and a two-way binding is both. An echo of the same value
 * ends at TBindableValue, which tells only of a different one. The listeners hold widgets and
 * values by reference, and those on a value are registered with the widget as owner.
 */
#include "ui/binding/Bindings.h"

#include "engine/scene/SceneObject.h"
#include "ui/binding/I18NVM.h"

namespace game {

namespace {

template <class Widget, class T, class Show>
Widget& FollowChanges(Widget& widget, ABindableProperty<T>& value, Show show) {
  value.OnValueChanged(&widget, [show = std::move(show)](const T&, const T& now) { show(now); });
  return widget;
}
// The same, beginning with the value as it is.
template <class Widget, class T, class Show>
Widget& Follow(Widget& widget, ABindableProperty<T>& value, Show show) {
  show(value.Value());
  return FollowChanges(widget, value, std::move(show));
}

// Without a font asset the text keeps the font it has.
Text& SetFontOf(Text& text, const AI18NBO& localised) {
  if (auto font = localised.GetFontAsset()) text.SetFont(std::move(font));
  return text;
}

template <class T>
Slider& FollowMaxValue(Slider& slider, TBindableValue<T>& value) {
  return FollowChanges(slider, value, [&slider](T now) {
    // The order keeps the range valid. From 0..0 to a value of 5, the new least value 1 is above
    // the old maximum 0, so the maximum is raised to 5 first. From 1..5 to 0, the minimum drops to
    // 0 before the maximum does.
    const float max = static_cast<float>(now), min = now > 0 ? 1 : 0;
    // The least value is never above the greatest.
    if (min > slider.MaxValue()) slider.SetMaxValue(max);
    slider.SetMinValue(min);
    slider.SetMaxValue(max);
  });
}

}  // namespace

// Texts

Text& BindValueFrom(Text& text, TBindableObject<AI18NBO>& value, TextForm<std::string> form) {
  // The listener returns early on an empty pointer, so Follow alone would not clear the text. A
  // pointer that becomes empty later leaves the last text standing.
  if (!value.Value()) text.SetText("");  // in place of what the template says
  return Follow(text, value, [&text, form](const std::shared_ptr<AI18NBO>& now) {
    if (!now) return;
    // This also runs when the object tells of a change inside it, because TBindableObject passes
    // that on. So font and text are renewed together.
    SetFontOf(text, *now);
    text.SetText(form ? form(now->GetText()) : now->GetText());
  });
}

// Reads the text once and registers nothing, so a later change of it needs another call.
Text& SetTextAndFont(Text& text, std::string_view key) {
  const auto localised = I18NVM::GetPlainText(key);
  text.SetText(localised->GetText());
  return SetFontOf(text, *localised);
}

// The key is looked up for its font alone; what the widget says stays as it is.
Text& SetUsingFont(Text& text) { return SetFontOf(text, *I18NVM::GetPlainText("Text_Not_In_I18N")); }

// Pictures, and whether things are there

Graphic& BindColorFrom(Graphic& graphic, TBindableValue<Color>& color) {
  return FollowChanges(graphic, color, [&graphic](Color now) { graphic.SetColor(now); });
}

Image& BindSpriteFrom(Image& image, TBindableValue<std::shared_ptr<Sprite>>& sprite, bool autoSize) {
  return Follow(image, sprite, [&image, autoSize](const std::shared_ptr<Sprite>& now) {
    image.SetSprite(now);
    // Has to follow SetSprite, since the native size is that of the picture now set.
    if (autoSize) image.SetNativeSize();
  });
}

Image& BindFilledFrom(Image& image, TBindableValue<float>& amount, float offset) {
  // Returns before anything is registered, so an image that is made Filled later doesn't follow
  // the amount either.
  if (image.Kind() != ImageKind::Filled) return image;
  return Follow(image, amount, [&image, offset](float now) { image.SetFillAmount(offset + now); });
}

RawImage& BindTexture2DFrom(RawImage& image, TBindableValue<std::shared_ptr<Texture>>& texture,
                            bool autoSize) {
  return FollowChanges(image, texture, [&image, autoSize](const std::shared_ptr<Texture>& now) {
    image.SetTexture(now);
    if (autoSize) image.SetNativeSize();
  });
}

SceneObject& BindActiveFrom(SceneObject& object, TBindableValue<bool>& isActive, bool invert) {
  // The comparison flips the flag when invert is set: true != true gives false and hides the
  // object.
  return Follow(object, isActive, [&object, invert](bool now) { object.SetActive(now != invert); });
}

Component& BindActiveFrom(Component& widget, TBindableValue<bool>& isActive, bool invert) {
  BindActiveFrom(widget.Owner(), isActive, invert);
  return widget;
}

SceneObject& BindActiveFrom(SceneObject& object, TBindableValue<bool>& first, TBindableValue<bool>& second,
                            bool isAnd, bool invert1, bool invert2) {
  // The bool passed in is ignored and both values are read afresh, so a change of either gives the
  // full result. The flags are captured by copy, as they are gone when the listener runs. With
  // both values true and only invert2 set, a is true and b false: hidden with isAnd, shown
  // without.
  const auto show = [=, &object, &first, &second](bool) {
    const bool a = first.Value() != invert1, b = second.Value() != invert2;
    object.SetActive(isAnd ? a && b : a || b);
  };
  // Only the second registration shows the state at once; that is enough, as show reads both
  // values.
  FollowChanges(object, first, show);
  return Follow(object, second, show);
}

// Buttons

Button& OnClick(Button& button, Delegate<void()> callback) {
  button.Clicked().Add(std::move(callback));
  return button;
}

Button& OnClick(Button& button, Delegate<void(Button&)> callback) {
  // An empty callback registers nothing, so the click never calls it.
  if (callback) button.Clicked().Add([&button, callback] { callback(button); });
  return button;
}

Button& ClearEvents(Button& button) {
  // This also takes away the click that WidgetBase::HearClicks has added.
  button.Clicked().Clear();
  return button;
}

Button& BindInteractable(Button& button, TBindableValue<bool>& interactable, bool isInvert) {
  return Follow(button, interactable,
                [&button, isInvert](bool now) { button.SetInteractable(now != isInvert); });
}

// Toggles

Toggle& BindEvent(Toggle& toggle, bool isOnInteractable, Delegate<void(bool isOn, Toggle& toggle)> callback,
                  bool hideBackground) {
  // With isOnInteractable false, a toggle that is on gets locked and one that is off stays free.
  // The listener below repeats this at each change; the callback isn't called for the state at
  // binding.
  toggle.SetInteractable(isOnInteractable || !toggle.IsOn());
  toggle.Changed().Add([=, &toggle](bool isOn) {
    toggle.SetInteractable(isOnInteractable || !isOn);
    callback(isOn, toggle);
    // Not by its tint, which follows the pointer.
    if (hideBackground && toggle.TargetGraphic()) toggle.TargetGraphic()->SetAlpha(isOn ? 0 : 1);
  });
  return toggle;
}

Toggle& BindValueTo(Toggle& toggle, TBindableValue<bool>& value) {
  toggle.Changed().Add([&value](bool isOn) { value = isOn; });
  return toggle;
}

Toggle& BindValueFrom(Toggle& toggle, TBindableValue<bool>& value) {
  return Follow(toggle, value, [&toggle](bool now) { toggle.SetIsOn(now); });
}

Toggle& TwoWayBinding(Toggle& toggle, TBindableValue<bool>& value) {
  // BindValueTo only registers, and BindValueFrom then sets the toggle, so at the start the value
  // wins over the widget. The other two-way bindings work likewise.
  return BindValueFrom(BindValueTo(toggle, value), value);
}

Toggle& BindInteractableFrom(Toggle& toggle, TBindableValue<bool>& interactable) {
  return FollowChanges(toggle, interactable, [&toggle](bool now) { toggle.SetInteractable(now); });
}

// Sliders

Slider& BindValueTo(Slider& slider, TBindableValue<float>& value) {
  slider.Changed().Add([&value](float now) { value = now; });
  return slider;
}

Slider& BindValueTo(Slider& slider, TBindableValue<int>& value) {
  // 2.5 becomes 2 and 3.5 becomes 4. Moves that round to the same number assign an equal value and
  // tell nobody.
  slider.Changed().Add([&value](float now) { value = RoundToInt(now); });
  return slider;
}

Slider& BindValueFrom(Slider& slider, TBindableValue<float>& value) {
  return Follow(slider, value, [&slider](float now) { slider.SetValue(now); });
}

Slider& BindValueFrom(Slider& slider, TBindableValue<int>& value) {
  return Follow(slider, value, [&slider](int now) { slider.SetValue(static_cast<float>(now)); });
}

Slider& TwoWayBinding(Slider& slider, TBindableValue<float>& value) {
  return BindValueFrom(BindValueTo(slider, value), value);
}

Slider& TwoWayBinding(Slider& slider, TBindableValue<int>& value) {
  return BindValueFrom(BindValueTo(slider, value), value);
}

Slider& BindMaxValueFrom(Slider& slider, TBindableValue<float>& value) {
  return FollowMaxValue(slider, value);
}
Slider& BindMaxValueFrom(Slider& slider, TBindableValue<int>& value) { return FollowMaxValue(slider, value); }

// Drop-downs

Dropdown& BindValueTo(Dropdown& dropdown, TBindableValue<int>& value) {
  dropdown.Changed().Add([&value](int now) { value = now; });
  return dropdown;
}

Dropdown& BindValueFrom(Dropdown& dropdown, TBindableValue<int>& value) {
  return Follow(dropdown, value, [&dropdown](int now) { dropdown.SetValue(now); });
}

Dropdown& TwoWayBinding(Dropdown& dropdown, TBindableValue<int>& value) {
  return BindValueFrom(BindValueTo(dropdown, value), value);
}

// Input fields

InputField& Validate(InputField& field, Delegate<std::string(const std::string&)> validator) {
  field.Changed().Add([&field, validator](const std::string& text) {
    const std::string valid = validator(text);
    // Should SetText raise Changed again, the second pass ends here, provided that the validator
    // returns its own result unchanged.
    if (valid != text) field.SetText(valid);
  });
  return field;
}

InputField& BindSubmitEvent(InputField& field, Delegate<void(std::string)> callback) {
  field.EditEnded().Add(std::move(callback));
  return field;
}

InputField& BindSubmitTo(InputField& field, Button& button) {
  field.Submitted().Add([&field, &button](const std::string&) {
    // Asked at each Return and not at binding, so a button that has become clickable meanwhile is
    // clicked.
    if (!button.IsWorking()) return field.Focus();
    button.Click();
  });
  return field;
}

}  // namespace game
