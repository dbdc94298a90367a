// A crate of traps, which set themselves up where the level has them planned.
#pragma once

#include "core/GameTypes.h"
#include "level/props/APropBase.h"

namespace game {

class AddTrapProp : public IPropPlayable {
 public:
  void Use() override { IsCompleted = true; }
  IPropEffect* GetEffect() override;
  std::shared_ptr<APropBase> Clone() const override { return std::make_shared<AddTrapProp>(); }

  // Gives where it stands; none when it can't.
  static std::optional<Vec3> Place(TrapPlaceInfo info);
};

}  // namespace game
