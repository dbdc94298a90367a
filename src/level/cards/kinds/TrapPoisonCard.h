// Traps that hurt poison as well.
#pragma once

#include "level/cards/CardPatterns.h"
#include "traps/chemistry/ElementBuffData.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

class CardConfig_TrapPoison : public ACardConfigBase {
 public:
  PoisonBuffData BuffData;
  std::vector<int> TrapIDMask;  // those that don't
  FIELDS(CardConfig_TrapPoison, BuffData, TrapIDMask)
};

class TrapPoisonCard : public ATrapCard<CardConfig_TrapPoison> {
  void Init() override;
  void Clear() override;
  void Equip(TrapBase& trap) override;

  std::vector<Ref<ElementContainer>> m_elements;
};

}  // namespace game
