#pragma once

#include <string>

#include "ui/IUIView.h"

namespace game {

// A button with a price on it, which turns grey while the thing can't be had. Its template is
// Shop/PriceButton.
class PriceButton : public Component {
 public:
  Ref<Text> label;
  Ref<SceneObject> unavailableLook;
  Color availableColor, unavailableColor;  // of the label
  FIELDS(PriceButton, label, unavailableLook, availableColor, unavailableColor)

  void OnPress(Action action);
  void SetAvailable(bool isAvailable);
  void SetLabel(std::string text);
  void SetCoins(int price);
  // With the price of a product of the store, or else grey and with the word "bought".
  void Offer(const std::string& key, bool isBought);
};

}  // namespace game
