#pragma once

#include "ui/UIView.h"

namespace game {

struct InterstitialADParams {
  bool isNotOpenIAD = false;  // only the offer, without an ad
};

// Plays an ad between two pages, and after every few offers to do without them.
class InterstitialADView : public UIView<InterstitialADParams> {
 public:
  int popRemoveAdItemFrequency = 3;
  FIELDS_EXTENDING(InterstitialADView, IUIView, popRemoveAdItemFrequency)

  void Init() override;

 private:
  void FinishAdPlay();
  static void GG();

  int popCount = 0;  // ads that it has played
};

}  // namespace game
