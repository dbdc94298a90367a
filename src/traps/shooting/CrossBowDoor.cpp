/*
 * Throws a bolt with each attack and hides the model lying ready. The model comes back on entering
 * the wait state, or in an overview as the back state ends.
 */
#include "traps/shooting/CrossBowDoor.h"

#include "config/AudioType.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(CrossBowDoor)
REGISTER_ASSET(TrapInfo_Crossbow)

void CrossBowDoor::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  ThrowDart("Traps/Widget/CrossBow-Lv{0}.prefab", Config<TrapInfo_Crossbow>().LifeTime, Info->Damage);
  PlaySound(AudioType::trap_hit_crossbow);
  dartModel->SetActive(false);
}

// One that is only shown never cools down.
void CrossBowDoor::BackStateExit() {
  TrapBase::BackStateExit();
  if (m_isInOverview) Reload();
}

void CrossBowDoor::WaitStateEnter() {
  TrapBase::WaitStateEnter();
  Reload();
}

void CrossBowDoor::Reload() {
  // A bolt already in view is left alone, so a second call doesn't make it grow from nothing
  // again.
  if (dartModel->IsActiveSelf()) return;
  dartModel->SetActive(true);
  dartModel->GetTransform().SetLocalScale({});
  DoScale(dartModel->GetTransform(), Vec3::One(), 0.15f, TweenMode::Parabola);
}

}  // namespace game
