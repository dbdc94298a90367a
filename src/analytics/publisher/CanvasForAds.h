#pragma once

#include <string>

#include "core/Game.h"
#include "engine/interface/Button.h"

namespace game::Pellor {

// Holds the placeholder that stands in for a banner until one has loaded. It advertises another game.
class CanvasForAds : public Component {
 public:
  std::string BADGameAndroidID, BADGameIosID;
  Ref<Button> placeholder;
  FIELDS(CanvasForAds, BADGameAndroidID, BADGameIosID, placeholder)

  void OnCreate() override;
  void OnClickBAD();
};

}  // namespace game::Pellor
