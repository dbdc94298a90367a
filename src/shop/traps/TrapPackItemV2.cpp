/*
 * Lets the player choose one card out of several. A tap sends an event with the card's packID;
 * each open card compares it with its own, so the chosen one gains its border and the rest lose
 * theirs without knowing of one another.
 */
#include "shop/traps/TrapPackItemV2.h"

#include "config/ROIGlobalConfig.h"
#include "core/EventManager_.h"
#include "core/events/ui/TrapShop.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapPackItemV2)

void TrapPackItemV2::InitOnce() { OnClick(m_card, {this, &TrapPackItemV2::OnClickBg}); }

void TrapPackItemV2::Init() {
  m_border->SetActive(false);
  // The coins go by the id -1. Their picture and texts are set after this call, since ShowPack
  // writes texts of its own.
  ShowPack(UIParameters().IsCoinPack ? -1 : UIParameters().PackID);
  if (UIParameters().IsCoinPack) {
    SetBackground("traplab_packbg_coin");
    Describe(I18NVM::TextOf("Month_VIP_DiaGift"),
             I18NVM::TextOf("Month_VIP_DiaGiftContent", ROIGlobalConfig::Get().VIPSelectCoinReward));
  }
  // Must follow ShowPack, whose Clear drops the card's subscriptions and would take this one
  // along.
  m_subscriptions.Add<UIEvent::OnVIPSelectPackClick>({this, &TrapPackItemV2::OnBgSelect});
}

void TrapPackItemV2::OnClickBg() {
  Deselect();
  EventManager_::Instance().DispatchEvent(UIEvent::OnVIPSelectPackClick{packID});
}

void TrapPackItemV2::OnBgSelect(const UIEvent::OnVIPSelectPackClick& click) {
  const bool isChosen = click.packIndex == packID;
  m_border->SetActive(isChosen);
  if (isChosen && UIParameters().SelectCallback) UIParameters().SelectCallback(packID);
}

}  // namespace game
