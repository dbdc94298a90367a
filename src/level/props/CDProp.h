// All traps are ready again sooner, for the rest of the level.
#pragma once

#include "level/props/APropBase.h"

namespace game {

class CDProp : public IPropPlayable {
 public:
  void Use() override;
  IPropEffect* GetEffect() override;
  std::shared_ptr<APropBase> Clone() const override { return std::make_shared<CDProp>(); }

  // At the end of a run: the scene, and with it the trap manager, outlasts a restart.
  static void Withdraw();
};

}  // namespace game
