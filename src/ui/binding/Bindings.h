// Ties widgets to bindable values, each in one line of a view's InitOnce:
//
//   BindValueFrom(m_price, Price);                    // the text shows the price, now and after every change
//   BindActiveFrom(m_addButton, IsEmpty);
//   TwoWayBinding(m_volume, settings.MasterVolume);
//   OnClick(m_close, {this, &ShopPanel::CloseSelf});
//
// ...From: the widget follows the value. ...To: the value follows the widget. All give the widget back.
// A binding lasts as long as both; the value must not go before the widget does.
#pragma once

#include "core/CommonUtilities.h"
#include "engine/interface/Button.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Text.h"
#include "engine/interface/Toggle.h"
#include "ui/binding/BindableProperty.h"
#include "ui/binding/I18NBO.h"

namespace game {

// Makes a text of the value, if it isn't to be shown as it is.
template <class T>
using TextForm = std::function<std::string(const T&)>;

// Texts

template <class T>
Text& BindValueFrom(Text& text, TBindableValue<T>& value, std::type_identity_t<TextForm<T>> form = nullptr) {
  const auto show = [&text, form](const T&, const T& now) { text.SetText(form ? form(now) : ToText(now)); };
  show(value.Value(), value.Value());
  value.OnValueChanged(&text, show);
  return text;
}
// Takes the font of the language as well.
Text& BindValueFrom(Text& text, TBindableObject<AI18NBO>& value, TextForm<std::string> form = nullptr);
// The text of a key with its font, as it is now.
Text& SetTextAndFont(Text& text, std::string_view key);
// The font of the player's language, for texts that the view makes itself.
Text& SetUsingFont(Text& text);

// Pictures, and whether things are there

// The colour changes with the next change of the value.
Graphic& BindColorFrom(Graphic& graphic, TBindableValue<Color>& color);
Image& BindSpriteFrom(Image& image, TBindableValue<std::shared_ptr<Sprite>>& sprite, bool autoSize = false);
// Of an image whose kind is Filled; others stay as they are.
Image& BindFilledFrom(Image& image, TBindableValue<float>& amount, float offset = 0);
// The texture changes with the next change of the value.
RawImage& BindTexture2DFrom(RawImage& image, TBindableValue<std::shared_ptr<Texture>>& texture,
                            bool autoSize = false);

SceneObject& BindActiveFrom(SceneObject& object, TBindableValue<bool>& isActive, bool invert = false);
Component& BindActiveFrom(Component& widget, TBindableValue<bool>& isActive, bool invert = false);
// While both are true, or one of them.
SceneObject& BindActiveFrom(SceneObject& object, TBindableValue<bool>& first, TBindableValue<bool>& second,
                            bool isAnd, bool invert1 = false, bool invert2 = false);

// Buttons

Button& OnClick(Button& button, Delegate<void()> callback);
Button& OnClick(Button& button, Delegate<void(Button&)> callback);
Button& ClearEvents(Button& button);
Button& BindInteractable(Button& button, TBindableValue<bool>& interactable, bool isInvert = false);

// Toggles

// With isOnInteractable false the player can't switch it off again.
Toggle& BindEvent(Toggle& toggle, bool isOnInteractable, Delegate<void(bool isOn, Toggle& toggle)> callback,
                  bool hideBackground = false);
Toggle& BindValueTo(Toggle& toggle, TBindableValue<bool>& value);
Toggle& BindValueFrom(Toggle& toggle, TBindableValue<bool>& value);
Toggle& TwoWayBinding(Toggle& toggle, TBindableValue<bool>& value);
// From the next change of the value on.
Toggle& BindInteractableFrom(Toggle& toggle, TBindableValue<bool>& interactable);

// Sliders; whole numbers take the nearest value, halves the even one.

Slider& BindValueTo(Slider& slider, TBindableValue<float>& value);
Slider& BindValueTo(Slider& slider, TBindableValue<int>& value);
Slider& BindValueFrom(Slider& slider, TBindableValue<float>& value);
Slider& BindValueFrom(Slider& slider, TBindableValue<int>& value);
Slider& TwoWayBinding(Slider& slider, TBindableValue<float>& value);
Slider& TwoWayBinding(Slider& slider, TBindableValue<int>& value);
// From the next change on. The least value becomes 1, or 0 while there is nothing to choose from.
Slider& BindMaxValueFrom(Slider& slider, TBindableValue<float>& value);
Slider& BindMaxValueFrom(Slider& slider, TBindableValue<int>& value);

// Drop-downs, by the number of the option

Dropdown& BindValueTo(Dropdown& dropdown, TBindableValue<int>& value);
Dropdown& BindValueFrom(Dropdown& dropdown, TBindableValue<int>& value);
Dropdown& TwoWayBinding(Dropdown& dropdown, TBindableValue<int>& value);

// Input fields

// The text becomes what the validator makes of it. It must leave a valid text alone.
InputField& Validate(InputField& field, Delegate<std::string(const std::string&)> validator);
InputField& BindSubmitEvent(InputField& field, Delegate<void(std::string)> callback);
// Return clicks the button. As long as that can't be clicked, the player goes on writing.
InputField& BindSubmitTo(InputField& field, Button& button);

// The default value for a text that isn't one.
template <class T>
InputField& BindValueTo(InputField& field, TBindableValue<T>& value) {
  field.Changed().Add(
      [&value](const std::string& text) { value = CommonUtilities::ConvertStringTo<T>(text); });
  return field;
}
template <class T>
InputField& BindValueFrom(InputField& field, TBindableValue<T>& value) {
  field.SetText(ToText(value.Value()));
  value.OnValueChanged(&field, [&field](const T&, const T& now) { field.SetText(ToText(now)); });
  return field;
}
template <class T>
InputField& TwoWayBinding(InputField& field, TBindableValue<T>& value) {
  BindValueTo(field, value);
  return BindValueFrom(field, value);
}

}  // namespace game
