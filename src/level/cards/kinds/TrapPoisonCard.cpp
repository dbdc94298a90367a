#include "level/cards/kinds/TrapPoisonCard.h"

#include "config/AudioType.h"
#include "level/cards/CardEffects.h"
#include "traps/TrapUtility.h"
#include "traps/chemistry/Elements.h"
#include "traps/chemistry/TrapAttackElement.h"

namespace game {

REGISTER_CARD(TrapPoisonCard, CardConfig_TrapPoison)

void TrapPoisonCard::Init() {
  constexpr int kPoisonRain = 1121;
  ATrapCard::Init();
  // An upgraded trap isn't created anew, and hasn't got the old one's poison. Who has it gets no second dose.
  m_subscriptions.Add<TrapEvent::OnTrapPlaced>([this](const auto& event) { Equip(*event.Trap); });
  CardEffects::PlayOverMap(kPoisonRain, AudioType::rogue_poison);
}

void TrapPoisonCard::Equip(TrapBase& trap) {
  if (trap.Info->Damage == 0 || std::ranges::count(config->TrapIDMask, trap.ID()) > 0) return;
  for (ElementContainer* poison :
       TrapUtility::AttackElementToTrigger(trap, ElementType::Poison, true, true)) {
    poison->IsConstant = poison->IsArea = true;
    poison->Element().BuffDataPack = {Config, &config->BuffData};
    poison->Owner().Add<TrapAttackElement>();
    m_elements.emplace_back(poison);
  }
}

void TrapPoisonCard::Clear() {
  for (const Ref<ElementContainer>& poison : std::exchange(m_elements, {})) {
    if (!poison) continue;
    poison->SetActive(false);
    // Off its trap at once, or the card's next level would find it poisoned already.
    poison->GetTransform().SetParent(nullptr);
    Destroy(&poison->Owner());
  }
}

}  // namespace game
