/*
 * Turns taps into movement, coins and falling items. The simple kinds start their movement at
 * once, while ClickableBounce pays from a callback in the middle of its wobble and DropableWidget
 * counts taps until the next item falls. Both keep counters for the running level and reset them
 * in OnLevelClear, which SceneProp calls.
 */
#include "level/scenery/Clickables.h"

#include "fx/tweens/EasyTween.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(Clickable)
REGISTER_CLASS(ClickableMovement)
REGISTER_CLASS(ClickablePiggy)
REGISTER_CLASS(ClickableBounce)
REGISTER_CLASS(DropableWidget)

void ClickableMovement::Click() {
  if (Movement) Movement->StartMove();
}

void ClickablePiggy::Click() {
  ClickableMovement::Click();
  SceneProp::UnlockCuriosity();
}

TweenSequence Wobble::Play(Component& owner, TweenCallback atTheTop) const {
  Transform& body = owner.GetTransform();
  // Read at the start because the second half returns to it, so callers must not start a wobble
  // while another still deforms the body.
  const Vec3 scale = body.LocalScale();
  return EasyTween::Sequence(&owner)
      .Append(DoScale(body, scale * Vec3(Scale_X, Scale_Y, Scale_X), Duration_1, TweenMode::Parabola))
      .AddCallback(std::move(atTheTop))
      .Append(DoScale(body, scale, Duration_2, TweenMode::Custom).SetCustomCurve("Bounce"))
      .SetIsUnscaleMode(true)  // it answers in a pause too
      .Play();
}

void ClickableBounce::Click() {
  if (m_sequence.IsPlaying()) return;
  m_sequence = bounce.Play(*this, {this, &ClickableBounce::Pay});
  UnlockCuriosity();
}

void ClickableBounce::Pay() {
  // With Coin {1, 5}, bounces one to five pay a coin each; the sixth raises the count to 6 and
  // pays nothing.
  if (++m_curTimes > Coin.y) return;
  PayCoins(Coin.x, 0, {});
  Jingle(GetTransform().Position());
}

void DropableWidget::OnCreate() {
  SceneProp::OnCreate();
  m_curClickTimes = Random::Range(clickTimesRange.x, clickTimesRange.y);
}

void DropableWidget::Click() {
  if (!movement || movement->IsMoving()) return;
  movement->StartMove();
  // If three taps are needed, the first two only shake; the third resets the count and drops an
  // item. The number is drawn once in OnCreate and holds for all items.
  if (++m_clickTimes != m_curClickTimes || m_curDropIndex >= items.size()) return;
  m_clickTimes = 0;
  if (AMovement* item = items[m_curDropIndex++]) Drop(*item);
}

void DropableWidget::Drop(AMovement& item) {
  SceneObject& fallen = Copy(item.Owner(), item.GetTransform().Parent());
  item.Owner().SetActive(false);
  // Beside this object and not below it, so its own movement doesn't carry the fallen copy along.
  fallen.GetTransform().SetParent(GetTransform().Parent());
  fallen.Get<AMovement>()->StartMove();
  m_fallen.emplace_back(&fallen);
  UnlockCuriosity();
}

void DropableWidget::OnLevelClear() {
  for (SceneObject* fallen : std::exchange(m_fallen, {})) Destroy(fallen);
  for (AMovement* item : items)
    if (item) item->Owner().SetActive(true);
  m_clickTimes = 0;
  m_curDropIndex = 0;
}

}  // namespace game
