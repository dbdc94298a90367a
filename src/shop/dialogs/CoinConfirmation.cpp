/*
 * Shows an offer and, on the buy button, either closes with its success action or calls BuyFail.
 * ShowOffer must come first, as Buy reads the price and action it keeps.
 */
#include "shop/dialogs/CoinConfirmation.h"

#include "savedata/GameDataTool.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"

namespace game {

void CoinConfirmation::ShowOffer(Offer offer) {
  m_offer = std::move(offer);
  ShopHelper::Say(m_title, m_offer.look.nameKey);
  m_item->SetSprite(m_offer.look.Icon());
  m_number->SetText(UIUtilities::GetFormatXNumberStr(m_offer.number));
  m_price->SetText(Format("<sprite=0> {0}", m_offer.price));
  ShopHelper::Write(m_content, m_offer.description);
}

void CoinConfirmation::Buy() {
  if (IsClosed()) return;  // it is still seen while it shrinks
  // Exactly as many coins as the price are enough.
  if (m_offer.price > static_cast<float>(GameDataTool::GetCoin())) return BuyFail();
  CloseWith(m_offer.success);
}

}  // namespace game
