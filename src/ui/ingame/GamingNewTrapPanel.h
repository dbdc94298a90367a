#pragma once

#include "ui/dialogs/PlainView.h"

namespace game {

struct GamingNewTrapParams {
  int ID = 0;
  Action OnCompleted;
};

// Presents a trap that the player has just got, between other things.
class GamingNewTrapPanel : public UIView<GamingNewTrapParams, PlainView> {};

}  // namespace game
