/*
 * Answers whether the blackboard holds work for the trees, and keeps attackers and effects usable
 * after their objects are gone or used anew.
 */
#include "enemies/behaviour/InternalBlackboardData.h"

#include "enemies/behaviour/DeathNodes.h"
#include "fx/effects/EffectBase.h"
#include "levelmap/Tile.h"

namespace game {

RememberedAttacker::RememberedAttacker(IAttacker* attacker) {
  if (!attacker) return;
  m_kind = attacker->attackObject();
  // Only a component can be followed by reference; for others just the kind is kept.
  if (dynamic_cast<Component*>(attacker)) m_component = attacker;
}

IAttacker* RememberedAttacker::Get() {
  if (m_component) return m_component;
  // The record itself stands in as an attacker of that kind, so the pointer is valid only as long
  // as the record.
  return m_kind == AttackObjectType::None ? nullptr : this;
}

bool InternalBlackboardData::IsInTrouble() const {
  if (CurrHP <= 0 || IsHurt || IsDrown || IsFallDown) return true;
  const Tile* tile = Enemy::Behaviors::TileUnderfoot(*this);
  if (tile && (tile->IsWater() || tile->IsSky())) return true;
  // A stun of exactly 0 still counts, so only a negative duration means none.
  return BurnData.Flag || !PoisonData.empty() || FrozenData.FrozenFlag || StunData.Duration >= 0 ||
         ElectricData.Duration > 0 || ExtraGravity != 0 || FlyHeight < FlyOffset.y ||
         ShiftedOffset != Vec3() || IsShifted;
}

bool InternalBlackboardData::HasWalkBuffRequests() const {
  // Of the negative durations only -1 counts as a request.
  return DecelerateData.DecelerateDuration > 0 || FearData.Time > 0 || BackPointData.Duration == -1 ||
         BackPointData.Duration > 0;
}

bool InternalBlackboardData::HasDisplacementRequests() const {
  return LockData.Flag || ControlType != ControlType::None || GrabData.GrabPoint || IsStickInGround ||
         ShootData.Flag || ThrownVelocity != Vec3() || PushedVelocity != Vec3();
}

EffectBase* InternalBlackboardData::ManagedEffect::Playing() const {
  return effect && effect->IsPlaying() && effect->PlayNumber() == playNumber ? effect.Get() : nullptr;
}

void InternalBlackboardData::AddEffect(EffectBase* effect) {
  if (!effect) return;
  // Finished plays are dropped at each addition, which keeps the list short.
  std::erase_if(EffectList, [](const ManagedEffect& old) { return !old.Playing(); });
  EffectList.push_back({effect, effect->PlayNumber()});
}

void InternalBlackboardData::StopEffects() {
  // The list is emptied first, so effects added during a Stop don't disturb the loop.
  for (const ManagedEffect& managed : std::exchange(EffectList, {}))
    if (EffectBase* effect = managed.Playing()) effect->Stop();
}

}  // namespace game
