/*
 * Keeps a coin counter bound to AccountROIVM and hops the icon when the count grows. InitOnce
 * makes the lasting bindings, while Init reads the coins again and subscribes to
 * PlayCoinGetEffect. The sparkle comes from that event, not from the change of the count.
 */
#include "shop/counters/CoinView.h"

#include "config/AudioType.h"
#include "core/events/ui/Shop.h"
#include "engine/picture/ParticleSystem.h"
#include "shop/ShopHelper.h"
#include "shop/counters/AccountROIVM.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(CoinView)

CoinView::CoinView() : m_vm(this, ""), m_effect(this, "RewardEffect/Stars") {}

void CoinView::InitOnce() {
  m_vm->UpdateProperties();
  // Bound after the first read, so filling in the count at the start makes no hop.
  m_vm->Coin.OnValueChanged(this, &CoinView::OnCoinChanged);
  BindValueFrom(mNum, m_vm->Coin);
  LongPressTipHelper::ExplainOnPress(m_tipArea, "LongPressTip_Menu_Diamond");
}

void CoinView::Init() {
  m_vm->UpdateProperties();
  m_addBtn->Owner().SetActive(!UIParameters().HideBtn);
  m_subscriptions.Add<UIEvent::PlayCoinGetEffect>({this, &CoinView::PlayRewardEffect});
}

void CoinView::OnAddCoin() {
  // Copied first, in case opening the shop closes this view.
  const Action onAdd = UIParameters().OnClickAdd;
  UIUtilities::OpenShop("buy_coins", ShopPage::Resource);
  if (onAdd) onAdd();
  ShopHelper::Play(AudioType::ui_suspend_common);
}

void CoinView::OnCoinChanged(int old, int now) {
  if (now > old) DoAnim();
}

void CoinView::DoAnim() { ShopHelper::Hop(m_icon, 2, 20, 0.18f); }

void CoinView::PlayRewardEffect() {
  m_effect->Play();
  ShopHelper::Play(AudioType::Candy_Pop_5);
}

}  // namespace game
