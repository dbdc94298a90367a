#pragma once

#include "ui/dialogs/PlainView.h"

namespace game {

struct PiggybankParams {
  bool isFromSettlementPanel = false;
  bool isFromFinalChest = false;
};

// The coins that the player has saved.
class PiggybankView : public UIView<PiggybankParams, PlainView> {};

}  // namespace game
