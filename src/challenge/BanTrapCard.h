// Of the challenge: some traps can't be chosen.
#pragma once

#include "level/cards/ACardBase.h"

namespace game {

class CardConfig_BanTrap : public ACardConfigBase {};

class BanTrapCard : public ACardBase<CardConfig_BanTrap> {
  void Init() override;
  void Clear() override {}
};

}  // namespace game
