/*
 * Throws items out in a ring, each with its own copy of a buff, and lets physics carry them until
 * a thief takes one or damage breaks it. Scatter creates and starts them through Init; before that
 * they neither give a buff nor take damage. Both endings go through Remove.
 */
#include "enemies/skills/items/BuffItem.h"

#include "enemies/buffs/BuffController.h"
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "levelmap/PhysicsDrive.h"

namespace game {

REGISTER_CLASS(BuffItem)

std::vector<BuffItem*> BuffItem::Scatter(Vec3 from, const Burst& burst, const IBuff& buff) {
  std::vector<BuffItem*> items;
  const auto first = static_cast<float>(Random::Range(0, 180));
  for (int i = 0; i < burst.count; ++i) {
    auto* item = skill::Drop<BuffItem>(burst.address, from);
    // The list can thus be shorter than the count asked for.
    if (!item) break;
    // Spreads them evenly: three items from a start of 50 degrees fly at 50, 170 and 290.
    const float around = first + 360.0f * static_cast<float>(i) / static_cast<float>(burst.count);
    // Must precede Init, which takes the current health as the maximum.
    item->SetCurrHP(burst.health);
    item->Init(Quat::Euler(-burst.angle, around, 0).Forward() * burst.speed, buff.Clone());
    items.push_back(item);
  }
  return items;
}

void BuffItem::OnCreate() {
  m_physicsDrive = GetComponent<PhysicsDrive>();
  m_physicsDrive->SetEnabled(false);
  if (auto* animator = GetComponent<Animator>()) animator->SetFloat("Offset", Random::Value());
}

void BuffItem::Init(Vec3 velocity, std::shared_ptr<IBuff> buff) {
  m_isInit = true;
  m_buff = std::move(buff);
  m_maxHP = m_currHP;
  m_physicsDrive->SetEnabled(true);
  m_physicsDrive->SetVelocity(velocity);
}

void BuffItem::OnFixedStep() {
  m_invincibleTimer += Time::Delta();
  if ((m_shakeTimer -= Time::Delta()) <= 0) return;
  const Vec3 offset = Random::InsideUnitSphere() * 0.07f;
  // Takes back the last offset while adding the new one, so the shaking does not add up to a
  // drift.
  GetTransform().Translate(offset - std::exchange(m_offset, offset), false);
}

void BuffItem::OnContactEnter(Collider&, Collider& other) {
  EnemyController* finder = m_isInit ? skill::FinderOf(other) : nullptr;
  // If the buff is not accepted, the item stays for someone else.
  if (finder && finder->buffController().AddBuff(m_buff)) Remove();
}

bool BuffItem::GetDamage(float damage, IAttacker*) {
  if (!m_isInit || m_invincibleTimer <= InvincibleTime) return false;
  m_currHP -= damage;
  m_shakeTimer = 0.3f;
  if (m_currHP <= 0) Clear();
  return m_currHP <= 0;
}

void BuffItem::Pushed(Vec3 direction, float offset, IAttacker*) {
  m_physicsDrive->SetVelocity(direction * offset);
}

void BuffItem::Clear() {
  skill::Effect(SharedEffect::kTrapSold, {.pos = GetTransform().Position()});
  Remove();
}

void BuffItem::Remove() {
  // A further contact or blow before the object is gone then has no effect.
  m_isInit = false;
  m_physicsDrive->SetEnabled(false);
  Destroy(&Owner());
}

}  // namespace game
