// A bag on the map that offers coins for an ad.
#pragma once

#include "level/Pickup.h"
#include "level/scenery/Clickables.h"

namespace game {

class GoldPackage : public Pickup {
 public:
  Wobble bounce;
  FIELDS_EXTENDING(GoldPackage, Pickup, bounce)

  void OnStart() override;
  void Click() override;
  // The offer has closed.
  void GetInfo(bool watched) { DestroyBox(watched); }

 private:
  void OpenOffer();
  TweenSequence m_sequence;
};

}  // namespace game
