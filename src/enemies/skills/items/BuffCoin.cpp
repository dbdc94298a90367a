/*
 * Moves a thrown coin along its arc, then lets it lie until it is picked up, broken or too old.
 * Pickup and old age shrink it first, while a breaking blow ends it at once, and all of them
 * finish in Clear.
 */
#include "enemies/skills/items/BuffCoin.h"

#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(BuffCoin)

void BuffCoin::OnCreate() {
  m_effect = GetTransform().Find("Effect");
  if (m_effect) m_effect->Owner().SetActive(false);
  if (auto* animator = GetComponent<Animator>()) animator->SetFloat("Offset", Random::Value());
}

void BuffCoin::Throw(Vec3 startPos, Vec3 endPos) {
  m_flight = ArcFlight(startPos, endPos, Height, Speed);
  if (m_effect) m_effect->Owner().SetActive(true);
  isEnable = true;
}

void BuffCoin::OnFrame() {
  const bool wasFresh = m_lifeTimer <= LifeTime;
  m_lifeTimer += Time::Delta();
  // Comparing before and after the addition starts the shrinking once, in the frame that passes
  // LifeTime.
  if (wasFresh && m_lifeTimer > LifeTime) ShrinkAway(0, 0.6f);
  if (!isEnable) return;
  GetTransform().SetPosition(m_flight.Advance(Time::Delta()));
  isEnable = !m_flight.HasArrived();
}

void BuffCoin::OnContactEnter(Collider&, Collider& other) {
  EnemyController* finder = m_isTrigger || m_isCleared ? nullptr : skill::FinderOf(other);
  // A finder whom the callback refuses leaves the coin lying for the next one.
  if (!finder || (AddBuffCallback && !AddBuffCallback(*finder))) return;
  m_isTrigger = true;
  // Stops the flight, as OnFrame would otherwise keep overwriting the height that the tween sets.
  End();
  if (m_effect) m_effect->Owner().SetActive(false);
  Transform& coin = GetTransform();
  DoRotation(coin, 360, Vec3::Up(), 0.07f).SetLoopTimes(-1);
  DoTranslateY(coin, coin.Position().y + 2.5f, 0.5f, TweenMode::Parabola);
  ShrinkAway(0.1f, 0.5f);
}

bool BuffCoin::GetDamage(float damage, IAttacker*) {
  if (m_isCleared || (m_currHP -= damage) > 0) return false;
  skill::Effect(SharedEffect::kTrapSold, {.pos = GetTransform().Position()});
  Clear();
  return true;
}

void BuffCoin::ShrinkAway(float scale, float duration) {
  DoScale(GetTransform(), GetTransform().LocalScale() * scale, duration)
      .OnCompleted({this, &BuffCoin::Clear});
}

void BuffCoin::Clear() {
  // A blow can land while the coin shrinks, so Clear may be called twice; DestroyCallback still
  // runs once.
  if (std::exchange(m_isCleared, true)) return;
  if (DestroyCallback) DestroyCallback();
  Destroy(&Owner());
}

}  // namespace game
