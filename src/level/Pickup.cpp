#include "level/Pickup.h"

#include "core/GlobalInfos.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/PhysicsDrive.h"

namespace game {

void Pickup::Place(Vec3 position) {
  GetTransform().SetPosition(position);
  if (auto* physics = GetComponent<PhysicsDrive>()) physics->SetVelocity(Vec3::Up() * m_initVelocity);
}

void Pickup::VanishAfter(float delay) {
  Stay();
  m_destroyCor = StartRoutine(Vanish(delay));
}

void Pickup::Stay() {
  m_destroyCor.Stop();
  if (!m_fullScale) return;
  StopTweenImmediately(GetTransform(), TweenValue::Scale);
  GetTransform().SetLocalScale(*std::exchange(m_fullScale, std::nullopt));
}

void Pickup::DestroyBox(bool removeNow) {
  if (!IsAlive()) return;
  if (removeNow)
    Remove();
  else
    VanishAfter(m_destroyDelayTime);
}

Routine Pickup::Vanish(float delay) {
  while (!GlobalInfos::Get(LevelLogicAttribute::IsStart)) co_await NextFrame();
  co_await Seconds(delay);
  m_fullScale = GetTransform().LocalScale();
  co_await DoScale(GetTransform(), Vec3(), m_smallTime, TweenMode::Parabola);
  Remove();
}

}  // namespace game
