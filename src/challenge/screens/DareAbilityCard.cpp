/*
 * Shows one ability as a card with name, icon and a background chosen by its type. Init fetches
 * the config that the long press explains later.
 */
#include "challenge/screens/DareAbilityCard.h"

#include "config/EffectTables.h"
#include "level/cards/ACardBase.h"
#include "level/cards/CardConfigManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(DareAbilityCard)

void DareAbilityCard::InitOnce() {
  LongPressTipHelper::ExplainOnPress(GetTransform(), [this] { Explain(); });
}

void DareAbilityCard::Init() {
  m_config = CardConfigManager::Instance().GetConfig(UIParameters().abilityID, 1);
  // Without a config the card is left as it was, and Explain does nothing.
  if (!m_config) return;
  SetTextAndFont(m_name, m_config->BaseInfo->NameKey);
  m_icon->SetSprite(
      UISpriteResources::LoadSprite("DareDynamic", Format("dareAblity_{0}", UIParameters().abilityID)));
  const CardType type = m_config->BaseInfo->CardType;
  if (type == CardType::BoxCard) return Log::Error("Dare Ability Get Wrong Card Type");
  // Clg_Friend and Clg_Chaos have their own backgrounds, and other types share the third. A
  // BoxCard has returned above, with its name and icon already set.
  const char* back = type == CardType::Clg_Friend  ? "tg_bg_youhao"
                     : type == CardType::Clg_Chaos ? "tg_bg_hunluan"
                                                   : "tg_bg_xiee";
  m_background->SetSprite(UISpriteResources::LoadSprite("DareDynamic", back));
}

void DareAbilityCard::Explain() const {
  if (!m_config) return;
  LongPressTipHelper::Open(*this, m_config->Description(), I18NVM::TextOf(m_config->BaseInfo->NameKey));
}

}  // namespace game
