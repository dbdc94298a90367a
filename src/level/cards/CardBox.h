// A box on the map with a choice of cards in it. It offers the same ones whenever it is opened.
#pragma once

#include "level/Pickup.h"
#include "level/cards/CardRealHolder.h"

namespace game {

class CardBox : public Pickup {
 public:
  float m_ordinaryDestroyDelayTime = 10;  // untouched, for players without the card pass
  float m_lightDelayTime = 1;
  FIELDS_EXTENDING(CardBox, Pickup, m_ordinaryDestroyDelayTime, m_lightDelayTime)

  // None when its template is missing.
  static CardBox* CreatePlaceCardBox(Vec3 position);
  void BeLegendCardBox() { m_cardsHolder->BeLegendCardBox(); }

  void Click() override;
  void OnStart() override;
  void OnDestroy() override { m_cardsHolder->Clear(); }

 private:
  Routine Announce();
  Routine LightUp();
  Routine Open();
  void ShowChoice();

  std::shared_ptr<CardRealHolder> m_cardsHolder = CardRealHolder::Create();
  bool m_isOpen = false, m_isOpening = false;
};

}  // namespace game
