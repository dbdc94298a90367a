/*
 * Counts down the life of a coin bag and offers an ad when it is clicked. The bag closes when its
 * time is up or when the ad has brought coins.
 */
#include "ui/ingame/coins/GoldPackItem.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "core/events/CoinBagEvent.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "shop/ShopManager.h"
#include "shop/ads/GamingAdPopUp.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(GoldPackItem)

void GoldPackItem::Init() {
  const CachedGlobalData* economy = ShopManager::Instance().GetGlobalData();
  // 100 is shown when there is no global data.
  m_amount->SetText(Format("+{0}", economy ? economy->gameAdCoins : 100));
  m_countDown = m_neglectDestroyDelayTime;
  m_ring->SetFillAmount(1);
  m_package->SetLocalScale(Vec3::One());
}

void GoldPackItem::Refresh() {
  // Time stands still until the level has started. After that, 15 of 20 seconds left fill the ring
  // to 0.75.
  if (!GlobalInfos::Get(LevelLogicAttribute::IsStart)) return;
  m_countDown -= Time::Delta();
  m_ring->SetFillAmount(m_countDown / m_neglectDestroyDelayTime);
  if (m_countDown < 0) CloseSelf();
}

void GoldPackItem::Click() {
  UIManager::CloseView(UIViewName::TrapOperationView);
  // A click during the bounce mustn't open a second page.
  if (m_click.IsPlaying()) return;
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Click{});
  m_click = EasyTween::Sequence(this);
  m_click.Append(DoScale(m_package, {Scale_X, Scale_Y, Scale_X}, Duration_1, TweenMode::Parabola));
  // The page opens between the squeeze and the bounce back, after Duration_1.
  m_click.AddCallback({this, &GoldPackItem::ShowPage});
  m_click.Append(DoScale(m_package, Vec3::One(), Duration_2).SetCustomCurve("Bounce"));
  m_click.SetIsUnscaleMode(true).Play();
}

void GoldPackItem::ShowPage() {
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_thief);
  // The bag may have run out while the page was open, so it is closed only if still there.
  const auto feedback = [bag = OpenedView(this)](bool hasGotCoins) {
    if (hasGotCoins && bag.IsOpen()) bag->CloseSelf();
  };
  UIManager::OpenView<GamingAdPopUp>({.feedback = feedback});
}

}  // namespace game
