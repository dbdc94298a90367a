/*
 * Keeps the look of a price button in step with whether it can be pressed. SetCoins and Offer both
 * write through SetLabel, so a price and a word reach the label in the same way.
 */
#include "shop/PriceButton.h"

#include "engine/interface/Button.h"
#include "shop/ShopHelper.h"
#include "shop/Store.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(PriceButton)

void PriceButton::OnPress(Action action) { OnClick(*GetComponent<Button>(), std::move(action)); }

void PriceButton::SetAvailable(bool isAvailable) {
  GetComponent<Button>()->SetInteractable(isAvailable);
  unavailableLook->SetActive(!isAvailable);
  label->SetColor(isAvailable ? availableColor : unavailableColor);
}

void PriceButton::SetLabel(std::string text) { ShopHelper::Write(*label, std::move(text)); }
// The tag draws a picture in front of the number: a price of 40 reads as that picture, a space and
// 40.
void PriceButton::SetCoins(int price) { SetLabel(Format("<sprite=0> {0}", price)); }

void PriceButton::Offer(const std::string& key, bool isBought) {
  SetAvailable(!isBought);
  SetLabel(isBought ? I18NVM::TextOf("TrapLab_Bought") : Store::PriceText(key));
}

}  // namespace game
