/*
 * Shows the bag growing from nothing and turns a tap into an offer. The tap starts a wobble, whose
 * callback opens the ad view; the answer comes back through GetInfo, which removes the bag either
 * way.
 */
#include "level/scenery/GoldPackage.h"

#include "core/UIViewName.h"
#include "core/events/CoinBagEvent.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelViews.h"
#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(GoldPackage)

void GoldPackage::OnStart() {
  VanishAfter(m_neglectDestroyDelayTime);
  // Must be read before the scale is set to zero, or the bag would grow to nothing.
  const Vec3 scale = GetTransform().LocalScale();
  GetTransform().SetLocalScale(Vec3());
  DoScale(GetTransform(), scale, m_smallTime, TweenMode::Parabola);
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Appear{});
}

void GoldPackage::Click() {
  UIManager::CloseView(UIViewName::TrapOperationView);
  if (m_sequence.IsPlaying()) return;
  EventManager_::Instance().DispatchEvent(CoinBagEvent::CoinBag_Click{});
  Stay();
  m_sequence = bounce.Play(*this, {this, &GoldPackage::OpenOffer});
  SceneProp::UnlockCuriosity();
}

void GoldPackage::OpenOffer() {
  AudioManager::Instance().PlayAudio(AudioType::trap_hit_thief);
  // The bag may be gone by the time the view answers, hence the check.
  const auto onAnswer = [self = Ref(this)](bool hasGotCoins) {
    if (self) self->GetInfo(hasGotCoins);
  };
  UIManager::OpenView(UIViewName::GamingAdPopUp, GamingAdParams{onAnswer});
}

}  // namespace game
