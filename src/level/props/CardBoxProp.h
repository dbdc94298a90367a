// A box with a legendary card among its three drops onto the map.
#pragma once

#include "level/props/APropBase.h"

namespace game {

class CardBoxProp : public IPropPlayable {
 public:
  void Use() override { IsCompleted = true; }
  IPropEffect* GetEffect() override;
  std::shared_ptr<APropBase> Clone() const override { return std::make_shared<CardBoxProp>(); }

  static std::optional<Vec3> PlaceCardBox();
};

}  // namespace game
