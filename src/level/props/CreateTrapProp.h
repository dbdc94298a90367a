// A prop of the bar: lets the player place a trap, and is spent only when that stands.
#pragma once

#include "level/props/APropBase.h"

namespace game {

class CreateTrapProp : public APropBase {
 public:
  bool IsDragCreate = false;  // it was dragged out of the bar, not tapped

  void Use() override;
  std::shared_ptr<APropBase> Clone() const override { return std::make_shared<CreateTrapProp>(); }
  void OnPlaceCompleted(bool isSuccess);
};

}  // namespace game
