/*
 * Lets a pickup hop, counts down on its ring, then shrinks and removes it. VanishAfter starts the
 * routine and Stay undoes it at either stage.
 */
#include "level/Pickup.h"

#include "core/GlobalInfos.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/PhysicsDrive.h"

namespace game {

void Pickup::Place(Vec3 position) {
  GetTransform().SetPosition(position);
  if (auto* physics = GetComponent<PhysicsDrive>()) physics->SetVelocity(Vec3::Up() * m_initVelocity);
}

// Stay comes first, so a new delay replaces a running one instead of adding a second countdown.
void Pickup::VanishAfter(float delay) {
  Stay();
  m_destroyCor = StartRoutine(Vanish(delay));
}

void Pickup::Stay() {
  m_destroyCor.Stop();
  ShowTimeLeft(0);
  if (!m_fullScale) return;
  StopTweenImmediately(GetTransform(), TweenValue::Scale);
  // The exchange empties m_fullScale, which marks the shrinking as over.
  GetTransform().SetLocalScale(*std::exchange(m_fullScale, std::nullopt));
}

void Pickup::DestroyBox(bool removeNow) {
  if (!IsAlive()) return;
  if (removeNow)
    Remove();
  else
    VanishAfter(m_destroyDelayTime);
}

void Pickup::ShowTimeLeft(float share) {
  if (!timer) return;
  timer->Owner().SetActive(share > 0);
  MaterialProperties look;
  look.SetFloat("_Rotate", share);
  timer->SetProperties(std::move(look));
}

Routine Pickup::Vanish(float delay) {
  while (!GlobalInfos::Get(LevelLogicAttribute::IsStart)) co_await NextFrame();
  for (float left = delay; left > 0; left -= Time::Delta()) {
    ShowTimeLeft(left / delay);
    co_await NextFrame();
  }
  ShowTimeLeft(0);
  // Kept before the tween changes it, for Stay to restore.
  m_fullScale = GetTransform().LocalScale();
  co_await DoScale(GetTransform(), Vec3(), m_smallTime, TweenMode::Parabola);
  Remove();
}

}  // namespace game
